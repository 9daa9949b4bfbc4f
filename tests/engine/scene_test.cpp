/*
 * Takes scene objects, transforms, routines and asset packs through whole frames and checks the
 * order and the effect of what happens. Probe's callbacks and the two routines append to one
 * shared log, calls, which TakeCalls returns and empties; tests also use it to drop the entries of
 * their set-up. PackTest writes a small pack to a temporary folder and opens it before each of its
 * tests.
 */
#include "engine/assets/object_template.h"
#include "engine/assets/pack_index.h"
#include "engine/core/files.h"
#include "engine/scene/routine.h"
#include "engine/scene/scene.h"
#include "support/engine_test.h"

#include <gmock/gmock.h>

namespace engine {
namespace {

using support::RunFrames;
using testing::ElementsAre;
using testing::IsEmpty;

std::vector<std::string> calls;

std::vector<std::string> TakeCalls() {
    return std::exchange(calls, {});
}

// Notes its callbacks, and does `action` inside the one named by `trigger`.
struct Probe : Component {
    // Static, because "create" and "enable" run inside AddComponent, before a test has a probe to
    // configure. Both values stay until they are set again.
    static inline std::string trigger;
    static inline std::function<void(Probe&)> action;

    Ref<SceneObject> node;
    std::vector<Ref<Probe>> friends;
    int number = 0;

    void Describe(FieldList& fields) override { fields("node", node)("friends", friends)("number", number); }
    void OnCreate() override { Note("create"); }
    void OnEnable() override { Note("enable"); }
    void OnStart() override { Note("start"); }
    void OnFrame() override { Note("frame"); }
    void OnLateFrame() override { Note("late"); }
    void OnDisable() override { Note("disable"); }
    void OnDestroy() override { Note("destroy"); }

