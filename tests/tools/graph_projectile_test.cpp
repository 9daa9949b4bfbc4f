/*
 * Runs a small graph through the engine's frames and counts how often a reused projectile hits.
 * The event launch leads from Idle to Fly, where Launch fires the shot; the shot's Relay turns a
 * trigger into the event contact, which leads to Hit, where Count adds one and finishes, so that
 * the graph is back in Idle.
 */
#include "build_content/source/yaml.h"
#include "engine/assets/object_template.h"
#include "engine/engine_registry.h"
#include "engine/graph/graph.h"
#include "engine/physics/collider.h"
#include "engine/physics/rigidbody.h"
#include "engine/scene/scene.h"
#include "support/engine_test.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

// The shot touches the target only while its centre is between 7.8 and 8.2 on the x axis.
constexpr const char* Range = R"(
name: Range
Graph:
  variables: {Hits: int, Speed: {vec2: [900, 0]}}
  on: {contact: Hit}
  states:
    Idle: {on: {launch: Fly}}
    Fly: {actions: [Launch: {shot: Shot, velocity: {var: Speed}}]}
    Hit: {actions: [Count: {total: {var: Hits}}], on: {FINISHED: Idle}}
children:
  - {name: Shot, active: false, position: [0, 0], CircleCollider2D: {radius: 0.1}, Rigidbody2D: {}, Relay: {graph: ..}}
  - {name: Target, position: [8, 0], BoxCollider2D: {size: [0.2, 1]}}
)";

struct Launch : GraphAction {
    void Describe(FieldList& fields) override { fields("shot", shot)("velocity", velocity); }
    // The shot is inactive before the first launch and active before the later ones; switching it
    // off and then on makes each launch a fresh activation.
    void OnEnter() override {
        shot->Owner().SetActive(false);
        shot->Owner().SetActive(true);
        shot->GetTransform().SetPosition({});
        shot->velocity = velocity;
    }

    Ref<Rigidbody2D> shot;
    GraphVar<Vec2> velocity;
};

struct Count : GraphAction {
    void Describe(FieldList& fields) override { fields("total", total); }
    void OnEnter() override {
        // Without Finish the graph would stay in Hit, where launch is not handled.
        total.Set(total + 1);
        Finish();
    }

    GraphVar<int32_t> total;
};

struct Relay : Component, TriggerListener {
    void Describe(FieldList& fields) override { fields("graph", graph); }
    void OnTriggerEnter(Ref<Collider2D>) override { graph->SendEvent("contact"); }

    Ref<Graph> graph;
};

// The shot is launched between frames and is past the target after its first move.
TEST(GraphProjectile, HitsOnceEachTimeThatItIsReused) {
    RegisterEngineComponents();
    ComponentRegistry::Add<Relay>();
    GraphActions::Register<Launch>();
    GraphActions::Register<Count>();
    Layers::SetCollision(0, 0, true);
    const auto graph = ObjectTemplate(content::ParseYaml(Range, "range.yaml")).Instantiate()->GetComponent<Graph>();

    for (int shot = 1; shot <= 3; ++shot) {
        graph->SendEvent("launch");
        support::RunFrames(10);
        // Hits adds up over the launches, so a miss leaves it behind and a double contact puts it
        // ahead.
        EXPECT_EQ(*graph->Variables().Find<int32_t>("Hits"), shot);
    }
}

} // namespace
} // namespace engine
