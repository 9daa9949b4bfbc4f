/*
 * Graph actions that wait for a span of time, branch on the time a skill has left, or request a
 * global time scale. The graph calls OnEnter first, which either finishes the action at once or
 * leaves it to later OnUpdate calls. The two skill actions look up their context through QueryHost
 * on entry and still finish when there is none.
 */
#include "battle/entity/entity_datum.h"
#include "battle/skills/actions/action_bases.h"
#include "battle/skills/actions/skill_actions.h"
#include "framework/logic/global_time_scale.h"

namespace DiroDA {
namespace {

struct SkillWaitTime : SkillLogicActionBase {
    GraphVar<float> time = 1;
    GraphEvent finishEvent;
    bool realTime = false;
    // The clock then runs at the caster's attacks a second.
    bool scaleByAtkSpeed = false;

    float startTime = 0;
    float elapsed = 0;
    float scale = 1;

    void Describe(FieldList& fields) override {
        fields("time", time)("finishEvent", finishEvent)("realTime", realTime)("scaleByAtkSpeed", scaleByAtkSpeed);
    }

    void OnEnter() override {
        if (time <= 0)
            return End();
        // Both clocks start over on each entry, because the same action object can be entered
        // again.
        startTime = Time::RealSinceStartup();
        elapsed = 0;
        const SkillContextPtr host = scaleByAtkSpeed ? QueryHost() : nullptr;
        // The rate is read once, so a later change does not affect a wait under way. With a time
        // of 1 and 2 attacks a second, the wait ends once elapsed reaches 0.5.
        scale = host ? host->HostEntityDatum().GetAiAtkRatePerSecond() : 1;
    }

    void OnUpdate() override {
        elapsed = realTime ? Time::RealSinceStartup() - startTime : elapsed + Time::Delta();
        if (elapsed * scale >= time)
            End();
    }

    void End() {
        Finish();
        SendEvent(finishEvent);
    }
};

struct SkillImpRemainTimeIsLessThan : SkillLogicActionBase {
    GraphVar<float> ImpRemainTimeCompare;
    GraphEvent isTrue;
    GraphEvent isFalse;
    bool everyFrame = false;

    SkillContextPtr host;

    void Describe(FieldList& fields) override {
        fields("ImpRemainTimeCompare", ImpRemainTimeCompare)("isTrue", isTrue)("isFalse", isFalse);
        fields("everyFrame", everyFrame);
    }

    void OnEnter() override {
        host = QueryHost();
        if (host)
            OnUpdate();
        // Without a host neither event is sent, and the action ends even if everyFrame is set.
        if (!host || !everyFrame)
            Finish();
    }

    void OnUpdate() override { SendEvent(host->SkillOpTimeRemain < ImpRemainTimeCompare ? isTrue : isFalse); }
    void OnExit() override { host = nullptr; }
};

// KeepTime is in real seconds.
struct MarkGlobalTimeScale : engine::GraphAction {
    GraphVar<float> ScaleFactor = 1;
    GraphVar<float> KeepTime;

    void Describe(FieldList& fields) override { fields("ScaleFactor", ScaleFactor)("KeepTime", KeepTime); }

    // Hands the request over and finishes at once; the graph does not wait here for KeepTime to
    // pass.
    void OnEnter() override {
        GlobalTimeScaleActuator::MarkTimeScale(ScaleFactor, KeepTime);
        Finish();
    }
};

} // namespace

void RegisterTimeActions() {
    using engine::GraphActions::Register;
    Register<SkillWaitTime>();
    Register<SkillImpRemainTimeIsLessThan>();
    Register<MarkGlobalTimeScale>();
}

} // namespace DiroDA
