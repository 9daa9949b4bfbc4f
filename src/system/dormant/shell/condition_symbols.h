// Marks for the symbols that a development build may be made with, and the two ways to match a list of them. This
// build marks none.
#pragma once

#include "engine/core/records/enum_names.h"

#include <algorithm>
#include <array>
#include <span>

namespace DiroDA {

struct ConditionSymbolKit {
    ENGINE_MEMBER_ENUM(ScriptDefSymbolIdx, int32_t, SDSI_ENGINE_EDITOR, SDSI_ENABLE_INJECT, SDSI_RESOURCECHECK,
                       SDSI_AICHECK, SDSI_AIDECISIONNODETRACE, SDSI_ENABLESKILLDAMAGEDCALCEDLOGICTRACE, SDSI_MAX);
    using Symbols = std::span<const ScriptDefSymbolIdx>;

    static inline std::array<bool, static_cast<size_t>(ScriptDefSymbolIdx::SDSI_MAX)> ScriptDefSymbolOnMark{};

    static bool QueryScriptDefSymbolIsMarked(ScriptDefSymbolIdx symbol) {
        const auto index = static_cast<size_t>(symbol);
        return index < ScriptDefSymbolOnMark.size() && ScriptDefSymbolOnMark[index];
    }

    // An empty list matches by either rule.
    static bool MatchScriptDefSymbolWithAndRule(Symbols symbols) {
        return std::ranges::all_of(symbols, QueryScriptDefSymbolIsMarked);
    }
    static bool MatchScriptDefSymbolWithOrRule(Symbols symbols) {
        return symbols.empty() || std::ranges::any_of(symbols, QueryScriptDefSymbolIsMarked);
    }
};

} // namespace DiroDA
