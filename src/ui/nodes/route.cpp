/*
 * Binds a route to one widget instance, moves or erases it, and writes the log lines for a failed
 * bind. The create and fetch functions pass their argument through Accept, which logs a null one,
 * and then call FetchUiCtl, which stores the proxy. From then on the nodes look up their tags
 * through that proxy, until EraseRoute drops both the cached nodes and the proxy.
 */
#include "ui/nodes/route.h"

namespace DiroDA {
namespace {

// For token Day1Sign, operation CreateRoute and ofListItems false, this gives
// [UIWidgetOcxMethodAux_Day1Sign.CreateRoute Throw Error].
std::string LineHead(bool ofListItems, std::string_view token, std::string_view operation) {
    return Format(ofListItems ? "[UIItemOcxMethodAux_{0}.{1} Throw Error]"
                              : "[UIWidgetOcxMethodAux_{0}.{1} Throw Error]",
                  token, operation);
}

} // namespace

void UiCtlRefRouteBasal::Family::Report(std::string_view operation, std::string_view reason,
                                        const std::type_info* route) const {
    Log::Error("{0}[{1}]{2}", LineHead(ofListItems, token, operation), reason,
               route ? Format("[Type: {0} ]", TypeName(*route)) : "");
}

bool UiCtlRefRouteBasal::Family::Accept(std::string_view operation, Ref<SceneObject> instance,
                                        const std::type_info* route) const {
    if (!instance)
        Report(operation, "TgtGo Is Null", route);
    return bool(instance);
}

bool UiCtlRefRouteBasal::Family::Accept(std::string_view operation, Ref<UITokenOcxProxy> proxy,
                                        const std::type_info* route) const {
    if (!proxy)
        Report(operation, ofListItems ? "TgtUiItemProxy Is Null" : "TgtUiWidgetProxy Is Null", route);
    return bool(proxy);
}

bool UiCtlRefRouteBasal::FetchUiCtl(const Family& family, UITokenOcxProxy& proxy) {
    // A mismatch leaves proxy_ as it was, so a route that was bound before keeps its old instance.
    if (proxy.UiOcxCtlFetchToken() != family.token) {
        Log::Error("{0}[UiOcxCtlFetchToken NOT Match][Tgt UiOcxCtlFetchToken: {1} ][InCall UiOcxCtlFetchToken: {2} ] ",
                   LineHead(family.ofListItems, family.token, "CreateRoute"), family.token, proxy.UiOcxCtlFetchToken());
        return false;
    }
    // Nodes cached earlier are not dropped here. Call EraseRoute before binding a used route to
    // another instance, or they keep pointing into the old one.
    proxy_ = proxy;
    return true;
}

void UiCtlRefRouteBasal::EraseRoute() {
    EraseCtlRoute();
    proxy_ = nullptr;
}

void UiCtlRefRouteBasal::SetPosition(Vec3 position) {
    if (const auto root = ROOT_Tran())
        root->SetPosition(position);
}

void UiCtlRefRouteBasal::SetLocalPosition(Vec3 position) {
    if (const auto root = ROOT_Tran())
        root->SetLocalPosition(position);
}

void UiCtlRefRouteBasal::SetScale(float scale) {
    if (const auto root = ROOT_Tran())
        root->SetLocalScale(Vec3(scale));
}

void UiCtlRefRouteBasal::NotifyDisposeSpriteAssetParcel() {
    if (proxy_)
        proxy_->NotifyDisposeSpriteAssetParcel();
}

} // namespace DiroDA
