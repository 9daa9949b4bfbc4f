// The view manager's popups. Each names its master, so the one list of them is all that has to be kept.

#include "ui/views/view_store.h"

namespace DiroDA {
namespace {

using View = UIManager::View;

ViewStore& Popups() {
    return ViewStore::Of(UIViewType::Popup);
}

// In the order in which they opened.
UIManager::Views PopupsOf(View master) {
    // Works on a copy, so the caller can walk the result while closing popups changes the list
    // itself.
    UIManager::Views owned = Popups().views;
    std::erase_if(owned, [master](View popup) { return popup->PopupUIMaster != master; });
    std::ranges::sort(owned, {}, [](View popup) { return popup->InstanceId(); });
    return owned;
}

// The first test that fails gives the reason, and the order matters: the root is read only after
// it is known to exist, and the master's root only after a master is known to be set.
// `whenNotListed` lets each caller word the last refusal, for a popup that is complete but not in
// the list.
bool AcceptPopup(View popup, std::string_view whenNotListed) {
    const SceneObject* root = popup ? popup->ViewRoot().Get() : nullptr;
    if (Popups().views.empty())
        Popups().Refuse("[NO Any Popup UI]");
    else if (!root)
        Popups().Refuse("[Popup UI View is NULL]");
    else if (popup->UIType() != UIViewType::Popup)
        Popups().Refuse("[PopupUI UIView Type 不是 PopupUI][PopupUI: {0} ][UIViewType: {1}-InstanceID: {2} ]",
                        root->Name(), popup->UIType(), root->InstanceId());
    else if (!popup->PopupUIMaster)
        Popups().Refuse("[PopupUI主MasterUI无效][PopupUI: {0}-InstanceID: {1} ]", root->Name(), root->InstanceId());
    else if (const auto master = popup->PopupUIMaster->ViewRoot(); !Popups().Holds(popup))
        Popups().Refuse("[{0}][PopupUI: {1}-InstanceID: {2}-MasterUI: {3} ][InstanceID: {4} ]", whenNotListed,
                        root->Name(), root->InstanceId(), master->Name(), master->InstanceId());
    else
        return true;
    return false;
}

void Close(const UIManager::Views& popups) {
    for (const View popup : popups)
        if (Popups().Remove(popup)) // unless the close of an earlier one has closed it
            ViewStore::Close(popup);
    // Sorted once for the whole batch, after the last close. An empty batch leaves the order
    // untouched.
    if (!popups.empty())
        Popups().SortIfSeveral();
}

} // namespace

View UIManager::OpenPopupUIView(View master, const std::string& name, const Args& args) {
    if (!master)
        return Popups().Refuse("[MasterUIView为空]");
    if (!MasterUiViewInstIsAlive(master)) // which a Block view never is
        return Popups().Refuse("[MasterUIView NOT Exist]");
    if (name.empty())
        return Popups().Refuse("[PopupUIView Name无效]");
    const View popup = Popups().Load(name);
    // The master is set before the open, so the popup's own opening code can already ask for it,
    // and a close of the master during that code can match the popup to it.
    if (popup)
        popup->PopupUIMaster = master;
    return Popups().Open(popup, args);
}

// A popup counts as a possible master too, so popups can be stacked on popups.
bool UIManager::MasterUiViewInstIsAlive(View view) {
    return std::ranges::any_of(std::array{UIViewType::Normal, UIViewType::TSR, UIViewType::Popup},
                               [view](UIViewType kind) { return ViewStore::Of(kind).Holds(view); });
}

View UIManager::QuerySlavePopupUIViewWithUIViewName(View master, const std::string& name) {
    if (!master)
        return Popups().Refuse("[MasterUIView为空]");
    if (name.empty())
        return Popups().Refuse("[PopupUIView Name无效]");
    // If several popups of the master share the name, the one that opened first is returned.
    // Finding none is an ordinary answer and gives null without a refusal.
    for (const View popup : PopupsOf(master))
        if (popup->UIViewName() == name)
            return popup;
    return {};
}

// Closes a batch of one, so removal and sorting follow the same path as for all the popups of a
// master.
void UIManager::CloseTgtPopupUIView(View popup) {
    if (AcceptPopup(popup, "PopupUI和主MasterUI无从属关系"))
        Close({popup});
}

void UIManager::PopToFrontTgtPopupUIView(View popup) {
    if (AcceptPopup(popup, "PopupUI不在管理栈内"))
        Popups().BringToFront(popup);
}

// A null master is refused only while popups are open. With none there is nothing to close, and
// the call stays silent.
void UIManager::CloseSlavePopupUIView(View master) {
    if (master)
        Close(PopupsOf(master));
    else if (!Popups().views.empty())
        Popups().Refuse("[MasterUI is NULL]");
}

void UIManager::CloseAllPopupUIView() {
    Popups().CloseAll();
}

} // namespace DiroDA
