/*
 * Keeps two queues of package tasks and takes each task from loading through unpacking to
 * injection. The atomic TaskStage links the threads: a worker unpacks and publishes its result
 * there, and the dispatch calls act on the front task according to it. StartLoadAndUnPackAssembly
 * marks a task as InjectSuccess at once, so tasks started through StartLoadAssemblyAssetTask need
 * only be removed. Erase disposes of the tasks and resets the shared state.
 */
#include "system/boot/inject_assembly.h"

#include <algorithm>
#include <deque>

#include "engine/core/text.h"
#include "engine/device/workers.h"
#include "framework/kit/packed/packed_data.h"
#include "system/boot/boot_const.h"

namespace DiroDA {
namespace {

using enum InjectTaskStageTag;
using Task = InjectAssemblyTaskBasal;
using TaskQueue = std::deque<std::shared_ptr<Task>>;

// The queues are separate so that the meta packages can be finished before the game code is
// dispatched.
struct InjectState {
    TaskQueue metaQueue;
    TaskQueue gameCodeQueue;
    std::shared_ptr<const InjectedAssembly> gameCode;
};

InjectState& State() {
    static InjectState state;
    return state;
}

// Returns a copy of the pointers, meta tasks first. The tasks themselves are shared, so changes
// made through the copy reach the queued ones.
TaskQueue AllTasks() {
    TaskQueue tasks = State().metaQueue;
    tasks.insert(tasks.end(), State().gameCodeQueue.begin(), State().gameCodeQueue.end());
    return tasks;
}

// A blank name yields an empty address and is skipped, so the queue can be shorter than the list.
template <class TaskT>
TaskQueue MakeQueue(std::span<const char* const> names) {
    TaskQueue queue;
    for (const char* name : names)
        if (std::string address = InjectAssemblyActuator::BuildAssemblyAssetSignature(name); !address.empty())
            queue.push_back(std::make_shared<TaskT>(std::move(address)));
    return queue;
}

// An unpacked task takes two calls: the first injects it and leaves it in front, the second finds
// it ended and removes it. A front task that is in neither state holds back those behind it.
void Dispatch(TaskQueue& queue) {
    if (queue.empty())
        return;
    if (queue.front()->CanDoInjectAssemblyTask())
        queue.front()->StartInjectAssembly();
    else if (queue.front()->InjectAssemblyTaskIsEnd())
        queue.pop_front();
}

// The stage is a parameter because FailUnPack reports UnPackFail before storing it. The type name
// is that of the derived task, since typeid looks through a reference to a polymorphic object.
std::string Details(const Task& task, InjectTaskStageTag stage) {
    return Format("[Stage: {0} ][Asset: {1} ][{2}]", stage, task.AssemblyParcelAssetSignature, TypeName(typeid(task)));
}

} // namespace

// A failed unpack counts too: it must pass through StartInjectAssembly to become InjectFail, or it
// would block the queue.
bool Task::CanDoInjectAssemblyTask() const {
    return TaskStage == UnPackSuccess || TaskStage == UnPackFail;
}

bool Task::InjectAssemblyTaskIsEnd() const {
    return TaskStage == InjectSuccess || TaskStage == InjectFail;
}

void Task::HandleCompletedSignal(const engine::AssetHandle& load) {
    if (load.Status() == engine::LoadStatus::Succeeded) {
        // The handle is kept together with the stream, and ReleaseStream later gives up both.
        load_ = load;
        stream_ = load.Result<AssemblyStream>();
        TaskStage = LoadSuccess;
    } else {
        // The error text is copied before the handle is released, as both log calls need it.
        const std::string error = load.Error();
        stream_ = nullptr;
        load.Release();
        Log::Error("[ERROR][Load Assembly Asset Failed][{0}]", error);
        Log::Exception(std::runtime_error(error));
        TaskStage = LoadFail;
    }
    StartUnPackAssemblyStream();
}

void Task::StartUnPackAssemblyStream() {
    // This test must come before the stage is overwritten below, or a failed load would be sent to
    // a worker.
    if (TaskStage == LoadFail) {
        FailUnPack("Load Fail");
        return;
    }
    // Set before the worker starts: a quick worker could otherwise finish first and have its
    // UnPackSuccess overwritten. The captured pointer keeps the task alive until the work is done.
    TaskStage = UnPackAssemblyStream;
    engine::Workers::Run([self = SharedFrom(this)] { self->DoUnPackAssemblyTask(); });
}

void Task::DoUnPackAssemblyTask() {
    if (!stream_) {
        FailUnPack("AssemblyStream Is Null");
    } else if (std::optional<Bytes> bytes = stream_->UnPackData()) {
        // The bytes are stored before the stage. A thread that reads UnPackSuccess from the atomic
        // therefore also sees the complete block.
        AssemblyByteBlock = std::move(*bytes);
        TaskStage = UnPackSuccess;
    } else {
        FailUnPack("UnPack Byte Block Is Null");
    }
}

void Task::StartInjectAssembly() {
    ReleaseStream();
    // Only UnPackFail becomes InjectFail; every other stage would become InjectSuccess, so check
    // CanDoInjectAssemblyTask first, as Dispatch does.
    TaskStage = TaskStage == UnPackFail ? InjectFail : InjectSuccess;
}

void Task::DoInjectAssemblyTask() {
    Log::Error("[Invoke Base Method]{0}", Details(*this, TaskStage));
}

void Task::Dispose() {
    load_.Release();
    // During unpacking the worker uses the stream, the byte block and, for its error text, the
    // address, so none of them may be cleared here.
    if (TaskStage != UnPackAssemblyStream) {
        ReleaseStream();
        AssemblyByteBlock.clear();
        AssemblyParcelAssetSignature.clear();
    }
}

void Task::ReleaseStream() {
    // Both members are emptied as they are taken, so a repeated call finds no stream to dispose
    // of.
    if (const auto stream = std::exchange(stream_, nullptr))
        stream->Dispose();
    std::exchange(load_, {}).Release();
}

void Task::FailUnPack(std::string_view reason) {
    // Logged before the stage is stored, because from then on another thread may act on the task.
    Log::Error("[UnPackAssembly Error][{0}]{1}", reason, Details(*this, UnPackFail));
    TaskStage = UnPackFail;
}

void InjectAssemblyActuator::GenInjectAssemblyTaskQueue() {
    GenInjectMetaAssemblyTaskQueue();
    GenInjectHotUpdateAssemblyTaskQueue();
}

void InjectAssemblyActuator::GenInjectMetaAssemblyTaskQueue() {
    // Assignment replaces the queue, so a second call does not add the twelve packages again.
    State().metaQueue = MakeQueue<InjectMetaAssemblyTask>(InjectAssemblyConst::MetaDataAssemblyTag);
}

void InjectAssemblyActuator::GenInjectHotUpdateAssemblyTaskQueue() {
    State().gameCodeQueue = MakeQueue<InjectHotUpdateAssemblyTask>(InjectAssemblyConst::HotUpdateAssemblyTag);
}

// For example, "nivo.game" becomes "++/InjectAssembly/nivo.game".
std::string InjectAssemblyActuator::BuildAssemblyAssetSignature(std::string_view assemblyTag) {
    return engine::IsBlank(assemblyTag) ? std::string() : Format("++/InjectAssembly/{0}", assemblyTag);
}

void InjectAssemblyActuator::StartLoadAssemblyAssetTask() {
    for (const auto& task : AllTasks())
        task->StartLoadAndUnPackAssembly();
}

// Failed tasks count as done, so a bad package cannot stall the wait. With no tasks at all the
// answer is true.
bool InjectAssemblyActuator::LoadAssemblyAssetTaskIsEnd() {
    return std::ranges::all_of(AllTasks(), [](const auto& task) {
        return task->CanDoInjectAssemblyTask() || task->InjectAssemblyTaskIsEnd();
    });
}

void InjectAssemblyActuator::DispatchInjectMetaAssemblyTask() {
    Dispatch(State().metaQueue);
}

void InjectAssemblyActuator::DispatchInjectHotUpdateAssemblyTask() {
    Dispatch(State().gameCodeQueue);
}

bool InjectAssemblyActuator::HasInjectMetaAssemblyTask() {
    return !State().metaQueue.empty();
}

bool InjectAssemblyActuator::HasInjectHotUpdateAssemblyTask() {
    return !State().gameCodeQueue.empty();
}

// Null until MarkHotUpdateAss has stored an assembly. A caller's copy stays valid after Erase.
std::shared_ptr<const InjectedAssembly> InjectAssemblyActuator::HotUpdateAssRef() {
    return State().gameCode;
}

void InjectAssemblyActuator::MarkHotUpdateAss(std::shared_ptr<const InjectedAssembly> assembly) {
    State().gameCode = std::move(assembly);
}

void InjectAssemblyActuator::Erase() {
    // Disposal comes before the reset, which drops the queues' pointers. A task still being
    // unpacked lives on through the worker's own pointer.
    for (const auto& task : AllTasks())
        task->Dispose();
    State() = {};
}

} // namespace DiroDA
