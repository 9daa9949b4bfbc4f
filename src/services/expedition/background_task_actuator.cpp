#include "services/expedition/background_task_actuator.h"

#include "data/rows/economy/idle_data.h"
#include "player/login/gen_new_player_property_kit.h"
#include "player/queue/property_op_delegations.h"
#include "services/common/live_data.h"
#include "services/common/wallet.h"
#include "system/time/date_time_svr.h"

namespace DiroDA {
namespace {

constexpr int FramesBetweenChecks = 150;
constexpr int DailyDungeonTickets = 2;

PropertyDataOperationTaskDelegation& Tasks() {
    // Never destroyed: at exit the queue that it would withdraw its tasks from may already be gone.
    static auto& tasks = *new PropertyDataOperationTaskDelegation;
    return tasks;
}

// The mark is the day's last second, which has to be over too: a refill within it would set the same mark again.
bool RefillIsDue() {
    const auto& mark = LiveData().ExpeditionMissionModel.Value->RefreshTimeMark;
    return mark && DateTimeSvr::UtcNow() >= DateTimeSvr::CreateDateTimeFormTimeStamp(mark).AddSeconds(1);
}

void PropertyOpTask_ExpeditionMission_StepToNewRefreshTimePoint(LocalPlayerPropertyData& player, int, const Arg&,
                                                                const OpResultAction&, const std::string&) {
    if (!RefillIsDue())
        return;
    ExpeditionMissionData& mission = *player.ExpeditionMissionModel.Value;
    mission.RefreshTimeMark = GenNewPlayerPropertyKit::GenExpeditionMissionRefreshTimeStamp();
    mission.DailyTimesRemain = IdleData::DailyExpeditionTimes;
    player.ExpeditionMissionModel.MarkModSignal();

    Wallet wallet;
    if (const int tickets = wallet.Held(CurrencyData::GoldDungeonTicketID); tickets < DailyDungeonTickets)
        wallet.Add(CurrencyData::GoldDungeonTicketID, DailyDungeonTickets - tickets);
    wallet.Commit();
}

} // namespace

void BackgroundTaskActuator::NotifyForceImpTask() {
    if (Tasks().HasOpTaskWaitImp())
        return;
    Guard([] {
        if (RefillIsDue())
            ReqRegisterPlayerPropertyOperationTask(PropertyOpTask_ExpeditionMission_StepToNewRefreshTimePoint);
    });
}

void BackgroundTaskActuator::NotifyTryImpTask() {
    if (Time::FrameCount() % FramesBetweenChecks == 0)
        NotifyForceImpTask();
}

void BackgroundTaskActuator::ReqRegisterPlayerPropertyOperationTask(PropertyOpTask opTask, Arg opTaskArg) {
    Tasks().ReqRegisterPlayerPropertyOperationTask(std::move(opTask), std::move(opTaskArg));
}

} // namespace DiroDA
