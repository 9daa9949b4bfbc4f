#include "system/dormant/net/load_tasks.h"

#include "engine/core/text.h"

#include <pugixml.hpp>

namespace DiroDA {
namespace {

std::string FromUnits(std::string_view bytes, size_t unitSize, bool littleEndian) {
    std::u32string units(bytes.size() / unitSize, 0);
    for (size_t i = 0; i < units.size() * unitSize; ++i) {
        const size_t place = littleEndian ? i % unitSize : unitSize - 1 - i % unitSize;
        units[i / unitSize] |= char32_t{static_cast<uint8_t>(bytes[i])} << (8 * place);
    }
    if (unitSize == sizeof(char16_t))
        return engine::FromUtf16(std::u16string(units.begin(), units.end()));
    std::string text;
    for (const char32_t character : units)
        engine::AppendCharacter(text, character <= 0x10FFFF ? character : 0xFFFD);
    return text;
}

} // namespace

std::string AsyncLoadBase::StringFromWwwOrHttp(const WebRequest& request) {
    return request.Error().empty() ? GetTextWithoutBOM(request.Body()) : "";
}

std::string AsyncLoadBase::GetTextWithoutBOM(std::string_view textBytes) {
    using namespace std::string_view_literals;
    // A mark is as long as a unit. The mark of UTF-32 may begin with that of UTF-16, so it is tried first.
    for (const auto& [mark, littleEndian] : {std::pair("\xFF\xFE\0\0"sv, true), std::pair("\0\0\xFE\xFF"sv, false),
                                             std::pair("\xFF\xFE"sv, true), std::pair("\xFE\xFF"sv, false)})
        if (textBytes.starts_with(mark))
            return FromUnits(textBytes.substr(mark.size()), mark.size(), littleEndian);
    return std::string(engine::WithoutByteOrderMark(textBytes));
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
