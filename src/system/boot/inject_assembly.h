#pragma once

#include <atomic>
#include <functional>
#include <map>
#include <memory>
#include <string>

#include "engine/assets/catalog.h"
#include "framework/foundation/vocabulary.h"
#include "framework/kit/packed/byte_array_convert.h"

// The tasks and queues of the switched-off injection step. Packages are unpacked at most: no loaded byte is ever run.

namespace DiroDA {

class AssemblyStream;

// A named set of start methods, by class and method name.
struct InjectedAssembly {
    std::string Name;
    std::map<std::string, std::map<std::string, std::function<void()>>> Classes;
};

ENGINE_ENUM(InjectTaskStageTag, int, WaitOp, LoadAssemblyAsset, LoadSuccess, LoadFail, UnPackAssemblyStream,
            UnPackSuccess, UnPackFail, InjectAssembly, InjectSuccess, InjectFail);

// One package on its way in. Held by `shared_ptr`, since a worker does the unpacking; the stage is the hand-over.
class InjectAssemblyTaskBasal : public Object {
public:
    std::atomic<InjectTaskStageTag> TaskStage = InjectTaskStageTag::WaitOp;
    std::string AssemblyParcelAssetSignature;
    Bytes AssemblyByteBlock;

    explicit InjectAssemblyTaskBasal(std::string assetSignature)
        : AssemblyParcelAssetSignature(std::move(assetSignature)) {}

    bool CanDoInjectAssemblyTask() const;
    bool WaitStartInjectAssemblyTask() const { return CanDoInjectAssemblyTask(); }
    bool InjectAssemblyTaskIsEnd() const;

    void StartLoadAndUnPackAssembly() { TaskStage = InjectTaskStageTag::InjectSuccess; }
    void HandleCompletedSignal(const engine::AssetHandle& load);
    void StartUnPackAssemblyStream();
    void DoUnPackAssemblyTask();
    void StartInjectAssembly();
    virtual void DoInjectAssemblyTask();
    // A task that a worker is unpacking keeps its data until it is destroyed.
    void Dispose();

private:
    void ReleaseStream();
    void FailUnPack(std::string_view reason);

    engine::AssetHandle load_;
    std::shared_ptr<AssemblyStream> stream_;
};

struct InjectMetaAssemblyTask : InjectAssemblyTaskBasal {
    using InjectAssemblyTaskBasal::InjectAssemblyTaskBasal;
    void DoInjectAssemblyTask() override { TaskStage = InjectTaskStageTag::InjectSuccess; }
};

struct InjectHotUpdateAssemblyTask : InjectAssemblyTaskBasal {
    using InjectAssemblyTaskBasal::InjectAssemblyTaskBasal;
    void DoInjectAssemblyTask() override { TaskStage = InjectTaskStageTag::InjectSuccess; }
};

struct InjectAssemblyActuator {
    static void GenInjectAssemblyTaskQueue();
    static void GenInjectMetaAssemblyTaskQueue();
    static void GenInjectHotUpdateAssemblyTaskQueue();
    // Empty for a blank name.
    static std::string BuildAssemblyAssetSignature(std::string_view assemblyTag);

    static void StartLoadAssemblyAssetTask();
    static bool LoadAssemblyAssetTaskIsEnd();
    // One action a call on the oldest task: inject it when it is unpacked, remove it when it has ended.
    static void DispatchInjectMetaAssemblyTask();
    static void DispatchInjectHotUpdateAssemblyTask();
    static bool HasInjectMetaAssemblyTask();
    static bool HasInjectHotUpdateAssemblyTask();

    static std::shared_ptr<const InjectedAssembly> HotUpdateAssRef();
    static void MarkHotUpdateAss(std::shared_ptr<const InjectedAssembly> assembly);
    static void Erase();
};

} // namespace DiroDA
