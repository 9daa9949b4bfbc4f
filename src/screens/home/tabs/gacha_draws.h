// What the summoning tab and the reward screen share: showing the price of a draw, and asking for one at that price.
#pragma once

#include "services/gacha/gacha_services.h"
#include "ui/screen_bases/screen.h"
#include "widgets/items/cost_field_handle.h"

namespace DiroDA::GachaDraws {

using Operation = std::shared_ptr<GaChaOperationService>;

// Does nothing without a field. `host` keeps the icon loaded.
void ShowCost(const UiNodeHost& host, const CtlWidget_ResCostField_Handle::Ptr& field, const GachaDrawCost& cost);

Operation CreateOperation(const GachaMainUiViewService& pool, GaChaOpReqTag request);

// Plays the confirm sound and queues the draw as a task of `screen`, whose close cancels it. When the player cannot
// pay, it plays the cancel sound and gives false.
bool TryQueuePaidDraw(UiScreenBasal& screen, const GachaMainUiViewService& pool, GaChaOpReqTag request,
                      void (*resultAction)(const Operation&));

} // namespace DiroDA::GachaDraws
