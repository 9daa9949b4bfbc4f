// The block board of the running stage: the row of blocks, its links, and the rules for making and spending them. A tap
// spends a whole link and fires the pet of its colour at the level of its length. Every change of the row runs as a
// task of BattleSandTableActuator, so that the screen has shown one change before the next begins.
#pragma once

#include "battle/board/sand_table_block.h"
#include "framework/foundation/vocabulary.h"

namespace DiroDA {

ENGINE_ENUM(BattleServiceState, int32_t, IDLE, ACTIVE);

class BattleServiceSystem {
public:
    static inline constinit BattleServiceState State = BattleServiceState::IDLE;
    // A use task is queued and has not spent its block yet.
    static inline constinit bool UseLock = false;
    // No wave is being fought.
    static inline constinit bool WaveLock = false;
    static inline constinit int32_t BlockIDCounter = 0;
    // The chance in percent that the next generation signal makes two blocks.
    static inline constinit int32_t PlusOne = 0;

    static void Init();
    // Also drops the tasks that are still pending, so that none reaches the next stage.
    static void Clear();

    // One gauge for each pet dock that is taken.
    static void InitGauge();
    // For each successful attack that an entity decided on by itself.
    static void UpdateGauge(EntryDockPosTag pos);

    static void GenBlockSignal();
    // Queues a block for that dock, unless the row is full.
    static void CreateNewBlock(EntryDockPosTag creatorPos);
    static void OnBlockClick(int32_t blockId);

    static void LockUse() { UseLock = true; }
    static void ReleaseUseLock() { UseLock = false; }
    static void LockWave() { WaveLock = true; }
    static void UnlockWave() { WaveLock = false; }
    // False while a tap would be dropped.
    static bool TakesTaps();

    static void SetLinkState(bool state);
    static void DoWaveShow();

    // Both from left to right.
    static const std::vector<SandTableBlockPtr>& Blocks();
    static const std::vector<SandTableBlockLinkPtr>& LinkList();
    static bool IsFull();
    // The first free position.
    static SandTableBlockPos GetLastSandTableBlockPos();
    static SandTableBlockPtr GetBlock(int32_t blockId);

    // The steps that the tasks take.
    static int32_t NewBlockId();
    static SandTableBlockPtr AppendBlock(EntryDockPosTag owner);
    static void RemoveBlock(SandTableBlockPtr block);
    static void TryUseBlock(const SandTableBlockPtr& block);
    // Closes the gaps and returns the number of blocks, each of which raises one end signal.
    static int32_t UpdateBlockDrop();
    static void UpdateBlockLink();

    static BlockColor GetColorByEntry(EntryDockPosTag pos);
    static EntryDockPosTag GetEntryByColor(BlockColor color);
    static ProactiveAtkCmdTag GetSkillTag(int32_t linkLength);
};

} // namespace DiroDA
