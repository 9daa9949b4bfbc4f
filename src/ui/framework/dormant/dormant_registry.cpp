/*
 * Adds a set of UI controls, scroll views and input listeners to ComponentRegistry in one call.
 * Each type listed here is also named in RegisterUiFrameworkComponents, which adds further ones,
 * so a change to one list calls for a look at the other.
 */
#include "ui/framework/dormant/dormant_registry.h"

#include "ui/framework/controls/button_scale_effect.h"
#include "ui/framework/controls/exc_selectable.h"
#include "ui/framework/dormant/controls/sorting_layers.h"
#include "ui/framework/dormant/controls/tab.h"
#include "ui/framework/dormant/controls/text_spacing.h"
#include "ui/framework/input/event_listeners.h"
#include "ui/framework/input/frame_callbacks.h"
#include "ui/framework/scroll/grid_view.h"
#include "ui/framework/scroll/pager.h"
#include "ui/framework/scroll/snap_scroll.h"

namespace DiroDA {

// The types are template arguments, so one that is renamed or removed stops the build here.
void RegisterDormantUiComponents() {
    ComponentRegistry::Add<UIBtnScaleEffect, Hollowmere::Nivo::ExcSelectable>();
    ComponentRegistry::Add<PanelLayer, ParticleLayer, Tab, TextSpacing, ScrollViewControl>();
    ComponentRegistry::Add<Hollowmere::Nivo::BaseScrollView, Hollowmere::Nivo::GridView>();
    ComponentRegistry::Add<SnapTool::SnapScrollCtrl, SnapTool::SnapScrollItem>();
    ComponentRegistry::Add<EventTriggerListener, UIButtonEventListener, UIButtonEventListenerExtend, UIButtonLongPress,
                           UIDragEventListener, ScreenEventListener>();
}

} // namespace DiroDA
