/*
 * Keeps the registry of effects in use and takes each through its life. A request is checked, an
 * object is fetched inactive, and HandOut readies, numbers and registers it. OnFrame ticks the
 * timers and then the registered effects, and returns those that are ready; RefundVfxGoInst takes
 * an effect off the registry and gives its object to the pool. Disposing goes through the effect's
 * own Discard instead of erasing the entry here.
 */
#include "battle/effects/vfx_go_inst_depot.h"

#include "data/pools/go_inst_pool_widget.h"
#include "framework/kit/vfx_inst_id.h"

namespace DiroDA {

// A local static is built on first use, so the registry is ready whatever order other files'
// statics are built in.
OrderedMap<int, Ref<VfxGoInstProxyBasal>>& VfxGoInstDepot::Alive() {
    static OrderedMap<int, Ref<VfxGoInstProxyBasal>> alive;
    return alive;
}

VfxGoInstDepot::DoRepoTimerEventDepot& VfxGoInstDepot::TimerEvents() {
    static DoRepoTimerEventDepot timers;
    return timers;
}

void VfxGoInstDepot::OnFrame() {
    // Timers go first, so what they change in an effect is seen by that effect's tick in the same
    // frame.
    TimerEvents().TickPerFrame();
    TickInstRepo();
}

bool VfxGoInstDepot::VerifyAsset(std::string_view name, AssetCategoryTag category) {
    const char* fault = nullptr;
    // The first fault ends the chain, so a request with a bad category and a bad name logs only
    // the category.
    if (AssetAuxKit::AssetCategoryArgIsIllegal(category))
        fault = "AssetCategoryTag Is Illegal";
    else if (!AssetAuxKit::AssetIsGoType(category))
        fault = "AssetCategoryTag NOT Go Type";
    else if (AssetAuxKit::AssetStrArgIsIllegal(name))
        fault = "AssetName Is Illegal";
    if (fault)
        Log::Error("[ERROR]:[VfxGoInstDepot.AcquireVfxGoInst][{0}][AssetCategory: {1} ]", fault, category);
    return !fault;
}

Ref<SceneObject> VfxGoInstDepot::ObtainInactiveObject(const std::string& signature, const std::string& proxyType) {
    if (AssetAuxKit::AssetStrArgIsIllegal(signature)) {
        Log::Error("[ERROR]:[VfxGoInstDepot.AcquireVfxGoInst][AssetSignature Is Illegal][AssetSignature: {0} ]",
                   signature);
        return {};
    }
    if (!AssetSignatureDepot::AssetExists(signature)) {
        Log::Error("[ERROR]:[VfxGoInstDepot.AcquireVfxGoInst][Asset NOT Existed][AssetSignature: {0} ]", signature);
        return {};
    }
    const Ref<SceneObject> object = EngineGoInstPoolWidget::ReqObtainGoInst(signature, false);
    if (object)
        object->SetActive(false);
    else
        Log::Error("[Vfx Inst 错误][创建失败][VfxAssetSignature : {0} ][ProxyType :{1} ]", signature, proxyType);
    return object;
}

void VfxGoInstDepot::HandOut(VfxGoInstProxyBasal& proxy, const std::string& signature, const std::string& proxyType) {
    // A failure in Ready is logged only; the effect is still registered and given a lifetime, so
    // the frame tick keeps handling it.
    Guard([&] { proxy.Ready(); },
          [&](const std::exception&) {
              Log::Error("[Vfx Inst 异常][VfxAssetSignature : {0} ][ProxyType :{1} ]", signature, proxyType);
          });
    // The id has to be set before AddVfxGoInst, which uses it as the key.
    proxy.ConferVfxInstId(VfxInstIdGenKit::GenInstId());
    AddVfxGoInst(proxy);
    // Set for each effect handed out, including those whose caller never gives a lifetime.
    proxy.SetSecureLifeTime(Seconds(VfxInstConstValue::VfxGoMaxLiveTimeLenght));
}

void VfxGoInstDepot::RefundVfxGoInst(Ref<VfxGoInstProxyBasal> proxy) {
    if (!proxy) {
        Log::Error("[Return Vfx Inst 错误][实例NULL]");
        return;
    }
    proxy->RecoveryMotionAssistant();
    // The entry is found by the proxy's current id, so it must go before the pool can hand the
    // object out again under a new one.
    RemoveVfxGoInst(proxy);
    proxy->SetActive(false);
    EngineGoInstPoolWidget::ReqRefundGoInst(proxy->Root());
}

void VfxGoInstDepot::AddVfxGoInst(Ref<VfxGoInstProxyBasal> proxy) {
    if (!proxy)
        Log::Error("[Add Dynamic Object Error][Dynamic Object Is NULL]");
    else if (!Alive().TryAdd(proxy->VfxInstId(), proxy))
        Log::Error("[Dynamic Object Error! InstanceID 冲突!][Dynamic Object InstanceID: {0} ]", proxy->VfxInstId());
}

void VfxGoInstDepot::RemoveVfxGoInst(Ref<VfxGoInstProxyBasal> proxy) {
    if (!proxy) {
        Log::Error("[Remove Dynamic Object Error][Dynamic Object Is NULL]");
    } else if (!Alive().erase(proxy->VfxInstId())) {
        Log::Error("[Dynamic Object Error! Unkown Invalid InstanceID!][Dynamic Object InstanceID: {0} ]",
                   proxy->VfxInstId());
    }
}

// An unknown id gives null, which the callers here take as an effect that has already gone.
Ref<VfxGoInstProxyBasal> VfxGoInstDepot::QueryAliveVfxGoInst(int instId) {
    const auto* found = Alive().Find(instId);
    return found ? *found : nullptr;
}

void VfxGoInstDepot::ReqDisposeVfxGoInst(int vfxInstId) {
    // An id may outlive its effect: once the entry is gone, the request does nothing.
    if (const auto proxy = QueryAliveVfxGoInst(vfxInstId))
        proxy->Discard();
}

void VfxGoInstDepot::ManualDisposeVfxGoInst() {
    for (const auto& proxy : Alive().Values())
        if (proxy)
            proxy->Discard();
}

void VfxGoInstDepot::TrySetVfxLayer(int instId, EngineSortingLayer layer) {
    const auto proxy = QueryAliveVfxGoInst(instId);
    // A discarded effect can still be registered while it waits for its return, and its layer is
    // then left alone.
    if (proxy && !proxy->IsDiscarded())
        proxy->SetVfxLayer(layer);
}

void VfxGoInstDepot::TickInstRepo() {
    // Returns wait until the walk is over, because they change the registry.
    static std::vector<int> finished;
    // The list is static and keeps its storage between frames, so last frame's ids must be cleared
    // first.
    finished.clear();
    const float delta = Time::Delta();
    const float unscaledDelta = Time::UnscaledDelta();
    for (const auto& [id, proxy] : Alive()) {
        if (proxy)
            proxy->Ticker(delta, unscaledDelta);
        // Empty entries are gathered too, so that the loop below can erase them.
        if (!proxy || proxy->IsReadyReturnBackObject())
            finished.push_back(id);
    }
    // Each id is looked up again, since an earlier return may have changed the registry. If 4 is
    // ready and 7 holds null, 4 is returned through its proxy and 7 is simply erased.
    for (const int id : finished)
        if (const auto proxy = QueryAliveVfxGoInst(id))
            proxy->ReturnBackObject();
        else
            Alive().erase(id);
}

} // namespace DiroDA
