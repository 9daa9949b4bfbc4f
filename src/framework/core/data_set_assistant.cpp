/*
 * Turns text into whole numbers with one template for both widths, giving 0 for whatever does not
 * parse completely.
 */
#include "framework/core/data_set_assistant.h"

#include "engine/core/text.h"

#include <charconv>

namespace DiroDA {
namespace {

template <class Int>
Int ParseOrZero(std::string_view input) {
    input = engine::Trim(input);
    // std::from_chars accepts no plus sign. "+-5" keeps its plus and so fails instead of giving
    // -5.
    if (input.starts_with('+') && !input.starts_with("+-"))
        input.remove_prefix(1);
    Int value = 0;
    const char* const end = input.data() + input.size();
    // A number out of range is read to its end but leaves `value` at 0.
    return std::from_chars(input.data(), end, value).ptr == end ? value : 0;
}

} // namespace

std::int32_t DataSetAssistantBasal::TryParseToInt32(std::string_view input) {
    return ParseOrZero<std::int32_t>(input);
}

std::int64_t DataSetAssistantBasal::TryParseToInt64(std::string_view input) {
    return ParseOrZero<std::int64_t>(input);
}

} // namespace DiroDA
