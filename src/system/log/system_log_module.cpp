/*
 * Writes a text log for the run. Starting it prunes old files, writes a header with device facts,
 * memory figures and pending crash reports, and then listens to the engine's log. Each error or
 * exception becomes a block of time tag, title, message, stack trace and end tag, which
 * AppendBlock adds to the file. The functions share one LogState, and blocks are dropped until the
 * start has succeeded.
 */
#include "system/log/system_log_module.h"

#include <fstream>

#include "engine/core/files.h"
#include "engine/core/text.h"
#include "engine/device/device.h"
#include "engine/device/wall_clock.h"
#include "system/quality/render_quality_manager.h"

namespace DiroDA {
namespace {

namespace fs = std::filesystem;
using engine::LogKind;

// Runs from the largest unit to the smallest with zero padding, so names sorted as text are also
// sorted by time. DelUnusedLogFile depends on that.
constexpr const char* FileTimePattern = "yyyy_MM_dd_HH_mm_ss";
constexpr const char* ByteOrderMark = "\xEF\xBB\xBF";
constexpr int EndTagLength = 79;

struct LogState {
    bool started = false;
    float startTime = 0;
    std::uint32_t blockCount = 0;
    // Empty until the first check after the start; from then on the answer is kept.
    std::optional<bool> fileExists;
    // Set while a block is being written, so that an error logged by the writing itself cannot
    // start another block.
    bool appending = false;
};

LogState& State() {
    static LogState state;
    return state;
}

std::string LocalTime(const char* pattern) {
    return engine::WallClock::LocalNow().ToString(pattern);
}

std::string OrElse(const std::string& text, const char* whenEmpty) {
    return text.empty() ? whenEmpty : text;
}

std::string Header() {
    std::vector<std::string> lines{"本地系统日志",
                                   "时间: " + LocalTime(FileTimePattern),
                                   "PATH: " + SystemLogModule::LogFileFullPath().string(),
                                   " ",
                                   " ",
                                   SystemLogModule::CrashReporterTestMessage(),
                                   " ",
                                   " "};
    // Takes the reports and leaves the device's list empty, so a second start does not export them
    // again.
    const auto reports = std::exchange(engine::Device::CrashReports(), {});
    if (!reports.empty()) {
        lines.push_back(Format(">>[EXPORT CRASH REPORTS][NUM: {0} ]<<", reports.size()));
        for (const engine::CrashReport& report : reports)
            lines.insert(lines.end(), {" ", report.Time.ToString(FileTimePattern), OrElse(report.Text, " "), " "});
        lines.emplace_back(">>[CRASH REPORTS EXPROT END]<<");
    }
    return ByteOrderMark + engine::Join(lines, "\n") + "\n";
}

// An error raised while appending can come back through the log listener and ReportException. The
// appending flag drops that nested call, which would otherwise recurse.
void AppendBlock(const std::string& title, const std::string& message, const std::string& stackTrace) {
    if (State().appending || !SystemLogModule::VerifyLocalSystemLogFile())
        return;
    State().appending = true;
    // Reporting a failure here would come straight back, so it is swallowed.
    const auto append = [&] {
        // Append mode keeps the earlier blocks, and binary mode writes the line ends in LineEndRet
        // exactly as given.
        std::ofstream file(SystemLogModule::LogFileFullPath(), std::ios::binary | std::ios::app);
        for (const std::string& field :
             {SystemLogModule::LogTimeTag(), title, message, stackTrace, SystemLogModule::LogMsgEndTag()}) {
            file << field << SystemLogModule::LineEndRet;
        }
        file << '\n';
    };
    Guard(append, [](const std::exception&) {}, GuardOrder::ReportOnly);
    // Reached after a failed append as well, since the handler swallows the exception. If the flag
    // stayed set, every later block would be dropped.
    State().appending = false;
}

} // namespace

// Pruning comes before the new file is written, so up to nine older files remain beside it. If
// writing the header throws, started stays false, no listener is added and later blocks are
// dropped.
void SystemLogModule::StartLocalSysLogModule() {
    DelUnusedLogFile();
    engine::WriteFile(LogFileFullPath(), Header());
    State().startTime = Time::RealSinceStartup();
    State().blockCount = 0;
    // A second start rewrites the header and restarts the count, but must not add a second
    // listener, or each error would be logged twice.
    if (!std::exchange(State().started, true)) {
        Log::MessageReceived().Add(
            [](const engine::LogEntry& entry) { ReportException(entry.text, entry.stack, entry.kind); });
    }
}

void SystemLogModule::DelUnusedLogFile() {
    std::vector<fs::path> files = engine::ListFiles(LogFileStorePath());
    // Files without the log's own name part are left out of the list, so they are neither counted
    // nor deleted.
    std::erase_if(files,
                  [](const fs::path& file) { return file.stem().string().find(LogFileMainName) == std::string::npos; });
    // The names sort by their time stamps.
    for (std::size_t i = 0; i + MaxStoredLogFileCount < files.size(); ++i)
        fs::remove(files[i]);
}

// Other kinds are ignored. Empty texts get a placeholder, so the block keeps its five fields.
void SystemLogModule::ReportException(const std::string& condition, const std::string& stackTrace, LogKind type) {
    if (type == LogKind::Error || type == LogKind::Exception) {
        AppendBlock(Format("-[ {0} ]-", engine::ToUpper(EnumName(type))), OrElse(condition, "[Condition]"),
                    OrElse(stackTrace, "[StackTrace]"));
    }
}

// Unlike ReportException this has no filter by kind, and it writes straight to the file without
// passing through the engine's log.
void SystemLogModule::ReportLog(const std::string& name, const std::string& message, const std::string& stackTrace) {
    AppendBlock(OrElse(name, "No Name Info"), OrElse(message, "No Message Info"),
                OrElse(stackTrace, "No StackTrace Info"));
}

const fs::path& SystemLogModule::LogFileStorePath() {
    // The folder is made while the static is initialised. If that throws, the static stays unset
    // and the next call tries again.
    static const fs::path folder = [] {
        fs::path path = engine::Device::PersistentDataPath() / "ExceptionLog";
        fs::create_directories(path);
        return path;
    }();
    return folder;
}

const fs::path& SystemLogModule::LogFileFullPath() {
    // The name holds the time, so it is built only once; otherwise the header, the existence check
    // and the appends would each go to a different file.
    static const fs::path file = LogFileStorePath() / (LogFileMainName + LocalTime(FileTimePattern) + "].LOG");
    return file;
}

bool SystemLogModule::VerifyLocalSystemLogFile() {
    // Nothing is stored before the start, because an early "no" would be kept and block every
    // later append. The error code overload keeps the check from throwing.
    if (State().started && !State().fileExists) {
        std::error_code ignored;
        State().fileExists = fs::exists(LogFileFullPath(), ignored);
    }
    return State().fileExists.value_or(false);
}

// The clock part is the time since the start: 3725 seconds print as 01.02.05. The count goes up
// when the tag is built, even if the block then fails to reach the file.
std::string SystemLogModule::LogTimeTag() {
    const float elapsed = Time::RealSinceStartup() - State().startTime;
    const int seconds = SaturatingCast<int>(elapsed);
    return Format("[[ {0:D6} ]-[ {1:D2}.{2:D2}.{3:D2} | {4} | {5:F4} ][ {6} ]]", ++State().blockCount, seconds / 3600,
                  seconds / 60 % 60, seconds % 60, Time::FrameCount(), elapsed, LocalTime("MM-dd|HH.mm.ss.fff"));
}

std::string SystemLogModule::LogMsgEndTag() {
    return std::string(EndTagLength, '-');
}

// The last three fields come from RenderQualityManager. Until StartRenderQuality has run, the
// machine and memory levels show their initial lowest values.
std::string SystemLogModule::DeviceMessage() {
    const engine::DeviceFacts& device = engine::Device::Facts();
    const std::pair<const char*, std::string> fields[] = {
        {"DeviceUniqueIdentifier", device.UniqueIdentifier},
        {"DeviceModel", device.Model},
        {"DeviceName", device.Name},
        {"GraphicsDeviceName", device.GraphicsName},
        {"GraphicsDeviceVendor", device.GraphicsVendor},
        {"GraphicsDeviceVersion", device.GraphicsVersion},
        {"GraphicsMemorySize", ToText(device.GraphicsMemoryMegabytes)},
        {"GraphicsShaderLevel", ToText(device.GraphicsShaderLevel)},
        {"OperatingSystem", device.OperatingSystem},
        {"ProcessorCount", ToText(device.ProcessorCount)},
        {"ProcessorType", device.ProcessorType},
        {"SystemMemorySize", ToText(device.SystemMemoryMegabytes)},
        {"RenderLevel", RenderQualityManager::RenderLevelMessage()},
        {"MachineLevel", RenderQualityManager::MachineLevelMessage()},
        {"MemoryLevel", RenderQualityManager::MemoryLevelMessage()},
    };
    std::string text = Format("[[ Engine Version ]: [ Version :  {0} ]][[ Device Info ]: ", device.EngineVersion);
    for (const auto& [name, value] : fields)
        text += Format("[ {0} : {1} ]", name, value);
    return text + "]";
}

// Figures are divided from bytes into megabytes, so 1572864 prints as 1.50 MB. The label HeapSize
// carries the Resident figure, while memory.HeapSize appears as ManagedHeapSize.
std::string SystemLogModule::MemoryInfo() {
    constexpr double Megabyte = 1024 * 1024;
    const engine::MemoryFigures memory = engine::Device::Memory();
    const std::pair<const char*, std::int64_t> fields[] = {
        {"ManagedHeapSize", memory.HeapSize},
        {"ManagedUsedSize", memory.HeapUsed},
        {"TotalAllocated", memory.TotalAllocated},
        {"TotalReserved", memory.TotalReserved},
        {"TotalUnusedReserved", memory.TotalUnusedReserved},
        {"HeapSize", memory.Resident},
        {"Total Managed", memory.TotalReserved + memory.HeapSize},
    };
    std::string text = "#[ ";
    for (const auto& [name, bytes] : fields)
        text += Format("[{0}: {1:F2} MB]", name, static_cast<double>(bytes) / Megabyte);
    return text + " ]#";
}

std::string SystemLogModule::CrashReporterTestMessage() {
    return CrashReporterTestVersionMessage + DeviceMessage() + MemoryInfo();
}

// Goes through the reverse conversion so that a value outside the known kinds comes out as the
// number of Log.
int SystemLogModule::TranToLogTypeIndictor(LogKind logType) {
    return ToUnderlying(TranFromLogTypeIndictor(ToUnderlying(logType)));
}

// The range check treats Exception as the highest kind, so a kind added after it would be read as
// Log until this bound is moved.
LogKind SystemLogModule::TranFromLogTypeIndictor(int logType) {
    return logType >= 0 && logType <= ToUnderlying(LogKind::Exception) ? static_cast<LogKind>(logType) : LogKind::Log;
}

} // namespace DiroDA
