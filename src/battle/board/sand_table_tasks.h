// The three changes of the block board: a block is added, a link is spent, and the gaps that it left are closed. The
// tasks are pooled, and each gives up waiting for the screen after five seconds.
#pragma once

#include "battle/board/sand_table_actuator.h"
#include "battle/board/sand_table_block.h"

namespace DiroDA {

// Begins in its first tick, counts end signals, and finishes when it has enough of them or its time is up.
class SandTableSignalTask : public SandTableAbstractTask {
public:
    void Tick(float dt) final;

protected:
    template <class Task>
    static std::shared_ptr<Task> Acquire();
    template <class Task>
    void Refund();

    // Makes the change and returns the number of end signals to wait for; none when there was nothing to do.
    virtual std::optional<int32_t> Begin() = 0;
    virtual void Finish() = 0;

private:
    void StopListening();

    engine::ListenerId listener_ = 0;
    int32_t expected_ = 0;
    int32_t received_ = 0;
};

class SandTableGenerateTask final : public SandTableSignalTask {
public:
    EntryDockPosTag Pos = EntryDockPosTag::eBlank;

    static SandTableTaskPtr New(EntryDockPosTag pos);
    void Discard() override;

private:
    std::optional<int32_t> Begin() override;
    void Finish() override;
};

class SandTableUseTask final : public SandTableSignalTask {
public:
    SandTableBlockPtr UseBlock;

    static SandTableTaskPtr New(SandTableBlockPtr block);
    void Discard() override;

private:
    std::optional<int32_t> Begin() override;
    void Finish() override;
};

class SandTableDropTask final : public SandTableSignalTask {
public:
    static SandTableTaskPtr New();
    void Discard() override;

private:
    std::optional<int32_t> Begin() override;
    void Finish() override;
};

} // namespace DiroDA
