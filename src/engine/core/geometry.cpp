/*
 * Converts rotations between Euler angles and quaternions, colours between text and channels, and
 * reads both vectors and colours from content. The FieldTraits readers are thin: vectors go
 * through ReadVector, which takes one number or a list, and colours through Color::Parse.
 * FromEuler and ToEuler depend on the same turning order and must change together.
 */
#include "engine/core/geometry.h"

#include "engine/core/format.h"
#include "engine/core/numbers.h"
#include "engine/core/text.h"

#include <charconv>

namespace engine {
namespace {

// Names are in lower case, because Parse looks them up that way, and each value starts with '#',
// or Parse would take it for a name again.
constexpr std::pair<std::string_view, std::string_view> NamedColors[] = {
    {"aqua", "#00FFFF"},   {"black", "#000000"},     {"blue", "#0000FF"},    {"brown", "#A52A2A"},
    {"cyan", "#00FFFF"},   {"darkblue", "#0000A0"},  {"fuchsia", "#FF00FF"}, {"green", "#008000"},
    {"grey", "#808080"},   {"lightblue", "#ADD8E6"}, {"lime", "#00FF00"},    {"magenta", "#FF00FF"},
    {"maroon", "#800000"}, {"navy", "#000080"},      {"olive", "#808000"},   {"orange", "#FFA500"},
    {"purple", "#800080"}, {"red", "#FF0000"},       {"silver", "#C0C0C0"},  {"teal", "#008080"},
    {"white", "#FFFFFF"},  {"yellow", "#FFFF00"}};

Quat Turn(float degrees, Vec3 axis) {
    return glm::angleAxis(glm::radians(degrees), axis);
}

// Brings -90 to 270, but turns a tiny negative such as -0.00001 into 0 instead of nearly 360.
float PositiveDegrees(float radians) {
    constexpr float RoundingNoise = 1e-4f;
    const float degrees = glm::degrees(radians);
    return degrees < -RoundingNoise ? degrees + 360 : std::max(degrees, 0.0f);
}

// Axes that the list leaves out keep their values.
template <class Vector>
void ReadVector(Vector& field, const Value& value, size_t fewest) {
    if (value.IsNumber()) {
        field = Vector(FromValue<float>(value));
        return;
    }
    const auto& items = value.Items();
    if (items.size() < fewest || items.size() > static_cast<size_t>(Vector::length()))
        value.Fail(Format("expected {0} numbers", Vector::length()));
    for (size_t i = 0; i < items.size(); ++i)
        field[static_cast<int>(i)] = FromValue<float>(items[i]);
}

} // namespace

// The rightmost factor acts first.
Quat FromEuler(Vec3 degrees) {
    return Turn(degrees.y, {0, 1, 0}) * Turn(degrees.x, {1, 0, 0}) * Turn(degrees.z, {0, 0, 1});
}

// Angles may come back in another form of the same rotation: x is found by asin, so {100, 0, 0}
// returns as {80, 180, 180}.
Vec3 ToEuler(Quat rotation) {
    const glm::mat3 m = glm::mat3_cast(rotation);
    // glm indexes the column first. Rounding can push the sine just past 1, where asin gives
    // not-a-number.
    const float sinX = std::clamp(-m[2][1], -1.0f, 1.0f);
    const float x = PositiveDegrees(std::asin(sinX));
    // The whole turn is given to y: {90, 30, 10} returns as {90, 20, 0}.
    if (std::abs(sinX) > 0.99999f) // straight up or down, where y and z turn about the same axis
        return {x, PositiveDegrees(std::atan2(-m[0][2], m[0][0])), 0};
    return {x, PositiveDegrees(std::atan2(m[2][0], m[2][2])), PositiveDegrees(std::atan2(m[0][1], m[1][1]))};
}

Quat TurnUpTowards(Vec2 direction) {
    if (direction == Vec2(0))
        return {1, 0, 0, 0};
    // Turning up by an angle gives (-sin, cos), hence the swapped arguments: (1, 0) yields -90
    // degrees. The length of `direction` does not matter.
    return glm::angleAxis(std::atan2(-direction.x, direction.y), Vec3(0, 0, 1));
}

std::optional<Color> Color::Parse(std::string_view text) {
    if (!text.starts_with('#')) {
        const std::string lower = ToLower(text);
        for (const auto& [name, digits] : NamedColors)
            if (name == lower)
                return Parse(digits);
        return std::nullopt;
    }
    text.remove_prefix(1);
    // Up to four digits means one per channel, otherwise two. Five digits fit neither form and are
    // refused below.
    const size_t width = text.size() > 4 ? 2 : 1;
    if (text.size() != 3 * width && text.size() != 4 * width)
        return std::nullopt;
    // Alpha stays opaque when the text has only three channels.
    uint8_t bytes[] = {0, 0, 0, 255};
    for (size_t i = 0; i * width < text.size(); ++i) {
        const char* begin = text.data() + i * width;
        if (std::from_chars(begin, begin + width, bytes[i], 16).ptr != begin + width)
            return std::nullopt;
        // Doubles the digit: F becomes FF.
        if (width == 1)
            bytes[i] *= 0x11;
    }
    return FromBytes(bytes[0], bytes[1], bytes[2], bytes[3]);
}

std::string Color::ToString() const {
    // Clamped first, since channels may lie outside 0 to 1 and would need more than two digits.
    const auto byte = [](float channel) { return RoundToInt(Clamp01(channel) * 255); };
    return Format("#{0:X2}{1:X2}{2:X2}{3:X2}", byte(r), byte(g), byte(b), byte(a));
}

// `amount` is not clamped, so values outside 0 to 1 go beyond the two colours.
Color Mix(Color from, Color to, float amount) {
    return {std::lerp(from.r, to.r, amount), std::lerp(from.g, to.g, amount), std::lerp(from.b, to.b, amount),
            std::lerp(from.a, to.a, amount)};
}

void FieldTraits<Vec2>::Read(Vec2& field, const Value& value, const ReadContext&) {
    ReadVector(field, value, 2);
}

// Two numbers are enough here, and z then keeps its value.
void FieldTraits<Vec3>::Read(Vec3& field, const Value& value, const ReadContext&) {
    ReadVector(field, value, 2);
}

void FieldTraits<Vec4>::Read(Vec4& field, const Value& value, const ReadContext&) {
    ReadVector(field, value, 4);
}

void FieldTraits<Color>::Read(Color& field, const Value& value, const ReadContext&) {
    const auto color = Color::Parse(value.Text());
    if (!color)
        value.Fail("expected a colour such as \"#f2543d\"");
    field = *color;
}

} // namespace engine
