/*
 * Checks how effect instances from the depots start, expire, get disposed of and are reused. The
 * fixture boots components, layers, assets and pools in that order; a test then plays or acquires
 * an effect, advances frames, and looks at the instance and the depot's live dictionary.
 * Discarding happens in two steps, a flag at once and removal on a later tick, so the tests run
 * frames between them. Failures logged on the way are taken from the support code by the test that
 * provokes them.
 */
#include "app/component_registry.h"
#include "battle/effects/attack/atk_eft_inst_depot.h"
#include "battle/effects/std_eft_inst_depot.h"
#include "battle/effects/vfx_motion_assistant.h"
#include "data/pools/go_inst_common_dock.h"
#include "engine/animation/effects/particle_system.h"
#include "engine/animation/effects/trail_renderer.h"
#include "engine/animation/skeleton/skeleton_renderer.h"
#include "engine/physics/rigidbody.h"
#include "support/game_data.h"
#include "system/quality/render_quality_manager.h"

#include <gmock/gmock.h>

namespace DiroDA {
namespace {

using support::RunFrames;
using support::RunSeconds;

class Effects : public testing::Test {
protected:
    // GoogleTest builds a new fixture for every test, so this boot sequence runs again before each
    // one.
    Effects() {
        RegisterComponents();
        LayerAux::InitLayerMask();
        support::BootAssets();
        GoInstCommonDock::BootUp();
        VfxGoInstDepot::BootUp();
        RunFrames();
    }

