#include "framework/foundation/helpers/extend_values.h"

#include <regex>

namespace DiroDA::EngineExtend {

using engine::DateTime;
using engine::TimeSpan;

std::string ReplaceAll(const std::string& text, const std::string& pattern, const std::string& replacement) {
    return std::regex_replace(text, std::regex(pattern), replacement);
}

DateTime ConvertJavaTimeStampToDateTime(std::int64_t javaTime) {
    return DateTime(ConvertJavaTimeStampToDateTimeTicks(javaTime));
}

std::int64_t ConvertJavaTimeStampToDateTimeTicks(std::int64_t javaTime) {
    return engine::WrappingAdd(DateTime::UnixEpoch().Ticks(),
                               engine::WrappingMultiply(javaTime, TimeSpan::TicksPerMillisecond));
}

std::int64_t ConvertDateTimeToJavaTimpStamp(DateTime dateTime) {
    return (dateTime - DateTime::UnixEpoch()).Ticks() / TimeSpan::TicksPerMillisecond;
}

} // namespace DiroDA::EngineExtend
