/*
 * Holds the state of the current scene, its name and load time, and the tables of layers. Searches
 * and counts walk the root list that the world keeps. Replace swaps the scene in a fixed order:
 * the old roots go, the new name and time are set, and only then are the copied roots activated,
 * so their callbacks see the new scene.
 */
#include "engine/scene/scene.h"

#include "engine/core/time.h"
#include "engine/scene/world.h"

#include <algorithm>
#include <bitset>

namespace engine {
namespace {

struct Current {
    std::string name;
    float loadedAt = 0;
};

Current& TheScene() {
    static Current current;
    return current;
}

class NameList {
public:
    int IndexOf(std::string_view name) const {
        const auto found = std::ranges::find(names_, name);
        return found != names_.end() ? static_cast<int>(found - names_.begin()) : -1;
    }

    // Defining a known name again returns its old index. The first new name gets 1, since
    // "Default" holds 0.
    int Define(std::string_view name) {
        if (IndexOf(name) < 0)
            names_.emplace_back(name);
        return IndexOf(name);
    }

    std::string NameOf(int index) const { return index >= 0 && index < std::ssize(names_) ? names_[index] : ""; }

private:
    std::vector<std::string> names_{"Default"};
};

struct LayerTables {
    NameList layers;
    NameList sorting;
    std::array<std::bitset<Layers::Count>, Layers::Count> collisions;
};

LayerTables& Tables() {
    static LayerTables tables;
    return tables;
}

bool IsLayer(int index) {
    return index >= 0 && index < Layers::Count;
}

// Checks parents before children and skips everything below an inactive object. Starting from the
// roots, testing each object's own flag is therefore enough to know that it is active in the
// hierarchy.
SceneObject* FindActiveIn(const std::vector<SceneObject*>& objects, std::string_view name) {
    for (SceneObject* object : objects) {
        if (!object->IsActive())
            continue;
        if (SceneObject* found = object->Name() == name ? object : FindActiveIn(object->Children(), name))
            return found;
    }
    return nullptr;
}

} // namespace

const std::string& Scene::Name() {
    return TheScene().name;
}

float Scene::Age() {
    return Time::SinceStartup() - TheScene().loadedAt;
}

const std::vector<SceneObject*>& Scene::Roots() {
    return World::Get().Roots(false);
}

size_t Scene::ObjectCount() {
    size_t count = 0;
    for (const SceneObject* root : Roots())
        root->Visit([&count](SceneObject&) { ++count; });
    // Visit includes inactive objects by default, so they are counted too.
    return count;
}

Ref<SceneObject> Scene::FindActive(std::string_view name) {
    return FindActiveIn(Roots(), name);
}

// The template is copied whole, under an inactive holder, so that references between its roots are remapped and no
// callback runs before an object has become a root.
void Scene::Replace(Ref<SceneObject> sceneTemplate) {
    const std::string name = sceneTemplate->Name();
    for (SceneObject* root : Roots())
        if (!root->SurvivesSceneLoads())
            root->Destroy();
    World::Get().Sweep();

    TheScene() = {name, Time::SinceStartup()};
    const Ref<SceneObject> holder = SceneObject::Create();
    holder->SetActive(false);
    // ChildRefs is a snapshot, needed because each SetParent takes a child out of the list. An
    // empty parent makes it a root, and this is where its callbacks run.
    for (const Ref<SceneObject> root : SceneObject::Instantiate(sceneTemplate, holder)->ChildRefs())
        root->SetParent({}, Keep::LocalPlacement);
    // Takes along the copy of the template's own root object, which is now without children.
    holder->Destroy();
    World::Get().Sweep();
}

int Layers::Define(std::string_view name) {
    const int index = Tables().layers.Define(name);
    if (!IsLayer(index))
        throw std::length_error("too many layers");
    return index;
}

int Layers::IndexOf(std::string_view name) {
    return Tables().layers.IndexOf(name);
}

std::string Layers::NameOf(int index) {
    return Tables().layers.NameOf(index);
}

// Both directions are stored, so Collide needs to read only one. An index outside 0 to 31 throws
// std::out_of_range before either is changed.
void Layers::SetCollision(int a, int b, bool collides) {
    Tables().collisions.at(a).set(b, collides);
    Tables().collisions.at(b).set(a, collides);
}

bool Layers::Collide(int a, int b) {
    // The range is tested first because the lookup itself is unchecked; a bad index collides with
    // nothing.
    return IsLayer(a) && IsLayer(b) && Tables().collisions[a][b];
}

int Layers::DefineSorting(std::string_view name) {
    return Tables().sorting.Define(name);
}

int Layers::SortingIdOf(std::string_view name) {
    return Tables().sorting.IndexOf(name);
}

std::string Layers::SortingNameOf(int id) {
    return Tables().sorting.NameOf(id);
}

} // namespace engine
