/*
 * Builds each entry and sends it first to the sink, under a mutex and from any thread, then to the
 * MessageReceived listeners if the writer is the main thread. Sink, mutex and switch share one
 * static Output, made on first use, so other static objects can log while they are set up.
 */
#include "engine/core/log.h"

#include <atomic>
#include <cstdio>
#include <dlfcn.h>
#include <execinfo.h>
#include <filesystem>
#include <mutex>
#include <span>
#include <sstream>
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
    // Atomic because it is read and set without the mutex.
    std::atomic<bool> enabled = true;
};

Output& TheOutput() {
    static Output output;
    return output;
}

bool OnMainThread() {
    // On Linux the main thread's id equals the process id.
    return gettid() == getpid();
}

// The callers, innermost first, each as file and offset: `addr2line -Cfe nivo 0x1a2b3c` names "nivo+0x1a2b3c".
std::string CallStack() {
    constexpr int MostFrames = 32;
    void* frames[MostFrames];
    std::ostringstream stack;
    for (void* frame : std::span(frames, backtrace(frames, MostFrames))) {
        Dl_info module;
        if (dladdr(frame, &module) == 0)
            continue;
        // One byte back from the return address lies the call itself.
        const auto offset = static_cast<char*>(frame) - static_cast<char*>(module.dli_fbase) - 1;
        stack << (stack.view().empty() ? "" : " ") << std::filesystem::path(module.dli_fname).filename().string()
              << "+0x" << std::hex << offset;
    }
    return stack.str();
}

void SendToSink(const LogEntry& entry) {
    Output& output = TheOutput();
    // Held while the sink runs. The mutex is not recursive, which is why a sink must not log.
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
    LogEntry entry{kind, std::string(text), {}};
    if (entry.IsFailure())
        entry.stack = CallStack();
    // The sink comes first, so a throwing listener cannot lose the entry.
    SendToSink(entry);
    if (!OnMainThread())
        return;
    try {
        MessageReceived().Invoke(entry);
    } catch (const std::exception& failure) {
        // Goes straight to the sink; Write would call the same failing listener again.
        SendToSink({LogKind::Exception, ExceptionText(failure), {}});
    }
}

Event<const LogEntry&>& Log::MessageReceived() {
    static Event<const LogEntry&> event;
    return event;
}

Log::Sink Log::SetSink(Sink sink) {
    Output& output = TheOutput();
    // Waits for a sink call in progress, so the returned sink is no longer running.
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
