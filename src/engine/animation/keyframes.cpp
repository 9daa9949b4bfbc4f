/*
 * Reads keyed values from content and evaluates them at a time. Read parses each key, splits off
 * its ease and sorts the list; At relies on that order for its binary search. Between two keys,
 * the ease of the later one shapes the way.
 */
#include "engine/animation/keyframes.h"

#include <algorithm>
#include <charconv>

namespace engine {
namespace {

template <class T>
T Blend(T from, T to, float amount) {
    return from + (to - from) * amount;
}

Color Blend(Color from, Color to, float amount) {
    return Mix(from, to, amount);
}

// A flag cannot be in between, so it holds until the next key whatever the ease.
bool Blend(bool from, bool, float) {
    return from;
}

float ReadTime(const Value::Member& key) {
    const char* end = key.key.data() + key.key.size();
    // Parsing leaves this untouched on failure, so an empty or out-of-range key stays at -1 and is
    // refused.
    float time = -1;
    if (std::from_chars(key.key.data(), end, time).ptr != end || !std::isfinite(time) || time < 0)
        key.value.Fail("'" + key.key + "' is not a time");
    return time;
}

// Takes the ease off the end of a list and leaves the value alone.
std::optional<Ease> TakeEase(Value& value) {
    if (!value.IsList() || value.Items().size() < 2 || !value.Items().back().IsText())
        return std::nullopt;
    const Ease ease = FromValue<Ease>(value.Items().back());
    value.Items().pop_back();
    // A list of one becomes the bare value: [1.3, OutBack] reads as 1.3, while [1, 2, OutBack]
    // stays the list [1, 2].
    if (value.Items().size() == 1)
        value = Value(value.Items().front());
    return ease;
}

} // namespace

template <class T>
T Keyframes<T>::At(float time, T otherwise) const {
    if (keys.empty())
        return otherwise;
    // The first key strictly later than `time`, so the divisor below is above 0 even when keys
    // share a time; of those, the last one listed wins.
    const auto next = std::ranges::upper_bound(keys, time, {}, &Key::time);
    if (next == keys.begin())
        return next->value;
    const Key& last = *(next - 1);
    if (next == keys.end())
        return last.value;
    return Blend(last.value, next->value, ApplyEase(next->ease, (time - last.time) / (next->time - last.time)));
}

template <class T>
void Keyframes<T>::Read(const Value& value) {
    keys.clear();
    if (value.IsNull())
        return;
    // A copy, because TakeEase shortens the value.
    for (Value::Member member : value.Members()) {
        Key key;
        key.time = ReadTime(member);
        key.ease = TakeEase(member.value).value_or(key.ease);
        ReadField(key.value, member.value);
        keys.push_back(key);
    }
    std::ranges::stable_sort(keys, {}, &Key::time);
}

// The member bodies are in this source file, so a further value type must be added here to link.
template struct Keyframes<float>;
template struct Keyframes<Vec2>;
template struct Keyframes<Color>;
template struct Keyframes<bool>;

float Channels::End() const {
    return std::max({x.End(), y.End(), rotation.End(), scale.End(), color.End(), alpha.End(), active.End()});
}

void Channels::Describe(FieldList& fields) {
    fields("x", x)("y", y)("rotation", rotation)("scale", scale)("color", color)("alpha", alpha)("active", active);
}

} // namespace engine
