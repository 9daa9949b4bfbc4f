// The pop-up that reveals the rewards of a draw and offers ten or thirty more. Its argument is the finished
// GaChaOperationService. An instance shows one draw: drawing again replaces it, which also cancels a second tap's task.
#pragma once

#include "screens/home/tabs/gacha_draws.h"
#include "widgets/items/reward_list_handle.h"

namespace DiroDA {

class UIViewContext_GachaRewardShowUi : public UiScreen<UIViewContext_GachaRewardShowUi> {
    UI_NODE(OCX_BTN_10Times, Button);
    UI_NODE(OCX_BTN_30Times, Button);
    UI_NODE(OCX_CloseBTN, Button);
    UI_NODE(OCX_Common_RewardList, ScrollRect);
    UI_NODE(OCX_ResField_10Times);
    UI_NODE(OCX_ResField_30Times);

    void TryExtractArgOnOpen(const UiArgs& args) override;
    void FetchUiCtlRefOnOpen() override;
    void AddUiCtlEventListenerOnOpen() override;
    void ReadGameDataAndBuildViewDataOnOpen() override;
    void UpdateUiCtlView() override;
    void onUpdate(float deltaTime) override;
    void EraseUiCtlRefOnClose() override;
    void CleanRunDataOnClose() override;

    void SetRewardSet(RewardList rewards);
    void UpdateOpCostCtl();
    void ReqGachaOperation(GaChaOpReqTag request);
    static void GachaOperationTaskResultAction(const GachaDraws::Operation& draw);

    GachaDraws::Operation OnOpenUiGaChaOperationResultArg;
    std::shared_ptr<GachaRewardUiViewService> GachaRewardViewSvr;
    Common_RewardList_Handle::Ptr RewardItemsHandle;
    CtlWidget_ResCostField_Handle::Ptr ResCost10_Handle;
    CtlWidget_ResCostField_Handle::Ptr ResCost30_Handle;
};

} // namespace DiroDA
