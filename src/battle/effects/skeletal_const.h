// The names of the skeletal animations that the battle's avatars and effects are expected to have.
#pragma once

#include "engine/core/records/enum_names.h"

#include <array>

namespace DiroDA {

struct SkeletalConst {
    ENGINE_MEMBER_ENUM(SkeletalAvatarAnimationToken, int8_t, SAAT_Idle, SAAT_SkillNormal, SAAT_SkillSpec, SAAT_OnHit,
                       SAAT_Dead, SAAT_DeathEndLoop, SAAT_MAX);
    ENGINE_MEMBER_ENUM(EftSkeletalAnimationToken, int32_t, ESAT_Std, ESAT_Affix, ESAT_Max);

    static constexpr int SkeletalTrackBase = 0;
    static constexpr float SkeletalAddAnimationDefaultDelay = 0;
    // Assumed for an animation that the skeleton lacks.
    static constexpr float DefaultAnimationTimeLength = 1.0f / 30;
    static constexpr float SkeletalAnimationDftSpeed = 1;

    static constexpr std::array<const char*, 6> SkeletalAvatarAnimationName{"Idle",  "SkillNormal", "SkillSpec",
                                                                            "OnHit", "Dead",        "DeathEndLoop"};
    static constexpr auto BattleAvatarStartAnimationToken = SkeletalAvatarAnimationToken::SAAT_Idle;
    static constexpr const char* SkeletalEftAnimationStart = "Play";
    static constexpr const char* SkeletalEftAnimationLoop = "Loop";
    static constexpr const char* CardContentShowSkeletalName = "CardShow";

    // Empty for SAAT_MAX.
    static constexpr const char* ObtainSkeletalAnimationTag(SkeletalAvatarAnimationToken token) {
        const auto index = static_cast<size_t>(token);
        return index < SkeletalAvatarAnimationName.size() ? SkeletalAvatarAnimationName[index] : "";
    }
};

} // namespace DiroDA
