/*
 * Keeps the row of blocks in one static Board, together with the links built from it and the
 * gauges of the pets. Signals and taps only queue tasks; AppendBlock, RemoveBlock, TryUseBlock and
 * the two updates change the row itself. Spending blocks leaves gaps in the positions and outdated
 * links behind, so UpdateBlockDrop has to follow, and then UpdateBlockLink, which files links by
 * position. Blocks and links come from a pool and are cleared before they return to it.
 */
#include "battle/board/battle_service_system.h"

#include "battle/board/sand_table_tasks.h"
#include "battle/board/view/sand_table_bridge.h"
#include "battle/entity/entity_actuator.h"
#include "battle/entity/entity_repos.h"
#include "battle/flow/battle_records.h"
#include "battle/hud/battle_main_ui_proxy.h"
#include "engine/core/random.h"
#include "framework/kit/cs_inst_pool.h"
#include "system/sound/sound_actuator.h"

namespace DiroDA {
namespace {

using View = SandTableUIContextBridge;

// Both the size of LinkDict and the number of blocks at which IsFull reports a full row.
constexpr size_t Places = static_cast<size_t>(SandTableBlockPos::Max);
// In the order of BlockColor, which is not that of the docks.
constexpr std::array DockOfColor{EntryDockPosTag::eSL_Red, EntryDockPosTag::eSR_Blue, EntryDockPosTag::eSL_Green,
                                 EntryDockPosTag::eSR_Yellow};

struct Board {
    std::map<EntryDockPosTag, BattleGauge> UnitGauges;
    std::vector<SandTableBlockPtr> Blocks;
    std::vector<SandTableBlockLinkPtr> LinkList;
    // The link at each position.
    std::array<SandTableBlockLinkPtr, Places> LinkDict;
};

Board& TheBoard() {
    static Board board;
    return board;
}

SandTableBlockLinkPtr& LinkAt(SandTableBlockPos pos) {
    // A position of Max or beyond makes at() throw instead of reading past the array.
    return TheBoard().LinkDict.at(static_cast<size_t>(pos));
}

void ClearLinks() {
    Board& board = TheBoard();
    for (const SandTableBlockLinkPtr& link : board.LinkList) {
        link->Clear();
        PureCsClassInstPoolWidget::RefundCsInst(link);
    }
    board.LinkList.clear();
    // LinkDict shares its pointers with LinkList, so both are emptied; otherwise a position would
    // still lead to a link that the pool may hand out again.
    board.LinkDict.fill(nullptr);
}

// Greedily from the left: five of a colour are a link of three and one of two.
void BuildLinks() {
    auto& links = TheBoard().LinkList;
    for (const SandTableBlockPtr& block : TheBoard().Blocks) {
        const BlockColor color = block->Color();
        // A link is closed when it is full or the colour changes. Testing the length here means
        // that Add never has to refuse a block for lack of room.
        if (links.empty() || links.back()->Count() == SandTableBlockLink::MaxLink || links.back()->LinkColor != color) {
            links.push_back(PureCsClassInstPoolWidget::AcquireCsInst<SandTableBlockLink>());
            links.back()->LinkColor = color;
        }
        links.back()->Add(block);
        // Every block of a link files the same link under its own position, so a tap on any of
        // them finds the whole.
        LinkAt(block->BlockPos) = links.back();
    }
}

void ShowLink(const SandTableBlockLink& link) {
    for (const SandTableBlockPtr& block : link.Blocks) {
        block->LinkLevel = link.Count();
        View::B2FEvent_UpdateBlockState(*block);
        // The connector belongs to the later block of each pair, so a link of three draws two and
        // a single block none.
        if (block != link.Blocks.front())
            View::B2FEvent_UpdateLinkByNext(block->BlockPos, link.LinkColor);
    }
}

// One sound at most for each rebuild, chosen by the leftmost link of two or more. A pair followed
// by a triple plays sq_link, the reverse order sq_link_2, and a row of single blocks is silent.
void PlayLinkSound() {
    const auto& links = TheBoard().LinkList;
    const auto first = std::ranges::find_if(links, [](const auto& link) { return link->Count() > 1; });
    if (first != links.end())
        SoundActuator::ReqPlayBattleSound((*first)->Count() == 2 ? BattleEventTag::sq_link : BattleEventTag::sq_link_2);
}

} // namespace

void BattleServiceSystem::Init() {
    BattleSandTableActuator::Boot();
    State = BattleServiceState::ACTIVE;
    TheBoard() = {};
    PlusOne = 0;
}

void BattleServiceSystem::Clear() {
    BattleSandTableActuator::Clear();
    BattleSandTableActuatorBridge::EndAction().Clear();
    // The use task that the lock was waiting for may have just been discarded, and a lock left
    // closed would drop the taps of the next stage.
    ReleaseUseLock();
    BattleSandTableActuator::Shut();

    TheBoard().UnitGauges.clear();
    if (!LinkList().empty())
        SetLinkState(false);
    // RemoveBlock erases from this very vector, so the loop takes the front afresh each time
    // instead of iterating.
    while (!Blocks().empty())
        RemoveBlock(Blocks().front());
    ClearLinks();
    State = BattleServiceState::IDLE;
}

// Only docks that hold a pet at this moment get a gauge. UpdateGauge warns about any other dock
// and leaves PlusOne alone.
void BattleServiceSystem::InitGauge() {
    for (const EntryDockPosTag dock : EntityConstValue::LocalAllyPetDockSet)
        if (EntityDockRoute::TryObtainEntryInst(dock))
            TheBoard().UnitGauges[dock] = {};
}

void BattleServiceSystem::UpdateGauge(EntryDockPosTag pos) {
    const auto gauge = TheBoard().UnitGauges.find(pos);
    if (gauge == TheBoard().UnitGauges.end()) {
        Log::Warning("[Error] [战场位置: {0}] [该位置无单位]", pos);
        return;
    }
    ++PlusOne;
    gauge->second.Update(1);
}

void BattleServiceSystem::GenBlockSignal() {
    engine::Random& random = engine::Random::Shared();
    // The upper bound is exclusive, so the draw is 0 to 99. With PlusOne at 30 the 30 values from
    // 0 to 29 win, and from 100 on a bonus is certain. Only a bonus sets the chance back to 0.
    const bool bonus = random.Range(0, 100) < PlusOne;
    if (bonus)
        PlusOne = 0;
    for (int blocks = bonus ? 2 : 1; blocks > 0; --blocks) {
        // The 1 is added so that eSR_Yellow can be drawn too. The cast relies on the pet docks
        // being numbered without gaps, and nothing here asks whether a pet stands at the dock
        // drawn.
        const int32_t dock =
            random.Range(ToUnderlying(EntryDockPosTag::eSL_Red), ToUnderlying(EntryDockPosTag::eSR_Yellow) + 1);
        CreateNewBlock(static_cast<EntryDockPosTag>(dock));
    }
}

void BattleServiceSystem::CreateNewBlock(EntryDockPosTag creatorPos) {
    if (!IsFull())
        BattleSandTableActuator::Add(SandTableGenerateTask::New(creatorPos));
}

bool BattleServiceSystem::TakesTaps() {
    // With no running task the cast yields null and taps pass. While a block is being generated
    // they are dropped.
    return !UseLock && !WaveLock && !dynamic_cast<SandTableGenerateTask*>(BattleSandTableActuator::RunningTask().get());
}

void BattleServiceSystem::OnBlockClick(int32_t blockId) {
    if (!TakesTaps())
        return;
    const SandTableBlockPtr block = GetBlock(blockId);
    if (!block) {
        Log::Error("[Error]");
        return;
    }
    BattleSandTableActuator::Add(SandTableUseTask::New(block));
    // Closed as soon as the task is queued, so a second quick tap cannot queue the same block
    // again. An unknown id returns earlier and leaves the lock open.
    LockUse();
}

void BattleServiceSystem::SetLinkState(bool state) {
    View::B2FEvent_SetLinkState(state);
}

void BattleServiceSystem::DoWaveShow() {
    BattleMainUiProxy::NotifyNextWave();
}

const std::vector<SandTableBlockPtr>& BattleServiceSystem::Blocks() {
    return TheBoard().Blocks;
}

const std::vector<SandTableBlockLinkPtr>& BattleServiceSystem::LinkList() {
    return TheBoard().LinkList;
}

bool BattleServiceSystem::IsFull() {
    return Blocks().size() == Places;
}

SandTableBlockPos BattleServiceSystem::GetLastSandTableBlockPos() {
    // Positions count from 0 without gaps, so three blocks fill 0 to 2 and the next goes to 3. For
    // a full row the result is Max, which is no place.
    return static_cast<SandTableBlockPos>(Blocks().size());
}

SandTableBlockPtr BattleServiceSystem::GetBlock(int32_t blockId) {
    const auto found = std::ranges::find(Blocks(), blockId, &SandTableBlock::BlockId);
    return found == Blocks().end() ? nullptr : *found;
}

int32_t BattleServiceSystem::NewBlockId() {
    // Starts over before the increment could overflow, so ids run from 1 to the maximum.
    if (BlockIDCounter == std::numeric_limits<int32_t>::max())
        BlockIDCounter = 0;
    return ++BlockIDCounter;
}

SandTableBlockPtr BattleServiceSystem::AppendBlock(EntryDockPosTag owner) {
    // A pooled block may carry old values. Assigning a whole new block resets every field,
    // including those not named here.
    const auto block = PureCsClassInstPoolWidget::AcquireCsInst<SandTableBlock>();
    *block = {.BlockId = NewBlockId(), .OwnerPosTag = owner, .BlockPos = GetLastSandTableBlockPos()};
    TheBoard().Blocks.push_back(block);
    return block;
}

void BattleServiceSystem::RemoveBlock(SandTableBlockPtr block) {
    // The view finds its item by BlockId, which Clear wipes, so this comes first. The parameter is
    // a copy of the pointer and keeps the block alive after the row lets go of it.
    View::DestroyItem(block->BlockId);
    std::erase(TheBoard().Blocks, block);
    block->Clear();
    PureCsClassInstPoolWidget::RefundCsInst(std::move(block));
}

// Spends the whole link that the block belongs to. The link must exist, so UpdateBlockLink has to
// have run since the block was appended. If the dock has no pet, nothing is fired but the blocks
// are spent all the same.
void BattleServiceSystem::TryUseBlock(const SandTableBlockPtr& block) {
    if (!block) {
        Log::Error("[Using null block]");
        return;
    }
    // A copy, because removing the blocks must not disturb the walk over them.
    const SandTableBlockLink link = Require(LinkAt(block->BlockPos));
    const EntryDockPosTag dock = GetEntryByColor(link.LinkColor);
    if (const auto pet = EntityDockRoute::TryObtainEntryInst(dock))
        pet->ReqFireAtkCmdSkills(GetSkillTag(link.Count()), 0, 1);
    for (const SandTableBlockPtr& spent : link.Blocks) {
        // Both effects read the block's position, so they come before it returns to the pool.
        View::PlayCastEffect(spent->BlockPos, link.Count(), link.LinkColor);
        View::PlayTrail(spent->BlockPos, dock, link.LinkColor);
        RemoveBlock(spent);
    }
    BattleSandTableActuatorBridge::EndSignal();
}

// After positions 2 and 3 of a row of five are spent, the blocks at 0, 1 and 4 become 0, 1 and 2,
// and the result is 3. Blocks that stay in place are sent to the view as well, because the count
// includes them.
int32_t BattleServiceSystem::UpdateBlockDrop() {
    int32_t count = 0;
    for (const SandTableBlockPtr& block : Blocks()) {
        const SandTableBlockPos last = std::exchange(block->BlockPos, static_cast<SandTableBlockPos>(count++));
        View::B2FEvent_MoveBlock(*block, last, block->BlockPos);
    }
    View::B2FEvent_UpdateLookAtPoint();
    return count;
}

// Rebuilds all links, since one removal can join others: red, blue, red becomes a red pair once
// the blue is spent.
void BattleServiceSystem::UpdateBlockLink() {
    ClearLinks();
    BuildLinks();
    for (const SandTableBlockLinkPtr& link : LinkList())
        ShowLink(*link);
    PlayLinkSound();
}

BlockColor BattleServiceSystem::GetColorByEntry(EntryDockPosTag pos) {
    // For a dock without a colour find returns the end, index 4, which has to equal
    // BlockColor::Max for the test below to catch it.
    const auto color = static_cast<BlockColor>(std::ranges::find(DockOfColor, pos) - DockOfColor.begin());
    if (color == BlockColor::Max)
        Log::Error("[Error] [PosTag: {0}]", pos);
    return color;
}

// The reverse lookup; Max, the colour of a cleared link, gives eBlank.
EntryDockPosTag BattleServiceSystem::GetEntryByColor(BlockColor color) {
    const auto index = static_cast<size_t>(color);
    return index < DockOfColor.size() ? DockOfColor[index] : EntryDockPosTag::eBlank;
}

ProactiveAtkCmdTag BattleServiceSystem::GetSkillTag(int32_t linkLength) {
    const bool isLink = linkLength >= 1 && linkLength <= SandTableBlockLink::MaxLink;
    // The length is cast directly, so the tags for lengths 1 to MaxLink must have those same
    // values. 0 or anything longer gives Empty.
    return isLink ? static_cast<ProactiveAtkCmdTag>(linkLength) : ProactiveAtkCmdTag::Empty;
}

} // namespace DiroDA
