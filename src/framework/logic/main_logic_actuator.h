// A main-logic actuator runs one flow of logic nodes: it ticks the node on air once per frame and switches nodes on
// request. A switch goes through the exit queue of the node on air, and the target enters in the tick after that ends.
// All its state is class-wide, so each flow is a class of its own that names itself as DeriveT.
#pragma once

#include "engine/assets/catalog.h"
#include "framework/logic/actuator.h"
#include "framework/logic/main_logic_flow.h"

namespace DiroDA {

// TokenT names the nodes: an enumeration, or int.
template <class DeriveT, class TokenT>
class EnumTokenMainLogicActuatorBase : public SingletonActuatorBaseWidget<DeriveT> {
    using Base = SingletonActuatorBaseWidget<DeriveT>;

public:
    // A node tag is taken only with int tokens; a member of an enumeration is tagged with its name.
    static void AssembleMainLogicNode(TokenT node, std::string nodeTag = {}) { Flow().Assemble(Key(node, nodeTag)); }
    static void RequestStartUpActuator(const std::string& actuatorTag, TokenT startNode, std::string nodeTag = {}) {
        Flow().Start(actuatorTag, Key(startNode, nodeTag));
    }
    static void SwitchToTgtMainLogicNode(TokenT target, std::string nodeTag = {}) {
        Flow().Switch(Key(target, nodeTag));
    }
    // After a stop with disposal the nodes must be assembled again.
    static void RequestStopActuator(LogicAction onStopped, bool disposeNodes = false) {
        Flow().Stop(std::move(onStopped), disposeNodes);
    }
    static void Dispose() { Flow().Dispose(); }

    // `singleStep` opens a new group, which runs one tick after the group before it.
    static void AddNodeActionToEnterQueue(TokenT node, LogicAction action, std::string tag, bool singleStep = false) {
        Flow().Add(Key(node), {LogicQueue::Enter, {std::move(action), std::move(tag), false}, singleStep});
    }
    static void AddNodeFuncToEnterQueue(TokenT node, LogicCondition func, std::string tag, bool singleStep = false) {
        Flow().Add(Key(node), {LogicQueue::Enter, {std::move(func), std::move(tag)}, singleStep});
    }
    static void AddNodeActionToLoopQueue(TokenT node, LogicAction action, std::string tag, bool loopTask = true) {
        Flow().Add(Key(node), {LogicQueue::Loop, {std::move(action), std::move(tag), loopTask}});
    }
    static void AddNodeFuncToLoopQueue(TokenT node, LogicCondition func, std::string tag) {
        Flow().Add(Key(node), {LogicQueue::Loop, {std::move(func), std::move(tag)}});
    }
    static void AddNodeActionToExitQueue(TokenT node, LogicAction action, std::string tag, bool singleStep = false) {
        Flow().Add(Key(node), {LogicQueue::Exit, {std::move(action), std::move(tag), false}, singleStep});
    }
    static void AddNodeFuncToExitQueue(TokenT node, LogicCondition func, std::string tag, bool singleStep = false) {
        Flow().Add(Key(node), {LogicQueue::Exit, {std::move(func), std::move(tag)}, singleStep});
    }

    static const auto& MainLogicNodeRepository() { return Flow().Repository(); }
    static MainLogicFlow::NodePtr OnAirLogicNodeActuator() { return Flow().OnAirNode(); }
    static bool IsOnAir(TokenT node) {
        return Flow().OnAirNode() && Flow().OnAirNode()->NodeActuatorToken() == NodeToken(node);
    }
    static bool TranLogicNodeActionIsOnAir() { return Flow().PendingSwitch().has_value(); }
    static int SwitchTgtNodeToken() { return Flow().PendingSwitch().value_or(LogicNodeKey{}).token; }
    static std::string SwitchTgtNodeTag() { return Flow().PendingSwitch().value_or(LogicNodeKey{}).tag; }
    static bool LogicActuatorIsOnAir() { return Flow().IsRunning(); }
    static bool LogicActuatorStopTaskInProgress() { return Flow().IsStopping(); }

    // The 32-bit hash of the value, which is how log lines show a node.
    static constexpr int NodeToken(TokenT node) {
        const auto bits = static_cast<std::uint64_t>(node);
        switch (sizeof(TokenT)) {
        case 1:
            return static_cast<int>(bits ^ (bits << 8));
        case 2:
            return static_cast<int>((bits & 0xFFFF) | (bits << 16));
        case 4:
            return static_cast<int>(bits);
        default:
            return static_cast<int>(bits ^ (bits >> 32));
        }
    }

protected:
    static MainLogicFlow::NodePtr FetchLogicNodeActuator(TokenT node) { return Flow().Fetch(Key(node)); }
    static bool VerifyLogicNodeActuator(TokenT node) { return Flow().Verify(NodeToken(node)); }

    void OnFrame() override { Flow().Tick(); }

private:
    static LogicNodeKey Key(TokenT node, const std::string& tag = {}) {
        if constexpr (std::is_enum_v<TokenT>)
            return {NodeToken(node), EnumName(node), &typeid(TokenT)};
        else
            return {node, tag};
    }

    static MainLogicFlow& Flow() {
        static MainLogicFlow flow({&typeid(DeriveT), Base::ActuatorTag,
                                   [](const std::string& tag) { Base::BootUpActuator(tag); }, Base::ShutOffActuator});
        return flow;
    }
};

template <class DeriveT>
using MainLogicActuatorBase = EnumTokenMainLogicActuatorBase<DeriveT, int>;

// Stock node actions.
struct MainLogicActuatorCommonAction {
    static constexpr const char* EmptyActionTag = "EmptyAction";

    static void ResetTimeScaleToDftVal() { Time::SetScale(1); }
    // Memory is freed as soon as its last holder lets go, so only unused assets are left to collect.
    static void DoManagedGC() {}
    static void DoEngineGC() { engine::Catalog::UnloadUnused(); }
    static void DoGC() { DoEngineGC(); }
    static void DoStubAction() {}
    static void EmptyAction() {}
};

} // namespace DiroDA
