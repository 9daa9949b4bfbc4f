// The sign-in of a new player's first three days. One day can be signed on each UTC date, in order, and days that are
// missed are not lost.
#pragma once

#include "player/services/business_operation_service.h"
#include "player/services/business_view_service.h"
#include "services/common/reward_list.h"

namespace DiroDA {

ENGINE_ENUM(SignDayTag, std::int32_t, Day1, Day2, Day3, MAX);
ENGINE_ENUM(DaySignState, std::int32_t, Locked, SignIsOpen, SignIsFinished);

struct SignDayInfo {
    SignDayTag DayTag = SignDayTag::Day1;
    DaySignState SignState = DaySignState::SignIsOpen;
};

class DaySignUiViewService : public BusinessSoloDataViewProviderServiceBasal<SignDayInfo, int> {
public:
    DaySignUiViewService();

    std::array<SignDayInfo, 3> SignDayInfoSet{{{SignDayTag::Day1}, {SignDayTag::Day2}, {SignDayTag::Day3}}};
    bool AllDaySignFinished = false;

    // Whether a day can be signed now, so that the screen should open by itself.
    static bool Show();

private:
    void OnReqBuildDataViewModel() override;
};

// Signs the first day that is not signed, whatever the argument.
class DaySignOperationService : public BusinessOperationServiceBasal<SignDayTag, RewardList> {
public:
    // Currency and amount, by day.
    static constexpr std::array<std::pair<int, int>, 3> Rewards{
        {{CurrencyData::DiamondID, 20000}, {900400002, 5}, {900500010, 5}}};

private:
    void OnImpBusinessOperation() override;
};

} // namespace DiroDA
