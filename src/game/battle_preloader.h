// Between the home and a battle a preloader works through a queue of groups of cells, at most one group a frame, and
// then destroys itself. The battle's queue cleans the pools between two empty frames and switches to the battle.
#pragma once

#include "framework/logic/actuator.h"
#include "game/preload_cells.h"

namespace DiroDA {

class PreLoadExecerInterface : public Component {
public:
    using WorkGroup = std::vector<std::shared_ptr<PreLoadWorkCellBase>>;
    using WorkQueue = std::deque<WorkGroup>;

    // There is one runner at most: this drops one that is still at work. Execer names itself in a constant ExecerName.
    template <class Execer>
    static void StartLoading() {
        Start(engine::ComponentTypeOf<Execer>(), Execer::ExecerName);
    }
    static void ShutOff();
    static bool HasPreLoading();
    static bool HasDelayLoading();
    static void MarkProgressPercent(WorkQueue& queue);

    void OnFrame() override;

protected:
    virtual WorkQueue CreatePreLoadWorkQueue() = 0;
    // Worked through after the first queue.
    virtual WorkQueue CreateDelayLoadWorkQueue() { return {}; }
    virtual void OnStartPreLoading() {}
    virtual void OnStartDelayLoading() {}
    virtual void OnShutOff() {}

private:
    static void Start(const engine::ComponentType& type, const char* name);

    WorkQueue PreLoadWorkQueue;
    WorkQueue DelayLoadWorkQueue;
};

struct BattleLevelPreLoadWorkCellCreator {
    static PreLoadExecerInterface::WorkQueue CreateWorkQueue();
    // For a queue that must load the field itself. The battle's does not, as it is fought in the scene of the home.
    static PreLoadExecerInterface::WorkGroup CreateScenePreLoadWork();

    // Counts how often a thing is needed, which is what a cell's LoadCount is set from.
    template <class Table>
    static void AddDataToTable(Table& table, const typename Table::key_type& key) {
        ++table[key];
    }
};

struct PreLoadAux {
    static void StartBattleLevelLoading();
    // Empties the pools and unloads unused assets.
    static void CleanContextToBattleLevel();
    static void SwitchToBattleStage();
    static void OpenBattleSettleUi();
};

} // namespace DiroDA
