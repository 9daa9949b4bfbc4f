// Hands out and takes back standard effects, those that only show something: casts, hits, buffs, entrances and deaths.
// Most callers want ReqPlayStdEftOnce.
#pragma once

#include "battle/effects/std_eft_inst_proxy.h"
#include "battle/effects/vfx_go_inst_depot.h"

namespace DiroDA {

class StdEftInstDepot {
public:
    static constexpr int NullVfxIdVal = 0;
    static constexpr Quat NoRotation{1, 0, 0, 0};

    // Gives the effect's instance id, or 0 after logging why not. The alive time is in seconds.
    static int ReqPlayStdEftOnce(Faction camp, std::string_view eftName, Vec3 eftPos, Quat eftRot, float eftScale,
                                 float eftAliveTime);
    static void ReqDisposeStdEft(int vfxInstId) { VfxGoInstDepot::ReqDisposeVfxGoInst(vfxInstId); }

    static bool StdEftIsExist(std::string_view eftTag);
    static bool AtkEftIsExist(std::string_view eftTag);

    // Both give the effect inactive; the second also hangs it under the dock of the standard effects.
    template <class T>
    static Ref<T> AcquireStdEftInst(std::string_view eftName, AssetCategoryTag assetType, Faction camp) {
        const Ref<T> effect = VfxGoInstDepot::AcquireVfxGoInst<T>(eftName, assetType);
        if (effect) {
            effect->SetEftInstCamp(camp);
        } else {
            Log::Error("[StdEft Inst错误][特效创建失败][AssetName : {0} ][AssetType :{1} ][ProxyType : {2} ]", eftName,
                       assetType, FullTypeName<T>());
        }
        return effect;
    }
    static Ref<StdEftInstProxy> AcquireStdEftInst(std::string_view eftName, AssetCategoryTag assetType, Faction camp);
    static void RefundStdEftInst(Ref<StdEftInstProxy> eftProxy);
};

} // namespace DiroDA
