// A numbered, timed diagnostic log in a file of its own under RuntimeLog/ in the data folder. Lines wait in memory and
// are appended in batches. Empty texts are ignored, and file errors reach the caller.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace DiroDA {

class LogToolKit {
public:
    static constexpr std::size_t MaxLineQty = 30;

    // Empties the file. The category is a sub-folder; without a name the file is named after the time.
    LogToolKit(std::string_view logCat, std::string_view logFileName, bool forceWrite);
    LogToolKit(const LogToolKit&) = delete;
    LogToolKit& operator=(const LogToolKit&) = delete;
    ~LogToolKit();

    // These three assemble one line.
    void BeginLine(std::string_view beginText = {}) { StrAux = beginText; }
    void AppendText(std::string_view text, std::string_view splitStr = {});
    void EndLine(std::string_view endText = {});

    void WriteLogLine(std::string_view logText);
    void AddLineTextToLogQueue(std::string_view logText);
    void ReqWriteLogToFile();

    // While monitoring, the queue is written out whenever the process may be about to end.
    void BeginMonitorEngineEvent();
    void EndMonitorEngineEvent();
    // Writes what is left. Later lines are ignored.
    void Dispose();

    const std::string& LogFileFullPath() const { return path_; }
    static std::string GenLogFileFullPath(std::string_view logCat, std::string_view logFileName);
    static std::string AcquireLogBasePath();

    std::string ObtainLineHead();
    // Takes the next number.
    std::string ObtainLineCountTag();
    static std::string ObtainTimeTag();
    static std::vector<std::string> GenLogHeadCommitText();

    bool ForceWriteLogFile;

private:
    std::string path_;
    std::optional<std::string> StrAux;
    std::optional<std::vector<std::string>> LogTextLine;
    int LineCount = 0;
    int EngineEventMonitorToken = 0;
};

} // namespace DiroDA
