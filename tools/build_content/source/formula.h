// Arithmetic in content sources: numbers, names, + - * / % ^, comparisons (1 or 0), brackets, and the functions
// min, max, if(test, a, b), round, floor, ceil, abs and sqrt.
#pragma once

#include <functional>
#include <optional>
#include <string_view>

namespace content {

using NameLookup = std::function<std::optional<double>(std::string_view name)>;

// Throws engine::DataError for a malformed formula, an unknown name or a result that is no finite number.
double EvaluateFormula(std::string_view formula, const NameLookup& lookUp);

} // namespace content
