/*
 * Moves the wall clock by hand and checks what opens, lapses or pays out in the daily sign-in, the
 * daily refill, the expedition mission and the shop's purchase limits. A test sets the time, runs
 * operations through the queue, then reads the stored save or builds a new view for that moment.
 * Many put a restart between the two, which shows that the outcome rests on marks kept in the save
 * and not on memory. The clock has to be set before the view or operation that is to see it. The
 * last test begins with a clock far ahead and then sets it back.
 */
#include "all_services.h"

#include "engine/device/wall_clock.h"

namespace services_test {
namespace {

using engine::WallClock::Set;
using testing::ElementsAre;

using enum DaySignState;

// The view is held in the loop's init statement because the loop runs over one of its members,
// which must stay alive until the end.
std::vector<DaySignState> SignStates() {
    std::vector<DaySignState> states;
    for (const auto view = View<DaySignUiViewService>(); const SignDayInfo& day : view->SignDayInfoSet)
        states.push_back(day.SignState);
    return states;
}

TEST(DaySign, OneDayOpensAtEachUtcMidnightAlsoAfterARestart) {
    Start();
    // The last second of the day, so the step to midnight further down is a single second.
    Set({2027, 1, 4, 23, 59, 59});
    EXPECT_THAT(SignStates(), ElementsAre(SignIsOpen, Locked, Locked));
    const auto second = Make<DaySignOperationService>();
    // Both are queued for one open day. The first takes it, so the second must fail, and naming
    // the locked Day3 in the first does not open Day3.
    RunTogether({Make<DaySignOperationService>(SignDayTag::Day3), second});
    EXPECT_TRUE(second->OpIsFail());
    EXPECT_EQ(StoredAmount(Diamonds), 20000);
    EXPECT_EQ(Stored("NewbieLogin/Day3"), 0);

    Restart();
    EXPECT_FALSE(DaySignUiViewService::Show());
    EXPECT_TRUE(ChangesNothing(Make<DaySignOperationService>()));
    Set({2027, 1, 5});
    EXPECT_THAT(SignStates(), ElementsAre(SignIsFinished, SignIsOpen, Locked));
    EXPECT_EQ(RunOperation<DaySignOperationService>()->OpResult->at(0).Amount, "5");
    EXPECT_EQ(StoredDocument().At("OwnPets").Items().size(), 5u);

    // Weeks later just the one remaining day is open, and signing it ends the offer for good.
    Set({2027, 3, 1});
    EXPECT_TRUE(DaySignUiViewService::Show());
    RunOperation<DaySignOperationService>();
    EXPECT_EQ(StoredAmount(900500010), 5);
    Set({2027, 3, 2});
    EXPECT_FALSE(DaySignUiViewService::Show());
    // The stage given here replaces the helper's default: with no day left, the operation is
    // expected to stay at OpOnImp.
    EXPECT_TRUE(ChangesNothing(Make<DaySignOperationService>(), BusinessOpStageTag::OpOnImp));
}

// The check is forced twice before the queue runs, so every use also covers two requests for the
// same day.
void CheckRefill() {
    BackgroundTaskActuator::NotifyForceImpTask();
    BackgroundTaskActuator::NotifyForceImpTask();
    RunUntilIdle();
}

TEST(DailyRefill, ComesOncePerUtcDayAndNeverLowersTickets) {
    Start([](auto& player) { player.ExpeditionMissionModel.Value->DailyTimesRemain = 0; });
    SetHeld(DungeonTickets, 0);
    // Half a second before midnight still belongs to the old day, so nothing is refilled and the
    // mission cannot set out.
    Set({2027, 1, 4, 23, 59, 59, 500});
    CheckRefill();
    EXPECT_EQ(StoredAmount(DungeonTickets), 0);
    EXPECT_TRUE(ChangesNothing(Make<ExpeditionMissionSetOutOpService>()));

    Restart();
    Set({2027, 1, 5});
    CheckRefill();
    EXPECT_EQ(StoredAmount(DungeonTickets), 2);
    EXPECT_EQ(Stored("ExpeditionMissionModel/DailyTimesRemain"), 3);

    // One ticket was spent after today's refill. Neither a restart nor a further check on the same
    // day may bring it back.
    SetHeld(DungeonTickets, 1);
    Restart();
    Set({2027, 1, 5, 23, 59, 59});
    CheckRefill();
    EXPECT_EQ(StoredAmount(DungeonTickets), 1);
    Set({2027, 1, 6});
    CheckRefill();
    EXPECT_EQ(StoredAmount(DungeonTickets), 2) << "topped up, not added to";

    // Nine is above the refill amount of 2, so a refill that simply assigned 2 would lower it.
    SetHeld(DungeonTickets, 9);
    Set({2027, 1, 20, 8});
    // Uses the ordinary request over many frames instead of the forced one.
    for (int frame = 0; frame < 150; ++frame) {
        BackgroundTaskActuator::NotifyTryImpTask();
        RunFrames();
    }
    RunUntilIdle();
    // The moved mark proves that the refill did run, so the 9 tickets were kept by it and not
    // merely left alone.
    EXPECT_EQ(Stored("ExpeditionMissionModel/RefreshTimeMark/DayMark"), 20);
    EXPECT_EQ(StoredAmount(DungeonTickets), 9);
}

TEST(DailyRefill, AMissingMarkIsNeverDue) {
    Start();
    ChangePlayer([](auto& player) { player.ExpeditionMissionModel.Value->RefreshTimeMark.reset(); });
    BackgroundTaskActuator::NotifyForceImpTask();
    // Asked before any frame runs, since a queued refill would still be waiting now and could be
    // finished later.
    EXPECT_TRUE(LocalPlayerPropertyDataWidget::PropertyTaskActuatorIsIdle());
}

TEST(ExpeditionMission, RunsThreeHoursAcrossMidnightAndARestartAndPaysOnce) {
    Start();
    // Three hours from 22:30 end at 01:30 on the next day.
    Set({2027, 1, 4, 22, 30});
    const auto secondStart = Make<ExpeditionMissionSetOutOpService>();
    RunTogether({Make<ExpeditionMissionSetOutOpService>(), secondStart});
    EXPECT_TRUE(secondStart->OpIsFail());
    EXPECT_EQ(Stored("ExpeditionMissionModel/DailyTimesRemain"), 2);

    Set({2027, 1, 5});
    Restart();
    CheckRefill();
    const auto view = View<ExpeditionMissionViewService>();
    // At midnight 90 of the 180 minutes are left, hence 01:30:00 and a share of 0.5.
    EXPECT_EQ(view->QueryMissionRemainTimeText(), "01:30:00");
    EXPECT_FLOAT_EQ(view->MissionPercent(), 0.5f);

    Set({2027, 1, 5, 1, 29, 59});
    EXPECT_TRUE(ChangesNothing(Make<ExpeditionMissionCompleteSubmitOpService>()));
    // The step passed in is a tenth of a second although the clock has moved by almost 90 minutes,
    // so the remaining time must come from the clock and not from summed steps.
    view->NotifyUpdate(0.1f);
    EXPECT_EQ(view->QueryMissionRemainTimeText(), "00:00:01") << "the countdown catches up after a pause";
    EXPECT_FALSE(view->HasModifySignal());
    Set({2027, 1, 5, 1, 30});
    view->NotifyUpdate(0.1f);
    // The view asks to be rebuilt when the time runs out, not at each tick of the countdown.
    EXPECT_TRUE(view->HasModifySignal());
    EXPECT_EQ(View<ExpeditionMissionViewService>()->QueryMissionState(), MissionStateTag::MissionComplete);

    const auto first = Make<ExpeditionMissionCompleteSubmitOpService>();
    const auto second = Make<ExpeditionMissionCompleteSubmitOpService>();
    RunTogether({first, second});
    EXPECT_TRUE(second->OpIsFail());
    // The pay is rolled within a tenth of 100000 either way, so the test takes a range and then
    // compares the reported amounts with the stored ones.
    EXPECT_THAT(StoredAmount(Gold), testing::AllOf(testing::Ge(90000), testing::Le(110000)));
    EXPECT_EQ(first->OpResult->at(0).Amount, ToText(StoredAmount(Gold)));
    EXPECT_EQ(first->OpResult->at(1).Amount, ToText(StoredAmount(Diamonds)));
    EXPECT_EQ(Stored("ExpeditionMissionModel/MissionIsOpen"), 0);
}

TEST(ExpeditionMission, AdvertsTakeAnHourEachAndADoubleSkipIsPaidOnce) {
    Start();
    SetHeld(Diamonds, 10000);
    RunOperation<ExpeditionMissionSetOutOpService>();
    RunTogether({Make<ExpeditionMissionFreeAdsSuccessOpService>(), Make<ExpeditionMissionFreeAdsSuccessOpService>()});
    // Three hours less one for each of the two adverts leaves one, so the end falls in the hour
    // after the start.
    EXPECT_EQ(Stored("ExpeditionMissionModel/MissionEndTimeStamp/HourMark"), 11);
    RunTogether({Make<ExpeditionMissionSkipOpService>(), Make<ExpeditionMissionSkipOpService>()});
    // Two skips were queued and 10000 was held, enough to pay twice. Exactly one price of 5000 is
    // gone.
    EXPECT_EQ(StoredAmount(Diamonds), 5000);
    EXPECT_EQ(View<ExpeditionMissionViewService>()->QueryMissionState(), MissionStateTag::MissionComplete);
}

// The page is the hundreds of the id: 206 lies on page 2. The entry is returned as a copy, so it
// outlives the view, but the good must exist on that page.
ShopItemModel OnPage(int shopId) {
    return *View<ShopItemPresentService>({1, shopId / 100})->TryGetEntry(shopId);
}

TEST(ShopLimits, LapseWithTheirUtcPeriodAlsoAfterARestart) {
    struct Case {
        int good;
        DateTime bought;
        // The first moment at which the count no longer holds. One second earlier it still does.
        DateTime lapses;
    };
    constexpr int lifetimeGood = 206;
    // The cases run in order of time, so the clock moves forward throughout. The Sunday purchase
    // lapses after twelve hours, the Monday one after a full week.
    const Case cases[] = {
        {101, {2027, 1, 4}, {2027, 1, 5}},
        {103, {2027, 1, 11}, {2027, 1, 18}},     // bought on a Monday
        {104, {2027, 1, 24, 12}, {2027, 1, 25}}, // bought on a Sunday
        {107, {2027, 12, 1}, {2028, 1, 1}},
    };
    Start();
    Grant(Diamonds, 100000);
    // Bought before the cases, which makes it the first count in the record and good 101 the
    // second. The at(1) below depends on this order.
    RunOperation<BuyShopItemOperationService>(Good(lifetimeGood));
    for (const auto& [good, bought, lapses] : cases) {
        SCOPED_TRACE(good);
        Set(bought);
        const int limit = ShopData::RequireData(good).Limit;
        std::vector<Operation> purchases;
        // Runs to limit inclusive, which queues one purchase more than allowed, so exactly one has
        // to fail.
        for (int i = 0; i <= limit; ++i)
            purchases.push_back(Make<BuyShopItemOperationService>(Good(good)));
        RunTogether(purchases);
        EXPECT_EQ(std::ranges::count_if(purchases, &BusinessOperationServiceStub::OpIsSuccess), limit);

        Set(lapses.AddSeconds(-1));
        Restart();
        EXPECT_EQ(OnPage(good).ShopItemScheme, ShopItemMainScheme::SoldOutScheme);
        EXPECT_TRUE(ChangesNothing(Make<BuyShopItemOperationService>(Good(good))));
        Set(lapses);
        EXPECT_EQ(OnPage(good).AlreadyBought, 0);
        EXPECT_TRUE(RunOperation<BuyShopItemOperationService>(Good(good))->OpIsSuccess());
        EXPECT_EQ(OnPage(good).AlreadyBought, 1);
    }
    // By now the clock stands in 2028, and a day, a week, a month and a year have all turned since
    // the purchase.
    EXPECT_TRUE(ChangesNothing(Make<BuyShopItemOperationService>(Good(lifetimeGood))));
    ChangePlayer([](auto& player) { player.ShopItemBuyCountRecordSet.Value.at(1).RefreshTimeMark.reset(); });
    EXPECT_EQ(OnPage(101).AlreadyBought, 1) << "a count without a stamp never lapses";
}

TEST(ClockAhead, ShutsNothingForLongerThanADayAndRefillsNothing) {
    constexpr int dailyGood = 101;
    // Uses up whatever a day offers, so that anything available afterwards must have been given
    // anew. A failed purchase leaves the lambda through ASSERT_TRUE, which also keeps the loop
    // from running forever.
    const auto useTheDay = [] {
        CheckRefill();
        RunTogether({Make<ExpeditionMissionSetOutOpService>(), Make<DaySignOperationService>()});
        while (OnPage(dailyGood).ShopItemScheme != ShopItemMainScheme::SoldOutScheme)
            ASSERT_TRUE(RunOperation<BuyShopItemOperationService>(Good(dailyGood))->OpIsSuccess());
        SetHeld(DungeonTickets, 0);
    };
    // The clock is set before the restart, so the save is loaded at the new time. The queue then
    // finishes whatever the login has started.
    const auto logIn = [](DateTime now) {
        Set(now);
        Restart();
        RunUntilIdle();
    };
    Start();
    Grant(Diamonds, 100000);
    Set(DateTime(2027, 1, 4, 10).AddDays(400));
    useTheDay();

    logIn({2027, 1, 4, 10});
    const ExpeditionMissionData& mission = *Player().ExpeditionMissionModel.Value;
    // The refill mark lay 400 days ahead and is pulled back to the last second of today, so the
    // next refill is due at midnight.
    EXPECT_EQ(DateTimeSvr::CreateDateTimeFormTimeStamp(mission.RefreshTimeMark), DateTime(2027, 1, 4, 23, 59, 59));
    // The mission's end is pulled back as well, to a full run from now. It therefore ends at 13:00
    // and is complete by the next login.
    EXPECT_EQ(View<ExpeditionMissionViewService>()->QueryMissionRemainTimeText(), "03:00:00");
    CheckRefill();
    // One of the three daily starts was used under the wrong clock, and setting the clock back
    // does not return it.
    EXPECT_EQ(ExpeditionViewService::RemainTimePair().first, 2);
    EXPECT_EQ(Held(DungeonTickets), 0);
    EXPECT_THAT(SignStates(), ElementsAre(SignIsFinished, Locked, Locked));
    EXPECT_EQ(OnPage(dailyGood).ShopItemScheme, ShopItemMainScheme::SoldOutScheme);

    // Although nothing was changed in between.
    logIn({2027, 1, 5});
    CheckRefill();
    EXPECT_EQ(ExpeditionViewService::RemainTimePair().first, 3);
    EXPECT_EQ(Held(DungeonTickets), 2);
    EXPECT_EQ(View<ExpeditionMissionViewService>()->QueryMissionState(), MissionStateTag::MissionComplete);
    EXPECT_THAT(SignStates(), ElementsAre(SignIsFinished, SignIsOpen, Locked));
    EXPECT_EQ(OnPage(dailyGood).AlreadyBought, 0);

    // The finished mission is handed in first, because useTheDay wants to set out again.
    RunOperation<ExpeditionMissionCompleteSubmitOpService>();
    useTheDay();
    const std::string stored = StoredText();
    logIn({2027, 1, 5, 1});
    EXPECT_EQ(StoredText(), stored) << "marks that do not lie ahead stay";
}

} // namespace
} // namespace services_test
