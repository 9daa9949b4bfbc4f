/*
 * Passes a reward list from the opening argument to a list widget that reveals it frame by frame.
 * The static function is the way in for callers and opens the pop-up; SetRewardSet fills one that
 * is already open.
 */
#include "screens/features/rewards/gained_items_screen.h"

#include "ui/views/view_aux_tool.h"

namespace DiroDA {

void UIViewContext_CommonGainItemSetUi::ShowGainItemUi(RewardList rewardSet) {
    UiViewAuxTool::OpenNormalUIView_CommonGainItemSetUi(std::move(rewardSet));
}

void UIViewContext_CommonGainItemSetUi::SetRewardSet(RewardList rewardItemSet) {
    Common_RewardList_Handle::RevealIfAny(RewardItemsHandle, std::move(rewardItemSet));
}

void UIViewContext_CommonGainItemSetUi::TryExtractArgOnOpen(const UiArgs& args) {
    // Without an argument the list stays empty, and RevealIfAny is left to deal with that on the
    // redraw.
    RewardItemModelSet = FetchArg<RewardList>(0, args).value;
}

void UIViewContext_CommonGainItemSetUi::FetchUiCtlRefOnOpen() {
    RewardItemsHandle = Common_RewardList_Handle::Create(OCX_Common_RewardList_Go());
}

void UIViewContext_CommonGainItemSetUi::AddUiCtlEventListenerOnOpen() {
    OCX_BTNItemClose.OnClick([this] { RespondBtnOnClickEvent_CloseSelf(); });
}

void UIViewContext_CommonGainItemSetUi::onUpdate(float deltaTime) {
    if (RewardItemsHandle)
        RewardItemsHandle->OnUpdate(deltaTime);
}

} // namespace DiroDA
