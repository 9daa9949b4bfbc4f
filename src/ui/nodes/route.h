// A route binds to one instance of a widget template and hands out its declared nodes; a control handle is a route with
// the logic that fills the widget and reacts to it:
//
//     class Day_Handle : public UiClickHandle<Day_Handle, int> {
//     public:
//         static constexpr const char* UiOcxCtlFetchToken = "Day1Sign";
//         UI_NODE(WidgetCtl_Sign, Button);
//     private:
//         void Init() override { WidgetCtl_Sign.OnClick([this] { CtlOnClick(); }); }
//     };
//
// Failures are logged and never thrown. An unbound route answers none to everything and does nothing.
#pragma once

#include "ui/nodes/item_proxy.h"
#include "ui/nodes/tagged_node.h"

#include <span>

namespace DiroDA {

class UiCtlRefRouteBasal : public UiNodeHost {
public:
    UI_NODE(ROOT);

    Ref<UITokenOcxProxy> OcxProxy() const final { return proxy_; }

    void SetRootActive(bool isActive) { ROOT.SetActive(isActive); }
    void SetPosition(Vec3 position);
    void SetLocalPosition(Vec3 position);
    void SetScale(float scale);
    void NotifyDisposeSpriteAssetParcel();

    // Unbinds it and removes the listeners from every control that it has used.
    void EraseRoute();

protected:
    // What differs between the routes of two templates.
    struct Family {
        std::string_view token;
        bool ofListItems;

        // `route` is named in the lines of the operations on handles.
        void Report(std::string_view operation, std::string_view reason, const std::type_info* route = nullptr) const;
        // Both report what is missing.
        bool Accept(std::string_view operation, Ref<SceneObject> instance, const std::type_info* route = nullptr) const;
        bool Accept(std::string_view operation, Ref<UITokenOcxProxy> proxy,
                    const std::type_info* route = nullptr) const;
    };

    // False after a line when the proxy is another template's.
    bool FetchUiCtl(const Family& family, UITokenOcxProxy& proxy);

private:
    Ref<UITokenOcxProxy> proxy_;
};

// Route names its template in a constant UiOcxCtlFetchToken. It binds only to a Proxy, and on a scene object it looks
// for an OwnProxy.
template <class Route, class Proxy = UiWidgetProxyBasal, class OwnProxy = Proxy>
class UiCtlRefRoute : public UiCtlRefRouteBasal {
public:
    using Ptr = std::shared_ptr<Route>;

    static std::string TemplateToken() { return Route::UiOcxCtlFetchToken; }
    Ref<Proxy> UiWidgetProxyComp() const { return OcxProxy().template As<Proxy>(); }

    // Null for an instance of another template.
    static Ptr CreateRoute(Ref<SceneObject> instance) {
        return TheFamily().Accept("CreateRoute", instance) ? CreateRoute(instance->GetComponent<OwnProxy>()) : nullptr;
    }
    static Ptr CreateRoute(Ref<Proxy> proxy) {
        const Ptr route = TheFamily().Accept("CreateRoute", proxy) ? std::make_shared<Route>() : nullptr;
        return route && route->FetchUiCtl(TheFamily(), *proxy) ? route : nullptr;
    }

    // Not null but unbound for an instance of another template.
    static Ptr CreateExtRoute(Ref<SceneObject> instance) {
        if (!TheFamily().Accept("CreateExtRoute", instance, &typeid(Route)))
            return nullptr;
        return CreateExtRoute(instance->GetComponent<OwnProxy>());
    }
    static Ptr CreateExtRoute(Ref<Proxy> proxy) {
        if (!TheFamily().Accept("CreateExtRoute", proxy, &typeid(Route)))
            return nullptr;
        const Ptr route = std::make_shared<Route>();
        ExtRouteFetchCtl(proxy, route);
        return route;
    }

