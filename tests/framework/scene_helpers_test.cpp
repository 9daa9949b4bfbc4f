/*
 * Runs the scene, UI, pool, singleton, value and graph helpers on small object trees built inside
 * each test, and compares the results with values worked out by hand. Destruction completes over
 * frames, so tests call RunFrames() before they look at what is left. Reported errors are picked
 * up by message through TookFailure. Results that pass through transforms are compared with
 * IsNear, which allows a difference of about 0.001.
 */
#include "engine/core/files.h"
#include "engine/device/device.h"
#include "engine/graph/graph_action.h"
#include "engine/physics/collider.h"
#include "engine/render/images/bitmap.h"
#include "engine/ui/canvas.h"
#include "engine/ui/graphic.h"
#include "framework/dormant/containers/singleton.h"
#include "framework/dormant/helpers/engine_assistant.h"
#include "framework/dormant/helpers/extend_ui.h"
#include "framework/dormant/helpers/material_aux.h"
#include "framework/dormant/snap_tools/snap_odds.h"
#include "framework/dormant/snap_tools/snap_rendering.h"
#include "framework/dormant/snap_tools/snap_tools.h"
#include "framework/dormant/snap_tools/snap_values.h"
#include "framework/foundation/helpers/common_aux.h"
#include "framework/foundation/helpers/engine_extend.h"
#include "framework/foundation/helpers/extend_values.h"
#include "framework/kit/cs_inst_pool.h"
#include "framework/kit/deposit_go_pool.h"
#include "framework/kit/graph_aux.h"

#include "trace.h"

#include <numeric>

