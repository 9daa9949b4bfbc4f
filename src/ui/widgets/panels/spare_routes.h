// Bindings for widgets that no screen shows so far. They hand out their nodes and have no logic; a screen that takes
// one up brings its template and adds it to the widget registry.
#pragma once

#include "ui/framework/nodes/route.h"

namespace DiroDA {

// A skin's card.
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

// Filters equipment by rank; each toggle has an on and an off face.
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

// The player's portrait and level.
struct PlayerAvator_Route : UiCtlRefRoute<PlayerAvator_Route> {
    static constexpr const char* UiOcxCtlFetchToken = "PlayerAvator";

    UI_NODE(Root, Button, Image);
    UI_NODE(WidgetCtl_AvatarHeadFrame, Image);
    UI_NODE(WidgetCtl_PlayerAvatarHead, Image);
    UI_NODE(WidgetCtl_TxtPlayerLevel, RichText, UiTextKey);
};

// A pet's skill and what unlocks its next level.
struct UI_PanelPetSkill_Route : UiCtlRefRoute<UI_PanelPetSkill_Route, UiWidgetProxy> {
    static constexpr const char* UiOcxCtlFetchToken = "UI_PanelPetSkill";

    UI_NODE(OCX_BtnClose, Button, Image);
    UI_NODE(OCX_EffectTrigger, RichText, UiTextKey);
    UI_NODE(OCX_IconSkill, Image);
    UI_NODE(OCX_SkillLevelNow, RichText);
    UI_NODE(OCX_SkillName, RichText, UiTextKey);
    UI_NODE(OCX_SkillUnlockConditionArea, LayoutGroup);
    UI_NODE(OCX_SkillUnlockRank, RichText, UiTextKey);
    UI_NODE(OCX_SkillUnlockStar, RichText);
    UI_NODE(OCX_Txt_SkillEfectTotal, RichText, UiTextKey);
};

// A panel that confirms a purchase, for a screen that wants it as a widget.
struct Shop_PurchaseTips_Handle : UiControlHandle<Shop_PurchaseTips_Handle> {
    static constexpr const char* UiOcxCtlFetchToken = "OCX_Shop_PurchaseTips";

    UI_NODE(WidgetCtlLayer1_BTNConfirm, Button, Image);
    UI_NODE(WidgetCtlLayer1_ItemSample, Button, Image);
    UI_NODE(WidgetCtlLayer1_Real_Confirm, LayoutGroup);
    UI_NODE(WidgetCtlLayer1_Real_CurrencyPrice_Shadow, RichText, UiTextKey);
    UI_NODE(WidgetCtlLayer1_Real_CurrencyType_Shadow, RichText, UiTextKey);
    UI_NODE(WidgetCtlLayer1_Shop_BGClose, Button, Image);
    UI_NODE(WidgetCtlLayer1_Shop_LimitTime, RichText);
    UI_NODE(WidgetCtlLayer1_Shop_SellerDescription, RichText, UiTextKey);
    UI_NODE(WidgetCtlLayer1_Shop_SellerIcon, Image);
    UI_NODE(WidgetCtlLayer1_Shop_SellerName, RichText);
    UI_NODE(WidgetCtlLayer1_Shop_SellerRewardDocker, LayoutGroup);
    UI_NODE(WidgetCtlLayer1_Shop_SellerRewardTxt, RichText, UiTextKey);
    UI_NODE(WidgetCtlLayer1_Shop_Txt_RemainTime, RichText);
    UI_NODE(WidgetCtlLayer1_Virtual_Confirm);
    UI_NODE(WidgetCtlLayer1_Virtual_CurrencyIcon, Image);
    UI_NODE(WidgetCtlLayer1_Virtual_CurrencyPrice_Shadow, RichText, UiTextKey);
};

} // namespace DiroDA
