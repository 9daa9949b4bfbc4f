#include "app/window_loop.h"

#include "app/game_run.h"
#include "engine/audio/audio.h"
#include "engine/audio/audio_output.h"
#include "engine/core/guard.h"
#include "engine/device/application.h"
#include "engine/device/window.h"
#include "engine/render/picture.h"
#include "engine/scene/frame_loop.h"

namespace DiroDA {

using namespace engine;

void PlayInWindow(GameRun& run) {
    Window window("Nivo");
    run.Start();
    Audio::SetOutput(OpenSpeakers());

    DrawList picture;
    float delta = FrameLoop::UsualDelta;
    do {
        window.PumpEvents();
        Application::SetFocused(window.HasFocus());
        Application::SetPaused(window.IsMinimised());
        if (window.CloseRequested())
            Application::RequestQuit();

        // A pause waits for a save in flight, as a quit does.
        if (!Application::IsPaused() || Application::IsQuitHeld())
            FrameLoop::Step(delta);
        if (!Application::IsPaused()) {
            Guard([&] { DrawScene(picture); });
            window.Present(picture);
        }
        delta = static_cast<float>(window.WaitForNextFrame(Application::TargetFrameRate()));
    } while (!Application::ShouldExit());
}

} // namespace DiroDA
