// The studio's account and payment SDK: initialisation, login, role data and payment. The game does not use it. Its
// client key and address are the settings `studio_client_key` and `studio_api_url`; they and the token are never
// logged.
#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>

namespace DiroDA {

class WendlowSDKManager {
public:
    static constexpr int NotInitialisedResult = -10000;
    static constexpr int NoResult = -2;

    struct Role {
        std::string roleID;
        std::string roleLevel;
        std::string roleName;
        std::string serverID;
        std::string serverName;
        std::string zoneID;
        std::string zoneName;
    };
    struct Order {
        std::string pID;
        std::string pName;
        std::string pRemark;
        double money = 0;
        std::string channelID;
        std::string nID;
        std::string serverID;
        std::string zoneID;
        std::string roleID;
        std::string currencyType;
    };

    // True from the request on, whatever the answer.
    static bool IsInit();
    // From the last successful login; 0 and nothing after a logout.
    static std::int64_t NID();
    static const std::optional<std::string>& Token();

    // The language is not sent; that takes `InitLanguage`.
    static void Init(int language, std::function<void()> callBack);
    static void InitLanguage(int language);
    // The result is the SDK's, 0 for success, or one of the two above.
    static void Login(std::function<void(int result)> callBack);
    static void SubmitData(int dataType, const Role& role);
    static void LogOut();
    static void Pay(const Order& order);
};

} // namespace DiroDA
