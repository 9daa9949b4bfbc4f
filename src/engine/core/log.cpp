#include "engine/core/log.h"

#include <atomic>
#include <cstdio>
#include <mutex>
#include <unistd.h>

namespace engine {
namespace {

void PrintFailure(const LogEntry& entry) {
    if (entry.IsFailure())
        std::fprintf(stderr, "%s: %s\n", EnumName(entry.kind).c_str(), entry.text.c_str());
}

struct Output {
    std::mutex mutex;
    Log::Sink sink = PrintFailure;
    std::atomic<bool> enabled = true;
};

Output& TheOutput() {
    static Output output;
    return output;
}

bool OnMainThread() {
    return gettid() == getpid();
}

void SendToSink(const LogEntry& entry) {
    Output& output = TheOutput();
    const std::lock_guard lock(output.mutex);
    if (output.sink)
        output.sink(entry);
}

} // namespace

void Log::Exception(const std::exception& exception) {
    Write(LogKind::Exception, ExceptionText(exception));
}

void Log::Write(LogKind kind, std::string_view text) {
    if (!IsEnabled() && kind != LogKind::Exception)
        return;
    const LogEntry entry{kind, std::string(text), {}};
    SendToSink(entry);
    if (!OnMainThread())
        return;
    try {
        MessageReceived().Invoke(entry);
    } catch (const std::exception& failure) {
        SendToSink({LogKind::Exception, ExceptionText(failure), {}});
    }
}

Event<const LogEntry&>& Log::MessageReceived() {
    static Event<const LogEntry&> event;
    return event;
}

Log::Sink Log::SetSink(Sink sink) {
    Output& output = TheOutput();
    const std::lock_guard lock(output.mutex);
    return std::exchange(output.sink, std::move(sink));
}

void Log::SetEnabled(bool enabled) {
    TheOutput().enabled = enabled;
}

bool Log::IsEnabled() {
    return TheOutput().enabled;
}

} // namespace engine
