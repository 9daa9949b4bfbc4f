// Shortcuts that colour or fade a node, or bind the events of the grid view on it. Each does nothing when what it needs
// is missing, and each has a form that finds the node by its tag on a screen.
#pragma once

#include "ui/dormant/scroll/grid_view.h"
#include "ui/views/view_adapter.h"

namespace DiroDA {

struct UIUtility {
    using Adapter = Ref<UIViewContextAdapter>;
    using GridView = Hollowmere::Nivo::GridView;

    // A callback that is given replaces every listener of its event; the other events are left alone.
    struct CellCallbacks {
        GridView::CellEvent::Callback onCellLoad;
        GridView::CellEvent::Callback onCellClick;
        GridView::CellLongTouchEvent::Callback onCellLongPress;
    };
    struct ScrollCallbacks {
        GridView::ContentScrollEndEvent::Callback onScrollEnd;
        GridView::ContentScrollingEvent::Callback onScrolling;
    };

    static Ref<SceneObject> GetOCX(Adapter adapter, std::string_view tag);

    // Of the node's canvas group, or else of its graphic.
    static void SetAlpha(Ref<SceneObject> node, float alpha);
    static void SetColor(Ref<SceneObject> node, Color color);
    static void SetColor(Ref<SceneObject> node, std::string_view htmlColor);
    static void OnGridView(Ref<SceneObject> node, CellCallbacks callbacks);
    static void OnGridViewScroll(Ref<SceneObject> node, ScrollCallbacks callbacks);

    static void SetAlphaOCX(Adapter adapter, std::string_view tag, float alpha) {
        SetAlpha(GetOCX(adapter, tag), alpha);
    }
    template <class AnyColor>
    static void SetColorOCX(Adapter adapter, std::string_view tag, const AnyColor& color) {
        SetColor(GetOCX(adapter, tag), color);
    }
    static void OnGridViewOCX(Adapter adapter, std::string_view tag, CellCallbacks callbacks) {
        OnGridView(GetOCX(adapter, tag), std::move(callbacks));
    }
    static void OnGridViewScrollOCX(Adapter adapter, std::string_view tag, ScrollCallbacks callbacks) {
        OnGridViewScroll(GetOCX(adapter, tag), std::move(callbacks));
    }
};

} // namespace DiroDA
