#include "ui/views/view_store.h"

namespace DiroDA {
namespace {

using View = UIManager::View;

// A view that throws while it opens stays open, and one that throws while it closes is still destroyed.
void RunGuarded(View view, std::string_view title, const std::function<void()>& action) {
    Guard(action, [&](const std::exception& failure) {
        Log::Error("[{0}][UiView: {1} ][UiType: {2} ][Exception: {3}]", title, view->UIViewName(), view->UIType(),
                   failure);
    });
}

} // namespace

ViewStore& ViewStore::Of(UIViewType kind) {
    static std::array stores{ViewStore(UIViewType::Normal), ViewStore(UIViewType::TSR), ViewStore(UIViewType::Popup),
                             ViewStore(UIViewType::Block)};
    return stores.at(ToUnderlying(kind));
}

View ViewStore::Find(const std::string& name) const {
    const auto found = std::ranges::find(views, name, [](View view) { return view->UIViewName(); });
    return found != views.end() ? *found : View();
}

void ViewStore::Sort() {
    UIManager::SortUIViewOrders(views, UIManager::UIViewCanvasSortingBaseValue.at(ToUnderlying(kind_)));
}

void ViewStore::SortIfSeveral() {
    if (views.size() > 1)
        Sort();
}

void ViewStore::BringToFront(View view) {
    if (!Holds(view) || view == Top())
        return;
    Remove(view);
    views.push_back(view);
    Sort();
}

bool ViewStore::AcceptName(const std::string& name) const {
    if (name.empty())
        Refuse("[UI View Name Is Invalid]");
    return !name.empty();
}

bool ViewStore::AcceptPresent(View view) const {
    if (!view)
        Refuse("[UI View Is NULL]");
    return bool(view);
}

View ViewStore::FindOrRefuse(const std::string& name) const {
    if (!AcceptName(name))
        return {};
    const View view = Find(name);
    return view ? view : Refuse("[NOT Find UI View With Match Name][UI Name: {0} ]", name);
}

View ViewStore::Load(const std::string& name) const {
    const View view = UIManager::LoadUiViewTemplate(name);
    return view ? view : Refuse("[Load UI View Asset Failed][UI View: {0} ]", name);
}

bool ViewStore::AcceptLoaded(View view) const {
    if (view && view->UIType() != kind_) {
        Refuse("[UI View Type NOT {0} UI][UI View: {1} ][UIType: {2} ]", kind_, view->UIViewName(), view->UIType());
        UIManager::DiscardUIView(view);
        return false;
    }
    return bool(view);
}

View ViewStore::Open(View view, const UIManager::Args& args) {
    if (!AcceptLoaded(view))
        return {};
    const bool stacks = kind_ == UIViewType::Normal;
    const View covered = Top();
    views.push_back(view);
    if (kind_ != UIViewType::Block)
        Sort();
    if (stacks && covered) {
        UIManager::CloseSlavePopupUIView(covered);
        covered->onPushBack();
        if (!Holds(view)) // closed by the one that it covers
            return {};
    }
    RunGuarded(view, "DoOpenUIViewAction OnOpen Has Exception", [&] { view->onOpen(args); });
    if (stacks)
        view->onPopTop();
    return view;
}

void ViewStore::Close(View view) {
    UIManager::CloseSlavePopupUIView(view);
    RunGuarded(view, "DoCloseUIViewAction OnClose Has Exception", [view] { view->onClose(); });
    UIManager::DiscardUIView(view);
}

void ViewStore::CloseAll() {
    for (const View view : std::exchange(views, {}))
        Close(view);
}

} // namespace DiroDA
