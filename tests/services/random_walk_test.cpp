// Every operation in random order, often twice in a frame, between jumps of the clock. The test keeps its own books of
// what may be paid out, and checks the holdings after every operation.
#include "all_services.h"

#include "data/rows/equip_data.h"
#include "engine/core/random.h"
#include "engine/device/wall_clock.h"
#include "player/archive/archive_document.h"

namespace services_test {
namespace {

// Holds the dice, the books and the checks of one walk. GoogleTest builds a new fixture for each
// seed, so nothing booked in one walk counts in the next.
class RandomWalk : public testing::TestWithParam<int> {
protected:
    // The upper end of Range is exclusive, as its use as an index in AnyKey shows, so MAX itself
    // is not drawn.
    template <class Tag>
    Tag Any() {
        return static_cast<Tag>(dice.Range(0, static_cast<int>(Tag::MAX)));
    }

    template <class Row>
    int AnyKey() {
        const auto& rows = Row::GetAllData();
        return rows[dice.Range(0, static_cast<int>(rows.size()))]->Key;
    }

    // Gives a maker, so that the same request can be queued twice.
    template <class ServiceT>
    static std::function<Operation()> Request(decltype(ServiceT::OpArg) opArg = {}) {
        return [opArg] { return Make<ServiceT>(opArg); };
    }

    // Builds all sixteen makers and then picks one, so each call rolls the dice for every entry.
    // Adding, removing or moving an entry therefore changes the whole walk that a seed gives. Many
    // requests are meant to be refused, for example for a pet that is not owned.
    std::function<Operation()> AnyRequest() {
        const EquipOpRequest piece{TeamSchemeTag::Scheme1, PetTeamInfoEx::PetDocks[dice.Range(0, 4)],
                                   AnyKey<EquipConfig>()};
        const auto pool = static_cast<GaChaPoolTag>(dice.Range(0, 2));
        const std::function<Operation()> requests[] = {
            Request<BuyShopItemOperationService>(Good(AnyKey<ShopData>())),
            Request<GaChaOperationService>(View<GachaMainUiViewService>(pool)->GenDrawRequest(Any<GaChaOpReqTag>())),
            Request<HeroEntryUpgradeOperationService>({0, Any<HeroUpgradeEntryTag>()}),
            Request<DungeonWipeOutOperationService>({DungeonSchemeTag::Gold, dice.Range(1, 4), dice.Range(1, 4)}),
            Request<DaySignOperationService>(),
            Request<QuestMissionSubmitOpService>(),
            Request<ExpeditionEntryUpgradeOpService>(Any<ExpeditionUpEntryTag>()),
            Request<ExpeditionMissionSetOutOpService>(),
            Request<ExpeditionMissionSkipOpService>(),
            Request<ExpeditionMissionFreeAdsSuccessOpService>(),
            Request<ExpeditionMissionCompleteSubmitOpService>(),
            Request<ReqEquipUpLvOperationService>(piece),
            Request<ReqEquipUpRankOperationService>(piece),
            Request<ReqMountEquipOperationService>(piece),
            Request<PetLvUpOperationService>(AnyKey<CharacterData>()),
            Request<PetStarUpOperationService>(AnyKey<CharacterData>()),
        };
        return requests[dice.Range(0, static_cast<int>(std::size(requests)))];
    }

    // The live data as text, which can be compared between operations without waiting for a save.
    static std::string LiveText() { return PlayerPropertyPackDataJsonKit::PackFrontEndPropertyData(Player()).ToJson(); }

    // Performs the operation directly on the live data, so it has to be called from inside
    // ChangePlayer. A refused operation must leave the text exactly as it was; a successful one is
    // counted and its reward booked.
    void RunAndCheck(const Operation& operation) {
        const std::string before = LiveText();
        // Read before the operation, because a successful submit can change the quest and its
        // state.
        const int questId = Player().Quest.Value->QuestId;
        const bool questWasDone = View<PlayerQuestDataViewService>()->CanSubmitQuestMission;
        operation->NotifyReqImpBusinessOperation();
        const std::string name = TypeName(Arg(operation).Type());
        for (const PlayerCurrencyStruct& held : Player().OwnCurrencySet.Value)
            EXPECT_GE(held.CurrencyAmount, 0) << name;
        if (!operation->OpIsSuccess()) {
            EXPECT_EQ(LiveText(), before) << name;
            return;
        }
        ++successes[name];
        if (Arg(operation).As<QuestMissionSubmitOpService>()) {
            EXPECT_TRUE(questWasDone);
            Book(Format("quest {0}", questId), 1);
        }
        BookDatedRewards(operation);
    }

