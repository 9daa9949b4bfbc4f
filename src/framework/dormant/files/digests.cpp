/*
 * Hashes bytes, texts and files with OpenSSL's MD5 and formats time stamps. Bytes and files are
 * hashed once, but a text is hashed twice, so a file and a text with the same content give
 * different results. The StudioUtils digest is the FileUtility one under another name.
 */
#include "framework/dormant/files/digests.h"

#include "engine/core/files.h"
#include "engine/core/format.h"
#include "engine/core/text.h"
#include "engine/core/time.h"
#include "engine/device/date_time.h"
#include "framework/dormant/files/file_utility.h"
#include "framework/kit/packed/crypto.h"

#include <fcntl.h>
#include <openssl/evp.h>
#include <sys/stat.h>

namespace Hollowmere::Nivo {
namespace {

using DiroDA::ByteArrayConvertKit;

DiroDA::Bytes Digest(DiroDA::ByteView bytes) {
    // EVP_Digest is not told the size of the buffer it writes to, so this must hold the full 16
    // bytes of an MD5 digest.
    DiroDA::Bytes digest(EVP_MD_size(EVP_md5()));
    if (!EVP_Digest(bytes.data(), bytes.size(), digest.data(), nullptr, EVP_md5(), nullptr))
        throw std::runtime_error("MD5 is not available");
    return digest;
}

} // namespace

std::string MD5Utility::MD5(DiroDA::ByteView bytes) {
    return engine::ToLower(*Cryptography::CryptoBase::ByteToHex(Digest(bytes)));
}

std::string MD5Utility::MD5(std::string_view text) {
    // The outer call takes the 16 raw bytes of the first digest, not their hexadecimal digits.
    return text.empty() ? "" : MD5(Digest(ByteArrayConvertKit::stringToByteArray(text)));
}

// Gives nothing for a path that is missing or is a folder, whereas a standard exception while
// checking or reading reaches the caller as a runtime_error, also through MD5 and
// CalculateFileMd5.
std::optional<std::string> FileUtility::Md5File(const std::string& filePath) {
    try {
        if (!std::filesystem::is_regular_file(filePath))
            return std::nullopt;
        return MD5Utility::MD5(ByteArrayConvertKit::stringToByteArray(engine::ReadFile(filePath)));
    } catch (const std::exception& failure) {
        throw std::runtime_error(std::string("Md5File() fail, error:") + failure.what());
    }
}

std::string FileUtility::MD5(const std::string& filePath) {
    return Md5File(filePath).value_or("");
}

} // namespace Hollowmere::Nivo

namespace DiroDA::StudioUtils {

std::string CalculateFileMd5(const std::string& filepath) {
    return Hollowmere::Nivo::FileUtility::MD5(filepath);
}

std::string GetFileCreationTime(const std::string& filepath) {
    struct statx facts{};
    if (statx(AT_FDCWD, filepath.c_str(), 0, STATX_BTIME | STATX_MTIME, &facts) != 0)
        return "";
    // Not every file system records a birth time.
    const auto seconds = (facts.stx_mask & STATX_BTIME ? facts.stx_btime : facts.stx_mtime).tv_sec;
    return engine::DateTime::UnixEpoch().AddSeconds(seconds).ToLocalTime().ToString("yyyy.MM.dd.HH.mm.ss");
}

std::string TimeMark() {
    return engine::Format("--[ {0:F4} | {1} ]--", engine::Time::RealSinceStartup(), engine::Time::FrameCount());
}

} // namespace DiroDA::StudioUtils
