// Values that change over time, as clips, skeletons and particles write them: `{0: 1, 0.2: [1.3, OutBack], 0.5: 1}`.
// A key is a time and a value; a list may end in the ease by which that key is reached.
#pragma once

#include "engine/animation/ease.h"
#include "engine/core/geometry.h"

namespace engine {

// For float, Vec2, Color and bool. The first and last values hold before and after the keys.
template <class T>
struct Keyframes {
    struct Key {
        float time = 0;
        T value{};
        Ease ease = Ease::InOutSine;
    };

    std::vector<Key> keys;

    explicit operator bool() const { return !keys.empty(); }
    float End() const { return keys.empty() ? 0 : keys.back().time; }
    // `otherwise` when there are no keys.
    T At(float time, T otherwise = {}) const;
    void Read(const Value& value);
};

template <class T>
struct FieldTraits<Keyframes<T>> {
    static void Read(Keyframes<T>& field, const Value& value, const ReadContext&) { field.Read(value); }
};

// All that can be animated on one node or bone.
struct Channels {
    Keyframes<float> x;
    Keyframes<float> y;
    Keyframes<float> rotation;
    Keyframes<Vec2> scale;
    Keyframes<Color> color;
    Keyframes<float> alpha;
    Keyframes<bool> active;

    float End() const;
    void Describe(FieldList& fields);
};

} // namespace engine
