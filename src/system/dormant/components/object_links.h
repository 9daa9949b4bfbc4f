#pragma once

#include "engine/scene/routine.h"
#include "system/objects/helper_objects.h"

// Components that keep two scene objects at the same world position and rotation.

namespace DiroDA {

// Copies once a frame between its own object and a dummy, and hands the dummy back when unlinked or disabled.
class DummyObjectLink : public Component {
public:
    bool InLinkProcess() const { return inLinkProcess_; }
    void Unlink();
    void OnDisable() override { Unlink(); }

protected:
    void Link(Ref<DummyObjectAgent> dummy);
    virtual void Copy(Transform& dummy) = 0;

private:
    engine::Routine Follow();
    // False once the dummy is gone or has been lent to someone else.
    bool HoldsDummy() const { return dummy_ && dummy_->LoanCount == loan_; }

    Ref<DummyObjectAgent> dummy_;
    int loan_ = 0;
    bool inLinkProcess_ = false;
};

// The dummy follows this object.
class LinkToDummyObject : public DummyObjectLink {
public:
    void LinkTo(Ref<DummyObjectAgent> dummy) { Link(dummy); }

private:
    void Copy(Transform& dummy) override { CopyWorldPlacement(GetTransform(), dummy); }
};

// This object follows the dummy.
class LinkByDummyObject : public DummyObjectLink {
public:
    void LinkBy(Ref<DummyObjectAgent> dummy) { Link(dummy); }

private:
    void Copy(Transform& dummy) override { CopyWorldPlacement(dummy, GetTransform()); }
};

class NodeLink : public PlacedComponent {};
class NodeLinkSlave;

// Moves its slaves every second frame, and switches itself off when the last one leaves.
class NodeLinkMaster : public NodeLink {
public:
    static inline std::uint32_t LinkProcessRate = 2;

    const std::vector<Ref<NodeLinkSlave>>& Slaves() const { return slaves_; }
    void BindSlave(Ref<NodeLinkSlave> slave);
    // Removes every entry of that slave.
    void UnbindFromSlave(Ref<NodeLinkSlave> slave);
    void FroceSync() { SyncPosition(); }
    void SyncPosition();

    void OnLateFrame() override;
    void OnDisable() override;
    void OnDestroy() override { OnDisable(); }

private:
    std::vector<Ref<NodeLinkSlave>> slaves_;
};

class NodeLinkSlave : public NodeLink {
public:
    Ref<NodeLinkMaster> Master() const { return master_; }
    bool Linked() const { return static_cast<bool>(master_); }
    void BindMaster(Ref<NodeLinkMaster> master);
    void UnbindFromMaster(Ref<NodeLinkMaster> master);

    void OnDisable() override;
    void OnDestroy() override { OnDisable(); }

private:
    Ref<NodeLinkMaster> master_;
};

// Both ignore a missing object.
class NodeLinkManager : public iMemoryEventInterface {
public:
    static void LinkObject(Ref<SceneObject> master, Ref<SceneObject> slave);
    static void SyncNode(Ref<SceneObject> master, Ref<SceneObject> slave);
};

} // namespace DiroDA
