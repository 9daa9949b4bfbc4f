// What the pop-ups over the home have in common, and moments of theirs that a journey cannot bring about.
#include "data/rows/character_data.h"
#include "engine/scene/scene.h"
#include "engine/ui/event_system.h"
#include "game/screen_registry.h"
#include "player/assistants/pet_data_ext.h"
#include "publisher/ads_actuator.h"
#include "publisher/payment_actuator.h"
#include "publisher/sdk/publisher_sdk.h"
#include "screens/features/rewards/gained_items_screen.h"
#include "support/player_test.h"
#include "support/ui_fixture.h"
#include "ui/views/view_adapter.h"
#include "ui/views/view_aux_tool.h"

#include <gmock/gmock.h>

namespace DiroDA {
namespace {

using engine::Scene;
using support::Player;
using support::RunUntilIdle;
using support::TapNode;
using testing::ElementsAre;

// Answers nothing by itself.
struct RecordingSdk : PublisherSdk {
    // Says that a video is ready but never finishes one, and notes a payment without answering it,
    // so a purchase stays open until a test fires the result.
    void InitializeSdk() override {}
    void autoLoadAd() override {}
    bool HasRewardedVideo() const override { return true; }
    void ShowRewardedVideoAd() override {}
    void InternalPay(const std::string& productId, const std::string&, const std::string&,
                     const std::string&) override {
        calls.push_back("pay " + productId);
    }
    // Makes one entry of an event and its labels, such as "WipeOutDungeon Difficulty=1 Amount=2".
    void CustomEvent(const std::string& name, const EventLabels& labels) override {
        calls.push_back(name);
        for (const auto& [label, value] : labels)
            calls.back() += Format(" {0}={1}", label, value);
    }

    std::vector<std::string> calls;
};

class PopUps : public testing::Test {
protected:
    // The SDK is replaced before the actuators start, and the hub opens last, when the screens are
    // registered.
    PopUps() {
        support::LogIn();
        VuraruDuzuruAndroid::ReplaceSdk(sdk);
        VeltroAdsOpServiceActuator::BootUp();
        VeltroPaymentOpServiceActuator::ReqMonitorVeltroPaymentSignal();
        UiViewCreatorRegisterKit_Game::RegisterUiViewCreator();
        hub = Open("HomeMainUiV2");
    }

    // Gives the view half a second to finish opening, so that taps and raycasts meet it in its
    // final place.
    static UIManager::View Open(const std::string& name, const UiArgs& args = {}) {
        const auto view = UIManager::OpenNormalUIView(name, args);
        support::RunSeconds(0.5f);
        return view;
    }

    // Without letting a frame pass, and whether or not a tap could reach it.
    static void Click(UIManager::View view, std::string_view name) {
        // The result of the search is used unchecked, so the name must exist below this view.
        view->ViewRoot()->FindDescendant(name)->GetComponent<engine::Button>()->onClick.Invoke();
    }

    static bool GainsAreShown() { return UIViewContext_CommonGainItemSetUi::UiBridge() != nullptr; }

