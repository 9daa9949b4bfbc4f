// The current scene: its root objects, searches over them, and its replacement by another. Scenes are loaded from the
// pack through Catalog::LoadScene.
#pragma once

#include "engine/scene/scene_object.h"

namespace engine {

class Scene {
public:
    static const std::string& Name();
    // Scaled time since it was loaded.
    static float Age();

    // The live list, those that survive scene loads included.
    static const std::vector<SceneObject*>& Roots();
    static size_t ObjectCount();

    // The first object of that name that is active in the hierarchy.
    static Ref<SceneObject> FindActive(std::string_view name);

    // The first T on an object that is active in the hierarchy.
    template <class T>
    static Ref<T> FindActiveComponent() {
        for (const SceneObject* root : Roots())
            if (const Ref<T> found = root->IsActive() ? root->GetComponentInChildren<T>() : Ref<T>())
                return found;
        return {};
    }

    // Destroys at once every root that does not survive, and then makes the new roots: copies of the children of
    // `sceneTemplate`. Only between frames or in the Completions phase, when no component's callback is running.
    static void Replace(Ref<SceneObject> sceneTemplate);
};

// The named layers of objects (0 to 31), which pairs of them collide, and the sorting layers in which the world is
// drawn. The game defines them; "Default" is layer 0 and sorting layer 0 from the start.
class Layers {
public:
    static constexpr int Count = 32;

    // Gives the name the next free index, unless it has one.
    static int Define(std::string_view name);
    // -1 when unknown.
    static int IndexOf(std::string_view name);
    static std::string NameOf(int index);

    // No pair collides until it is set. The order of the two does not matter.
    static void SetCollision(int a, int b, bool collides);
    static bool Collide(int a, int b);

    // Each is drawn in front of those defined before it. Its id is its place in that order.
    static int DefineSorting(std::string_view name);
    // -1 when unknown.
    static int SortingIdOf(std::string_view name);
    static std::string SortingNameOf(int id);
};

} // namespace engine
