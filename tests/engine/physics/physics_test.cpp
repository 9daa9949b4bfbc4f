/*
 * Moves a small circle past boxes and checks which overlaps are reported, in what order and how
 * often. MoveShot places the shot, runs a frame and hands over the names its Recorder collected.
 * Where one call leaves the shot is where the next sweep begins, so the order of the calls
 * matters.
 */
#include "engine/physics/collider.h"
#include "engine/scene/scene.h"
#include "support/engine_test.h"

#include <gmock/gmock.h>

namespace engine {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct Recorder : Component, TriggerListener {
    void OnTriggerEnter(Ref<Collider2D> other) override {
        hits.push_back(other->Owner().Name());
        if (spentByAHit)
            Owner().SetActive(false);
    }

    std::vector<std::string> hits;
    bool spentByAHit = false;
};

class PhysicsTest : public testing::Test {
protected:
    static constexpr int ShotLayer = 8;
    static constexpr int TargetLayer = 5;

    PhysicsTest() {
        Layers::SetCollision(ShotLayer, TargetLayer, true);
        shot_->SetLayer(ShotLayer);
        shot_->AddComponent<CircleCollider2D>()->radius = 0.1f;
    }

    static Ref<SceneObject> Target(const char* name, float x, int layer = TargetLayer) {
        const auto target = SceneObject::Create(name);
        target->SetLayer(layer);
        target->GetTransform().SetPosition({x, 0, 0});
        target->AddComponent<BoxCollider2D>()->size = {0.2f, 2};
        return target;
    }

    std::vector<std::string> MoveShot(float x, float y = 0) {
        shot_->GetTransform().SetPosition({x, y, 0});
        support::RunFrames();
        return std::exchange(recorder_->hits, {});
    }

    // Must stay declared before recorder_, whose initializer uses it.
    Ref<SceneObject> shot_ = SceneObject::Create("Shot");
    Ref<Recorder> recorder_ = shot_->AddComponent<Recorder>();
};

// The box reaches 0.1 to each side of x = 2 and the shot's radius is 0.1, so they overlap between
// 1.8 and 2.2.
TEST_F(PhysicsTest, AnOverlapIsReportedOnceToBothSidesUntilItEnds) {
    const auto targetHits = Target("Near", 2)->AddComponent<Recorder>();
    Target("Friend", 2, 0);
    EXPECT_THAT(MoveShot(1), IsEmpty());
    EXPECT_THAT(MoveShot(1.9f), ElementsAre("Near"));
    EXPECT_THAT(MoveShot(2.1f), IsEmpty());
    EXPECT_THAT(MoveShot(3), IsEmpty());
    EXPECT_THAT(MoveShot(2), ElementsAre("Near"));
    EXPECT_THAT(targetHits->hits, ElementsAre("Shot", "Shot"));
}

// The boxes reach up to y = 1 and the shot adds 0.1, so at 1.5 it passes above them. On the way
// back Far comes first and deactivates the shot, so Near goes unreported.
TEST_F(PhysicsTest, AFastShotHitsEverythingOnItsWayNearestFirst) {
    Target("Far", 6);
    Target("Near", 3);
    MoveShot(0, 1.5f);
    EXPECT_THAT(MoveShot(50, 1.5f), IsEmpty());
    MoveShot(0, 1.5f);
    MoveShot(0);
    EXPECT_THAT(MoveShot(50), ElementsAre("Near", "Far"));

    recorder_->spentByAHit = true;
    EXPECT_THAT(MoveShot(0), ElementsAre("Far"));
}

// Going from 9 to 0 would cross Near at 3, but reactivation starts the sweep anew. The second 3
// reports again without any movement.
TEST_F(PhysicsTest, AReusedShotIsNotSweptFromItsOldPlaceAndReportsAfresh) {
    Target("Near", 3);
    MoveShot(9);
    for (const float x : {0.0f, 3.0f, 3.0f}) {
        shot_->SetActive(false);
        shot_->SetActive(true);
        EXPECT_EQ(MoveShot(x).size(), x == 3 ? 1u : 0u);
    }
}

// Turned and scaled by 3, the box reaches 3 along x and 0.3 along y. With the radius that makes
// 0.4, between the two heights tried.
TEST_F(PhysicsTest, AShapeFollowsTurnMirrorAndScale) {
    Transform& target = Target("Flat", 0)->GetTransform();
    target.SetLocalEulerAngles({0, -180, 90});
    target.SetLocalScale(Vec3(3));
    EXPECT_THAT(MoveShot(2.9f, 0.5f), IsEmpty());
    EXPECT_THAT(MoveShot(2.9f, 0.35f), ElementsAre("Flat"));
}

} // namespace
} // namespace engine
