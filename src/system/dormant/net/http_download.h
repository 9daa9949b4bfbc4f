// Downloads a file on a thread of its own into a temporary file, which a later download continues, and gives it its
// name when it is complete.
#pragma once

#include "engine/core/records/enum_names.h"

#include <atomic>
#include <filesystem>
#include <functional>
#include <mutex>
#include <thread>

namespace DiroDA {

ENGINE_ENUM(DownLoadStatus, int32_t, Unknown, OK, Timeout, Disconnected, NotFound, ConnectFailure, Exception);

class HttpDownLoad {
public:
    ~HttpDownLoad() { Dispose(); }

    // In percent.
    std::atomic<float> progress = 0;
    std::atomic<DownLoadStatus> status = DownLoadStatus::Unknown;

    // Fetches url + saveName, after stopping an earlier download. The callback runs on the download's thread, and only
    // for a whole file; any other ending sets the status to Exception. The name cannot lead out of the folder.
    void DownLoad(std::string url, std::filesystem::path savePath, std::string saveName,
                  std::function<void()> callBack);
    // Asks the download to stop.
    void Close() { isStop = true; }
    // Also waits for its thread.
    void Dispose();

    // The percent that is on disk; 0 when that cannot be told.
    float GetCurrentProgress(const std::string& url, const std::filesystem::path& savePath,
                             const std::string& saveName);
    // The length on the server, or -1.
    int64_t GetLength(const std::string& url);
    // What made the last failed GetLength fail; null before there was one.
    std::exception_ptr LastException() const;
    void SetStatus(DownLoadStatus newStatus);

private:
    // Gives up, with -1, as soon as `stop` is set.
    int64_t AskLength(const std::string& url, const std::atomic<bool>& stop);
    bool Fetch(const std::string& address, const std::filesystem::path& file);

    std::atomic<bool> isStop = false;
    std::thread mThread;
    mutable std::mutex lastExceptionMutex_;
    std::exception_ptr lastException_;
};

} // namespace DiroDA
