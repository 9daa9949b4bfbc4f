/*
 * Loads one template, clones it when no idle clone is left, and moves the clones between the scene
 * and an idle queue. A pool has to be booted first, and acquiring yields nothing until the load
 * has ended with a template. Each clone made here carries a sign with a weak link to its pool and
 * a flag for being idle, which returns and destruction check. Disposal either trims the idle
 * clones or shuts the pool off, depending on locks, waiting requests and clones in use.
 */
#include "data/pools/go_inst_pool.h"

#include "data/pools/go_inst_pool_widget.h"
#include "engine/scene/frame_loop.h"
#include "framework/foundation/layers.h"

namespace DiroDA {

// Silent for idle clones, which the pool itself destroys, for clones whose pool is gone, and
// during shutdown.
void EngineGoInstPoolItemSign::OnDestroy() {
    const auto pool = PoolSign.lock();
    if (pool && !InPoolTag && !engine::FrameLoop::IsShuttingDown())
        Log::Error("*[ERROR]*[Engine Go Inst Be Destroyed Illegal][AssetSignature: {0} ][BlockTag: {1} ][PATH: {2} ]",
                   pool->AssetSignature(), pool->BlockBootUpTag(), Owner().Path(" -> "));
}

bool EngineGoInstPool::SelfPoolHasLockSignal() const {
    return EngineGoInstPoolWidget::GoInstPoolHasLockSignal(assetSignature_);
}

void EngineGoInstPool::BootUpPool(bool blocking) {
    if (std::exchange(booted_, true))
        return;
    shutOff_ = false;
    bootEnded_ = false;
    blocking_ = blocking;
    if (blocking) {
        MarkPoolBootUpIsEnd(AssetLoaderWidget::ReqLoadAsset<ObjectTemplate>(assetSignature_, false));
        return;
    }
    // The callback holds the pool weakly, so a pending load does not keep it alive and a result
    // that arrives after its death is dropped.
    const auto loaded = [self = weak_from_this()](int, AssetAsyncLoadResult, AssetParcelPtr<ObjectTemplate> parcel) {
        if (const auto pool = self.lock())
            pool->MarkPoolBootUpIsEnd(std::move(parcel));
    };
    loadTaskToken_ = AssetLoaderWidget::ReqAsyncLoadAsset<ObjectTemplate>(assetSignature_, loaded, false);
}

// Made anew after the service was shut off, which destroys the dock and the clones in it.
Ref<SceneObject> EngineGoInstPool::ItemDock() {
    if (!itemDock_) {
        itemDock_ = LayerAux::BuildLogicGo(assetSignature_);
        if (const Ref<SceneObject> service = EngineGoInstPoolWidget::Root())
            itemDock_->SetParent(service);
    }
    return itemDock_;
}

void EngineGoInstPool::MarkPoolBootUpIsEnd(AssetParcelPtr<ObjectTemplate> parcel) {
    parcel_ = std::move(parcel);
    bootEnded_ = true;
    loadTaskToken_ = 0;
}

Ref<SceneObject> EngineGoInstPool::ReqAcquireEngineGoInst() {
    if (!bootEnded_ || shutOff_ || !parcel_)
        return {};
    ForgetDestroyedIdleClones();
    // Clones enter at the front and leave at the back: return A, then B, and the queue is B, A, so
    // A goes out next. A new clone enters an empty queue and is therefore the one taken below.
    if (idle_.empty())
        DoGenGoInst();
    EngineGoInstPoolItemSign& itemSign = *idle_.back();
    idle_.pop_back();
    itemSign.InPoolTag = false;
    itemSign.Owner().SetParent({}, Keep::LocalPlacement);
    return itemSign.Owner();
}

// A clone that was told to die and then returned in the same frame is dead by the time it is wanted again.
void EngineGoInstPool::ForgetDestroyedIdleClones() {
    while (!idle_.empty() && !idle_.back()) {
        std::erase(onHold_, idle_.back());
        idle_.pop_back();
    }
}

void EngineGoInstPool::DoGenGoInst() {
    const Ref<SceneObject> clone = parcel_->AssetReqResult->Instantiate();
    const auto itemSign = clone->GetOrAddComponent<EngineGoInstPoolItemSign>();
    itemSign->SetEnabled(false);
    itemSign->PoolSign = weak_from_this();
    onHold_.push_back(itemSign);
    PutIdle(*itemSign);
}

void EngineGoInstPool::PutIdle(EngineGoInstPoolItemSign& itemSign) {
    itemSign.Owner().SetParent(ItemDock(), Keep::LocalPlacement);
    itemSign.InPoolTag = true;
    idle_.push_front(itemSign);
}

void EngineGoInstPool::ReqRefundEngineGoInst(Ref<EngineGoInstPoolItemSign> itemSign) {
    const auto refuse = [this](std::string_view reason, std::string_view more = {}) {
        Log::Error("[Refund Item Inst Error][{0}][AssetSignature: {1} ][BlockPoolTag: {2} ]{3}", reason,
                   assetSignature_, blocking_, more);
    };
    // A clone whose pool is gone has nowhere to return to and is destroyed; one that belongs to
    // another pool, or is already idle, is left as it is.
    const auto owner = itemSign ? itemSign->PoolSign.lock() : nullptr;
    if (!itemSign) {
        refuse("Item Inst Is Null");
    } else if (!owner) {
        refuse("Item Inst Pool Sing Is Null");
        itemSign->Owner().Destroy();
    } else if (owner.get() != this) {
        refuse("Item Inst Pool Sing NOT Match", Format("[ItemPoolSign: {0} ]", owner->assetSignature_));
    } else if (itemSign->InPoolTag) {
        refuse("Item Inst Is Exist In Pool");
    } else {
        // Marked first, so that a clone which returns itself from OnDisable is not queued twice.
        itemSign->InPoolTag = true;
        itemSign->Owner().SetActive(false);
        PutIdle(*itemSign);
    }
}

// A failed load shuts off even a locked or awaited pool, so that a later request can load afresh.
// Otherwise, with 5 clones on hold and 3 idle, 2 are in use: the 3 idle ones are destroyed and the
// pool stays.
void EngineGoInstPool::ReqTryDisposePool() {
    const bool failed = bootEnded_ && !parcel_;
    const bool wanted =
        SelfPoolHasLockSignal() || EngineGoInstPoolWidget::HasObtainTgtGoInstAsyncRequest(assetSignature_);
    if (!failed && (wanted || onHold_.size() != idle_.size()))
        TryEraseGoInstInPool();
    else
        ShutOffPool();
}

void EngineGoInstPool::TryEraseGoInstInPool() {
    for (const auto& itemSign : std::exchange(idle_, {})) {
        std::erase(onHold_, itemSign);
        if (itemSign)
            itemSign->Owner().Destroy();
    }
}

void EngineGoInstPool::ShutOffPool() {
    if (std::exchange(shutOff_, true))
        return;
    booted_ = false;
    bootEnded_ = false;
    AssetLoaderWidget::ReqCancelAssetAsyncLoadTask(std::exchange(loadTaskToken_, 0));
    if (parcel_)
        AssetLoaderWidget::ReqReleaseAsset(std::exchange(parcel_, nullptr));
    idle_.clear();
    // Unlike the trimming above, this destroys clones in use too.
    for (const auto& itemSign : std::exchange(onHold_, {}))
        if (itemSign)
            itemSign->Owner().Destroy();
    if (itemDock_)
        itemDock_->Destroy();
}

} // namespace DiroDA
