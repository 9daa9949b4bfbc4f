// What the two generations of the store-channel layer share: the records that they pass to a channel, and the names
// that stand where no channel gives its own.
#pragma once

#include <compare>
#include <cstdint>
#include <string>
#include <string_view>

namespace DiroDA {

struct ChannelDefaults {
    static constexpr const char* SdkName = "nivo";
    static constexpr const char* UserName = "player";
    static constexpr const char* ApplicationIdentifier = "nivo.game";
    static constexpr const char* MainActivityClassName = "nivo.game.MainActivity";
    static constexpr const char* UtilityClassName = "nivo.game.CommonUtility";
    static constexpr int LoginTypeLoginIn = 2;
    static constexpr int NetworkTypeUnknown = 0;
};

struct ChannelRole {
    std::string role_id;
    std::string role_name;
    std::string role_level;
    std::string zone_id;
    std::string zone_name;
    std::int64_t create_role_time = 0;
};

struct ChannelOrder {
    int money_amount = 0;
    std::string product_name;
    std::string product_id;
    std::string callback_url;
    std::string app_order_id;
};

struct VersionPair {
    int VerMain = 0;
    int VerMinor = 0;

    // Reads the first two parts of "3.7.9"; a missing one is 0. Throws for one that is no integer.
    static VersionPair ConvertFromString(std::string_view strBundleVersion);
    std::string ToString() const;

    auto operator<=>(const VersionPair&) const = default;
    bool IsNewerThan(VersionPair otherPair) const { return *this > otherPair; }
    bool IsNewerOrEqual(VersionPair otherPair) const { return *this >= otherPair; }
};

} // namespace DiroDA
