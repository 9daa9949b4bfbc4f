/*
 * Hands the component classes of the controls, input and scroll headers to ComponentRegistry in a
 * single call. They are passed as template arguments, so a new component needs both its header
 * included above and its name in one of the lists.
 */
#include "ui/dormant/dormant_registry.h"

#include "ui/dormant/controls/button_scale_effect.h"
#include "ui/dormant/controls/exc_selectable.h"
#include "ui/dormant/controls/sorting_layers.h"
#include "ui/dormant/controls/tab.h"
#include "ui/dormant/controls/text_spacing.h"
#include "ui/dormant/input/event_listeners.h"
#include "ui/dormant/input/frame_callbacks.h"
#include "ui/dormant/scroll/grid_view.h"
#include "ui/dormant/scroll/pager.h"
#include "ui/dormant/scroll/snap_scroll.h"

namespace DiroDA {

void RegisterDormantUiComponents() {
    ComponentRegistry::Add<UIBtnScaleEffect, Hollowmere::Nivo::ExcSelectable>();
    ComponentRegistry::Add<PanelLayer, ParticleLayer, Tab, TextSpacing, ScrollViewControl>();
    // Spelled with the full namespace because this function lives in DiroDA.
    ComponentRegistry::Add<Hollowmere::Nivo::BaseScrollView, Hollowmere::Nivo::GridView>();
    ComponentRegistry::Add<SnapTool::SnapScrollCtrl, SnapTool::SnapScrollItem>();
    ComponentRegistry::Add<EventTriggerListener, UIButtonEventListener, UIButtonEventListenerExtend, UIButtonLongPress,
                           UIDragEventListener, ScreenEventListener>();
}

} // namespace DiroDA
