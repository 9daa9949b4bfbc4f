/*
 * Keeps the program's focus, pause and quit state in one record and answers whether frames should
 * go on. Changes of focus and pause raise events, while quitting is only noted and then polled
 * through ShouldExit. Both a pause and a quit consult the registered busy checks, and both stop
 * waiting for them after LongestHold. The fatal message alone is guarded by a mutex.
 */
#include "engine/device/application.h"

#include "engine/core/guard.h"

#include <algorithm>
#include <mutex>
#include <set>

namespace engine::Application {
namespace {

struct State {
    Event<bool> focusChanged;
    Event<bool> pauseChanged;
    Event<> quitting;
    bool focused = true;
    bool paused = false;
    int targetFrameRate = 60;
    std::set<bool (*)()> holds;
    // By Time::RealSinceStartup.
    float pausedAt = 0;
    // Empty until ShouldExit first sees a request; the wait is counted from there.
    std::optional<float> exitAwaitedSince;
    bool quitRequested = false;
    std::mutex fatalMutex;
    std::optional<std::string> fatalMessage;
};

State& TheState() {
    static State state;
    return state;
}

// The flag is set before the event is raised, so a handler that asks for the state sees the new
// one. Setting the same value again raises nothing.
void Change(bool& flag, bool value, const Event<bool>& changed) {
    if (std::exchange(flag, value) != value)
        Guard([&] { changed.Invoke(value); });
}

bool IsHeld() {
    bool held = false;
    // Stops at the first check that answers true, so the others may not be called. If a check
    // throws, `held` is still false.
    Guard([&] { held = std::ranges::any_of(TheState().holds, [](const auto& isBusy) { return isBusy(); }); });
    return held;
}

bool HasWaitedEnough(float since) {
    return Time::RealSinceStartup() - since >= LongestHold.value;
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
    // A repeated pause must not restart the wait, so the time is taken only while not yet paused,
    // and before the handlers run.
    if (!IsPaused())
        TheState().pausedAt = Time::RealSinceStartup();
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

void HoldQuitWhile(bool (*isBusy)()) {
    TheState().holds.insert(isBusy);
}

bool IsStandingStill() {
    // The checks are asked only while paused.
    return IsPaused() && (!IsHeld() || HasWaitedEnough(TheState().pausedAt));
}

void RequestQuit() {
    TheState().quitRequested = true;
}

bool IsQuitRequested() {
    // A fatal message counts as a request by itself. FatalMessage takes the mutex, which is not
    // recursive, so this must not be called with the mutex held.
    return TheState().quitRequested || FatalMessage();
}

void RequestFatalExit(std::string message) {
    const std::lock_guard lock(TheState().fatalMutex);
    if (!TheState().fatalMessage)
        TheState().fatalMessage = std::move(message);
}

void AddToFatalExit(const std::string& message) {
    const std::lock_guard lock(TheState().fatalMutex);
    std::optional<std::string>& first = TheState().fatalMessage;
    first = first ? *first + '\n' + message : message;
}

std::optional<std::string> FatalMessage() {
    const std::lock_guard lock(TheState().fatalMutex);
    // Returns a copy, since a reference would be read outside the lock.
    return TheState().fatalMessage;
}

bool ShouldExit() {
    if (!IsQuitRequested())
        return false;
    // Not since the request, which may come during a frame of several seconds, as when a slow disk is written.
    if (!TheState().exitAwaitedSince)
        TheState().exitAwaitedSince = Time::RealSinceStartup();
    // Asked before the time, so work that is finished late still ends in a normal exit.
    if (!IsHeld())
        return true;
    // If the first check after the request falls at 10.5 s, the wait ends with the first frame at
    // 14.5 s or later.
    if (!HasWaitedEnough(*TheState().exitAwaitedSince))
        return false;
    // Keeps an earlier fatal message if there is one.
    RequestFatalExit("The latest changes could not be saved before quitting.");
    return true;
}

} // namespace engine::Application
