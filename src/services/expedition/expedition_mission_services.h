// An expedition's mission: it is set out, runs three hours by the wall clock, may be cut short with diamonds or
// adverts, and is then collected.
#pragma once

#include "engine/device/date_time.h"
#include "player/services/business_operation_service.h"
#include "player/services/business_view_service.h"
#include "services/common/reward_list.h"

namespace DiroDA {

ENGINE_ENUM(MissionStateTag, std::int32_t, NoMission, MissionOnProgress, MissionComplete);

// Its holder updates it every frame; it raises its own modify signal when the time is up.
class ExpeditionMissionViewService : public BusinessSoloDataViewProviderServiceBasal<MissionStateTag, int> {
public:
    ExpeditionMissionViewService();

    float MissionCompleteTimeRemain = 0; // seconds

    MissionStateTag QueryMissionState() const { return SoloData; }
    // From 0 to 1.
    float MissionPercent() const;
    std::string QueryMissionRemainTimeText() const;
    static int QuerySkipMissionCost();
    static bool SkipCurrencyIsEnough();
    // Asks the live data.
    static bool MissionIsUnderWay();

private:
    void OnReqBuildDataViewModel() override;
    void OnUpdate(float deltaTime) override;

    engine::DateTime end_;
};

class ExpeditionMissionSetOutOpService : public BusinessOperationServiceBasal<int, int> {
    void OnImpBusinessOperation() override;
};

// Fails unless a mission is under way.
class ExpeditionMissionSkipOpService : public BusinessOperationServiceBasal<int, int> {
public:
    static constexpr int SkipPrice = 5000; // diamonds

private:
    void OnImpBusinessOperation() override;
};

// Takes an hour off, as often as it is run.
class ExpeditionMissionFreeAdsSuccessOpService : public BusinessOperationServiceBasal<int, int> {
    void OnImpBusinessOperation() override;
};

// Fails unless a mission has come to its end.
class ExpeditionMissionCompleteSubmitOpService : public BusinessOperationServiceBasal<int, RewardList> {
    void OnImpBusinessOperation() override;
};

} // namespace DiroDA
