/*
 * Runs state graphs written as JSON and checks how they follow events, keep variables and refuse
 * bad input. Each test goes through Start, which builds a template and instantiates it; the probes
 * named in the JSON log to steps_ as they are entered, updated and left. Steps empties that log as
 * it returns it, so an expectation covers only what came since the last one.
 */
#include "engine/graph/graph.h"

#include "engine/assets/object_template.h"
#include "engine/engine_registry.h"
#include "support/engine_test.h"

#include <gmock/gmock.h>

namespace engine {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

class GraphTest : public testing::Test {
protected:
    // Notes its steps, adds 1 to `count`, runs the test's hook of its name, sends `send` and finishes unless it
    // `stays`.
    struct Probe : GraphAction {
        explicit Probe(GraphTest& test) : test(test) {}

        void Describe(FieldList& fields) override {
            fields("name", name)("send", send)("stays", stays)("count", count);
        }
        void OnEnter() override {
            test.steps_.push_back("+" + name);
            count.Set(count + 1);
            // Extracting takes the hook out before it runs, so it runs once even when it makes a
            // probe of the same name enter again.
            if (auto hook = test.hooks_.extract(name))
                hook.mapped()();
            SendEvent(send);
            if (!stays)
                Finish();
        }
        void OnUpdate() override { test.steps_.push_back("~" + name); }
        void OnExit() override { test.steps_.push_back("-" + name); }

        GraphTest& test;
        std::string name;
        GraphEvent send;
        bool stays = false;
        GraphVar<int32_t> count;
    };

    GraphTest() {
        RegisterEngineComponents();
        GraphActions::Register("Probe", [this] { return std::make_unique<Probe>(*this); });
    }
    // Probes hold a reference to this fixture and log when they are left, so the graphs stop here,
    // while steps_ still exists.
    ~GraphTest() override {
        for (const Ref<Graph>& graph : made_)
            graph->SetEnabled(false);
    }

    Ref<Graph> Start(const std::string& json) {
        template_ = std::make_unique<ObjectTemplate>(ParseJson(R"({"name": "Skill", "Graph": )" + json + "}"));
        return Clone();
    }
    Ref<Graph> Clone() { return made_.emplace_back(template_->Instantiate()->GetComponent<Graph>()); }
    std::vector<std::string> Steps() { return std::exchange(steps_, {}); }

    std::unique_ptr<ObjectTemplate> template_;
    std::vector<Ref<Graph>> made_;
    std::vector<std::string> steps_;
    std::map<std::string, std::function<void()>> hooks_;
};

// Idle's own "go" wins over the graph-wide one, which leads to Hit. In Fire, b sends "next" while
// it is being entered, so "skipped" is never reached, and a is left along with b though it had
// finished. All steps up to "+d" happen before SendEvent returns.
TEST_F(GraphTest, FollowsEventsWithinTheSendingCall) {
    const auto graph = Start(R"({"on": {"hit": "Hit", "go": "Hit"}, "states": {
        "Idle": {"on": {"go": "Fire"}},
        "Fire": {"actions": [{"Probe": {"name": "a"}}, {"Probe": {"name": "b", "send": "next"}},
                             {"Probe": {"name": "skipped"}}], "on": {"next": "Rest"}},
        "Rest": {"actions": [{"Probe": {"name": "c"}}], "on": {"FINISHED": "Wait"}},
        "Wait": {"actions": [{"Probe": {"name": "d", "stays": true}}], "on": {"FINISHED": "Idle"}},
        "Hit": null}})");
    graph->SendEvent("unknown");
    graph->SendEvent("go");
    EXPECT_THAT(Steps(), ElementsAre("+a", "+b", "-a", "-b", "+c", "-c", "+d"));
    support::RunFrames();
    graph->SendEvent("hit");
    EXPECT_THAT(Steps(), ElementsAre("~d", "-d"));
    EXPECT_EQ(graph->ActiveStateName(), "Hit");
}

// Only Other answers "late", which the probe sends after its hook has run, so an event that leaks
// out of an ended run would show as a move to Idle.
constexpr const char* StoppingGraph = R"({"states": {
    "Idle": {"on": {"go": "Fire"}},
    "Fire": {"actions": [{"Probe": {"name": "stop", "send": "late"}}, {"Probe": {"name": "after", "stays": true}}],
             "on": {"again": "Other"}},
    "Other": {"on": {"late": "Idle"}}}})";

