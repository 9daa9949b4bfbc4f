// What a graph says about an effect that it wants shown, apart from where the effect goes.
#pragma once

#include "data/assets/asset_category.h"

namespace DiroDA {

ENGINE_ENUM(VfxInstAliveMode, uint8_t, DisposeOnStop, DisposeOnTimeOut);
// Auto puts the effects of hostile casters in front of the hero and all others behind.
ENGINE_ENUM(SltVfxLayerTag, uint8_t, Auto, PlayerFront, PlayerBack);
ENGINE_ENUM(VfxTagSourceSlt, int32_t, UseInputVfxTag, ReadSkillSpEffect1Arg, ReadSkillSpEffect2Arg,
            ReadSkillSpEffect3Arg, ReadSkillSpEffect4Arg, ReadSkillSpEffect5Arg);
ENGINE_ENUM(VfxOrientationAdjustTag, int32_t, None, AsLordOrientation, LookToLord);

// Only a shot is an attack effect; the other two are standard effects.
enum class EffectUse { Shot, Moved, Placed };

struct EffectRequest {
    EffectUse Use = EffectUse::Placed;
    std::string Name;
    float AliveTime = 0;
    float ScaleFactor = 1;
    SltVfxLayerTag Layer = SltVfxLayerTag::Auto;

    AssetCategoryTag Category() const {
        return Use == EffectUse::Shot ? AssetCategoryTag::ACT_AtkEft : AssetCategoryTag::ACT_StdEft;
    }
};

} // namespace DiroDA
