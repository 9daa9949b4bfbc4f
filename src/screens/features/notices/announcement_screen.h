// A notice whose texts all come from its template. It shows at every login and from the home's button Basics.
#pragma once

#include "ui/screen_bases/screen.h"

namespace DiroDA {

class UIViewContext_AnnouncementUi : public UiScreen<UIViewContext_AnnouncementUi> {
    UI_NODE(OCX_Announcement_Time, RichText, UiTextKey);
    UI_NODE(OCX_Announcement_Title, RichText, UiTextKey);
    UI_NODE(OCX_Txt_Content, RichText, UiTextKey);
    UI_NODE(OCX_CloseBtn, Button);

    void AddUiCtlEventListenerOnOpen() override {
        OCX_CloseBtn.OnClick([this] { RespondBtnOnClickEvent_CloseSelf(); });
    }
};

} // namespace DiroDA
