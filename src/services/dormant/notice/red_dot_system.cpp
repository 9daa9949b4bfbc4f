/*
 * Links red dots on screen to shared nodes that each hold a boolean. Registering a dot hands its
 * action to every node its config row lists, and the tokens that come back are kept under a new
 * instance id, so that one id undoes them all. RedDotBehaviour does this when it is created and
 * removes itself by that id when it is destroyed. The node table and the registrations are static
 * and shared by all dots, so a node has to be in the table before a dot that needs it is created.
 */
#include "services/dormant/notice/red_dot_system.h"

#include "data/rows/economy/quest_data.h"
#include "player/data/local_player_property_data_widget.h"

namespace DiroDA {
namespace {

struct RedDotRegistInfo {
    int ConfigID = 0;
    int NodeID = 0;
    int ActionID = 0;
};

std::map<int, std::vector<RedDotRegistInfo>>& Instance2NodeAction() {
    static std::map<int, std::vector<RedDotRegistInfo>> registrations;
    return registrations;
}

} // namespace

int AbstractRedDotNode::RegistListener(const Action& action) {
    if (!Active) {
        Init();
        Active = true;
    }
    // Init has run by now, so even a missing action activates the node.
    if (!action)
        return 0;
    const int token = Listener.AddEventMonitor(action);
    // Replays the cached value, so a dot that registers late need not wait for the next change.
    action(ValueCache);
    return token;
}

void MailRedDotNode::Init() {
    PropertyActionToken = LocalPlayerPropertyDataWidget::AddPropertyMonitor([](const auto&) {});
}

void MailRedDotNode::Dispose() {
    // The exchange leaves 0 behind, so a second call does not pass a stale token. Clearing Active
    // lets the next RegistListener run Init again.
    LocalPlayerPropertyDataWidget::RemovePropertyMonitor(std::exchange(PropertyActionToken, 0));
    Active = false;
}

std::map<int, std::shared_ptr<AbstractRedDotNode>>& RedDotSystem::Nodes() {
    static std::map<int, std::shared_ptr<AbstractRedDotNode>> nodes;
    return nodes;
}

int RedDotSystem::RegistRedDot(const AbstractRedDotNode::Action& action, int configId) {
    const RedDotConfig* config = RedDotConfig::GetData(configId);
    if (!config) {
        Log::Error("找不到红点配置: {0}", configId);
        return InvalidInstanceId;
    }
    // Checks every node before registering with any, since a failure halfway would leave listeners
    // that no instance id could remove.
    for (const int nodeId : config->Conditions) {
        if (!Nodes().contains(nodeId)) {
            Log::Error("找不到红点算子: {0}", nodeId);
            return InvalidInstanceId;
        }
    }

    const int instanceId = NewInstanceId();
    std::vector<RedDotRegistInfo> registrations;
    for (const int nodeId : config->Conditions)
        registrations.push_back({configId, nodeId, Require(Nodes().at(nodeId)).RegistListener(action)});
    Instance2NodeAction()[instanceId] = std::move(registrations);
    return instanceId;
}

void RedDotSystem::RemoveRedDot(int instanceId) {
    // The entry leaves the map first but lives on in this handle for the loop. A second removal,
    // or InvalidInstanceId, finds nothing.
    const auto removed = Instance2NodeAction().extract(instanceId);
    if (!removed)
        return;
    for (const RedDotRegistInfo& registration : removed.mapped())
        Nodes().at(registration.NodeID)->RemoveListener(registration.ActionID);
}

int RedDotSystem::NewInstanceId() {
    static int lastId = 0;
    // Ids run 1, 2, 3 and so on. After the largest int the remainder is 0 and the next id is 1, so
    // it neither overflows nor gives InvalidInstanceId.
    lastId = lastId % std::numeric_limits<int>::max() + 1;
    return lastId;
}

Ref<SceneObject> RedDotBehaviour::RedDotObject() {
    if (!redDotObject_)
        redDotObject_ = Owner().FindChild("RedDotObject");
    return redDotObject_;
}

void RedDotBehaviour::Show(bool show) {
    // IsShown starts as false, so a first Show(false) does not touch the child.
    if (std::exchange(IsShown, show) != show)
        RedDotObject()->SetActive(show);
}

void RedDotBehaviour::Describe(FieldList& fields) {
    fields("ConfigId", ConfigId);
}

void RedDotBehaviour::OnCreate() {
    // The action may already run inside this call, before InstanceId is set. It captures this, so
    // the registration must not outlive the component.
    InstanceId = RedDotSystem::RegistRedDot([this](bool show) { Show(show); }, ConfigId);
}

} // namespace DiroDA
