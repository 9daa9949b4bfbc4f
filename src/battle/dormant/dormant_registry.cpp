/*
 * Enters the speed button, the kill score, the skill banner and the launch selector's three
 * components in ComponentRegistry; nothing is entered until RegisterDormantBattleComponents is
 * called.
 */
#include "battle/dormant/dormant_registry.h"

#include "battle/dormant/kill_score.h"
#include "battle/dormant/launch_selector.h"
#include "battle/dormant/skill_name_banner.h"
#include "battle/dormant/speed_button.h"

namespace DiroDA {

void RegisterDormantBattleComponents() {
    ComponentRegistry::Add<SandTableUIBattleSpeedButton, UiKillScoreCtlProxy, UiSkillNameEftProxy>();
    ComponentRegistry::Add<UiSltLaunchEntryCtlProxy, UiEntrySltSliderMonitor, UiExtendedSlider>();
}

} // namespace DiroDA
