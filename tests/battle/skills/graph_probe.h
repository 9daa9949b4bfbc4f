// Skills that exist only to run a few actions, and the way to look at what those did.
#pragma once

#include "skill_arena.h"

#include <deque>

namespace DiroDA {

// Each probe runs its list of actions on the launch. The events Yes, No and Maybe lead to states of those names, and a
// contact leads to Touched, which reads the message. The variables are Id, Other, Point, Place, Flag and Camp.
class GraphProbes : public SkillArena {
public:
    // The row's first effect is damage of 100% of the attack.
    static constexpr int PlainDamage = 101101422;

    explicit GraphProbes(const std::vector<std::string>& actionLists) : SkillArena(Templates(actionLists)) {}

    // Fires it for 2 s, by the pet and at the enemy unless told otherwise.
    void Run(size_t index, EntityActuatorPtr caster = nullptr, std::vector<int> targets = {}) {
        skill = Fire(caster ? caster : pet, AddRow(index), targets.empty() ? std::vector{enemy->ID()} : targets);
    }

    SkillDataG& AddRow(size_t index) {
        SkillDataG& row = rows_.emplace_back();
        row.Script = Format("Probe{0}", index);
        row.SkillTime = 2000;
        row.SkillType = 1;
        row.SkillShowTime = 1000;
        row.SkillEffect_1 = PlainDamage;
        row.SkillSpEffect2 = "AtkEft_Star";
        return row;
    }

    std::string State() const { return Require(skill).QueryLogicFsm(0)->ActiveStateName(); }
    template <class T>
    T Var(std::string_view name) const {
        return Require(Require(skill).QueryLogicFsm(0)->Variables().Find<T>(name));
    }
    static Vec3 BoneOf(const EntityActuatorPtr& entity, EntitySpecBoneToken bone) {
        return entity->EntityAvatar().QuerySpecBoneWorldPos(bone);
    }

    SkillContextPtr skill;

private:
    static std::string Templates(const std::vector<std::string>& actionLists) {
        std::string yaml;
        for (size_t i = 0; i < actionLists.size(); ++i) {
            yaml += Format("Probe{0}:", i) + R"(
  use: skill_logic
  Graph:
    variables: {Id: int, Other: int, Point: vec3, Place: vec3, Flag: {bool: true}, Camp: enum,
                MsgArg_ContactDmgWdtMsgId: int}
    on: {Msg_PhySignal_ContactDmgWdt: Touched}
    states:
      Idle: {on: {Msg_ContextLogic_Launch: Act}}
      "Yes": {}
      "No": {}
      Maybe: {}
      Touched:
        actions:
          - SkillQueryContactDmgWdtMsgInfo: {MsgId: {var: MsgArg_ContactDmgWdtMsgId}, TgtEntryId: {var: Other},
              TgtEntryRootPos: {var: Point}, DmgWdtPos: {var: Place}, IsAlly: {var: Flag}, TgtEntryCamp: {var: Camp}}
      Act:
        on: {"Yes": "Yes", "No": "No", Maybe: Maybe}
        actions: [)" +
                    actionLists[i] + "]\n";
        }
        return yaml;
    }

    std::deque<SkillDataG> rows_;
};

} // namespace DiroDA