    // The entry is logged before the action, so it survives a throw, and the owner's name is added
    // after it. An action must not empty calls, since back() needs an entry. Objects with the
    // default name are logged without one.
    void Note(const std::string& callback) {
        calls.push_back(callback);
        if (callback == trigger)
            action(*this);
        calls.back() += Owner().Name() == "SceneObject" ? "" : " " + Owner().Name();
    }
};

// Creation and enabling happen inside AddComponent, while the start waits for a frame. Destroy is
// deferred too: the object stays valid and gets one more "frame" and "late" first.
TEST(Scene, CallbacksComeInOrder) {
    const auto object = SceneObject::Create();
    object->AddComponent<Probe>();
    EXPECT_THAT(TakeCalls(), ElementsAre("create", "enable"));
    RunFrames();
    EXPECT_THAT(TakeCalls(), ElementsAre("start", "frame", "late"));
    object->Destroy();
    EXPECT_TRUE(object);
    RunFrames();
    EXPECT_THAT(TakeCalls(), ElementsAre("frame", "late", "disable", "destroy"));
    EXPECT_FALSE(object);
}

// The new probe is added in the middle of the "frame" callbacks and must not join them. Its start
// falls in that same frame, so the second list has no "start new".
TEST(Scene, AComponentFirstTicksInTheFrameAfterItWasAdded) {
    SceneObject::Create()->AddComponent<Probe>();
    Probe::trigger = "frame";
    Probe::action = [](Probe&) {
        // Without this, every later "frame" would add another object.
        Probe::trigger = "";
        SceneObject::Create("new")->AddComponent<Probe>();
    };
    RunFrames();
    EXPECT_THAT(TakeCalls(), testing::Not(testing::Contains("frame new")));
    RunFrames();
    EXPECT_THAT(TakeCalls(), ElementsAre("frame", "frame new", "late", "late new"));
}

// Under an inactive parent the child gets neither "create" nor "enable", yet it does get
// "destroy", and only once although Destroy is called twice.
TEST(Scene, AnInactiveObjectRunsNothingButItsDestruction) {
    const auto object = SceneObject::Create();
    object->SetActive(false);
    SceneObject::Create("child", object)->AddComponent<Probe>();
    RunFrames();
    object->Destroy();
    object->Destroy();
    RunFrames();
    EXPECT_THAT(TakeCalls(), ElementsAre("destroy child"));
}

TEST(Scene, AnObjectMayDestroyItselfInEveryCallback) {
    const std::function<void(Probe&)> ways[] = {[](Probe& probe) { probe.Owner().Destroy(); },
                                                [](Probe& probe) { probe.DestroyNow(); }};
    for (const auto& way : ways) {
        for (const char* callback : {"create", "enable", "start", "frame", "late", "disable", "destroy"}) {
            Probe::trigger = callback;
            Probe::action = way;
            const auto object = SceneObject::Create();
            const auto probe = object->AddComponent<Probe>();
            RunFrames();
            // Nothing sets off "disable" or "destroy" by itself, so in those two rounds the probe
            // is still alive and has to be destroyed from here. In the other rounds it must be
            // gone already.
            if (probe) {
                EXPECT_THAT(callback, testing::AnyOf(testing::StrEq("disable"), testing::StrEq("destroy")));
                probe->Destroy();
                RunFrames();
            }
            EXPECT_FALSE(probe) << callback;
            EXPECT_EQ(std::ranges::count(TakeCalls(), "destroy"), 1) << callback;
        }
    }
}

// Two probes over two frames give 4 failures: a throw stops neither the other probe nor the same
// one in the next frame.
TEST(Scene, AFailingCallbackEndsOnlyItself) {
    Probe::trigger = "frame";
    Probe::action = [](Probe&) { throw std::runtime_error("broken"); };
    SceneObject::Create()->AddComponent<Probe>();
    SceneObject::Create()->AddComponent<Probe>();
    RunFrames(2);
    EXPECT_EQ(support::TookFailure("broken"), 4);
}

// IsSet stays true for a reference whose object is gone, so it does not tell whether the object
// can be used. Using it throws and does not reach the successor.
TEST(Scene, AStaleRefThrowsEvenWhenItsSlotIsReused) {
    const auto gone = SceneObject::Create();
    gone->Destroy();
    RunFrames();
    const auto successor = SceneObject::Create();
    EXPECT_TRUE(gone.IsSet());
    EXPECT_NE(gone, successor);
    EXPECT_THROW(gone->Name(), NullReference);
    EXPECT_THROW(SceneObject::Instantiate(gone), NullReference);
}

// References to objects inside the source are redirected to their copies, while outside is kept as
// it is. The source is inactive, so cloning it logs no callbacks.
TEST(Scene, AClonePointsIntoItselfAndKeepsOutsideReferences) {
    const auto outside = SceneObject::Create()->AddComponent<Probe>();
    const auto source = SceneObject::Create();
    const auto inner = SceneObject::Create("inner", source)->AddComponent<Probe>();
    const auto probe = source->AddComponent<Probe>();
    probe->node = inner->Owner();
    probe->friends = {inner, outside};
    probe->number = 7;
    source->SetActive(false);
    TakeCalls();

    const auto clone = SceneObject::Instantiate(source, inner->Owner());
    const auto copy = clone->GetComponent<Probe>();
    EXPECT_THAT(TakeCalls(), IsEmpty());
    EXPECT_EQ(copy->node, clone->Child(0));
    EXPECT_THAT(copy->friends, ElementsAre(clone->Child(0)->GetComponent<Probe>(), outside));
    EXPECT_EQ(copy->number, 7);
}

// Undoing the parent's half turn takes (4, 2, 0) to (-4, 2, 0), and its scale of 2 halves that to
// (-2, 1, 0). The last line would make a cycle, so it throws.
TEST(Transform, ReparentingKeepsTheWorldPlacement) {
    const auto parent = SceneObject::Create();
    parent->GetTransform().SetLocalScale(Vec3(2));
    parent->GetTransform().SetLocalEulerAngles({0, -180, 0});
    const auto child = SceneObject::Create();
    child->GetTransform().SetPosition({4, 2, 0});
    child->SetParent(parent);
    EXPECT_LT(glm::distance(child->GetTransform().LocalPosition(), Vec3(-2, 1, 0)), 1e-5f);
    EXPECT_EQ(child->GetTransform().LocalScale(), Vec3(0.5f));
    parent->GetTransform().SetPosition({1, 0, 0});
    EXPECT_LT(glm::distance(child->GetTransform().Position(), Vec3(5, 2, 0)), 1e-5f);
    EXPECT_THROW(parent->SetParent(child), std::invalid_argument);
}

// The panel is centred on the origin. "rect" counts from its top left with y downwards: left -100
// + 10 = -90, top 50 - 20 = 30, then 30 wide and 40 high. "fill" gives the margins left, top,
// right and bottom, so at width 400 the right edge is 200 - 3 = 197.
TEST(Transform, RectanglesFollowTheirParent) {
    const ObjectTemplate panel(ParseJson(R"({"size":[200,100],"children":[
        {"rect":[10,20,30,40]},{"fill":[1,2,3,4]},{"anchor":"right","pivot":"right","at":[-5,0],"size":10}]})"));
    const auto root = panel.Instantiate();
    const auto bounds = [&](int child) { return root->Child(child)->GetRectTransform()->WorldBounds(); };
    EXPECT_EQ(bounds(0), (Rect{{-90, -10}, {-60, 30}}));
    root->GetRectTransform()->SetSize({400, 100});
    EXPECT_EQ(bounds(1), (Rect{{-199, -46}, {197, 48}}));
    EXPECT_EQ(bounds(2), (Rect{{185, -5}, {195, 5}}));
}

Routine Inner() {
    calls.push_back("inner");
    co_yield Seconds(0.1f);
}

// Inner runs to its end before "outer" is logged. The loop has no exit of its own, so only the end
// of the host stops it.
Routine Outer() {
    co_yield Inner();
    calls.push_back("outer");
    while (true) {
        co_yield NextFrame();
        calls.push_back("again");
    }
}

TEST(Routine, NestsWaitsAndEndsWithItsHost) {
    const auto host = SceneObject::Create();
    const RoutineId id = StartRoutine(host->GetTransform(), Outer());
    RunFrames(5);
    EXPECT_THAT(TakeCalls(), ElementsAre("inner"));
    ASSERT_TRUE(support::RunUntil([] { return calls.size() == 2; }, 3));
    host->Destroy();
    RunFrames(3);
    // The first "again" was logged before Destroy and the second comes in the frame that carries
    // the destruction out. The remaining frames add none.
    EXPECT_THAT(TakeCalls(), ElementsAre("outer", "again", "again"));
    EXPECT_FALSE(IsRoutineRunning(id));
}

class PackTest : public testing::Test {
protected:
    // The file comes before the index because Open refuses an index that names an absent file.
    void SetUp() override {
        ComponentRegistry::Add<Probe>();
        WriteFile(pack / "field.json", R"({"name":"Field","children":[
            {"name":"a","Probe":{"node":"b"}},{"name":"b"}]})");
        WriteIndex("field.json");
        Catalog::Open(pack.Path());
    }

    // The doubled braces are literal ones to Format, and only {0} is replaced. Sealing lets Open
    // notice a changed index.
    void WriteIndex(std::string_view file) {
        WriteFile(pack / "catalog.json",
                  PackIndex::Seal(Format(R"({{"assets":{{"++/Field":{{"kind":"template","file":"{0}"}}}}}})", file)));
    }

    support::TempFolder pack;
};

