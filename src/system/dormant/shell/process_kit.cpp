#include "system/dormant/shell/process_kit.h"

#include <iomanip>
#include <spawn.h>
#include <sstream>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

namespace DiroDA {
namespace {

std::vector<std::string> CommandLine(const BootUpProcessKit::BootUpProcessDesc& process) {
    const std::vector<engine::FormatArg> values(process.Args.begin(), process.Args.end());
    std::vector<std::string> words{process.Command};
    std::istringstream text(process.FormattedArgsText);
    for (std::string word; text >> std::quoted(word);)
        words.push_back(values.empty() ? word : engine::FormatList(word, values));
    return words;
}

void Spawn(const BootUpProcessKit::BootUpProcessDesc& process) {
    std::vector<std::string> words = CommandLine(process);
    std::vector<char*> argv;
    for (std::string& word : words)
        argv.push_back(word.data());
    argv.push_back(nullptr);

    posix_spawn_file_actions_t actions;
    posix_spawn_file_actions_init(&actions);
    if (!process.WorkDirectory.empty())
        posix_spawn_file_actions_addchdir_np(&actions, process.WorkDirectory.c_str());
    pid_t child = 0;
    const int error = posix_spawnp(&child, argv[0], &actions, nullptr, argv.data(), environ);
    posix_spawn_file_actions_destroy(&actions);
    if (error != 0)
        throw std::system_error(error, std::generic_category());
    std::thread([child] { waitpid(child, nullptr, 0); }).detach(); // or it would stay as a zombie
}

} // namespace

void BootUpProcessKit::TryBootUpTgtProcess(const BootUpProcessDesc& process) {
    if (process.Command.empty())
        return;
    Guard([&] { Spawn(process); },
          [&](const std::exception& failure) {
              Log::Error("[Boot Process Has Exception][Command: {0} ][Work: {1} ][Exception: {2}] ", process.Command,
                         process.WorkDirectory, failure);
          });
}

} // namespace DiroDA
