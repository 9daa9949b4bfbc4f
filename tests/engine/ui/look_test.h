// A fixture for tests that show things: the built pack, its pieces, the gallery, and a pointer to press with.
#pragma once

#include "engine/core/records/value.h"
#include "engine/scene/scene_object.h"

#include <gtest/gtest.h>

namespace engine {

class LookTest : public testing::Test {
protected:
    void SetUp() override;

    // Both run a frame, so that what they make is laid out.
    static Ref<SceneObject> Show(const std::string& yaml);
    static Ref<SceneObject> ShowFromGallery(std::string_view name);

    // The first active node of that name.
    static Ref<SceneObject> Node(std::string_view name);
    template <class T>
    static Ref<T> Find(std::string_view name) {
        return Node(name)->GetComponent<T>();
    }
    static Rect Bounds(std::string_view name);

    static void Tap(Vec2 point);
    // Waits where the tap would count as half a double click.
    static void Tap(std::string_view name);
    // Ten steps, a frame apart, without letting go.
    static void Drag(Vec2 from, Vec2 to);
};

} // namespace engine
