/*
 * Prepares gacha operations from a pool and queues the paid ones on the screen that asks. The pool
 * is asked first whether the draw can be made, so a refused request creates no operation and no
 * task.
 */
#include "screens/home/tabs/gacha_draws.h"

#include "ui/screen_bases/feedback.h"

namespace DiroDA::GachaDraws {

void ShowCost(const UiNodeHost& host, const CtlWidget_ResCostField_Handle::Ptr& field, const GachaDrawCost& cost) {
    if (field)
        field->SetCostArg(host.TryObtainSprite(cost.Icon), cost.Amount, cost.Held);
}

Operation CreateOperation(const GachaMainUiViewService& pool, GaChaOpReqTag request) {
    const auto operation = std::make_shared<GaChaOperationService>();
    operation->ConferOpArg(pool.GenDrawRequest(request));
    return operation;
}

bool TryQueuePaidDraw(UiScreenBasal& screen, const GachaMainUiViewService& pool, GaChaOpReqTag request,
                      void (*resultAction)(const Operation&)) {
    if (!pool.CanImpGachaOperation(request)) {
        PlayCancelSound();
        return false;
    }
    // A true result stands for a queued draw; its outcome reaches resultAction later.
    return PlayAnswerSound(
        screen.ReqRegisterPropertyOpTask_OpSvr(CreateOperation(pool, request), resultAction, OpTaskGuard::None));
}

} // namespace DiroDA::GachaDraws
