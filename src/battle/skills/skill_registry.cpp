/*
 * Adds the component types to the component registry and then the four groups of graph actions,
 * which has to happen before a template that uses them is built.
 */
#include "battle/skills/skill_registry.h"

#include "battle/effects/attack/atk_eft_inst_proxy.h"
#include "battle/effects/vfx_motion_assistant.h"
#include "battle/skills/actions/skill_actions.h"
#include "battle/skills/context_logic_go_proxy.h"

namespace DiroDA {

void RegisterSkillComponents() {
    ComponentRegistry::Add<StdEftInstProxy, AtkEftInstProxy, AtkEftPhyWdtComp, VfxMotionAssistant, SkillLogicGoProxy>();
    RegisterLaunchActions();
    RegisterCommandActions();
    RegisterQueryActions();
    RegisterTimeActions();
}

} // namespace DiroDA
