// A skin's card.
// It only hands out its nodes. A screen that takes it up brings the template and adds it to the widget registry.
#pragma once

#include "ui/nodes/route.h"

namespace DiroDA {

struct OCX_SkinPrototype_Route : UiCtlRefRoute<OCX_SkinPrototype_Route> {
    static constexpr const char* UiOcxCtlFetchToken = "OCX_SkinPrototype";

    UI_NODE(Root, Button, Image);
    UI_NODE(WidgetCtl_IconHero, Image);
    UI_NODE(WidgetCtl_LockIconHero, Image);
    UI_NODE(WidgetCtl_SkinInuse, Image);
    UI_NODE(WidgetCtl_SkinLockCondition);
    UI_NODE(WidgetCtl_SlectedOn, Image);
    UI_NODE_ROW(RankBackgrounds, "WidgetCtl_SkinRankBG{0}", 1, 3, Image);
    UI_NODE_ROW(LockedRankTexts, "WidgetCtl_Txt_LockRank{0}", 1, 3, RichText);
    UI_NODE_ROW(RankTexts, "WidgetCtl_Txt_Rank{0}", 1, 3, RichText);
};

} // namespace DiroDA
