/*
 * Carries a run over into a fresh copy of the running program and waits for it to end. What the
 * new process needs beyond the data folder travels in two ways: as script lines in a JSON file,
 * and as command line options.
 */
#include "playtest/restart.h"

#include "engine/core/files.h"
#include "engine/device/device.h"
#include "engine/device/wall_clock.h"
#include "playtest/commands.h"

#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

namespace playtest {
namespace {

using namespace engine;

int RunThisProgram(std::vector<std::string> words) {
    std::vector<char*> arguments;
    // The pointers lead into words, which therefore must stay unchanged until the spawn; the list
    // has to end with a null.
    for (std::string& word : words)
        arguments.push_back(word.data());
    arguments.push_back(nullptr);
    pid_t child = 0;
    int status = 0;
    // Death by a signal counts as a failure here, while a nonzero exit status is returned to the
    // caller.
    if (posix_spawn(&child, "/proc/self/exe", nullptr, nullptr, arguments.data(), environ) != 0 ||
        waitpid(child, &status, 0) != child || !WIFEXITED(status))
        throw Failure("the restarted game crashed or could not be started");
    return WEXITSTATUS(status);
}

} // namespace

int ContinueInNewProcess(const Options& options, const std::vector<std::string>& allowedErrors, Script& script) {
    std::vector<ScriptLine> lines;
    for (const std::string& text : allowedErrors)
        lines.push_back({.text = "allow-error \"" + text + "\""});
    // These lines go ahead of the script's own, so they run before any of the lines that were
    // left.
    for (const std::string& text : PublisherSettingLines())
        lines.push_back({.text = text});
    // For a script on the standard input this reads until the input ends.
    while (const auto line = script.Next())
        lines.push_back(*line);
    const auto rest = Device::TemporaryCachePath() / "rest.json";
    WriteFile(rest, ToJson(lines));

    // Seed 1 becomes 2, and 3 after another restart, so the random numbers don't start over. Empty
    // values are left out below.
    const std::pair<const char*, std::string> passedOn[] = {
        {"--data", options.folders.data},         {"--content", options.folders.content},
        {"--settings", options.folders.settings}, {"--log", options.logFile},
        {"--seed", ToText(options.seed + 1)},     {"--now", WallClock::UtcNow().AddSeconds(1).ToString()}};
    std::vector<std::string> words = {"playtest", ResumeOption, rest};
    for (const auto& [option, value] : passedOn)
        if (!value.empty())
            words.insert(words.end(), {option, value});
    return RunThisProgram(std::move(words));
}

} // namespace playtest
