/*
 * Takes a cell from waiting through loading to its end, with the load and the test for the end
 * left to each kind of cell.
 */
#include "game/preload_cells.h"

#include "data/assets/scene_loader.h"

namespace DiroDA {

void PreLoadWorkCellBase::Work() {
    if (stage_ == WorkStageTag::WaitOp) {
        stage_ = WorkStageTag::LoadTaskImping;
        OnDoLoad();
        stage_ = WorkStageTag::DoMonitorTaskEndSignal;
    }
    // The first call gets past this too, so a plain cell loads and ends in one tick. A cell that
    // has ended returns here, and OnEndLoad is not run twice.
    if (stage_ != WorkStageTag::DoMonitorTaskEndSignal)
        return;
    OnDoMonitorLoadEnd();
    if (TaskIsEnd())
        OnEndLoad();
}

void PreLoadWorkCell::OnDoLoad() {
    if (DoLoadAction)
        Guard(DoLoadAction);
}

void PreLoadSceneWorkCell::OnDoLoad() {
    AaLoadSceneTaskActuator::ReqLoadSceneAsync(SceneTag);
}

void PreLoadSceneWorkCell::OnDoMonitorLoadEnd() {
    if (AaLoadSceneTaskActuator::TaskTag() != LoadSceneTaskTag::Loading)
        MarkTaskEndTag();
}

} // namespace DiroDA
