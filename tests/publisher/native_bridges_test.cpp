/*
 * Pins down what the channel code sends to the native side and how it takes the replies. In the
 * fixture's tests a recording bridge stands in for the native side and turns each call into one
 * line, the method and its arguments joined by bars, so an expected line fixes the order and the
 * format of the arguments at once. Replies go the other way: a test hands JSON to
 * WendlowSDKCallback, which finds the listener by its url. The tests without the fixture cover
 * calls with no native side, the channel component held by SdkManagerNew, the stored pay states
 * and the comparison of app versions.
 */
#include "engine/core/text.h"
#include "engine/device/store/key_value_store.h"
#include "engine/scene/scene_object.h"
#include "player/dormant/backend/platform_service.h"
#include "publisher/dormant/channels/sdk_manager.h"
#include "publisher/dormant/channels/sdk_manager_new.h"
#include "publisher/dormant/local_notification.h"
#include "publisher/dormant/studio/studio_router.h"
#include "publisher/dormant/studio/studio_sdk_manager.h"
#include "support/engine_test.h"

#include <gmock/gmock.h>

namespace DiroDA {
namespace {

using namespace support;
using engine::NativeBridge;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;

struct RecordingBridge : NativeBridge {
    // A static field reads as its own name, so an object fetched this way can be passed on without
    // a real one behind it.
    Arg GetStatic(const std::string&, const std::string& field) override { return field; }
    // Leaves the class name out of the line: SetLanguage with the argument Auto is kept as
    // "SetLanguage|Auto". The answer is whatever the test has put into result.
    Arg CallStatic(const std::string&, const std::string& method, const Args& args) override {
        std::vector<std::string> words{method};
        for (const Arg& arg : args)
            words.push_back(arg.ToString());
        calls.push_back(engine::Join(words, "|"));
        return result;
    }
    // Instance calls land in the same list, without their receiver, so the order among both kinds
    // of call is kept.
    Arg Call(const Arg&, const std::string& method, const Args& args) override { return CallStatic("", method, args); }

    std::vector<std::string> calls;
    Arg result;
};

class NativeBridges : public testing::Test {
protected:
    NativeBridges() { NativeBridge::Replace(bridge); }

    // The content is JSON text inside a JSON envelope, so it is read in a second step, and a
    // broken content can arrive in a sound envelope.
    static void Reply(const std::string& url, const std::string& content) {
        WendlowSDKCallback::GetInstance()->RouterResult(
            engine::WriteJson(engine::Value::Map{{"url", url}, {"content", content}}));
    }

