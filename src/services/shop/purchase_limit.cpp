/*
 * Keeps one record per limited good, with a count and the time it was last raised. Nothing resets
 * the counts on a schedule: a reader compares the record's time with the start of the current
 * period and takes an older count as 0. The stored number is replaced at the next purchase.
 */
#include "services/shop/purchase_limit.h"

#include "services/common/live_data.h"
#include "system/time/date_time_svr.h"

namespace DiroDA::PurchaseLimit {
namespace {

constexpr int DaysInWeek = 7;

// Nothing for a rule whose count never lapses.
std::optional<DateTime> CurrentPeriodStart(ShopRefreshRule rule) {
    const DateTime today = DateTimeSvr::UtcNow().Date();
    // Counts from Monday where DayOfWeek has Sunday as 0: Wednesday, 3, gives 9 % 7 = 2, and
    // Sunday gives 6.
    const int daysSinceMonday = (today.DayOfWeek() + DaysInWeek - 1) % DaysInWeek;
    switch (rule) {
    case ShopRefreshRule::Daily:
        return today;
    case ShopRefreshRule::Weekly:
        return today.AddDays(-daysSinceMonday);
    case ShopRefreshRule::Monthly:
        return DateTime(today.Year(), today.Month(), 1);
    default:
        return std::nullopt;
    }
}

// The pointer leads into the live list, so adding a record may invalidate it.
ShopItemBuyCountRecord* FindRecord(const ShopData& good) {
    auto& records = LiveData().ShopItemBuyCountRecordSet.Value;
    const auto found = std::ranges::find(records, good.Key, &ShopItemBuyCountRecord::ShoptItem);
    return found != records.end() ? &*found : nullptr;
}

} // namespace

int TimesBought(const ShopData& good) {
    const ShopItemBuyCountRecord* record = FindRecord(good);
    if (!record)
        return 0;
    const auto periodStart = CurrentPeriodStart(good.EnumRefreshRule());
    // A record without a time mark never lapses, and one made exactly at the period's start still
    // counts.
    const bool lapsed = periodStart && record->RefreshTimeMark &&
                        DateTimeSvr::CreateDateTimeFormTimeStamp(record->RefreshTimeMark) < *periodStart;
    return lapsed ? 0 : record->BuyTimes;
}

bool IsSoldOut(const ShopData& good) {
    return IsLimited(good) && TimesBought(good) >= good.Limit;
}

void CountPurchase(const ShopData& good) {
    if (!IsLimited(good))
        return;
    // Read before the record is touched, so a lapsed count starts again at 1.
    const int timesBought = TimesBought(good);
    auto& records = LiveData().ShopItemBuyCountRecordSet;
    ShopItemBuyCountRecord* found = FindRecord(good);
    ShopItemBuyCountRecord& record = found ? *found : records.Value.emplace_back();
    record.ShoptItem = good.Key;
    // At the top of the 16-bit range the count stays at 32767 and does not wrap to a negative
    // number.
    record.BuyTimes = SaturatingCast<std::int16_t>(timesBought + 1);
    record.RefreshTimeMark = DateTimeSvr::GenUtcNowTimeStamp();
    records.MarkModSignal();
}

} // namespace DiroDA::PurchaseLimit
