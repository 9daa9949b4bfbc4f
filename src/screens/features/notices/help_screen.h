// The game's help, one page at a time. The pages are the template's; the buttons go round them in both directions.
#pragma once

#include "ui/screen_bases/feedback.h"
#include "ui/screen_bases/screen.h"

namespace DiroDA {

class UIViewContext_HelpUi : public UiScreen<UIViewContext_HelpUi> {
    UI_NODE(OCX_BTNBack, Button);
    UI_NODE(OCX_BTNLast, Button);
    UI_NODE(OCX_BTNNext, Button);
    UI_NODE(OCX_PageNumber_Now, UiTextKey);
    UI_NODE_ROW(PageGoSet, "OCX_Guide_{0}", 1, 16);

    void AddUiCtlEventListenerOnOpen() override {
        OCX_BTNBack.OnClick([this] { RespondBtnOnClickEvent_CloseSelf(); });
        OCX_BTNNext.OnClick([this] { TurnPage(1); });
        OCX_BTNLast.OnClick([this] { TurnPage(-1); });
    }

    void UpdateUiCtlView() override {
        PageGoSet.ShowOnly(PageIdx);
        OCX_PageNumber_Now.SetText(std::to_string(PageIdx + 1));
    }

    void TurnPage(int step) {
        PageIdx = (PageIdx + step + PageGoSet.Count()) % PageGoSet.Count();
        UpdateUiCtlView();
        PlayConfirmSound();
    }

    // The help opens again where the player left it, until the game is quit.
    static inline int PageIdx = 0;
};

} // namespace DiroDA
