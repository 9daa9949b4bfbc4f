/*
 * Steps the frame loop for tests and keeps what the engine logs in between. RecordLog installs a
 * sink that sorts entries into failures and messages, and the Take functions hand them out and
 * remove them, so an entry is reported once. Both sides lock the same mutex.
 */
#include "support/engine_test.h"

#include "engine/core/numbers.h"
#include "engine/scene/frame_loop.h"

#include <mutex>

namespace support {
namespace {

struct Recording {
    std::mutex mutex;
    std::vector<std::string> failures;
    std::vector<std::string> messages;
};

Recording& TheRecording() {
    static Recording& recording = *new Recording; // statics may still log as they go
    return recording;
}

} // namespace

void RunFrames(int count) {
    for (int i = 0; i < count; ++i)
        engine::FrameLoop::Step();
}

void RunSeconds(float seconds) {
    // Rounds to whole frames: half a second at 1/60 s a frame is 30 frames.
    RunFrames(engine::RoundToInt(seconds / engine::FrameLoop::UsualDelta));
}

bool RunUntil(const std::function<bool()>& condition, int mostFrames) {
    // The condition is tested before a frame is run, so one that already holds costs no frame.
    for (int i = 0; i < mostFrames && !condition(); ++i)
        RunFrames();
    return condition();
}

void RecordLog() {
    engine::Log::SetSink([](const engine::LogEntry& entry) {
        Recording& recording = TheRecording();
        const std::lock_guard lock(recording.mutex);
        (entry.IsFailure() ? recording.failures : recording.messages).push_back(entry.text);
    });
}

std::vector<std::string> TakeFailures() {
    const std::lock_guard lock(TheRecording().mutex);
    return std::exchange(TheRecording().failures, {});
}

int TookFailure(std::string_view text) {
    const std::lock_guard lock(TheRecording().mutex);
    const auto contains = [text](const std::string& line) { return line.find(text) != line.npos; };
    // erase_if returns how many lines it removed, and lines without the text stay for a later
    // take.
    return static_cast<int>(std::erase_if(TheRecording().failures, contains));
}

std::vector<std::string> TakeMessages() {
    const std::lock_guard lock(TheRecording().mutex);
    return std::exchange(TheRecording().messages, {});
}

std::filesystem::path PackFolder() {
    return BuildFolder() / "content";
}

TempFolder::TempFolder() {
    // mkdtemp writes the chosen name over the X letters, so the pattern must be a string of its
    // own.
    std::string pattern = std::filesystem::temp_directory_path() / "nivo-test-XXXXXX";
    if (!mkdtemp(pattern.data()))
        throw std::runtime_error("cannot make a temporary folder");
    path_ = pattern;
}

TempFolder::~TempFolder() {
    // With an error code remove_all reports failure without a filesystem exception, which must not
    // leave a destructor.
    std::error_code ignored;
    std::filesystem::remove_all(path_, ignored);
}

} // namespace support
