/*
 * Drives the game one frame at a time and takes it down at the end. Step runs posted work, the
 * systems of each phase and the world's callbacks in a fixed order, each piece of work guarded.
 * Shutdown destroys the scene around the shutdown systems and then drops all systems.
 */
#include "engine/scene/frame_loop.h"

#include "engine/core/time.h"
#include "engine/scene/world.h"

#include <deque>

namespace engine {
namespace {

using Work = std::function<void()>;

struct Loop {
    // Deques, so that a running system keeps its address when another is added.
    std::array<std::deque<Work>, static_cast<size_t>(Phase::Shutdown) + 1> systems;
    std::vector<Work> posted;
    float physicsBacklog = 0;
    bool shuttingDown = false;
};

Loop& TheLoop() {
    static Loop loop;
    return loop;
}

std::deque<Work>& SystemsOf(Phase phase) {
    return TheLoop().systems[static_cast<size_t>(phase)];
}

void RunPhase(Phase phase) {
    auto& systems = SystemsOf(phase);
    // The size is read anew, so a system added to this phase by a running one still runs in this
    // pass.
    for (size_t i = 0; i < systems.size(); ++i)
        Guard(systems[i]);
}

void DestroyAll(bool templates) {
    World& world = World::Get();
    world.Sweep();
    // Callbacks may create new roots while the old ones go, so this repeats until none is left.
    while (!world.Roots(templates).empty()) {
        for (SceneObject* root : world.Roots(templates))
            root->Destroy();
        world.Sweep();
    }
}

} // namespace

void FrameLoop::Step(float realDelta) {
    Loop& loop = TheLoop();
    World& world = World::Get();
    Time::Advance(realDelta);

    // The list is taken out first, so work posted by this work waits for the next frame.
    for (const Work& work : std::exchange(loop.posted, {}))
        Guard(work);
    RunPhase(Phase::Completions);
    RunPhase(Phase::Input);
    world.RunStarts();

    // A frame of two and a half steps runs two and leaves half a step for the next.
    for (loop.physicsBacklog += Time::Delta(); loop.physicsBacklog >= Time::PhysicsStep;) {
        loop.physicsBacklog -= Time::PhysicsStep;
        world.RunPhysicsSteps();
        RunPhase(Phase::Physics);
    }

    world.RunFrames();
    RunPhase(Phase::Routines);
    RunPhase(Phase::Animation);
    // Starts are run again for components that the work since the last call brought to life.
    world.RunStarts();
    world.RunLateFrames();
    world.RunStarts();
    RunPhase(Phase::Layout);
    RunPhase(Phase::EndOfFrame);
    // Before drawing, so that what was destroyed in this frame is not shown.
    world.Sweep();
    RunPhase(Phase::Draw);
}

void FrameLoop::AddSystem(Phase phase, Work work) {
    SystemsOf(phase).push_back(std::move(work));
}

void FrameLoop::Post(Work work) {
    TheLoop().posted.push_back(std::move(work));
}

void FrameLoop::Shutdown() {
    Loop& loop = TheLoop();
    if (std::exchange(loop.shuttingDown, true))
        return;
    DestroyAll(false);
    std::exchange(loop.posted, {}).clear();
    // Last added runs first. Each is removed before it runs, so one that it adds comes next.
    for (auto& systems = SystemsOf(Phase::Shutdown); !systems.empty();) {
        const Work work = std::move(systems.back());
        systems.pop_back();
        Guard(work);
    }
    // The shutdown systems may have made objects; the templates go after them.
    DestroyAll(false);
    DestroyAll(true);
    loop.systems = {};
}

bool FrameLoop::IsShuttingDown() {
    return TheLoop().shuttingDown;
}

} // namespace engine
