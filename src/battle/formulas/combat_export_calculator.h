// What a skill does when it reaches its target: damage, cure, new blocks, buffs or a further attack command, as its
// effect rows say. The figures are worked out in single precision and in a fixed order, on which results depend.
#pragma once

#include "battle/entity/entity_const.h"
#include "battle/entity/entity_fwd.h"

#include <span>

namespace DiroDA {

struct SkillDataG;
struct SkillEffectData;

ENGINE_ENUM(SkillEffectAlgorithm, int32_t, Damage = 1, Cure, GenBlock, Buff, CastCmd);

// What the last damage row and the last cure row came to.
struct CombatExport {
    // Of one hit; a combo deals it twice.
    int DmgVal = 0;
    int CureVal = 0;
    int DamageTimes = 0;
    CombatExportType ExportType = CombatExportType::Damage;
    CombatExportTag ExportTag = CombatExportTag::Normal;
};

struct EntityCombatExportCalculator {
    // Damage and cures aimed at a pet land on the hero, and so do the rows after them. A row may stop the skill,
    // so the list must not belong to the skill's context.
    static CombatExport CalculateSkillExport(int casterEntryId, int targetEntryId, const SkillDataG* skillData,
                                             std::span<const SkillEffectData* const> skillEftSet, int affixArg,
                                             ProactiveAtkCmdTag atkCmdTag, int skillInstId);

    static void CalculateSkillDamage(EntityDatumWidget& caster, EntityDatumWidget& target,
                                     const SkillEffectData& skillEffect, CombatExport& result);
    static void CalcCureExport(EntityDatumWidget& target, const SkillEffectData& skillEffect, CombatExport& result);
    static void CalculateBuffExport(const EntityDatumWidget& caster, EntityDatumWidget& target,
                                    const SkillDataG& skillData, const SkillEffectData& skillEft, int skillInstId);
    static void CalcGenBlockExport(const EntityDatumWidget& caster, const SkillEffectData& skillEffect);
    static void CalcCastCmdSkill(const EntityDatumWidget& caster, const SkillEffectData& skillEffect);
};

} // namespace DiroDA
