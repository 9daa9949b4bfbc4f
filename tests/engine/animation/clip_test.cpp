/*
 * Builds a scene object from JSON for each test, with a child called Panel and a ClipPlayer, lets
 * simulated time run and reads back the pose. Make registers the components before it parses the
 * template that names them. Two tests follow clips as they play; the last needs only Make, because
 * broken clip data has to throw while the object is being built.
 */
#include "engine/animation/clip_player.h"
#include "engine/assets/object_template.h"
#include "engine/engine_registry.h"
#include "engine/ui/canvas.h"
#include "support/engine_test.h"

#include <gtest/gtest.h>

using namespace engine;
using namespace support;

namespace {

// The panel starts inactive at y 7. No clip here has a track for y, so the 7 in later positions
// shows that animating x leaves the other axis alone.
Ref<SceneObject> Make(const std::string& player) {
    RegisterEngineComponents();
    const std::string panel = R"({"name": "Panel", "active": false, "at": [0, 7], "CanvasGroup": {}})";
    return ObjectTemplate(
               ParseJson(R"({"size": [9, 9], "children": [)" + panel + R"(], "ClipPlayer": )" + player + "}"))
        .Instantiate();
}

TEST(Clip, DrivesTheClonesOwnNodesAndHoldsItsLastPose) {
    const auto root = Make(R"({"clips": {
        "Show": {"Panel": {"active": {"0": true}, "x": {"0": 720, "0.2": 0}, "alpha": {"0": 0, "0.2": 1}}},
        "Hide": {"Panel": {"active": {"0": true, "0.2": false}, "alpha": {"0": 1, "0.2": 0}}}}})");
    const auto player = root->GetComponent<ClipPlayer>();
    const auto panel = root->Child(0);
    EXPECT_FALSE(player->Play("Missing"));

    player->Play("Hide");
    RunSeconds(0.1f);
    // Show interrupts Hide halfway. Play applies the pose of time 0 at once, so x is 720 before
    // another frame has run.
    player->Play("Show");
    EXPECT_EQ(panel->GetRectTransform()->AnchoredPosition(), Vec2(720, 7));
    RunSeconds(1);
    EXPECT_FALSE(player->IsPlaying());
    EXPECT_TRUE(panel->IsActive());
    EXPECT_EQ(panel->GetRectTransform()->AnchoredPosition(), Vec2(0, 7));
    EXPECT_EQ(panel->GetComponent<CanvasGroup>()->alpha, 1);

    player->Play("Hide");
    RunSeconds(1);
    EXPECT_FALSE(panel->IsActive());
}

TEST(Clip, TheDefaultOneLoopsAndRestartsOnActivation) {
    const auto root =
        Make(R"({"clip": "Pulse", "clips": {"Pulse": {"loop": true, ".": {"scale": {"0": 1, "1": [2, "Linear"]}}}}})");
    // Two and a half rounds of a one-second loop end halfway between 1 and 2, at 1.5. The
    // tolerance allows for about two frames.
    RunSeconds(2.5f);
    EXPECT_NEAR(root->GetTransform().LocalScale().x, 1.5f, 0.04f);
    root->SetActive(false);
    root->SetActive(true);
    EXPECT_EQ(root->GetTransform().LocalScale().x, 1);
}

TEST(Clip, ATemplateWithABrokenOneIsRefused) {
    // In turn: a default clip that is not in the list, a track for a child that does not exist,
    // and alpha on a root that has no CanvasGroup.
    for (const char* player : {R"({"clip": "Missing"})", R"({"clips": {"A": {"Nobody": {"x": {"0": 1}}}}})",
                               R"({"clips": {"A": {".": {"alpha": {"0": 1}}}}})"})
        EXPECT_THROW(Make(player), DataError) << player;
}

} // namespace
