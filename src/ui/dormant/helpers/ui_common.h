// Fits texts to a width without a font, and reads and writes a few date forms. Characters are UTF-16 units; one below
// 256 is half the font size wide and any other the whole of it.
#pragma once

#include "engine/device/date_time.h"
#include "ui/nodes/item_proxy.h"

namespace DiroDA {

struct UICommon {
    static constexpr auto FetchUiItemProxy = UiItemProxy::FetchUiItemProxy;
    static constexpr auto VerifyUiItemAsset = UiItemProxy::VerifyUiItemAsset;
    static constexpr auto LoadUiItemGo = UiItemProxy::LoadUiItemGo;
    static constexpr auto FetchUiItemGoFromPool = UiItemProxy::FetchUiItemGoFromPool;
    static constexpr auto RefundUiItemGoToPool = UiItemProxy::RefundUiItemGoToPool;

    // These two count a character above 128 twice.
    static int GetStrLength(std::string_view text);
    static std::string StringCutOverFlow(std::string_view text, int length);
    static bool IsChineseOrNumberOrWord(std::string_view text);

    // "20270104=10:00:00" and 20270104. What does not parse gives the default time.
    static engine::DateTime GetTimeByStr(std::string_view text);
    static engine::DateTime GetTimeByInt(int value);
    // "1970/1/1/", in UTC.
    static std::string GetYMDByTimeStamp(int64_t seconds);

    static float getCharLength(char16_t character) { return character < 256 ? 1 : 2; }
    static float getStringCharLength(std::string_view text);

    // Room for "..." is always kept. `nextchar` gets the last character that was looked at.
    static std::string EllipsisString(std::string_view text, float fontSize, float textWidth,
                                      char16_t* nextchar = nullptr);
    static std::string EllipsisStringFront(std::string_view text, float fontSize, float textWidth,
                                           char16_t* nextchar = nullptr);
    // Underlines the keywords and cuts the content round them to the width.
    static std::string ShowKeyWordsCenter(std::string_view content, std::string_view keywords, float totalWidth,
                                          float fontSize);
};

} // namespace DiroDA
