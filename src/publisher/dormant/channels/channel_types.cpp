/*
 * Turns a dotted version text into a comparable pair of numbers and back.
 */
#include "publisher/dormant/channels/channel_types.h"

#include "engine/core/log.h"
#include "engine/core/text.h"

#include <charconv>

namespace DiroDA {
namespace {

int ParsePart(std::string_view part) {
    int number = 0;
    const auto [end, error] = std::from_chars(part.data(), part.data() + part.size(), number);
    // The whole part must be digits: "7b" parses as 7 but stops before the "b", so it throws.
    if (error != std::errc() || end != part.data() + part.size())
        throw engine::FormatError(engine::Format("\"{0}\" is no version number", part));
    return number;
}

} // namespace

VersionPair VersionPair::ConvertFromString(std::string_view strBundleVersion) {
    engine::Log::Info("ConvertFromString,strBundleVersion:{0}", strBundleVersion);
    if (strBundleVersion.empty())
        return {};
    const std::vector<std::string> parts = engine::Split(strBundleVersion, '.');
    // Parts after the second are never parsed, so "3.7.beta" gives 3.7 and "3" gives 3.0.
    return {ParsePart(parts.at(0)), parts.size() > 1 ? ParsePart(parts[1]) : 0};
}

std::string VersionPair::ToString() const {
    return engine::Format("{0}.{1}", VerMain, VerMinor);
}

} // namespace DiroDA
