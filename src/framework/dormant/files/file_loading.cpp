// The FileUtility functions that may fetch a URL, apart from the rest so that only their callers need libcurl.
#include "engine/core/guard.h"
#include "framework/dormant/files/file_utility.h"

#include <curl/curl.h>
#include <filesystem>

namespace Hollowmere::Nivo::FileUtility {
namespace {

using engine::Log;

// libcurl may call this many times, once for each chunk that arrives, so it appends. Returning any
// number other than the bytes received would make libcurl abort the transfer.
std::size_t Append(char* data, std::size_t size, std::size_t count, void* target) {
    Bytes& bytes = *static_cast<Bytes*>(target);
    bytes.insert(bytes.end(), data, data + size * count);
    return size * count;
}

} // namespace

std::optional<Bytes> LoadFileWithWWW(const std::string& url) {
    constexpr long TimeoutSeconds = 2;
    Log::Info("LoadFileWithWWW: {0}", url);
    const std::unique_ptr<CURL, void (*)(CURL*)> request(curl_easy_init(), curl_easy_cleanup);
    Bytes bytes;
    curl_easy_setopt(request.get(), CURLOPT_URL, url.c_str());
    // The limit covers the whole transfer, connecting included, and curl_easy_perform blocks the
    // caller meanwhile.
    curl_easy_setopt(request.get(), CURLOPT_TIMEOUT, TimeoutSeconds);
    // Without this, the error page of an HTTP status of 400 or above would come back as the file's
    // bytes.
    curl_easy_setopt(request.get(), CURLOPT_FAILONERROR, 1L);
    curl_easy_setopt(request.get(), CURLOPT_WRITEFUNCTION, Append);
    curl_easy_setopt(request.get(), CURLOPT_WRITEDATA, &bytes);
    if (const CURLcode result = curl_easy_perform(request.get()); result != CURLE_OK) {
        Log::Error("LoadFileWithWWW({0}) Failed! Error Msg:{1}", url, curl_easy_strerror(result));
        return std::nullopt;
    }
    return bytes;
}

std::optional<Bytes> LoadFileOnAndroid(const std::string& filePath) {
    return filePath.find("jar:") != filePath.npos ? LoadFileWithWWW(filePath) : LoadFileWithIO(filePath);
}

std::optional<std::string> ReadText(const std::string& filePath) {
    const auto bytes = LoadFileOnAndroid(filePath);
    return bytes ? std::optional(DiroDA::ByteArrayConvertKit::byteArrayToString(*bytes)) : std::nullopt;
}

// The source is read in full before the old target goes, so a failed load leaves the target as it
// was.
bool CopyFile(const std::string& srcPath, const std::string& dstPath) {
    const auto bytes = LoadFileOnAndroid(srcPath);
    if (!bytes)
        return false;
    std::error_code error;
    // Removing a target that does not exist sets no error, so a first copy goes on; a folder with
    // content does set one and ends the copy.
    std::filesystem::remove(dstPath, error);
    if (error) {
        Log::Error("Del file({0}) faild. the reason is:{1}", dstPath, error.message());
        return false;
    }
    return WriteText(dstPath, *bytes);
}

} // namespace Hollowmere::Nivo::FileUtility
