#pragma once

#include <vector>

#include "framework/foundation/layers.h"
#include "system/quality/memory_monitor.h"

// Two pools of bare scene objects that survive scene loads: helpers, which can hand themselves back after a delay, and
// dummies, invisible anchors that other objects follow or drive.

namespace DiroDA {

// What the two managers share. An agent that is not in use cannot be handed back, so none is ever lent twice.
template <class ManagerT, class AgentT>
class AgentObjectPool : public iMemoryEventInterface {
public:
    static ManagerT& Instance() {
        static ManagerT instance;
        return instance;
    }
    static void BootUp() { Instance().Init(); }

    void Init() {
        root_ = SceneObject::Create();
        EngineLayerAndTags::ProcessLogicSceneObjectSetting(root_, ManagerT::RootName);
    }

    void Discard(Ref<AgentT> agent) {
        if (!agent || !std::exchange(agent->Used, false))
            return;
        if (ManagerT::ReturnsToRoot && agent->Owner().Parent() != root_)
            agent->Owner().SetParent(root_);
        agent->Owner().SetActive(false);
        available_.push_back(agent);
    }

    // An object that is not one of the pool's is destroyed.
    void Discard(Ref<SceneObject> object) {
        if (const Ref<AgentT> agent = object ? object->GetComponent<AgentT>() : nullptr)
            Discard(agent);
        else if (object)
            object->Destroy();
    }

protected:
    Ref<AgentT> Lend() {
        Ref<AgentT> agent;
        while (!agent && !available_.empty()) {
            agent = available_.back();
            available_.pop_back();
        }
        if (!agent) {
            const Ref<SceneObject> object = SceneObject::Create();
            object->MarkSurvivesSceneLoads();
            object->SetParent(root_);
            agent = object->AddComponent<AgentT>();
        }
        agent->Used = true;
        return agent;
    }

private:
    Ref<SceneObject> root_;
    std::vector<Ref<AgentT>> available_;
};

// A component whose world placement others read and write.
class PlacedComponent : public Component {
public:
    Vec3 Position() const { return GetTransform().Position(); }
    void SetPosition(Vec3 position) { GetTransform().SetPosition(position); }
    Quat Rotation() const { return GetTransform().Rotation(); }
    void SetRotation(Quat rotation) { GetTransform().SetRotation(rotation); }
};

void CopyWorldPlacement(const Transform& from, Transform& to);

class CommonHelperObjectAgent : public Component {
public:
    bool Used = false;

    void Discard();
    // Replaces an earlier delay. One of 0 or less does nothing.
    void DelayDiscard(Seconds delayTime);
};

class CommonHelperObjectManager : public AgentObjectPool<CommonHelperObjectManager, CommonHelperObjectAgent> {
public:
    static constexpr const char* RootName = "CommonHelperObjectRoot";
    static constexpr bool ReturnsToRoot = true;

    Ref<SceneObject> GetInstance();
};

class DummyObjectAgent : public PlacedComponent {
public:
    bool Used = false;
    // How often it has been lent, by which a link tells its own use of the dummy from a later one.
    int LoanCount = 0;

    bool IsValid() const { return Used; }
};

class DummyObjectModuleManager : public AgentObjectPool<DummyObjectModuleManager, DummyObjectAgent> {
public:
    static constexpr const char* RootName = "DummyObjectRoot";
    static constexpr bool ReturnsToRoot = false;

    // A reused dummy's object stays inactive.
    Ref<DummyObjectAgent> GetInstance();
};

} // namespace DiroDA
