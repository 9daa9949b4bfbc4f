/*
 * Runs the graph actions that launch effects and compares the position, facing, scale and life of
 * each effect with values computed here. A table pairs an action name with a path and two ends;
 * each end carries both its settings text and a function giving the expected place, so the two
 * stay in step. The table becomes one list of probe graphs in a single arena, and the same index
 * selects the case and its graph. Two further tests cover sorting layers with facing, and the
 * reports for bad settings.
 */
#include "graph_probe.h"

#include "battle/effects/attack/atk_eft_inst_proxy.h"
#include "battle/effects/vfx_go_inst_depot.h"
#include "data/rows/character_data.h"
#include "engine/render/draw_list.h"
#include "framework/foundation/bezier.h"

#include <gmock/gmock.h>

namespace DiroDA {
namespace {

// Half of the 1 s life written for each effect, so a path finishes while its effect is still
// alive.
constexpr float Flight = 0.5f;
constexpr float Speed = 4;

// One end of a path as content writes it, and where that is.
struct End {
    // A fragment of the action's settings, without braces, to be joined to others by commas.
    std::string settings;
    // Evaluated late, because a bone position can be read only once the arena and its entities
    // exist.
    std::function<Vec3(GraphProbes&)> place;
};

// The written height is one too low and the adjustment puts it back: (5, 1) is written as [5, 0]
// and raised by 1. If the adjustment were ignored, the effect would start one unit off. The adjust
// name is separate because some actions use another stem for those keys.
End At(const std::string& name, Vec3 place, const std::string& adjustName = "") {
    // A range of no width moves the point by exactly that much.
    return {Format("{0}: [{1}, {2}], {3}AdjustMinY: 1, {3}AdjustMaxY: 1", name, place.x, place.y - 1,
                   adjustName.empty() ? name : adjustName),
            [place](GraphProbes&) { return place; }};
}

// The offset is written as zero, so the expected place is the bare bone position.
End OnCaster(const std::string& name) {
    return {Format("{0}EntrySltTag: SltSkillLord, {0}EntryBone: Top, {0}Offset: [0, 0], {0}OffsetAdjustMaxX: 0", name),
            [](GraphProbes& probes) { return probes.BoneOf(probes.pet, EntitySpecBoneToken::Top); }};
}

// Index 0 of the target set is the enemy, because Run aims at it when no targets are given.
End OnTarget(const std::string& name) {
    return {Format("{0}EntrySltTag: Slt1StEntryInSkillTgtSet, {0}EntryBone: Aim, {0}EntryId: 0", name),
            [](GraphProbes& probes) { return probes.BoneOf(probes.enemy, EntitySpecBoneToken::Aim); }};
}

// Heading reads the second end as a direction, while Aimed reads it as a point to fly towards.
// Looking turns to the second end without moving, and Still has no second end.
enum Path { Line, Curve, Heading, Aimed, Still, Looking };

// A Still case leaves the second end empty. Its function must then not be called, since an empty
// std::function throws.
struct Case {
    std::string action;
    Path path;
    End from;
    End to;
};

std::vector<Case> Cases() {
    // The start lies to the right of the end, so the fixed paths run leftwards and exercise the
    // mirrored control points of the curve.
    const Vec3 a(5, 1, 0);
    const Vec3 b(-5, 3, 0);
    const std::string fromBone = "FromEntrySpecBonePos";
    const std::string boneToBone = "FromEntryBonePosToEntryBonePos";
    const std::string shoot = "SkillTryShootAtkEft";
    const std::string move = "SkillTryMotionStdEft";
    std::vector<Case> cases = {
        {shoot + "Toward", Heading, At("ShootLocation", a), At("ShootOrientation", b)},
        {shoot + "Toward" + fromBone, Heading, OnCaster("ShootLocation"), At("ShootOrientation", b)},
        {shoot + "Toward" + boneToBone, Aimed, OnCaster("ShootLocation"), OnTarget("AimPoint")},
        {move + "Toward", Heading, At("BeginLocation", a, "MotionLocation"),
         At("motionOrientation", b, "MotionOrientation")},
        {move + "Toward" + fromBone, Heading, OnCaster("BeginLocation"), At("MotionOrientation", b)},
        {move + "Toward" + boneToBone, Aimed, OnCaster("BeginLocation"), OnTarget("TowardPoint")},
        {"SkillPlayStdEffectAtPosition", Still, At("Location", a)},
        {"SkillPlayStdEffectAtPositionAlsoLookAt", Looking, At("Location", a), At("LookAt", b)},
        {"SkillTryPlayStdEffectAtTgtEntrySpecBonePosition", Still, OnTarget("Location")},
        {"SkillTryPlayStdEffectAtFromEntrySpecBonePosLookToSpecBonePos", Looking, OnCaster("Location"),
         OnTarget("LookAt")},
    };
    // Two stems, two paths and three ways to give the ends make 12 cases, which with the 10 above
    // give the 22 the test asserts.
    for (const std::string& stem : {shoot, move}) {
        for (const auto& [name, path] : {std::pair(stem + "AlongLine", Line), std::pair(stem + "AlongBezier", Curve)}) {
            cases.push_back({name, path, At("Begin", a), At("End", b)});
            cases.push_back({name + fromBone, path, OnCaster("BeginPoint"), At("End", b)});
            cases.push_back({name + boneToBone, path, OnCaster("BeginPoint"), OnTarget("EndPoint")});
        }
    }
    return cases;
}

bool IsShot(const Case& test) {
    return test.action.starts_with("SkillTryShoot");
}

// Builds the action's text from the parts that apply to its path. Id receives the instance id,
// through which the test later finds the effect.
std::string Written(const Case& test) {
    std::string settings = IsShot(test) ? "AtkEftName: AtkEft_Star, AtkEftInstId: {var: Id}"
                                        : "StdEftName: StdEft_Wisp, StdEftInstId: {var: Id}";
    settings += ", AliveTime: 1, ScaleFactor: 2, " + test.from.settings;
    if (test.path != Still)
        settings += ", " + test.to.settings;
    if (test.path == Line || test.path == Curve)
        settings += Format(", VfxMotionDurationSltTag: SltInputDuration, MotionDuration: {0}", Flight);
    // The control points are written as offsets from their own ends, with positive x meaning
    // forward along the path.
    if (test.path == Curve)
        settings += ", BeginCtlRelativeToBegin: [2, 3], EndCtlRelativeToEnd: [1, -1], EndCtlAdjustMinX: 0";
    if (test.path == Heading || test.path == Aimed)
        settings += Format(", {0}: {1}", IsShot(test) ? "ShootSpeed" : "MotionSpeed", Speed);
    return test.action + ": {" + settings + "}";
}

// Gives the expected position by plain arithmetic. From (5, 1) to (-5, 3) at 0.25 s, Line is
// halfway at (0, 2). Heading and Aimed have gone 4 * 0.25 = 1 unit, the first along the direction
// (-5, 3), the second along the difference (-10, 2).
Vec3 PlaceAfter(float seconds, Path path, Vec3 from, Vec3 to) {
    // Flips the x of both control offsets for a path running left. From (5, 1) to (-5, 3) the
    // control points become (3, 4) and (-6, 2), which puts the middle of the curve at (-1.125,
    // 2.75).
    const float mirror = from.x > to.x ? -1 : 1;
    switch (path) {
    case Line:
        return glm::mix(from, to, seconds / Flight);
    case Curve:
        return Bezier::BezierPoint(seconds / Flight, from, from + Vec3(2 * mirror, 3, 0), to + Vec3(mirror, -1, 0), to);
    case Heading:
        return from + glm::normalize(to) * Speed * seconds;
    case Aimed:
        return from + glm::normalize(to - from) * Speed * seconds;
    default:
        return from;
    }
}

// Taking Vec2 drops z, so depth does not count in the comparisons.
float Gap(Vec2 a, Vec2 b) {
    return glm::distance(a, b);
}

TEST(LaunchActions, AllStartTheirEffectWhereTheySayAndMoveItAlongTheirPath) {
    const std::vector<Case> cases = Cases();
    ASSERT_EQ(cases.size(), 22);
    std::vector<std::string> actions;
    std::ranges::transform(cases, std::back_inserter(actions), Written);
    GraphProbes probes(actions);

    for (size_t i = 0; i < cases.size(); ++i) {
        const Case& test = cases[i];
        SCOPED_TRACE(test.action);
        // The ends are read before the launch and flattened to z = 0, so that directions derived
        // from them lie in the plane.
        const Vec3 from = Vec3(Vec2(test.from.place(probes)), 0);
        const Vec3 to = test.path == Still ? from : Vec3(Vec2(test.to.place(probes)), 0);
        probes.Run(i);
        const auto effect = probes.skill->ObtainEftInst<StdEftInstProxy>(probes.Var<int>("Id"));
        ASSERT_TRUE(effect);
        EXPECT_EQ(bool(effect.As<AtkEftInstProxy>()), IsShot(test));
        EXPECT_EQ(effect->RootTran()->LocalScale().x, 2);
        EXPECT_LT(Gap(effect->RootPosition(), from), 0.001f);
        // A curve does not set off along the straight line between its ends, and a Still effect
        // has no direction, so both are left out.
        if (test.path != Still && test.path != Curve)
            EXPECT_LT(Gap(effect->RootTran()->Up(), glm::normalize(test.path == Heading ? to : to - from)), 0.001f);

        // The id is kept because the last check must ask the depot after the effect has ended.
        const int id = effect->VfxInstId();
        probes.pet->EntityInstruction_EraseAllSkill(); // the effect outlives its skill
        support::RunSeconds(0.25f);
        EXPECT_LT(Gap(effect->RootPosition(), PlaceAfter(0.25f, test.path, from, to)), 0.02f);
        // The total is now 0.95 s, just inside the 1 s life; the next step brings it to 1.05 s.
        support::RunSeconds(0.7f);
        EXPECT_TRUE(effect->IsRunning());
        support::RunSeconds(0.1f);
        EXPECT_FALSE(VfxGoInstDepot::QueryAliveVfxGoInst(id));
    }
}

TEST(LaunchActions, AnEffectTakesItsLayerFromItsCastersSideAndMayFaceAsTheCasterDoes) {
    using enum EngineSortingLayer;
    // The brace is left open so that each probe can append its own settings before closing it.
    const std::string action = "SkillTryPlayStdEffectAtTgtEntrySpecBonePosition: {StdEftName: StdEft_Wisp, "
                               "AliveTime: 1, LocationEntrySltTag: SltSkillLord, StdEftInstId: {var: Id}";
    GraphProbes probes({action + "}", action + ", SltVfxLayer: PlayerFront}",
                        action + ", SltVfxLayer: PlayerBack, vfxOrientationAdjust: AsLordOrientation}"});
    // Built from the pet's own configuration key but placed on another dock, so the same character
    // casts from there.
    const EntityActuatorPtr mirrored =
        probes.Add(EntryDockPosTag::eSR_Blue, probes.pet->ObtainEntityAvatarConfig()->Key);
    // With no layer set, the first two rows differ only in the caster and get different layers.
    // PlayerFront then moves the enemy's effect to SL_VfxLayer, and PlayerBack moves the mirrored
    // caster's to SL_TopVfxLayer.
    const std::tuple<size_t, EntityActuatorPtr, EngineSortingLayer, float> cases[] = {
        {0, mirrored, SL_VfxLayer, 1},
        {0, probes.enemy, SL_TopVfxLayer, 1},
        {1, probes.enemy, SL_VfxLayer, 1},
        {2, mirrored, SL_TopVfxLayer, -1},
    };
    for (const auto& [probe, caster, layer, facing] : cases) {
        probes.Run(probe, caster);
        const auto effect = probes.skill->ObtainEftInst<StdEftInstProxy>(probes.Var<int>("Id"));
        EXPECT_EQ(effect->Serial_RenderSet.at(0)->sortingLayer,
                  EngineLayerAndTags::EngineSortingLayerName.at(ToUnderlying(layer)));
        // Maps a point one unit to the right in the effect's own space: +1 means unflipped, -1
        // means facing the other way.
        EXPECT_NEAR(effect->RootTran()->TransformPoint(Vec3(1, 0, 0)).x - effect->RootPosition().x, facing, 0.001f);
    }
}

TEST(LaunchActions, ReportBadSettingsAndShowWhatTheyCan) {
    struct Fault {
        std::string settings;
        std::vector<std::string> lines;
        bool launches;
    };
    const std::string bones = "BeginPointEntrySltTag: SltSkillLord, ";
    // The lines must be complete, since anything left in the log fails the case. The second row
    // succeeds without a name because it reads SkillSpEffect2, which AddRow fills with
    // AtkEft_Star. The fourth has neither life nor duration, yet still launches after four
    // reports.
    const Fault faults[] = {
        {bones + "AliveTime: 1", {"[VfxTag无效][SrcSlt: UseInputVfxTag ]", "AtkEft 名称无效"}, false},
        {bones + "AliveTime: 1, SltVfxTagSource: ReadSkillSpEffect2Arg", {}, true},
        {bones + "AliveTime: 1, AtkEftName: StdEft_Cure", {"[Vfx资源不存在][StdEft_Cure]", "AtkEft 名称无效"}, false},
        {bones + "AtkEftName: AtkEft_Star",
         {"AliveTime 参数无效", "Vfx Motion Duration 无效", "AliveTime无效[Val: 0 ]", "MotionDuration无效"},
         true},
        {"AliveTime: 1, AtkEftName: AtkEft_Star", {"[EntityInstId无效]", "[Entry Inst Id NOT Legal]"}, false},
        {"AliveTime: 1, BeginPointEntryId: 7", {"[EntityInstId实例不存在]", "[Entry Inst Id NOT Legal]"}, false},
    };
    std::vector<std::string> actions;
    for (const Fault& fault : faults)
        actions.push_back("SkillTryShootAtkEftAlongLineFromEntrySpecBonePos: {AtkEftInstId: {var: Id}, " +
                          fault.settings + "}");
    GraphProbes probes(actions);

    for (size_t i = 0; i < actions.size(); ++i) {
        SCOPED_TRACE(actions[i]);
        probes.Run(i);
        // Each fault has its own graph, whose Id starts at 0, so a nonzero value means this launch
        // wrote it.
        EXPECT_EQ(probes.Var<int>("Id") != 0, faults[i].launches);
        for (const std::string& line : faults[i].lines)
            EXPECT_EQ(support::TookFailure(line), 1) << line;
        EXPECT_THAT(support::TakeFailures(), testing::IsEmpty());
    }
}

} // namespace
} // namespace DiroDA
