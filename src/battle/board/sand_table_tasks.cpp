/*
 * Carries out the changes of the block board one task at a time, keeping game data and screen in
 * step. The first tick makes the change, later ticks count the end signals that block items raise
 * on arrival, and the finishing step does what must wait for them. Spending a block inserts a drop
 * task when it finishes; adding and dropping both end by rebuilding the links. Tasks come from a
 * pool, so they are reset when they go back.
 */
#include "battle/board/sand_table_tasks.h"

#include "battle/board/battle_service_system.h"
#include "battle/board/view/sand_table_bridge.h"
#include "framework/kit/cs_inst_pool.h"
#include "system/sound/sound_actuator.h"

namespace DiroDA {
namespace {

constexpr float TimeCap = 5;

} // namespace

template <class Task>
std::shared_ptr<Task> SandTableSignalTask::Acquire() {
    const auto task = PureCsClassInstPoolWidget::AcquireCsInst<Task>();
    task->SetDuration(TimeCap);
    return task;
}

template <class Task>
void SandTableSignalTask::Refund() {
    // A task discarded while it waits still has a listener that captures this. Left in place, it
    // would count signals on a pooled object.
    StopListening();
    IsDone = false;
    PureCsClassInstPoolWidget::RefundCsInst(std::static_pointer_cast<Task>(shared_from_this()));
}

void SandTableSignalTask::Tick(float dt) {
    const bool first = IsFirstTick();
    TickDuration(dt);
    if (first) {
        received_ = 0;
        // Should Begin throw, the task finishes in its next tick and the board goes on.
        expected_ = 0;
        // Listening starts before Begin, because a block with an empty path raises its signal at
        // once, inside Begin.
        listener_ = BattleSandTableActuatorBridge::EndAction().Add([this] { ++received_; });
        const std::optional<int32_t> signals = Begin();
        if (!signals) {
            StopListening();
            IsDone = true;
            return;
        }
        expected_ = *signals;
    }
    // A drop that moves nothing expects 0 signals, so 0 >= 0 finishes it in its first tick.
    // Running out of time also leads to Finish, so the follow-up work is still done.
    if (IsDone || received_ >= expected_) {
        StopListening();
        IsDone = true;
        Finish();
    }
}

void SandTableSignalTask::StopListening() {
    BattleSandTableActuatorBridge::EndAction().Remove(std::exchange(listener_, 0));
}

SandTableTaskPtr SandTableGenerateTask::New(EntryDockPosTag pos) {
    const auto task = Acquire<SandTableGenerateTask>();
    task->Pos = pos;
    return task;
}

void SandTableGenerateTask::Discard() {
    Refund<SandTableGenerateTask>();
}

std::optional<int32_t> SandTableGenerateTask::Begin() {
    if (BattleServiceSystem::IsFull())
        return std::nullopt;
    const SandTableBlockPtr block = BattleServiceSystem::AppendBlock(Pos);
    // The item must exist before the event looks it up and sends it flying; its arrival is the one
    // signal awaited.
    SandTableUIContextBridge::CreateBlock(block.get());
    SandTableUIContextBridge::B2FEvent_CreateBlock(*block);
    SoundActuator::ReqPlayBattleSound(BattleEventTag::create_sq);
    return 1;
}

void SandTableGenerateTask::Finish() {
    SandTableUIContextBridge::B2FEvent_UpdateLookAtPoint();
    BattleServiceSystem::UpdateBlockLink();
}

SandTableTaskPtr SandTableUseTask::New(SandTableBlockPtr block) {
    const auto task = Acquire<SandTableUseTask>();
    task->UseBlock = std::move(block);
    return task;
}

void SandTableUseTask::Discard() {
    UseBlock = nullptr;
    Refund<SandTableUseTask>();
}

std::optional<int32_t> SandTableUseTask::Begin() {
    // A fight that has ended since the tap leaves the link for the next one.
    if (!UseBlock || !UseBlock->IsActive() || BattleServiceSystem::WaveLock) {
        // Returning no value skips Finish, so the lock has to be released here.
        BattleServiceSystem::ReleaseUseLock();
        return std::nullopt;
    }
    BattleServiceSystem::TryUseBlock(UseBlock);
    return 1;
}

void SandTableUseTask::Finish() {
    BattleServiceSystem::ReleaseUseLock();
    BattleSandTableActuator::Insert(SandTableDropTask::New());
}

SandTableTaskPtr SandTableDropTask::New() {
    return Acquire<SandTableDropTask>();
}

void SandTableDropTask::Discard() {
    Refund<SandTableDropTask>();
}

std::optional<int32_t> SandTableDropTask::Begin() {
    const int32_t blocks = BattleServiceSystem::UpdateBlockDrop();
    // Segments belong to fixed places, so they are hidden while the blocks move.
    SandTableUIContextBridge::B2FEvent_SetLinkState(false);
    return blocks;
}

void SandTableDropTask::Finish() {
    BattleServiceSystem::UpdateBlockLink();
}

} // namespace DiroDA
