// The late player whom the budgets follow, and the tabs and screens that they open, by the nodes that they tap.
#pragma once

#include "engine/core/files.h"
#include "playtest/commands.h"
#include "support/engine_test.h"

namespace budgets {

inline void StoreTheLateSave() {
    playtest::StoreSave(engine::ReadFile(support::SourceFolder() / "tests/journeys/saves/late.json"));
}

struct Visit {
    const char* name;
    const char* way; // a tab that has to be open, or null
    const char* open;
    const char* close;
};

inline constexpr const char* CloseTab = "HomeMainUiV2/OCX_BTNPanelClose";
inline constexpr const char* TeamTab = "HomeMainUiV2/OCX_BTNPetOff";
inline constexpr const char* DungeonTab = "HomeMainUiV2/OCX_BTNDungeonOff";
inline constexpr const char* GachaTab = "HomeMainUiV2/OCX_BTNGachaOff";
inline constexpr Visit Visits[] = {
    {"hero tab", nullptr, "HomeMainUiV2/OCX_BTNHeroOff", CloseTab},
    {"team tab", nullptr, TeamTab, CloseTab},
    {"dungeon tab", nullptr, DungeonTab, CloseTab},
    {"shop tab", nullptr, "HomeMainUiV2/OCX_BTNShopOff", CloseTab},
    {"summoning tab", nullptr, GachaTab, CloseTab},
    {"pet screen", TeamTab, "HomeMainUiV2/OCX_Pet_ListDocker/WidgetCtl_FriendIcon[4]",
     "PetDetailView/OCX_CloseBTNClickArea"},
    {"equipment screen", TeamTab, "HomeMainUiV2/OCX_Pet_TeamFieldGreen/WidgetCtl_BTNAddEquip",
     "EquipDetailsUi/OCX_CloseBTNClickArea"},
    {"dungeon screen", DungeonTab, "HomeMainUiV2/OCX_Dungeon_Protype_Gold", "DungeonDetailUi/OCX_CloseBTNClickArea"},
    {"chances screen", GachaTab, "HomeMainUiV2/OCX_Gacha_BtnChanceTips", "GachaPoolIntroduction/OCX_Gacha_BGClose"},
    {"help screen", nullptr, "HomeMainUiV2/OCX_Help", "HelpUi/OCX_BTNBack"},
};

} // namespace budgets
