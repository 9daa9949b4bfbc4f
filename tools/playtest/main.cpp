/*
 * Turns a command line into one run of the game: the options fill a Request, a Driver boots the
 * game, and script lines go to it one by one until they run out or one says restart. After a
 * restart line, the lines left over run in a second process, whose exit status becomes this one's.
 * Failures travel as exceptions up to main, which prints them and returns 1, while a bad command
 * line gives 2.
 */
#include "engine/core/files.h"
#include "engine/core/text.h"
#include "engine/device/device.h"
#include "playtest/commands.h"
#include "playtest/nodes.h"
#include "playtest/restart.h"

#include <CLI/CLI.hpp>

#include <iostream>

namespace playtest {
namespace {

using namespace engine;

constexpr int FailureStatus = 1;
constexpr int UsageStatus = 2;

struct Request {
    Options options;
    std::filesystem::path script;
    std::filesystem::path save;
    bool resumes = false;
};

void DescribeOptions(CLI::App& commandLine, Request& request) {
    Options& options = request.options;
    // A ValidationError is one of CLI11's parse errors, so a malformed time ends in Run's handler
    // with status 2.
    const auto setNow = [&options](const std::string& text) {
        const auto now = DateTime::TryParse(text);
        if (!now)
            throw CLI::ValidationError("--now", "expected a time such as 2027-01-04T10:00:00Z");
        options.now = *now;
    };
    commandLine.add_option("SCRIPT", request.script, "The script; - reads the standard input")->required();
    commandLine.add_option("--data", options.folders.data, "The data folder (default: a temporary one)");
    commandLine.add_option("--content", options.folders.content, "Another content pack");
    commandLine.add_option("--settings", options.folders.settings, "Other settings");
    commandLine.add_option("--seed", options.seed, "Seeds all random numbers (default: 1)");
    commandLine.add_option_function<std::string>("--now", setNow, "Where the clock starts (2027-01-04T10:00:00Z)");
    commandLine.add_option("--save", request.save, "Stores this archive document before the boot");
    commandLine.add_option("--log", options.logFile, "Writes the whole engine log to this file");
    // The empty group keeps the option out of the help text.
    commandLine.add_flag(ResumeOption, request.resumes)->group("");
}

int Play(Request request, const Commands& commands) {
    Options& options = request.options;
    if (options.folders.data.empty())
        options.folders.data = Device::TemporaryCachePath() / "data";
    // A resumed process must not empty the log, or it would wipe what was written before the
    // restart.
    if (!options.logFile.empty() && !request.resumes)
        std::ofstream(options.logFile, std::ios::trunc).close();
    Script script =
        request.resumes ? Script(FromJson<std::vector<ScriptLine>>(ReadFile(request.script))) : Script(request.script);

    // TakeSave runs even when --save is given, because it also takes the line off the queue; the
    // option then wins.
    if (const auto named = script.TakeSave(); request.save.empty())
        request.save = named;

    Driver driver(options);
    if (!request.save.empty())
        StoreSave(ReadFile(request.save));
    driver.Start();
    std::optional<ScriptLine> line;
    try {
        // Declared outside the try, the line can be quoted by the handler. After the loop it is
        // empty if the script ended, or still holds restart, which decides the return value below.
        while ((line = script.Next()) && line->text != "restart")
            commands.Run(driver, line->text);
        driver.Quit();
    } catch (const std::exception& failure) {
        throw Failure(Format("{0}\n  {1}\n  open screens: {2}", line ? line->ToString() : "after the last line",
                             failure.what(), Join(OpenViews(), " ")));
    }
    return line ? ContinueInNewProcess(options, driver.AllowedErrors(), script) : 0;
}

int Run(int argc, char** argv) {
    const Commands commands;
    Request request;
    CLI::App commandLine("Plays Nivo from a script, without a window.", "playtest");
    commandLine.footer("Commands:\n" + commands.Usage() + "  include FILE\n  save FILE.json\n  restart");
    DescribeOptions(commandLine, request);
    try {
        commandLine.parse(argc, argv);
    } catch (const CLI::ParseError& error) {
        // Prints the help or the error; a request for help counts as success.
        return commandLine.exit(error) == 0 ? 0 : UsageStatus;
    }
    return Play(request, commands);
}

} // namespace
} // namespace playtest

int main(int argc, char** argv) {
    try {
        return playtest::Run(argc, argv);
    } catch (const std::exception& failure) {
        std::cerr << "playtest: " << failure.what() << '\n';
        return playtest::FailureStatus;
    }
}
