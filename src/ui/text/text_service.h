// The texts of the interface by key, and the short forms of numbers, percentages and times. A key without a text shows
// as *key* and is logged each time it is asked for.
#pragma once

#include "data/rows/number_text.h"
#include "framework/foundation/vocabulary.h"

namespace DiroDA {

class UiTokenTextSvr {
public:
    static void ReqBootUpUiKeySvr() { ReqLoadUiKetTextContent("TW"); }
    static void ReqLoadUiKetTextContent(const std::string& regionSuffix);
    // Builds the dictionary anew from the table's rows.
    static void ReadyUiKeyTextRepo();
    static void Erase();

    static bool HasTextKey(int32_t key);
    static std::string ImpTryGetTokenText(int32_t key);
    // Joins the arguments: an int32_t is a key and a string stands for itself, so pass a number to show as a string.
    static std::string TryGenText(std::span<const Arg> args);
    static std::string TryGenText(std::initializer_list<Arg> args) { return TryGenText(std::span(args)); }

    template <class Number>
    static std::string GenNumberText(Number value) {
        return DiroDA::GenNumberText(value);
    }
    // The value is a percentage already: 12.5 gives "12.5%".
    static std::string GenPercentText(float value);

    struct TimeText {
        std::string hours;
        std::string minutes;
        std::string seconds;
    };
    // Two digits each, and more for the hours when needed.
    static TimeText GenTimeText(int64_t seconds);
    static TimeText GenTimeText(float seconds) { return GenTimeText(SaturatingCast<int64_t>(seconds)); }
};

} // namespace DiroDA
