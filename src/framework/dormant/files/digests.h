// MD5 digests as 32 lower-case hexadecimal digits, and a few stamps for files and log lines. The digests need OpenSSL,
// which the game itself must not load.
#pragma once

#include "framework/kit/packed/byte_array_convert.h"

namespace Hollowmere::Nivo::MD5Utility {

std::string MD5(DiroDA::ByteView bytes);
// Not the plain digest but the digest of the digest; empty for an empty text.
std::string MD5(std::string_view text);

} // namespace Hollowmere::Nivo::MD5Utility

namespace DiroDA::StudioUtils {

// Both give an empty text for a missing file.
std::string CalculateFileMd5(const std::string& filepath);
std::string GetFileCreationTime(const std::string& filepath);
// "--[ 1.2500 | 75 ]--": real seconds and frames since start-up.
std::string TimeMark();

} // namespace DiroDA::StudioUtils
