/*
 * Runs one preloader component, held in a slot, through a first and a delayed queue of work. Start
 * replaces the component in the slot and builds both queues. OnFrame then works the front group of
 * the first queue until that queue is empty, does the same with the second, and shuts the runner
 * down a frame later. The static queries and ShutOff reach the runner through the slot, so they
 * also work when there is none.
 */
#include "game/battle_preloader.h"

#include "data/pools/go_inst_pool_widget.h"
#include "data/rows/economy/currency_data.h"
#include "framework/kit/cs_inst_pool.h"
#include "game/main_logic.h"
#include "ui/views/view_aux_tool.h"

namespace DiroDA {
namespace {

ActuatorSlot& Slot() {
    static ActuatorSlot slot;
    return slot;
}

Ref<PreLoadExecerInterface> Runner() {
    return Slot().Self.As<PreLoadExecerInterface>();
}

class BattleLevelPreLoadExecer : public PreLoadExecerInterface {
public:
    static constexpr const char* ExecerName = "BattleLevelLoadExecer";

private:
    WorkQueue CreatePreLoadWorkQueue() override { return BattleLevelPreLoadWorkCellCreator::CreateWorkQueue(); }
};

PreLoadExecerInterface::WorkGroup OneCell(std::function<void()> action) {
    return {std::make_shared<PreLoadWorkCell>(std::move(action))};
}

// Tells whether that ended the group.
bool WorkFirstGroup(PreLoadExecerInterface::WorkQueue& queue) {
    // An empty group and a null cell both count as ended. Work is called apart from this tally, so
    // a cell that is still loading does not keep the cells after it from starting in the same
    // frame.
    bool ended = true;
    for (const auto& cell : queue.front()) {
        if (cell)
            cell->Work();
        ended = ended && (!cell || cell->TaskIsEnd());
    }
    if (ended)
        queue.pop_front();
    return ended;
}

} // namespace

void PreLoadExecerInterface::Start(const engine::ComponentType& type, const char* name) {
    Slot().ShutOff();
    Slot().BootUp(type, name, {});
    PreLoadExecerInterface& runner = *Runner();
    runner.PreLoadWorkQueue = runner.CreatePreLoadWorkQueue();
    // Both queues must be in place before the test below, which reads them through the slot. If
    // both are empty the start hook is skipped and the first OnFrame shuts the runner down.
    runner.DelayLoadWorkQueue = runner.CreateDelayLoadWorkQueue();
    if (HasPreLoading() || HasDelayLoading())
        runner.OnStartPreLoading();
}

void PreLoadExecerInterface::ShutOff() {
    if (const auto runner = Runner())
        runner->OnShutOff();
    Slot().ShutOff();
}

bool PreLoadExecerInterface::HasPreLoading() {
    return Runner() && !Runner()->PreLoadWorkQueue.empty();
}

bool PreLoadExecerInterface::HasDelayLoading() {
    return Runner() && !Runner()->DelayLoadWorkQueue.empty();
}

void PreLoadExecerInterface::OnFrame() {
    if (!PreLoadWorkQueue.empty()) {
        // The hook runs once, when the last group leaves the first queue, even if the delayed
        // queue is empty. The delayed work itself begins in the next frame.
        if (WorkFirstGroup(PreLoadWorkQueue) && PreLoadWorkQueue.empty())
            OnStartDelayLoading();
    } else if (!DelayLoadWorkQueue.empty()) {
        WorkFirstGroup(DelayLoadWorkQueue);
    } else {
        ShutOff();
    }
}

void PreLoadExecerInterface::MarkProgressPercent(WorkQueue& queue) {
    WorkGroup cells;
    for (const WorkGroup& group : queue)
        cells.insert(cells.end(), group.begin(), group.end());
    // Null cells keep their place in the count. The battle's four cells get 25, 50, 75 and 100.
    for (size_t i = 0; i < cells.size(); ++i)
        if (cells[i])
            cells[i]->WorkPropress = static_cast<float>(i + 1) * 100 / static_cast<float>(cells.size());
}

PreLoadExecerInterface::WorkQueue BattleLevelPreLoadWorkCellCreator::CreateWorkQueue() {
    const std::function<void()> waitNextFrame;
    // Each cell is a group of its own, which spreads the four over four frames. In one group they
    // would all run in the same frame.
    PreLoadExecerInterface::WorkQueue queue{OneCell(waitNextFrame), OneCell(PreLoadAux::CleanContextToBattleLevel),
                                            OneCell(waitNextFrame), OneCell(PreLoadAux::SwitchToBattleStage)};
    PreLoadExecerInterface::MarkProgressPercent(queue);
    return queue;
}

PreLoadExecerInterface::WorkGroup BattleLevelPreLoadWorkCellCreator::CreateScenePreLoadWork() {
    return {std::make_shared<PreLoadSceneWorkCell>("Scene_BattleField_Basal")};
}

void PreLoadAux::StartBattleLevelLoading() {
    PreLoadExecerInterface::StartLoading<BattleLevelPreLoadExecer>();
}

void PreLoadAux::CleanContextToBattleLevel() {
    // The pools are emptied before DoGC, as objects that a pool still holds would count as in use.
    EngineGoInstPoolWidget::ReqTryDisposeGoInstPool();
    PureCsClassInstPoolWidget::Erase();
    MainLogicActuatorCommonAction::DoGC();
}

void PreLoadAux::SwitchToBattleStage() {
    GameMainLogicNodeSwitchDeclare::SwitchLogicNodeToBattleStage();
}

void PreLoadAux::OpenBattleSettleUi() {
    UiViewAuxTool::OpenNormalUIView_BattleSettleView(std::vector<CurrencyDataInfo>());
}

} // namespace DiroDA
