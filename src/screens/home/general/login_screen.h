// The first screen that the player can act on. It keeps the login alive while it is open; its play button starts the
// login, and the end of that moves the game on to the home.
#pragma once

#include "ui/screen_bases/screen.h"

namespace DiroDA {

class UIViewContext_LoginMainUi : public UiScreen<UIViewContext_LoginMainUi> {
    UI_NODE(OCX_PlayGame, Button);
    UI_NODE(OCX_SwitchResolutionBtn, Button);
    UI_NODE(OCX_Txt_Version, Text);

    void InitRunDataOnOpen() override;
    void AddUiCtlEventListenerOnOpen() override;
    void UpdateUiCtlView() override;
    void CleanRunDataOnClose() override;

    void RespondPlayGameBtnOnClickEnt();
};

} // namespace DiroDA
