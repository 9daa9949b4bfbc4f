#include "budgets/frame_clock.h"

#include "engine/scene/frame_loop.h"

#include <chrono>

struct SDL_Renderer;

namespace budgets {
namespace {

using namespace engine;
using Clock = std::chrono::steady_clock;

Clock::time_point start = Clock::now();
FrameTime frame;

void NoteProgress(bool shown) {
    frame = {std::chrono::duration<double, std::milli>(Clock::now() - start).count(), shown};
}

// Posted work is the first of a frame.
void StartEveryFrame(std::function<void(FrameTime)> listener) {
    FrameLoop::Post([listener = std::move(listener)] {
        StartEveryFrame(listener);
        listener(frame);
        start = Clock::now();
    });
}

} // namespace

void TimeFrames(std::function<void(FrameTime)> listener) {
    StartEveryFrame(std::move(listener));
    FrameLoop::AddSystem(Phase::Draw, [] { NoteProgress(false); });
}

} // namespace budgets

// The linker sends the window's call here, so the loop that is timed is the one that is played.
extern "C" void __real_SDL_RenderPresent(SDL_Renderer* renderer);
extern "C" void __wrap_SDL_RenderPresent(SDL_Renderer* renderer) {
    __real_SDL_RenderPresent(renderer);
    budgets::NoteProgress(true);
}
