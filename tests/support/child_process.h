// Another program, whose standard output is read line by line. It is killed when this object goes.
#pragma once

#include <cstdio>
#include <optional>
#include <string>
#include <vector>

namespace support {

class ChildProcess {
public:
    // The first word is a path, or a name to look for in PATH. Throws when it cannot be started.
    explicit ChildProcess(std::vector<std::string> words);
    ChildProcess(const ChildProcess&) = delete;
    ChildProcess& operator=(const ChildProcess&) = delete;
    ~ChildProcess();

    int Id() const { return id_; }
    // Waits for the next whole line. Empty once the program has ended and everything is read.
    std::optional<std::string> TryReadLine();
    // Throws instead.
    std::string ReadLine();

    // Both return once the program has ended. What it wrote can still be read.
    void Wait();
    void Kill();

private:
    int id_ = 0;
    bool ended_ = false;
    std::FILE* output_ = nullptr;
};

} // namespace support
