// The pop-up that shows what the player has just received, one reward after the other. Its argument is a RewardList,
// which it empties.
#pragma once

#include "ui/screen_bases/screen.h"
#include "widgets/items/reward_list_handle.h"

namespace DiroDA {

class UIViewContext_CommonGainItemSetUi : public UiScreen<UIViewContext_CommonGainItemSetUi> {
public:
    static void ShowGainItemUi(RewardList rewardSet);
    void SetRewardSet(RewardList rewardItemSet);

private:
    UI_NODE(OCX_BTNItemClose, Button);
    UI_NODE(OCX_Common_RewardList, ScrollRect);

    void TryExtractArgOnOpen(const UiArgs& args) override;
    void FetchUiCtlRefOnOpen() override;
    void AddUiCtlEventListenerOnOpen() override;
    void UpdateUiCtlView() override { SetRewardSet(RewardItemModelSet); }
    void onUpdate(float deltaTime) override;
    void EraseUiCtlRefOnClose() override { Common_RewardList_Handle::Dispose(RewardItemsHandle); }

    Common_RewardList_Handle::Ptr RewardItemsHandle;
    RewardList RewardItemModelSet;
};

} // namespace DiroDA
