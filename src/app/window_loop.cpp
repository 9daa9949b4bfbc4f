#include "app/window_loop.h"

#include "app/game_run.h"
#include "engine/audio/audio.h"
#include "engine/audio/audio_output.h"
#include "engine/core/guard.h"
#include "engine/device/application.h"
#include "engine/device/input.h"
#include "engine/device/window/frame_pacer.h"
#include "engine/device/window/window.h"
#include "engine/render/images/sprite.h"
#include "engine/render/picture.h"
#include "engine/scene/frame_loop.h"
#include "game/main_logic.h"

#include <chrono>
#include <malloc.h>

namespace DiroDA {

using namespace engine;

namespace {

constexpr const char* IconSprite = "Window[Icon]";
// Often enough to notice that the window is back.
constexpr int FramesPerSecondWhileStill = 10;
// After this long a slow machine shows the start-up screen for the rest of the way.
constexpr std::chrono::milliseconds LongestHurry(250);

// The start-up takes a step a frame, and nobody wants to watch it.
void HurryToTheLogin() {
    const auto end = std::chrono::steady_clock::now() + LongestHurry;
    while (!GameMainLogicActuator::IsOnAir(GameMainLogicNode::LoginStage) && !Application::FatalMessage() &&
           std::chrono::steady_clock::now() < end)
        FrameLoop::Step();
    // Reading the tables leaves megabytes of freed scraps.
    malloc_trim(0);
}

// Left to itself the allocator raises this limit to the largest block freed, and then keeps every picture that was
// decoded on its way to the graphics card.
void KeepTheHeapSmall() {
    constexpr int LargeBlock = 256 * 1024;
    mallopt(M_MMAP_THRESHOLD, LargeBlock);
}

void PlayUntilAskedToQuit(GameRun& run) {
    Window window("Nivo");
    run.Start();
    if (const SpritePtr icon = FindSprite(IconSprite))
        window.SetIcon(*icon);
    Audio::SetOutput(OpenSpeakers());
    HurryToTheLogin();

    DrawList picture;
    float delta = FrameLoop::UsualDelta;
    while (!Application::IsQuitRequested()) {
        window.PumpEvents();
        Application::SetFocused(window.HasFocus());
        Application::SetPaused(window.IsPutAside());
        if (window.CloseRequested())
            Application::RequestQuit();

        const bool still = Application::IsStandingStill();
        if (!still)
            FrameLoop::Step(delta);
        const bool drawn = !Application::IsPaused() || window.NeedsPicture();
        if (drawn) {
            // Between two scenes there is nothing to see, so the last picture stays.
            if (!GameMainLogicActuator::IsReloadingScene())
                Guard([&] { DrawScene(picture); });
            window.Present(picture);
        }
        delta = static_cast<float>(
            window.WaitForNextFrame(still && !drawn ? FramesPerSecondWhileStill : Application::TargetFrameRate()));
    }
}

// The window has gone, so nothing more can be tapped.
void FinishTheSave() {
    Audio::SetOutput(nullptr);
    Input::CancelPointer();
    for (FramePacer pacer; !Application::ShouldExit();)
        FrameLoop::Step(static_cast<float>(pacer.Wait(Application::TargetFrameRate())));
}

} // namespace

void PlayInWindow(GameRun& run) {
    KeepTheHeapSmall();
    try {
        PlayUntilAskedToQuit(run);
    } catch (const std::exception& failure) {
        Application::RequestFatalExit(failure.what());
    }
    FinishTheSave();
}

} // namespace DiroDA