    std::shared_ptr<RecordingBridge> bridge = std::make_shared<RecordingBridge>();
};

TEST_F(NativeBridges, TheStudioSdkLogsInWithoutLoggingTheToken) {
    const std::string login = "wendlowsdk://api/account/login";
    std::vector<int> results;
    const auto record = [&results](int result) { results.push_back(result); };
    // Before Init a login is answered at once with -10000 and sends nothing, so the bridge sees
    // just one login call.
    WendlowSDKManager::Login(record);
    WendlowSDKManager::Init(0, nullptr);
    WendlowSDKManager::Login(record);
    EXPECT_THAT(
        bridge->calls,
        ElementsAre(R"(wendlowRouter|wendlowsdk://api/game/init|{"clientId":"0499","clientKey":"","apiUrl":""})",
                    "wendlowRouter|" + login + "|"));
    // Its closing brace is left out, so it cannot be parsed: -2, like the next two, whose ret or
    // nid is not a number. A readable ret is passed on as it is, here 3 and then 0. One login
    // hears all five replies.
    Reply(login, R"({"token": "secret")");
    Reply(login, R"({"ret": "no number"})");
    Reply(login, R"({"ret": 0, "nid": "no number", "token": "secret"})");
    Reply(login, R"({"ret": 3})");
    // This nid is larger than 32 bits can hold, so a narrower type anywhere on the way would
    // change it.
    Reply(login, R"({"ret": 0, "nid": 5000000000, "token": "secret"})");
    EXPECT_THAT(results, ElementsAre(-10000, -2, -2, -2, 3, 0));
    EXPECT_EQ(WendlowSDKManager::NID(), 5'000'000'000);
    EXPECT_EQ(WendlowSDKManager::Token(), "secret");
    // The log must show the nid and must not show the token, not even from the replies that were
    // rejected.
    EXPECT_THAT(TakeMessages(), testing::AllOf(Contains(HasSubstr("5000000000")), Not(Contains(HasSubstr("secret")))));

    WendlowSDKManager::LogOut();
    Reply("", "");
    // Checked after both the call and the empty reply, so the test does not tell which of the two
    // clears the token.
    EXPECT_FALSE(WendlowSDKManager::Token());
}

TEST_F(NativeBridges, TheStudioSdkSendsRolesAndOrdersUnderItsOwnKeys) {
    WendlowSDKManager::InitLanguage(2);
    // The list has no keys of its own: position alone decides which value becomes roleId,
    // roleLevel, roleName and so on. Swapping two entries would send them under each other's key.
    WendlowSDKManager::SubmitData(1, {"role", "7", "Ann", "server", "North", "zone", "East"});
    // The order's fields do not keep their places in the JSON. The fifth one, channel, moves near
    // the end as channelProductId, and account goes out as openId.
    WendlowSDKManager::Pay({"gems", "Gems", "Ten", 1.5, "channel", "account", "server", "zone", "role", "EUR"});
    const std::string router = "wendlowRouter|wendlowsdk://api/";
    EXPECT_THAT(
        bridge->calls,
        ElementsAre(router + R"(game/language|{"languageType":2})",
                    router + R"(account/submitdata|{"dataType":1,"roleId":"role","roleLevel":"7","roleName":"Ann",)"
                             R"("serverId":"server","serverName":"North","zoneId":"zone","zoneName":"East"})",
                    router + R"(pay/buy|{"productId":"gems","productName":"Gems","productDesc":"Ten","money":1.5,)"
                             R"("openId":"account","roleId":"role","zoneId":"zone","serverId":"server",)"
                             R"("channelProductId":"channel","currency":"EUR"})"));
    // An order's reply has no listener, and that is no error.
    Reply("wendlowsdk://api/pay/buy", "{}");
}

TEST_F(NativeBridges, AReplyThatCannotBeRoutedIsOneErrorLine) {
    int replies = 0;
    WendlowSDKManager::Init(0, [&replies] { ++replies; });
    for (const char* broken : {"{", "[]", R"({"content": "{}"})", R"({"url": "wendlowsdk://api/game/init"})"}) {
        // Calls RouterResult directly, because Reply would wrap the text in a sound envelope. The
        // four texts are cut short, not an object, without a url and without a content.
        WendlowSDKCallback::GetInstance()->RouterResult(broken);
        EXPECT_EQ(TakeFailures().size(), 1u) << broken;
    }
    Reply("wendlowsdk://api/game/init", R"({"ret": 0})");
    // The first reply used up the Init callback, so this one finds no listener: the count stays 1
    // and an error is logged. A login listener, by contrast, goes on hearing replies.
    Reply("wendlowsdk://api/game/init", R"({"ret": 0})");
    EXPECT_EQ(replies, 1);
    EXPECT_EQ(TookFailure("Callback NOT EXIST"), 1);
}

TEST_F(NativeBridges, NotificationsPackTheirArgumentsInThePluginsOrder) {
    // The delay is cut to whole seconds before it becomes milliseconds: 90.9 gives 90000, not
    // 90900. The default colour is white without its alpha, 255 * 65536 + 255 * 256 + 255 =
    // 16777215.
    AndroidLocalNotification::SendNotification(1, engine::TimeSpan::FromSeconds(90.9), "T", "M");
    // Three million seconds make 3000000000 milliseconds, more than a signed 32-bit number holds.
    // The colour packs red, green and blue and drops alpha: 1 * 65536 + 2 * 256 + 3 = 66051.
    AndroidLocalNotification::SendRepeatingNotification(2, 3'000'000, 60, "T", "M",
                                                        {Color::FromBytes(1, 2, 3, 4), true, false, true, "big"});
    AndroidLocalNotification::CancelNotification(2);
    EXPECT_THAT(bridge->calls,
                ElementsAre("SetNotification|1|90000|T|M|M|1|1|1||notify_icon_small|16777215|0|nivo.game.MainActivity",
                            "SetRepeatingNotification|2|3000000000|T|M|M|60000|1|0|1|big|notify_icon_small|66051|"
                            "nivo.game.MainActivity",
                            "CancelNotification|2"));
}

TEST_F(NativeBridges, ThePlatformSdkIsSetUpBeforeItStarts) {
    PlatformSdkInitActuator::InitSdk();
    // ElementsAre also checks the order: both settings have to reach the SDK before Init does.
    EXPECT_THAT(bridge->calls, ElementsAre("SetLanguage|Auto", "EnablePlayDurationStatistics|True", "Init||||0"));
}

struct Channel : SdkMgrBase {
    void Init() override { mIsInitialized = true; }
    // Counts the login and sets the flag in one go; the comparison is true from the first login
    // on.
    void ExecLogin() override { mIsLogined = ++logins > 0; }
    void ExecLogout() override { HandleWhenLogoutSuccess(); }
    // Switched off, so that the test can see the facade hold back an event.
    bool IsEnableStats() const override { return false; }

    int logins = 0;
};

TEST_F(NativeBridges, TheChannelFacadeForwardsOnlyWhatFitsTheLoginState) {
    SDKManager& manager = SDKManager::Instance();
    EXPECT_FALSE(manager.OnLogin());
    EXPECT_FALSE(manager.Pay({}));
    // Without a channel the event goes straight to the bridge. The later "Muted" is stopped by the
    // channel's IsEnableStats and never shows up in calls.
    manager.StatsEvent("Start");

    const auto channel = SceneObject::Create("Channel")->AddComponent<Channel>();
    manager.mSdkMgrBase = channel;
    manager.StatsEvent("Muted");
    // The channel is not set up yet, so the wish is only remembered in IsNeedAutoLogin and no
    // login runs.
    manager.AutoLogin();
    EXPECT_TRUE(manager.IsNeedAutoLogin);
    channel->Init();
    manager.AutoLogin();
    // Already logged in by now: the answer is true, and logins shows one login for both calls.
    EXPECT_TRUE(manager.OnLogin());
    EXPECT_EQ(channel->logins, 1);
    manager.OnLogout();
    EXPECT_FALSE(manager.IsLogined());

    bridge->result = std::int64_t{77};
    EXPECT_EQ(SDKManager::GetMemoryTotalMem(), 77);
    EXPECT_THAT(bridge->calls, ElementsAre("StatsEvent|Start", "GetMemoryTotalMem"));
}

TEST_F(NativeBridges, AChannelTakesTheRoleOnceLoggedInTheExitOnceSetUpAndNoOrder) {
    SDKManager& manager = SDKManager::Instance();
    const auto channel = SceneObject::Create("Channel")->AddComponent<Channel>();
    manager.mSdkMgrBase = channel;
    // Makes the same three calls in both states and returns just their log lines; the first
    // TakeMessages throws away what came before.
    const auto logged = [&manager] {
        TakeMessages();
        manager.SetRoleDataWhenGameLogined({"7", "Ann", "12", "3", "North", 5'000'000'000});
        manager.SDKExit();
        EXPECT_FALSE(manager.Pay({6, "Gems", "gems.1", "callback", "order"}));
        return TakeMessages();
    };
    // The channel does not override Pay, so the default only logs the order and answers false,
    // before the login as well as after it. The callback field is not part of the line.
    const std::string order =
        "SdkMgrBase,Pay,default func.money_amount:6 product_name:Gems product_id:gems.1 app_order_id:order";
    // Neither set up nor logged in: the role and the exit are not carried out, and the log gives
    // the flags that held them back.
    EXPECT_THAT(logged(), ElementsAre("SetRoleData,IsInitialized:False mIsLogined:False", "Exit,IsInitialized:False",
                                      "Pay,mSdkMgrBase:Channel", order));
    channel->Init();
    manager.OnLogin();
    EXPECT_THAT(logged(), ElementsAre("ExecSetRoleDataWhenGameLogined,role_id:7 role_name:Ann role_level:12 zone_id:3 "
                                      "zone_name:North create_role_time:5000000000",
                                      "ExecExitExecExit", "Pay,mSdkMgrBase:Channel", order));
}

// The memory query falls back to 0, the notification lets the exception through to its caller, and
// the studio SDK catches it and logs one error.
TEST(WithoutANativeSide, EachBridgeFailsInItsOwnWay) {
    EXPECT_EQ(SDKManager::GetMemoryAvailMem(), 0);
    EXPECT_THROW(AndroidLocalNotification::CancelNotification(1), engine::NoSuchNativeClass);
    WendlowSDKManager::Pay({});
    EXPECT_EQ(TookFailure("no such class"), 1);
}

struct StoreChannel : SdkMgrComp {
    void InitSdk() override { mHasSdk = true; }
    // Logged in only if the text arrives unchanged, which proves that the manager hands it on.
    void Login(const std::string& json_data) override { mIsLogined = json_data == "{}"; }
    std::string AppVersion() const override { return "3.7.9"; }
};

TEST(SdkManagerNew, AnswersForAMissingChannelAndLeavesTheRestToTheChannelsBase) {
    SdkManagerNew& manager = SdkManagerNew::Instance();
    const auto answers = [&manager] {
        manager.InitSdk();
        manager.Login("{}");
        // Comes after Login, yet the second answer still says logged in: this channel has no
        // Logout of its own, and the inherited one leaves the flag alone.
        manager.Logout();
        manager.SetToken("token");
        return Format("{0} {1} {2} {3} {4} {5}", manager.HasSdk(), manager.IsLogined(), manager.IsInitialized(),
                      manager.AppVersionString(), manager.GetPlatformName(), manager.GetThirdChannel());
    };
    // These are the manager's own answers without a channel. With one, the platform name and the
    // third channel come from the channel's base class and change to none and 0.
    EXPECT_EQ(answers(), "False False False 0.0 android 1");
    manager.mComp = SceneObject::Create("Channel")->AddComponent<StoreChannel>();
    EXPECT_EQ(answers(), "True True False 3.7 none 0");
    EXPECT_EQ(manager.mComp->Token, "token");
}

struct PayingChannel : SdkMgrComp {
    void ClearPayStateResult() override { ++clears; }

    int clears = 0;
};

TEST(PayStates, AreKeptByOrderAndTheChannelHearsOfTheLastRemoval) {
    const auto stored = [] { return engine::KeyValueStore::GetString(SdkManagerHelper::PayStateResultKey); };
    const auto channel = SceneObject::Create("Channel")->AddComponent<PayingChannel>();
    SdkManagerNew::Instance().mComp = channel;
    // Removing an order from an empty store must be harmless. It is one of three removals, of
    // which the channel hears a single one.
    SdkManagerHelper::RemovePayStateResult("a");
    SdkManagerHelper::SavePayStateResult("open", "b");
    SdkManagerHelper::SavePayStateResult("open", "a");
    SdkManagerHelper::SavePayStateResult("paid", "b");
    // Order b was saved first and keeps its place when its state changes from open to paid; the
    // text follows the order of saving, not the alphabet.
    EXPECT_EQ(stored(), R"({"b":"paid","a":"open"})");
    SdkManagerHelper::RemovePayStateResult("b");
    SdkManagerHelper::RemovePayStateResult("a");
    EXPECT_EQ(stored(), "{}");
    EXPECT_EQ(channel->clears, 1);

    engine::KeyValueStore::SetWritesFail(true);
    // A failed write reaches the caller as an exception, so a pay state is not lost in silence.
    EXPECT_THROW(SdkManagerHelper::SavePayStateResult("paid", "c"), engine::StoreError);
}

TEST(VersionPair, ReadsTwoPartsAndComparesThemInOrder) {
    EXPECT_EQ(SdkManagerNew::Instance().AppVersionString(), "0.0");
    const VersionPair version = VersionPair::ConvertFromString("3.7.9");
    // The first part decides before the second: 3.7 is newer than 2.99, although 7 is less than
    // 99. The third part of "3.7.9" is dropped, so against 3.7 it is equal and not newer.
    EXPECT_TRUE(version.IsNewerThan({2, 99}));
    EXPECT_FALSE(version.IsNewerThan({3, 7}));
    EXPECT_TRUE(version.IsNewerOrEqual({3, 7}));
    EXPECT_THROW(VersionPair::ConvertFromString("3.7b"), engine::FormatError);
}

} // namespace
} // namespace DiroDA
