/*
 * Collects numbered, timed lines in memory and appends them to a log file in batches. A line is
 * either passed whole to WriteLogLine or built up in StrAux between BeginLine and EndLine, which
 * hands it on to the same method. From there it gets its head, joins the queue and goes out
 * through ReqWriteLogToFile. An empty path marks a disposed log and stops new lines.
 */
#include "framework/dormant/log/log_tool_kit.h"

#include "engine/core/files.h"
#include "engine/device/device.h"
#include "engine/device/wall_clock.h"
#include "framework/dormant/files/file_op_tool_kit.h"
#include "framework/dormant/log/write_text_kit.h"
#include "framework/kit/log/engine_event_monitor.h"

#include <fstream>

namespace DiroDA {
namespace {

std::string DateStamp() {
    return engine::WallClock::LocalNow().ToString("yyyy_MM_dd_HH_mm_ss");
}

} // namespace

LogToolKit::LogToolKit(std::string_view logCat, std::string_view logFileName, bool forceWrite)
    : ForceWriteLogFile(forceWrite), path_(GenLogFileFullPath(logCat, logFileName)) {}

std::string LogToolKit::AcquireLogBasePath() {
    const std::string path = engine::Device::PersistentDataPath().string() + FileOpConst::LogExportBasePath;
    std::filesystem::create_directories(path);
    return path;
}

// The file is emptied here, so calling this with the name of an existing log erases that log.
std::string LogToolKit::GenLogFileFullPath(std::string_view logCat, std::string_view logFileName) {
    const std::string folder = AcquireLogBasePath() + std::string(logCat) + (logCat.empty() ? "" : "/");
    const std::string path =
        folder + (logFileName.empty() ? DateStamp() : std::string(logFileName)) + FileOpConst::LogExportFileExt;
    engine::WriteFile(path, "");
    return path;
}

// The monitor's callback holds this object, so it has to go first. Queued lines are not written
// here; Dispose does that.
LogToolKit::~LogToolKit() {
    engine::Guard([this] { EndMonitorEngineEvent(); });
}

void LogToolKit::AppendText(std::string_view text, std::string_view splitStr) {
    if (StrAux && !text.empty())
        StrAux->append(text).append(splitStr);
}

void LogToolKit::EndLine(std::string_view endText) {
    // StrAux is left empty but present, so AppendText can start another line without BeginLine.
    if (StrAux)
        WriteLogLine(std::exchange(*StrAux, {}).append(endText));
}

void LogToolKit::WriteLogLine(std::string_view logText) {
    // Repeats the check of AddLineTextToLogQueue, because after an ignored text there may be no
    // queue to measure below.
    if (logText.empty() || path_.empty())
        return;
    AddLineTextToLogQueue(logText);
    // The three head entries count too, so the first batch is full after 27 lines and later ones
    // after 30.
    if (ForceWriteLogFile || LogTextLine->size() >= MaxLineQty)
        ReqWriteLogToFile();
}

void LogToolKit::AddLineTextToLogQueue(std::string_view logText) {
    if (logText.empty() || path_.empty())
        return;
    // Writing clears the queue but keeps it present, so the head is made just once.
    if (!LogTextLine)
        LogTextLine = GenLogHeadCommitText();
    LogTextLine->push_back(ObtainLineHead().append(logText));
}

void LogToolKit::ReqWriteLogToFile() {
    if (!LogTextLine || LogTextLine->empty())
        return;
    std::ofstream file;
    // Set before opening, so that a failed open throws as well.
    file.exceptions(std::ios::failbit | std::ios::badbit);
    file.open(path_, std::ios::app);
    for (const std::string& entry : *LogTextLine)
        if (!entry.empty())
            WriteTextKit::WriteText(file, entry);
    file.close();
    // Reached only after a successful close; a failure leaves the lines queued for the next
    // attempt.
    LogTextLine->clear();
}

void LogToolKit::BeginMonitorEngineEvent() {
    // Token 0 means not monitoring, so a repeated call registers nothing more.
    if (EngineEventMonitorToken == 0)
        EngineEventMonitorToken = LogKitEngineEventMonitor::AddEventMonitor([this] { ReqWriteLogToFile(); });
}

void LogToolKit::EndMonitorEngineEvent() {
    if (EngineEventMonitorToken != 0)
        LogKitEngineEventMonitor::RemoveEventMonitor(std::exchange(EngineEventMonitorToken, 0));
}

// The order matters: a half-built line is queued before the write, and the path is cleared last
// because both steps need it.
void LogToolKit::Dispose() {
    EndMonitorEngineEvent();
    EndLine();
    ReqWriteLogToFile();
    StrAux.reset();
    LogTextLine.reset();
    path_.clear();
}

// The first line at five past two starts with "-- [0000][14.05.00] :: ".
std::string LogToolKit::ObtainLineHead() {
    return "-- " + ObtainLineCountTag() + ObtainTimeTag() + " :: ";
}

std::string LogToolKit::ObtainLineCountTag() {
    return Format("[{0:D4}]", LineCount++);
}

std::string LogToolKit::ObtainTimeTag() {
    return engine::WallClock::LocalNow().ToString("[HH.mm.ss]");
}

std::vector<std::string> LogToolKit::GenLogHeadCommitText() {
    return {"日志创建时间:" + DateStamp(), "", ""};
}

} // namespace DiroDA
