// The view manager's TSR and Block views, of which there is one for each name, and the hiding and showing of any view.

#include "ui/views/view_store.h"

namespace DiroDA {
namespace {

using View = UIManager::View;
using enum UIViewType;

// Null stands for two cases, a name that the store does not accept and one that is not open. The
// functions that open a view therefore test for an empty name themselves before they load.
View Query(UIViewType kind, const std::string& name) {
    return ViewStore::Of(kind).AcceptName(name) ? ViewStore::Of(kind).Find(name) : View();
}

// The store's check comes first, because the lines after it read through the view. A view of
// another type is logged and refused, so a TSR call cannot act on a Block view or the other way
// round.
bool Accept(UIViewType kind, View view) {
    if (!ViewStore::Of(kind).AcceptPresent(view))
        return false;
    if (view->UIType() != kind)
        Log::Error("[{0} UI View Action Fail][UIView Type 不是 {1}][UIView: {2} ][UIViewType: {3}-InstanceID: {4} ]",
                   kind == TSR ? "Tsr" : "Block", kind, view->ViewRoot()->Name(), view->UIType(),
                   view->ViewRoot()->InstanceId());
    return view->UIType() == kind;
}

// The popups that have this view as their master are closed, not hidden, so a later Show brings
// back the view without them.
void Hide(UIViewType kind, View view) {
    if (!ViewStore::Of(kind).AcceptPresent(view))
        return;
    UIManager::CloseSlavePopupUIView(view);
    view->onHide();
}

void Show(UIViewType kind, View view) {
    if (ViewStore::Of(kind).AcceptPresent(view))
        view->onShow();
}

// The type of `action` picks the overload that takes a view, so a function that passes its own
// name here does not call itself again.
void ByName(UIViewType kind, const std::string& name, void (*action)(View)) {
    if (const View view = ViewStore::Of(kind).FindOrRefuse(name))
        action(view);
}

} // namespace

void UIManager::InvokeHideNormalUIView(View view) {
    Hide(Normal, view);
}

void UIManager::InvokeShowNormalUIView(View view) {
    Show(Normal, view);
}

View UIManager::OpenTsrUIView(const std::string& name, const Args& args) {
    ViewStore& store = ViewStore::Of(TSR);
    const View open = Query(TSR, name);
    // A view that is already open is returned as it is, and the new arguments are not used.
    return open || name.empty() ? open : store.Open(store.Load(name), args);
}

View UIManager::QueryTsrUIView(const std::string& name) {
    return Query(TSR, name);
}

void UIManager::CloseTgtTsrUIViewWithName(const std::string& name) {
    ByName(TSR, name, CloseTgtTsrUIView);
}

void UIManager::CloseTgtTsrUIView(View view) {
    // The view leaves the list before it is closed, so code that runs during the close no longer
    // finds it there. A view that Remove does not find is not closed a second time.
    if (!Accept(TSR, view) || !ViewStore::Of(TSR).Remove(view))
        return;
    ViewStore::Close(view);
    ViewStore::Of(TSR).SortIfSeveral();
}

void UIManager::CloseAllTsrUIView() {
    ViewStore::Of(TSR).CloseAll();
}

void UIManager::PopTsrUIViewToFront(View view) {
    if (Accept(TSR, view))
        ViewStore::Of(TSR).BringToFront(view);
}

void UIManager::PopTsrUIViewToFront(const std::string& name) {
    // A name that is accepted but not open passes null on, which is left to the check in the other
    // overload.
    if (ViewStore::Of(TSR).AcceptName(name))
        PopTsrUIViewToFront(ViewStore::Of(TSR).Find(name));
}

void UIManager::InvokeHideTsrUIView(View view) {
    Hide(TSR, view);
}

void UIManager::InvokeHideTsrUIView(const std::string& name) {
    ByName(TSR, name, InvokeHideTsrUIView);
}

void UIManager::InvokeShowTsrUIView(View view) {
    Show(TSR, view);
}

void UIManager::InvokeShowTsrUIView(const std::string& name) {
    ByName(TSR, name, InvokeShowTsrUIView);
}

View UIManager::OpenBlockUIView(const std::string& name, int offset, const Args& args) {
    // For a view that is already open neither the offset nor the arguments are applied; a caller
    // that wants a new order has to call SetBlockUIViewSortOrder.
    if (const View open = Query(Block, name); open || name.empty())
        return open;
    const View view = ViewStore::Of(Block).Load(name);
    // Set between the load and the open, so the view has its place before it opens. A null from
    // the load is skipped there.
    SetBlockUIViewSortOrder(view, offset);
    return ViewStore::Of(Block).Open(view, args);
}

View UIManager::QueryBlockUIView(const std::string& name) {
    return Query(Block, name);
}

void UIManager::SetBlockUIViewSortOrder(View view, int offset) {
    // The offset counts from the base of the Block layer: 5 places the view five above it, and a
    // negative offset places it below. Null or a view of another type is ignored without a log
    // line.
    if (view && view->UIType() == Block)
        view->SetViewCanvasSortOrder(UIViewCanvasSortingBaseValue[ToUnderlying(Block)] + offset);
}

// No sort follows as it does for TSR, because a Block view's order comes from its own offset and
// not from its neighbours.
void UIManager::CloseTgtBlockUIView(View view) {
    if (Accept(Block, view) && ViewStore::Of(Block).Remove(view))
        ViewStore::Close(view);
}

void UIManager::CloseAllBlockUIView() {
    ViewStore::Of(Block).CloseAll();
}

void UIManager::InvokeHideBlockUIView(View view) {
    Hide(Block, view);
}

void UIManager::InvokeHideBlockUIView(const std::string& name) {
    ByName(Block, name, InvokeHideBlockUIView);
}

void UIManager::InvokeShowBlockUIView(View view) {
    Show(Block, view);
}

void UIManager::InvokeShowBlockUIView(const std::string& name) {
    ByName(Block, name, InvokeShowBlockUIView);
}

} // namespace DiroDA
