// The owner of all scene objects, and the keeper of the lists that the frame loop walks. It is private to this folder:
// others go through SceneObject, Scene and FrameLoop.
#pragma once

#include "engine/scene/scene_object.h"

namespace engine {

class World {
public:
    static World& Get();

    std::vector<SceneObject*>& Roots(bool ofTemplates) { return ofTemplates ? templateRoots_ : roots_; }

    void Enlist(Component& component);
    void QueueStart(Component& component) { starting_.emplace_back(component); }
    void RunStarts();
    void RunPhysicsSteps() { Run(stepping_, &Component::OnPhysicsStep); }
    void RunFrames() { Run(ticking_, &Component::OnFrame); }
    void RunLateFrames() { Run(tickingLate_, &Component::OnLateFrame); }

    void Doom(SceneObject& object) { doomedObjects_.emplace_back(object); }
    void Doom(Component& component) { doomedComponents_.emplace_back(component); }
    void Bury(std::unique_ptr<Component> component) { buriedComponents_.push_back(std::move(component)); }
    // Carries out the destructions that were asked for and frees their memory. No callback may be running.
    void Sweep();

private:
    void Run(std::vector<Component*>& list, void (Component::*callback)());
    void DestroyTree(SceneObject& root);

    std::vector<SceneObject*> roots_;
    std::vector<SceneObject*> templateRoots_;
    std::vector<Ref<Component>> starting_;
    std::vector<Component*> stepping_;
    std::vector<Component*> ticking_;
    std::vector<Component*> tickingLate_;
    std::vector<Ref<SceneObject>> doomedObjects_;
    std::vector<Ref<Component>> doomedComponents_;
    std::vector<std::unique_ptr<SceneObject>> buriedObjects_;
    std::vector<std::unique_ptr<Component>> buriedComponents_;
};

} // namespace engine
