/*
 * Starts a program with its standard output tied to a pipe and reads the other end as a stream.
 * The ended flag makes sure that the process is waited for once, whether Wait, Kill or the
 * destructor comes first.
 */
#include "support/child_process.h"

#include <csignal>
#include <fcntl.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

namespace support {

ChildProcess::ChildProcess(std::vector<std::string> words) {
    // The extra element stays null and ends the argument list, as posix_spawnp requires.
    std::vector<char*> arguments(words.size() + 1);
    std::ranges::transform(words, arguments.begin(), [](std::string& word) { return word.data(); });
    int ends[2];
    // Close-on-exec keeps both pipe ends out of the child, while the copy made by adddup2 stays
    // open there.
    if (pipe2(ends, O_CLOEXEC) != 0)
        throw std::runtime_error("no pipe could be made");

    posix_spawn_file_actions_t redirection;
    posix_spawn_file_actions_init(&redirection);
    posix_spawn_file_actions_adddup2(&redirection, ends[1], STDOUT_FILENO);
    const int error = posix_spawnp(&id_, arguments[0], &redirection, nullptr, arguments.data(), environ);
    posix_spawn_file_actions_destroy(&redirection);
    // While this process held a write end, reading would never reach the end of the output.
    close(ends[1]);
    if (error != 0) {
        close(ends[0]);
        throw std::runtime_error(words[0] + " could not be started");
    }
    output_ = fdopen(ends[0], "r");
}

ChildProcess::~ChildProcess() {
    Kill();
    std::fclose(output_);
}

std::optional<std::string> ChildProcess::TryReadLine() {
    std::string line;
    // An int, since a char could not tell EOF from a byte of 255.
    for (int letter = std::fgetc(output_); letter != EOF; letter = std::fgetc(output_)) {
        if (letter == '\n')
            return line;
        line += static_cast<char>(letter);
    }
    // An unfinished last line is dropped.
    return std::nullopt;
}

std::string ChildProcess::ReadLine() {
    if (const std::optional<std::string> line = TryReadLine())
        return *line;
    throw std::runtime_error("the program ended before it had said enough");
}

void ChildProcess::Wait() {
    if (!std::exchange(ended_, true))
        waitpid(id_, nullptr, 0);
}

void ChildProcess::Kill() {
    // After the wait the id may belong to another process, so no signal is sent.
    if (!ended_)
        kill(id_, SIGKILL);
    Wait();
}

} // namespace support
