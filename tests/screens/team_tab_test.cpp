// The team tab and its screens with unusual saves, an empty purse, and a save queue that is busy at the wrong moment.
#include "data/rows/character_data.h"
#include "engine/audio/audio.h"
#include "engine/device/store/key_value_store.h"
#include "engine/scene/scene.h"
#include "game/screen_registry.h"
#include "screens/home/tabs/team_tab.h"
#include "services/pets/pet_services.h"
#include "support/player_test.h"
#include "support/ui_fixture.h"
#include "ui/views/view_aux_tool.h"

#include <gmock/gmock.h>

namespace DiroDA {
namespace {

using support::ChangePlayer;
using support::RunSeconds;
using support::TapNode;

// Serves both as the template of the granted sword and as the instance id that a scheme's
// equipment slot refers to.
constexpr int WoodenSword = 401000001;

// The fixture stops at the hub and leaves the team tab closed, so that a test can change the save
// or the tables before the tab first reads them.
class TeamTab : public testing::Test {
protected:
    TeamTab() {
        support::LogIn();
        UiViewCreatorRegisterKit_Game::RegisterUiViewCreator();
        UiViewAuxTool::OpenNormalUIView_HomeMainUiV2();
        support::RunFrames();
    }

    static void OpenTab() {
        TapNode("OCX_BTNPetOff");
        RunSeconds(0.5f);
    }

    // The sword is owned but not mounted. A test that wants it on a pet must also write its id
    // into a scheme.
    static void OwnASword() {
        ChangePlayer([](auto& player) {
            EquipmentData sword;
            sword.TemplateId = WoodenSword;
            sword.Level = sword.Rank = 1;
            player.PlayerEquipmentSet.Mod({sword});
        });
    }

    // Edits the schemes in place, so the signal is given by hand, and two frames then let an open
    // tab show the new state before the caller checks it.
    static void ChangeSchemes(const std::function<void(std::vector<PetTeamInfo>&)>& edit) {
        ChangePlayer([&](auto& player) {
            edit(player.PetTeamInfoSet.Value);
            player.PetTeamInfoSet.MarkModSignal();
        });
        support::RunFrames(2);
    }

    // Widgets such as the red and yellow fields use the same tags, so the tag is looked up through
    // the proxy of one named widget. That widget must be active, since the result of the search is
    // dereferenced unchecked.
    static Ref<SceneObject> Node(std::string_view widget, std::string_view tag) {
        return engine::Scene::FindActive(widget)->GetComponent<UITokenOcxProxy>()->QueryOCX(tag);
    }
    static std::string Text(std::string_view widget, std::string_view tag) {
        return Node(widget, tag)->GetComponent<engine::RichLabel>()->text;
    }
    // The marker shows the number as the buttons count it, from 1.
    static std::string MarkedScheme() { return Text("OCX_Pet_TeamGroupSelectBG", "WidgetCtlLayer1_GroupNumSelected"); }
    // Counts from 0 as the save does, so the button Group2 belongs to Fights(1).
    static bool Fights(int scheme) { return support::Player().PetTeamInfoSet.Value.at(scheme).TeamSchemeBeSlt == 1; }

