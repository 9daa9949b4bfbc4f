// The EngineExtend helpers for plain values: vectors, texts, time stamps, arrays of rows and optional callbacks.
#pragma once

#include "engine/device/date_time.h"
#include "framework/foundation/vocabulary.h"

#include <ranges>

namespace DiroDA::EngineExtend {

inline Vec3 ToVector3(Vec2 vector, float z = 0) {
    return {vector, z};
}
// Zero when there are fewer than three values.
inline Vec3 ToVector3(std::span<const float> values) {
    return values.size() > 2 ? Vec3(values[0], values[1], values[2]) : Vec3(0);
}
inline Vec2 ToVector2(Vec3 vector) {
    return vector;
}
inline glm::ivec2 ToVector2Int(Vec2 vector) {
    return {SaturatingCast<int>(vector.x), SaturatingCast<int>(vector.y)};
}
inline int MaxLength(glm::ivec2 size) {
    return std::max(size.x, size.y);
}

// Component by component.
inline Vec2 Clamp(Vec2 vector, Vec2 min, Vec2 max) {
    return glm::mix(glm::min(vector, max), min, glm::lessThan(vector, min));
}
template <class Vector>
Vector Max(Vector one, Vector two) {
    return glm::max(one, two);
}
template <class Vector>
Vector Min(Vector one, Vector two) {
    return glm::min(one, two);
}
inline bool Approximately(float a, float b, float accuracy) {
    return std::abs(a - b) <= accuracy;
}
inline bool Approximately(Vec3 a, Vec3 b, float accuracy) {
    return glm::all(glm::lessThanEqual(glm::abs(a - b), Vec3(accuracy)));
}

// The short form of a number, "12.5K". The text service above this library supplies it; until then, plain digits.
inline std::string (*NumberTextHook)(std::int64_t) = nullptr;
inline std::string ToUiNum(std::int64_t value) {
    return NumberTextHook ? NumberTextHook(value) : ToText(value);
}

// `pattern` is a regular expression.
std::string ReplaceAll(const std::string& text, const std::string& pattern, const std::string& replacement);

// Milliseconds since 1970, with no time zone.
engine::DateTime ConvertJavaTimeStampToDateTime(std::int64_t javaTime);
std::int64_t ConvertJavaTimeStampToDateTimeTicks(std::int64_t javaTime);
std::int64_t ConvertDateTimeToJavaTimpStamp(engine::DateTime dateTime);

// Rows may differ in length.
template <class T>
using Rows = std::vector<std::vector<T>>;

template <class T>
auto Each(const Rows<T>& rows) {
    return std::views::join(rows);
}
// The sequence keeps a temporary.
template <class T>
auto Each(Rows<T>&& rows) {
    return std::views::join(std::move(rows));
}
// The default value outside the rows.
template <class T>
T GetItem(const Rows<T>& rows, int x, int y) {
    return x >= 0 && x < std::ssize(rows) && y >= 0 && y < std::ssize(rows[x]) ? rows[x][y] : T{};
}
template <class T>
T GetItem(const Rows<T>& rows, glm::ivec2 position) {
    return GetItem(rows, position.x, position.y);
}
// The number of rows and the length of the first, which must exist.
template <class T>
glm::ivec2 GetSize(const Rows<T>& rows) {
    return {std::ssize(rows), std::ssize(rows.at(0))};
}
template <class T>
bool IsSame(const Rows<T>& a, const Rows<T>& b) {
    return a == b;
}

// Calls a copy, so the callback may replace or clear itself.
template <class Signature, class... Args>
void InvokeIgnoreNull(std::function<Signature> action, Args&&... args) {
    if (action)
        action(std::forward<Args>(args)...);
}
template <class... Params, class... Args>
void InvokeIgnoreNull(const engine::Event<Params...>* event, Args&&... args) {
    if (event)
        event->Invoke(std::forward<Args>(args)...);
}

} // namespace DiroDA::EngineExtend
