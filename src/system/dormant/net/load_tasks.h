// Components that load a resource from an address over several frames and report through a callback, and helpers that
// turn the finished request into text or XML.
#pragma once

#include "engine/scene/routine.h"
#include "framework/foundation/vocabulary.h"
#include "system/dormant/net/web_request.h"

namespace pugi {
class xml_document;
}

namespace DiroDA {

class AsyncLoadBase : public Component {
public:
    // The request is good for the length of the call.
    std::function<void(const WebRequest&)> CompleteCallback;

    virtual bool IsLoaded() const { return true; }
    virtual bool IsException() const { return false; }
    virtual float Progress() const { return 0; }
    virtual void StartLoad(const std::string& /*url*/) {}

    bool IsDone() const { return mbIsDone; }
    const std::string& ErrorMsg() const { return errorMsg_; }

    // Empty for a request that failed.
    static std::string StringFromWwwOrHttp(const WebRequest& request);
    // UTF-8, or UTF-16 or UTF-32 behind its byte-order mark.
    static std::string GetTextWithoutBOM(std::string_view textBytes);
    // Null for an empty text; throws DataError for a malformed one.
    static std::shared_ptr<pugi::xml_document> OpenXmlDoc(const std::string& xmlContent, bool ignoreComments);

protected:
    std::string errorMsg_;
    bool mbIsDone = false;
};

// Never loads anything.
class HttpLoadTask : public AsyncLoadBase {
public:
    bool IsLoaded() const override { return Progress() >= 1; }
    bool IsWorking() const { return false; }
};

class WWWLoadTask : public AsyncLoadBase {
public:
    // Seconds without a first byte.
    static constexpr float MaxConnectionTimeOut = 5;

    // When set, a load that takes longer than that stops without a callback and waits for OnShowBoxOkCallback.
    bool IsEnableWaitingConfirm = false;
    float mWaitingConfirmTime = 5;

    // A failed load ends at progress 1 too: ask IsException.
    bool IsLoaded() const override { return mLoadingProgress >= 1; }
    bool IsException() const override { return mException; }
    float Progress() const override { return mLoadingProgress; }
    void StartLoad(const std::string& url) override;

    void OnShowBoxOkCallback();
    void OnShowBoxCancelCallback();

private:
    engine::Routine AsynCheck();
    void Trace(std::string_view moment) const;
    void Fail(const WebRequest& request, std::string_view ending, std::string error);

    float mLoadingProgress = 0;
    bool mException = false;
    std::string mStrResCheckAddress;
};

} // namespace DiroDA
