// What the view manager's source files share: the open views, and the steps that are the same for every kind.
#pragma once

#include "ui/views/view_manager.h"

namespace DiroDA {

// The open views of one kind, from back to front.
class ViewStore {
public:
    using View = UIManager::View;

    static ViewStore& Of(UIViewType kind);

    UIManager::Views views;

    View Top() const { return views.empty() ? View() : views.back(); }
    bool Holds(View view) const { return std::ranges::count(views, view) != 0; }
    View Find(const std::string& name) const;
    // False when it was not there, as a view is from the start of its close on.
    bool Remove(View view) { return std::erase(views, view) != 0; }
    void Sort();
    // After a close, where a lone view keeps its order.
    void SortIfSeveral();
    void BringToFront(View view);

    // Logs "[<Kind> UI View Action Fail]" and the reason. Gives none, for the caller to return.
    template <class... Args>
    View Refuse(std::string_view reason, const Args&... args) const {
        Log::Error("[{0} UI View Action Fail]{1}", kind_, Format(reason, args...));
        return {};
    }
    // Each of these logs its refusal.
    bool AcceptName(const std::string& name) const;
    bool AcceptPresent(View view) const;
    View FindOrRefuse(const std::string& name) const;
    View Load(const std::string& name) const;
    // Discards a freshly loaded view of another kind.
    bool AcceptLoaded(View view) const;

    // Appends a loaded view and opens it; none when it is of another kind. A popup must have been given its master.
    View Open(View view, const UIManager::Args& args);

    // Its popups first. The view has been taken out of its store.
    static void Close(View view);
    // From back to front.
    void CloseAll();

private:
    explicit ViewStore(UIViewType kind) : kind_(kind) {}

    UIViewType kind_;
};

} // namespace DiroDA
