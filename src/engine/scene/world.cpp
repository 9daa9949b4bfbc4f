#include "engine/scene/world.h"

#include "engine/core/time.h"

namespace engine {

World& World::Get() {
    static World& world = *new World; // never destroyed: statics may ask for a destruction as they go
    return world;
}

void World::Enlist(Component& component) {
    if (component.Type().steps)
        stepping_.push_back(&component);
    if (component.Type().ticks)
        ticking_.push_back(&component);
    if (component.Type().ticksLate)
        tickingLate_.push_back(&component);
}

void World::RunStarts() {
    for (size_t i = 0; i < starting_.size(); ++i) {
        Component* component = starting_[i].Get();
        if (component && component->live_ && !std::exchange(component->started_, true))
            Guard([component] { component->OnStart(); });
    }
    starting_.clear();
}

// By index, because callbacks add to the list. Nothing leaves it before the sweep.
void World::Run(std::vector<Component*>& list, void (Component::*callback)()) {
    const int32_t frame = Time::FrameCount();
    for (size_t i = 0; i < list.size(); ++i) {
        Component* component = list[i];
        if (component->live_ && component->started_ && component->addedInFrame_ != frame)
            Guard([component, callback] { (component->*callback)(); });
    }
}

// Every callback of the tree runs while all of it can still be reached. The callbacks may add to the tree or move
// objects out of it, so it is searched again until nothing in it is left to finish.
void World::DestroyTree(SceneObject& root) {
    std::vector<Ref<Component>> unfinished;
    do {
        unfinished.clear();
        root.Visit([&unfinished](SceneObject& object) {
            for (const auto& component : object.components_)
                if (!component->finished_)
                    unfinished.emplace_back(*component);
        });
        for (const Ref<Component> component : unfinished)
            if (component && component->Owner().IsUnder(root))
                component->Finish();
    } while (!unfinished.empty());

    root.Unlink();
    root.Visit([this](SceneObject& object) {
        for (const auto& component : object.components_)
            component->Retire();
        object.Retire();
        buriedObjects_.emplace_back(&object);
    });
}

void World::Sweep() {
    while (!doomedObjects_.empty() || !doomedComponents_.empty() || !buriedComponents_.empty()) {
        for (const Ref<Component> component : std::exchange(doomedComponents_, {}))
            if (component)
                Guard([component] { component->DestroyNow(); });
        for (const Ref<SceneObject> object : std::exchange(doomedObjects_, {}))
            if (object)
                DestroyTree(*object);
        for (auto* list : {&stepping_, &ticking_, &tickingLate_})
            std::erase_if(*list, [](const Component* component) { return component->finished_; });
        // Destructors may ask for more destructions, which the next round carries out.
        std::exchange(buriedComponents_, {}).clear();
        std::exchange(buriedObjects_, {}).clear();
    }
}

} // namespace engine
