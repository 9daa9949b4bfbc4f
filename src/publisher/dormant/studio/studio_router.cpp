/*
 * Sends requests to the native SDK and brings each later reply back to a callback, matched by URL
 * alone. A request first registers its callback and then makes the native call; `RouterResult`
 * parses the reply and looks the callback up. There is one callback per URL, so two pending
 * requests for the same URL share the later one. A native call that throws is logged, and the
 * request's callback is not told.
 */
#include "publisher/dormant/studio/studio_router.h"

#include "engine/core/records/value.h"
#include "engine/scene/scene.h"

namespace DiroDA {
namespace {

constexpr const char* PlayerClassName = "nivo.engine.Player";

struct Reply {
    std::string url;
    std::string content;
};

std::optional<Reply> ParseReply(std::string_view result) {
    try {
        const engine::Value reply = engine::ParseJson(result);
        return Reply{reply.At("url").Text(), reply.At("content").Text()};
    } catch (const engine::DataError&) {
        // The reader's message quotes the text, which may hold a login token.
        return std::nullopt;
    }
}

} // namespace

Ref<WendlowSDKCallback> WendlowSDKCallback::GetInstance() {
    Log::Info("Callback->InitCallback");
    static Ref<WendlowSDKCallback> instance;
    if (!instance) {
        // Looks for an existing object first, so one already in the scene under this name is used
        // instead of a second being made.
        Ref<SceneObject> object = engine::Scene::FindActive(ObjectName);
        if (!object) {
            object = SceneObject::Create(ObjectName);
            // A reply may come after a scene change, and the registrations live in this object's
            // component, so they would be lost with it.
            object->MarkSurvivesSceneLoads();
        }
        instance = object->GetOrAddComponent<WendlowSDKCallback>();
    }
    return instance;
}

void WendlowSDKCallback::RegisterCallback(const std::string& url, WendlowReplyAction callback, bool isGlobal) {
    callbackMap[url] = std::move(callback);
    if (isGlobal)
        globalCallbackMap.insert(url);
}

void WendlowSDKCallback::RouterResult(std::string_view result) {
    const std::optional<Reply> reply = ParseReply(result);
    if (!reply)
        return Log::Error("[WendlowSDKCallback Error][Reply NOT LEGAL]");
    const auto found = callbackMap.find(reply->url);
    if (found == callbackMap.end() || !found->second)
        return Log::Error("[WendlowSDKCallback Error][Callback NOT EXIST][Url: {0} ]", reply->url);

    // Copied because erasing the entry, or replacing it from inside the callback, would destroy
    // the function being run. Erasing comes before the call, so a callback that registers the same
    // URL again keeps its new entry.
    const WendlowReplyAction callback = found->second;
    if (!globalCallbackMap.contains(reply->url))
        callbackMap.erase(found);
    callback(reply->content);
}

WendlowSDKInterface& WendlowSDKInterface::Instance() {
    static SDKInterfaceAndroid instance;
    return instance;
}

void WendlowSDKInterface::WendlowRouter(const std::string& url, const std::string&, WendlowReplyAction action,
                                        bool isGlobal) {
    WendlowSDKCallback::GetInstance()->RegisterCallback(url, std::move(action), isGlobal);
}

void SDKInterfaceAndroid::WendlowRouter(const std::string& url, const std::string& jsonParameters,
                                        WendlowReplyAction action, bool isGlobal) {
    // Registered before the native call, so that even a reply arriving during that call finds its
    // callback.
    WendlowSDKInterface::WendlowRouter(url, jsonParameters, std::move(action), isGlobal);
    SDKCall("wendlowRouter", {url, jsonParameters});
}

Arg SDKInterfaceAndroid::SDKCall(const std::string& method, const engine::NativeBridge::Args& args) {
    Arg result;
    const auto call = [&] {
        engine::NativeBridge& bridge = engine::NativeBridge::Current();
        // The activity is fetched on the first call and kept. If fetching throws, `jo` stays empty
        // and the next call tries again.
        if (!jo.HasValue())
            jo = bridge.GetStatic(PlayerClassName, "currentActivity");
        result = bridge.Call(jo, method, args);
    };
    Guard(call, [](const std::exception& failure) { Log::Error("{0}", failure); }, GuardOrder::ReportOnly);
    return result;
}

} // namespace DiroDA