    support::UiFixture ui{"{}"};
};

TEST_F(TeamTab, AnEmptySlotShowsNothingAndTheOthersGoOn) {
    OpenTab();
    // Without this check, the later count of 0 could also mean that no pet had been drawn in the
    // first place.
    ASSERT_EQ(Node("OCX_Pet_TeamFieldRed", "WidgetCtl_SkeletalSetPoint")->Children().size(), 1u);
    ChangeSchemes([](auto& schemes) { schemes[0].PetInstId_Red = 0; });

    EXPECT_EQ(Text("OCX_Pet_TeamFieldRed", "WidgetCtl_Txt_PetLevel"), "Lv0");
    EXPECT_EQ(Text("OCX_Pet_TeamFieldRed", "WidgetCtl_HpPoint"), "0");
    EXPECT_EQ(Node("OCX_Pet_TeamFieldRed", "WidgetCtl_SkeletalSetPoint")->Children().size(), 0u);
    EXPECT_EQ(Node("OCX_Pet_TeamFieldYellow", "WidgetCtl_SkeletalSetPoint")->Children().size(), 1u);
}

TEST_F(TeamTab, APetWithoutAnAvatarRowStillShowsItsEquipment) {
    // The table is emptied before the tab opens, so no avatar can be found for any pet from the
    // start.
    UIAvatarData::Db().ResetDb();
    UIAvatarData::Db().BootDb({}, true);
    OwnASword();
    OpenTab();
    ASSERT_FALSE(Node("OCX_Pet_TeamFieldRed", "WidgetCtl_EquipmentSample")->IsActive());
    ChangeSchemes([](auto& schemes) { schemes[0].EquipInstId_Red = WoodenSword; });

    EXPECT_EQ(Node("OCX_Pet_TeamFieldRed", "WidgetCtl_SkeletalSetPoint")->Children().size(), 0u);
    EXPECT_TRUE(Node("OCX_Pet_TeamFieldRed", "WidgetCtl_EquipmentSample")->IsActive());
    support::TookFailure("DataType: UIAvatarData"); // the emptied table complains
}

TEST_F(TeamTab, WithNoLockedSchemeEveryOneCanBeChosen) {
    // Index 4 is the fifth scheme, the one whose button is tapped below.
    ChangeSchemes([](auto& schemes) { schemes[4].TeamIsLocked = 0; });
    OpenTab();
    // No player's fifth scheme is ever unlocked, so the template hides its button.
    engine::Scene::FindActive("OCX_Pet_TeamGroupSelectBG")->FindDescendant("WidgetCtlLayer1_Group5")->SetActive(true);
    TapNode("WidgetCtlLayer1_Group5");
    RunSeconds(0.5f);
    EXPECT_TRUE(Fights(4));
}

// A choice is marked at once but saved only after its slide. If the queue is taken at that moment,
// the marker goes back to the scheme that still fights.
TEST_F(TeamTab, AChoiceThatEndsOnABusyQueueIsTakenBackAndCanBeMadeAgain) {
    OpenTab();
    TapNode("WidgetCtlLayer1_Group2");
    // One more quest task is registered in each of 15 frames, so the slide ends while the queue
    // still has work.
    for (int frame = 0; frame < 15; ++frame) {
        UIViewContext_HomeMainUiV2::UiBridge()->ReqRegisterPropertyOpTask_OpSvr(
            std::make_shared<QuestMissionSubmitOpService>());
        support::RunFrames();
    }
    support::RunUntilIdle();
    EXPECT_EQ(MarkedScheme(), "1");
    EXPECT_TRUE(Fights(0));

    // The same tap again shows that the refused choice left nothing behind that blocks a new one.
    TapNode("WidgetCtlLayer1_Group2");
    RunSeconds(0.5f);
    EXPECT_EQ(MarkedScheme(), "2");
    EXPECT_TRUE(Fights(1));
}

TEST_F(TeamTab, TheMarkerFollowsAChoiceThatIsSavedAfterTheTabWasOpenedAgain) {
    OpenTab();
    TapNode("WidgetCtlLayer1_Group3");
    const auto hub = UIViewContext_HomeMainUiV2::UiBridge();
    // Waits until the save is under way, so the tab is left and reopened in the middle of it.
    ASSERT_TRUE(support::RunUntil([&hub] { return hub->HasOpTaskOnImp(); }));
    // The buttons are invoked directly, which lets no frame pass between leaving and returning.
    // The check after the loop confirms that the old scheme was still in force by then.
    for (const char* tab : {"OCX_BTNGachaOff", "OCX_BTNPetOff"})
        hub->TryGetOcx<engine::Button>(tab)->onClick.Invoke();
    ASSERT_TRUE(Fights(0));
    RunSeconds(1);
    EXPECT_TRUE(Fights(2));
    EXPECT_EQ(MarkedScheme(), "3");

    TapNode("WidgetCtlLayer1_Group1");
    RunSeconds(0.5f);
    EXPECT_TRUE(Fights(0));
}

TEST_F(TeamTab, AChosenTeamIsShownWhileItsSaveFails) {
    // With its red slot empty, the second team shows Lv0, so the level text tells which team is on
    // screen.
    ChangeSchemes([](auto& schemes) { schemes[1].PetInstId_Red = 0; });
    OpenTab();
    engine::KeyValueStore::SetWritesFail(true);
    TapNode("WidgetCtlLayer1_Group2");
    RunSeconds(1);
    EXPECT_EQ(Text("OCX_Pet_TeamFieldRed", "WidgetCtl_Txt_PetLevel"), "Lv0");
    EXPECT_EQ(support::TookFailure("[CannotSave]"), 1);

    // While the earlier choice is still unsaved, a tap on another scheme has no effect and the
    // marker stays on 2.
    TapNode("WidgetCtlLayer1_Group1");
    RunSeconds(0.5f);
    EXPECT_EQ(MarkedScheme(), "2");
    // Once writes succeed again, the pending choice goes through without another tap.
    engine::KeyValueStore::SetWritesFail(false);
    support::RunUntilIdle();
    EXPECT_TRUE(Fights(1));
}

TEST_F(TeamTab, ClosingTheHubDuringASlideChangesNothing) {
    OpenTab();
    TapNode("WidgetCtlLayer1_Group2");
    UiViewAuxTool::CloseTgtNormalUIViewWithName_HomeMainUiV2();
    // Half a second is enough for a choice to take effect in the tests above, so an unchanged
    // scheme here means the choice ended with the hub.
    RunSeconds(0.5f);
    EXPECT_TRUE(Fights(0));
}

TEST_F(TeamTab, APetsScreenShowsHpAndAttackInTheirOwnRows) {
    const int petId = support::Player().OwnPets.Value.front().PetInstanceId;
    UiViewAuxTool::OpenNormalUIView_PetDetailView(petId);
    // A second provider for the same pet supplies the expected texts, so the test depends on no
    // figures from the tables.
    PetDetailUiViewService pet;
    pet.ConferProviderArg(petId);
    pet.NotifyReqBuildDataViewModel();
    EXPECT_EQ(Text("OCX_HpField", "WidgetCtlLayer1_Txt_AttributePoint"), pet.GetHpVal());
    EXPECT_EQ(Text("OCX_AtkField", "WidgetCtlLayer1_Txt_AttributePoint"), pet.GetAtkVal());
}

TEST_F(TeamTab, UpgradesThatCannotBePaidOnlySoundTheRefusal) {
    OwnASword();
    OpenTab();
    SoundActuator::BootUp();
    SoundActuator::TryLoadBank();
    // Comparing the whole archive at the end shows that no refused upgrade reached the save,
    // whichever field it might have touched.
    const std::string before = support::StoredArchive();
    // Shared with the listener, which is not removed here and may outlive this test's locals.
    const auto sounds = std::make_shared<std::vector<std::string>>();
    engine::Audio::Posted().Add([sounds](const std::string& event) { sounds->push_back(event); });
    const auto tap = [](std::initializer_list<std::string_view> nodes) {
        for (const std::string_view node : nodes) {
            TapNode(node);
            support::RunUntilIdle();
        }
    };

    tap({"OCX_PetSample", "OCX_BTNUpGrade", "OCX_BTNRankUp", "OCX_CloseBTNClickArea"});
    tap({"WidgetCtl_BTNAddEquip", "OCX_EquipmentSample", "OCX_BTNUpGrade", "OCX_BTNRankUp"});
    // Eight taps, eight sounds in tap order. The third Button_cancel belongs to closing the pet's
    // screen and is no refusal; the last two are the sword's refused level and rank.
    EXPECT_THAT(*sounds, testing::ElementsAre("pet_select", "Button_cancel", "Button_cancel", "Button_cancel",
                                              "Button_confirm", "item_select", "Button_cancel", "Button_cancel"));
    EXPECT_EQ(support::StoredArchive(), before);
}

} // namespace
} // namespace DiroDA
