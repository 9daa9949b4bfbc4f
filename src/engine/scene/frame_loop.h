// One frame of the engine, and the places in it where runtimes such as input, physics and tweens do their work. The
// game steps it by the real clock; tests and playtest step it by hand.
#pragma once

#include <functional>

namespace engine {

// In the order in which they run.
enum class Phase {
    Completions, // what was asked for earlier: finished workers, loaded assets, a loaded scene
    Input,
    Physics,   // once a physics step, after the components' OnPhysicsStep
    Routines,  // after OnFrame
    Animation, // before OnLateFrame
    Layout,    // after OnLateFrame and the last OnStart
    EndOfFrame,
    Draw,    // after the frame's destructions
    Shutdown // not part of a frame: see FrameLoop::Shutdown
};

class FrameLoop {
public:
    static constexpr float UsualDelta = 1.0f / 60;

    static void Step(float realDelta = UsualDelta);

    // The work runs guarded in every frame from now on. A runtime adds itself when it is first used.
    static void AddSystem(Phase phase, std::function<void()> work);
    // Runs the work once, guarded, in the Completions phase of the next frame. Main thread only.
    static void Post(std::function<void()> work);

    // Destroys every scene object, then runs the Shutdown systems, the newest first. Called before main returns.
    static void Shutdown();
    static bool IsShuttingDown();
};

} // namespace engine
