// The way to the studio's account SDK on a phone. A request is one native call with a URI and a JSON text; the reply
// comes later, as a message to the callback object, which hands it to whoever registered for that URI.
#pragma once

#include "engine/dormant/native_bridge.h"
#include "engine/scene/component.h"
#include "framework/foundation/vocabulary.h"

#include <map>
#include <set>

namespace DiroDA {

using WendlowReplyAction = std::function<void(const std::string& content)>;

// Main thread only.
class WendlowSDKCallback : public Component {
public:
    static constexpr const char* ObjectName = "(sdk_callback)";

    static Ref<WendlowSDKCallback> GetInstance();

    // Replaces the URI's earlier callback. Once a URI has been global, its callback stays for every later reply.
    void RegisterCallback(const std::string& url, WendlowReplyAction callback, bool isGlobal);
    // Takes {"url": text, "content": text}. Any other reply, and one that nobody waits for, is one error line.
    void RouterResult(std::string_view result);

private:
    std::map<std::string, WendlowReplyAction> callbackMap;
    std::set<std::string> globalCallbackMap;
};

class WendlowSDKInterface {
public:
    virtual ~WendlowSDKInterface() = default;

    static WendlowSDKInterface& Instance();

    void WendlowRouter(const std::string& url, const std::string& jsonParameters, WendlowReplyAction action) {
        WendlowRouter(url, jsonParameters, std::move(action), false);
    }
    virtual void WendlowRouter(const std::string& url, const std::string& jsonParameters, WendlowReplyAction action,
                               bool isGlobal);
};

class SDKInterfaceAndroid : public WendlowSDKInterface {
public:
    using WendlowSDKInterface::WendlowRouter;
    void WendlowRouter(const std::string& url, const std::string& jsonParameters, WendlowReplyAction action,
                       bool isGlobal) override;

    // Calls the current activity. A call that throws is logged and gives nothing, or T's default.
    Arg SDKCall(const std::string& method, const engine::NativeBridge::Args& args);
    template <class T>
    T SDKCall(const std::string& method, const engine::NativeBridge::Args& args) {
        return SDKCall(method, args).Get<T>().value_or(T{});
    }

private:
    Arg jo;
};

// For platforms that have no such SDK.
class SDKInterfaceDefault : public WendlowSDKInterface {
public:
    using WendlowSDKInterface::WendlowRouter;
    void WendlowRouter(const std::string&, const std::string&, WendlowReplyAction, bool) override {
        throw std::logic_error("the studio SDK is not implemented on this platform");
    }
};

class SDKInterfaceEditor : public SDKInterfaceDefault {};

} // namespace DiroDA
