// The state of one flow of logic nodes: every node by token, the one node on air, and the switch or stop that is
// pending. It is the working part of the main-logic actuators, which give it an object to tick on and typed node names.
#pragma once

#include "framework/logic/logic_node.h"

#include <map>

namespace DiroDA {

struct LogicNodeKey {
    int token = 0;
    std::string tag;
    // The enumeration that names the node; null for a plain token. The two have differently worded log lines.
    const std::type_info* enumType = nullptr;
};

class MainLogicFlow {
public:
    using NodePtr = std::shared_ptr<LogicNodeActuator>;

    // The singleton actuator that the flow runs on.
    struct Host {
        const std::type_info* type;
        const std::string& (*tag)();
        void (*bootUp)(const std::string& tag);
        void (*shutOff)();
    };

    explicit MainLogicFlow(Host host) : host_(host) {}

    void Assemble(const LogicNodeKey& node);
    void Add(const LogicNodeKey& node, LogicCellRequest request);
    void Start(const std::string& actuatorTag, const LogicNodeKey& startNode);
    void Switch(const LogicNodeKey& target);
    void Stop(LogicAction onStopped, bool disposeNodes);
    void Tick();
    void Dispose();

    bool Verify(int token) const { return nodes_.contains(token); }
    // An unknown node gives null and is logged by its token, and by its name too when it has one.
    NodePtr Fetch(const LogicNodeKey& node) const;
    const std::map<int, NodePtr>& Repository() const { return nodes_; }
    const NodePtr& OnAirNode() const { return onAir_; }
    const std::optional<LogicNodeKey>& PendingSwitch() const { return pendingSwitch_; }
    bool IsRunning() const { return state_ == State::Running; }
    bool IsStopping() const { return state_ == State::Stopping; }

private:
    enum class State { Idle, Running, Stopping };

    bool CheckCell(const LogicNodeKey& node, const LogicCellRequest& request) const;
    void LeaveNodeThen(LogicAction next);
    void EnterPendingNode();
    std::string Identity(const std::type_info* enumType) const;

    Host host_;
    State state_ = State::Idle;
    std::map<int, NodePtr> nodes_;
    NodePtr onAir_;
    std::optional<LogicNodeKey> pendingSwitch_;
};

} // namespace DiroDA
