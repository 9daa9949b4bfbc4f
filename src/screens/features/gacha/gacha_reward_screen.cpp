/*
 * Reveals the rewards of a finished draw and starts the next one from the same pool. The operation
 * passed as argument supplies both the pool, from which the view service is built, and the result,
 * which goes to the reward list. The two cost fields and the two draw buttons use the same request
 * tags, so a price and its button belong together. A successful new draw closes this pop-up and
 * opens another with the new operation.
 */
#include "screens/features/gacha/gacha_reward_screen.h"

#include "ui/views/view_aux_tool.h"

namespace DiroDA {

using RewardScreen = UIViewContext_GachaRewardShowUi;
using enum GaChaOpReqTag;

// A missing argument leaves the pointer empty. No service is then built, and both the redraw and
// the draw buttons do nothing.
void RewardScreen::TryExtractArgOnOpen(const UiArgs& args) {
    OnOpenUiGaChaOperationResultArg = FetchArg<GachaDraws::Operation>(0, args).value;
}

void RewardScreen::FetchUiCtlRefOnOpen() {
    RewardItemsHandle = Common_RewardList_Handle::Create(OCX_Common_RewardList_Go());
    ResCost10_Handle = CtlWidget_ResCostField_Handle::Create(OCX_ResField_10Times_Go());
    ResCost30_Handle = CtlWidget_ResCostField_Handle::Create(OCX_ResField_30Times_Go());
}

void RewardScreen::AddUiCtlEventListenerOnOpen() {
    OCX_CloseBTN.OnClick([this] { RespondBtnOnClickEvent_CloseSelf(); });
    OCX_BTN_10Times.OnClick([this] { ReqGachaOperation(OpReq10Times); });
    OCX_BTN_30Times.OnClick([this] { ReqGachaOperation(OpReq30Times); });
}

void RewardScreen::ReadGameDataAndBuildViewDataOnOpen() {
    if (OnOpenUiGaChaOperationResultArg)
        RebuildUiViewSvr(GachaRewardViewSvr, OnOpenUiGaChaOperationResultArg->OpArg.Pool);
}

void RewardScreen::UpdateUiCtlView() {
    // This one test also covers the operation used below, since the service exists only if the
    // operation was there at opening.
    if (!GachaRewardViewSvr)
        return;
    SetRewardSet(OnOpenUiGaChaOperationResultArg->OpResult);
    UpdateOpCostCtl();
}

// The list is revealed over time and has no clock of its own here, so it must be given every
// frame's delta.
void RewardScreen::onUpdate(float deltaTime) {
    if (RewardItemsHandle)
        RewardItemsHandle->OnUpdate(deltaTime);
}

void RewardScreen::EraseUiCtlRefOnClose() {
    Common_RewardList_Handle::Dispose(RewardItemsHandle);
    CtlWidget_ResCostField_Handle::Dispose(ResCost10_Handle);
    CtlWidget_ResCostField_Handle::Dispose(ResCost30_Handle);
}

void RewardScreen::CleanRunDataOnClose() {
    TryDisposeUiViewSvr(GachaRewardViewSvr);
    TryDisposeUiViewSvr(OnOpenUiGaChaOperationResultArg);
}

void RewardScreen::SetRewardSet(RewardList rewards) {
    Common_RewardList_Handle::RevealIfAny(RewardItemsHandle, std::move(rewards));
}

void RewardScreen::UpdateOpCostCtl() {
    GachaDraws::ShowCost(*this, ResCost10_Handle, GachaRewardViewSvr->GetGachaOpCostShowInfo(OpReq10Times));
    GachaDraws::ShowCost(*this, ResCost30_Handle, GachaRewardViewSvr->GetGachaOpCostShowInfo(OpReq30Times));
}

// The result action is static and takes only the draw, so it needs nothing from the screen that it
// is about to close.
void RewardScreen::ReqGachaOperation(GaChaOpReqTag request) {
    if (GachaRewardViewSvr)
        GachaDraws::TryQueuePaidDraw(*this, *GachaRewardViewSvr, request, GachaOperationTaskResultAction);
}

void RewardScreen::GachaOperationTaskResultAction(const GachaDraws::Operation& draw) {
    // A draw that is absent or has failed leaves the present pop-up, with its rewards and prices,
    // as it is.
    if (!draw || !draw->OpIsSuccess())
        return;
    // The old pop-up is closed first, so that the close by name cannot hit the one opened on the
    // next line.
    UiViewAuxTool::CloseTgtNormalUIViewWithName_GachaRewardShowUi();
    UiViewAuxTool::OpenNormalUIView_GachaRewardShowUi(draw);
}

} // namespace DiroDA