    // Turns each success into a key that names the reward and its period, so that a repeat in the
    // same period lands on the same key and goes over the limit.
    void BookDatedRewards(const Arg& operation) {
        const DateTime today = DateTimeSvr::UtcNow().Date();
        if (operation.As<DaySignOperationService>()) {
            Book("sign on " + today.ToString(), 1);
            Book("sign", 3);
        } else if (operation.As<ExpeditionMissionSetOutOpService>()) {
            Book("set out on " + today.ToString(), 3);
        } else if (operation.As<ExpeditionMissionCompleteSubmitOpService>()) {
            // The number of missions sent out so far identifies the current one. Two payouts
            // without a new departure share a key, and the second breaks the limit of 1. The text
            // must match what TypeName gives for the service.
            Book(Format("mission {0}", successes["ExpeditionMissionSetOutOpService"]), 1);
        } else if (const auto purchase = operation.As<BuyShopItemOperationService>()) {
            const ShopData& good = *purchase->OpArg.ShopItemData;
            const std::int64_t day = today.Ticks() / TimeSpan::TicksPerDay; // day 0 was a Monday
            // Indexed by RefreshRule - 1: day, week, month, and one period that never ends. Days 6
            // and 7 are a Sunday and a Monday, and 6 / 7 = 0 but 7 / 7 = 1, so the week turns on
            // Monday. December 2026 gives 24324 and January 2027 gives 24325, so months stay apart
            // across years.
            const std::int64_t periods[] = {day, day / 7, today.Year() * 12 + today.Month(), 0};
            if (good.EnumRefreshRule() != ShopRefreshRule::NoLimit)
                Book(Format("good {0} in {1}", good.Key, periods[good.RefreshRule - 1]), good.Limit);
        }
    }

    // Counts first and compares afterwards; a new key starts at 0, so with a limit of 3 the fourth
    // payout fails.
    void Book(const std::string& reward, int limit) { EXPECT_LE(++paid[reward], limit) << reward; }

    // The walk's own generator, seeded by the test parameter, so a failing seed can be run again
    // with the same choices.
    engine::Random dice{static_cast<std::uint64_t>(GetParam())};
    std::map<std::string, int> paid;
    std::map<std::string, int> successes;
};

TEST_P(RandomWalk, NoHoldingGoesNegativeAndNothingIsPaidTwice) {
    Start([](auto& player) {
        player.NextPushStage.Value->StageMainTag = 3;
        player.NextPushStage.Value->GoldStageLevel = 2;
    });
    RunOperation<FirstChargeOperationService>();
    for (int cycle = 0; cycle < 60 && !HasFailure(); ++cycle) {
        // Usually moves less than five hours, but one time in eight up to 14999 minutes, a little
        // over ten days, so that days, weeks and months turn as well.
        engine::WallClock::Advance(TimeSpan::FromMinutes(dice.Range(0, dice.Range(0, 8) == 0 ? 15000 : 300)));
        BackgroundTaskActuator::NotifyForceImpTask();
        ChangePlayer([this](auto&) {
            for (int request = 0; request < 8; ++request) {
                const auto make = AnyRequest();
                // One or two taps, each a new service from the same argument. The clock does not
                // move between them, so a second payout falls in the same period.
                for (int taps = dice.Range(1, 3); taps > 0; --taps)
                    RunAndCheck(make());
            }
        });
        // After cycles 19, 39 and 59 the player is loaded again from the store; any difference is
        // something that was not saved or not read back.
        if (cycle % 20 == 19) {
            const std::string before = LiveText();
            Restart();
            EXPECT_EQ(LiveText(), before);
        }
    }
    // Guards against a walk that passes because everything was refused. The number has to follow
    // the entries in AnyRequest.
    EXPECT_EQ(successes.size(), 16u) << "every operation has to succeed at least once";
}

INSTANTIATE_TEST_SUITE_P(Seeds, RandomWalk, testing::Values(1, 2, 3));

} // namespace
} // namespace services_test
