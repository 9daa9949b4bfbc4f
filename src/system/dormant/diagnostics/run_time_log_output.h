// Trace logs for developers, one file each in the data folder. Lines wait in memory and are appended when there are
// enough of them, after a while, and whenever the process may be about to end.
#pragma once

#include "framework/logic/actuator.h"
#include "system/dormant/shell/condition_symbols.h"

#include <filesystem>

namespace DiroDA {

struct LogOutputFormatDesc {
    std::string LogFileMainName;
    // A sub-folder. Neither it nor the name can lead out of the data folder.
    std::string LogCategory;
    bool LogFileNameIncludeTimeMark = true;
    int LineTabQty = 0;
    bool LineLabelIncludeLineIndex = true;
    bool LineLabelIncludeFrameMark = false;
    bool LineLabelIncludeTimeMark = false;
    float WriteLogRefreshTimeLength = 60;
    int WriteLogMaxCacheQty = 30;
    // The log is active when all of the first and any of the second are marked.
    std::vector<ConditionSymbolKit::ScriptDefSymbolIdx> MatchSymbolUseAndRule;
    std::vector<ConditionSymbolKit::ScriptDefSymbolIdx> MatchSymbolUseOrRule;
};

// Empty texts are ignored. A file error reaches the caller, and the lines stay cached.
class LogOutputProxy {
public:
    LogOutputProxy(LogOutputFormatDesc description, std::filesystem::path file);

    // None once it is erased.
    const std::optional<LogOutputFormatDesc>& LogFormatDesc() const { return description_; }
    const std::filesystem::path TgtLogFileFullPath;

    // Replaces the file by one with two header lines.
    void Open();
    // Writes what is cached; no file stays open between two writes.
    void Close() { TryWriteLogToTgtLogFile(); }
    // Drops the cached lines and the description. From then on the proxy takes no more lines.
    void Erase();

    void WriteLog(std::string_view message);
    // A line without a label or a number.
    void WriteCommit(std::string_view message);
    void Tick(float deltaTime);
    void TryWriteLogToTgtLogFile();

private:
    void Cache(std::string line);

    std::optional<LogOutputFormatDesc> description_;
    std::vector<std::string> OutputLogText;
    int LineIndexMark = 0;
    float WriteLogRefreshTimeRemain;
};

class RunTimeLogOutputKit : public SingletonActuatorBaseWidget<RunTimeLogOutputKit> {
public:
    // None without a name.
    static std::optional<LogOutputFormatDesc> GenLogFormatDesc(std::string fileName, std::string category);
    // Active only where the editor symbol is marked.
    static std::optional<LogOutputFormatDesc> GenStdLogFormatDescInEditor(std::string fileName, std::string category);
    static bool ScriptSymbolsIsMatch(const LogOutputFormatDesc& description);

    // Null when the log is not active.
    static std::shared_ptr<LogOutputProxy> ObtainLogProxy(const std::optional<LogOutputFormatDesc>& description);
    // Writes what is left, and erases the proxy.
    static void DisposeLogProxy(const std::shared_ptr<LogOutputProxy>& proxy);

    // The steps of obtaining and disposing. Only the proxies that were added are flushed by time, pause and quit.
    static void TryBootUpActuator() { BootUpActuator("LogOutputKitActuator"); }
    static std::shared_ptr<LogOutputProxy> CreateLogOutputProxy(const LogOutputFormatDesc& description);
    static void AddLogOutputProxy(const std::shared_ptr<LogOutputProxy>& proxy);
    static void RemoveLogOutputProxy(const std::shared_ptr<LogOutputProxy>& proxy);
    static void EraseAllLogOutputProxy() { OnAirLogOutputProxy().clear(); }

    static std::filesystem::path GenLogFilePath(const std::string& mainName, const std::string& category,
                                                bool timeMark);
    static std::string LogFileTimeMark();
    static std::string GenLineLabelStr(int lineIndex, const LogOutputFormatDesc& description);
    // At most 99 units; one of indentation is four spaces.
    static std::string GenTabStr(int tabQty) { return std::string(4 * GenSpaceStr(tabQty).size(), ' '); }
    static std::string GenSpaceStr(int spaceQty) { return std::string(std::clamp(spaceQty, 0, 99), ' '); }

private:
    void OnCreate() override;
    void OnFrame() override;
    void OnDestroy() override;
    static void FlushAll();
    static std::vector<std::shared_ptr<LogOutputProxy>>& OnAirLogOutputProxy();

    engine::ListenerId focusListener_ = 0;
    engine::ListenerId pauseListener_ = 0;
};

// Keeps log entries back, to write them to the engine log or turn them into text later.
class StickLogCapsule {
public:
    ENGINE_MEMBER_ENUM(StickLogType, int32_t, Unkown, Log, ErrorLog, Exception, SendLog, RecvLog);

    void StickLog(std::string text) { AppendStickLog(StickLogType::Log, std::move(text)); }
    void StickLogError(std::string text) { AppendStickLog(StickLogType::ErrorLog, std::move(text)); }
    void StickLogException(const std::exception& failure) { AppendStickLog(StickLogType::Exception, ToText(failure)); }
    // An empty text is ignored.
    void AppendStickLog(StickLogType type, std::string text);

    bool HasStickLog() const { return !StickLogQueue.empty(); }
    // Also erases them.
    void EmitStickLogToConsole();
    std::vector<std::string> PackStickLogToText() const;
    void Erase() { StickLogQueue.clear(); }

private:
    std::vector<std::pair<StickLogType, std::string>> StickLogQueue;
};

} // namespace DiroDA
