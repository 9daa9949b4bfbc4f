/*
 * Puts each listed component on a small object, lets it run for a few frames, clones it, lets both
 * run and destroys them. Registration has to come first, because the templates name their
 * components by text. What the components complained about is looked up only after the whole list
 * has run.
 */
#include "app/component_registry.h"
#include "app/dormant/dormant_registry.h"
#include "engine/assets/object_template.h"
#include "engine/core/text.h"
#include "support/engine_test.h"

#include <gtest/gtest.h>

namespace {

using namespace engine;

// Split cuts at single spaces, so each line but the last ends in one; without it two names would
// merge into one.
constexpr std::string_view Components =
    "AutoDeActiveDelayTime BaseScrollView CameraShake destroyMe DifficultySltItem EventTriggerListener "
    "ExcSelectable GridView ItemUIView LinkByDummyObject LinkToDummyObject MessengerHelper NodeLinkMaster "
    "NodeLinkSlave PanelLayer ParticleLayer ParticleScaleComp ParticleSystemClipper RedDotBehaviour "
    "RunByRealTimeForParticale SandTableUIBattleSpeedButton ScreenEventListener ScrollViewControl "
    "SnapScrollCtrl SnapScrollItem Tab TextSpacing UiAvatarActuator UIBtnScaleEffect UIButtonEventListener "
    "UIButtonEventListenerExtend UIButtonLongPress UIClickFxHandler UIDragEventListener "
    "UiEntrySltSliderMonitor UiExtendedSlider UiKillScoreCtlProxy UiSkillNameEftProxy UiSltLaunchEntryCtlProxy";

// Has no braces of its own, since the test joins it behind the component, as in {"Tab": {},
// "size": 10, ...}.
constexpr const char* Surroundings =
    R"("size": 10, "Label": {}, "ScrollRect": {"content": "Content"}, "children": [{"name": "Content"}])";

TEST(DormantComponents, RunFromATemplateAndAsItsClones) {
    DiroDA::RegisterComponents();
    DiroDA::RegisterDormantComponents();
    for (const std::string& name : Split(Components, ' ')) {
        const ObjectTemplate source(ParseJson("{\"" + name + "\": {}, " + Surroundings + "}"));
        const auto first = source.Instantiate();
        support::RunFrames(2);
        // The clone is taken from an object that has already run, not from a fresh one.
        const auto second = SceneObject::Instantiate(first);
        support::RunFrames(2);
        first->Destroy();
        second->Destroy();
        support::RunFrames();
        // A handle turns false once its object is gone, so one survivor of the two is enough to
        // fail.
        EXPECT_FALSE(first || second) << name;
    }
    // Only these three miss something here.
    for (const char* complaint : {"a required ParticleSystem is missing", "找不到红点配置", "scrollRect is null!"})
        EXPECT_GT(support::TookFailure(complaint), 0) << complaint;
}

} // namespace
