// Fixed-point conversions of the design data: fractions are stored in ten-thousandths and durations in milliseconds.
// They multiply in single precision and never divide, which can differ in the last bit; battle results depend on it.
#pragma once

#include "engine/core/numbers.h"

#include <string>

namespace DiroDA {

struct DbBasalFunc {
    static constexpr int FloatToIntMultiFactor = 10000;
    static constexpr float IntToFloatDivFactor = 10000.0f;
    static constexpr float IntToFloatMultiFactor = 0.0001f;
    static constexpr float PropertyValMultiFactor = 0.0001f;
    static constexpr float MsToSecondMultiFactor = 0.001f;
    static constexpr float WiPercentToPercentFactor = 0.01f;

    static constexpr int FtI(float val) { return engine::SaturatingCast<int>(val * IntToFloatDivFactor); }
    static constexpr int Wi(float val) { return FtI(val); }
    static constexpr int Wi(int val) { return engine::WrappingMultiply(val, FloatToIntMultiFactor); }
    static constexpr float ItF(int val) { return static_cast<float>(val) * IntToFloatMultiFactor; }
    static constexpr float Scale(int val) { return Scale(static_cast<float>(val)); }
    static constexpr float Scale(float val) { return val * PropertyValMultiFactor; }
    static constexpr float WiPerToPer(int val) { return static_cast<float>(val) * WiPercentToPercentFactor; }
    static constexpr float MsToSec(int ms) { return static_cast<float>(ms) * MsToSecondMultiFactor; }
};

using DbConst = DbBasalFunc;

// A text with a note on where it came from.
struct ContentPkg {
    ContentPkg(std::string content, const std::string& contentNote)
        : Content(std::move(content)), ContentNote(contentNote.empty() ? "#NaN#" : contentNote) {}

    std::string Content;
    std::string ContentNote;
};

} // namespace DiroDA
