/*
 * Works out whether each of the three sign-in days is finished, open or locked, and grants the
 * reward of the next one. View and operation share the same test for a new day and the same flags
 * in the live record. Signing sets both a flag and the time, so the following day stays locked
 * until the UTC date changes.
 */
#include "services/guide/day_sign_services.h"

#include "services/common/live_data.h"
#include "services/common/wallet.h"
#include "system/time/date_time_svr.h"

namespace DiroDA {
namespace {

constexpr std::array DayFlags{&NewbieLogin::Day1, &NewbieLogin::Day2, &NewbieLogin::Day3};

// Compares calendar dates, not 24 hours: after a sign-in at 23:50 UTC the next day opens ten
// minutes later.
bool IsNewDay(const NewbieLogin& signs) {
    return DateTimeSvr::CreateDateTimeFormTimeStamp(signs.LastLogin).Date().AddDays(1) <= DateTimeSvr::UtcNow();
}

DaySignState StateOfDay(const NewbieLogin& signs, std::size_t day) {
    if (signs.*DayFlags[day] != 0)
        return DaySignState::SignIsFinished;
    const bool isNext = day == 0 || signs.*DayFlags[day - 1] != 0;
    return isNext && IsNewDay(signs) ? DaySignState::SignIsOpen : DaySignState::Locked;
}

} // namespace

DaySignUiViewService::DaySignUiViewService() {
    // The daily refill changes the holdings.
    ReqMonitorProperty({PlayerPropertyToken::NewbieLogin, PlayerPropertyToken::OwnCurrencySet});
}

// Builds a temporary service, so the answer comes from the live data and needs no open screen.
bool DaySignUiViewService::Show() {
    DaySignUiViewService service;
    service.NotifyReqBuildDataViewModel();
    return std::ranges::count(service.SignDayInfoSet, DaySignState::SignIsOpen, &SignDayInfo::SignState) > 0;
}

void DaySignUiViewService::OnReqBuildDataViewModel() {
    for (std::size_t day = 0; day < SignDayInfoSet.size(); ++day)
        SignDayInfoSet[day].SignState = StateOfDay(*LiveData().NewbieLogin.Value, day);
}

void DaySignOperationService::OnImpBusinessOperation() {
    auto& property = LiveData().NewbieLogin;
    NewbieLogin& signs = *property.Value;
    if (!IsNewDay(signs))
        return MarkOpFail();
    const auto flag = std::ranges::find_if(DayFlags, [&signs](auto day) { return signs.*day < 1; });
    if (flag == DayFlags.end())
        return;

    // The flag's position is also the index of its reward, so `DayFlags` and `Rewards` must keep
    // the same order.
    const auto [currencyId, amount] = Rewards[flag - DayFlags.begin()];
    CurrencyDataInfoGroup reward;
    reward.Add(currencyId, amount);
    Wallet wallet;
    MarkOpResult(wallet.Grant(reward));
    wallet.Commit();
    signs.*(*flag) = 1;
    signs.LastLogin = DateTimeSvr::GenUtcNowTimeStamp();
    property.MarkModSignal();
    MarkOpSuccess();
}

} // namespace DiroDA