namespace DiroDA {
namespace {

using support::RunFrames;

struct Marker : Component {};
struct Hop : engine::GraphAction {};

MATCHER_P(IsNear, expected, "") {
    return EngineExtend::Approximately(arg, expected, 1e-3f);
}

TEST(Layers, ResolveLateCollideInPairsAndSkipMarkedSubtrees) {
    // Has to come before InitLayerMask: until the layers are resolved, a logic object lands on
    // layer 0.
    EXPECT_EQ(LayerAux::BuildLogicGo("early")->Layer(), 0);
    LayerAux::InitLayerMask();
    const auto index = LayerAux::ObtainLayerIndex;
    EXPECT_EQ(index(EngineLayer::DefaultLayer), 0);
    EXPECT_TRUE(
        engine::Layers::Collide(index(EngineLayer::LocalHostileDmgLayer), index(EngineLayer::LocalAllyAtkLayer)));
    EXPECT_FALSE(engine::Layers::Collide(index(EngineLayer::LocalAllyDmgLayer), index(EngineLayer::LocalAllyAtkLayer)));

    const auto root = LayerAux::BuildLogicGo("root");
    EXPECT_EQ(root->Layer(), engine::Layers::IndexOf("LogicLayer"));
    const auto plain = SceneObject::Create("plain", root);
    // Differs from plain only in its parent, whose name makes SetUIObjLayer pass over the subtree,
    // so below stays on layer 0.
    const auto below = SceneObject::Create("below", SceneObject::Create("A_SceneTemplate_1", root));
    LayerAux::SetUIObjLayer(root, EngineLayer::UILayer, true);
    EXPECT_EQ(1 << plain->Layer(), EngineLayerAndTags::EngineLayer_UI_LayerMask());
    EXPECT_EQ(below->Layer(), 0);
    EXPECT_EQ(CommonAux::PATH(below), "root -> A_SceneTemplate_1 -> below");

    EngineAssisstant::SetScale(root, 2);
    // The offset is scaled by the root: x is 1 * 2 = 2, and y ends 100 below 2 * 2 = 4, at -96.
    // The dock's own scale cancels the root's, leaving a world scale of 1.
    const auto dock = GoDockBasalStub::BuildDock("dock", root->GetTransform(), {1, 2, 0}, true);
    EXPECT_THAT(dock->Position(), IsNear(Vec3(2, -96, 0)));
    EXPECT_THAT(dock->WorldScale(), IsNear(Vec3(1)));
}

struct Manager : Hollowmere::Nivo::ComponentSingleton<Manager> {
    void Init() override { Trace() += "+"; }
    void UnInit() override { Trace() += "-"; }
};

TEST(ComponentSingleton, RemovesASecondAndRestsForTheFrameOfItsDestruction) {
    const Ref<Manager> first = Manager::Instance();
    // The refused second component runs neither Init nor UnInit, as the trace at the end shows.
    EXPECT_FALSE(SceneObject::Create()->AddComponent<Manager>());
    EXPECT_EQ(Manager::Instance(), first);
    first->Owner().Destroy();
    RunFrames();
    // In the frame of the destruction Instance() returns an empty reference and makes no
    // replacement. Only after another RunFrames() does it build a new object, named after the
    // class.
    EXPECT_FALSE(Manager::Instance());
    RunFrames();
    EXPECT_EQ(Manager::Instance()->Owner().Name(), "Manager");
    EXPECT_EQ(Trace(), "+-+");
}

TEST(PlainSingleton, IsMadeOnFirstUseAndAgainAfterItsDestruction) {
    struct Counter : Hollowmere::Nivo::Singleton<Counter> {
        void Init() override { Trace() += "+"; }
        void UnInit() override { Trace() += ToText(count); }
        int count = 0;
    };
    ++Counter::Instance().count;
    ++Counter::Instance().count;
    // UnInit runs here, while count is still 2, and the next Instance() call starts again from 0.
    Counter::DestroyInstance();
    EXPECT_EQ(Counter::Instance().count, 0);
    EXPECT_EQ(Trace(), "+2+");
}

TEST(PlainObjectPool, IsFirstInFirstOutAndRefusesADoubleRefund) {
    using Pools = PureCsClassInstPoolWidget;
    const auto a = Pools::AcquireCsInst<int>();
    const auto b = Pools::AcquireCsInst<int>();
    // The third refund repeats a, which is already waiting, so it is reported and not queued
    // twice. The queue is then a, b, and the next acquire yields a.
    for (const auto& inst : {a, b, a})
        Pools::RefundCsInst(inst);
    EXPECT_EQ(support::TookFailure("[Pure Cs Inst Pool Error][int][Cs Inst Is In Pool]"), 1);
    EXPECT_EQ(Pools::AcquireCsInst<int>(), a);
    Pools::Erase();
    EXPECT_NE(Pools::AcquireCsInst<int>(), b);
}

TEST(ClonePool, IsLastInFirstOutAndCopesWithClonesThatDied) {
    const auto dock = SceneObject::Create("dock");
    DepositGoPool pool(SceneObject::Create("item", dock));
    const std::array clones{pool.Obtain(), pool.Obtain(), pool.Obtain()};
    EXPECT_EQ(clones[0]->Parent(), dock);
    for (const auto clone : clones) {
        clone->SetActive(true);
        pool.Refund(clone);
    }
    // This clone was refunded last and is next in line. Obtain has to pass over the dead reference
    // and hand out clones[1], inactive again although it was switched on before its refund.
    clones[2]->Destroy();
    RunFrames();
    EXPECT_EQ(pool.Obtain(), clones[1]);
    EXPECT_FALSE(clones[1]->IsActive());
    // The pool can make no more clones after this, so Obtain returns an empty reference. The frame
    // is needed before the children are counted.
    pool.ErasePool(true);
    RunFrames();
    EXPECT_EQ(dock->ChildCount(), 1);
    EXPECT_FALSE(pool.Obtain());

    DepositCompPool<Marker> markers(nullptr, dock);
    const Ref<Marker> marker = markers.Obtain();
    markers.Refund(marker);
    // A refunded component waits under the pool's default root, not under the dock passed to the
    // constructor.
    EXPECT_EQ(marker->Owner().Parent()->Name(), "DepositGoPoolDftRoot");
    EXPECT_EQ(markers.Obtain(), marker);
}

TEST(SceneHelpers, CloneBesideTheSourceAndSwitchWholeTrees) {
    const auto list = SceneObject::CreateRect("list");
    list->SetLayer(3);
    const auto item = SceneObject::CreateRect("item", list);
    item->GetRectTransform()->SetOffsets({10, 10}, {50, 30});
    SceneObject::Create("hidden", item)->SetActive(false);
    // The copy goes under the same parent with the same world bounds, and the parent's layer
    // reaches its children too.
    const Ref<Marker> clone = SnapExtension::Clone(item->AddComponent<Marker>());
    EXPECT_EQ(clone->Owner().Parent(), list);
    EXPECT_EQ(clone->Owner().GetRectTransform()->WorldBounds(), EngineExtend::WorldRect(item->GetRectTransform()));
    EXPECT_EQ(clone->Owner().Child(0)->Layer(), 3);
    EXPECT_EQ(EngineExtend::FetchComp(item, "Marker"), EngineExtend::FindComp(item, typeid(Marker)));
    EXPECT_EQ(SnapTools::FindActive<Marker>().size(), 2u);

    Ref<SceneObject> copy = EngineAssisstant::Clone("item");
    const auto child = copy->Child(0);
    // The source's child is switched off, but this form of Clone activates the whole copied tree.
    EXPECT_TRUE(child->IsActive());
    // Takes effect at once for the caller: the reference is cleared and the tree is inactive
    // before any frame has run. The child can still be read for that reason.
    EngineAssisstant::Destroy(copy);
    EXPECT_FALSE(copy || child->IsActive());
    EXPECT_THROW(EngineExtend::SetAngleZ(copy, 1), engine::NullReference);

    EngineExtend::LookAt2D(list->GetTransform(), Vec3(3, 0, 0));
    EXPECT_THAT(list->GetTransform().Up(), IsNear(Vec3(1, 0, 0)));
}

TEST(SceneHelpers, ACopyStandsInItsPlaceWhenItsCallbacksRun) {
    struct Witness : Component {
        void OnCreate() override { seen = GetTransform().Position(); }
        Vec3 seen;
    };
    const auto source = SceneObject::Create("source", SceneObject::Create("group"));
    source->AddComponent<Witness>();
    const Quat turned = glm::angleAxis(1.0f, Vec3(0, 0, 1));
    // Position and rotation must be applied before OnCreate runs, or Witness would record the
    // wrong place. The copy stands at the top level, although its source has a parent.
    const auto copy = EngineAssisstant::Instantiate(source, {1, 2, 3}, turned);
    EXPECT_EQ(copy->GetComponent<Witness>()->seen, Vec3(1, 2, 3));
    EXPECT_EQ(copy->GetTransform().Rotation(), turned);
    EXPECT_FALSE(copy->Parent());
}

TEST(SceneHelpers, FindAComponentByAnyOfItsClasses) {
    struct Tagged {
        virtual ~Tagged() = default;
    };
    // With the polymorphic Tagged as first base, the Marker part normally does not start at the
    // object's own address. Lookups must convert the pointer properly instead of reinterpreting
    // it, and must accept a derived class when asked for its base.
    struct Special : Tagged, Marker {};
    const auto object = SceneObject::Create();
    const Ref<Component> special = object->AddComponent<Special>();
    EXPECT_EQ(EngineExtend::FetchComp(object, typeid(Marker)), special);
    EXPECT_EQ(EngineExtend::FetchComp(object, "Marker"), special);
    EXPECT_EQ(EngineExtend::GetOrAddComponent(object, engine::ComponentTypeOf<Marker>()), special);
    EXPECT_FALSE(EngineExtend::FetchComp(object, typeid(RectTransform)) || EngineExtend::FetchComp(object, "Image"));
}

TEST(SceneHelpers, LookUpChildrenByDepthNameAndPathAndJoinThem) {
    using namespace EngineAssisstant;
    const auto root = SceneObject::Create("root");
    // The arm is created first, so a depth-first search reaches its hand before the two directly
    // under the root. GetChild and GetChildren look at direct children only, and the recursive
    // search also tests its starting point.
    const auto deep = SceneObject::Create("hand", SceneObject::Create("arm", root));
    const std::array hands{SceneObject::Create("hand", root), SceneObject::Create("hand", root)};
    const auto marker = deep->AddComponent<Marker>();
    EXPECT_EQ(GetChildRecursively(root->GetTransform(), "root").Get(), &root->GetTransform());
    EXPECT_EQ(GetChildRecursively(root->GetTransform(), "hand").Get(), &deep->GetTransform());
    EXPECT_THAT(GetChildren(root, "hand"), testing::ElementsAreArray(hands));
    EXPECT_EQ(GetChild(root, "hand"), hands[0]);
    EXPECT_EQ(GetChildComponent<Marker>(root, "arm/hand"), marker);
    EXPECT_FALSE(GetChildRecursively(root->GetTransform(), "Hand") || GetChildComponent<Marker>(root, "leg"));

    SetScale(root, 2);
    EngineExtend::SetPosition(root, {1, 2, 2});
    const auto sword = SceneObject::Create();
    // The sword moves to the hand at (1, 2, 2), so the squared distance is 1 + 4 + 4 = 9. It keeps
    // its world size, which under a root scaled by 2 means a local scale of 0.5.
    JionTransform(deep, sword);
    EXPECT_FLOAT_EQ(Distance2(sword->GetTransform().Position(), Vec3(0)), 9);
    EXPECT_THAT(sword->GetTransform().LocalScale(), IsNear(Vec3(0.5f)));
}

TEST(SceneHelpers, MeasureARectangleWhosePivotIsOffCentre) {
    using namespace EngineExtend;
    const Ref<RectTransform> rect = SceneObject::CreateRect("rect")->GetRectTransform();
    rect->SetPivot({0.25f, 1});
    SetRectSize(rect, {40, 10});
    rect->SetLocalScale(Vec3(2));
    // In the world the rectangle measures 80 by 20 and the pivot sits a quarter from the left, on
    // the top edge. So x runs from 100 - 20 = 80 to 160 and y from 30 to 50.
    rect->SetPosition({100, 50, 0});
    EXPECT_THAT(MinWorldPoint(rect), IsNear(Vec3(80, 30, 0)));
    EXPECT_THAT(MaxWorldPoint(rect), IsNear(Vec3(160, 50, 0)));
    // The centre lies (0.5 - 0.25) * 40 = 10 right of the pivot and 0.5 * 10 = 5 below it. The
    // local form ignores the scale, so (1, 1) becomes (11, -4).
    EXPECT_THAT(ClearPivotLocalPositon(rect, {1, 1, 1}), IsNear(Vec3(11, -4, 1)));
    EXPECT_THAT(ClearPivotWorldPosition(rect), IsNear(Vec3(120, 40, 0)));
    EXPECT_EQ(WorldRect(rect), (engine::Rect{{80, 30}, {160, 50}}));
    // The lower edges belong to the rectangle and the upper ones do not, so adjoining rectangles
    // share no point.
    EXPECT_TRUE(isInRect(rect, {80, 30, 0}));
    EXPECT_FALSE(isInRect(rect, {160, 40, 0}) || isInRect(rect, {120, 50, 0}));
}

TEST(SceneHelpers, ScrollATargetIntoViewWithinTheRange) {
    const auto view = SceneObject::CreateRect("view");
    const auto scroll = view->AddComponent<engine::ScrollRect>();
    scroll->viewport = view->GetRectTransform();
    scroll->content = SceneObject::CreateRect("content", view)->GetRectTransform();
    scroll->content->SetSize({100, 500});
    const Ref<RectTransform> row = SceneObject::CreateRect("row", scroll->content->Owner())->GetRectTransform();
    row->SetAnchoredPosition({20, -240});
    // Without the limit the content rises by the full 240 and the row reaches 0. With it the
    // content stops at 200, leaving the row at -40. The x position stays at 20 in both cases.
    EngineExtend::MoveToTarget(scroll, row, false);
    EXPECT_THAT(row->Position(), IsNear(Vec3(20, 0, 0)));
    EngineExtend::MoveToTarget(scroll, row, true);
    EXPECT_THAT(row->Position(), IsNear(Vec3(20, -40, 0)));
}

TEST(ValueHelpers, ParseColoursStampsAndVectors) {
    using namespace EngineExtend;
    EXPECT_EQ(ToColor("f8e475"), Color::FromBytes(0xF8, 0xE4, 0x75));
    EXPECT_EQ(ToColor("red"), Color());
    EXPECT_EQ(TransformHexToRGB("#F80").a, 0);
    EXPECT_EQ(support::TookFailure("Color Hex error"), 1);
    EXPECT_EQ(ConvertDateTimeToJavaTimpStamp(ConvertJavaTimeStampToDateTime(-5) + engine::TimeSpan(1)), -4);
    // Patterns work on whole characters, not UTF-8 bytes: the dot matches three times here, and
    // the range below runs from one code point to another. In the replacement, $& stands for the
    // matched text.
    EXPECT_EQ(ReplaceAll("é中a", ".", "x"), "xxx");
    EXPECT_EQ(ReplaceAll("aé中", "[é-中]", "«$&»"), "a«é»«中»");
    const Rows<int> rows{{1}, {2, 3}};
    // The first two positions lie outside the rows and yield 0 instead of failing, so the sum is
    // just the 3 at row 1, column 1.
    EXPECT_EQ(GetItem(rows, 0, 1) + GetItem(rows, -1, 0) + GetItem(rows, {1, 1}), 3);
    EXPECT_EQ(std::ranges::distance(Each(rows)), 3);
    // The temporary is gone after this statement, so the returned range has to keep the rows
    // itself.
    auto ofATemporary = Each(Rows<int>{{1}, {2, 3}});
    EXPECT_TRUE(std::ranges::equal(ofATemporary, Each(rows)));
    EXPECT_EQ(SnapTools::StringToVector3("(1, 2.5, -3)"), Vec3(1, 2.5f, -3));
    // 90061.5 seconds are one day (86400) plus 3661, that is 1:01:01; the half second is dropped.
    EXPECT_EQ(SnapTools::ConvertTimeToString(90061.5f), "1.01:01:01");
    EXPECT_EQ(SnapTools::FibonacciSum(10), 143);
}

TEST(SnapTools, DrawsFollowTheirOddsAndARollRepeatsNothing) {
    std::array<int, 3> picks{};
    int hits = 0;
    for (int i = 0; i < 4000; ++i) {
        // Weights 1, 0 and 3 give index 0 a quarter of 4000 draws, about 1000, and index 1 none.
        // OddsByFloat takes percent, so 25 gives about 1000 too. The tolerance of 200 is some
        // seven standard deviations, so chance failures are very unlikely.
        ++picks.at(SnapTools::Odds(std::vector{1, 0, 3}));
        hits += SnapTools::OddsByFloat(25);
    }
    EXPECT_EQ(picks[1], 0);
    EXPECT_NEAR(picks[0], 1000, 200);
    EXPECT_NEAR(hits, 1000, 200);
    EXPECT_EQ(SnapTools::Odds(std::vector{0, 0}), 0);
    EXPECT_NE(SnapTools::GenerateSeed(), SnapTools::GenerateSeed());

    std::vector<int> numbers(5);
    // Five draws below 5 without repeats must use up every value from 0 to 4.
    std::ranges::generate(numbers, [] { return SnapTools::GetRandomNum(5, true); });
    EXPECT_THAT(numbers, testing::UnorderedElementsAre(0, 1, 2, 3, 4));
    for (const int sum : {4, 5, 100}) {
        // Replaces the old contents with four parts of at least 1. A sum of 4 leaves only 1, 1, 1,
        // 1, the tightest case.
        SnapTools::SubsectionInt(numbers, sum, 4);
        EXPECT_THAT(numbers, testing::AllOf(testing::SizeIs(4), testing::Each(testing::Gt(0))));
        EXPECT_EQ(std::accumulate(numbers.begin(), numbers.end(), 0), sum);
    }
    // Four positive parts cannot add up to 3, so the list is emptied and the error is reported.
    SnapTools::SubsectionInt(numbers, 3, 4);
    EXPECT_TRUE(numbers.empty());
    EXPECT_EQ(support::TookFailure("ranMax is error"), 1);
}

TEST(SnapTools, RoundHalvesToEvenAndScaleInTheWorld) {
    // 0.125 is exact in binary and therefore a true tie, which goes to the even digit.
    EXPECT_EQ(SnapTools::RoundToDecimal(0.125f, 2), 0.12f);
    const auto parent = SceneObject::Create();
    parent->GetTransform().SetLocalScale(Vec3(2));
    const auto child = SnapTools::AddSceneObj(parent);
    child->GetTransform().SetLocalPosition({0.5f, 1.5f, -2.6f});
    SnapTools::RoundToDecByObj(child);
    SnapTools::ChangeScaleInWorld(child, Vec3(6));
    EXPECT_THAT(child->GetTransform().LocalPosition(), IsNear(Vec3(0, 2, -3)));
    EXPECT_THAT(child->GetTransform().LocalScale(), IsNear(Vec3(3)));
}

TEST(SnapTools, CarryAPointBetweenCamerasAndCaptureAPartOfThePicture) {
    const auto from = SceneObject::Create()->AddComponent<engine::Camera>();
    const auto to = SceneObject::Create()->AddComponent<engine::Camera>();
    to->orthographicSize = 2 * from->orthographicSize;
    to->GetTransform().SetPosition({10, 0, -5});
    // The second camera shows twice the area, so the offset (1, 2) doubles to (2, 4) and is added
    // to x = 10. This form puts the point at z 0; the other keeps the distance of 3, giving -5 + 3
    // = -2.
    EXPECT_THAT(SnapTools::ConvertPosByCam({1, 2, 3}, from, to), IsNear(Vec3(12, 4, 0)));
    EXPECT_THAT(SnapTools::ConvertPosByCamKeepDis({1, 2, 3}, from, to), IsNear(Vec3(12, 4, -2)));

    const auto canvas = SceneObject::CreateRect("canvas");
    canvas->AddComponent<engine::Canvas>();
    const auto square = SceneObject::CreateRect("square", canvas);
    square->AddComponent<engine::Image>()->color = Color::FromBytes(255, 0, 0);
    square->GetRectTransform()->SetSize({20, 20});
    square->GetTransform().SetPosition({10, 10, 0});
    SnapTools::Capture(from, {{-5, 0}, {30, 40}}, "corner.png");
    const auto picture = engine::Bitmap::FromPng(engine::ReadFile(engine::Device::PersistentDataPath() / "corner.png"));
    // Stops the test on a wrong size, so that the pixel reads below stay inside the picture.
    ASSERT_EQ(std::pair(picture.width, picture.height), std::pair(30, 40));
    constexpr engine::Pixel Red{255, 0, 0, 255};
    // Picture rows count from the top: row 35 of 40 is near the bottom, inside the red square that
    // covers heights 0 to 20, and row 5 is far above it.
    EXPECT_EQ(picture.At(5, 35), Red);
    EXPECT_NE(picture.At(5, 5), Red);
    EXPECT_EQ(from->depth, 0);
}

TEST(CommonHelpers, CompareDistancesSampleCurvesAndNameTypes) {
    using namespace CommonAux;
    const Vec3 origin;
    const Vec3 unit(1, 0, 0);
    EXPECT_TRUE(PositionDistanceIsEqual(origin, Vec3(3, 4, 0), 5));
    EXPECT_TRUE(PositionDistanceIsLessXZ(origin, Vec3(3, 4, 0), 3.01f));
    // The negative limit must be refused on its own: comparing squares alone would accept it, as 0
    // is less than 1.
    EXPECT_FALSE(PositionDistanceIsLessEqual(origin, origin, -1));
    // The step is held between two bounds. A step of 0.01 gives the 21 points of a 0.05 spacing,
    // and 10 gives the 3 points of 0.5. A step of 0.3 is used as it is, for 0, 0.3, 0.6 and 0.9.
    for (const auto& [step, points] : {std::pair(0.3f, 4u), {0.01f, 21u}, {10.0f, 3u}})
        EXPECT_EQ(CalcBezierPath(origin, origin, unit, unit, step).size(), points) << step;

    const auto object = SceneObject::Create();
    const auto box = object->AddComponent<engine::BoxCollider2D>();
    EXPECT_TRUE(ColliderTouched2DCircle(unit, 1, box));
    // Only the outline counts: a circle of radius 9 surrounds the box without meeting it. The
    // centre is read from x and z, so (3, 7, 4) becomes (3, 4), exactly 5 from the origin, and the
    // outline runs through the box.
    EXPECT_FALSE(ColliderTouched2DCircle(unit, 9, box));
    EXPECT_TRUE(ColliderTouched2DCircle({3, 7, 4}, 5, box));
    EXPECT_FALSE(ColliderTouched2DCircle({0, 0, 5}, 1, box));
    EXPECT_EQ(GetComponentMainName(box), "BoxCollider2D");
    EXPECT_EQ(GetComponentMainName(object->AddComponent<Marker>()), "DiroDA.Marker");
    EXPECT_EQ(GetActionName(Hop()), "*DiroDA.Hop*");

    const auto renderer = object->AddComponent<engine::Renderer>();
    for (const char* shader : {"lit", "flat"}) {
        SnapTools::AddMaterial(
            renderer, std::make_shared<engine::Material>(engine::Material{engine::Shader{shader}, {{"glow", 0.0f}}}));
    }
    // The last argument limits the change to materials with that shader; the flat one keeps 0. An
    // unknown shader name below leaves the shaders as they were.
    SetMaterialPropertyValue(renderer, "glow", 1.0f, "lit");
    SetMaterialShader(renderer, "unknown");
    EXPECT_EQ(std::get<float>(renderer->materials[0]->properties["glow"]), 1);
    EXPECT_EQ(std::get<float>(renderer->materials[1]->properties["glow"]), 0);
    EXPECT_EQ(renderer->materials[1]->shader->name, "flat");
}

TEST(GraphBridge, WritesOnlyVariablesOfTheSameNameAndKind) {
    auto& variables = engine::GraphVariables::Global();
    variables.Declare("Speed", 2.0f);
    variables.Declare("Name", std::string());
    // An int does not match the float variable, so nothing is converted or written and Speed stays
    // 2. The call with a null machine changes nothing either.
    GraphAux::SetGlobalParamter("Speed", 5);
    GraphAux::SetGlobalParamter("Name", "bolt");
    GraphAux::SetFsmParamter(nullptr, "Speed", 5.0f);
    EXPECT_EQ(*variables.Find<float>("Speed"), 2);
    EXPECT_EQ(*variables.Find<std::string>("Name"), "bolt");
}

} // namespace
} // namespace DiroDA
