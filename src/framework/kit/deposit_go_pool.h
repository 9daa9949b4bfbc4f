// Pools of clones of one prototype object, for the repeated items of lists, tips and the block board. The clone
// refunded last is handed out first, still inactive; the caller activates and places it.
#pragma once

#include "framework/foundation/vocabulary.h"

#include <vector>

namespace DiroDA {

class DepositGoPool {
public:
    // Hands out nothing until InitPool.
    DepositGoPool() = default;
    DepositGoPool(Ref<SceneObject> dockRoot, Ref<SceneObject> prototypeGo) { InitPool(dockRoot, prototypeGo); }
    // Docks the clones beside the prototype.
    explicit DepositGoPool(Ref<SceneObject> prototypeGo);

    // Deactivates the prototype. Without a dock, idle clones hang under the default one and new ones have no parent.
    void InitPool(Ref<SceneObject> dockRoot, Ref<SceneObject> prototypeGo);
    // Empty when there is no prototype.
    Ref<SceneObject> Obtain();
    // Does not check that the object is a clone of this pool, nor that it is not idle already.
    void Refund(Ref<SceneObject> goInst);
    // Forgets every clone, idle or not; without the flag they live on.
    void Erase(bool destroyGoInst);
    // Forgets the dock and the prototype too.
    void ErasePool(bool destroyGoInst);

    Ref<Transform> DockRootTran() const { return dock_; }
    bool IsSltDock() const { return parentsNewClones_; }
    Ref<SceneObject> PrototypeGo() const { return prototype_; }
    const std::vector<Ref<SceneObject>>& TotalCloneGo() const { return clones_; }
    const std::vector<Ref<SceneObject>>& IdleGo() const { return idle_; }
    static Ref<Transform> DftRootTran();

protected:
    void SetSource(Ref<SceneObject> dockRoot, Ref<SceneObject> prototypeGo);

private:
    Ref<Transform> dock_;
    bool parentsNewClones_ = false;
    Ref<SceneObject> prototype_;
    std::vector<Ref<SceneObject>> clones_;
    std::vector<Ref<SceneObject>> idle_;
};

// Hands out a component of the clone, added when missing. It leaves the prototype active and new clones unparented.
template <class T>
class DepositCompPool : private DepositGoPool {
public:
    DepositCompPool() = default;
    DepositCompPool(Ref<SceneObject> dockRoot, Ref<SceneObject> prototypeGo) {
        SetSource(dockRoot, prototypeGo);
        if (!prototypeGo)
            Log::Error("[Gen DepositCompPool Exception][PrototypeGo Is NULL][CompT: {0}]", TypeName<T>());
    }

    Ref<T> Obtain() {
        const Ref<SceneObject> clone = DepositGoPool::Obtain();
        return clone ? clone->GetOrAddComponent<T>() : nullptr;
    }
    void Refund(Ref<T> component) {
        if (component)
            DepositGoPool::Refund(component->Owner());
    }

    using DepositGoPool::DftRootTran;
    using DepositGoPool::DockRootTran;
    using DepositGoPool::Erase;
    using DepositGoPool::ErasePool;
    using DepositGoPool::PrototypeGo;
    using DepositGoPool::TotalCloneGo;
};

} // namespace DiroDA
