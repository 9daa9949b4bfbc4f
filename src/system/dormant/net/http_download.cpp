#include "system/dormant/net/http_download.h"

#include "engine/core/guard.h"
#include "system/dormant/net/web_request.h"

#include <fstream>

namespace DiroDA {

namespace fs = std::filesystem;
using engine::Guard;
using engine::Log;

namespace {

constexpr std::chrono::milliseconds PollPatience{20};
constexpr std::chrono::seconds LengthTimeOut{5};

fs::path FileIn(const fs::path& folder, const fs::path& name) {
    if (name.empty() || name.is_absolute() || std::ranges::count(name, fs::path("..")) != 0)
        throw std::invalid_argument("not the name of a file inside the folder: " + name.string());
    return folder / name;
}

fs::path TemporaryOf(fs::path file) {
    return file.concat(".tmp");
}

int64_t LengthOnDisk(const fs::path& file) {
    return fs::exists(file) ? static_cast<int64_t>(fs::file_size(file)) : 0;
}

float Percent(int64_t part, int64_t total) {
    return total < 1 ? 0 : static_cast<float>(part) / static_cast<float>(total) * 100;
}

} // namespace

void HttpDownLoad::DownLoad(std::string url, fs::path savePath, std::string saveName, std::function<void()> callBack) {
    Dispose();
    isStop = false;
    progress = 0;
    status = DownLoadStatus::Unknown;
    mThread = std::thread([=, this] {
        bool whole = false;
        Guard([&] { whole = Fetch(url + saveName, FileIn(savePath, saveName)); });
        if (!whole)
            status = DownLoadStatus::Exception;
        else if (callBack)
            Guard(callBack);
    });
}

void HttpDownLoad::Dispose() {
    if (!mThread.joinable())
        return;
    Close();
    if (mThread.get_id() == std::this_thread::get_id()) // from the callback, which is the thread's last act
        mThread.detach();
    else
        mThread.join();
}

bool HttpDownLoad::Fetch(const std::string& address, const fs::path& file) {
    const fs::path temporary = TemporaryOf(file);
    fs::create_directories(file.parent_path());
    std::ofstream out;
    out.exceptions(std::ios::failbit | std::ios::badbit);
    out.open(temporary, std::ios::binary | std::ios::app);

    const int64_t total = AskLength(address, isStop);
    if (total < 1)
        return false;
    int64_t current = LengthOnDisk(temporary);
    Log::Info("{0}/{1}", current, total);
    const auto startOver = [&] {
        fs::resize_file(temporary, 0);
        current = 0;
    };
    if (current > total)
        startOver();

    if (current < total) {
        bool first = true;
        const auto write = [&](const WebRequest& reply, std::string_view block) {
            if (isStop)
                return;
            if (std::exchange(first, false) && !reply.IsPartial())
                startOver();
            out.write(block.data(), std::ssize(block)).flush();
            current += std::ssize(block);
            progress = Percent(current, total);
        };
        WebRequest request(address, {.firstByte = current, .onBlock = write});
        while (!isStop && !request.Poll(PollPatience)) {
        }
        if (!request.Error().empty())
            throw std::runtime_error(request.Error());
    }
    out.close();
    if (current != total)
        return false;
    fs::rename(temporary, file);
    progress = 100;
    return true;
}

int64_t HttpDownLoad::GetLength(const std::string& url) {
    return AskLength(url, false);
}

int64_t HttpDownLoad::AskLength(const std::string& url, const std::atomic<bool>& stop) {
    Log::Info("Create web request: {0}", url);
    const auto deadline = std::chrono::steady_clock::now() + LengthTimeOut;
    int64_t length = -1;
    const auto ask = [&] {
        WebRequest request(url, {.headOnly = true});
        while (!request.Poll(PollPatience)) {
            if (stop)
                return;
            if (std::chrono::steady_clock::now() > deadline)
                throw std::runtime_error("timed out");
        }
        if (!request.Error().empty())
            throw std::runtime_error(request.Error());
        length = request.ContentLength();
    };
    const auto keepFailure = [&](const std::exception&) {
        Log::Info("Web request has thrown: {0}", url);
        const std::scoped_lock lock(lastExceptionMutex_);
        lastException_ = std::current_exception();
    };
    if (!Guard(ask, keepFailure))
        SetStatus(DownLoadStatus::Exception);
    return length;
}

std::exception_ptr HttpDownLoad::LastException() const {
    const std::scoped_lock lock(lastExceptionMutex_);
    return lastException_;
}

float HttpDownLoad::GetCurrentProgress(const std::string& url, const fs::path& savePath, const std::string& saveName) {
    float percent = 0;
    Guard([&] {
        const fs::path file = FileIn(savePath, saveName);
        if (fs::exists(file)) {
            Log::Info("文件存在！");
            percent = 100;
            return;
        }
        const int64_t current = LengthOnDisk(TemporaryOf(file));
        const int64_t total = GetLength(url + saveName);
        percent = Percent(current, total);
        Log::Info("进度：{0}/{1} = {2}", current, total, percent);
    });
    return percent;
}

void HttpDownLoad::SetStatus(DownLoadStatus newStatus) {
    Log::Info("DownLoadStatus : {0}", newStatus);
    status = newStatus;
}

} // namespace DiroDA
