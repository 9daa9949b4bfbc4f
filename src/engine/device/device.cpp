/*
 * Answers questions about the machine from /proc, uname, sysconf, the environment and the C
 * library's heap counters. Facts, display wishes and crash reports are function-local statics
 * given out by mutable reference, so what one caller changes the next one sees, while memory
 * figures are measured anew at each call. The persistent path is what SetPersistentDataPath
 * stored, or else the temporary folder, which is made when first asked for.
 */
#include "engine/device/device.h"

#include <malloc.h>
#include <sys/utsname.h>
#include <unistd.h>

#include <cstdlib>
#include <fstream>
#include <stdexcept>

namespace engine::Device {
namespace {

constexpr std::int64_t Megabyte = 1024 * 1024;
constinit NetworkReachability currentReachability = NetworkReachability::ViaLocalAreaNetwork;

// The value starts two characters after the colon, so "model name : Foo 3" gives "Foo 3". A file
// that cannot be opened ends the loop at once, and the fallback is returned.
std::string ProcessorName(const std::string& fallback) {
    std::ifstream info("/proc/cpuinfo");
    for (std::string line; std::getline(info, line);) {
        const std::size_t colon = line.find(": ");
        if (line.starts_with("model name") && colon != std::string::npos)
            return line.substr(colon + 2);
    }
    return fallback;
}

DeviceFacts ReadFacts() {
    utsname system{};
    uname(&system);
    DeviceFacts facts;
    facts.EngineVersion = "1.0";
    // Logs get passed around, so this is not the machine's real id.
    facts.UniqueIdentifier = std::to_string(std::hash<std::string>()(system.nodename));
    facts.Model = system.machine;
    facts.Name = system.nodename;
    facts.OperatingSystem = std::string(system.sysname) + " " + system.release;
    facts.ProcessorType = ProcessorName(system.machine);
    facts.ProcessorCount = static_cast<int>(sysconf(_SC_NPROCESSORS_ONLN));
    // The product is worked out in a long before the division: 4194304 pages of 4096 bytes are
    // 17179869184 bytes, which gives 16384.
    facts.SystemMemoryMegabytes = static_cast<int>(sysconf(_SC_PHYS_PAGES) * sysconf(_SC_PAGESIZE) / Megabyte);
    return facts;
}

std::int64_t ResidentBytes() {
    std::int64_t totalPages = 0;
    std::int64_t residentPages = 0;
    // The total comes first in the file and is read to get past it. If the file cannot be read,
    // both stay 0 and so does the result.
    std::ifstream("/proc/self/statm") >> totalPages >> residentPages;
    return residentPages * sysconf(_SC_PAGESIZE);
}

struct TemporaryFolder {
    TemporaryFolder() {
        // mkdtemp writes the real name over the six X, so it needs a string of our own that it may
        // change.
        std::string pattern = std::filesystem::temp_directory_path() / "game-data-XXXXXX";
        if (mkdtemp(pattern.data()) == nullptr)
            throw std::runtime_error("Cannot make the temporary folder " + pattern);
        path = pattern;
    }
    ~TemporaryFolder() {
        // With an error code, a failed removal cannot throw out of the destructor.
        std::error_code ignored;
        std::filesystem::remove_all(path, ignored);
    }

    std::filesystem::path path;
};

// An empty path means that no folder was chosen.
std::filesystem::path& ChosenDataPath() {
    static std::filesystem::path path;
    return path;
}

std::filesystem::path EnvironmentPath(const char* name) {
    const char* value = std::getenv(name);
    return value != nullptr ? value : "";
}

} // namespace

DeviceFacts& Facts() {
    static DeviceFacts facts = ReadFacts();
    return facts;
}

DisplayWishes& Display() {
    static DisplayWishes wishes;
    return wishes;
}

MemoryFigures Memory() {
    const struct mallinfo2 heap = mallinfo2();
    MemoryFigures figures;
    figures.HeapSize = static_cast<std::int64_t>(heap.arena);
    figures.HeapUsed = static_cast<std::int64_t>(heap.uordblks);
    figures.Resident = ResidentBytes();
    // Blocks mapped on their own (hblkhd) lie outside the arenas and count as both allocated and
    // reserved. With arena 1000, uordblks 600 and hblkhd 400, allocated is 1000, reserved 1400 and
    // unused 400.
    figures.TotalAllocated = static_cast<std::int64_t>(heap.uordblks + heap.hblkhd);
    figures.TotalReserved = static_cast<std::int64_t>(heap.arena + heap.hblkhd);
    figures.TotalUnusedReserved = figures.TotalReserved - figures.TotalAllocated;
    return figures;
}

std::vector<CrashReport>& CrashReports() {
    static std::vector<CrashReport> reports;
    return reports;
}

NetworkReachability Reachability() {
    return currentReachability;
}

void SetReachability(NetworkReachability reachability) {
    currentReachability = reachability;
}

std::filesystem::path UserDataFolder(const std::string& name) {
    // A relative XDG_DATA_HOME is passed over as if it were unset.
    if (const auto dataHome = EnvironmentPath("XDG_DATA_HOME"); dataHome.is_absolute())
        return dataHome / name;
    if (const auto home = EnvironmentPath("HOME"); !home.empty())
        return home / ".local/share" / name;
    throw std::runtime_error("There is no folder to save in: neither XDG_DATA_HOME nor HOME is set");
}

std::filesystem::path ExecutableFolder() {
    return std::filesystem::read_symlink("/proc/self/exe").parent_path();
}

std::filesystem::path PersistentDataPath() {
    // TemporaryCachePath is called in the empty case alone, so a program that sets its folder
    // first gets no temporary one from here.
    return ChosenDataPath().empty() ? TemporaryCachePath() : ChosenDataPath();
}

void SetPersistentDataPath(const std::filesystem::path& folder) {
    // Made absolute now, so that a later change of the working directory does not move it.
    ChosenDataPath() = std::filesystem::absolute(folder);
}

std::filesystem::path TemporaryCachePath() {
    // Removed with its contents when statics are destroyed at a normal exit; a killed process
    // leaves it behind.
    static const TemporaryFolder folder;
    return folder.path;
}

} // namespace engine::Device
