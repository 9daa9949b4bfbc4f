#include "system/dormant/net/load_tasks.h"

#include "engine/core/text.h"

#include <pugixml.hpp>

namespace DiroDA {

std::string AsyncLoadBase::StringFromWwwOrHttp(const WebRequest& request) {
    return request.Error().empty() ? GetTextWithoutBOM(request.Body()) : "";
}

std::string AsyncLoadBase::GetTextWithoutBOM(std::string_view textBytes) {
    const bool littleEndian = textBytes.starts_with("\xFF\xFE");
    if (!littleEndian && !textBytes.starts_with("\xFE\xFF"))
        return std::string(engine::WithoutByteOrderMark(textBytes));
    std::u16string units;
    for (size_t i = 2; i + 1 < textBytes.size(); i += 2) {
        const auto first = static_cast<uint8_t>(textBytes[i]);
        const auto second = static_cast<uint8_t>(textBytes[i + 1]);
        units += static_cast<char16_t>(littleEndian ? second << 8 | first : first << 8 | second);
    }
    return engine::FromUtf16(units);
}

std::shared_ptr<pugi::xml_document> AsyncLoadBase::OpenXmlDoc(const std::string& xmlContent, bool ignoreComments) {
    if (xmlContent.empty())
        return nullptr;
    const auto document = std::make_shared<pugi::xml_document>();
    const auto result =
        document->load_string(xmlContent.c_str(), pugi::parse_default | (ignoreComments ? 0 : pugi::parse_comments));
    if (!result)
        throw engine::DataError(result.description());
    return document;
}

void WWWLoadTask::StartLoad(const std::string& url) {
    mStrResCheckAddress = url;
    mException = mbIsDone = false;
    errorMsg_.clear();
    mLoadingProgress = 0;
    // A load that is still under way would end in this one's name.
    StopAllRoutines(*this);
    StartRoutine(*this, AsynCheck());
}

void WWWLoadTask::OnShowBoxOkCallback() {
    StartRoutine(*this, AsynCheck());
    Log::Info("WWWLoadTask,OnShowBoxOkCallback");
}

void WWWLoadTask::OnShowBoxCancelCallback() {
    Log::Info("WWWLoadTask,OnShowBoxCancelCallback");
    Log::Info("WWWLoadTask,OnShowBoxCancelCallback");
}

void WWWLoadTask::Trace(std::string_view moment) const {
    Log::Info("AsynCheck,mStrResCheckAddress:{0} {1}:{2}", mStrResCheckAddress, moment, Time::RealSinceStartup());
}

void WWWLoadTask::Fail(const WebRequest& request, std::string_view ending, std::string error) {
    errorMsg_ = std::move(error);
    Log::Info("AsynCheck,{0},_errorMsg:{1}", ending, errorMsg_);
    mLoadingProgress = 1;
    mException = mbIsDone = true;
    if (const auto callback = CompleteCallback)
        callback(request);
}

engine::Routine WWWLoadTask::AsynCheck() {
    const float start = Time::RealSinceStartup();
    Trace("begin");
    WebRequest request(mStrResCheckAddress);
    Trace("end");

    while (!request.Poll()) {
        mLoadingProgress = request.Progress();
        const float waited = Time::RealSinceStartup() - start;
        if (IsEnableWaitingConfirm) {
            Log::Info("tmpValue:{0} mWaitingConfirmTime:{1}", waited, mWaitingConfirmTime);
            if (waited > mWaitingConfirmTime) {
                Log::Info("AsynCheck,is_pop_confirm == true");
                co_return;
            }
        } else if (waited > MaxConnectionTimeOut && mLoadingProgress == 0) {
            co_return Fail(request, "OnWwwTimeOut", "连接超时");
        }
        co_yield engine::NextFrame();
    }
    if (!request.Error().empty())
        co_return Fail(request, "OnWwwError", request.Error());

    // The flags are set first, so that the callback may start the next load.
    mLoadingProgress = 1;
    mbIsDone = true;
    Trace("end2");
    if (const auto callback = CompleteCallback)
        callback(request);
}

} // namespace DiroDA
