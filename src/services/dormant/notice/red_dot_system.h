// Red dots driven by tables: a dot on a template names a RedDotConfig row, the row names nodes, and each node tells its
// dots when to show. The game registers no node yet; the home screen's dots have view services of their own.
#pragma once

#include "engine/scene/component.h"
#include "framework/core/ent_monitor.h"

#include <map>

namespace DiroDA {

class AbstractRedDotNode {
public:
    using Action = std::function<void(bool show)>;

    bool ValueCache = false;
    bool Active = false;
    int PropertyActionToken = 0;
    EntMonitorBaseWidgetT1<bool> Listener;

    virtual ~AbstractRedDotNode() = default;
    virtual void Init() = 0;
    virtual void Dispose() = 0;

    // Initialises the node on first use, and calls the action at once. Gives 0 for a missing action.
    int RegistListener(const Action& action);
    void RemoveListener(int token) { Listener.RemoveEventMonitor(token); }
};

// Watches the player data, which holds no mail yet, so it stays dark.
class MailRedDotNode : public AbstractRedDotNode {
public:
    void Init() override;
    void Dispose() override;
};

class RedDotSystem {
public:
    static constexpr int InvalidInstanceId = 0;

    static std::map<int, std::shared_ptr<AbstractRedDotNode>>& Nodes();
    // Registers nothing unless the row and all of its nodes exist.
    static int RegistRedDot(const AbstractRedDotNode::Action& action, int configId);
    static void RemoveRedDot(int instanceId);
    static int NewInstanceId();
};

// Switches its child "RedDotObject".
class RedDotBehaviour : public Component {
public:
    int ConfigId = 0;
    int InstanceId = RedDotSystem::InvalidInstanceId;
    bool IsShown = false;

    Ref<SceneObject> RedDotObject();
    void Show(bool show);

    void Describe(FieldList& fields) override;
    void OnCreate() override;
    void OnDestroy() override { RedDotSystem::RemoveRedDot(InstanceId); }

private:
    Ref<SceneObject> redDotObject_;
};

} // namespace DiroDA
