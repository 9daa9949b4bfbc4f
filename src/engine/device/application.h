// The life of the program as the game sees it: focus, pause, and the way out. Whoever runs the frames feeds this with
// what the window reports and stops when ShouldExit says so.
#pragma once

#include "engine/core/event.h"
#include "engine/core/time.h"

#include <optional>
#include <string>

namespace engine::Application {

Event<bool>& FocusChanged();
Event<bool>& PauseChanged();
// Raised once, after the last frame and before the scene is taken down.
Event<>& Quitting();

// These raise their event when the state changes.
void SetFocused(bool focused);
void SetPaused(bool paused);
bool IsFocused();
bool IsPaused();

int TargetFrameRate();
void SetTargetFrameRate(int framesPerSecond);

// After a pause or a request to quit, frames go on while any of these answers true, as during a save. A save that
// cannot succeed must not trap the player, so the wait ends after LongestHold, counted in the frames' real lengths.
// Each is kept once, however often it is given.
void HoldQuitWhile(bool (*isBusy)());
constexpr Seconds LongestHold(4);

// Paused, and waiting for nothing: no frame is to be run.
bool IsStandingStill();

void RequestQuit();
bool IsQuitRequested();

// A request to quit with the message shown to the user and a failure status. The first message counts. Any thread
// may ask.
void RequestFatalExit(std::string message);
// The same for what the user must learn whatever else has ended the game: it is put below the first message.
void AddToFatalExit(const std::string& message);
std::optional<std::string> FatalMessage();

// Whether a quit was requested and waits for nothing. A wait that has run out ends as a fatal exit.
bool ShouldExit();

} // namespace engine::Application
