/*
 * Builds the requests to the account SDK and keeps one account for the whole process, filled and
 * emptied by the replies. Requests go through `Send`, which adds the URI prefix and writes the
 * JSON; only `LogOut` calls the router directly. `Init` has to come before `Login`, which
 * otherwise answers at once without sending anything; the other requests do not check. A
 * successful login reply stores the id and token that `NID` and `Token` return, and a logout reply
 * clears them.
 */
#include "publisher/dormant/studio/studio_sdk_manager.h"

#include "engine/core/records/value.h"
#include "engine/device/settings.h"
#include "publisher/dormant/studio/studio_router.h"

namespace DiroDA {
namespace {

using engine::Value;

constexpr const char* ClientID = "0499";

struct Account {
    bool isInit = false;
    std::int64_t nid = 0;
    std::optional<std::string> token;
};

Account& CurrentAccount() {
    static Account account;
    return account;
}

void Send(const std::string& path, const Value::Map& parameters, WendlowReplyAction action, bool isGlobal = true) {
    // A request without parameters sends an empty text, not an empty JSON object.
    const std::string json = parameters.empty() ? "" : engine::WriteJson(parameters);
    WendlowSDKInterface::Instance().WendlowRouter("wendlowsdk://api/" + path, json, std::move(action), isGlobal);
}

// Null unless it is a whole number.
const Value* FindNumber(const Value& reply, std::string_view key) {
    const Value* value = reply.Find(key);
    return value && value->IsInteger() ? value : nullptr;
}

int ResultOf(const Value& reply) {
    const Value* result = FindNumber(reply, "ret");
    // Saturation keeps a large code from turning into success: 65536 cut to 16 bits would be 0,
    // but here it becomes 32767. A missing or non-integer `ret` gives `NoResult`.
    return result ? SaturatingCast<std::int16_t>(result->Integer()) : WendlowSDKManager::NoResult;
}

// Null for a text that is no JSON: the reader's message would quote it, token and all.
Value ParseQuietly(const std::string& content) {
    try {
        return engine::ParseJson(content);
    } catch (const engine::DataError&) {
        return {};
    }
}

int TakeLoginReply(const std::string& content) {
    const Value reply = ParseQuietly(content);
    // The token is blanked in a copy, because `reply` still has to supply the real one below. It
    // is blanked only if present, so the log still shows whether a token came.
    Value shown = reply;
    if (shown.Find("token"))
        shown.Set("token", "");
    Log::Info("Login Call Back，the param  see under line");
    Log::Info(engine::WriteJson(shown));

    const int result = ResultOf(reply);
    // A failed login leaves the account of an earlier one untouched.
    if (result != 0)
        return result;
    const Value* nid = FindNumber(reply, "nid");
    const Value* token = reply.Find("token");
    // Both fields are checked before either is stored, so the account never mixes a new id with an
    // old token. A reply with `ret` 0 but no token therefore counts as `NoResult`.
    if (!nid || !token)
        return WendlowSDKManager::NoResult;
    CurrentAccount().nid = nid->Integer();
    CurrentAccount().token = token->ToString();
    return result;
}

} // namespace

bool WendlowSDKManager::IsInit() {
    return CurrentAccount().isInit;
}

std::int64_t WendlowSDKManager::NID() {
    return CurrentAccount().nid;
}

const std::optional<std::string>& WendlowSDKManager::Token() {
    return CurrentAccount().token;
}

void WendlowSDKManager::Init(int /*language*/, std::function<void()> callBack) {
    // Set before sending, so `Login` is accepted without waiting for the reply.
    CurrentAccount().isInit = true;
    const Value::Map parameters{{"clientId", ClientID},
                                {"clientKey", engine::Settings::Text("studio_client_key")},
                                {"apiUrl", engine::Settings::Text("studio_api_url")}};
    const auto onReply = [callBack = std::move(callBack)](const std::string& content) {
        Log::Info("Init Call Back，the param  see under line");
        Log::Info(content);
        if (ResultOf(ParseQuietly(content)) == 0)
            Log::Info("Begin Init Language0");
        // Runs for every reply, even one that reports an error or cannot be parsed, so being
        // called does not mean that initialisation succeeded.
        if (callBack)
            callBack();
    };
    // Not global, unlike the other requests: the router drops the callback at the first reply, so
    // `callBack` runs at most once for each `Init`.
    Send("game/init", parameters, onReply, false);
}

void WendlowSDKManager::InitLanguage(int language) {
    Send("game/language", {{"languageType", language}}, [](const std::string& content) {
        Log::Info("Init Language Call Back，the param  see under line");
        Log::Info(content);
    });
}

void WendlowSDKManager::Login(std::function<void(int)> callBack) {
    Log::Info("开始登陆。。。。。。。。");
    if (!callBack)
        callBack = [](int) {};
    if (!IsInit()) {
        // This answer comes before `Login` returns, while a real result comes with the reply;
        // callers must cope with both.
        callBack(NotInitialisedResult);
        return Log::Info("WendlowSDKError:SDK not init!!");
    }
    Send("account/login", {}, [callBack](const std::string& content) { callBack(TakeLoginReply(content)); });
}

void WendlowSDKManager::SubmitData(int dataType, const Role& role) {
    Log::Info("开始上报，Type:{0},roleId:{1},roleLevel：{2},roleName{3}", dataType, role.roleID, role.roleLevel,
              role.roleName);
    const Value::Map parameters{{"dataType", dataType},        {"roleId", role.roleID},
                                {"roleLevel", role.roleLevel}, {"roleName", role.roleName},
                                {"serverId", role.serverID},   {"serverName", role.serverName},
                                {"zoneId", role.zoneID},       {"zoneName", role.zoneName}};
    // The reply's content is not read, so this line shows only that an answer came.
    Send("account/submitdata", parameters, [](const std::string&) { Log::Info("上报成功！！！"); });
}

void WendlowSDKManager::LogOut() {
    Log::Info("LogOut");
    const auto onReply = [](const std::string&) {
        // Cleared when the reply arrives, not when logout is requested; until then `NID` and
        // `Token` still give the old account.
        CurrentAccount().token.reset();
        CurrentAccount().nid = 0;
    };
    WendlowSDKInterface::Instance().WendlowRouter("", "", onReply, true);
}

void WendlowSDKManager::Pay(const Order& order) {
    const Value::Map parameters{
        {"productId", order.pID},        {"productName", order.pName}, {"productDesc", order.pRemark},
        {"money", order.money},          {"openId", order.nID},        {"roleId", order.roleID},
        {"zoneId", order.zoneID},        {"serverId", order.serverID}, {"channelProductId", order.channelID},
        {"currency", order.currencyType}};
    // The empty lambda still counts as a registered callback, so the router does not log the reply
    // as unclaimed. The outcome of the payment is not passed on.
    Send("pay/buy", parameters, [](const std::string&) {});
}

} // namespace DiroDA
