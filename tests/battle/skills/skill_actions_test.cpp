/*
 * Runs skill graph actions inside a small battle and checks their effect on entities, sound,
 * camera, variables and graph state. The first tests are tables: RunCases turns the rows into
 * probe graphs in one arena, fires them in order and calls each row's check straight after the
 * launch. Branching is read from the state the graph ends in, and results from its variables. The
 * SkillContext tests then cover the skill around the graph: stopping, pooling, rejected rows, a
 * caster's death and the order in which its phases end.
 */
#include "graph_probe.h"

#include "battle/effects/vfx_go_inst_depot.h"
#include "battle/field/battle_camera.h"
#include "battle/field/battle_field.h"
#include "battle/skills/actions/action_bases.h"
#include "engine/animation/skeleton/skeleton_renderer.h"
#include "engine/audio/audio.h"
#include "system/common/system_signal_token.h"

#include <gmock/gmock.h>

namespace DiroDA {
namespace {

using support::RunFrames;
using support::RunSeconds;
using testing::ElementsAre;

// Kept at file scope because the checks are plain function pointers and cannot capture anything.
std::vector<std::string> sounds;

std::string_view PetAnimation(GraphProbes& probes) {
    return probes.pet->EntityAvatar().Root()->GetComponentInChildren<engine::SkeletonRenderer>()->CurrentAnimation();
}

// Damage adds up over the rows of one table, since they share the arena and its entities.
int64_t Lost(const EntityActuatorPtr& entity) {
    return entity->EntityDatum().LostHP();
}

// The check runs without a frame in between, so it sees the state right after the launch and must
// advance time itself when it needs to.
struct Case {
    std::string actions;
    void (*check)(GraphProbes&);
};

// The second animation is queued with a delay of 0.2 s, so it must have taken over by 0.25 s.
void ExpectSpecialThenFlinch(GraphProbes& probes) {
    EXPECT_EQ(PetAnimation(probes), "SkillSpec");
    RunSeconds(0.25f);
    EXPECT_EQ(PetAnimation(probes), "OnHit");
}

void ExpectEffectDisposed(GraphProbes& probes) {
    // The lookup works only because no frame has run since the disposal; after the next tick the
    // depot would no longer return the effect.
    EXPECT_TRUE(VfxGoInstDepot::QueryAliveVfxGoInst(probes.Var<int>("Id"))->IsDiscarded());
}

void ExpectEnemyFound(GraphProbes& probes) {
    EXPECT_EQ(probes.Var<int>("Id"), probes.enemy->ID());
    EXPECT_EQ(probes.Var<Vec3>("Point"), probes.enemy->EntityAvatar().RootPosition());
}

void ExpectEnemyFoundAlive(GraphProbes& probes) {
    ExpectEnemyFound(probes);
    EXPECT_EQ(probes.State(), "Yes");
}

// The variable starts at 0 in a fresh graph, so an unsuccessful query must leave or write 0 and
// send the event for nothing found.
void ExpectNobodyFound(GraphProbes& probes) {
    EXPECT_EQ(probes.Var<int>("Id"), 0);
    EXPECT_EQ(probes.State(), "No");
}

// Accepts a window of two frames on either side of the count. For 60, the graph must still wait
// after 58 frames and be done after 62.
template <int Frames>
void ExpectYesAfter(GraphProbes& probes) {
    RunFrames(Frames - 2);
    EXPECT_EQ(probes.State(), "Act");
    RunFrames(4);
    EXPECT_EQ(probes.State(), "Yes");
}

// Ends in a comma so that another action can follow and use the id stored in Id.
const std::string Shot = "SkillTryShootAtkEftToward: {AtkEftName: AtkEft_Star, AliveTime: 1, ShootSpeed: 1, "
                         "ShootLocation: [9, 8], ShootOrientation: [1, 0], AtkEftInstId: {var: Id}}, ";
// Left open at the last key: a row appends the dock and the closing brace. The three outcomes send
// different events, so the final state tells alive, dead and absent apart.
const std::string OnDock =
    "SkillQueryEntryOnDockPos: {HasAliveEntry: 'Yes', HasDeathEntry: Maybe, NotFoundEntry: 'No', "
    "EntryInstId: {var: Id}, EntryRootPosition: {var: Point}, SltEntryDockPos: ";
const std::string AtIndex =
    "SkillQueryTgtInfoInSkillTgtSetAtIndex: {HasAliveEntryAtIndex: 'Yes', NotFoundEntryAtIndex: "
    "'No', EntryInstId: {var: Id}, EntryRootPosition: {var: Point}, Index: ";

// Rows run in order against the same entities, so a loss of health expected in one row depends on
// the hits dealt by the rows before it.
std::vector<Case> CommandCases() {
    return {
        {"SkillSetAnimation: {Animation: SkillSpec}, SkillAddAnimation: {Animation: OnHit, Delay: 0.2}",
         ExpectSpecialThenFlinch},
        {"SkillSetAnimationToken: {AnimationToken: SAAT_SkillSpec, Loop: true}, "
         "SkillAddAnimationToken: {AnimationToken: SAAT_OnHit, Delay: 0.2}",
         ExpectSpecialThenFlinch},
        {"SkillSetAnimation",
         [](auto&) {
             // The message names the action, its state and its graph. The text stops before the
             // probe's index, so the row can move within the table.
             EXPECT_EQ(support::TookFailure("**[Animation 值非法 ]***[[SkillSetAnimation]#[Act]#[MainLogic]#[Probe"),
                       1);
         }},
        {Shot + "SkillReqDisposeAtkEftInst: {AtkEftInstId: {var: Id}}", ExpectEffectDisposed},
        {"SkillPlayStdEffectAtPosition: {StdEftName: StdEft_Cure, AliveTime: 1, StdEftInstId: {var: Id}}, "
         "SkillReqDisposeStdEftInst: {StdEftInstId: {var: Id}}",
         ExpectEffectDisposed},
        {"SkillReqDisposeStdEftInst: {StdEftInstId: 1001}",
         [](auto&) { EXPECT_EQ(support::TookFailure("[Vfx Inst Occupant NOT Self][InstId: 1001 ]"), 1); }},
        {"SkillReqPlaySkillNameShowEft, SkillReqSuspendSkillMonopolyImpSignal",
         [](auto& probes) { EXPECT_TRUE(probes.skill && !probes.pet->MonopolySkillIsImp()); }},
        {"SkillReqStopImpSkill", [](auto& probes) { EXPECT_FALSE(probes.skill); }},
        {"SkillReqPlaySound2D: {SoundEvent: warming}", [](auto&) { EXPECT_THAT(sounds, ElementsAre("warming")); }},
        {"SkillReqSetSwitch2D: {SwitchGroup: Mood, SwitchState: Tense}",
         [](auto&) { EXPECT_EQ(engine::Audio::StateOf("Mood"), "Tense"); }},
        {"SkillReqPlayHitSound: {SuffixSlt: UseHitSoundSuffixTag, SuffixTag: fire, LocationEntrySltTag: "
         "StlEntryAtWorldDock, LocationEntryAtDock: eEnemy}, SkillReqPlayHitSound: {SuffixStrVal: whip, IgnorePrefix: "
         "true}",
         [](auto&) { EXPECT_THAT(sounds, ElementsAre("body_hit_by_fire", "hit_by_whip")); }},
        {"SkillReqShakeCamera: {ShakeMode: explotionbig}",
         [](auto&) {
             // The offset is read after two frames, once the camera has had time to react to the
             // request.
             RunFrames(2);
             EXPECT_NE(BattleCameraWidget::BattleCamera->viewOffset, Vec2(0));
         }},
        {"SkillTryExportToTgtEntity: {MarkEftSlot1: true, MarkEftSlot3: true, DmgTag: Weakness}",
         [](auto& probes) {
             // Slot 1 holds the probe's plain damage and slot 3 is empty. The empty slot is
             // reported without holding back the hit from the other.
             EXPECT_NEAR(Lost(probes.enemy), 1000, 51);
             EXPECT_EQ(support::TookFailure("Slot3.(SkillEffect_3) SkillEffect配置数据不存在. EftId: 0"), 1);
         }},
        {"SkillTryExportToTgtEntity: {MarkEftSlot1: true, ExportTgtConfirmTag: SltSelf}, "
         "SkillTryExportToTgtEntity: {MarkEftSlot1: true, ExportTgtConfirmTag: SltLocalPlayer}, "
         "SkillTryExportToTgtEntity: {MarkEftSlot1: true, ExportTgtConfirmTag: SltWorldDockPos, AssignDockPos: "
         "ePlayer}, "
         "SkillTryExportToTgtEntity: {MarkEftSlot1: true, ExportTgtConfirmTag: UseInputEntryId, AssignEntryInstId: 7}",
         [](auto& probes) { EXPECT_NEAR(Lost(probes.hero), 3000, 153); }},
        {"SkillTryExportToTgtEntity",
         [](auto&) { EXPECT_EQ(support::TookFailure("*[SKILL]***[没有选择任何输出效果 ]**"), 1); }},
    };
}

// Each kind of lookup is tried with a hit and, where it can branch, with a miss. The set holds one
// target, so index 0 is found while 1 and -1 are both out of range.
std::vector<Case> QueryCases() {
    return {
        {OnDock + "eEnemy}", ExpectEnemyFoundAlive},
        {OnDock + "eSR_Blue}", ExpectNobodyFound},
        {AtIndex + "0}", ExpectEnemyFoundAlive},
        {AtIndex + "1}", ExpectNobodyFound},
        {AtIndex + "-1}", ExpectNobodyFound},
        {"SkillFilterMaxHpPercentHostileEntryInst: {TgtEntryId: {var: Id}, TgtPosition: {var: Point}}",
         ExpectEnemyFound},
        {"SkillQuerySkillTgtSetAmount: {TgtAmount: {var: Id}, HasTgtInSkillTgtSet: 'Yes', NotFoundTgtInSkillTgtSet: "
         "'No'}",
         [](GraphProbes& probes) { EXPECT_TRUE(probes.Var<int>("Id") == 1 && probes.State() == "Yes"); }},
        {"SkillQueryLordInfo: {SkillLordId: {var: Id}, SkillLordRootPos: {var: Point}, SkillLordRdPos: {var: Place}}",
         [](GraphProbes& probes) {
             EXPECT_EQ(probes.Var<int>("Id"), probes.pet->ID());
             EXPECT_EQ(probes.Var<Vec3>("Point"), probes.pet->EntityAvatar().RootPosition());
             // The two positions reported for the caster agree in this arena.
             EXPECT_EQ(probes.Var<Vec3>("Place"), probes.Var<Vec3>("Point"));
         }},
        {"SkillQueryWorldSignPosition: {WorldSignPos: EnemyRoot, SignPosition: {var: Point}}",
         [](GraphProbes& probes) {
             EXPECT_EQ(probes.Var<Vec3>("Point"), probes.enemy->EntityAvatar().RootPosition());
         }},
        {Shot + "SkillQueryAtkEftInstPosition: {VfxInstId: {var: Id}, AtkEftPosition: {var: Point}}, "
                "SkillQueryAtkEftInstPosition: {DftPosition: [1, 2, 3], AtkEftPosition: {var: Place}}",
         [](GraphProbes& probes) {
             // No frame has passed, so the shot is still at its launch point. The second query is
             // given no id and has to answer with its default position.
             EXPECT_EQ(probes.Var<Vec3>("Point"), Vec3(9, 8, 0));
             EXPECT_EQ(probes.Var<Vec3>("Place"), Vec3(1, 2, 3));
         }},
        // The probe's own SkillQueryContactDmgWdtMsgInfo reads the contact.
        {"SkillTryShootAtkEftAlongLineFromEntryBonePosToEntryBonePos: {AtkEftName: AtkEft_Star, AliveTime: 0.3, "
         "BeginPointEntrySltTag: SltSkillLord, EndPointEntrySltTag: Slt1StEntryInSkillTgtSet, EndPointEntryBone: Aim}",
         [](GraphProbes& probes) {
             // The flight is over after 0.3 s, so by now the contact has moved the graph to
             // Touched, whose action fills the variables.
             RunSeconds(0.4f);
             EXPECT_EQ(probes.Var<int>("Other"), probes.enemy->ID());
             EXPECT_EQ(probes.Var<Vec3>("Point"), probes.enemy->EntityAvatar().RootPosition());
             EXPECT_EQ(probes.Var<engine::GraphEnum>("Camp").value, ToUnderlying(Faction::Local_Hostile));
             // The variable is authored as true, so false proves that the query wrote it.
             EXPECT_FALSE(probes.Var<bool>("Flag"));
         }},
    };
}

// The expected counts take 60 frames to a second. A wait of 0.2 s at 0.4 attacks a second becomes
// 0.2 / 0.4 = 0.5 s, or 30 frames. The skill lives 2 s, so its remaining time drops below 1.5 s
// after 30 frames as well, and the single comparison made at launch is false.
std::vector<Case> TimeCases() {
    return {
        {"SkillWaitTime: {time: 0, finishEvent: 'Yes'}", [](auto& probes) { EXPECT_EQ(probes.State(), "Yes"); }},
        {"SkillWaitTime: {finishEvent: 'Yes'}", ExpectYesAfter<60>},
        // At 0.4 attacks a second.
        {"SkillWaitTime: {time: 0.2, scaleByAtkSpeed: true, finishEvent: 'Yes'}", ExpectYesAfter<30>},
        {"SkillImpRemainTimeIsLessThan: {ImpRemainTimeCompare: 1.5, isTrue: 'Yes', isFalse: 'No'}",
         [](auto& probes) { EXPECT_EQ(probes.State(), "No"); }},
        {"SkillImpRemainTimeIsLessThan: {ImpRemainTimeCompare: 1.5, isTrue: 'Yes', everyFrame: true}",
         ExpectYesAfter<30>},
        {"MarkGlobalTimeScale: {ScaleFactor: 0.25, KeepTime: 1}, SkillWaitTime: {time: 0.5, realTime: true, "
         "finishEvent: 'Yes'}",
         [](auto& probes) {
             // At a quarter of normal speed, a scaled wait of 0.5 s would need 120 frames; 30
             // shows that real time was used. This row is last, so the slowdown cannot stretch the
             // waits of other rows.
             EXPECT_EQ(Time::Scale(), 0.25f);
             ExpectYesAfter<30>(probes);
         }},
    };
}

// Builds one arena for the whole table, with a graph for each row at the same index.
void RunCases(const std::vector<Case>& cases) {
    std::vector<std::string> actions;
    std::ranges::transform(cases, std::back_inserter(actions), &Case::actions);
    GraphProbes probes(actions);
    engine::Audio::Posted().Add([](const std::string& event) { sounds.push_back(event); });
    for (size_t i = 0; i < cases.size(); ++i) {
        SCOPED_TRACE(cases[i].actions);
        // Cleared before the launch, because sounds are posted during Run and the check should see
        // only those of its own row.
        sounds.clear();
        probes.Run(i);
        cases[i].check(probes);
        // A check must take each failure it expects; whatever remains was not foreseen and fails
        // the row.
        EXPECT_THAT(support::TakeFailures(), testing::IsEmpty());
        // Many graphs are still waiting at this point, so the skill is ended here to keep it out
        // of the next row.
        probes.pet->EntityInstruction_EraseAllSkill();
    }
}

TEST(SkillActions, CommandsActOnTheBattle) {
    RunCases(CommandCases());
}

TEST(SkillActions, QueriesWriteWhatTheyFindAndBranchOnIt) {
    RunCases(QueryCases());
}

TEST(SkillActions, WaitsEndOnTime) {
    RunCases(TimeCases());
}

TEST(SkillActions, TellADeadEntityFromALivingOne) {
    GraphProbes probes({OnDock + "eEnemy}"});
    // The enemy keeps its dock at zero health, so the query must report a dead entity and not an
    // absent one.
    probes.enemy->EntityDatum().SetHP(0);
    probes.Run(0);
    EXPECT_EQ(probes.State(), "Maybe");
}

// Slot 1 carries the probe row's plain damage, so each run of this action costs a target about
// 1000.
const std::string Export = "SkillTryExportToTgtEntity: {MarkEftSlot1: true}";

struct CheckObjects : GraphStateActionContextBasal {
    void OnEnter() override {
        // One event covers both halves: it is sent only if the real owner passes and the empty
        // reference is refused. The owner comes first, so if it fails, the second check and its
        // log line do not happen.
        if (ValueIsLegal(Owner(), "Owner") && !ValueIsLegal(Ref<SceneObject>(), "Target", "Gone"))
            SendEvent("Yes");
    }
};

TEST(SkillActions, AMissingObjectIsAnIllegalValue) {
    // Registered before the arena is built from a template that names the action.
    engine::GraphActions::Register<CheckObjects>();
    GraphProbes probes({"CheckObjects: {}"});
    probes.Run(0);
    EXPECT_EQ(probes.State(), "Yes");
    EXPECT_EQ(support::TookFailure("**[Target ]**[Gone ]"), 1);
}

TEST(SkillContext, AddsAComponentOnlyWhenAskedTo) {
    // The using declaration makes the inherited function public, so the test can call it directly.
    struct Context : SkillOperationContext {
        using SkillOperationContext::AcquireComp;
    };
    const auto node = SceneObject::Create();
    EXPECT_FALSE(Context::AcquireComp<SkillLogicGoProxy>(nullptr, true));
    EXPECT_FALSE(Context::AcquireComp<SkillLogicGoProxy>(node, false));
    const auto added = Context::AcquireComp<SkillLogicGoProxy>(node, true);
    EXPECT_TRUE(added);
    // Asking again returns the component already there instead of adding a second one.
    EXPECT_EQ(Context::AcquireComp<SkillLogicGoProxy>(node, true), added);
}

TEST(SkillContext, AStopFromInsideSkipsTheRestAndTheNextUseStartsAfresh) {
    // The stop sits between two exports. If the graph ran on past it, the enemy would lose about
    // 2000 instead of 1000.
    GraphProbes probes({"SkillQueryLordInfo: {SkillLordId: {var: Id}}, SkillWaitTime: {time: 0}, " + Export +
                            ", SkillReqStopImpSkill, " + Export,
                        "SkillWaitTime"});
    probes.Run(0);
    EXPECT_FALSE(probes.skill);
    EXPECT_NEAR(Lost(probes.enemy), 1000, 51);
    EXPECT_FALSE(probes.pet->MonopolySkillIsImp());

    // The stop of the earlier skill must not linger: this one has to stay in its waiting state and
    // hold the exclusive phase.
    probes.Run(1);
    EXPECT_EQ(probes.State(), "Act");
    EXPECT_TRUE(probes.pet->MonopolySkillIsImp());
}

TEST(SkillContext, APooledGraphStartsFromItsAuthoredVariables) {
    GraphProbes probes({"SkillWaitTime"});
    probes.Run(0);
    // Held so that the second launch can be shown to use the same graph object.
    const auto graph = probes.skill->QueryLogicFsm(0);
    probes.skill->SetLogicFsmParameter("Id", 5);
    ASSERT_EQ(probes.Var<int>("Id"), 5);
    probes.pet->EntityInstruction_EraseAllSkill();
    // Once the skill is erased, the graph's object must no longer lead back to it.
    EXPECT_FALSE(SkillLogicGoToSkillInstRepo::TryObtainSkillOpInst(graph->Owner()));

    probes.Run(0);
    // The same graph came back, so the zero below is the result of a reset and not of a new
    // instance.
    EXPECT_EQ(probes.skill->QueryLogicFsm(0), graph);
    EXPECT_EQ(probes.Var<int>("Id"), 0);
}

TEST(SkillContext, GraphsBehindAnEmptySlotAreRestoredTooAndACallerIsLeftOut) {
    // The null keeps its place in the list, so Aux is at index 2. A loop that stopped at the gap
    // would never reach it.
    SkillArena arena(R"(
Gap:
  active: false
  SkillLogicGoProxy: {Serial_RootGo: ., Serial_FsmComp: [Main, null, Aux]}
  children:
    - {name: Main, Graph: {variables: {Id: int}, on: {Poke: Poked}, states: {Idle: {}, Poked: {}}}}
    - {name: Aux, Graph: {variables: {Id: int}, on: {Poke: Poked}, states: {Idle: {}, Poked: {}}}}
)");
    SkillDataG row;
    row.Script = "Gap";
    row.SkillTime = 1000;
    const SkillContextPtr skill = arena.Fire(arena.pet, row, {});
    const auto main = skill->QueryLogicFsm(0);
    const auto aux = skill->QueryLogicFsm(2);
    // The last argument names the caller, which is skipped. Main sets the value, so only Aux gets
    // 5; Aux sends the event, so only Main moves to Poked.
    skill->SetLogicFsmParameter("Id", 5, main);
    skill->SendLogicFsmEvent("Poke", aux);
    EXPECT_EQ(*main->Variables().Find<int>("Id"), 0);
    EXPECT_EQ(*aux->Variables().Find<int>("Id"), 5);
    EXPECT_EQ(main->ActiveStateName(), "Poked");
    EXPECT_EQ(aux->ActiveStateName(), "Idle");

    arena.pet->EntityInstruction_EraseAllSkill();
    EXPECT_EQ(arena.Fire(arena.pet, row, {})->QueryLogicFsm(2), aux);
    // Aux is the same object as before, and its value was restored although it sits behind the
    // empty slot.
    EXPECT_EQ(*aux->Variables().Find<int>("Id"), 0);
    arena.pet->EntityInstruction_EraseAllSkill();
}

TEST(SkillContext, ARowWithoutUsableLogicFiresNothingAndOneWithoutALifeGetsTwoSeconds) {
    SkillArena arena("{NoProxy: {active: false}, Empty: {use: skill_logic, Graph: {states: {Idle: {}}}}}");
    SkillDataG row;
    // Three ways to have no usable logic: a blank name, a name without a template, and a template
    // that lacks the proxy. The last two give the same reason.
    for (const auto& [script, reason] : {std::pair(" ", "[Skill Logic TAG NOT LEGAL]"),
                                         {"Missing", "[Skill Logic Script NOT EXIST]"},
                                         {"NoProxy", "[Skill Logic Script NOT EXIST]"}}) {
        row.Script = script;
        EXPECT_FALSE(arena.Fire(arena.pet, row, {}));
        EXPECT_THAT(support::TakeFailures(), testing::Contains(testing::HasSubstr(reason))) << script;
    }
    // This row has valid logic but no SkillTime, so the skill falls back to 2 s and reports that
    // it did.
    row.Script = "Empty";
    EXPECT_EQ(Require(arena.Fire(arena.pet, row, {}).get()).SkillOpTimeRemain, 2);
    EXPECT_EQ(support::TookFailure("[Skill Time Illegal][Use DFT Life Time: 2]"), 1);
    arena.pet->EntityInstruction_EraseAllSkill();
}

TEST(SkillContext, ACasterKilledByItsOwnExportStrikesNoFurtherTarget) {
    // Two exports against a target listed twice could land four hits. The caster has 1 health and
    // the hero reflects damage, so the first hit kills the caster and the other three must not
    // happen.
    GraphProbes probes({Export + ", " + Export});
    probes.hero->EntityDatum().SetValue(EntityPropertyIdx::Reflect, 10000);
    probes.enemy->EntityDatum().SetHP(1);
    probes.Run(0, probes.enemy, {probes.hero->ID(), probes.hero->ID()});

    EXPECT_TRUE(probes.enemy->EntityIsDeath());
    EXPECT_NEAR(Lost(probes.hero), 1000, 51);
    EXPECT_EQ(support::TookFailure("SKILL KILL SELF ON START IMP"), 1);
    // The probe's life is 2 s, so this carries the battle past the point where the skill would
    // have ended, with its caster dead.
    RunSeconds(2);
}

TEST(SkillContext, ACasterKilledByItsFirstSkillFiresNoOther) {
    GraphProbes probes({Export});
    probes.hero->EntityDatum().SetValue(EntityPropertyIdx::Reflect, 10000);
    probes.enemy->EntityDatum().SetHP(1);
    SkillDataG& row = probes.AddRow(0);
    row.TargetFilter = 5; // the hero
    // The same row is requested twice. The call still succeeds because the first skill was fired,
    // but the caster dies from it, so the hero takes one hit and not two.
    EXPECT_TRUE(probes.enemy->TryImpFireSkillSetRequest({&row, &row}, 0, ProactiveAtkCmdTag::AiCmd));
    EXPECT_NEAR(Lost(probes.hero), 1000, 51);
    EXPECT_EQ(support::TookFailure("SKILL KILL SELF ON START IMP"), 1);
}

// AddRow gives the skill 1 s of exclusive phase within a life of 2 s, and the two must end
// separately.
TEST(SkillContext, TheExclusivePhaseEndsFirstAndThenTheLife) {
    GraphProbes probes({"SkillWaitTime"});
    probes.Run(0);
    for (int quarter = 1; quarter <= 8; ++quarter) {
        // Ticked by hand to control the exact time. Steps of 0.25 add up without rounding in
        // binary, so the fourth lands on 1 s, where the exclusive phase is already over, and the
        // eighth on 2 s.
        probes.skill->DoTickTask(0.25f, 0.25f);
        EXPECT_EQ(probes.pet->MonopolySkillIsImp(), quarter < 4);
    }
    // At exactly 2 s the skill has not been told to stop; it takes one more tick to remove it.
    EXPECT_FALSE(probes.skill->ContextStopImpSignal);
    probes.skill->DoTickTask(0.25f, 0.25f);
    EXPECT_TRUE(probes.pet->SkillWidget.OnImpSkillInstDict.empty());

    // The context is still held here after its end, and a command given to it is reported as
    // coming too late.
    probes.skill->SkillSetAnimation("Dead", false);
    EXPECT_EQ(support::TookFailure("[Skill不在执行状态中]"), 1);
}

TEST(SkillContext, NothingIsExportedWhileTheBattleIsSettled) {
    GraphProbes probes({Export});
    // Set before the launch, because the probe exports as soon as it is fired.
    SystemSignalToken::BattleSettleIsOnAir = true;
    probes.Run(0);
    EXPECT_EQ(Lost(probes.enemy), 0);
}

} // namespace
} // namespace DiroDA
