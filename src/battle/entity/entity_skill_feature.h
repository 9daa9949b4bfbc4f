// The skills that one entity is running. While one of them is in its exclusive phase the entity makes no attacks of its
// own. A skill may stop itself, or all of them, from inside any call made to it.
#pragma once

#include "battle/entity/entity_const.h"
#include "battle/entity/entity_fwd.h"

#include <span>

namespace engine {
class Collider2D;
}

namespace DiroDA {

class SkillOperationContext;
struct SkillDataG;

class EntitySkillFeatureWidget {
public:
    using ContextPtr = std::shared_ptr<SkillOperationContext>;

    explicit EntitySkillFeatureWidget(EntityActuatorWidgetBasal& entityActuator) : actuator_(entityActuator) {}

    void EntityInstruction_FireSkill(int skillTemplate, int skillInstId, const std::vector<int>& skillTgtIdSet,
                                     int affixArg, ProactiveAtkCmdTag atkCmdTag);
    void EntityInstruction_FireSkill(const SkillDataG* skillData, int skillInstId,
                                     const std::vector<int>& skillTgtIdSet, int affixArg, ProactiveAtkCmdTag atkCmdTag);
    void EntityInstruction_StopSkill(int instId);
    void EntityInstruction_EraseAllSkill();
    // Ends the skill's exclusive phase; it keeps running.
    void EntityInstruction_SuspendSkillMonopolyImpSignal(int instId) { OnImpMonopolySkillInstDict.erase(instId); }
    bool MonopolySkillIsImp() const { return !OnImpMonopolySkillInstDict.empty(); }

    void AddSkillInst(const ContextPtr& context);
    void RemoveSkillInst(int instId);
    ContextPtr QuerySkillInst(int instId) const;
    void DoTickTask(float deltaTime, float smoothDeltaTime);
    void ReqRespondContactDmgWdtMsg(Ref<engine::Collider2D> col, int atkEftInstId, std::span<const int> contextInstId);

    // By context id.
    OrderedMap<int, ContextPtr> OnImpSkillInstDict;
    OrderedMap<int, ContextPtr> OnImpMonopolySkillInstDict;

private:
    void ReportStart(const SkillDataG& skillData, int skillInstId) const;

    EntityActuatorWidgetBasal& actuator_;
};

} // namespace DiroDA