    // Binds a route that exists already.
    static void ExtRouteFetchCtl(Ref<SceneObject> instance, const Ptr& route) {
        if (TheFamily().Accept("ExtRouteFetchCtl", instance, &typeid(Route)))
            ExtRouteFetchCtl(instance->GetComponent<OwnProxy>(), route);
    }
    static void ExtRouteFetchCtl(Ref<Proxy> proxy, const Ptr& route) {
        if (!TheFamily().Accept("ExtRouteFetchCtl", proxy, &typeid(Route)))
            return;
        if (route)
            route->FetchUiCtl(TheFamily(), *proxy);
        else
            TheFamily().Report("ExtRouteFetchCtl", "TgtExtCtlRoute Is Null", &typeid(Route));
    }

    // Both also empty the caller's variable.
    using UiCtlRefRouteBasal::EraseRoute;
    static void EraseRoute(Ptr& route) {
        if (route)
            std::exchange(route, nullptr)->EraseRoute();
        else
            TheFamily().Report("EraseRoute", "TgtRoute Is Null");
    }
    static void EraseExtRoute(Ptr& route) {
        if (route)
            std::exchange(route, nullptr)->EraseRoute();
        else
            TheFamily().Report("EraseExtRoute", "TgtExtCtlRoute Is Null", &typeid(Route));
    }

private:
    static Family TheFamily() { return {Route::UiOcxCtlFetchToken, std::is_base_of_v<UiItemProxyBasal, Proxy>}; }
};

// Screens create a handle when they open or take a pooled cell, and dispose of it when they close or give it back.
template <class Handle, class Proxy = UiWidgetProxyBasal, class OwnProxy = Proxy>
class UiControlHandle : public UiCtlRefRoute<Handle, Proxy, OwnProxy> {
public:
    using Ptr = std::shared_ptr<Handle>;

    static Ptr Create(Ref<SceneObject> goInst) {
        return CreateWith(goInst, [](Handle&) {});
    }

    // Removes its listeners and lets go of what it holds, but leaves it bound.
    void Dispose() {
        OnDispose();
        this->EraseCtlRoute();
    }
    // Also unbinds it and empties the caller's variable.
    static void Dispose(Ptr& handle) {
        if (handle)
            handle->Dispose();
        UiControlHandle::EraseExtRoute(handle);
    }
    static void DisposeEach(std::span<Ptr> handles) {
        for (Ptr& handle : handles)
            Dispose(handle);
    }

protected:
    // For a handle with a Create of its own: `prepare` stores the arguments before Init runs.
    template <class Prepare>
    static Ptr CreateWith(Ref<SceneObject> goInst, Prepare prepare) {
        const Ptr handle = UiControlHandle::CreateExtRoute(goInst);
        if (handle) {
            prepare(*handle);
            static_cast<UiControlHandle&>(*handle).Init();
        }
        return handle;
    }

    // Adds the listeners. It runs for an unbound handle too.
    virtual void Init() {}
    // Lets go of what the handle holds besides listeners.
    virtual void OnDispose() {}
};

// A handle that reports clicks to one receiver, with an argument that tells the receiver which cell it was.
template <class Handle, class ClickArg, class Proxy = UiWidgetProxyBasal>
class UiClickHandle : public UiControlHandle<Handle, Proxy> {
public:
    using Receiver = std::function<void(ClickArg)>;

    static std::shared_ptr<Handle> Create(Ref<SceneObject> goInst, ClickArg arg = {}, Receiver onClickAction = {}) {
        return UiClickHandle::CreateWith(goInst, [&](UiClickHandle& handle) {
            handle.ConferClickArg(std::move(arg));
            handle.ConferOnClickAction(std::move(onClickAction));
        });
    }

    const ClickArg& CtlOnClickArg() const { return arg_; }
    const Receiver& CtlOnClickReceiver() const { return receiver_; }
    void ConferClickArg(ClickArg arg) { arg_ = std::move(arg); }
    void ConferOnClickAction(Receiver action) { receiver_ = std::move(action); }

protected:
    // Calls copies, since the receiver may dispose of this handle.
    void CtlOnClick() {
        if (const Receiver receiver = receiver_)
            receiver(ClickArg(arg_));
    }

    void OnDispose() override {
        arg_ = {};
        receiver_ = nullptr;
    }

private:
    ClickArg arg_{};
    Receiver receiver_;
};

} // namespace DiroDA
