/*
 * Derives a block's colour and pet from its dock at each call, so neither can go stale, and keeps
 * a link free of duplicates and within its length.
 */
#include "battle/board/sand_table_block.h"

#include "battle/board/battle_service_system.h"
#include "battle/entity/entity_repos.h"

namespace DiroDA {

BlockColor SandTableBlock::Color() const {
    return BattleServiceSystem::GetColorByEntry(OwnerPosTag);
}

EntityActuatorPtr SandTableBlock::OwnerActuator() const {
    return EntityDockRoute::TryObtainEntryInst(OwnerPosTag);
}

// BlockPos is left as it was; AppendBlock sets it anew.
void SandTableBlock::Clear() {
    BlockId = InvalidBlockId;
    OwnerPosTag = EntryDockPosTag::eBlank;
    LinkLevel = 0;
}

// A refused block is only logged, and the link stays unchanged.
void SandTableBlockLink::Add(const SandTableBlockPtr& block) {
    if (std::ranges::find(Blocks, block) != Blocks.end())
        Log::Error("[重复Link]");
    else if (Count() >= MaxLink)
        Log::Error("[超出Link上限]");
    else
        Blocks.push_back(block);
}

void SandTableBlockLink::Remove(const SandTableBlockPtr& block) {
    std::erase(Blocks, block);
}

void SandTableBlockLink::Clear() {
    LinkColor = BlockColor::Max;
    Blocks.clear();
}

} // namespace DiroDA
