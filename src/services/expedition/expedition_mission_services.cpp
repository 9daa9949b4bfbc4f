/*
 * Takes a mission from none to under way, to complete and back to none. Completion is not stored:
 * MissionState works it out from the open flag, the end stamp and the UTC clock, so a mission ends
 * without anything being written. The operations change the stamp and the flag in the live data
 * and raise its modify signal. The view copies state and end time when it is built and counts down
 * from them in between.
 */
#include "services/expedition/expedition_mission_services.h"

#include "services/common/live_data.h"
#include "services/common/wallet.h"
#include "services/expedition/expedition_yield.h"
#include "system/time/date_time_svr.h"
#include "ui/text/text_service.h"

namespace DiroDA {
namespace {

// Three hours give 10800 seconds.
constexpr float MissionSeconds = IdleData::LastedHour * DateTimeSvr::HourSeconds;
constexpr int HoursSavedPerAdvert = 1;

ExpeditionMissionData& Mission() {
    return *LiveData().ExpeditionMissionModel.Value;
}

// Now, for a missing stamp.
DateTime MissionEnd() {
    return DateTimeSvr::CreateDateTimeFormTimeStamp(Mission().MissionEndTimeStamp);
}

float SecondsUntil(DateTime end) {
    return static_cast<float>(DateTimeSvr::DiffSeconds(DateTimeSvr::UtcNow(), end));
}

MissionStateTag MissionState() {
    // The flag has to be tested first: a missing stamp reads as now, which would otherwise pass
    // for a complete mission.
    if (Mission().MissionIsOpen == 0)
        return MissionStateTag::NoMission;
    return SecondsUntil(MissionEnd()) > 0 ? MissionStateTag::MissionOnProgress : MissionStateTag::MissionComplete;
}

void SetMissionEnd(DateTime end) {
    Mission().MissionEndTimeStamp = DateTimeSvr::CreateTimeStampFromDateTime(end);
    LiveData().ExpeditionMissionModel.MarkModSignal();
}

} // namespace

ExpeditionMissionViewService::ExpeditionMissionViewService() {
    ReqMonitorProperty({PlayerPropertyToken::ExpeditionMissionModel});
}

float ExpeditionMissionViewService::MissionPercent() const {
    // With 2700 of 10800 seconds left this gives 0.75. Without a mission the time left is 0, so it
    // gives 1, as for a complete one.
    return engine::Clamp01(1 - MissionCompleteTimeRemain / MissionSeconds);
}

std::string ExpeditionMissionViewService::QueryMissionRemainTimeText() const {
    // The time left can fall below zero once the end has passed; the text stops at zero.
    const auto time = UiTokenTextSvr::GenTimeText(std::max(MissionCompleteTimeRemain, 0.0f));
    return Format("{0}:{1}:{2}", time.hours, time.minutes, time.seconds);
}

int ExpeditionMissionViewService::QuerySkipMissionCost() {
    return ExpeditionMissionSkipOpService::SkipPrice;
}

bool ExpeditionMissionViewService::SkipCurrencyIsEnough() {
    return Wallet().Covers(CurrencyData::DiamondID, QuerySkipMissionCost());
}

bool ExpeditionMissionViewService::MissionIsUnderWay() {
    return MissionState() == MissionStateTag::MissionOnProgress;
}

void ExpeditionMissionViewService::OnReqBuildDataViewModel() {
    // Has to come first, since the time left is chosen by the state this sets.
    MarkData(MissionState());
    end_ = MissionEnd();
    MissionCompleteTimeRemain = SoloData == MissionStateTag::NoMission ? 0 : SecondsUntil(end_);
}

void ExpeditionMissionViewService::OnUpdate(float deltaTime) {
    if (SoloData != MissionStateTag::MissionOnProgress)
        return;
    // Frames stop while the game is minimised or the machine sleeps, and the mission does not.
    MissionCompleteTimeRemain = std::min(MissionCompleteTimeRemain - deltaTime, SecondsUntil(end_));
    if (MissionCompleteTimeRemain <= 0)
        MarkModifySignal();
}

void ExpeditionMissionSetOutOpService::OnImpBusinessOperation() {
    ExpeditionMissionData& mission = Mission();
    // A complete mission keeps its flag until it is collected, so it blocks a new one just as a
    // running one does.
    if (mission.MissionIsOpen >= 1 || mission.DailyTimesRemain <= 0)
        return MarkOpFail();

    SetMissionEnd(DateTimeSvr::UtcNow().AddHours(IdleData::LastedHour));
    mission.MissionIsOpen = 1;
    --mission.DailyTimesRemain;
    MarkOpSuccess();
}

void ExpeditionMissionSkipOpService::OnImpBusinessOperation() {
    Wallet wallet;
    // The state is tested first, so nothing is paid when there is no time to skip.
    if (MissionState() != MissionStateTag::MissionOnProgress || !wallet.TryPay(CurrencyData::DiamondID, SkipPrice))
        return MarkOpFail();

    wallet.Commit();
    // An end of now leaves no time, so the mission counts as complete. The rewards still wait for
    // the submit operation.
    SetMissionEnd(DateTimeSvr::UtcNow());
    MarkOpSuccess();
}

void ExpeditionMissionFreeAdsSuccessOpService::OnImpBusinessOperation() {
    // Counts back from the planned end, not from now. With 150 minutes left, 90 remain; with 40
    // left, the end falls 20 minutes into the past and the mission is complete.
    SetMissionEnd(MissionEnd().AddHours(-HoursSavedPerAdvert));
    MarkOpSuccess();
}

void ExpeditionMissionCompleteSubmitOpService::OnImpBusinessOperation() {
    if (MissionState() != MissionStateTag::MissionComplete)
        return MarkOpFail();

    Wallet wallet;
    MarkOpResult(wallet.Grant(ExpeditionYield(*LiveData().ExpeditionCultivateModel.Value).Roll()));
    wallet.Commit();
    // With the flag cleared as well, the state is NoMission again and a second submit fails. The
    // daily start spent at the outset is not given back.
    Mission().MissionEndTimeStamp.reset();
    Mission().MissionIsOpen = 0;
    LiveData().ExpeditionMissionModel.MarkModSignal();
    MarkOpSuccess();
}

} // namespace DiroDA
