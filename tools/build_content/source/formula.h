// Formulas in content sources: arithmetic and comparisons (1 or 0) over numbers and names, with lists and maps for the
// tables. docs/content.md lists the operators and functions.
#pragma once

#include "build_content/source/member_reads.h"
#include "engine/core/records/value.h"

#include <functional>

namespace content {

// Null for an unknown name.
using NameLookup = std::function<const engine::Value*(std::string_view name)>;

// A whole number comes back as an integer. Throws engine::DataError for a malformed formula, an unknown name or a
// number that is not finite.
engine::Value EvaluateFormula(std::string_view formula, const NameLookup& lookUp, MemberReads& reads);

} // namespace content
