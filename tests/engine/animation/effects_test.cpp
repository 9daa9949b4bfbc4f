/*
 * Runs particles, trails and floating texts for a set time and then counts what is left, or the
 * pixels that were drawn. The particle tests start from the settings of NewParticles and change
 * what they need, so their expected numbers follow from its burst, rate, duration and lifetime.
 * The text tests open the catalog first and give the manager its styles from JSON and then a
 * camera, without which it shows nothing.
 */
#include "engine/animation/effects/floating_text_manager.h"
#include "engine/animation/effects/particle_system.h"
#include "engine/animation/effects/trail_renderer.h"
#include "engine/assets/catalog.h"
#include "engine/render/camera.h"
#include "engine/render/images/bitmap.h"
#include "engine/render/painter.h"
#include "support/engine_test.h"

#include <gtest/gtest.h>

using namespace engine;
using namespace support;

namespace {

Ref<ParticleSystem> NewParticles(Ref<SceneObject> parent = {}) {
    const auto particles = SceneObject::Create("Particles", parent)->AddComponent<ParticleSystem>();
    // A burst of 5 and then 10 a second for 1.05 seconds makes 15. The duration goes a little
    // beyond one second so that rounding of frame times can't lose the tenth. With a lifetime of 2
    // seconds, none of them has died when the first test counts at 1.5.
    particles->settings.burst = 5;
    particles->settings.rate = 10;
    particles->settings.duration = 1.05f;
    particles->settings.lifetime = Vec2(2);
    return particles;
}

TEST(Particles, EndByThemselvesAndLeaveTheGamesRandomNumbersAlone) {
    // A copy of the shared generator. The two agree at the end only if the particles drew none of
    // their numbers from the shared one.
    Random untouched = Random::Shared();
    const auto particles = NewParticles();
    RunSeconds(1.5f);
    EXPECT_EQ(particles->ParticleCount(), 15);
    RunSeconds(2);
    EXPECT_FALSE(particles->IsPlaying());
    EXPECT_EQ(Random::Shared().Next(), untouched.Next());
}

TEST(Particles, AlignedOnesAreStretchedAlongTheirFlight) {
    const auto particles = NewParticles();
    const auto texture = std::make_shared<Texture>(std::make_shared<Bitmap>(4, 8));
    // Replaces the whole settings object, so nothing that NewParticles set remains.
    particles->settings = {.sprite = std::make_shared<Sprite>(Sprite{.texture = texture, .size = {4, 8}}),
                           .burst = 1,
                           .direction = Vec2(0),
                           .speed = Vec2(100),
                           .size = Vec2(10),
                           .align = true,
                           .lengthScale = 3,
                           .velocityScale = 0.4f};
    RunFrames(2);
    DrawList list;
    particles->Draw(Painter(list).Within(Affine::Move({300, 300})));
    // A width of 10 makes the 4 by 8 sprite 20 long. Times the length scale of 3 that is 60, and
    // the speed of 100 times 0.4 adds 40, so the area is 10 * 100 = 1000 pixels.
    EXPECT_NEAR(list.FilledPixels(), 10 * (20 * 3 + 40), 1);
}

TEST(Particles, StopWithTheirChildrenAndStartAgainOnActivation) {
    const auto parent = NewParticles();
    const auto child = NewParticles(parent->Owner());
    RunSeconds(0.5f);
    parent->Clear();
    parent->Stop();
    // At 10 a second a child that was merely cleared would have about three new particles by now,
    // so the zero shows that it was stopped too.
    RunSeconds(0.3f);
    EXPECT_EQ(child->ParticleCount(), 0);
    parent->Owner().SetActive(false);
    parent->Owner().SetActive(true);
    // Two frames are enough for the burst but too short for the first particle of the steady rate,
    // which leaves exactly 5.
    RunFrames(2);
    EXPECT_EQ(child->ParticleCount(), 5);
}

TEST(Particles, ObeyThePauseTheEmissionSwitchAndTheCap) {
    const auto particles = NewParticles();
    particles->settings.loop = true;
    particles->settings.maxParticles = 8;
    RunFrames(2);
    particles->Pause();
    // Longer than the lifetime of 2 seconds: the 5 particles survive only because their age stands
    // still as well.
    RunSeconds(5);
    particles->Play();
    RunFrames();
    EXPECT_EQ(particles->ParticleCount(), 5);
    // Another second would bring the count to 15 without the cap of 8.
    RunSeconds(1);
    EXPECT_EQ(particles->ParticleCount(), 8);
    particles->emitting = false;
    // Just over one lifetime, so even the youngest particle has died and no new one has taken its
    // place.
    RunSeconds(2.1f);
    EXPECT_EQ(particles->ParticleCount(), 0);
}

TEST(Trail, KeepsOnlyTheRecentWayAndForgetsItWhenDisabled) {
    const auto trail = SceneObject::Create()->AddComponent<TrailRenderer>();
    for (int i = 0; i < 60; ++i) {
        trail->GetTransform().SetPosition(Vec3(i));
        RunFrames();
    }
    // The trail moves in each of the 60 frames, yet only about the last twelve points, a fifth of
    // a second, are still there.
    EXPECT_NEAR(trail->PointCount(), 12, 1);
    trail->SetEnabled(false);
    EXPECT_EQ(trail->PointCount(), 0);
}

TEST(FloatingText, NeedsACameraAndAKnownStyleAndGoesAway) {
    Catalog::Open(PackFolder()); // for the font
    const auto manager = SceneObject::Create()->AddComponent<FloatingTextManager>();
    ReadField(*manager, ParseJson(R"({"styles": {"Hit": {"motion": {"y": {"0": 0, "0.5": 40}}}}})"));
    // There is no camera yet, so this text is dropped. The count of 1 further down is the second
    // text alone, whose motion ends at 0.5 seconds, between the two counts.
    manager->Show("1", Vec3(0), "Hit");
    manager->camera = SceneObject::Create()->AddComponent<Camera>();
    manager->Show("2", Vec3(0), "Hit");
    EXPECT_THROW(manager->Show("3", Vec3(0), "Miss"), DataError);
    RunSeconds(0.4f);
    EXPECT_EQ(manager->TextCount(), 1);
    RunSeconds(0.2f);
    EXPECT_EQ(manager->TextCount(), 0);
}

TEST(FloatingText, LooksForAFreePlaceAndNeverLiesOnAnother) {
    Catalog::Open(PackFolder()); // for the font
    const auto manager = SceneObject::Create()->AddComponent<FloatingTextManager>();
    ReadField(*manager, ParseJson(R"({"styles": {"Hit": {"scatter": [300, 0]}}})"));
    manager->camera = SceneObject::Create()->AddComponent<Camera>();
    for (int i = 0; i < 3; ++i)
        manager->Show("8888", Vec3(0), "Hit");
    EXPECT_EQ(manager->TextCount(), 3);
    // With 23 texts asked for at one place, the scatter of 300 leaves room for no more than four,
    // and the others must not be kept.
    for (int i = 0; i < 20; ++i)
        manager->Show("8888", Vec3(0), "Hit");
    EXPECT_LE(manager->TextCount(), 4);
}

} // namespace
