// A dungeon's card on the dungeon tab. The template has a face for each dungeon; both are written to, and one is shown.
// The whole card is the button.
#pragma once

#include "battle/flow/combat_request_ticket.h"
#include "ui/nodes/route.h"

namespace DiroDA {

class DungeonEntry_Handle : public UiClickHandle<DungeonEntry_Handle, DungeonSchemeTag> {
public:
    static constexpr const char* UiOcxCtlFetchToken = "Ctl_DungeonEntry";

    void SetScheme(DungeonSchemeTag scheme);
    void SetCostArg(int cost, int hold);
    void SetCostArgColor(Color color);
    void SetLock(bool isLock);
    // The stage that unlocks the dungeon.
    void SetUnLockArg(int mainStage, int subStage);

private:
    UI_NODE(Root, Button);
    UI_NODE(WidgetCtlLayer1_Dungeon_Gold);
    UI_NODE(WidgetCtlLayer1_Dungeon_Lock_Gold);
    UI_NODE(WidgetCtlLayer1_Dungeon_Lock_Pet);
    UI_NODE(WidgetCtlLayer1_Dungeon_Pet);
    UI_NODE(WidgetCtlLayer1_Dungeon_TicketCost_Gold);
    UI_NODE(WidgetCtlLayer1_Dungeon_TicketCost_Pet);
    UI_NODE(WidgetCtlLayer1_Dungeon_TicketsCostAmount_Gold, UiTextKey);
    UI_NODE(WidgetCtlLayer1_Dungeon_TicketsCostAmount_Pet, UiTextKey);
    UI_NODE(WidgetCtlLayer1_Dungeon_TicketsHoldingAmount_Gold, UiTextKey);
    UI_NODE(WidgetCtlLayer1_Dungeon_TicketsHoldingAmount_Pet, UiTextKey);
    UI_NODE(WidgetCtlLayer1_MainStageNumber_Gold, UiTextKey);
    UI_NODE(WidgetCtlLayer1_MainStageNumber_Pet, UiTextKey);
    UI_NODE(WidgetCtlLayer1_SubStageNumber_Gold, UiTextKey);
    UI_NODE(WidgetCtlLayer1_SubStageNumber_Pet, UiTextKey);

    void Init() override {
        Root.OnClick([this] { CtlOnClick(); });
    }
};

} // namespace DiroDA
