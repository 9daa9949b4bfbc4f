#pragma once

#include <filesystem>
#include <string>

#include "engine/core/log.h"

namespace DiroDA {

// Keeps one file per run in the data folder, with a header that describes the device and a block for every error and
// exception logged on the main thread. Each block opens and closes the file, so a crash loses nothing.
class SystemLogModule {
public:
    static constexpr bool EnableLocalSystemLog = true;
    // Older files that a start leaves beside its own.
    static constexpr int MaxStoredLogFileCount = 9;
    static constexpr const char* LogFileMainName = "[本地异常日志]_[";
    static constexpr const char* LineEndRet = "  \t\r";
    static constexpr const char* CrashReporterTestVersionMessage = "0";

    // Throws when the file cannot be made; the run then has no exception log.
    static void StartLocalSysLogModule();
    static void InitSystemLogger() { engine::Log::SetEnabled(true); }
    static void DelUnusedLogFile();

    // A block that cannot be appended is dropped.
    static void ReportException(const std::string& condition, const std::string& stackTrace, engine::LogKind type);
    static void ReportLog(const std::string& name, const std::string& message, const std::string& stackTrace);

    // Both are fixed at their first use.
    static const std::filesystem::path& LogFileStorePath();
    static const std::filesystem::path& LogFileFullPath();
    static bool VerifyLocalSystemLogFile();
    // Each call counts one block.
    static std::string LogTimeTag();
    static std::string LogMsgEndTag();

    static std::string DeviceMessage();
    static std::string MemoryInfo();
    static std::string CrashReporterTestMessage();

    // Anything that is no kind counts as an ordinary message.
    static int TranToLogTypeIndictor(engine::LogKind logType);
    static engine::LogKind TranFromLogTypeIndictor(int logType);
};

} // namespace DiroDA
