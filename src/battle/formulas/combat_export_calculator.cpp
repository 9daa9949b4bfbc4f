/*
 * Works out what a skill does and applies it at once. CalculateSkillExport checks its input, then
 * takes the effect rows in order and picks the method by each row's algorithm. Damage and cures
 * change HP, write their numbers into one shared CombatExport and are reported to the target's
 * actuator; buffs, new blocks and commanded skills leave that result as it is. A later damage or
 * cure row overwrites the fields it sets, so the returned result is not a sum over the rows.
 */
#include "battle/formulas/combat_export_calculator.h"

#include "battle/board/battle_service_system.h"
#include "battle/entity/entity_actuator.h"
#include "battle/entity/entity_repos.h"
#include "battle/field/faction_hp.h"
#include "battle/formulas/battle_const_value.h"
#include "data/rows/character_data.h"
#include "data/rows/skill_data.h"
#include "engine/core/random.h"
#include "system/common/system_signal_token.h"

namespace DiroDA {
namespace {

using enum EntityPropertyIdx;
using engine::Random;

constexpr auto ToRatio = EntityConstValue::ToRatio;
// Chances are counted in ten-thousandths: a chance of 2500 succeeds on a quarter of the rolls.
constexpr int Certainty = 10000;
constexpr int ComboHits = 2;

// The draw is made between whole numbers and turned into a ratio afterwards, so the spread moves
// in whole steps of the table's unit.
float DrawSpread() {
    const BattleConstValue& constants = BattleConstValue::Get();
    return ToRatio(Random::Shared().Range(constants.DamageLowerBoundRatio, constants.DamageUpperBoundRatio));
}

// The team has one pool of HP, which the hero carries.
EntityDatumPtr Redirect(const EntityDatumPtr& target, SkillEffectAlgorithm algorithm) {
    // Only damage and cures are moved to the hero; the other algorithms keep the target they are
    // given. If no hero is found, the pet itself stays the target.
    const bool changesHp = algorithm == SkillEffectAlgorithm::Damage || algorithm == SkillEffectAlgorithm::Cure;
    if (!changesHp || target->EntityCamp != Faction::Local_Ally || target->IsPlayerPos())
        return target;
    const EntityDatumPtr hero = FactionHpAssistant::AcquireLocalAllyPlayer();
    return hero ? hero : target;
}

// Only tells the actuator what was received; ReqCombatExport has changed the HP before this. A
// target without an actuator gets no report.
void ReportReceipt(const EntityDatumWidget& target, int amount, int times, const CombatExport& result,
                   ProactiveAtkCmdTag atkCmdTag) {
    if (const EntityActuatorPtr actuator = target.EntityActuator())
        actuator->ReqRespondSelfReceiveExportSignal(amount, times, result.ExportType, result.ExportTag, atkCmdTag);
}

// An entity whose BasalId has no character row counts as having no tags.
bool HasCharacterTag(const EntityDatumWidget& entity, int tag) {
    const CharacterData* character = CharacterData::GetData(entity.BasalId);
    return character && std::ranges::find(character->Tag, tag) != character->Tag.end();
}

} // namespace

// The skill and its effects are checked before the caster and the target, so a call with several
// faults logs only the first. A failed check returns the result while it is still empty, before
// anything has been applied.
CombatExport EntityCombatExportCalculator::CalculateSkillExport(int casterEntryId, int targetEntryId,
                                                                const SkillDataG* skillData,
                                                                std::span<const SkillEffectData* const> skillEftSet,
                                                                int, ProactiveAtkCmdTag atkCmdTag, int skillInstId) {
    CombatExport result;
    // DoEnter_NotifyEndWave raises this flag when the stage is decided. Skills that land
    // afterwards do nothing, and no line is logged.
    if (SystemSignalToken::BattleSettleIsOnAir)
        return result;
    // In `fields`, {0} is the caster and {1} the target.
    const auto report = [&](const char* fields, const std::string& suffix = {}) {
        Log::Error("[CalculateSkillExport Error]{0}[SkillInst: {1} ]{2}{3}",
                   Format(fields, casterEntryId, targetEntryId), skillInstId,
                   skillData ? Format("[SkillTpt: {0}]", skillData->Key) : "", suffix);
        return result;
    };
    const EntityDatumPtr caster = EntityDatumWidgetInstRepo::QueryEntityDatumInstInAll(casterEntryId);
    EntityDatumPtr target = EntityDatumWidgetInstRepo::QueryEntityDatumInstInAll(targetEntryId);
    if (!skillData)
        return report("[SkillData Is NULL][CasterId: {0} ][TargetId: {1} ]");
    if (skillEftSet.empty())
        return report("[SkillEffectData Is NULL][CasterId: {0} ][TargetId: {1} ]");
    if (!caster)
        return report("[Caster Entry NOT Existed][EntryId: {0} ][TargetId: {1} ]");
    if (!target)
        return report("[Target Entry NOT Existed][EntryId: {1} ][EntryId: {0} ]");

    for (const SkillEffectData* row : skillEftSet) {
        const SkillEffectData& effect = Require(row);
        const auto algorithm = static_cast<SkillEffectAlgorithm>(effect.EffectEnum);
        // The new target is kept for the rows that follow: after a damage row has moved from a pet
        // to the hero, a buff row of the same skill goes to the hero too.
        target = Redirect(target, algorithm);
        switch (algorithm) {
        case SkillEffectAlgorithm::Damage:
            CalculateSkillDamage(*caster, *target, effect, result);
            ReportReceipt(*target, result.DmgVal, result.DamageTimes, result, atkCmdTag);
            break;
        case SkillEffectAlgorithm::Cure:
            CalcCureExport(*target, effect, result);
            ReportReceipt(*target, result.CureVal, 1, result, ProactiveAtkCmdTag::Empty);
            break;
        case SkillEffectAlgorithm::GenBlock:
            CalcGenBlockExport(*caster, effect);
            break;
        case SkillEffectAlgorithm::Buff:
            CalculateBuffExport(*caster, *target, *skillData, effect, skillInstId);
            break;
        case SkillEffectAlgorithm::CastCmd:
            CalcCastCmdSkill(*caster, effect);
            break;
        default:
            // An unknown algorithm is logged and skipped; the rows after it are still applied.
            report("[SkillEft Algorithm Tag Is Illegal][TgtEntryId: {1} ][CasterEntryId: {0} ]",
                   Format("[EftId: {0} ][AlgorithmTag: {1} ]", effect.Key, effect.EffectEnum));
        }
    }
    return result;
}

void EntityCombatExportCalculator::CalculateSkillDamage(EntityDatumWidget& caster, EntityDatumWidget& target,
                                                        const SkillEffectData& skillEffect, CombatExport& result) {
    const float spread = DrawSpread();
    // One roll decides both outcomes: the combo takes the lowest numbers and the critical hit
    // those right above. With a combo chance of 1000 and a critical chance of 2000, rolls 0 to 999
    // are a combo, 1000 to 2999 are critical and the rest are normal. A hit is never both, and a
    // combo chance of 10000 leaves no room for a critical one.
    const int roll = Random::Shared().Range(0, Certainty);
    const int64_t comboChance = caster.GetValue(DoubleHit);
    const bool isCombo = roll < comboChance;
    const bool isCritical = !isCombo && roll < engine::WrappingAdd(caster.GetValue(Crit), comboChance);

    float base = ToRatio(skillEffect.Param_1) * static_cast<float>(caster.GetAtk()) +
                 ToRatio(skillEffect.Param_2) * static_cast<float>(FactionHpAssistant::LocalAllyCurrentHp);
    // The increase multiplies and the decrease divides, so a growing decrease brings the damage
    // near 0 but not to it. Ratios of 0.5 and 0.25 give 1.5 / 1.25 = 1.2 times the base.
    base *= (ToRatio(caster.GetValue(DmgIncrease)) + 1) * (1 / (ToRatio(target.GetValue(DmgDecrease)) + 1));
    // How hard a critical hit lands is a property of the one who takes it.
    const float factor = isCritical ? ToRatio(target.GetValue(CritDmg)) : 1;
    const int hit = RoundToInt((base * spread) * factor);
    // Added after the spread and the critical factor, so neither changes this part. The target's
    // HP is read before the first hit, so both hits of a combo use the same amount.
    const int extra = RoundToInt(ToRatio(skillEffect.Param_4) * static_cast<float>(target.HP()) +
                                 static_cast<float>(skillEffect.Param_2));

    // Summed in 64 bits, because two large int values could overflow; a sum beyond the range of
    // int is held at its limit.
    result.DmgVal = SaturatingCast<int>(int64_t{hit} + extra);
    result.DamageTimes = isCombo ? ComboHits : 1;
    result.ExportType = CombatExportType::Damage;
    result.ExportTag = isCombo      ? CombatExportTag::Combo
                       : isCritical ? CombatExportTag::Critical
                                    : CombatExportTag::Normal;
    // DmgVal is the damage of one hit. A combo with a DmgVal of 300 requests a loss of 300 twice,
    // and the receipt likewise carries 300 and a count of 2.
    for (int i = 0; i < result.DamageTimes; ++i) {
        target.ReqCombatExport(-int64_t{result.DmgVal}, result.ExportType, result.ExportTag);
        // What is thrown back comes from the target's own attack and its Reflect value, not from
        // the damage dealt. It is requested for each hit, so a combo can bring it twice; a value
        // below 1 brings none.
        if (const int64_t reflect = target.GetValue(Reflect); reflect >= 1) {
            const int64_t reflected = RoundToInt(ToRatio(engine::WrappingMultiply(target.GetAtk(), reflect)));
            caster.ReqCombatExport(-reflected, CombatExportType::Damage, CombatExportTag::Normal);
        }
    }
}

void EntityCombatExportCalculator::CalcCureExport(EntityDatumWidget& target, const SkillEffectData& skillEffect,
                                                  CombatExport& result) {
    // A cure grows with the team's maximum HP and takes nothing from the caster. It has its own
    // spread draw but no critical or combo roll.
    const float base = ToRatio(skillEffect.Param_1) * static_cast<float>(FactionHpAssistant::LocalAllyMaxHp);
    result.CureVal = RoundToInt(base * DrawSpread());
    result.ExportType = CombatExportType::Cure;
    result.ExportTag = CombatExportTag::Normal;
    target.ReqCombatExport(result.CureVal, result.ExportType, result.ExportTag);
}

void EntityCombatExportCalculator::CalculateBuffExport(const EntityDatumWidget& caster, EntityDatumWidget& target,
                                                       const SkillDataG& skillData, const SkillEffectData& skillEft,
                                                       int skillInstId) {
    // With 0 any target may have the buffs; otherwise the target's character, not the caster's,
    // must carry the tag.
    const int requiredTag = skillEft.Param_6;
    std::vector<int> buffIds;
    for (const int buffId :
         {skillEft.Param_1, skillEft.Param_2, skillEft.Param_3, skillEft.Param_4, skillEft.Param_5}) {
        // The five parameters are buff ids here, and 0 or less is an empty slot. An id without a
        // row is logged and left out, while the others still count.
        if (buffId <= 0)
            continue;
        if (!BuffData::GetData(buffId)) {
            Log::Error("[CalculateBuffExport Error][BuffId Is Illegal][BuffId: {0} ][TgtEntryId: {1} ]"
                       "[CasterEntryId: {2} ][SkillInst: {3} ][SkillTpt: {4}][EftId: {5} ]",
                       buffId, target.ID(), caster.ID(), skillInstId, skillData.Key, skillEft.Key);
        } else if (requiredTag == 0 || HasCharacterTag(target, requiredTag)) {
            buffIds.push_back(buffId);
        }
    }
    // Called even when no id is left in the list.
    target.ReqExportBuffToEntry(&caster, buffIds);
}

void EntityCombatExportCalculator::CalcGenBlockExport(const EntityDatumWidget& caster,
                                                      const SkillEffectData& skillEffect) {
    using enum EntryDockPosTag;
    // The two cases draw from differently ordered lists.
    std::vector candidates{eSL_Red, eSL_Green, eSR_Blue, eSR_Yellow};
    // Takes the caster's own dock out of the draw: for a caster on eSL_Green three docks remain. A
    // caster on none of the four, such as one on ePlayer, removes nothing.
    if (const bool excludesCaster = skillEffect.Param_3 != 0; excludesCaster) {
        candidates = {eSL_Red, eSR_Blue, eSL_Green, eSR_Yellow};
        std::erase(candidates, caster.QueryEntryDockPos());
    }
    const auto fixedDock = static_cast<EntryDockPosTag>(skillEffect.Param_2);
    // Drawn anew for each block, so one dock may receive several. A fixed dock makes no draw and
    // is used even if it is the caster's own.
    const auto drawDock = [&] { return candidates[Random::Shared().Range(0, static_cast<int>(candidates.size()))]; };
    for (int i = 0; i < skillEffect.Param_1; ++i)
        BattleServiceSystem::CreateNewBlock(skillEffect.Param_2 != 0 ? fixedDock : drawDock());
}

void EntityCombatExportCalculator::CalcCastCmdSkill(const EntityDatumWidget& caster,
                                                    const SkillEffectData& skillEffect) {
    const int level = skillEffect.Param_1;
    // An effect can command only the three composite levels; any other number is dropped without a
    // log line.
    if (level < ToUnderlying(ProactiveAtkCmdTag::CompositeBlockLv1) ||
        level > ToUnderlying(ProactiveAtkCmdTag::CompositeBlockLv3))
        return;
    const EntityActuatorPtr actuator = caster.EntityActuator();
    Require(actuator).ReqFireAtkCmdSkills(static_cast<ProactiveAtkCmdTag>(level), 0, 1);
}

} // namespace DiroDA
