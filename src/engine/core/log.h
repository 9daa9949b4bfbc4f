// The engine log. With arguments the text is a pattern for Format; alone it is written as it stands. Any thread may
// write, and no call throws because of a listener.
#pragma once

#include "engine/core/event.h"
#include "engine/core/format.h"

namespace engine {

ENGINE_ENUM(LogKind, uint8_t, Error, Assert, Warning, Log, Exception);

struct LogEntry {
    LogKind kind;
    std::string text;
    // Of a failure only: the calls that led to the entry, which for an exception end where it was caught.
    std::string stack;

    bool IsFailure() const { return kind != LogKind::Log && kind != LogKind::Warning; }
};

class Log {
public:
    using Sink = std::function<void(const LogEntry&)>;

    template <class... Args>
    static void Info(std::string_view text, const Args&... args) {
        WriteFormatted(LogKind::Log, text, args...);
    }

    template <class... Args>
    static void Warning(std::string_view text, const Args&... args) {
        WriteFormatted(LogKind::Warning, text, args...);
    }

    template <class... Args>
    static void Error(std::string_view text, const Args&... args) {
        WriteFormatted(LogKind::Error, text, args...);
    }

    static void Exception(const std::exception& exception);
    static void Write(LogKind kind, std::string_view text);

    // Raised inside the writing call, for entries written on the main thread only.
    static Event<const LogEntry&>& MessageReceived();

    // The sink gets the entries of every thread, one at a time, and must not write to the log. The first one prints
    // errors and exceptions to the standard error stream. Returns the sink that was in place.
    static Sink SetSink(Sink sink);

    // While off, everything but exceptions is dropped.
    static void SetEnabled(bool enabled);
    static bool IsEnabled();

private:
    template <class... Args>
    static void WriteFormatted(LogKind kind, std::string_view text, const Args&... args) {
        if constexpr (sizeof...(Args) == 0)
            Write(kind, text);
        else
            Write(kind, Format(text, args...));
    }
};

} // namespace engine
