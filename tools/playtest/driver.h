// Runs the game without a window, a fixed 1/60 s a frame, and watches it: any error in the log that was not allowed,
// and any request for a fatal exit, fails the frame in which it came. Script commands act on the game through this.
#pragma once

#include "app/game_run.h"
#include "engine/core/event.h"
#include "engine/core/geometry.h"
#include "engine/core/log.h"
#include "engine/core/random.h"
#include "engine/device/date_time.h"

#include <fstream>
#include <mutex>
#include <utility>

namespace playtest {

// A script line did not hold.
class Failure : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

struct Options {
    DiroDA::GameFolders folders;
    uint64_t seed = 1;
    engine::DateTime now{2027, 1, 4, 10};
    std::filesystem::path logFile; // appended to
};

class Driver {
public:
    static constexpr int FramesPerSecond = 60;

    // Opens the game's files, the store among them.
    explicit Driver(const Options& options);
    ~Driver();

    void Start();
    // Asks the game to quit, as closing its window does, and runs frames until it has.
    void Quit();

    void RunFrames(int count = 1);
    void RunSeconds(double seconds);
    // Fails with "`what` did not happen" when the condition still does not hold after that much time.
    void RunUntil(const std::function<bool()>& condition, double seconds, std::string_view what);

    // In screen points, with the origin at the bottom left. A tap takes effect in the next frame; a drag runs its own.
    void Tap(engine::Vec2 point);
    void Drag(engine::Vec2 from, engine::Vec2 to);

    void AllowError(std::string text);
    const std::vector<std::string>& AllowedErrors() const { return allowedErrors_; }

    std::vector<std::string> TakeSounds() { return std::exchange(sounds_, {}); }
    // In milliseconds, without the time spent waiting for worker tasks.
    const std::vector<float>& FrameTimes() const { return frameTimes_; }
    std::vector<float> TakeFrameTimes() { return std::exchange(frameTimes_, {}); }
    // Raised after every frame, with the milliseconds that it took.
    engine::Event<float>& FrameEnded() { return frameEnded_; }
    // The script's own generator, which leaves the game's draws alone.
    engine::Random& Dice() { return dice_; }

private:
    void Note(const engine::LogEntry& entry);
    void CheckHealth();

    std::ofstream log_;
    std::mutex errorsMutex_;
    std::vector<std::string> errors_;
    std::vector<std::string> allowedErrors_;
    std::vector<std::string> sounds_;
    size_t frames_ = 0;
    std::vector<float> frameTimes_;
    engine::Event<float> frameEnded_;
    engine::Random dice_;
    std::optional<DiroDA::GameRun> run_;
    engine::Log::Sink formerSink_;
};

} // namespace playtest
