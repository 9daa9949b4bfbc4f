#include "engine/animation/effects/particle_system.h"
#include "engine/scene/frame_loop.h"
#include "framework/dormant/components/object_lifetime.h"
#include "framework/dormant/components/particle_controls.h"
#include "framework/dormant/helpers/extend_routines.h"
#include "framework/dormant/helpers/random_sources.h"
#include "framework/dormant/tween/progress_methods.h"
#include "framework/dormant/tween/tweener.h"
#include "framework/foundation/bezier.h"

#include "trace.h"

namespace DiroDA {
namespace {

using namespace Hollowmere::Nivo;
using Ease = EasingFunction::Ease;

void NoteValue(float value) {
    Trace() += ToText(value) + " ";
}

std::string TraceQuarterSeconds(int count) {
    for (int i = 0; i < count; ++i) {
        engine::FrameLoop::Step(0.25f);
        Trace() += '|';
    }
    return std::exchange(Trace(), {});
}

TEST(Easing, EveryEaseSpansItsRangeAndItsDerivativeIsItsSlope) {
    for (int number = 0; number < 32; ++number) {
        SCOPED_TRACE(number);
        const auto ease = EasingFunction::GetEasingFunction(Ease(number));
        EXPECT_NEAR(ease(2, 4, 0), 2, 0.01);
        EXPECT_NEAR(ease(2, 4, 1), 4, 0.01);
        for (const float v : {0.15f, 0.4f, 0.6f, 0.85f}) {
            const float slope = (ease(2, 4, v + 0.001f) - ease(2, 4, v - 0.001f)) / 0.002f;
            EXPECT_NEAR(EasingFunction::GetEasingFunctionDerivative(Ease(number))(2, 4, v), slope, 0.02);
        }
    }
    EXPECT_EQ(EasingFunction::GetEasingFunction(Ease(32)), nullptr);
    EXPECT_NEAR(EasingFunction::EaseInOutQuad(0, 1, 0.75f), 0.875, 1e-5);
    EXPECT_NEAR(EasingFunction::EaseOutElastic(0, 1, 0.15f), 1.353553, 1e-5);
    EXPECT_NEAR(EasingFunction::EaseInOutBack(0, 1, 0.25f), -0.099682, 1e-5);
}

TEST(Tweener, WaitsPausesAndCompletes) {
    const auto tweener = Tweener::Create(0.5f, 0.5f, Note("<"), NoteValue, Note(">"));
    tweener->Play();
    EXPECT_EQ(TraceQuarterSeconds(3), "|<0 |0.5 |");
    tweener->Pause();
    EXPECT_EQ(TraceQuarterSeconds(1), "|");
    tweener->Play();
    EXPECT_EQ(TraceQuarterSeconds(2), "1 >||");
    EXPECT_FALSE(tweener->SetEase(Ease::Spring));

    const auto instant = Tweener::Create(0, nullptr, NoteValue, nullptr);
    EXPECT_EQ(instant, tweener);
    instant->Play().Tick(0);
    EXPECT_EQ(Trace(), "1 ");
}

TEST(Tweener, ACallbackMayKillItsTweenerAndStartOthers) {
    const auto tweener = Tweener::Create(1, 0.0f, Note("never"));
    tweener->Play().OnUpdate([&, word = std::string(40, 'k')](float) {
        tweener->Kill(false);
        Tweener::Create(1, nullptr, NoteValue, Note(">"))->Kill(true);
        Tweener::Create(1, nullptr, NoteValue, nullptr)->Play();
        Trace() += word.front();
    });
    EXPECT_EQ(TraceQuarterSeconds(2), "1 >k|0.25 |");
}

TEST(Tweener, ACallbackThatThrowsStopsNoOtherAndIsNotCalledAfterAKill) {
    const auto fail = [](const char* word) {
        Trace() += word;
        Fail();
    };
    const auto broken = Tweener::Create(1, [=] { fail("<"); }, [=](float) { fail("!"); }, Note(">"));
    broken->Play();
    Tweener::Create(1, nullptr, NoteValue, nullptr)->Play();
    EXPECT_EQ(TraceQuarterSeconds(1), "<!0.25 |");
    broken->Kill(true);
    EXPECT_EQ(TraceQuarterSeconds(1), "!>0.5 |");
    EXPECT_EQ(support::TookFailure("boom"), 3);
}

Routine Steps(std::string word, int frames) {
    for (int i = 0; i < frames; ++i) {
        Trace() += word;
        co_yield engine::NextFrame();
    }
}

Routine StepsThenWait() {
    co_yield engine::NextFrame();
    Trace() += "a";
    co_yield Seconds(0.5f);
    Trace() += "b";
}

TEST(Routines, AreHurriedRepeatedAndCombined) {
    using namespace EngineExtend;
    const Ref<Component> host = SceneObject::Create()->GetTransform();
    StartImmediate(host, StepsThenWait());
    StartSkipRoutine(host, StepsThenWait());
    EXPECT_EQ(TraceQuarterSeconds(2), "aba|b|");

    const RoutineId repeating = InvokeRepeating(host, Note("r"), Seconds(0.25f), Seconds(0.5f));
    EXPECT_EQ(TraceQuarterSeconds(3), "r||r|");
    engine::StopRoutine(repeating);

    const std::vector<std::function<Routine()>> functions{[] { return Steps("a", 1); }, [] { return Steps("b", 2); }};
    engine::StartRoutine(*host, InvokeListSerial(functions));
    EXPECT_EQ(TraceQuarterSeconds(3), "ab|b||");
    engine::StartRoutine(*host, Merge(InvokeListParallel(functions, host), {Steps("!", 1)}));
    EXPECT_EQ(TraceQuarterSeconds(3), "abb|!||");
}

TEST(Progress, EndsOnceOnReachingItsTargetAndCrossesLevels) {
    ViTimerMethod timer;
    timer.Init(10, 2);
    timer.OnEnd = Note("end ");
    timer.OnValueChanged = NoteValue;
    timer.Start();
    for (int second = 0; second < 3; ++second)
        timer.ProcessTime(1);
    EXPECT_EQ(std::exchange(Trace(), {}), "5 end 10 ");

    UpGradeMethod bar;
    bar.SetData(1, 10);
    bar.SetData(2, 20);
    bar.OnValueChanged = [](int value, int threshold) { Trace() += Format("{0}/{1} ", value, threshold); };
    bar.Start(1, 4, 8);
    bar.ProcessTime(0.5f);
    bar.ProcessTime(1);
    EXPECT_EQ(Trace(), "8/10 2/20 ");
    int level = 0;
    int value = 0;
    bar.GetLowLevelAndValue(2, 2, 8, level, value);
    EXPECT_EQ(std::pair(level, value), std::pair(1, 4));
}

TEST(Progress, EndsWithItsTimeThoughItsStepsAddUpToLess) {
    ViTimerMethod timer;
    timer.Init(0.7f, 7);
    timer.OnEnd = Note("end");
    timer.Start();
    for (int tick = 0; tick < 7 * 64; ++tick)
        timer.ProcessTime(1.0f / 64);
    EXPECT_EQ(Trace(), "end");
}

TEST(Bezier, MeasuresALineAndHasNoTangentAtAPoint) {
    const Vec3 end(3, 4, 0);
    EXPECT_NEAR(Bezier::BezierLength({}, {}, end, end, 8), 5, 1e-4);
    EXPECT_EQ(Bezier::BezierPoint(0.5f, {}, {}, end, end), end / 2.0f);
    EXPECT_EQ(Bezier::BezierTangent(0.5f, end, end, end, end), Vec3(0));
}

TEST(RandomSources, FollowTheSubtractiveSequenceAndShuffleEveryPlace) {
    EXPECT_EQ(NivoRandom(0).Next(), 1559595546);
    NivoRandom extreme(INT32_MIN);
    for (int i = 0; i < 200; ++i)
        EXPECT_THAT(extreme.Next(-3, 4), testing::AllOf(testing::Ge(-3), testing::Lt(4)));
    std::set<std::vector<int>> orders;
    for (int i = 0; i < 200; ++i) {
        std::vector order{1, 2, 3};
        RandomDefine::SortArray(order);
        orders.insert(order);
    }
    EXPECT_EQ(orders.size(), 6u);
}

TEST(SmallComponents, ScaleParticlesAndSwitchTheirObjectOff) {
    const auto effect = SceneObject::Create();
    const auto particles = SceneObject::Create("sparks", effect)->AddComponent<engine::ParticleSystem>();
    particles->settings.lengthScale = 2;
    particles->settings.velocityScale = 3;
    effect->AddComponent<ParticleScaleComp>()->SetScaleParam(2);
    EXPECT_FLOAT_EQ(particles->sizeScale, std::sqrt(12.0f));
    EXPECT_FLOAT_EQ(particles->settings.lengthScale, 2 * std::sqrt(12.0f));
    EXPECT_FLOAT_EQ(particles->settings.velocityScale, 3 * std::sqrt(12.0f));
    effect->AddComponent<AutoDeActiveDelayTime>();
    support::RunSeconds(1.9f);
    EXPECT_TRUE(effect->IsActive());
    support::RunSeconds(0.2f);
    EXPECT_FALSE(effect->IsActive());
}

TEST(SmallComponents, RunParticlesByRealTimeWhateverTheTimeScale) {
    for (const float timeScale : {0.0f, 3.0f}) {
        Time::SetScale(timeScale);
        const auto particles = SceneObject::Create()->AddComponent<engine::ParticleSystem>();
        particles->settings.rate = 10;
        particles->settings.duration = 10;
        particles->settings.lifetime = Vec2(10);
        particles->Owner().AddComponent<RunByRealTimeForParticale>();
        support::RunFrames(120);
        EXPECT_NEAR(particles->ParticleCount(), 20, 1) << timeScale;
    }
}

} // namespace
} // namespace DiroDA
