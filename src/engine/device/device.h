// What the game may ask about the machine that it runs on: its description, its memory, the folders that it may use
// and whether there is a network. Also the display wishes that only a phone could honour.
#pragma once

#include <cstdint>
#include <filesystem>
#include <string>
#include <vector>

#include "engine/device/date_time.h"

namespace engine {

struct DeviceFacts {
    std::string EngineVersion;
    std::string UniqueIdentifier;
    std::string Model;
    std::string Name;
    std::string OperatingSystem;
    std::string ProcessorType;
    int ProcessorCount = 0;
    int SystemMemoryMegabytes = 0;
    // Filled by whoever opens a window.
    std::string GraphicsName = "None";
    std::string GraphicsVendor = "None";
    std::string GraphicsVersion = "None";
    int GraphicsMemoryMegabytes = 0;
    int GraphicsShaderLevel = 0;
};

// In bytes.
struct MemoryFigures {
    std::int64_t HeapSize = 0;
    std::int64_t HeapUsed = 0;
    std::int64_t Resident = 0;
    std::int64_t TotalAllocated = 0;
    std::int64_t TotalReserved = 0;
    std::int64_t TotalUnusedReserved = 0;
};

struct CrashReport {
    DateTime Time;
    std::string Text;
};

enum class NetworkReachability { NotReachable, ViaCarrierDataNetwork, ViaLocalAreaNetwork };

// Kept, so that they read back; a desktop window has its own size and does not turn.
struct DisplayWishes {
    static constexpr int NeverSleep = -1;

    int SleepTimeout = 0;
    bool RotateToLandscapeLeft = true;
    bool RotateToLandscapeRight = true;
    bool RotateToPortrait = true;
    bool RotateToPortraitUpsideDown = true;
    bool AutoRotation = false;
    int Width = 0;
    int Height = 0;
    bool FullScreen = false;
    bool ProfilerEnabled = false;
};

namespace Device {

DeviceFacts& Facts();
DisplayWishes& Display();
MemoryFigures Memory();
// Reports of earlier runs. Nothing collects any on this platform.
std::vector<CrashReport>& CrashReports();

// The save is local, so the answer is "reachable" until it is set otherwise. No connection is opened.
NetworkReachability Reachability();
void SetReachability(NetworkReachability reachability);

// $XDG_DATA_HOME/NAME, or ~/.local/share/NAME. Throws when the environment names neither.
std::filesystem::path UserDataFolder(const std::string& name);
std::filesystem::path ExecutableFolder();

// The folder of the store and the logs. Until it is set, a temporary folder that goes when the process ends.
std::filesystem::path PersistentDataPath();
void SetPersistentDataPath(const std::filesystem::path& folder);
std::filesystem::path TemporaryCachePath();

} // namespace Device
} // namespace engine
