/*
 * Formats the running damage total into the label once per frame.
 */
#include "battle/dormant/kill_score.h"

#include "battle/flow/battle_records.h"

namespace DiroDA {

void UiKillScoreCtlProxy::OnCreate() {
    SocreTextCtl = Owner().GetComponent<engine::Label>();
    SocreTextCtl->text.clear();
}

void UiKillScoreCtlProxy::RefreshScoreCtl() {
    // A total of 2,340,000 divides to 2.34 and shows as 2.3M.
    SocreTextCtl->text = Format("{0:F1}M", static_cast<float>(BattleDataWidget::TotalDamageToHostile) / 1e6f);
}

} // namespace DiroDA
