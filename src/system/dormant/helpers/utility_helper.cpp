#include "system/dormant/helpers/utility_helper.h"

#include <charconv>

#include "engine/core/format.h"
#include "engine/core/text.h"

namespace DiroDA {

std::string UtilityHelper::ArrayToString(std::span<const int> values, bool bIngoreZero) {
    std::vector<std::string> pieces;
    for (const int value : values)
        if (!bIngoreZero || value > 0)
            pieces.push_back(engine::ToText(value));
    return engine::Join(pieces, "|");
}

std::vector<int> UtilityHelper::StringToArray(std::string_view text) {
    std::vector<int> values;
    for (const std::string& piece : engine::Split(text, '|')) {
        std::string_view digits = engine::Trim(piece);
        if (digits.starts_with('+') && !digits.starts_with("+-"))
            digits.remove_prefix(1);
        int value = 0;
        const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), value);
        if (error == std::errc() && end == digits.data() + digits.size())
            values.push_back(value);
    }
    return values;
}

std::string UtilityHelper::S2IntToString(const S2Int& pair, bool bIngoreZero) {
    const bool leftOut = bIngoreZero && (pair.ID <= 0 || pair.Num <= 0);
    return leftOut ? std::string() : engine::Format("{0}={1}", pair.ID, pair.Num);
}

std::string UtilityHelper::S2IntToString(std::span<const S2Int> pairs, bool bIngoreZero) {
    std::vector<std::string> pieces;
    for (const S2Int& pair : pairs)
        if (std::string piece = S2IntToString(pair, bIngoreZero); !piece.empty())
            pieces.push_back(std::move(piece));
    return engine::Join(pieces, "|");
}

} // namespace DiroDA
