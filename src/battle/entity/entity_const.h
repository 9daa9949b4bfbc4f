// The battle's shared vocabulary: the groups of docks, how screens show a property, the named bones of a figure and the
// kinds of hit. The enumerations that the tables use too are in data/rows/combat_entry_info.h.
#pragma once

#include "data/rows/combat_entry_info.h"
#include "framework/foundation/vocabulary.h"

#include <array>

namespace DiroDA {

ENGINE_ENUM(CombatExportType, int32_t, Damage, SandTableBuff, Cure, TrueDamage, Buff, Purify);
ENGINE_ENUM(CombatExportTag, int32_t, Normal, Critical, Combo, ArtifactNormal, ArtifactCritical);
ENGINE_ENUM(EntitySpecBoneToken, int8_t, Root, Aim, Top, Shot01, Shot02, Shot03, Shot11, Shot12, Shot13, MAX);

struct EntityConstValue {
    using Dock = EntryDockPosTag;

    static constexpr int InvalidEntityInstID = 0;
    static constexpr int InvalidEntityTemplateID = 0;
    static constexpr const char* InvalidEntityInstIdStr = "0";
    static constexpr const char* InvalidEntityTemplateIdStr = "0";
    static constexpr float PropertyToRatioDivFactorVal = 10000.0f;
    static constexpr float PropertyToRatioMultiFactorVal = 0.0001f;
    static inline const Vec3 EntryPositiveXEuler{0, 0, 0};
    static inline const Vec3 EntryNegativeXEuler{0, -180, 0};
    static constexpr float DftAtkCmdRepeatTimeDeltaVal = 0.1f;
    static constexpr int DftSkillImpCdVal = 1000;
    // Frames from one attack decision of an entity to its next.
    static constexpr int EntryAiAtkImpDeltaVal = 3;

    static constexpr size_t DockCount = ToUnderlying(Dock::MAX);
    static constexpr std::array LocalAllyPetDockSet{Dock::eSL_Red, Dock::eSL_Green, Dock::eSR_Blue, Dock::eSR_Yellow};
    static constexpr std::array LocalAllyDockSet{Dock::eSL_Green, Dock::eSL_Red, Dock::eSR_Blue, Dock::eSR_Yellow,
                                                 Dock::ePlayer};
    static constexpr std::array LeftLocalAllyDockSet{Dock::eSL_Green, Dock::eSL_Red};
    static constexpr std::array RightLocalAllyDockSet{Dock::eSR_Blue, Dock::eSR_Yellow};

    static constexpr const char* AvatarRootTag = "ROOT";
    static constexpr const char* AvatarRootTagLower = "root";
    static constexpr const char* DmgWidgetPrefixKey = "Dmg_";
    static constexpr const char* SkeletalAvatarWidgetPrefixKey = "AvatarWdt_";
    static constexpr const char* AvatarWidgetDftTag = "Dft";
    static constexpr const char* DftDmgWidgetTag = "Dmg_Dmg_";

    static constexpr bool IsLocalAllyPetCombatEntry(Dock dock) {
        return dock >= Dock::eSL_Red && dock <= Dock::eSR_Yellow;
    }
    static constexpr bool IsLocalAllyCombatEntry(Dock dock) {
        return IsLocalAllyPetCombatEntry(dock) || dock == Dock::ePlayer;
    }
    static constexpr bool IsLocalEnemyCombatEntry(Dock dock) { return dock == Dock::eEnemy; }
    // The docks of team and enemy, without those of the gods.
    static constexpr bool IsCombatDock(Dock dock) {
        return IsLocalAllyCombatEntry(dock) || IsLocalEnemyCombatEntry(dock);
    }
    // Anything on which an entity may stand.
    static constexpr bool IsLegalDock(Dock dock) { return dock > Dock::eBlank && dock < Dock::MAX; }
    static constexpr bool IsFlipXDockPos(Dock dock) { return dock == Dock::eSR_Blue || dock == Dock::eSR_Yellow; }
    static Vec3 AcquireXEuler(bool flipX) { return flipX ? EntryNegativeXEuler : EntryPositiveXEuler; }

    // Ten-thousandths as a factor. Results depend on this being one multiplication in single precision.
    static constexpr float ToRatio(int64_t value) { return static_cast<float>(value) * PropertyToRatioMultiFactorVal; }

    // 0, false and the empty text for what is no property.
    static int GetEntityPropertyKey(EntityPropertyIdx propertyIdx);
    static bool PropertyIsPercentaged(EntityPropertyIdx propertyIdx);
    static std::string GetPropertyIcon(EntityPropertyIdx propertyIdx);
};

struct EntityAvatarConstValue {
    using Bone = EntitySpecBoneToken;

    static constexpr int InvalidEntityInstID = 0;
    static constexpr int InvalidAvatarTemplateID = 0;
    static constexpr const char* InvalidEntityInstIdStr = EntityConstValue::InvalidEntityInstIdStr;
    static constexpr const char* InvalidAvatarTemplateIdStr = EntityConstValue::InvalidEntityTemplateIdStr;
    static constexpr float EntityAvatarEnterBattleEftShowTime = 1.0f;
    static constexpr float EntityAvatarDeadActionShowTime = 2.0f;
    static constexpr float EntityAvatarDeadEftShowTime = 2.6f;
    static constexpr const char* EntryAtkSkillFireEftTag = "StdEft_shifang_jineng";
    static constexpr float EntryAtkSkillFireEftShowLength = 0.3f;
    static constexpr auto RightCombatDock = EntityConstValue::RightLocalAllyDockSet;

    static constexpr size_t BoneCount = ToUnderlying(Bone::MAX);
    static constexpr std::array EntitySpecBoneSearchQueue{Bone::Aim,    Bone::Top,    Bone::Shot01, Bone::Shot02,
                                                          Bone::Shot03, Bone::Shot11, Bone::Shot12, Bone::Shot13};
    // The spellings under which a skeleton may hold each bone.
    static constexpr std::array<std::array<const char*, 3>, BoneCount> EntitySpecBoneNameKeys{{
        {"root", "Root", "ROOT"},
        {"aim", "Aim", "AIM"},
        {"top", "Top", "TOP"},
        {"shot01", "Shot01", "SHOT01"},
        {"shot02", "Shot02", "SHOT02"},
        {"shot03", "Shot03", "SHOT03"},
        {"shot11", "Shot11", "SHOT11"},
        {"shot12", "Shot12", "SHOT12"},
        {"shot13", "Shot13", "SHOT13"},
    }};
};

} // namespace DiroDA
