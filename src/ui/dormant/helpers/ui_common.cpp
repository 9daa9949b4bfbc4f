/*
 * Measures and shortens UTF-8 texts by estimated character widths, and converts a few date forms.
 * EllipsisString does the basic cut at the end, and EllipsisStringFront reuses it on the reversed
 * text to cut at the start. ShowKeyWordsCenter picks between the two, or uses both, depending on
 * which side of the keywords has text to spare. The date readers share ParseExactly, which answers
 * a bad input with a default time.
 */
#include "ui/dormant/helpers/ui_common.h"

#include "engine/core/text.h"

namespace DiroDA {

using engine::DateTime;
using engine::FromUtf16;
using engine::ToUtf16;

namespace {

constexpr std::string_view Ellipsis = "...";

std::string Reversed(std::string_view text) {
    std::string reversed;
    for (size_t position = 0; position < text.size();) {
        const size_t start = position;
        engine::NextCharacter(text, position);
        // Whole characters are moved, since reversing single bytes would break the multi-byte
        // ones.
        reversed.insert(0, text.substr(start, position - start));
    }
    return reversed;
}

// Only a text that the time writes back as is exact.
DateTime ParseExactly(const std::string& text, std::string_view pattern) {
    constexpr size_t DateLength = 8;
    if (text.size() < DateLength)
        return {};
    // "20270104 10:00:00" is parsed as "2027-01-04 10:00:00": the last piece carries the day and
    // whatever follows it.
    const auto time = DateTime::TryParse(Format("{0}-{1}-{2}", text.substr(0, 4), text.substr(4, 2), text.substr(6)));
    return time && time->ToString(pattern) == text ? *time : DateTime();
}

std::string Underlined(std::string_view text) {
    return Format("<u>{0}</u>", text);
}

// As much of the range as lies inside the text.
std::string WithUnderline(std::string text, ptrdiff_t from, ptrdiff_t to) {
    from = std::clamp<ptrdiff_t>(from, 0, std::ssize(text));
    to = std::clamp<ptrdiff_t>(to, 0, std::ssize(text));
    return text.replace(from, to - from, Underlined(text.substr(from, to - from)));
}

} // namespace

int UICommon::GetStrLength(std::string_view text) {
    const std::u16string units = ToUtf16(text);
    return static_cast<int>(std::ssize(units) + std::ranges::count_if(units, [](char16_t c) { return c > 128; }));
}

std::string UICommon::StringCutOverFlow(std::string_view text, int length) {
    Log::Info("Input:{0}", text);
    for (size_t position = 0; position < text.size();) {
        const size_t fitting = position;
        engine::NextCharacter(text, position);
        // The limit applies to the weighted length. With a length of 3, "ab中" measures 4 and is
        // cut to "ab".
        if (GetStrLength(text.substr(0, position)) > length) {
            Log::Info("Cutted:{0}", text.substr(0, position));
            return std::string(text.substr(0, fitting));
        }
    }
    return std::string(text);
}

bool UICommon::IsChineseOrNumberOrWord(std::string_view text) {
    // The check for below 128 must come before isalnum, whose behaviour is undefined for values
    // that do not fit an unsigned char. An empty text passes.
    return std::ranges::all_of(ToUtf16(text),
                               [](char16_t c) { return (c >= u'一' && c <= u'龥') || (c < 128 && std::isalnum(c)); });
}

DateTime UICommon::GetTimeByStr(std::string_view text) {
    const auto parts = engine::Split(text, '=');
    return parts.size() < 2 ? DateTime() : ParseExactly(parts[0] + " " + parts[1], "yyyyMMdd HH:mm:ss");
}

DateTime UICommon::GetTimeByInt(int value) {
    return ParseExactly(ToText(value), "yyyyMMdd");
}

std::string UICommon::GetYMDByTimeStamp(int64_t seconds) {
    const DateTime time = DateTime::UnixEpoch().AddSeconds(static_cast<double>(seconds));
    return Format("{0}/{1}/{2}/", time.Year(), time.Month(), time.Day());
}

float UICommon::getStringCharLength(std::string_view text) {
    float length = 0;
    for (const char16_t character : ToUtf16(text))
        length += getCharLength(character);
    return length;
}

std::string UICommon::EllipsisString(std::string_view text, float fontSize, float textWidth, char16_t* nextchar) {
    const std::u16string units = ToUtf16(text);
    // Counting starts with the dots. At font size 20 a narrow character takes 10, so in a width of
    // 100 ten letters are cut to seven plus the dots, although they would just fit without them.
    float length = getStringCharLength(Ellipsis);
    for (size_t i = 0; i < units.size(); ++i) {
        if (nextchar)
            *nextchar = units[i];
        length += getCharLength(units[i]);
        if (length * fontSize * 0.5f > textWidth)
            return FromUtf16(units.substr(0, i)).append(Ellipsis);
    }
    return std::string(text);
}

std::string UICommon::EllipsisStringFront(std::string_view text, float fontSize, float textWidth, char16_t* nextchar) {
    // The dots read the same in both directions, so the second reversal brings them to the front
    // intact. `nextchar` then holds the character just before the kept part.
    return Reversed(EllipsisString(Reversed(text), fontSize, textWidth, nextchar));
}

std::string UICommon::ShowKeyWordsCenter(std::string_view content, std::string_view keywords, float totalWidth,
                                         float fontSize) {
    const size_t start = content.find(keywords);
    if (start == content.npos)
        return std::string(content);
    const auto width = [fontSize](std::string_view text) { return getStringCharLength(text) * fontSize * 0.5f; };
    // Keywords that fill the width leave no room for context, so they are shown alone and
    // shortened if need be.
    if (totalWidth <= width(keywords))
        return Underlined(EllipsisString(keywords, fontSize, totalWidth));

    const auto from = static_cast<ptrdiff_t>(start);
    const ptrdiff_t to = from + std::ssize(keywords);
    if (totalWidth >= width(content))
        return WithUnderline(std::string(content), from, to);

    std::string before(content.substr(0, start));
    std::string after(content.substr(to));
    const float room = totalWidth - width(keywords);
    // Where one side fits, the cut on the other may reach into the keywords to make room for its dots.
    if (room * 0.5f >= width(before)) {
        // The dots are taken off so that they cannot be underlined when the cut falls within the
        // keywords, and are put back afterwards.
        const std::string cut = EllipsisString(content, fontSize, totalWidth);
        return WithUnderline(cut.substr(0, cut.size() - Ellipsis.size()), from, to).append(Ellipsis);
    }
    if (room * 0.5f >= width(after)) {
        const std::string kept = EllipsisStringFront(content, fontSize, totalWidth).substr(Ellipsis.size());
        // The keywords' offsets move back by the bytes lost at the front. If 12 bytes shrink to 8,
        // a range from 6 to 9 becomes 2 to 5.
        const ptrdiff_t dropped = std::ssize(content) - std::ssize(kept);
        return std::string(Ellipsis) + WithUnderline(kept, from - dropped, to - dropped);
    }
    if (room * 0.5f < width(Ellipsis))
        return Underlined(keywords);

    // What the two halves leave over may hold one more character on either side.
    std::u16string stops(2, u' ');
    // Both sides are wider than their half here, so both are cut and each stop holds the dropped
    // character nearest to the kept part.
    before = EllipsisStringFront(before, fontSize, room * 0.5f, &stops[0]);
    after = EllipsisString(after, fontSize, room * 0.5f, &stops[1]);
    // With font size 20 and a room of 150, each half of 75 holds the dots and four narrow letters,
    // 70 in all. The 10 left over takes one more letter on the left, and then none on the right.
    if (const std::string more = FromUtf16(stops.substr(0, 1)); width(before + more + after) <= room)
        before.insert(Ellipsis.size(), more);
    if (const std::string more = FromUtf16(stops.substr(1)); width(before + after + more) <= room)
        after.insert(after.size() - Ellipsis.size(), more);
    return before + Underlined(keywords) + after;
}

} // namespace DiroDA
