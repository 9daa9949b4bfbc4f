// Limits of the integer widths, and the texts by which an XML declaration is recognised.
#pragma once

#include <cstdint>
#include <string_view>

namespace DiroDA {

// The limits carry the exact width of their type, so MAX_UINT8 is a std::uint8_t and takes part in
// arithmetic as an int. The signed ranges are not symmetric: MIN_INT8 is -128 and MAX_INT8 is 127,
// so the negated minimum does not fit the same type.
struct ViConstValueDefine {
    static constexpr std::int8_t MAX_INT8 = INT8_MAX;
    static constexpr std::int8_t MIN_INT8 = INT8_MIN;
    static constexpr std::uint8_t MAX_UINT8 = UINT8_MAX;
    static constexpr std::int16_t MAX_INT16 = INT16_MAX;
    static constexpr std::int16_t MIN_INT16 = INT16_MIN;
    static constexpr std::uint16_t MAX_UINT16 = UINT16_MAX;
    static constexpr std::int32_t MAX_INT32 = INT32_MAX;
    static constexpr std::int32_t MIN_INT32 = INT32_MIN;
    static constexpr std::uint32_t MAX_UINT32 = UINT32_MAX;
    static constexpr std::int64_t MAX_INT64 = INT64_MAX;
    static constexpr std::int64_t MIN_INT64 = INT64_MIN;
    static constexpr std::uint64_t MAX_UINT64 = UINT64_MAX;

    static constexpr int DEFAULT_ENUM_HP = 4;
    static constexpr int DEFAULT_ENUM_ATTACK = 20;
    static constexpr int DEFAULT_ENUM_DEFENCE = 29;

    static constexpr std::string_view XmlHeader = R"(<?xml version="1.0" encoding="utf-8"?>)";
    // The three keys are pieces of XmlHeader that stop before the quoted values, so a declaration
    // with another version or encoding still contains them.
    static constexpr std::string_view XmlHeaderKey1 = "<?xml";
    static constexpr std::string_view XmlHeaderKey2 = "version=";
    static constexpr std::string_view XmlHeaderKey3 = "encoding=";
};

} // namespace DiroDA
