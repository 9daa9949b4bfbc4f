/*
 * Checks the settings of graph actions, logs what is wrong and runs the usual course of a skill
 * action. The value checks end in Check, which logs and passes the verdict back, so the calling
 * action decides whether to go on. OnEnter looks up the host, hands it to Act and finishes the
 * action.
 */
#include "battle/skills/actions/action_bases.h"

#include "battle/avatar/avatar_repo.h"
#include "battle/effects/vfx_plane.h"
#include "engine/core/random.h"
#include "engine/core/text.h"

namespace DiroDA {

bool GraphStateActionContextBasal::Check(bool isLegal, std::string_view title, std::string_view detail) const {
    if (!isLegal)
        ShowFsmErrorMsg(title, detail);
    return isLegal;
}

bool GraphStateActionContextBasal::ValueIsLegal(float value, std::string_view title, std::string_view detail) const {
    // NaN compares false with 0, so it is logged just like 0 and the negative numbers.
    return Check(value > 0, title, detail);
}

bool GraphStateActionContextBasal::ValueIsLegal(std::string_view value, std::string_view title,
                                                std::string_view detail) const {
    return Check(!engine::IsBlank(value), title, detail);
}

bool GraphStateActionContextBasal::Orientation2dIsLegal(Vec2 value, std::string_view title,
                                                        std::string_view detail) const {
    return Check(!VfxPlane::IsZero(value), title, detail);
}

void GraphStateActionContextBasal::ShowFsmErrorMsg(std::string_view title, std::string_view detail) const {
    Log::Error(ContextErrorText(title, detail) + MsgAtActionInfo());
}

std::string GraphStateActionContextBasal::MsgAtActionInfo() const {
    // The owner's name comes last and stays empty when the action has no owner.
    return Format("*[[{0}]#[{1}]#[{2}]#[{3}]]*", ToString(), StateName(), GraphName(), Owner() ? Owner()->Name() : "");
}

float BattleContextLogicActionBase::RandomVal(float minVal, float maxVal) {
    if (engine::Approximately(minVal, maxVal))
        return minVal;
    return engine::Random::Shared().Range(std::min(minVal, maxVal), std::max(minVal, maxVal));
}

float BattleContextLogicActionBase::AcquireVfxMotionTime(VfxMotionDurationSlt sltTag, float vfxAliveTime,
                                                         float vfxMotionDuration) const {
    // A tag other than SltInputDuration takes the alive time. With SltInputDuration, an alive time
    // of 2 and a duration of 0, the result is 0: logged below and still returned.
    const float time = sltTag == VfxMotionDurationSlt::SltInputDuration ? vfxMotionDuration : vfxAliveTime;
    if (time <= 0) {
        ShowFsmErrorMsg(Format("[Vfx Motion Duration 无效][Slt: {0}][VfxAlive: {1} ][Duration: {2} ]", sltTag,
                               vfxAliveTime, vfxMotionDuration));
    }
    return time;
}

// Id 0 stands for no entity and fails at once. Whether an avatar exists for another id is looked
// up only when verifyEntryInst is set.
bool BattleContextLogicActionBase::EntryIdIsLegal(int entryId, std::string_view affixMsg, bool verifyEntryInst) const {
    if (entryId == 0) {
        ShowFsmErrorMsg(Format("[{0}][Entry Inst Id NOT Legal]", affixMsg));
        return false;
    }
    if (verifyEntryInst && !EntityAvatarWidgetInstRepo::HasEntityInstId(entryId)) {
        ShowFsmErrorMsg(Format("[{0}][Entry Avatar Inst NOT Exist][InstId: {1} ]", affixMsg, entryId));
        return false;
    }
    return true;
}

SkillContextPtr SkillLogicActionBase::QueryHost() const {
    SkillContextPtr host = SkillLogicGoToSkillInstRepo::TryObtainSkillOpInst(Owner());
    if (!host)
        ShowFsmErrorMsg("严重致命错误", "获取 Context Instance 发生严重错误");
    return host;
}

void SkillLogicActionBase::OnEnter() {
    if (const SkillContextPtr host = QueryHost())
        Act(*host);
    // Reached without a host too, so a failed lookup does not leave the action unfinished.
    Finish();
}

} // namespace DiroDA
