/*
 * Looks up a component on a node and changes its colour, alpha or event listeners. A null node
 * passes through On as a null component, so a tag that GetOCX cannot resolve ends in no change.
 */
#include "ui/dormant/helpers/ui_utility.h"

#include "engine/ui/graphic.h"

namespace DiroDA {
namespace {

template <class T>
Ref<T> On(Ref<SceneObject> node) {
    return node ? node->GetComponent<T>() : nullptr;
}

template <class Event>
void Rebind(Event& event, typename Event::Callback callback) {
    // An empty callback means "leave this event alone", so it has to return before the listeners
    // are cleared.
    if (!callback)
        return;
    event.Clear();
    event.Add(std::move(callback));
}

} // namespace

Ref<SceneObject> UIUtility::GetOCX(Adapter adapter, std::string_view tag) {
    return adapter && !tag.empty() ? adapter->QueryOCX(tag) : nullptr;
}

void UIUtility::SetAlpha(Ref<SceneObject> node, float alpha) {
    // The group takes precedence, and the graphic's own alpha then stays untouched.
    if (const auto group = On<engine::CanvasGroup>(node))
        group->alpha = alpha;
    else if (const auto graphic = On<engine::Graphic>(node))
        graphic->color.a = alpha;
}

void UIUtility::SetColor(Ref<SceneObject> node, Color color) {
    if (const auto graphic = On<engine::Graphic>(node))
        graphic->color = color;
}

void UIUtility::SetColor(Ref<SceneObject> node, std::string_view htmlColor) {
    // A text that does not parse as a colour keeps the present one.
    if (const auto color = Color::Parse(htmlColor))
        SetColor(node, *color);
}

void UIUtility::OnGridView(Ref<SceneObject> node, CellCallbacks callbacks) {
    if (const auto grid = On<GridView>(node)) {
        Rebind(grid->OnCellLoad, std::move(callbacks.onCellLoad));
        Rebind(grid->OnCellClick, std::move(callbacks.onCellClick));
        Rebind(grid->OnCellLongPress, std::move(callbacks.onCellLongPress));
    }
}

void UIUtility::OnGridViewScroll(Ref<SceneObject> node, ScrollCallbacks callbacks) {
    if (const auto grid = On<GridView>(node)) {
        Rebind(grid->OnContentScrollEndEvent, std::move(callbacks.onScrollEnd));
        Rebind(grid->OnContentScrollingEvent, std::move(callbacks.onScrolling));
    }
}

} // namespace DiroDA
