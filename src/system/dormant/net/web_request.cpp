#include "system/dormant/net/web_request.h"

#include <curl/curl.h>

namespace DiroDA {

struct WebRequest::Transfer {
    CURLM* driver = curl_multi_init();
    CURL* request = curl_easy_init();
    curl_slist* headers = curl_slist_append(nullptr, "Content-Type: application/x-www-form-urlencoded");

    ~Transfer() {
        curl_multi_remove_handle(driver, request);
        curl_easy_cleanup(request);
        curl_multi_cleanup(driver);
        curl_slist_free_all(headers);
    }
};

WebRequest::WebRequest(const std::string& url) : WebRequest(url, {}) {}

WebRequest::WebRequest(const std::string& url, Options options)
    : transfer_(std::make_unique<Transfer>()), options_(std::move(options)) {
    CURL* request = transfer_->request;
    curl_easy_setopt(request, CURLOPT_URL, url.c_str());
    curl_easy_setopt(request, CURLOPT_PROXY, "");
    curl_easy_setopt(request, CURLOPT_HTTPHEADER, transfer_->headers);
    curl_easy_setopt(request, CURLOPT_FAILONERROR, 1L);
    curl_easy_setopt(request, CURLOPT_FOLLOWLOCATION, 1L);
    curl_easy_setopt(request, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(request, CURLOPT_NOBODY, long{options_.headOnly});
    curl_easy_setopt(request, CURLOPT_WRITEFUNCTION, Receive);
    curl_easy_setopt(request, CURLOPT_WRITEDATA, this);
    if (options_.firstByte > 0)
        curl_easy_setopt(request, CURLOPT_RANGE, (std::to_string(options_.firstByte) + "-").c_str());
    curl_multi_add_handle(transfer_->driver, request);
}

WebRequest::~WebRequest() = default;

// No exception may pass through the library, so one is kept for Poll.
size_t WebRequest::Receive(char* data, size_t size, size_t count, void* request) {
    WebRequest& self = *static_cast<WebRequest*>(request);
    const std::string_view block(data, size * count);
    try {
        if (self.options_.onBlock)
            self.options_.onBlock(self, block);
        else
            self.body_ += block;
    } catch (...) {
        self.failure_ = std::current_exception();
        return 0;
    }
    self.received_ += std::ssize(block);
    return block.size();
}

bool WebRequest::Poll(std::chrono::milliseconds patience) {
    if (done_)
        return true;
    int count = 0;
    curl_multi_poll(transfer_->driver, nullptr, 0, static_cast<int>(patience.count()), nullptr);
    curl_multi_perform(transfer_->driver, &count);
    if (const CURLMsg* ending = curl_multi_info_read(transfer_->driver, &count)) {
        done_ = true;
        if (ending->data.result != CURLE_OK)
            error_ = curl_easy_strerror(ending->data.result);
    }
    if (failure_)
        std::rethrow_exception(std::exchange(failure_, nullptr));
    return done_;
}

int64_t WebRequest::ContentLength() const {
    curl_off_t length = -1;
    curl_easy_getinfo(transfer_->request, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &length);
    return length;
}

float WebRequest::Progress() const {
    if (received_ == 0)
        return 0;
    return ContentLength() > 0 ? static_cast<float>(received_) / static_cast<float>(ContentLength()) : 0.5f;
}

bool WebRequest::IsPartial() const {
    constexpr long PartialContent = 206;
    long status = 0;
    curl_easy_getinfo(transfer_->request, CURLINFO_RESPONSE_CODE, &status);
    return status == PartialContent;
}

} // namespace DiroDA
