/*
 * Sets the game up with a fixed seed, clock and worker order, and then steps it frame by frame.
 * The timed waits and the drags all come down to RunFrames, which finishes worker tasks, moves the
 * clock, steps the game, tells the listeners and checks for errors, in that order. Log entries
 * pass through Note into a list that CheckHealth empties and turns into a Failure.
 */
#include "playtest/driver.h"

#include "engine/audio/audio.h"
#include "engine/core/time.h"
#include "engine/device/application.h"
#include "engine/device/input.h"
#include "engine/device/wall_clock.h"
#include "engine/device/workers.h"
#include "engine/scene/frame_loop.h"

#include <chrono>

namespace playtest {
namespace {

using namespace engine;

constexpr int DragFrames = 8;

// A frame is no whole number of ticks, so the odd ones are spread out to keep whole seconds exact.
TimeSpan ClockTimeAfter(size_t frames) {
    // Multiplying before dividing keeps the remainder. With 100 ticks a second, frames 1, 2 and 3
    // would end at ticks 1, 3 and 5, and frame 60 at exactly 100.
    return TimeSpan(static_cast<int64_t>(frames) * TimeSpan::TicksPerSecond / Driver::FramesPerSecond);
}

} // namespace

Driver::Driver(const Options& options) : dice_(options.seed) {
    if (!options.logFile.empty()) {
        log_.open(options.logFile, std::ios::app);
        if (!log_)
            throw Failure(Format("The log file {0} cannot be written", options.logFile.string()));
    }
    // Seed, clock and workers are set before the game is made, as it may use them while it is
    // being built.
    Random::SetSeedSource(options.seed);
    WallClock::Set(options.now);
    Workers::MakeRepeatable();
    run_.emplace(options.folders);
    Audio::Posted().Add([this](const std::string& event) { sounds_.push_back(event); });
    formerSink_ = Log::SetSink([this](const LogEntry& entry) { Note(entry); });
}

Driver::~Driver() {
    // The game goes first, while its last messages can still reach Note. Then the former sink must
    // return, because ours holds this object's address. After Quit the reset does nothing.
    run_.reset();
    Log::SetSink(formerSink_);
}

void Driver::Start() {
    run_->Start();
    CheckHealth();
}

void Driver::Quit() {
    Application::RequestQuit();
    while (!Application::ShouldExit())
        RunFrames();
    // Ending the run before the check lets errors from the shutdown count as well.
    run_.reset();
    CheckHealth();
}

void Driver::RunFrames(int count) {
    using Clock = std::chrono::steady_clock;
    for (int frame = 0; frame < count; ++frame) {
        // Finishing the tasks here makes their results arrive in the same frame on each run.
        Workers::FinishAll();
        WallClock::Advance(ClockTimeAfter(frames_ + 1) - ClockTimeAfter(frames_));
        ++frames_;
        const auto start = Clock::now();
        FrameLoop::Step(1.0f / FramesPerSecond);
        frameTimes_.push_back(std::chrono::duration<float, std::milli>(Clock::now() - start).count());
        frameEnded_.Invoke(frameTimes_.back());
        CheckHealth();
    }
}

void Driver::RunSeconds(double seconds) {
    // Rounded, not cut off: 0.6 s are 36 frames even if the product falls just short.
    RunFrames(static_cast<int>(std::lround(seconds * FramesPerSecond)));
}

void Driver::RunUntil(const std::function<bool()>& condition, double seconds, std::string_view what) {
    // The condition is called once before each frame and once after the last, so it may do work of
    // its own. With 0.05 s it is tested 4 times around 3 frames.
    for (int frames = 0; !condition(); ++frames) {
        if (frames >= seconds * FramesPerSecond)
            throw Failure(Format("{0} did not happen within {1} s", what, seconds));
        RunFrames();
    }
}

void Driver::Tap(Vec2 point) {
    Input::PressPointer(point);
    Input::ReleasePointer(point);
}

void Driver::Drag(Vec2 from, Vec2 to) {
    Input::PressPointer(from);
    // The press gets a frame to itself before the pointer moves, an eighth of the way at a time.
    // The eighth move ends at the target, and the frame after the release takes in both.
    for (int frame = 1; frame <= DragFrames; ++frame) {
        RunFrames();
        Input::MovePointer(glm::mix(from, to, static_cast<float>(frame) / DragFrames));
    }
    Input::ReleasePointer(to);
    RunFrames();
}

void Driver::AllowError(std::string text) {
    allowedErrors_.push_back(std::move(text));
}

// Called from any thread, one at a time.
void Driver::Note(const LogEntry& entry) {
    if (log_.is_open())
        log_ << Time::FrameCount() << ' ' << EnumName(entry.kind) << ": " << entry.text << std::endl;
    if (entry.IsFailure()) {
        const std::lock_guard lock(errorsMutex_);
        errors_.push_back(entry.text);
    }
}

void Driver::CheckHealth() {
    // Worker threads may be logging at this moment.
    const std::lock_guard lock(errorsMutex_);
    std::string report;
    // The list is emptied whatever comes of it, so an error is reported in one check and not again
    // in the next.
    for (const std::string& error : std::exchange(errors_, {})) {
        const auto allows = [&](const std::string& text) { return error.find(text) != std::string::npos; };
        if (std::ranges::none_of(allowedErrors_, allows))
            report += "\n  logged: " + error;
    }
    if (const auto fatal = Application::FatalMessage())
        report += "\n  the game gave up: " + *fatal;
    if (!report.empty())
        throw Failure(Format("in frame {0}{1}", Time::FrameCount(), report));
}

} // namespace playtest
