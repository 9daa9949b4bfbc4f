/*
 * Adds the UI framework's component types to ComponentRegistry in one call: the proxies on the
 * roots of templates, text and tip components, controls, scroll views and input listeners.
 */
#include "ui/framework/ui_components.h"

#include "ui/framework/controls/button_scale_effect.h"
#include "ui/framework/controls/exc_selectable.h"
#include "ui/framework/controls/small_controls.h"
#include "ui/framework/input/event_listeners.h"
#include "ui/framework/input/frame_callbacks.h"
#include "ui/framework/nodes/item_proxy.h"
#include "ui/framework/screens/tip_bridge.h"
#include "ui/framework/scroll/grid_view.h"
#include "ui/framework/scroll/pager.h"
#include "ui/framework/scroll/snap_scroll.h"
#include "ui/framework/views/view_adapter.h"

namespace DiroDA {

void RegisterUiFrameworkComponents() {
    ComponentRegistry::Add<UIViewContextAdapter, UiDomainProxy, UiItemProxy, UiTokenOcxVerifyAssistant>();
    // Each depth is a class of its own and needs its own entry. Their base UiWidgetProxyBasal is
    // left out: its constructor is protected, so it cannot be created by itself.
    ComponentRegistry::Add<UiWidgetProxy, UiWidgetProxyLayer1, UiWidgetProxyLayer2, UiWidgetProxyLayer3,
                           UiWidgetProxyLayer4>();
    ComponentRegistry::Add<UiTextKey, FlutteringTipsComponent, UIBtnScaleEffect, Hollowmere::Nivo::ExcSelectable>();
    // From here down the entries match those of RegisterDormantUiComponents.
    ComponentRegistry::Add<PanelLayer, ParticleLayer, Tab, TextSpacing, ScrollViewControl>();
    ComponentRegistry::Add<Hollowmere::Nivo::BaseScrollView, Hollowmere::Nivo::GridView>();
    ComponentRegistry::Add<SnapTool::SnapScrollCtrl, SnapTool::SnapScrollItem>();
    ComponentRegistry::Add<EventTriggerListener, UIButtonEventListener, UIButtonEventListenerExtend, UIButtonLongPress,
                           UIDragEventListener, ScreenEventListener>();
}

} // namespace DiroDA
