// The sign-in of the first three days. A tap on the day that is open signs it and shows its reward; the cells follow
// the player's record.
#pragma once

#include "ui/screen_bases/screen.h"
#include "widgets/entries/day_sign_handle.h"

namespace DiroDA {

class UIViewContext_DaySignUi : public UiScreen<UIViewContext_DaySignUi> {
    UI_NODE(OCX_CloseBtn, Button);
    UI_NODE_ROW(days_, "OCX_Day{0}Sign", 1, 3);

    void InitRunDataOnOpen() override { RebuildUiViewSvr(DaySignUiSvr); }
    void FetchUiCtlRefOnOpen() override;
    void AddUiCtlEventListenerOnOpen() override;
    void UpdateUiCtlView() override;
    void onUpdate(float deltaTime) override;
    void EraseUiCtlRefOnClose() override { DaySignCtl_Handle::DisposeEach(DaySignCtlSet); }
    void CleanRunDataOnClose() override { TryDisposeUiViewSvr(DaySignUiSvr); }

    void ReDaySignTask(SignDayTag day);

    std::shared_ptr<DaySignUiViewService> DaySignUiSvr;
    std::array<DaySignCtl_Handle::Ptr, 3> DaySignCtlSet;
};

} // namespace DiroDA
