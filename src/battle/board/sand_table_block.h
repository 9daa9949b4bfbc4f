// The pieces of the block board: a block belongs to one pet dock and has its colour, and a link is a run of up to
// three neighbouring blocks of one colour. Both are pooled.
#pragma once

#include "battle/entity/entity_fwd.h"
#include "data/rows/combat_entry_info.h"

#include <memory>
#include <vector>

namespace DiroDA {

ENGINE_ENUM(BlockColor, int32_t, Red, Blue, Green, Yellow, Max);
// The index in the row, from the left.
ENGINE_ENUM(SandTableBlockPos, int32_t, Pos1, Pos2, Pos3, Pos4, Pos5, Pos6, Pos7, Pos8, Pos9, Pos10, Pos11, Pos12,
            Pos13, Pos14, Max);

struct SandTableBlock {
    static constexpr int32_t InvalidBlockId = 0;

    int32_t BlockId = InvalidBlockId;
    EntryDockPosTag OwnerPosTag = EntryDockPosTag::eBlank;
    SandTableBlockPos BlockPos = SandTableBlockPos::Pos1;
    // The length of its link at the last rebuild.
    int32_t LinkLevel = 0;

    bool IsActive() const { return BlockId != InvalidBlockId; }
    BlockColor Color() const;
    // Null when nobody stands at its dock.
    EntityActuatorPtr OwnerActuator() const;
    // Keeps the position.
    void Clear();
};

using SandTableBlockPtr = std::shared_ptr<SandTableBlock>;

struct SandTableBlockLink {
    static constexpr int32_t MaxLink = 3;

    BlockColor LinkColor = BlockColor::Max;
    std::vector<SandTableBlockPtr> Blocks;

    int32_t Count() const { return static_cast<int32_t>(Blocks.size()); }
    void Add(const SandTableBlockPtr& block);
    void Remove(const SandTableBlockPtr& block);
    void Clear();
};

using SandTableBlockLinkPtr = std::shared_ptr<SandTableBlockLink>;

struct SandTableMergeSlot {
    bool IsEmpty = false;
    int32_t SlotLevel = 0;
};

} // namespace DiroDA
