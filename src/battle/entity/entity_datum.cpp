/*
 * Keeps a combatant's numbers and drives its components frame by frame. Properties are stored as
 * integers, with ratios in ten-thousandths, and the effective maximum HP, attack and attack rate
 * are computed from them on demand. A change of HP runs through SetHP, which stores it, may report
 * a death to the actuator and then refreshes the side's total. Both signals depend on the dock, so
 * the dock must be marked before HP is set.
 */
#include "battle/entity/entity_datum.h"

#include "battle/entity/entity_actuator.h"
#include "battle/field/battle_field.h"
#include "battle/field/faction_hp.h"
#include "engine/core/random.h"

namespace DiroDA {
namespace {

using enum EntityPropertyIdx;

constexpr auto ToRatio = EntityConstValue::ToRatio;
// At a speed of 0 this is one attack in 2.5 seconds.
constexpr float BaseAtkRatePerSecond = 0.4f;
// Keeps entities of one speed from attacking in step.
constexpr float ShortestCdFactor = 0.95f;
constexpr float LongestCdFactor = 1.05f;

} // namespace

EntityDatumWidget::EntityDatumWidget(int instId, int basalId, Faction camp)
    : EntityInstId(instId), EntityCamp(camp), BasalId(basalId) {
    for (EntityCompBasal* component : Components())
        component->AssignEntityDatum(this);
}

void EntityDatumWidget::Dispose() {
    // Timers go first, so that their callbacks are not left waiting on components that have been
    // disposed.
    EraseTimerWidget();
    for (EntityCompBasal* component : Components())
        component->Dispose();
}

// The buffs come first, because ending them writes to the properties.
std::array<EntityCompBasal*, 10> EntityDatumWidget::Components() {
    // A new component must be listed here to get its owner and its Dispose. The count must match
    // too: a spare slot would be null, and both loops dereference without a test.
    return {&BuffComp,        &HpDatumComp,         &PropertyDatumComp,     &MaskDatumComp,
            &SignalDatumComp, &BattleFieldInfoComp, &SkillImpConditionComp, &EquipSkillDatumComp,
            &OnHitCdComp,     &AtkCmdQueueComp};
}

void EntityDatumWidget::EntityTickPerFrame(float deltaTime) {
    // Skill conditions and hit cool-downs advance before the timers and queued commands, so those
    // run against this frame's state.
    SkillImpConditionComp.Tick(deltaTime);
    OnHitCdComp.Tick(deltaTime);
    TickBasalTimerWidget();
    AtkCmdQueueComp.Tick(deltaTime);
    BuffComp.TickBuffComp(deltaTime);
}

EntityAvatarPtr EntityDatumWidget::EntityAvatar() const {
    const EntityActuatorPtr actuator = EntityActuator();
    return actuator ? actuator->EntityAvatarInst : nullptr;
}

Vec3 EntityDatumWidget::ObtainEnterBattlePos() const {
    return BattleFieldEntryPositionWidget::ObtainEntryDockPosition(QueryEntryDockPos());
}

Vec3 EntityDatumWidget::ObtainEntryLocalEuler() const {
    return BattleFieldEntryPositionWidget::ObtainEntryLocalEuler(QueryEntryDockPos());
}

void EntityDatumWidget::ConferEntryProperty(const EntityPropertyValues& entryProperty,
                                            const EntityPropertyValues& entryScalers,
                                            const EntityPropertyValues& equipValue) {
    PropertyDatumComp.Reset();
    if (entryProperty.empty()) {
        Log::Error("[Entry Confer Property Fail][Entity Battle Property Data NOT Existed][Id: {0} ]"
                   "[EntityBasalId: {1} ][Camp:  {2}  ][Level:  {3} ]",
                   EntityInstId, BasalId, EntityCamp, EntityLevel);
        return;
    }
    // Scalers must be stored before the base values, which read them, and equipment comes last
    // because SetValue would overwrite it. With a scaler of 15000, a base of 200 becomes 300, and
    // equipment of 50 makes it 350.
    for (const auto& [idx, scaler] : entryScalers)
        PropertyDatumComp.SetScaler(idx, scaler);
    for (const auto& [idx, value] : entryProperty)
        SetValue(idx, SaturatingCast<int64_t>(ToRatio(PropertyDatumComp.GetScaler(idx)) * static_cast<float>(value)));
    for (const auto& [idx, value] : equipValue)
        ModValue(idx, value);
}

int64_t EntityDatumWidget::GetHPMax() const {
    // A ratio of 5000 gives a factor of 1.5, so 1000 becomes 1500. A ratio of -10000 or less gives
    // 0 rather than a negative maximum.
    const float factor = ToRatio(GetValue(MaxHPRatio)) + 1;
    return factor <= 0 ? 0 : SaturatingCast<int64_t>(static_cast<float>(GetValue(MaxHP)) * factor);
}

int64_t EntityDatumWidget::GetAtk() const {
    return RoundToInt((ToRatio(GetValue(AtkRatio)) + 1) * static_cast<float>(GetValue(Atk)));
}

float EntityDatumWidget::GetAiAtkRatePerSecond() const {
    // Slowing divides instead of subtracting, so the rate stays above zero and GetAiAtkCd can
    // divide by it. A speed of 10000 doubles the rate to 0.8, and -10000 halves it to 0.2.
    const float speed = ToRatio(GetValue(Spd));
    return (speed >= 0 ? speed + 1 : 1 / (1 - speed)) * BaseAtkRatePerSecond;
}

float EntityDatumWidget::GetAiAtkCd() const {
    // At a speed of 0 the result lies between 2.375 and 2.625 seconds.
    return (1 / GetAiAtkRatePerSecond()) * engine::Random::Shared().Range(ShortestCdFactor, LongestCdFactor);
}

void EntityDatumWidget::SetHP(int64_t value) {
    // Stored first, because the death test below reads the HP back from the component.
    HpDatumComp.SetHP(value);
    TryEmitEntryDeadSignal();
    EmitHpModSignal();
}

void EntityDatumWidget::ModHP(int64_t delta) {
    SetHP(engine::WrappingAdd(HP(), delta));
}

void EntityDatumWidget::TryEmitEntryDeadSignal() const {
    if (HpIsPositive() || !EntityConstValue::IsLocalEnemyCombatEntry(QueryEntryDockPos()))
        return;
    // There is no actuator while the datum is still being created, and then nothing is sent.
    // Nothing here remembers an earlier request, so another SetHP that leaves HP at or below zero
    // asks again.
    if (const EntityActuatorPtr actuator = EntityActuator())
        actuator->EntitySignal_ReqEntryDead();
}

void EntityDatumWidget::EmitHpModSignal() const {
    // The docks of the gods belong to neither side, so their HP refreshes no total.
    if (EntityConstValue::IsLocalAllyCombatEntry(QueryEntryDockPos()))
        FactionHpAssistant::NotifyRefreshLocalAllyHp();
    else if (EntityConstValue::IsLocalEnemyCombatEntry(QueryEntryDockPos()))
        FactionHpAssistant::NotifyRefreshLocalEnemyHp();
}

void EntityDatumWidget::ConferEntryEquipSkill(const EntityEquipSkillDatumComp::AiSkillIds& entryAiSkill,
                                              const EntityEquipSkillDatumComp::ProactiveSkillIds& entryProactiveSkill) {
    EquipSkillDatumComp.EquipAiSkill(entryAiSkill);
    EquipSkillDatumComp.EquipProactiveSkill(entryProactiveSkill);
}

} // namespace DiroDA
