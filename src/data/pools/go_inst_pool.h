// The clones of one template. The pool loads the template once, clones it on demand and takes clones back; the one
// that has been idle longest is reused first. Game code goes through EngineGoInstPoolWidget.
#pragma once

#include "data/assets/asset_loader.h"

#include <deque>

namespace DiroDA {

class EngineGoInstPool;

// Marks a clone with its pool, and reports a clone that its user destroys instead of returning it.
class EngineGoInstPoolItemSign : public Component {
public:
    std::weak_ptr<EngineGoInstPool> PoolSign;
    bool InPoolTag = false;

    void OnDestroy() override;
};

// Points at a pool, for whoever inspects the scene.
class EngineGoInstPoolMsgView : public Component {
public:
    std::weak_ptr<EngineGoInstPool> MonitorPool;
};

class EngineGoInstPool : public std::enable_shared_from_this<EngineGoInstPool> {
public:
    explicit EngineGoInstPool(std::string assetSignature) : assetSignature_(std::move(assetSignature)) {}

    void BootUpPool(bool blocking);
    // A root of the scene, or none unless the pool is ready. A new clone is as active as its template; a reused one is
    // inactive.
    Ref<SceneObject> ReqAcquireEngineGoInst();
    void ReqRefundEngineGoInst(Ref<EngineGoInstPoolItemSign> itemSign);

    // Shuts off, unless the pool is still wanted or has clones out: then only the idle clones go.
    void ReqTryDisposePool();
    void TryEraseGoInstInPool();
    // For good; a later request makes a new pool.
    void ShutOffPool();

    const std::string& AssetSignature() const { return assetSignature_; }
    bool BlockBootUpTag() const { return blocking_; }
    bool BootUpProgressIsEnd() const { return bootEnded_; }
    bool PoolIsShutOff() const { return shutOff_; }
    bool ObtainPrototypeAssetSucceeded() const { return parcel_ != nullptr; }
    bool SelfPoolHasLockSignal() const;

private:
    Ref<SceneObject> ItemDock();
    void MarkPoolBootUpIsEnd(AssetParcelPtr<ObjectTemplate> parcel);
    void DoGenGoInst();
    void PutIdle(EngineGoInstPoolItemSign& itemSign);
    void ForgetDestroyedIdleClones();

    std::string assetSignature_;
    Ref<SceneObject> itemDock_;
    bool blocking_ = false;
    bool booted_ = false;
    bool bootEnded_ = false;
    bool shutOff_ = false;
    int loadTaskToken_ = 0;
    AssetParcelPtr<ObjectTemplate> parcel_;
    // Every clone, idle or out. One that its user destroyed stays here, and so counts as out for good.
    std::vector<Ref<EngineGoInstPoolItemSign>> onHold_;
    std::deque<Ref<EngineGoInstPoolItemSign>> idle_;
};

} // namespace DiroDA
