/*
 * Keeps scene objects together in two ways. A dummy link runs a routine that copies the placement
 * each frame while its loan lasts. A node link is recorded on both sides, in the master's list and
 * in the slave's master reference, and the master's late frame does the copying. When either side
 * is disabled, it clears its own record before calling the other, so the mutual calls come to an
 * end.
 */
#include "system/dormant/components/object_links.h"

namespace DiroDA {

void DummyObjectLink::Link(Ref<DummyObjectAgent> dummy) {
    if (!dummy)
        return;
    dummy_ = dummy;
    // Remembers which loan this is, since the same dummy object can be lent again later.
    loan_ = dummy->LoanCount;
    engine::StopAllRoutines(*this);
    inLinkProcess_ = true;
    engine::StartRoutine(*this, Follow());
}

void DummyObjectLink::Unlink() {
    engine::StopAllRoutines(*this);
    inLinkProcess_ = false;
    // A dummy that has since been lent to someone else must not be discarded under its new holder.
    if (HoldsDummy())
        DummyObjectModuleManager::Instance().Discard(dummy_);
    dummy_ = nullptr;
}

engine::Routine DummyObjectLink::Follow() {
    while (HoldsDummy()) {
        Copy(dummy_->GetTransform());
        if (!dummy_->IsValid())
            break;
        co_yield engine::NextFrame{};
    }
    dummy_ = nullptr;
    inLinkProcess_ = false;
}

void NodeLinkMaster::BindSlave(Ref<NodeLinkSlave> slave) {
    if (slave) {
        slaves_.push_back(slave);
        SetEnabled(true);
        FroceSync();
    }
}

void NodeLinkMaster::UnbindFromSlave(Ref<NodeLinkSlave> slave) {
    if (std::erase(slaves_, slave) > 0 && slaves_.empty())
        SetEnabled(false);
}

void NodeLinkMaster::SyncPosition() {
    for (const Ref<NodeLinkSlave>& slave : slaves_)
        if (slave)
            CopyWorldPlacement(GetTransform(), slave->GetTransform());
}

void NodeLinkMaster::OnLateFrame() {
    if (slaves_.empty())
        SetEnabled(false);
    else if (Time::FrameCount() % std::max(LinkProcessRate, 1u) == 0)
        SyncPosition();
}

void NodeLinkMaster::OnDisable() {
    // The list is emptied first, so the slaves calling back into UnbindFromSlave find nothing to
    // erase and cannot disturb this loop.
    for (const Ref<NodeLinkSlave>& slave : std::exchange(slaves_, {}))
        if (slave)
            slave->UnbindFromMaster(this);
}

void NodeLinkSlave::BindMaster(Ref<NodeLinkMaster> master) {
    if (!master || master == master_)
        return;
    // Leaves the old master's list; otherwise both masters would go on moving this slave.
    if (const auto previous = std::exchange(master_, master))
        previous->UnbindFromSlave(this);
    SetEnabled(true);
}

void NodeLinkSlave::UnbindFromMaster(Ref<NodeLinkMaster> master) {
    if (master && master == master_) {
        master_ = nullptr;
        master->UnbindFromSlave(this);
        SetEnabled(false);
    }
}

void NodeLinkSlave::OnDisable() {
    if (const auto master = std::exchange(master_, nullptr))
        master->UnbindFromSlave(this);
}

void NodeLinkManager::LinkObject(Ref<SceneObject> master, Ref<SceneObject> slave) {
    if (!master || !slave)
        return;
    master->SetActive(true);
    slave->SetActive(true);
    const Ref<NodeLinkMaster> masterLink = master->GetOrAddComponent<NodeLinkMaster>();
    const Ref<NodeLinkSlave> slaveLink = slave->GetOrAddComponent<NodeLinkSlave>();
    masterLink->BindSlave(slaveLink);
    slaveLink->BindMaster(masterLink);
    SyncNode(master, slave);
}

void NodeLinkManager::SyncNode(Ref<SceneObject> master, Ref<SceneObject> slave) {
    if (master && slave)
        CopyWorldPlacement(master->GetTransform(), slave->GetTransform());
}

} // namespace DiroDA
