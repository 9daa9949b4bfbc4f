/*
 * Opens a view holding a single dungeon card and checks that locking it replaces the ticket cost
 * with the stage numbers, and that unlocking brings the ticket cost back.
 */
#include "engine/scene/scene.h"
#include "support/ui_fixture.h"
#include "ui/screen_bases/screen.h"
#include "ui/views/view_manager.h"
#include "widgets/entries/dungeon_entry_handle.h"

#include <gtest/gtest.h>

namespace DiroDA {

class UIViewContext_DungeonCard : public UiScreen<UIViewContext_DungeonCard> {};

// No dungeon of the default game is ever locked, so no journey sees this side of the card.
TEST(DungeonEntry, ALockedCardNamesItsStageInPlaceOfTheTickets) {
    support::UiFixture ui{"UIView_DungeonCard: {use: view, children: [{use: dungeon_card, name: Entry}]}"};
    UIViewContext_DungeonCard::RegisterGenUiViewKit();
    UIManager::OpenNormalUIView("DungeonCard", {});
    // A null result can mean hidden or missing; the ticket node turning up after SetLock(false)
    // shows that it was merely hidden before.
    const auto shown = [](const std::string& node) { return engine::Scene::FindActive("WidgetCtlLayer1_" + node); };

    const auto card = DungeonEntry_Handle::Create(engine::Scene::FindActive("Entry"));
    card->SetScheme(DungeonSchemeTag::Gold);
    // The main stage comes first, then the sub stage, which is padded to two digits: 12 and 5 read
    // as "12" and "05".
    card->SetUnLockArg(12, 5);
    card->SetLock(true);
    EXPECT_FALSE(shown("Dungeon_Pet"));
    EXPECT_FALSE(shown("Dungeon_TicketCost_Gold"));
    EXPECT_EQ(shown("MainStageNumber_Gold")->GetComponent<engine::RichLabel>()->text, "12");
    EXPECT_EQ(shown("SubStageNumber_Gold")->GetComponent<engine::RichLabel>()->text, "05");

    card->SetLock(false);
    EXPECT_FALSE(shown("Dungeon_Lock_Gold"));
    EXPECT_TRUE(shown("Dungeon_TicketCost_Gold"));
}

} // namespace DiroDA
