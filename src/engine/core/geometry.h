// Vectors, rotations, rectangles and colours. The y axis points up and angles are in degrees. In content a vector is
// a list of numbers and a colour is "#RRGGBB" or "#RRGGBBAA".
#pragma once

#include "engine/core/records/fields.h"

#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <glm/gtc/quaternion.hpp>
#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>

namespace engine {

using Vec2 = glm::vec2;
using Vec3 = glm::vec3;
using Vec4 = glm::vec4;
using Quat = glm::quat;
using Mat4 = glm::mat4;

// Turns about z, then x, then y.
Quat FromEuler(Vec3 degrees);
// Each angle from 0 up to 360.
Vec3 ToEuler(Quat rotation);
// The turn about z that points the up axis along `direction`; no turn for a zero vector.
Quat TurnUpTowards(Vec2 direction);

struct Rect {
    Vec2 min;
    Vec2 max;

    Vec2 Size() const { return max - min; }
    Vec2 Center() const { return (min + max) * 0.5f; }
    float Width() const { return max.x - min.x; }
    float Height() const { return max.y - min.y; }
    bool Contains(Vec2 point) const {
        return point.x >= min.x && point.x < max.x && point.y >= min.y && point.y < max.y;
    }
    bool operator==(const Rect&) const = default;
};

struct Color {
    float r = 1;
    float g = 1;
    float b = 1;
    float a = 1;

    static constexpr Color FromBytes(int r, int g, int b, int a = 255) {
        return {r / 255.0f, g / 255.0f, b / 255.0f, a / 255.0f};
    }
    // "#RGB", "#RGBA", "#RRGGBB" or "#RRGGBBAA" in either case, or a common name such as "red".
    static std::optional<Color> Parse(std::string_view text);

    constexpr Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
    constexpr Color operator*(Color other) const { return {r * other.r, g * other.g, b * other.b, a * other.a}; }
    bool operator==(const Color&) const = default;

    // "#RRGGBBAA"
    std::string ToString() const;
};

Color Mix(Color from, Color to, float amount);

// One number stands for all axes, and a list may leave out z.
template <>
struct FieldTraits<Vec2> {
    static void Read(Vec2& field, const Value& value, const ReadContext&);
};

template <>
struct FieldTraits<Vec3> {
    static void Read(Vec3& field, const Value& value, const ReadContext&);
};

template <>
struct FieldTraits<Vec4> {
    static void Read(Vec4& field, const Value& value, const ReadContext&);
};

template <>
struct FieldTraits<Color> {
    static void Read(Color& field, const Value& value, const ReadContext&);
    static Value Write(Color field) { return field.ToString(); }
};

} // namespace engine
