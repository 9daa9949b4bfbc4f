/*
 * Collects developer log lines per proxy and appends them to that proxy's file. A proxy is
 * obtained from a description, opened and put in a shared list; the actuator ticks the listed
 * proxies each frame and flushes them on loss of focus, on pause and when it is destroyed. Full
 * caches, timers and flushes all end in TryWriteLogToTgtLogFile. The capsule at the end is
 * independent of this and holds its entries until they are emitted or packed.
 */
#include "system/dormant/diagnostics/run_time_log_output.h"

#include "engine/core/files.h"
#include "engine/device/application.h"
#include "engine/device/device.h"
#include "engine/device/wall_clock.h"

#include <fstream>

namespace DiroDA {

namespace Application = engine::Application;
using engine::LogKind;

// The timer reads the member, not the parameter, which has been moved from by then. This relies on
// description_ being declared before WriteLogRefreshTimeRemain.
LogOutputProxy::LogOutputProxy(LogOutputFormatDesc description, std::filesystem::path file)
    : TgtLogFileFullPath(std::move(file)), description_(std::move(description)),
      WriteLogRefreshTimeRemain(description_->WriteLogRefreshTimeLength) {}

void LogOutputProxy::Open() {
    engine::WriteFile(TgtLogFileFullPath, Format(" - 时间: {0}\n - 路径: {1}\n", RunTimeLogOutputKit::LogFileTimeMark(),
                                                 TgtLogFileFullPath.string()));
}

void LogOutputProxy::Erase() {
    OutputLogText.clear();
    description_.reset();
}

void LogOutputProxy::WriteLog(std::string_view message) {
    // Only accepted lines take a number, starting at 1; WriteCommit leaves the count alone.
    if (description_ && !message.empty())
        Cache(RunTimeLogOutputKit::GenLineLabelStr(++LineIndexMark, *description_).append(message));
}

void LogOutputProxy::WriteCommit(std::string_view message) {
    if (description_ && !message.empty())
        Cache(Format(" - {0}", message));
}

void LogOutputProxy::Cache(std::string line) {
    OutputLogText.push_back(std::move(line));
    // With the default of 30, the thirtieth line triggers the write. A limit of 1 or less writes
    // every line at once.
    if (std::ssize(OutputLogText) >= description_->WriteLogMaxCacheQty)
        TryWriteLogToTgtLogFile();
}

void LogOutputProxy::Tick(float deltaTime) {
    WriteLogRefreshTimeRemain -= deltaTime;
    if (!description_ || WriteLogRefreshTimeRemain > 0)
        return;
    // Restarted before the write, so that after a failure the next timed attempt comes a full
    // interval later, not on the next frame.
    WriteLogRefreshTimeRemain = description_->WriteLogRefreshTimeLength;
    TryWriteLogToTgtLogFile();
}

void LogOutputProxy::TryWriteLogToTgtLogFile() {
    if (OutputLogText.empty())
        return;
    std::ofstream file(TgtLogFileFullPath, std::ios::app);
    for (const std::string& line : OutputLogText)
        file << line << '\n';
    // The flush brings a write error to light while the lines are still cached. Clearing comes
    // only after it, so a later call tries them again.
    if (!file.flush())
        throw std::runtime_error("cannot append to " + TgtLogFileFullPath.string());
    OutputLogText.clear();
}

std::optional<LogOutputFormatDesc> RunTimeLogOutputKit::GenLogFormatDesc(std::string fileName, std::string category) {
    if (fileName.empty())
        return std::nullopt;
    return LogOutputFormatDesc{std::move(fileName), std::move(category)};
}

std::optional<LogOutputFormatDesc> RunTimeLogOutputKit::GenStdLogFormatDescInEditor(std::string fileName,
                                                                                    std::string category) {
    auto description = GenLogFormatDesc(std::move(fileName), std::move(category));
    if (description)
        description->MatchSymbolUseAndRule.push_back(ConditionSymbolKit::ScriptDefSymbolIdx::SDSI_ENGINE_EDITOR);
    return description;
}

bool RunTimeLogOutputKit::ScriptSymbolsIsMatch(const LogOutputFormatDesc& description) {
    return ConditionSymbolKit::MatchScriptDefSymbolWithAndRule(description.MatchSymbolUseAndRule) &&
           ConditionSymbolKit::MatchScriptDefSymbolWithOrRule(description.MatchSymbolUseOrRule);
}

std::shared_ptr<LogOutputProxy>
RunTimeLogOutputKit::ObtainLogProxy(const std::optional<LogOutputFormatDesc>& description) {
    if (!description || description->LogFileMainName.empty() || !ScriptSymbolsIsMatch(*description))
        return nullptr;
    // The actuator drives the timed writes and the flushes, so it is started before a proxy is
    // handed out.
    TryBootUpActuator();
    const auto proxy = CreateLogOutputProxy(*description);
    // Opened before it is listed, so a proxy whose file fails to open with an exception is never
    // ticked.
    proxy->Open();
    AddLogOutputProxy(proxy);
    return proxy;
}

void RunTimeLogOutputKit::DisposeLogProxy(const std::shared_ptr<LogOutputProxy>& proxy) {
    if (!proxy)
        return;
    // The order matters: Erase drops the cached lines, so they have to be written first. If that
    // write throws, the proxy stays listed with its lines.
    proxy->Close();
    proxy->Erase();
    RemoveLogOutputProxy(proxy);
}

std::shared_ptr<LogOutputProxy> RunTimeLogOutputKit::CreateLogOutputProxy(const LogOutputFormatDesc& description) {
    return std::make_shared<LogOutputProxy>(
        description,
        GenLogFilePath(description.LogFileMainName, description.LogCategory, description.LogFileNameIncludeTimeMark));
}

void RunTimeLogOutputKit::AddLogOutputProxy(const std::shared_ptr<LogOutputProxy>& proxy) {
    // A proxy listed twice would be ticked twice a frame, and its timer would run at double speed.
    if (proxy && std::ranges::count(OnAirLogOutputProxy(), proxy) == 0)
        OnAirLogOutputProxy().push_back(proxy);
}

void RunTimeLogOutputKit::RemoveLogOutputProxy(const std::shared_ptr<LogOutputProxy>& proxy) {
    std::erase(OnAirLogOutputProxy(), proxy);
}

std::vector<std::shared_ptr<LogOutputProxy>>& RunTimeLogOutputKit::OnAirLogOutputProxy() {
    static std::vector<std::shared_ptr<LogOutputProxy>> proxies;
    return proxies;
}

std::filesystem::path RunTimeLogOutputKit::GenLogFilePath(const std::string& mainName, const std::string& category,
                                                          bool timeMark) {
    const std::string name = mainName + (timeMark ? "_[" + LogFileTimeMark() + "]" : "") + ".LOG";
    // Taken as a path from a root of its own, above which no ".." leads.
    const std::filesystem::path inFolder = "/" + category + "/" + name;
    // The root is removed again because appending an absolute path would replace the data folder.
    // A category of "../x" and a name of "a.LOG" give "/x/a.LOG" and then "x/a.LOG" below the data
    // folder.
    return engine::Device::PersistentDataPath() / inFolder.lexically_normal().relative_path();
}

std::string RunTimeLogOutputKit::LogFileTimeMark() {
    return engine::WallClock::LocalNow().ToString("yyyy_MM_dd_HH_mm_ss");
}

std::string RunTimeLogOutputKit::GenLineLabelStr(int lineIndex, const LogOutputFormatDesc& description) {
    std::string marks;
    if (description.LineLabelIncludeLineIndex)
        marks += Format("[{0:D7}]-", lineIndex);
    if (description.LineLabelIncludeFrameMark)
        marks += Format("[{0:D8}].", Time::FrameCount());
    if (description.LineLabelIncludeTimeMark)
        marks += Format("[{0:HH.mm.ss.fff}]", engine::WallClock::LocalNow());
    return GenTabStr(description.LineTabQty) + (marks.empty() ? " >: " : marks);
}

void RunTimeLogOutputKit::OnCreate() {
    focusListener_ = Application::FocusChanged().Add([this](bool focused) {
        if (!focused)
            FlushAll();
    });
    pauseListener_ = Application::PauseChanged().Add([this](bool paused) {
        if (paused)
            FlushAll();
    });
}

void RunTimeLogOutputKit::OnFrame() {
    for (const auto& proxy : OnAirLogOutputProxy())
        proxy->Tick(Time::Delta());
}

// The actuator goes when the application quits.
void RunTimeLogOutputKit::OnDestroy() {
    // Both listeners capture this actuator, so they must not outlive it.
    Application::FocusChanged().Remove(focusListener_);
    Application::PauseChanged().Remove(pauseListener_);
    FlushAll();
    // Proxies may still be held by their users; erasing them makes later writes do nothing instead
    // of filling a cache that no tick would empty.
    for (const auto& proxy : std::exchange(OnAirLogOutputProxy(), {}))
        proxy->Erase();
}

void RunTimeLogOutputKit::FlushAll() {
    for (const auto& proxy : OnAirLogOutputProxy())
        Guard([&proxy] { proxy->TryWriteLogToTgtLogFile(); });
}

void StickLogCapsule::AppendStickLog(StickLogType type, std::string text) {
    if (!text.empty())
        StickLogQueue.emplace_back(type, std::move(text));
}

void StickLogCapsule::EmitStickLogToConsole() {
    // The queue is taken out first, so an entry added while these are being written waits for the
    // next call. Sent and received entries go out as ordinary log lines, and those of the kind
    // Unkown are dropped.
    for (const auto& [type, text] : std::exchange(StickLogQueue, {}))
        if (type == StickLogType::ErrorLog)
            Log::Write(LogKind::Error, text);
        else if (type == StickLogType::Exception)
            Log::Write(LogKind::Exception, text);
        else if (type != StickLogType::Unkown)
            Log::Write(LogKind::Log, text);
}

std::vector<std::string> StickLogCapsule::PackStickLogToText() const {
    // Indexed by the value of the kind, so a new StickLogType needs its label at the same place;
    // at() throws when there is none. An ErrorLog entry "disk" becomes "[ERROR] :  disk".
    constexpr std::array Labels{"", "LOG", "ERROR", "EXCEPTION", "SEND", "RECV"};
    std::vector<std::string> lines;
    for (const auto& [type, text] : StickLogQueue)
        if (type != StickLogType::Unkown)
            lines.push_back(Format("[{0}] :  {1}", Labels.at(ToUnderlying(type)), text));
    return lines;
}

} // namespace DiroDA
