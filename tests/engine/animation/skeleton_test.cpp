/*
 * Poses a small figure with two arms by playing its animations, and compares bone positions with
 * values worked out by hand. The fixture gives each test a fresh node with a canvas and a renderer
 * that has read Figure. Changing the animation moves the bones at once or blends, depending on
 * whether the figure has stayed active. The last test needs no node, since reading broken data has
 * to throw by itself.
 */
#include "engine/animation/skeleton/skeleton_renderer.h"
#include "engine/ui/canvas.h"
#include "support/engine_test.h"

#include <gtest/gtest.h>

using namespace engine;
using namespace support;

namespace {

// Places are in the figure's own space, not relative to the parent: at rest the hand is at (50,
// 100), though its parent is at (20, 100). A flipped bone mirrors what hangs on it, so the glove,
// 30 to the right of armL at x -20, comes out 30 to the left, at x -50.
constexpr const char* Figure = R"({
    "mix": 0.1,
    "bones": {
        "hand": {"parent": "armR", "at": [50, 100]},
        "armR": {"at": [20, 100]},
        "armL": {"at": [-20, 100], "flip": true},
        "glove": {"parent": "armL", "at": [10, 100]}
    },
    "skins": {"red": {"hand": {"color": "#ff0000"}}},
    "animations": {
        "Idle": {"root": {"y": {"0": 0, "1": 0}}},
        "Raise": {"armL armR": {"rotation": {"0": 0, "0.5": 90}}}
    }
})";

class Skeleton : public testing::Test {
protected:
    Skeleton() {
        node->AddComponent<Canvas>();
        figure->SetData(SkeletonData::Read(ParseJson(Figure)));
    }

    bool IsAt(std::string_view bone, Vec2 place) const {
        return glm::distance(figure->BonePosition(figure->FindBone(bone).value()), place) < 1e-3f;
    }

    // The order of these two members matters, because the renderer is added to the node that is
    // created before it.
    Ref<SceneObject> node = SceneObject::CreateRect("Figure");
    Ref<SkeletonRenderer> figure = node->AddComponent<SkeletonRenderer>();
};

TEST_F(Skeleton, BonesFollowTheirParentsAndFlippedOnesMirror) {
    figure->SetAnimation("Raise", false);
    RunSeconds(2);
    // Turning by 90 degrees takes the hand's offset from armR from (30, 0) to (0, 30), which gives
    // (20, 130). The glove ends as high above its own arm.
    EXPECT_TRUE(IsAt("hand", {20, 130}));
    EXPECT_TRUE(IsAt("glove", {-20, 130}));
    figure->SetEmptyAnimation();
    EXPECT_TRUE(IsAt("hand", {50, 100}));
    EXPECT_TRUE(IsAt("glove", {-50, 100}));

    node->GetComponent<Canvas>()->DestroyNow();
    // Without a canvas the same figure is measured in world units instead of pixels.
    EXPECT_TRUE(IsAt("hand", Vec2(50, 100) / WorldPixelsPerUnit));
}

TEST_F(Skeleton, AQueuedAnimationStartsWhenTheOneBeforeEnds) {
    struct Case {
        bool loop;
        float timeScale, queuedAt, delay, startsAt;
    };
    // Raise lasts 0.5 seconds, or 0.25 at double speed. A looping one is left at the end of its
    // current round, so an animation queued at 0.7 starts at 1. A delay of 0.2 starts the next one
    // then, without waiting for the end.
    for (const Case c : {Case{false, 1, 0, 0, 0.5f}, Case{false, 2, 0, 0, 0.25f}, Case{true, 1, 0.7f, 0, 1},
                         Case{false, 1, 0, 0.2f, 0.2f}}) {
        figure->SetAnimation("Raise", c.loop).timeScale = c.timeScale;
        RunSeconds(c.queuedAt);
        figure->AddAnimation("Idle", true, c.delay);
        // Stops 0.04 seconds before the change, and the next run ends as far behind it, so a start
        // that is too early fails as well as one that is too late.
        RunSeconds(c.startsAt - c.queuedAt - 0.04f);
        EXPECT_EQ(figure->CurrentAnimation(), "Raise") << c.startsAt;
        RunSeconds(0.08f);
        EXPECT_EQ(figure->CurrentAnimation(), "Idle") << c.startsAt;
    }
}

TEST_F(Skeleton, BlendsWhileInSightButComesOutOfAPoolAtRest) {
    for (const bool pooled : {false, true}) {
        figure->SetAnimation("Raise", false);
        RunSeconds(1);
        // Without pooling neither call changes anything, and Idle blends over 0.1 seconds from the
        // raised arm, so the hand is still at (20, 130). Going through inactive drops the old pose
        // and the blend.
        node->SetActive(!pooled);
        node->SetActive(true);
        figure->SetAnimation("Idle", true);
        EXPECT_TRUE(IsAt("hand", pooled ? Vec2(50, 100) : Vec2(20, 130)));
    }
}

TEST_F(Skeleton, UnknownNamesThrowAndChangeNothing) {
    figure->SetAnimation("Idle", true);
    figure->SetSkin("red");
    // Names are case-sensitive, as with HAND below.
    EXPECT_THROW(figure->SetAnimation("idle", true), DataError);
    EXPECT_THROW(figure->AddAnimation("Dance", true), DataError);
    EXPECT_THROW(figure->SetSkin("blue"), DataError);
    EXPECT_EQ(figure->CurrentAnimation(), "Idle");
    EXPECT_EQ(figure->Skin(), "red");
    EXPECT_FALSE(figure->FindBone("HAND"));
    figure->SetData(nullptr);
    EXPECT_THROW(figure->SetAnimation("Idle", true), NullReference);
}

TEST(SkeletonData, RefusesBrokenSkeletons) {
    // In turn: parents in a circle, an unknown parent, an animation for an unknown bone, and an
    // unknown property.
    for (const char* source : {
             R"({"bones": {"a": {"parent": "b"}, "b": {"parent": "a"}}})",
             R"({"bones": {"a": {"parent": "nobody"}}})",
             R"({"bones": {"a": {}}, "animations": {"Play": {"b": {"x": {"0": 1}}}}})",
             R"({"bones": {"a": {}}, "animations": {"Play": {"a": {"sclae": {"0": 1}}}}})",
         })
        EXPECT_THROW(SkeletonData::Read(ParseJson(source)), DataError) << source;
}

} // namespace
