// Everything about a combatant that is numbers and state: who it is, its properties and HP, its skills and their
// cool-downs, its queued commands and its buffs. The state lives in components; this is the door to them.
#pragma once

#include "battle/entity/components/atk_cmd_queue_comp.h"
#include "battle/entity/components/buff_comp.h"
#include "battle/entity/components/skill_condition_comp.h"
#include "battle/entity/entity_bases.h"

namespace DiroDA {

struct CharacterAvatarData;

class EntityDatumWidget : public EntityTimerEventWidgetBasal {
public:
    EntityDatumWidget(int instId, int basalId, Faction camp);
    // The components point back at it.
    EntityDatumWidget(const EntityDatumWidget&) = delete;
    // May run more than once.
    void Dispose();
    void EntityTickPerFrame(float deltaTime);

    int ID() const { return EntityInstId; }
    int EntityTemplate() const { return BasalId; }
    bool IsGod() const { return EntityCamp == Faction::Local_God; }
    int MarkEntryLevel(int level) { return EntityLevel = std::max(level, 1); }

    // Each is null while the entity has none.
    EntityActuatorPtr EntityActuator() const { return actuator_.lock(); }
    EntityAvatarPtr EntityAvatar() const;
    void AssignEntityActuatorWidgetInst(const EntityActuatorPtr& actuator) { actuator_ = actuator; }
    void RelieveEntityActuatorWidgetInst() { actuator_.reset(); }

    EntryDockPosTag QueryEntryDockPos() const { return BattleFieldInfoComp.EntryDockPos; }
    bool IsPlayerPos() const { return QueryEntryDockPos() == EntryDockPosTag::ePlayer; }
    void MarkEnterBattlePos(EntryDockPosTag dockTag) { BattleFieldInfoComp.EntryDockPos = dockTag; }
    Vec3 ObtainEnterBattlePos() const;
    Vec3 ObtainEntryLocalEuler() const;

    bool HasMask(EntityMask mask) const { return MaskDatumComp.Mask.HasMask(ToUnderlying(mask)); }
    void AddMask(EntityMask mask) { MaskDatumComp.Mask.AddMask(ToUnderlying(mask)); }
    void DelMask(EntityMask mask) { MaskDatumComp.Mask.DelMask(ToUnderlying(mask)); }
    bool HasEmitSneerMask() const { return HasMask(EntityMask::ENABLE_EMIT_SNEER); }

    bool EntityIsDeadSignal() const { return SignalDatumComp.EntityIsDeadSignal; }
    void MarkEntryDeadSignal() { SignalDatumComp.EntityIsDeadSignal = true; }

    // The base values are scaled; the equipment's are added as they are.
    void ConferEntryProperty(const EntityPropertyValues& entryProperty, const EntityPropertyValues& entryScalers,
                             const EntityPropertyValues& equipValue);
    int64_t GetValue(EntityPropertyIdx idx) const { return PropertyDatumComp.GetValue(idx); }
    void SetValue(EntityPropertyIdx idx, int64_t value) { PropertyDatumComp.SetValue(idx, value); }
    void ModValue(EntityPropertyIdx idx, int64_t value) { PropertyDatumComp.ModValue(idx, value); }
    PropertySnapShot SnapShotProperty() const { return PropertyDatumComp.SnapShotProperty(); }
    int64_t GetHPMax() const;
    int64_t GetAtk() const;
    float GetAiAtkRatePerSecond() const;
    // Draws a random number.
    float GetAiAtkCd() const;

    int64_t HP() const { return HpDatumComp.HP(); }
    int64_t LostHP() const { return HpDatumComp.LostHP(); }
    int64_t HPPercent() const { return HpDatumComp.HPPercent(); }
    bool HpIsPositive() const { return HpDatumComp.HpIsPositive(); }
    bool HpIsNegative() const { return HpDatumComp.HpIsNegative(); }
    // These refresh the side's totals. Only the enemy dies of them; the team falls as a whole.
    void SetHP(int64_t value);
    void ModHP(int64_t delta);
    // Negative for damage.
    void ReqCombatExport(int64_t exportVal, CombatExportType, CombatExportTag) { ModHP(exportVal); }

    void ConferEntryEquipSkill(const EntityEquipSkillDatumComp::AiSkillIds& entryAiSkill,
                               const EntityEquipSkillDatumComp::ProactiveSkillIds& entryProactiveSkill);
    void ReqExportBuffToEntry(const EntityDatumWidget* buffCaster, const std::vector<int>& buffTemplateSet) {
        BuffComp.ReqExportBuffToEntry(buffCaster, buffTemplateSet);
    }
    const OrderedMap<int, BuffPtr>& AllBuff() const { return BuffComp.AllBuffSet; }

    const int EntityInstId;
    const Faction EntityCamp;
    // The id of the hero's skin, of the pet or of the enemy row.
    const int BasalId;
    std::string EntityName = "NoName";
    const CharacterAvatarData* EquipAvatarData = nullptr;
    int EntityLevel = 1;
    // The prefix of the sounds of the hits that it takes.
    std::string MaterialTag = "wood";

    EntityHpComp HpDatumComp;
    EntityBattlePropertyComp PropertyDatumComp;
    EntityMaskComp MaskDatumComp;
    EntitySignalComp SignalDatumComp;
    EntityBattleFieldInfoComp BattleFieldInfoComp;
    EntitySkillImpConditionComp SkillImpConditionComp;
    EntityEquipSkillDatumComp EquipSkillDatumComp;
    EntityRespondOnHitCdComp OnHitCdComp;
    EntityAtkCmdImpQueueComp AtkCmdQueueComp;
    EntityBuffComp BuffComp;

private:
    std::array<EntityCompBasal*, 10> Components();
    void TryEmitEntryDeadSignal() const;
    void EmitHpModSignal() const;

    std::weak_ptr<EntityActuatorWidgetBasal> actuator_;
};

} // namespace DiroDA