    // The play request yields an id, which is looked up among the live effects at once. An effect
    // that could not start therefore comes back as an empty reference.
    static Ref<VfxGoInstProxyBasal> Play(float aliveTime, const char* name = "StdEft_FireHit") {
        return VfxGoInstDepot::QueryAliveVfxGoInst(StdEftInstDepot::ReqPlayStdEftOnce(
            Faction::Local_Ally, name, Vec3(1, 2, 0), StdEftInstDepot::NoRotation, 1, aliveTime));
    }
    static size_t AliveCount() { return VfxGoInstDepot::AliveVfxGoInstDict().size(); }
};

TEST_F(Effects, ADisposedOneStaysRegisteredUntilTheNextTick) {
    const auto effect = Play(5);
    StdEftInstDepot::ReqDisposeStdEft(effect->VfxInstId());
    EXPECT_TRUE(effect->IsDiscarded());
    EXPECT_EQ(AliveCount(), 1);
    RunFrames();
    EXPECT_EQ(AliveCount(), 0);
    EXPECT_FALSE(effect->ActiveSelf());
}

TEST_F(Effects, BadAliveTimesAreLoggedAndStillEnd) {
    const auto instant = Play(0);
    const auto negative = Play(-2);
    // Zero ends within a frame, while a negative life gets about one second: it still runs after
    // 0.9 s and is gone by 1.1 s.
    EXPECT_EQ(support::TookFailure("特效生命期设定非法"), 2);
    RunFrames();
    EXPECT_TRUE(instant->IsDiscarded());
    RunSeconds(0.9f);
    EXPECT_TRUE(negative->IsRunning());
    RunSeconds(0.2f);
    EXPECT_EQ(AliveCount(), 0);

    EXPECT_FALSE(Play(1, "Missing"));
    // The two earlier failures were already taken, so all five of these come from the one unknown
    // name.
    EXPECT_THAT(support::TakeFailures(), testing::SizeIs(5));
}

TEST_F(Effects, AForgottenOneGoesBackAfterItsSafetyLifeInItsOwnTime) {
    const auto scaled = AtkEftInstDepot::AcquireAtkEftInst("AtkEft_Star", Faction::Local_Ally);
    const auto unscaled = AtkEftInstDepot::AcquireAtkEftInst("AtkEft_Star", Faction::Local_Ally);
    unscaled->SetDeltaTimeMode(EntityUpdateDeltaTimeMode::EUDTM_UnScale);
    // Both effects get the same pair of steps. The default one goes by 599 and keeps running, the
    // unscaled one goes by 600 and is discarded, so the limit lies above 599 and no higher than
    // 600.
    for (const auto& effect : {scaled, unscaled})
        effect->Ticker(599, 600);
    EXPECT_TRUE(scaled->IsRunning());
    EXPECT_TRUE(unscaled->IsDiscarded());
}

TEST_F(Effects, AReusedShotComesBackAsNewAndOnItsNewSidesLayer) {
    const auto shot = AtkEftInstDepot::AcquireAtkEftInst("AtkEft_Star", Faction::Local_Ally);
    shot->ConferOccupantEntryId(7);
    shot->ApplyScaleFactor(3);
    shot->LookAt2D(Vec3(5, 0, 0));
    shot->SetActive(true);
    shot->ReqMotionEftToward({1, 0}, 10, false);
    RunFrames(10);
    shot->Discard();
    // The discarded shot leaves the live set on this tick, so the next request can be served with
    // the same instance.
    RunFrames();

    // The checks below prove a reset only if this is the very instance that was scaled, turned and
    // moved above, hence the assertion.
    ASSERT_EQ(AtkEftInstDepot::AcquireAtkEftInst("AtkEft_Star", Faction::Local_Hostile), shot);
    EXPECT_EQ(shot->RootTran()->LocalScale(), Vec3(1));
    EXPECT_NEAR(shot->RootTran()->Up().y, 1, 1e-5);
    EXPECT_EQ(shot->VfxInstOccupantEntryId, 0);
    EXPECT_EQ(shot->Serial_AtkPhyWdt.at(0)->Owner().Layer(),
              LayerAux::ObtainLayerIndex(EngineLayer::LocalHostileAtkLayer));
    EXPECT_TRUE(shot->Serial_TrSet.at(0)->IsEnabled());
    EXPECT_EQ(shot->Serial_PsSet.at(0)->ParticleCount(), 0);

    shot->SetPosition(Vec3(0));
    shot->SetActive(true);
    RunFrames(10);
    // The first use left a motion of speed 10. Ten frames without any drift show that it was not
    // carried over.
    EXPECT_EQ(shot->RootPosition(), Vec3(0));
    EXPECT_GT(shot->Serial_PsSet.at(0)->ParticleCount(), 0);
}

TEST_F(Effects, ASkeletonPlaysItsStartAndThenLoopsAndABadOneIsLogged) {
    const auto effect = Play(5).As<StdEftInstProxy>();
    const auto skeleton = effect->Serial_SaWidget = effect->Root()->AddComponent<engine::SkeletonRenderer>();
    const auto playWith = [&](const std::string& animations) {
        skeleton->SetData(
            engine::SkeletonData::Read(engine::ParseJson(R"({"bones": {}, "animations": {)" + animations + "}}")));
        effect->PlayEffectOnce(5);
    };
    // The renderer has no skeleton data yet, which is the first of the two failures tested here.
    effect->PlayEffectOnce(5);
    EXPECT_EQ(support::TookFailure("SkeletalData Asset 丢失"), 1);
    playWith("");
    EXPECT_THAT(support::TakeFailures(),
                testing::ElementsAre(testing::HasSubstr("Play"), testing::HasSubstr("Animation Has Exception")));

    // Play lasts 0.5 s, so it is still current at 0.4 s and has given way to Loop by 2.4 s.
    playWith(R"("Play": {"root": {"x": {"0": 0, "0.5": 9}}}, "Loop": {"root": {"x": {"0": 9, "0.5": 0}}})");
    RunSeconds(0.4f);
    EXPECT_EQ(skeleton->CurrentAnimation(), "Play");
    RunSeconds(2);
    EXPECT_EQ(skeleton->CurrentAnimation(), "Loop");
}

TEST_F(Effects, OnlyTheLowestQualityCutsTheParticles) {
    using enum RenderQualityManager::RenderLevel;
    const auto effect = Play(5).As<StdEftInstProxy>();
    // A reference into the live settings lets each row set the limit and then read what Optimize
    // wrote.
    int32_t& most = effect->Serial_PsSet.at(0)->settings.maxParticles;
    // The low rows agree with halving in whole numbers and then keeping the result within 1 to
    // 100: 1000 gives 500 and then 100, 151 gives 75, 1 gives 0 and then 1.
    for (const auto& [level, before, after] :
         {std::tuple(MIDDLEEND, 1000, 1000), {LOWEND, 1000, 100}, {LOWEND, 151, 75}, {LOWEND, 1, 1}}) {
        RenderQualityManager::Level = level;
        most = before;
        effect->Optimize();
        EXPECT_EQ(most, after);
    }
}

TEST_F(Effects, ATemplateWithoutAProxyGetsOneAndADestroyedEffectIsForgotten) {
    const auto bare =
        VfxGoInstDepot::AcquireVfxGoInst<StdEftInstProxy>("Skill_Line1", AssetCategoryTag::ACT_SkillLogic);
    bare->SetPosition(Vec3(1));
    bare->Discard();
    // Destroying the object directly bypasses the depot's disposal, yet its entry must still
    // disappear.
    Play(5)->Root()->Destroy();
    RunFrames(2);
    EXPECT_EQ(AliveCount(), 0);
    // The pool reports the clone that never came back.
    EXPECT_THAT(support::TakeFailures(), testing::SizeIs(1));
}

} // namespace
} // namespace DiroDA
