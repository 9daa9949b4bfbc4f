/*
 * Reads the command line, plays the game in a window and turns the outcome into an exit status: 0
 * for a normal end, 1 for a failure and 2 for wrong usage. A failure comes either as an exception,
 * mostly from the start, or as a message left in Application::FatalMessage during play. Both end
 * in GiveUp.
 */
#include "app/game_run.h"
#include "app/window_loop.h"
#include "engine/device/application.h"
#include "engine/device/device.h"
#include "engine/device/window/message_box.h"

#include <CLI/CLI.hpp>

#include <csignal>
#include <iostream>

namespace {

constexpr int FailureStatus = 1;
constexpr int UsageStatus = 2;

int Fail(std::string_view message, int status) {
    std::cerr << "nivo: " << message << '\n';
    return status;
}

// A game started from a desktop menu has no terminal to show its error output, so the message goes
// to a box as well.
int GiveUp(std::string_view message) {
    engine::LeaveMessageBox("Nivo has to close", message);
    return Fail(message, FailureStatus);
}

void Play(DiroDA::GameFolders folders) {
    if (folders.data.empty())
        folders.data = engine::Device::UserDataFolder("nivo");
    // Destroyed when Play returns, so the run has been shut down before main looks for a fatal
    // message.
    DiroDA::GameRun run(folders);
    DiroDA::PlayInWindow(run);
}

} // namespace

int main(int argc, char** argv) {
    // The game goes on when whoever read its output has gone.
    std::signal(SIGPIPE, SIG_IGN);
    DiroDA::GameFolders folders;
    CLI::App commandLine("Nivo, a pet-battle game. Play with the mouse or by touch; progress is saved as you go.",
                         "nivo");
    commandLine.add_option("--data", folders.data, "Where to save (default: ~/.local/share/nivo)")->type_name("DIR");
    commandLine.add_option("--content", folders.content, "Another content pack")->type_name("DIR");
    commandLine.add_option("--settings", folders.settings, "Other settings")->type_name("FILE");
    try {
        commandLine.parse(argc, argv);
        Play(folders);
    } catch (const CLI::Success& request) {
        // The parser throws for --help too, and exit then prints the text and gives the status.
        // Success derives from ParseError, so it has to be caught first.
        return commandLine.exit(request);
    } catch (const CLI::ParseError& error) {
        return Fail(std::string(error.what()) + " (try --help)", UsageStatus);
    } catch (const std::exception& failure) {
        return GiveUp(failure.what());
    }
    const auto fatal = engine::Application::FatalMessage();
    return fatal ? GiveUp(*fatal) : 0;
}
