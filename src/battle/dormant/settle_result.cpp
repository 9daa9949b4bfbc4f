/*
 * Asks the hostile depot at the moment of the call: an alive entry gives Fail, none gives Victory.
 */
#include "battle/dormant/settle_result.h"

#include "battle/field/faction_depots.h"

namespace DiroDA {

BattleLevelSettleResultInfo GenSettleResultInfoWidget::ReqGenSettleResultInfo() {
    return {LocalHostileFactionEntryDepot::HasAliveEntry() ? SettleResultTag::Fail : SettleResultTag::Victory};
}

} // namespace DiroDA
