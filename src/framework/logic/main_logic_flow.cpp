#include "framework/logic/main_logic_flow.h"

#include "engine/core/text.h"

namespace DiroDA {
namespace {

std::string NodeName(const LogicNodeKey& node) {
    return node.enumType ? node.tag : ToText(node.token);
}

std::string TagOrToken(const LogicNodeKey& node) {
    return engine::IsBlank(node.tag) ? ToText(node.token) : node.tag;
}

} // namespace

std::string MainLogicFlow::Identity(const std::type_info* enumType) const {
    const std::string tag = host_.tag().empty() ? "#NaN#" : host_.tag();
    return Format("[ActuatorTag: {0} ][ActuatorT: {1} ]", tag, TypeName(*host_.type)) +
           (enumType ? Format("[TokenT: {0} ]", TypeName(*enumType)) : "");
}

MainLogicFlow::NodePtr MainLogicFlow::Fetch(const LogicNodeKey& node) const {
    if (Verify(node.token))
        return nodes_.at(node.token);
    constexpr const char* Missing = "*[{0}][Actuator Error]*[Tgt Node NOT Exist][Token: {1} ]";
    Log::Error(Missing, host_.tag(), node.token);
    if (node.enumType)
        Log::Error(Missing, host_.tag(), node.tag);
    return nullptr;
}

void MainLogicFlow::Assemble(const LogicNodeKey& node) {
    if (Verify(node.token)) {
        Log::Error("*[{0}][Actuator Error]*[Tgt Node Is Existed][Token: {1} ]{2}", host_.tag(), NodeName(node),
                   node.enumType ? "" : Format("[Tag: {0} ]", node.tag));
        return;
    }
    nodes_[node.token] = std::make_shared<LogicNodeActuator>(node.token, node.tag);
}

bool MainLogicFlow::CheckCell(const LogicNodeKey& node, const LogicCellRequest& request) const {
    const auto refuse = [&](const char* reason, const std::string& details) {
        Log::Error("*[{0}][{1}][{2}]*[NodeToke: {3} ]{4}", host_.tag(), request.AddError(), reason, NodeName(node),
                   details);
        return false;
    };
    if (engine::IsBlank(request.cell.ActionTag()))
        return refuse("Tag Is NULL", "");
    const std::string details = Format("[{0}: {1} ]", node.enumType ? "Tag" : "ActionTag", request.cell.ActionTag());
    if (!request.cell.HasCallable())
        return refuse("Action Is NULL", details);
    return Verify(node.token) || refuse("Tgt Logic Node NOT Exist", details);
}

void MainLogicFlow::Add(const LogicNodeKey& node, LogicCellRequest request) {
    if (CheckCell(node, request)) {
        nodes_.at(node.token)->Add(std::move(request));
        return;
    }
    const char* bracket = node.enumType && request.queue == LogicQueue::Loop ? "" : "[";
    Log::Error("*[{0}]{1}{2}]*[Arg Has Error][NodeToken: {3} + ]", host_.tag(), bracket, request.QueueError(),
               NodeName(node));
}

void MainLogicFlow::Start(const std::string& actuatorTag, const LogicNodeKey& startNode) {
    if (state_ != State::Idle) {
        Log::Error(IsRunning() ? "[RequestStartUpActuator Error][MainLogicActuator ON Running]{0}"
                               : "[RequestStartUpActuator Error][MainLogicActuator Execute Stop Task]{0}",
                   Identity(startNode.enumType));
        return;
    }
    state_ = State::Running;
    host_.bootUp(actuatorTag);
    Switch({startNode.token, startNode.tag});
}

void MainLogicFlow::Switch(const LogicNodeKey& target) {
    if (!IsRunning()) {
        Log::Error("[SwitchToTgtMainLogicNode Error][MainLogicActuator NOT Running]{0}[TgtNodeToken: {1} ]{2}",
                   Identity(target.enumType), NodeName(target),
                   target.enumType ? "" : Format("[TgtNodeTag: {0} ]", TagOrToken(target)));
        return;
    }
    if (!Verify(target.token)) {
        const std::string details = target.enumType ? Format("[ActuatorT: {0} ][TokenT: {1} ]", TypeName(*host_.type),
                                                             TypeName(*target.enumType))
                                                    : Format("[Tag: {0} ]", TagOrToken(target));
        Log::Error("*[{0}][SwitchToTgtMainLogicNode Error]*[Tgt Node NOT Exist][Token: {1} ]{2}", host_.tag(),
                   NodeName(target), details);
        return;
    }
    pendingSwitch_ = {target.token, TagOrToken(target)};
    LeaveNodeThen([this] { EnterPendingNode(); });
}

void MainLogicFlow::Stop(LogicAction onStopped, bool disposeNodes) {
    if (!IsRunning()) {
        Log::Error("[RequestStopActuator Error][MainLogicActuator NOT Running]{0}", Identity(nullptr));
        return;
    }
    state_ = State::Stopping;
    pendingSwitch_.reset();
    LeaveNodeThen([this, onStopped = std::move(onStopped), disposeNodes] {
        host_.shutOff();
        if (disposeNodes)
            Dispose();
        state_ = State::Idle;
        if (onStopped)
            onStopped();
    });
}

// A later request made before the node has left replaces `next`.
void MainLogicFlow::LeaveNodeThen(LogicAction next) {
    if (!onAir_) {
        next();
        return;
    }
    onAir_->ReqStopLogicNode([this, next = std::move(next)] {
        std::exchange(onAir_, nullptr)->ShutOff();
        next();
    });
}

void MainLogicFlow::EnterPendingNode() {
    onAir_ = Fetch(std::exchange(pendingSwitch_, std::nullopt).value());
    if (onAir_) {
        onAir_->BootUp();
        onAir_->ReqStartLogicNode();
    }
}

void MainLogicFlow::Tick() {
    if (const NodePtr node = onAir_)
        node->DoExecute();
}

void MainLogicFlow::Dispose() {
    for (const auto& [token, node] : std::exchange(nodes_, {}))
        node->Dispose();
}

} // namespace DiroDA
