/*
 * Any request to play the banner deactivates Self, whatever token and name come with it; without
 * Self nothing happens.
 */
#include "battle/dormant/skill_name_banner.h"

namespace DiroDA {

void UiSkillNameEftProxy::ReqPlaySkillNameEft(int32_t, const std::string&) {
    if (Self)
        Self->SetActive(false);
}

void UiSkillNameEftProxy::Describe(FieldList& fields) {
    fields("EntryHeadIconSprite", EntryHeadIconSprite)("EntryHeadIconCtl", EntryHeadIconCtl);
    fields("SkillNameCtl", SkillNameCtl)("Self", Self);
}

} // namespace DiroDA
