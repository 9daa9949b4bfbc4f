// Filters equipment by rank; each toggle has an on and an off face.
// It only hands out its nodes. A screen that takes it up brings the template and adds it to the widget registry.
#pragma once

#include "ui/nodes/route.h"

namespace DiroDA {

struct Panel_EquipFiltrate_Route : UiCtlRefRoute<Panel_EquipFiltrate_Route, UiWidgetProxy> {
    static constexpr const char* UiOcxCtlFetchToken = "Panel_EquipFiltrate";

    UI_NODE(WidgetCtl_Btn_Filtrate, Button, Image);
    UI_NODE(WidgetCtl_FiltrateListClose, Button, Image);
    UI_NODE(WidgetCtl_BTNAll, Toggle, Image);
    UI_NODE(WidgetCtl_AllOff, Image);
    UI_NODE(WidgetCtl_AllOn, Image);
    UI_NODE(WidgetCtl_BTNRare, Toggle, Image);
    UI_NODE(WidgetCtl_RareOff, Image);
    UI_NODE(WidgetCtl_RareOn, Image);
    UI_NODE(WidgetCtl_BTNEpic, Toggle, Image);
    UI_NODE(WidgetCtl_EpicOff, Image);
    UI_NODE(WidgetCtl_EpicOn, Image);
    UI_NODE(WidgetCtl_BTNLegend, Toggle, Image);
    UI_NODE(WidgetCtl_LegendOff, Image);
    UI_NODE(WidgetCtl_LegendOn, Image);
    UI_NODE(WidgetCtl_BTNMyth, Toggle, Image);
    UI_NODE(WidgetCtl_MythOff, Image);
    UI_NODE(WidgetCtl_MythOn, Image);
};

} // namespace DiroDA
