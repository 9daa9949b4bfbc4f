// Rounding, Fibonacci numbers, and values to and from text.
#pragma once

#include "framework/foundation/vocabulary.h"

namespace DiroDA::SnapTools {

// Halves go to the even digit; a negative number of decimals changes nothing.
float RoundToDecimal(float value, int decimals);
std::int64_t Fibonacci(int n);
std::int64_t FibonacciSum(int n);

// Reads "(1, 2.5, 3)"; throws for anything else.
Vec3 StringToVector3(std::string_view text);
// "01:02:03", with the days and a full stop in front when there are any.
std::string ConvertTimeToString(float seconds);
// "Type/Method", or "<null>".
std::string GetFuncName(const Arg& object, std::string_view method = {});
// Throws for an unknown name.
template <engine::NamedEnum T>
T StringToEnum(std::string_view name) {
    return Require(engine::ParseEnum<T>(name));
}

} // namespace DiroDA::SnapTools
