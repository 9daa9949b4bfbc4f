// The one text formatter: Format("{0} of {1}", 3, total). Flags print as True and False, enumerations by name, 8-bit
// integers as numbers, reals in their shortest form, and objects through their ToString(). The locale is never asked.
//
// A placeholder is {index[,width][:style]}, and {{ and }} are braces. Numbers know the styles D3, X2, F1, N0 and
// pictures such as 00, 0.# and #,##0.00, all of which round halves away from zero.
#pragma once

#include "engine/core/records/enum_names.h"

#include <array>
#include <exception>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>

namespace engine {

class FormatError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

std::string NumberText(int64_t value, std::string_view style = {});
std::string NumberText(uint64_t value, std::string_view style = {});
std::string NumberText(float value, std::string_view style = {});
std::string NumberText(double value, std::string_view style = {});

// "TypeName: message"
std::string ExceptionText(const std::exception& exception);

template <class T>
concept Printable = std::is_arithmetic_v<T> || std::is_enum_v<T> || std::is_convertible_v<const T&, std::string_view> ||
                    std::is_base_of_v<std::exception, T> || requires(const T& value) { value.ToString(); };

// One value as Format prints it: ToText(10.25f, "0.#") is "10.3".
template <Printable T>
std::string ToText(const T& value, [[maybe_unused]] std::string_view style = {}) {
    if constexpr (std::is_same_v<T, bool>)
        return value ? "True" : "False";
    else if constexpr (std::is_same_v<T, char>)
        return std::string(1, value);
    else if constexpr (std::is_floating_point_v<T>)
        return NumberText(value, style);
    else if constexpr (std::is_integral_v<T>)
        return NumberText(static_cast<std::conditional_t<std::is_signed_v<T>, int64_t, uint64_t>>(value), style);
    else if constexpr (std::is_enum_v<T>)
        return EnumName(value);
    else if constexpr (std::is_convertible_v<const T&, std::string_view>)
        return std::string(std::string_view(value));
    else if constexpr (std::is_base_of_v<std::exception, T>)
        return ExceptionText(value);
    else if constexpr (requires { value.ToString(style); })
        return style.empty() ? value.ToString() : value.ToString(style);
    else
        return value.ToString();
}

// A borrowed value of any printable type, for argument lists that are put together at run time.
class FormatArg {
public:
    template <Printable T>
    FormatArg(const T& value) : value_(static_cast<const void*>(&value)), print_(&Print<T>) {}

    std::string Text(std::string_view style) const { return print_(value_, style); }

private:
    template <class T>
    static std::string Print(const void* value, std::string_view style) {
        return ToText(*static_cast<const T*>(value), style);
    }

    const void* value_;
    std::string (*print_)(const void*, std::string_view);
};

// Throws FormatError for a malformed pattern or a placeholder without an argument.
std::string FormatList(std::string_view pattern, std::span<const FormatArg> args);

template <Printable... Args>
std::string Format(std::string_view pattern, const Args&... args) {
    if constexpr (sizeof...(Args) == 0) {
        return FormatList(pattern, {});
    } else {
        const FormatArg list[] = {FormatArg(args)...};
        return FormatList(pattern, list);
    }
}

} // namespace engine
