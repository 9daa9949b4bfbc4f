/*
 * Writes amounts, lock state and stage numbers to both faces of the card, while SetScheme alone
 * decides which face shows. The setters therefore need no order among themselves, and a change of
 * scheme reveals a face that is already filled in.
 */
#include "widgets/entries/dungeon_entry_handle.h"

namespace DiroDA {
namespace {

void SetBoth(TaggedNode& gold, TaggedNode& pet, const std::string& text) {
    gold.SetText(text);
    pet.SetText(text);
}

// Pads 0 to 9 with a zero, so 7 gives 07, while 12 and negative numbers stay as they are.
std::string TwoDigits(int number) {
    return (number >= 0 && number < 10 ? "0" : "") + std::to_string(number);
}

} // namespace

// Any other scheme hides both faces.
void DungeonEntry_Handle::SetScheme(DungeonSchemeTag scheme) {
    WidgetCtlLayer1_Dungeon_Gold.SetActive(scheme == DungeonSchemeTag::Gold);
    WidgetCtlLayer1_Dungeon_Pet.SetActive(scheme == DungeonSchemeTag::Pet);
}

void DungeonEntry_Handle::SetCostArg(int cost, int hold) {
    SetBoth(WidgetCtlLayer1_Dungeon_TicketsCostAmount_Gold, WidgetCtlLayer1_Dungeon_TicketsCostAmount_Pet,
            GenNumberText(cost));
    SetBoth(WidgetCtlLayer1_Dungeon_TicketsHoldingAmount_Gold, WidgetCtlLayer1_Dungeon_TicketsHoldingAmount_Pet,
            GenNumberText(hold));
}

// Colours the held amount alone; the cost keeps its colour.
void DungeonEntry_Handle::SetCostArgColor(Color color) {
    WidgetCtlLayer1_Dungeon_TicketsHoldingAmount_Gold.SetTextColor(color);
    WidgetCtlLayer1_Dungeon_TicketsHoldingAmount_Pet.SetTextColor(color);
}

// Lock and ticket cost swap places, so each face shows one of them.
void DungeonEntry_Handle::SetLock(bool isLock) {
    WidgetCtlLayer1_Dungeon_Lock_Gold.SetActive(isLock);
    WidgetCtlLayer1_Dungeon_Lock_Pet.SetActive(isLock);
    WidgetCtlLayer1_Dungeon_TicketCost_Gold.SetActive(!isLock);
    WidgetCtlLayer1_Dungeon_TicketCost_Pet.SetActive(!isLock);
}

void DungeonEntry_Handle::SetUnLockArg(int mainStage, int subStage) {
    SetBoth(WidgetCtlLayer1_MainStageNumber_Gold, WidgetCtlLayer1_MainStageNumber_Pet, TwoDigits(mainStage));
    SetBoth(WidgetCtlLayer1_SubStageNumber_Gold, WidgetCtlLayer1_SubStageNumber_Pet, TwoDigits(subStage));
}

} // namespace DiroDA
