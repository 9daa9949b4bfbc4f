/*
 * Connects the battle code to whichever board view is registered. The functions are static and
 * share one reference, which the view sets in its Init and drops in its Clear. Block events look
 * up the item by block id and start its move, whose arrival raises the end signal for the waiting
 * task. They need a registered view; only the HP update can do without one.
 */
#include "battle/board/view/sand_table_bridge.h"

#include "battle/board/battle_service_system.h"
#include "battle/board/view/sand_table_adapter.h"

namespace DiroDA {
namespace {

Ref<SandTableContextAdapter>& View() {
    static Ref<SandTableContextAdapter> adapter;
    return adapter;
}

} // namespace

Ref<SandTableContextAdapter> SandTableUIContextBridge::Instance() {
    return View();
}

void SandTableUIContextBridge::RegistInstance(Ref<SandTableContextAdapter> adapter) {
    if (!adapter)
        return;
    // The first view stays registered until it takes itself off; a second one is refused and
    // logged.
    if (View())
        Log::Error("[Error] [SandTableUI Already has an instance]");
    else
        View() = adapter;
}

void SandTableUIContextBridge::DeregistInstance(Ref<SandTableContextAdapter> adapter) {
    if (!adapter)
        return;
    // Only the registered view can take itself off, so closing a refused one does not cut the
    // connection of the other.
    if (View() != adapter)
        Log::Error("[Error] [SandTableUI instance is not same???]");
    else
        View() = nullptr;
}

// This goes through GetBlockItem, so asking for an item also brings it to the front.
Ref<SandTableUIBlockItem> SandTableUIContextBridge::GetItem(int32_t blockId) {
    return View()->GetBlockItem(blockId);
}

Ref<SandTableUIBlockItem> SandTableUIContextBridge::GetItem(const SandTableBlock* block) {
    return block ? GetItem(block->BlockId) : nullptr;
}

void SandTableUIContextBridge::CreateBlock(const SandTableBlock* block) {
    if (!block) {
        Log::Error("[Error] [BlockData is null]");
        return;
    }
    // The anchor is checked first, so that no item is taken from the pool for a block that has no
    // place to stand.
    const Ref<SandTableUIBlockAnchor> anchor = View()->QueryBlockAnchor(block->BlockPos);
    if (!anchor) {
        Log::Error("[Error] [找不到UI方块锚点] [Flag: {0}]", block->BlockPos);
        return;
    }
    if (const Ref<SandTableUIBlockItem> item = View()->CreateBlockItem(block->BlockId))
        item->GetTransform().SetPosition(anchor->Position());
    else
        Log::Error("[Error] [创建方块实体失败] [ID: {0}]", block->BlockId);
}

void SandTableUIContextBridge::DestroyItem(int32_t blockId) {
    // A block that has no item is passed over.
    if (const Ref<SandTableUIBlockItem> item = GetItem(blockId))
        View()->RefundBlockItem(*item);
}

void SandTableUIContextBridge::B2FEvent_CreateBlock(const SandTableBlock& newBlock) {
    const Ref<SandTableUIBlockItem> item = GetItem(&newBlock);
    // The item was left at its anchor by CreateBlock, which must have run before. It is put back
    // to the launch point and flies to the anchor from there.
    item->GetTransform().SetPosition(View()->BlockCreateTrans->Position());
    item->MoveTo(View()->QueryBlockAnchor(newBlock.BlockPos)->Position(), MoveTimer);
    View()->PlayShotEffect(newBlock.Color());
}

void SandTableUIContextBridge::B2FEvent_MoveBlock(const SandTableBlock& block, SandTableBlockPos lastPos,
                                                  SandTableBlockPos newPos) {
    const Ref<SandTableUIBlockItem> item = GetItem(&block);
    item->PosCache = block.BlockPos;
    // With equal positions the path is empty, and the item signals at once instead of moving.
    item->PathTo(View()->QueryBlcokPath(lastPos, newPos), PathTimer);
}

void SandTableUIContextBridge::B2FEvent_UpdateLookAtPoint() {
    // Max is no place in the row, so the point stops at Pos14 when there is no free place left.
    const SandTableBlockPos next = std::min(BattleServiceSystem::GetLastSandTableBlockPos(), SandTableBlockPos::Pos14);
    const Ref<SandTableUILookPoint> point = View()->LookAtPoint;
    // The path starts from the cached place, so the cache is updated only afterwards. From Pos6 to
    // Pos4 it runs through Pos6, Pos5 and Pos4.
    point->PathTo(View()->QueryBlcokPath(point->PosCache, next), PathTimer);
    point->PosCache = next;
}

void SandTableUIContextBridge::B2FEvent_UpdateBlockState(const SandTableBlock& block) {
    GetItem(&block)->UpdateLevel(block.LinkLevel);
}

void SandTableUIContextBridge::B2FEvent_UpdateLinkByNext(SandTableBlockPos nextPos, BlockColor linkColor) {
    // A segment is found by the right-hand place of the pair it joins, so nextPos must be the end
    // of a segment.
    const Ref<SandTableUILink> segment = View()->GetLinkByNext(nextPos);
    segment->SetColor(linkColor);
    segment->Owner().SetActive(true);
}

void SandTableUIContextBridge::B2FEvent_SetLinkState(bool state) {
    View()->SetLinkState(state);
}

void SandTableUIContextBridge::PlayCastEffect(SandTableBlockPos pos, int32_t level, BlockColor color) {
    View()->PlayUseBlockEffect(pos, level, color);
}

void SandTableUIContextBridge::PlayTrail(SandTableBlockPos from, EntryDockPosTag to, BlockColor color) {
    View()->PlayTrail(from, to, color);
}

void SandTableUIContextBridge::PlayDropEffect(EntryDockPosTag pos, BlockColor color) {
    View()->PlayDropBlockEffect(pos, color);
}

void SandTableUIContextBridge::UpdateHp(float current, float max) {
    // HP may change while no board is open, and the value is then dropped.
    if (View())
        View()->UpdateHP(current, max);
}

} // namespace DiroDA