// Both loads wait for the next frame, so no answer has come before it. The failed load leaves the
// new scene in place. An object created under a survivor is spared even after it has been
// detached.
TEST_F(PackTest, ReloadingASceneDestroysTheOldOneFirstAndSparesSurvivors) {
    Catalog::LoadSceneNow("++/Field");
    const auto survivor = SceneObject::Create();
    survivor->MarkSurvivesSceneLoads();
    const auto lent = SceneObject::Create("lent", survivor);
    lent->SetParent({});
    TakeCalls();

    std::vector<LoadStatus> answers;
    const auto note = [&](const AssetHandle& handle) { answers.push_back(handle.Status()); };
    Catalog::LoadScene("++/Field", note);
    Catalog::LoadScene("++/Missing", note);
    EXPECT_THAT(answers, IsEmpty());
    RunFrames();
    EXPECT_THAT(answers, ElementsAre(LoadStatus::Succeeded, LoadStatus::Failed));
    EXPECT_THAT(TakeCalls(), ElementsAre("disable a", "destroy a", "create a", "enable a", "start a"));
    EXPECT_EQ(Scene::FindActiveComponent<Probe>()->node, Scene::FindActive("b"));
    EXPECT_TRUE(survivor && lent);
}

// Both loads share one asset, counted twice. Releasing the first handle again takes nothing from
// the second, so one asset stays loaded. After the release by asset, the second handle's own
// Release changes nothing more. The clone outlives its template.
TEST_F(PackTest, AssetsAreCountedAndUnloadedOnlyWithoutReferences) {
    const auto first = Catalog::Load<ObjectTemplate>("++/Field");
    const auto second = Catalog::Load<ObjectTemplate>("++/Field");
    EXPECT_EQ(first.Result(), second.Result());
    const auto clone = first.Result<ObjectTemplate>()->Instantiate();
    const auto unload = [] {
        for (int i = 0; i < 10; ++i)
            Catalog::UnloadUnused();
        RunFrames();
        return Catalog::LoadedCount();
    };
    first.Release();
    first.Release();
    EXPECT_EQ(unload(), 1u);
    Catalog::Release(*second.Result());
    EXPECT_EQ(Catalog::ReferenceCount("++/Field"), 0);
    second.Release();
    EXPECT_EQ(unload(), 0u);
    EXPECT_TRUE(clone->FindChild("b"));
}

// Each round flips the lowest bit of one byte in a fresh copy, so the bytes of the seal are
// covered as well.
TEST_F(PackTest, AChangeToAnyByteOfTheIndexIsFound) {
    const std::string whole = ReadFile(pack / "catalog.json");
    for (size_t place = 0; place < whole.size(); ++place) {
        std::string changed = whole;
        changed[place] ^= 1;
        WriteFile(pack / "catalog.json", changed);
        EXPECT_THAT([&] { Catalog::Open(pack.Path()); },
                    testing::ThrowsMessage<DataError>(testing::HasSubstr("catalog.json")));
    }
}

// These indexes are properly sealed, so it is the file name that is refused. SetUp had opened a
// good pack, and a failed Open does not leave that one open.
TEST_F(PackTest, AnIndexCannotNameFilesOutsideThePack) {
    for (const char* file : {"../field.json", "a/../../x", "/etc/passwd", "absent.json"}) {
        WriteIndex(file);
        EXPECT_THROW(Catalog::Open(pack.Path()), DataError) << file;
        EXPECT_FALSE(Catalog::IsOpen());
    }
}

} // namespace
} // namespace engine
