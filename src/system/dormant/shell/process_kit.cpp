#include "system/dormant/shell/process_kit.h"

#include <cctype>
#include <spawn.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

namespace DiroDA {
namespace {

std::vector<std::string> SplitWords(std::string_view text) {
    std::vector<std::string> words;
    bool inWord = false;
    bool quoted = false;
    std::size_t slashes = 0;
    for (const char c : text) {
        if (!quoted && std::isspace(static_cast<unsigned char>(c))) {
            inWord = false;
            slashes = 0;
            continue;
        }
        if (!std::exchange(inWord, true))
            words.emplace_back();
        std::string& word = words.back();
        if (c == '"') {
            // Half of the backslashes before a quote go, and an odd one makes the quote a plain character.
            word.erase(word.size() - (slashes + 1) / 2);
            if (slashes % 2 == 0)
                quoted = !quoted;
            else
                word += c;
        } else {
            word += c;
        }
        slashes = c == '\\' ? slashes + 1 : 0;
    }
    return words;
}

std::vector<std::string> CommandLine(const BootUpProcessKit::BootUpProcessDesc& process) {
    const std::vector<engine::FormatArg> values(process.Args.begin(), process.Args.end());
    std::vector<std::string> words{process.Command};
    for (const std::string& word : SplitWords(process.FormattedArgsText))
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
