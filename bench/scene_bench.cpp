/*
 * Times two costs of the scene tree: a frame in which 300 of 2000 objects tick, and the cloning of
 * a tree of 500. Both benchmarks build their tree with MakeTree and get rid of it with Discard.
 */
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene_object.h"

#include <benchmark/benchmark.h>

namespace engine {
namespace {

struct Counter : Component {
    Ref<SceneObject> neighbour;
    int ticks = 0;

    void Describe(FieldList& fields) override { fields("neighbour", neighbour)("ticks", ticks); }
    void OnFrame() override { ++ticks; }
};

// Ten children to a node, the first `counters` of them with a component.
Ref<SceneObject> MakeTree(int objects, int counters) {
    std::vector<Ref<SceneObject>> made{SceneObject::CreateRect("Root")};
    // Nodes 1 to 10 go under node 0 and 11 to 20 under node 1, so a parent is made before its
    // children.
    for (int i = 1; i < objects; ++i)
        made.push_back(SceneObject::CreateRect("A node with a usual name", made[(i - 1) / 10]));
    // Of 500 nodes, counter 0 points at node 499 and counter 1 at 498. There must be no more
    // counters than objects, or the index falls below zero.
    for (int i = 0; i < counters; ++i)
        made[i]->AddComponent<Counter>()->neighbour = made[objects - 1 - i];
    return made[0];
}

void Discard(Ref<SceneObject> object) {
    object->Destroy();
    FrameLoop::Step();
}

void FrameOf2000ObjectsWith300Ticking(benchmark::State& state) {
    const auto tree = MakeTree(2000, 300);
    for (auto _ : state)
        FrameLoop::Step();
    Discard(tree);
}
BENCHMARK(FrameOf2000ObjectsWith300Ticking)->Unit(benchmark::kMillisecond);

void CloneOf500Nodes(benchmark::State& state) {
    const auto tree = MakeTree(500, 500);
    for (auto _ : state) {
        const auto clone = SceneObject::Instantiate(tree);
        // The clone goes off the clock, so that only the cloning is timed and clones do not pile
        // up.
        state.PauseTiming();
        Discard(clone);
        state.ResumeTiming();
    }
    Discard(tree);
}
BENCHMARK(CloneOf500Nodes)->Unit(benchmark::kMillisecond);

} // namespace
} // namespace engine
