#include "engine/device/application.h"

#include "engine/core/guard.h"

#include <algorithm>

namespace engine::Application {
namespace {

struct State {
    Event<bool> focusChanged;
    Event<bool> pauseChanged;
    Event<> quitting;
    bool focused = true;
    bool paused = false;
    int targetFrameRate = 60;
    std::vector<std::function<bool()>> holds;
    bool quitRequested = false;
    int framesHeld = 0;
    std::optional<std::string> fatalMessage;
};

State& TheState() {
    static State state;
    return state;
}

void Change(bool& flag, bool value, const Event<bool>& changed) {
    if (std::exchange(flag, value) != value)
        Guard([&] { changed.Invoke(value); });
}

} // namespace

Event<bool>& FocusChanged() {
    return TheState().focusChanged;
}

Event<bool>& PauseChanged() {
    return TheState().pauseChanged;
}

Event<>& Quitting() {
    return TheState().quitting;
}

void SetFocused(bool focused) {
    Change(TheState().focused, focused, FocusChanged());
}

void SetPaused(bool paused) {
    Change(TheState().paused, paused, PauseChanged());
}

bool IsFocused() {
    return TheState().focused;
}

bool IsPaused() {
    return TheState().paused;
}

int TargetFrameRate() {
    return TheState().targetFrameRate;
}

void SetTargetFrameRate(int framesPerSecond) {
    TheState().targetFrameRate = framesPerSecond;
}

void HoldQuitWhile(std::function<bool()> isBusy) {
    TheState().holds.push_back(std::move(isBusy));
}

bool IsQuitHeld() {
    bool held = false;
    Guard([&] { held = std::ranges::any_of(TheState().holds, [](const auto& isBusy) { return isBusy(); }); });
    return held;
}

void RequestQuit() {
    TheState().quitRequested = true;
}

bool IsQuitRequested() {
    return TheState().quitRequested;
}

void RequestFatalExit(std::string message) {
    if (!FatalMessage())
        TheState().fatalMessage = std::move(message);
}

const std::optional<std::string>& FatalMessage() {
    return TheState().fatalMessage;
}

bool ShouldExit() {
    if (FatalMessage())
        return true;
    if (!IsQuitRequested())
        return false;
    if (!IsQuitHeld())
        return true;
    if (++TheState().framesHeld <= LongestQuitHold)
        return false;
    RequestFatalExit("The latest changes could not be saved before quitting.");
    return true;
}

} // namespace engine::Application
