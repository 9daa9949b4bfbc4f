/*
 * Adds the UI component types to the registry in one call, which has to come before a template
 * that names one of them is read.
 */
#include "ui/ui_registry.h"

#include "ui/nodes/item_proxy.h"
#include "ui/screen_bases/tip_bridge.h"
#include "ui/views/view_adapter.h"

namespace DiroDA {

void RegisterUiComponents() {
    ComponentRegistry::Add<UIViewContextAdapter, UiDomainProxy, UiItemProxy, UiTokenOcxVerifyAssistant>();
    ComponentRegistry::Add<UiWidgetProxy, UiWidgetProxyLayer1, UiWidgetProxyLayer2, UiWidgetProxyLayer3,
                           UiWidgetProxyLayer4>();
    ComponentRegistry::Add<UiTextKey, FlutteringTipsComponent>();
}

} // namespace DiroDA
