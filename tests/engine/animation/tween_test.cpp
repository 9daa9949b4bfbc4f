/*
 * Checks how values change over time, from the bare easing curves through keyframes to running
 * tweens and a shaking camera. Curves and keyframes are plain calculations, asked for a value at a
 * given time. Tweens and the shaker only advance when frames are run, so those tests start them,
 * run a set time and then look at the transform and at which completions were called.
 */
#include "engine/animation/camera_shaker.h"
#include "engine/animation/keyframes.h"
#include "engine/animation/tween.h"
#include "engine/render/camera.h"
#include "engine/scene/scene_object.h"
#include "support/engine_test.h"

#include <gtest/gtest.h>

using namespace engine;
using namespace support;

namespace {

Transform& NewTransform() {
    // The handle is dropped here. The reference stays usable because the scene keeps the object
    // until it is destroyed.
    return SceneObject::Create()->GetTransform();
}

TEST(Ease, EveryCurveIsContinuousAndTheElasticOneOvershoots) {
    for (const Ease ease : EnumValues<Ease>())
        for (int i = 0; i < 1000 && ease != Ease::Step; ++i)
            ASSERT_NEAR(ApplyEase(ease, i / 1000.0f), ApplyEase(ease, (i + 1) / 1000.0f), 0.02f) << EnumName(ease);
    EXPECT_FLOAT_EQ(ApplyEase(Ease::OutQuad, 0.5f), 0.75f);
    EXPECT_FLOAT_EQ(ApplyEase(Ease::InCubic, 0.5f), 0.125f);
    EXPECT_GT(ApplyEase(Ease::InOutElastic, 0.6f), 1);
}

TEST(Ease, ANumberThatNamesNoCurveIsRefusedInContentAndLinearInCode) {
    // Content may name a curve by its number. One out of range is an error there, while in code it
    // falls back to linear, which returns 0.25 unchanged.
    EXPECT_EQ(FromJson<Ease>("2"), Ease::OutSine);
    EXPECT_THROW(FromJson<Ease>("17"), DataError);
    EXPECT_EQ(ApplyEase(static_cast<Ease>(17), 0.25f), 0.25f);
}

TEST(Keyframes, AreSortedEasedAndHeldAtBothEnds) {
    // The later key comes first to show the sorting, and the plain 0 fills both parts of the
    // vector. The curve belongs to the key it leads to: halfway, at 2, InQuad gives 0.25, hence
    // (1, 2).
    const auto keys = FromJson<Keyframes<Vec2>>(R"({"3": [4, 8, "InQuad"], "1": 0})");
    EXPECT_EQ(keys.At(0), Vec2(0));
    EXPECT_EQ(keys.At(2), Vec2(1, 2));
    EXPECT_EQ(keys.At(9), Vec2(4, 8));
    EXPECT_THROW(FromJson<Keyframes<float>>(R"({"soon": 1})"), DataError);
    EXPECT_THROW(FromJson<Keyframes<float>>(R"({"1": [1, "Wobbly"]})"), DataError);
}

TEST(Tween, StartsFromWhereItIsAfterTheDelayAndLandsExactly) {
    Transform& node = NewTransform();
    int completions = 0;
    Tween::LocalMoveX(node, -528, Seconds(0.2f)).SetDelay(Seconds(0.5f)).OnComplete([&] { ++completions; });
    RunSeconds(0.3f);
    // Moved during the delay. The tween has to read its start when the delay ends at 0.5, so at
    // 0.55 it is already to the left of -400.1, and y keeps its 7.
    node.SetLocalPosition({-400.1f, 7, 0});
    RunSeconds(0.25f);
    EXPECT_LT(node.LocalPosition().x, -400.1f);
    EXPECT_EQ(completions, 0);
    RunSeconds(1);
    EXPECT_EQ(node.LocalPosition(), Vec3(-528, 7, 0));
    EXPECT_EQ(completions, 1);
}

TEST(Tween, FollowsAPathAtAnEvenPaceAndWaitsWhileTimeStands) {
    Transform& node = NewTransform();
    // The path is 1 + 3 = 4 long. Half the time covers 2 of it: 1 along x and 1 up, which gives
    // (1, 1, 0). The 30 frames at time scale 0 must add nothing.
    Tween::MoveAlong(node, {{0, 0, 0}, {1, 0, 0}, {1, 3, 0}}, Seconds(1)).SetEase(Ease::Linear);
    RunFrames(30);
    Time::SetScale(0);
    RunFrames(30);
    EXPECT_NEAR(glm::distance(node.Position(), Vec3(1, 1, 0)), 0, 1e-3f);
}

TEST(Tween, NeverCompletesOnceKilledOrWithoutItsTarget) {
    Transform& killed = NewTransform();
    Transform& destroyed = NewTransform();
    Transform& bystander = NewTransform();
    std::vector<Transform*> completed;
    for (Transform* node : {&killed, &destroyed, &bystander})
        Tween::Scale(*node, Vec3(2), Seconds(0.1f)).OnComplete([&completed, node] { completed.push_back(node); });
    // Lets the tweens get under way, so that the killed one stops at a scale between 1 and 2.
    RunFrames(2);
    Tween::KillAll(killed);
    destroyed.Owner().Destroy();
    RunSeconds(1);
    EXPECT_EQ(completed, std::vector{&bystander});
    EXPECT_LT(killed.LocalScale().x, 2);
}

TEST(Tween, ACompletionMayDestroyKillStartAndThrow) {
    Transform& first = NewTransform();
    Transform& second = NewTransform();
    int chained = 0;
    // Ends in the first frame, and its completion changes the set of tweens while that set is
    // being worked through.
    Tween::Move(first, Vec3(1), Seconds(0)).OnComplete([&] {
        first.Owner().Destroy();
        // The first tween of second is due in this same frame. Killing it must still prevent its
        // completion, which would fail the test.
        Tween::KillAll(second);
        for (int i = 0; i < 50; ++i)
            Tween::Move(second, Vec3(2), Seconds(0)).OnComplete([&] { ++chained; });
        throw std::runtime_error("careless");
    });
    Tween::Move(second, Vec3(1), Seconds(0)).OnComplete([] { ADD_FAILURE(); });
    RunFrames();
    // Tweens started from a completion wait for a later frame, even with no duration. Otherwise
    // one that restarts itself could keep a frame from ending.
    EXPECT_EQ(chained, 0);
    RunFrames(2);
    EXPECT_EQ(chained, 50);
    EXPECT_EQ(TookFailure("careless"), 1);
}

TEST(CameraShaker, ComesToRestExactlyWhileTheDockMoves) {
    const auto dock = SceneObject::Create();
    const auto shaker = SceneObject::Create("Camera", dock)->AddComponent<CameraShaker>();
    shaker->presets = {{.number = 7}, {.number = 11}};
    const auto camera = shaker->Owner().AddComponent<Camera>();
    Tween::MoveY(dock->GetTransform(), 5, Seconds(0.2f));
    shaker->Shake(7);
    // No preset has this number, so the call must be ignored.
    shaker->Shake(99);
    shaker->ShakeLoop(11);
    RunSeconds(1.01f);
    EXPECT_NE(camera->viewOffset, Vec2(0));
    shaker->StopLoop(11);
    RunSeconds(0.5f);
    EXPECT_FALSE(shaker->IsShaking());
    EXPECT_EQ(camera->viewOffset, Vec2(0));
    // The shake goes into the camera's view offset alone. The position therefore shows just the
    // dock's move to 5.
    EXPECT_EQ(camera->GetTransform().Position(), Vec3(0, 5, 0));
}

} // namespace
