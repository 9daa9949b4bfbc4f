// Hands out pooled effects, ticks the life timers of those in use and takes the finished ones back. Whoever plays an
// effect keeps only its instance id. No effect stays out for longer than its safety life.
#pragma once

#include "battle/effects/vfx_go_inst_proxy.h"
#include "data/assets/asset_category.h"
#include "framework/logic/actuator.h"
#include "framework/logic/timer_events.h"

namespace DiroDA {

class VfxGoInstDepot : public SingletonActuatorBaseWidget<VfxGoInstDepot> {
public:
    struct DoEventMsgBase : TimerEventMsgBase {
        Arg MsgPkg;
        void Dispose() override { MsgPkg = {}; }
    };
    using DoRepoTimerEventDepot = TimerEventBaseWidget<DoEventMsgBase>;

    static void BootUp() { BootUpActuator("VfxGoInstDepot"); }
    static void ShutOff() { ShutOffActuator(); }
    void OnFrame() override;

    // The effect comes inactive: the caller places and activates it. A failure is logged and gives none.
    template <class T>
    static Ref<T> AcquireVfxGoInst(const std::string& vfxAssetSignature) {
        const Ref<SceneObject> object = ObtainInactiveObject(vfxAssetSignature, FullTypeName<T>());
        if (!object)
            return {};
        const Ref<T> proxy = object->GetOrAddComponent<T>();
        HandOut(*proxy, vfxAssetSignature, FullTypeName<T>());
        return proxy;
    }

    template <class T>
    static Ref<T> AcquireVfxGoInst(std::string_view vfxAssetName, AssetCategoryTag vfxAssetType) {
        if (!VerifyAsset(vfxAssetName, vfxAssetType))
            return {};
        const Ref<T> proxy =
            AcquireVfxGoInst<T>(AssetSignatureAuxKit::TryObtainAssetSignature(vfxAssetType, vfxAssetName));
        if (!proxy) {
            Log::Error("[ERROR]:[VfxGoInstDepot.AcquireVfxGoInst][Obtain Vfx Inst Fail]"
                       "[AssetCategory: {0} ][AssetName: {1} ]",
                       vfxAssetType, vfxAssetName);
        }
        return proxy;
    }

    static void RefundVfxGoInst(Ref<VfxGoInstProxyBasal> proxy);
    static void AddVfxGoInst(Ref<VfxGoInstProxyBasal> proxy);
    static void RemoveVfxGoInst(Ref<VfxGoInstProxyBasal> proxy);

    // Also finds an effect whose return has started, until the next tick has taken it back.
    static Ref<VfxGoInstProxyBasal> QueryAliveVfxGoInst(int instId);
    static const OrderedMap<int, Ref<VfxGoInstProxyBasal>>& AliveVfxGoInstDict() { return Alive(); }
    // Unknown ids are ignored.
    static void ReqDisposeVfxGoInst(int vfxInstId);
    static void ManualDisposeVfxGoInst();
    static void TrySetVfxLayer(int instId, EngineSortingLayer layer);
    static void TickInstRepo();

    // Ticked just before the effects.
    static DoRepoTimerEventDepot& TimerEvents();

private:
    static OrderedMap<int, Ref<VfxGoInstProxyBasal>>& Alive();
    static bool VerifyAsset(std::string_view name, AssetCategoryTag category);
    static Ref<SceneObject> ObtainInactiveObject(const std::string& signature, const std::string& proxyType);
    static void HandOut(VfxGoInstProxyBasal& proxy, const std::string& signature, const std::string& proxyType);
};

using VfxGoInstDepotBasal = VfxGoInstDepot;

} // namespace DiroDA
