/*
 * Works on UTF-8 text through one decoder, NextCharacter, and one encoder, AppendCharacter. The
 * white space tests and ToUtf16 walk a text by calling the decoder until the position reaches the
 * end, while FromUtf16 feeds the encoder. Searching, splitting and case changes work on bytes
 * instead, which suits ASCII separators and letters because no byte of a multibyte UTF-8 character
 * is below 0x80.
 */
#include "engine/core/text.h"

#include <algorithm>
#include <bit>

namespace engine {
namespace {

constexpr char32_t Replacement = 0xFFFD;
constexpr char32_t HighSurrogate = 0xD800;
constexpr char32_t LowSurrogate = 0xDC00;
constexpr char32_t FirstSupplementary = 0x10000;

// Each kind of surrogate fills a block of 0x400 units, so `kind` is the first unit of its block.
bool IsSurrogate(char32_t unit, char32_t kind) {
    return unit >= kind && unit < kind + 0x400;
}

// Bytes of non-ASCII characters fall outside the range whether char is signed or not, so they pass
// through unchanged.
std::string ShiftLetters(std::string_view text, char from, char to) {
    std::string result(text);
    for (char& c : result)
        if (c >= from && c < from + 26)
            c = static_cast<char>(c - from + to);
    return result;
}

} // namespace

bool IsWhiteSpace(char32_t c) {
    return (c >= 0x09 && c <= 0x0D) || c == 0x20 || c == 0x85 || c == 0xA0 || c == 0x1680 ||
           (c >= 0x2000 && c <= 0x200A) || c == 0x2028 || c == 0x2029 || c == 0x202F || c == 0x205F || c == 0x3000;
}

bool IsBlank(std::string_view text) {
    for (size_t position = 0; position < text.size();)
        if (!IsWhiteSpace(NextCharacter(text, position)))
            return false;
    return true;
}

std::string_view Trim(std::string_view text) {
    // Starting at the end makes a blank text yield an empty view. For " a b " begin becomes 1 and
    // end 4, which leaves "a b".
    size_t begin = text.size();
    size_t end = text.size();
    for (size_t position = 0; position < text.size();) {
        const size_t start = position;
        if (!IsWhiteSpace(NextCharacter(text, position))) {
            begin = std::min(begin, start);
            // Moves on with every visible character, so it finally stands just behind the last
            // one, and inner white space is kept.
            end = position;
        }
    }
    return text.substr(begin, end - begin);
}

std::vector<std::string> Split(std::string_view text, char separator) {
    std::vector<std::string> pieces;
    for (size_t end = text.find(separator); end != text.npos; end = text.find(separator)) {
        pieces.emplace_back(text.substr(0, end));
        text.remove_prefix(end + 1);
    }
    // What follows the last separator is a piece even when empty, so n separators give n + 1
    // pieces.
    pieces.emplace_back(text);
    return pieces;
}

std::string Join(std::span<const std::string> pieces, std::string_view separator) {
    std::string result;
    for (size_t i = 0; i < pieces.size(); ++i) {
        if (i > 0)
            result += separator;
        result += pieces[i];
    }
    return result;
}

std::string ReplaceAll(std::string_view text, std::string_view from, std::string_view to) {
    std::string result;
    // The search goes on behind each match, so inserted text is never searched again. An empty
    // `from` would match forever and is therefore ruled out; the text then comes back unchanged.
    for (size_t at = text.find(from); !from.empty() && at != text.npos; at = text.find(from)) {
        result.append(text.substr(0, at)).append(to);
        text.remove_prefix(at + from.size());
    }
    return result.append(text);
}

std::string ToLower(std::string_view text) {
    return ShiftLetters(text, 'A', 'a');
}

std::string ToUpper(std::string_view text) {
    return ShiftLetters(text, 'a', 'A');
}

std::string_view WithoutByteOrderMark(std::string_view text) {
    constexpr std::string_view Mark = "\xEF\xBB\xBF";
    return text.starts_with(Mark) ? text.substr(Mark.size()) : text;
}

char32_t NextCharacter(std::string_view text, size_t& position) {
    // The position must lie inside the text. At least one byte is consumed on each call, which
    // lets the callers' loops end.
    const auto lead = static_cast<unsigned char>(text[position++]);
    // The leading one bits give the length of the sequence: none for ASCII, three for 0xE2. A
    // single one marks a continuation byte, which cannot start a character.
    const int length = std::countl_one(lead);
    if (length == 0)
        return lead;
    if (length == 1 || length > 4)
        return Replacement;
    // Masks off the length bits. For E2 82 AC the lead leaves 0x02, and the two following bytes
    // add six bits each: 0x82, then 0x20AC.
    char32_t character = lead & (0xFFu >> length);
    for (int i = 1; i < length; ++i) {
        // The byte that breaks the sequence is not consumed, so it is read as the start of the
        // next character.
        if (position == text.size() || (text[position] & 0xC0) != 0x80)
            return Replacement;
        character = character << 6 | (text[position++] & 0x3F);
    }
    // Four bytes can hold values up to 0x1FFFFF, beyond the last Unicode character.
    return character <= 0x10FFFF ? character : Replacement;
}

void AppendCharacter(std::string& text, char32_t character) {
    if (character < 0x80) {
        text += static_cast<char>(character);
        return;
    }
    const int following = character < 0x800 ? 1 : character < FirstSupplementary ? 2 : 3;
    // The shift moves the length marker into the low byte: 0xC0, 0xE0 or 0xF0 for one, two or
    // three following bytes. The cast drops the bits above it.
    text += static_cast<char>(0xFF80u >> following | character >> (6 * following));
    for (int i = following - 1; i >= 0; --i)
        text += static_cast<char>(0x80 | (character >> (6 * i) & 0x3F));
}

std::u16string ToUtf16(std::string_view text) {
    std::u16string result;
    for (size_t position = 0; position < text.size();) {
        const char32_t character = NextCharacter(text, position);
        if (character < FirstSupplementary) {
            result += static_cast<char16_t>(character);
        } else {
            // U+1F600 becomes D83D DE00: 0xF600 >> 10 is 0x3D. The low half needs no subtraction,
            // because the low ten bits of 0x10000 are zero.
            result += static_cast<char16_t>(HighSurrogate + ((character - FirstSupplementary) >> 10));
            result += static_cast<char16_t>(LowSurrogate + (character & 0x3FF));
        }
    }
    return result;
}

std::string FromUtf16(std::u16string_view text) {
    std::string result;
    for (size_t i = 0; i < text.size(); ++i) {
        char32_t character = text[i];
        // A pair is joined and its second unit skipped by the ++i below. A half without its
        // partner becomes U+FFFD, also at the end of the text.
        if (IsSurrogate(character, HighSurrogate) && i + 1 < text.size() && IsSurrogate(text[i + 1], LowSurrogate))
            character = FirstSupplementary + ((character - HighSurrogate) << 10) + (text[++i] - LowSurrogate);
        else if (IsSurrogate(character, HighSurrogate) || IsSurrogate(character, LowSurrogate))
            character = Replacement;
        AppendCharacter(result, character);
    }
    return result;
}

} // namespace engine
