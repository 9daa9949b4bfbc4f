#pragma once

#include <atomic>
#include <memory>

#include "engine/device/workers.h"
#include "framework/foundation/vocabulary.h"

namespace DiroDA {

ENGINE_ENUM(PackArchiveStageTag, std::int8_t, WaitPackRequest, Packing, PackSuccess, PackFailed);
ENGINE_ENUM(UnPackArchiveStageTag, std::int8_t, WaitUnPackRequest, UnPacking, UnPackSuccess, UnPackFailed);

// Runs one pack or unpack on a worker and hands its result to the main thread, which polls the stage. The worker
// writes the result first and the stage last. Every request has a hand-over of its own, so a task that was abandoned
// cannot disturb a later one.
template <class StageT, class ResultT>
class CodecJob {
public:
    // `work` must own everything that it reads. Whatever it throws ends the job in the failed stage.
    template <class WorkT>
    void Start(WorkT work) {
        handOver_ = std::make_shared<HandOver>(Busy);
        engine::Workers::Run([handOver = handOver_, work = std::move(work)] {
            StageT outcome = Succeeded;
            try {
                handOver->result = work();
            } catch (...) {
                outcome = Failed;
            }
            handOver->stage.store(outcome, std::memory_order_release);
        });
    }

    void Refuse() { handOver_ = std::make_shared<HandOver>(Failed); }
    StageT Stage() const { return handOver_->stage.load(std::memory_order_acquire); }
    // Empty unless the last request has succeeded.
    ResultT Result() const { return Stage() == Succeeded ? handOver_->result : ResultT{}; }

    void EraseResult() {
        if (Stage() == Succeeded)
            handOver_->result = ResultT{};
    }

private:
    // Both stage enumerations have these values.
    static constexpr StageT Waiting{0};
    static constexpr StageT Busy{1};
    static constexpr StageT Succeeded{2};
    static constexpr StageT Failed{3};

    struct HandOver {
        explicit HandOver(StageT first) : stage(first) {}
        std::atomic<StageT> stage;
        ResultT result{};
    };

    std::shared_ptr<HandOver> handOver_ = std::make_shared<HandOver>(Waiting);
};

} // namespace DiroDA
