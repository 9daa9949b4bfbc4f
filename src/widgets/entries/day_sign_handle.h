// One day of the sign-in. Its reward is part of the template; the handle shows the day's state and reports taps.
#pragma once

#include "engine/animation/clip_player.h"
#include "services/guide/day_sign_services.h"
#include "ui/nodes/route.h"

namespace DiroDA {

class DaySignCtl_Handle : public UiClickHandle<DaySignCtl_Handle, SignDayTag> {
public:
    static constexpr const char* UiOcxCtlFetchToken = "Day1Sign";

    UI_NODE(WidgetCtlLayer1_BtnClickArea, Button);
    UI_NODE(WidgetCtlLayer1_CanReceive);
    UI_NODE(WidgetCtlLayer1_Received);
    UI_NODE(WidgetCtlLayer1_ReceiveLock);

    // The root's clip, if it has one, plays only while the day is open.
    void SetDaySignState(DaySignState state) {
        const bool isOpen = state == DaySignState::SignIsOpen;
        WidgetCtlLayer1_ReceiveLock.SetActive(state == DaySignState::Locked);
        WidgetCtlLayer1_Received.SetActive(state == DaySignState::SignIsFinished);
        WidgetCtlLayer1_CanReceive.SetActive(isOpen);

        const Ref<SceneObject> root = ROOT_Go();
        const Ref<engine::ClipPlayer> clips = root ? root->GetComponent<engine::ClipPlayer>() : nullptr;
        if (!clips)
            return;
        clips->SetEnabled(isOpen);
        if (isOpen)
            clips->Play();
    }

private:
    void Init() override {
        WidgetCtlLayer1_BtnClickArea.OnClick([this] { CtlOnClick(); });
    }
};

} // namespace DiroDA
