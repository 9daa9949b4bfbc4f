// What most tests need: frames to run, the log to look at, and folders to work in.
//
// A test fails when an error or exception is logged that it did not take with TakeFailures or TookFailure.
#pragma once

#include "engine/core/log.h"

#include <filesystem>
#include <functional>
#include <string>
#include <vector>

namespace support {

// Frames of 1/60 s.
void RunFrames(int count = 1);
void RunSeconds(float seconds);
// Runs frames until the condition holds; false when it still does not after `mostFrames`.
bool RunUntil(const std::function<bool()>& condition, int mostFrames = 600);

// Starts collecting the log; the tests' main does.
void RecordLog();
// The texts of the errors and exceptions since last asked, in order.
std::vector<std::string> TakeFailures();
// Takes only the errors and exceptions that contain the text, and tells how many there were.
int TookFailure(std::string_view text);
// The texts of the warnings and plain messages since last asked.
std::vector<std::string> TakeMessages();

std::filesystem::path SourceFolder();
std::filesystem::path BuildFolder();
// The pack that the build made from content/.
std::filesystem::path PackFolder();

// An empty folder that is removed with this object.
class TempFolder {
public:
    TempFolder();
    TempFolder(const TempFolder&) = delete;
    TempFolder& operator=(const TempFolder&) = delete;
    ~TempFolder();

    const std::filesystem::path& Path() const { return path_; }
    std::filesystem::path operator/(const std::filesystem::path& name) const { return path_ / name; }

private:
    std::filesystem::path path_;
};

} // namespace support