    support::UiFixture ui{"{}"};
    std::shared_ptr<RecordingSdk> sdk = std::make_shared<RecordingSdk>();
    UIManager::View hub;
};

TEST_F(PopUps, NoTapReachesWhatLiesUnderOne) {
    // The same arguments go to all the views in the list.
    const UiArgs pet{Arg(Player().OwnPets.Value.front().PetInstanceId)};
    for (const std::string name :
         {"AnnouncementUi", "CommonGainItemSetUi", "DaySignUi", "DungeonDetailUi", "EnterBattleDebugView",
          "EquipDetailsUi", "ExpeditionMainView", "FirstChargeUi", "GachaPoolIntroduction", "GachaRewardShowUi",
          "HelpUi", "PetDetailView", "ShopItemPurchaseOpView"}) {
        const auto view = Open(name, pet);
        int missed = 0;
        for (const float x : {2, 120, 360, 600, 718}) {
            for (const float y : {2, 60, 300, 640, 980, 1220, 1278}) {
                // Probes a grid of 5 by 7 points that reaches close to the edges. A point counts
                // as missed if nothing is hit there or if the hit belongs to another view, such as
                // the hub below.
                const auto hit = engine::EventSystem::Raycast({x, y});
                missed += !hit || hit->GetComponentInParent<UIViewContextAdapter>() != view;
            }
        }
        EXPECT_EQ(missed, 0) << name;
        // Closed before the next one opens, so that no earlier pop-up can catch its taps.
        UIManager::CloseTgtNormalUIView(view);
    }
}

// These buttons lie on tabs that have not been opened and so have nothing chosen to act on.
// Clicking them must neither put a view above the hub nor send an event or a payment.
TEST_F(PopUps, ATabThatWasNeverShownOpensNone) {
    for (const auto button : {"OCX_Gacha_BtnChanceTips", "OCX_Gacha_BTNFreeAds", "WidgetCtl_TeamSelectClickArea",
                              "WidgetCtl_BTNAddEquip", "WidgetCtl_EquipmentSample", "OCX_Dungeon_Protype_Gold"})
        Click(hub, button);
    EXPECT_TRUE(UIManager::NormalUIViewIsStackTop(hub));
    EXPECT_THAT(sdk->calls, testing::IsEmpty());
}

TEST_F(PopUps, ClosingTheSignInCancelsTheSignButNotItsEvent) {
    const std::string before = support::StoredArchive();
    const auto view = Open("DaySignUi");
    Click(view, "WidgetCtlLayer1_BtnClickArea");
    // No frame passes between the two clicks, so the sign is still waiting when the view closes
    // and is dropped. Its event went out with the click and stays.
    Click(view, "OCX_CloseBtn");
    RunUntilIdle();
    EXPECT_EQ(support::StoredArchive(), before);
    EXPECT_FALSE(GainsAreShown());
    EXPECT_THAT(sdk->calls, ElementsAre("SignDay1"));
}

TEST_F(PopUps, AnOfferThatIsPaidAfterItWasClosedIsStillGranted) {
    Open("FirstChargeUi");
    TapNode("OCX_BtnBuy");
    TapNode("OCX_CloseBtn");
    support::RunSeconds(1);
    // Unordered, because it does not matter whether the payment or the event goes out first.
    EXPECT_THAT(sdk->calls, testing::UnorderedElementsAre("pay viv.idorore.riraruvu.diro.001", "FirstCharge"));

    // The screen that asked is gone by now. The purchase must still be granted and the gains
    // shown.
    VuraruDuzuruManger::Instance().MOnPayResultEvent.Invoke(VuraruDuzuruManger::PaidState);
    support::RunSeconds(1);
    EXPECT_EQ(Player().FirstCharge.Value, 1);
    EXPECT_TRUE(GainsAreShown());
}

TEST_F(PopUps, DrawsAndSweepsPostTheirEventsAndDrawingAgainNone) {
    support::Grant(CurrencyData::PetTicketID, 21);
    support::Grant(CurrencyData::GoldDungeonTicketID, 2);
    TapNode("OCX_BTNGachaOff");
    Click(hub, "OCX_Gacha_BTN1TIme");
    // Follows the single draw without a frame between them; both clicks post their event.
    Click(hub, "OCX_Gacha_BTN10TImes");
    support::RunSeconds(1);
    // Taken after the first draws have settled. The repeat from the result screen has to spend
    // tickets, yet the list below holds no further draw event for it.
    const auto tickets = support::Held(CurrencyData::PetTicketID);
    TapNode("OCX_BTN_10Times");
    RunUntilIdle();
    EXPECT_LT(support::Held(CurrencyData::PetTicketID), tickets);
    Click(hub, "OCX_Gacha_BTNFreeAds");

    const auto dungeon = Open("DungeonDetailUi");
    // Raises the number of sweeps, which the event then reports as Amount=2.
    Click(dungeon, "OCX_BTN_WipeTimeAdd");
    Click(dungeon, "OCX_BTN_WipeOutConfirm");
    EXPECT_THAT(sdk->calls,
                ElementsAre("GaCha1Time", "GaCha10Time", "GaChaAds", "WipeOutDungeon Difficulty=1 Amount=2"));

    // That level has not been cleared, so the sweep is refused when it runs.
    RunUntilIdle();
    EXPECT_FALSE(GainsAreShown());
}

TEST_F(PopUps, TheBattleEditorKeepsAPetGrantedWhileItWasOpen) {
    const auto owns = [](int id) {
        return std::ranges::count(Player().OwnPets.Value, id, &PetData::PetTemplateId) > 0;
    };
    const auto kinds = CharacterData::GetAllValidData();
    // Picks the first kind that the player does not own. The result is used unchecked, so at least
    // one such kind must exist.
    const int newPet = (*std::ranges::find_if_not(kinds, owns, &CharacterData::Key))->Key;
    const auto editor = Open("EnterBattleDebugView");
    // Adds the pet behind the editor's back. If saving wrote back the pets as they were when the
    // editor opened, this one would be lost.
    support::ChangePlayer([newPet](auto& player) {
        player.OwnPets.Value.push_back(NewPet(newPet));
        player.OwnPets.MarkModSignal();
    });

    TapNode("OCX_SaveTeamInfo");
    RunUntilIdle();
    EXPECT_FALSE(UIManager::HasTgtNormalUIView(editor));
    EXPECT_TRUE(owns(newPet));
}

} // namespace
} // namespace DiroDA
