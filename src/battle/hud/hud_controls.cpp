/*
 * Independent components for a battle screen: a damage counter refreshed in every frame, a skill
 * banner, a row of launch slots and a slider with drag events. They share no state with one
 * another.
 */
#include "battle/hud/hud_controls.h"

#include "battle/flow/battle_records.h"

namespace DiroDA {

using engine::UiEvent;

void UiKillScoreCtlProxy::OnCreate() {
    // The label must sit on this same object, as it is used unchecked here and in each refresh.
    SocreTextCtl = Owner().GetComponent<engine::Label>();
    SocreTextCtl->text.clear();
}

void UiKillScoreCtlProxy::RefreshScoreCtl() {
    // A total of 12340000 reads "12.3M".
    SocreTextCtl->text = Format("{0:F1}M", static_cast<float>(BattleDataWidget::TotalDamageToHostile) / 1e6f);
}

void UiSkillNameEftProxy::ReqPlaySkillNameEft(int32_t, const std::string&) {
    if (Self)
        Self->SetActive(false);
}

void UiSkillNameEftProxy::Describe(FieldList& fields) {
    fields("EntryHeadIconSprite", EntryHeadIconSprite)("EntryHeadIconCtl", EntryHeadIconCtl);
    fields("SkillNameCtl", SkillNameCtl)("Self", Self);
}

void UiSltLaunchEntryCtlProxy::HideAll() {
    // With no slot list at all, even the empty marker is left as it was.
    if (!LaunchEntryGoQueue)
        return;
    for (const Ref<SceneObject>& slot : *LaunchEntryGoQueue) {
        if (slot)
            slot->SetActive(false);
    }
    if (LaunchEntryEmpty)
        LaunchEntryEmpty->SetActive(true);
}

void UiSltLaunchEntryCtlProxy::Describe(FieldList& fields) {
    fields("LaunchEntryGoQueue", LaunchEntryGoQueue)("LaunchEntryEmpty", LaunchEntryEmpty);
}

bool UiExtendedSlider::Handles(UiEvent event) const {
    return event == UiEvent::BeginDrag || event == UiEvent::EndDrag || Slider::Handles(event);
}

void UiExtendedSlider::OnUiEvent(UiEvent event, const engine::UiEventData& data) {
    // The start and end of a drag go only to the listeners; other events keep the base slider's
    // behaviour.
    if (event == UiEvent::BeginDrag)
        OnBeginDragEvent.Invoke();
    else if (event == UiEvent::EndDrag)
        OnEndDragEvent.Invoke();
    else
        Slider::OnUiEvent(event, data);
}

} // namespace DiroDA
