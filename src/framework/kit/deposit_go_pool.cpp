#include "framework/kit/deposit_go_pool.h"

#include "framework/foundation/layers.h"

namespace DiroDA {

Ref<Transform> DepositGoPool::DftRootTran() {
    static Ref<SceneObject> root;
    if (!root) {
        root = LayerAux::BuildLogicGo("DepositGoPoolDftRoot");
        root->SetActive(false);
    }
    return root->GetTransform();
}

DepositGoPool::DepositGoPool(Ref<SceneObject> prototypeGo) {
    InitPool(prototypeGo ? prototypeGo->Parent() : nullptr, prototypeGo);
}

void DepositGoPool::SetSource(Ref<SceneObject> dockRoot, Ref<SceneObject> prototypeGo) {
    dock_ = dockRoot ? Ref<Transform>(dockRoot->GetTransform()) : DftRootTran();
    prototype_ = prototypeGo;
}

void DepositGoPool::InitPool(Ref<SceneObject> dockRoot, Ref<SceneObject> prototypeGo) {
    SetSource(dockRoot, prototypeGo);
    parentsNewClones_ = static_cast<bool>(dockRoot);
    if (prototypeGo)
        prototypeGo->SetActive(false);
    else
        Log::Error("[Gen DepositGoPool Exception][PrototypeGo Is NULL]");
}

Ref<SceneObject> DepositGoPool::Obtain() {
    if (!prototype_)
        return {};
    while (!idle_.empty()) {
        const Ref<SceneObject> clone = idle_.back();
        idle_.pop_back();
        if (clone)
            return clone;
    }
    const Ref<SceneObject> clone =
        SceneObject::Instantiate(prototype_, parentsNewClones_ && dock_ ? &dock_->Owner() : nullptr);
    clones_.push_back(clone);
    return clone;
}

void DepositGoPool::Refund(Ref<SceneObject> goInst) {
    if (!goInst)
        return;
    goInst->SetActive(false);
    idle_.push_back(goInst);
    goInst->SetParent(dock_ ? &dock_->Owner() : nullptr, Keep::LocalPlacement);
}

void DepositGoPool::Erase(bool destroyGoInst) {
    idle_.clear();
    for (const Ref<SceneObject> clone : std::exchange(clones_, {}))
        if (clone && destroyGoInst)
            clone->Destroy();
}

void DepositGoPool::ErasePool(bool destroyGoInst) {
    Erase(destroyGoInst);
    dock_ = nullptr;
    prototype_ = nullptr;
}

} // namespace DiroDA
