// A pet's skill and what unlocks its next level.
// It only hands out its nodes. A screen that takes it up brings the template and adds it to the widget registry.
#pragma once

#include "ui/nodes/route.h"

namespace DiroDA {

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

} // namespace DiroDA
