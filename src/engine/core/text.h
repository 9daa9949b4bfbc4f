// Small operations on UTF-8 text. None of them depends on the locale.
#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// White space is everything that Unicode calls so, not only the ASCII kinds.
bool IsWhiteSpace(char32_t character);
bool IsBlank(std::string_view text);
std::string_view Trim(std::string_view text);

// Keeps empty pieces: "a,,b" gives three and "" gives one.
std::vector<std::string> Split(std::string_view text, char separator);
std::string Join(std::span<const std::string> pieces, std::string_view separator);
std::string ReplaceAll(std::string_view text, std::string_view from, std::string_view to);

// Only the ASCII letters change.
std::string ToLower(std::string_view text);
std::string ToUpper(std::string_view text);

std::string_view WithoutByteOrderMark(std::string_view text);

// Reads the character at `position` and steps past it. A malformed sequence reads as U+FFFD.
char32_t NextCharacter(std::string_view text, size_t& position);
void AppendCharacter(std::string& text, char32_t character);
std::u16string ToUtf16(std::string_view text);
std::string FromUtf16(std::u16string_view text);

} // namespace engine
