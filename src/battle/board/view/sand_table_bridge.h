// How the board's rules reach whichever board view is on screen, without holding it. Everything but the HP update and
// the registration throws while there is none.
#pragma once

#include "battle/board/sand_table_block.h"
#include "framework/foundation/vocabulary.h"

namespace DiroDA {

class SandTableContextAdapter;
class SandTableUIBlockItem;

class SandTableUIContextBridge {
public:
    // The flight of a new block, and a move along the row.
    static constexpr Seconds MoveTimer{0.1f};
    static constexpr Seconds PathTimer{0.1f};

    static Ref<SandTableContextAdapter> Instance();
    static void RegistInstance(Ref<SandTableContextAdapter> adapter);
    static void DeregistInstance(Ref<SandTableContextAdapter> adapter);

    static Ref<SandTableUIBlockItem> GetItem(int32_t blockId);
    static Ref<SandTableUIBlockItem> GetItem(const SandTableBlock* block);
    static void CreateBlock(const SandTableBlock* block);
    static void DestroyItem(int32_t blockId);

    // These two raise the board's end signal when the item has arrived.
    static void B2FEvent_CreateBlock(const SandTableBlock& newBlock);
    static void B2FEvent_MoveBlock(const SandTableBlock& block, SandTableBlockPos lastPos, SandTableBlockPos newPos);

    static void B2FEvent_UpdateLookAtPoint();
    static void B2FEvent_UpdateBlockState(const SandTableBlock& block);
    static void B2FEvent_UpdateLinkByNext(SandTableBlockPos nextPos, BlockColor linkColor);
    static void B2FEvent_SetLinkState(bool state);

    static void PlayCastEffect(SandTableBlockPos pos, int32_t level, BlockColor color);
    static void PlayTrail(SandTableBlockPos from, EntryDockPosTag to, BlockColor color);
    static void PlayDropEffect(EntryDockPosTag pos, BlockColor color);

    // The team's HP.
    static void UpdateHp(float current, float max);
};

} // namespace DiroDA
