/*
 * Rewrites text by regular expression and converts between millisecond stamps and the engine's
 * tick-based date and time.
 */
#include "framework/foundation/helpers/extend_values.h"

#include "engine/core/text.h"

#include <regex>

namespace DiroDA::EngineExtend {

using engine::DateTime;
using engine::TimeSpan;

namespace {

std::wstring Widen(std::string_view text) {
    std::wstring wide;
    // The loop has no step of its own: NextCharacter moves the position on.
    for (std::size_t position = 0; position < text.size();)
        wide += static_cast<wchar_t>(engine::NextCharacter(text, position));
    return wide;
}

} // namespace

// In wide characters, since a regular expression over UTF-8 would match single bytes.
std::string ReplaceAll(const std::string& text, const std::string& pattern, const std::string& replacement) {
    std::string result;
    // The replacement is a format, not plain text: "$1" inserts the first group and "$$" a dollar
    // sign. A malformed pattern throws std::regex_error.
    for (const wchar_t character : std::regex_replace(Widen(text), std::wregex(Widen(pattern)), Widen(replacement)))
        engine::AppendCharacter(result, static_cast<char32_t>(character));
    return result;
}

DateTime ConvertJavaTimeStampToDateTime(std::int64_t javaTime) {
    return DateTime(ConvertJavaTimeStampToDateTimeTicks(javaTime));
}

std::int64_t ConvertJavaTimeStampToDateTimeTicks(std::int64_t javaTime) {
    // Wrapping arithmetic keeps a huge stamp from being undefined signed overflow.
    return engine::WrappingAdd(DateTime::UnixEpoch().Ticks(),
                               engine::WrappingMultiply(javaTime, TimeSpan::TicksPerMillisecond));
}

std::int64_t ConvertDateTimeToJavaTimpStamp(DateTime dateTime) {
    // Division truncates toward zero, so 1.5 ms gives 1 and -1.5 ms gives -1.
    return (dateTime - DateTime::UnixEpoch()).Ticks() / TimeSpan::TicksPerMillisecond;
}

} // namespace DiroDA::EngineExtend
