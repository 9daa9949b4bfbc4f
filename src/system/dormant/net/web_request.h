// One HTTP request that is driven by polling, so that a routine or a thread can watch it and give it up at any time.
// It never goes through a proxy. The game itself makes none, and so does not load the HTTP library.
#pragma once

#include <chrono>
#include <cstdint>
#include <functional>
#include <memory>
#include <string>

namespace DiroDA {

class WebRequest {
public:
    struct Options {
        bool headOnly = false;
        // Above 0 only the rest is asked for; see IsPartial.
        int64_t firstByte = 0;
        // Takes the body block by block, in place of Body(). An exception from it ends the request and leaves Poll.
        std::function<void(const WebRequest&, std::string_view block)> onBlock;
    };

    WebRequest(const std::string& url, Options options);
    explicit WebRequest(const std::string& url);
    ~WebRequest();

    // Does the work that is due, waiting at most that long for some. Tells whether the request has ended.
    bool Poll(std::chrono::milliseconds patience = {});

    // Empty unless it has failed.
    const std::string& Error() const { return error_; }
    const std::string& Body() const { return body_; }
    // -1 when unknown.
    int64_t ContentLength() const;
    // From 0 to 1. Without a known length it is 0 until the first byte and one half after it.
    float Progress() const;
    // Whether the server honoured the range.
    bool IsPartial() const;

private:
    struct Transfer;

    static size_t Receive(char* data, size_t size, size_t count, void* request);

    std::unique_ptr<Transfer> transfer_;
    Options options_;
    std::string body_;
    std::string error_;
    std::exception_ptr failure_;
    int64_t received_ = 0;
    bool done_ = false;
};

} // namespace DiroDA