// Deactivating the owner leaves Fire at once: "after" is never entered, and neither "late" nor
// "again" finds an active state.
TEST_F(GraphTest, AnActionMayStopItsOwnGraph) {
    const auto graph = Start(StoppingGraph);
    hooks_["stop"] = [&] { graph->Owner().SetActive(false); };
    graph->SendEvent("go");
    graph->SendEvent("again");
    support::RunFrames();
    EXPECT_THAT(Steps(), ElementsAre("+stop", "-stop"));
    EXPECT_EQ(graph->ActiveStateName(), "");
}

// The hook takes the new run through Fire to Other, hence the second "+stop". Only then does the
// first probe send its "late"; if the new run heard it, the final state would be Idle.
TEST_F(GraphTest, AGraphRestartedFromInsideAnActionHearsNothingMoreFromTheOldRun) {
    const auto graph = Start(StoppingGraph);
    hooks_["stop"] = [&] {
        graph->Owner().SetActive(false);
        graph->Owner().SetActive(true);
        graph->SendEvent("go");
        graph->SendEvent("again");
        EXPECT_EQ(graph->ActiveStateName(), "Other");
    };
    graph->SendEvent("go");
    EXPECT_THAT(Steps(), ElementsAre("+stop", "-stop", "+stop", "+after", "-stop", "-after"));
    EXPECT_EQ(graph->ActiveStateName(), "Other");
}

// A still moves on to B after its action throws. B has no actions, so it finishes at once and
// enters itself again, which is logged once over the two frames.
TEST_F(GraphTest, AFailingActionAndAnEndlessLoopAreLoggedAndSurvived) {
    hooks_["bad"] = [] { throw std::runtime_error("broken action"); };
    Start(R"({"states": {"A": {"actions": [{"Probe": {"name": "bad"}}], "on": {"FINISHED": "B"}},
                         "B": {"on": {"FINISHED": "B"}}}})");
    support::RunFrames(2);
    EXPECT_THAT(support::TakeFailures(), ElementsAre(HasSubstr("broken action"), HasSubstr("loops without waiting")));
}

// Entering A adds 1, so both clones begin with 11. Setting 50 and entering again gives 51 in one
// only. The snapshot holds 11, so the entry after Restore gives 12. Speed is a float, so setting
// it as an int32_t changes nothing.
TEST_F(GraphTest, EachCloneHasItsOwnVariablesAndASnapshotRestoresThem) {
    const auto graph = Start(R"({"states": {"A": {"actions": [{"Probe": {"count": {"var": "N"}}}], "on": {"x": "A"}}},
                                 "variables": {"N": {"int": 10}, "Speed": "float"}})");
    const GraphVariables snapshot = graph->Variables();
    const auto other = Clone();
    graph->Variables().Set<int32_t>("N", 50);
    graph->Variables().Set<int32_t>("Speed", 3);
    graph->SendEvent("x");
    EXPECT_EQ(*graph->Variables().Find<int32_t>("N"), 51);
    EXPECT_EQ(*graph->Variables().Find<float>("Speed"), 0);
    EXPECT_EQ(*other->Variables().Find<int32_t>("N"), 11);

    graph->Variables().Restore(snapshot);
    graph->SendEvent("x");
    EXPECT_EQ(*graph->Variables().Find<int32_t>("N"), 12);
}

// In the last case N exists, but as a float, while count needs an int32_t.
TEST_F(GraphTest, BadGraphsAreRefusedWhenRead) {
    const std::pair<const char*, const char*> cases[] = {
        {R"({})", "has no states"},
        {R"({"states": {"A": {"on": {"x": "Nowhere"}}}})", "Nowhere"},
        {R"({"states": {"A": {"actions": ["Explode"]}}})", "unknown action 'Explode'"},
        {R"({"states": {"A": {"actions": [{"Probe": {"colour": 1}}]}}})", "unknown field 'colour'"},
        {R"({"variables": {"N": "long"}, "states": {"A": null}})", "one of the kinds"},
        {R"({"variables": {"N": "float"}, "states": {"A": {"actions": [{"Probe": {"count": {"var": "N"}}}]}}})",
         "no variable"}};
    for (const auto& [json, reason] : cases)
        EXPECT_THAT(([&, json = json] { Start(json); }), testing::ThrowsMessage<DataError>(HasSubstr(reason)));
    EXPECT_THAT(Steps(), IsEmpty());
}

} // namespace
} // namespace engine
