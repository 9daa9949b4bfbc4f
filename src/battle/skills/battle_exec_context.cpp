/*
 * Links a running context to its host entity and to the graphs of its logic object, and formats
 * its error lines. A logic proxy is attached and its variables restored, its root is switched on,
 * and then the boot-up and launch events reach the graphs. Shutting off hides the root and clears
 * the running flag, and relieving the proxy hands the root back. Without a proxy the context
 * counts zero graphs, so sending events or switching the logic does nothing.
 */
#include "battle/skills/battle_exec_context.h"

#include "battle/entity/entity_actuator.h"

namespace DiroDA {
namespace {

std::string_view Or(std::string_view text, std::string_view fallback) {
    return text.empty() ? fallback : text;
}

constexpr std::string_view DefaultTitle = "执行错误";

} // namespace

// Either part may be empty and is then left out, brackets included. Only when both are empty does
// the fixed text for an unknown error appear.
std::string ContextErrorText(std::string_view title, std::string_view detail) {
    if (title.empty() && detail.empty())
        return "[发生未知错误]";
    return (title.empty() ? "" : Format("**[{0} ]**", title)) + (detail.empty() ? "" : Format("[{0} ]", detail));
}

int BattleExecContextBasal::HostEntityId() const {
    return HostEntityActuatorInst ? HostEntityActuatorInst->ID() : 0;
}

Faction BattleExecContextBasal::HostCamp() const {
    return HostEntityActuatorInst ? HostEntityActuatorInst->EntityCamp() : Faction::Unkown;
}

EntityAvatarPtr BattleExecContextBasal::HostEntityAvatar() const {
    return HostEntityActuatorInst ? HostEntityActuatorInst->EntityAvatarInst : nullptr;
}

EntityDatumWidget& BattleExecContextBasal::HostEntityDatum() const {
    return Require(HostEntityActuatorInst).EntityDatum();
}

bool BattleExecContextBasal::VerifyLogicIsImplementing() const {
    if (!LogicIsImplementingSignal)
        ShowLogicIsNotImplementingMsg();
    return LogicIsImplementingSignal;
}

// The proxy must not be null. The snapshot has to come before the restore: on the first use it
// records the authored values, and on later uses the restore undoes what the previous run changed.
void BattleExecContextBasal::AssignLogicGoProxy(Ref<BattleContextLogicGoProxyBasal> logicProxy) {
    LogicProxy = logicProxy;
    LogicProxy->ReadyLogicGoContext();
    LogicProxy->TryRecoverLogicFsmVarVal();
}

// Clears the link before returning the root, so a second call gives null and the context can no
// longer reach an object that goes back to the pool.
Ref<SceneObject> BattleExecContextBasal::RelieveLogicGoProxy() {
    const auto proxy = std::exchange(LogicProxy, nullptr);
    return proxy ? proxy->Serial_RootGo : nullptr;
}

void BattleExecContextBasal::BootUpContextLogic() {
    if (LogicProxy)
        LogicProxy->BootUpLogic();
}

void BattleExecContextBasal::ShutOffContextLogic() {
    if (LogicProxy)
        LogicProxy->ShutOffLogic();
    LogicIsImplementingSignal = false;
}

int BattleExecContextBasal::LogicFsmCount() const {
    return LogicProxy ? static_cast<int>(LogicProxy->Serial_FsmComp.size()) : 0;
}

// The count is zero without a proxy, so the range test also guards the access through LogicProxy.
// With three graphs, indexes 0 to 2 are valid, and -1 or 3 gives null.
Ref<engine::Graph> BattleExecContextBasal::QueryLogicFsm(int index) const {
    return index >= 0 && index < LogicFsmCount() ? LogicProxy->Serial_FsmComp[index] : nullptr;
}

// Unlike the launch, this leaves LogicIsImplementingSignal as it is, so graphs can prepare but may
// not act yet.
void BattleExecContextBasal::SendBootUpMsgToContextLogic() {
    SendLogicFsmEvent(BattleContextLogicCommonMsgKey::Msg_ContextLogic_BootUp);
}

void BattleExecContextBasal::SendLaunchMsgToContextLogic() {
    // Set before the event goes out, because a graph may react within the call and check the flag
    // straight away.
    LogicIsImplementingSignal = true;
    SendLogicFsmEvent(BattleContextLogicCommonMsgKey::Msg_ContextLogic_Launch);
}

void BattleExecContextBasal::SendLogicFsmEvent(std::string_view eventName, Ref<engine::Graph> caller) {
    // The id is kept because a graph may stop this context, or it may be reused under another id,
    // while the loop runs. If the first of three graphs stops it, the other two get no event.
    const int instId = InstId;
    for (int index = 0; index < LogicFsmCount() && IsStill(instId); ++index)
        if (QueryLogicFsm(index) != caller)
            SendLogicFsmEvent(index, eventName);
}

void BattleExecContextBasal::ShowContextErrorMsg(std::string_view title, std::string_view detail) const {
    Log::Error(ContextType() + ContextErrorText(title, detail) + ContextDebugText());
}

std::string BattleExecContextBasal::ContextDebugText() const {
    return Format("[Template: {0} ][InstanceID: {0} ][MainLogic: {1} ][SkillHostID: {1} ]", InstId, HostEntityId());
}

// Always returns true, so that a check can be written as a condition followed by this call, and
// logs only when the condition holds. An empty title or detail gets a default; the argument name
// and the suffix follow the detail.
bool BattleExecContextBasal::ReportArg(std::string_view title, std::string_view detail, std::string_view argName,
                                       std::string_view suffix) const {
    const std::string named = argName.empty() ? "" : Format("[ArgName: {0} ]", argName);
    ShowContextErrorMsg(Or(title, DefaultTitle), Format("{0}{1}{2}", Or(detail, "参数非法"), named, suffix));
    return true;
}

bool BattleExecContextBasal::VerifyStrArgIsEmpty(std::string_view arg, std::string_view title, std::string_view detail,
                                                 std::string_view argName) const {
    return arg.empty() && ReportArg(title, detail, argName, "");
}

bool BattleExecContextBasal::VerifyArgIsNegative(float arg, std::string_view title, std::string_view detail,
                                                 std::string_view argName) const {
    return arg <= 0 && ReportArg(title, detail, argName, Format("[Val: {0} ]", arg));
}

bool BattleExecContextBasal::VerifyDoIsInvalid(Ref<VfxGoInstProxyBasal> effect, std::string_view title) const {
    // The null test must come first, since the next check reads the effect.
    if (VerifyArgIsNull(effect, title, "物件为NULL"))
        return true;
    return !effect->IsRunning() && ReportArg(title, "DO物件状态非法", {},
                                             Format("[InsID: {0}][{1}]", effect->VfxInstId(), effect->Owner().Name()));
}

} // namespace DiroDA
