/*
 * Swaps the launch slots for the empty-state object, and lets a slider announce the start and end
 * of a drag while other events go to the base slider.
 */
#include "battle/dormant/launch_selector.h"

namespace DiroDA {

using engine::UiEvent;

void UiSltLaunchEntryCtlProxy::HideAll() {
    // Without a list nothing changes, not even LaunchEntryEmpty; a list with no slots still shows
    // it.
    if (!LaunchEntryGoQueue)
        return;
    for (const Ref<SceneObject>& slot : *LaunchEntryGoQueue)
        if (slot)
            slot->SetActive(false);
    if (LaunchEntryEmpty)
        LaunchEntryEmpty->SetActive(true);
}

void UiSltLaunchEntryCtlProxy::Describe(FieldList& fields) {
    fields("LaunchEntryGoQueue", LaunchEntryGoQueue)("LaunchEntryEmpty", LaunchEntryEmpty);
}

bool UiExtendedSlider::Handles(UiEvent event) const {
    return event == UiEvent::BeginDrag || event == UiEvent::EndDrag || Slider::Handles(event);
}

// BeginDrag and EndDrag end here and are not passed on to Slider::OnUiEvent.
void UiExtendedSlider::OnUiEvent(UiEvent event, const engine::UiEventData& data) {
    if (event == UiEvent::BeginDrag)
        OnBeginDragEvent.Invoke();
    else if (event == UiEvent::EndDrag)
        OnEndDragEvent.Invoke();
    else
        Slider::OnUiEvent(event, data);
}

} // namespace DiroDA
