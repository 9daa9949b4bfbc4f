// Callbacks that write down that they ran, so that a test can compare the order of events as one text.
#pragma once

#include "support/engine_test.h"

#include <gmock/gmock.h>

namespace DiroDA {

inline std::string& Trace() {
    static std::string trace;
    return trace;
}

inline std::function<void()> Note(std::string word) {
    return [word] { Trace() += word; };
}

// Takes what has been noted so far and in the next frames, with a bar after each frame.
inline std::string TraceFrames(int count) {
    for (int frame = 0; frame < count; ++frame) {
        support::RunFrames();
        Trace() += '|';
    }
    return std::exchange(Trace(), {});
}

[[noreturn]] inline void Fail() {
    throw std::runtime_error("boom");
}

} // namespace DiroDA
