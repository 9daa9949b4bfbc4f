// What the actions of skill graphs share: checks of their settings, an error line that says where in which graph the
// action stands, and the way to the skill that is running them.
#pragma once

#include "battle/skills/skill_op_context_inst_creator.h"
#include "engine/graph/graph_action.h"

namespace DiroDA {

using engine::GraphEvent;
using engine::GraphVar;

ENGINE_ENUM(VfxMotionDurationSlt, int32_t, SltAliveTime, SltInputDuration);

class GraphStateActionContextBasal : public engine::GraphAction {
protected:
    // Each logs an illegal value: a number that is not above 0, a blank text, an object that is not there, a
    // direction without x and y.
    bool ValueIsLegal(float value, std::string_view title, std::string_view detail = {}) const;
    bool ValueIsLegal(std::string_view value, std::string_view title, std::string_view detail = {}) const;
    template <class Pointer>
        requires requires(Pointer pointer) { pointer.operator->(); }
    bool ValueIsLegal(const Pointer& value, std::string_view title, std::string_view detail = {}) const {
        return Check(bool(value), title, detail);
    }
    bool Orientation2dIsLegal(Vec2 value, std::string_view title, std::string_view detail = {}) const;

    void ShowFsmErrorMsg(std::string_view title, std::string_view detail = {}) const;
    std::string MsgAtActionInfo() const;

private:
    bool Check(bool isLegal, std::string_view title, std::string_view detail) const;
};

class BattleContextLogicActionBase : public GraphStateActionContextBasal {
public:
    // Draws nothing when the two are equal. Their order does not matter.
    static float RandomVal(float minVal, float maxVal);

protected:
    // A time that is not above 0 is logged, and given all the same.
    float AcquireVfxMotionTime(VfxMotionDurationSlt sltTag, float vfxAliveTime, float vfxMotionDuration) const;
    bool EntryIdIsLegal(int entryId, std::string_view affixMsg = {}, bool verifyEntryInst = false) const;
};

// Unless it says otherwise, an action does its work on entering its state and is then finished.
class SkillLogicActionBase : public BattleContextLogicActionBase {
protected:
    // Null, after an error line, when no skill is using the action's logic object.
    SkillContextPtr QueryHost() const;

    void OnEnter() override;
    // Not called without a host. The skill may have stopped when a call on it returns.
    virtual void Act(SkillOperationContext&) {}
};

} // namespace DiroDA
