/*
 * Builds a button for each data entry and routes both clicks and the default choice through
 * SetTabIndex, which reports to the callback.
 */
#include "ui/dormant/controls/tab.h"

#include "engine/ui/controls/selectable.h"

namespace DiroDA {

void Tab::OnBeginTab(const std::optional<std::vector<Arg>>& tabData, int defaultIndex, const OnItemUpdate& onItemUpdate,
                     OnClicked onTabClicked) {
    Relese();
    OnTabClicked = std::move(onTabClicked);
    if (!tabData) {
        Log::Error("数据不能为空！！");
        return;
    }
    for (int i = 0; i < std::ssize(*tabData); ++i) {
        const Ref<SceneObject> tab = mTabs.emplace_back(SceneObject::Instantiate(goTemp, Owner()));
        tab->SetActive(true);
        tab->GetComponent<engine::Button>()->onClick.Add([self = Ref(*this), i] { self->SetTabIndex(i); });
        if (onItemUpdate)
            onItemUpdate(i, (*tabData)[i], *tab);
    }
    SetTabIndex(defaultIndex);
}

void Tab::SetTabIndex(int index) {
    if (mTabs.empty() || index < 0)
        return;
    // Read before the index changes. When the current tab is chosen again, it is passed as both
    // the previous and the chosen one.
    const Ref<SceneObject> previous = current_ == None ? nullptr : mTabs[current_];
    current_ = std::min(index, static_cast<int>(mTabs.size()) - 1);
    // The callback is copied first because it may call Relese, which clears the member while the
    // call still runs.
    if (const OnClicked clicked = OnTabClicked)
        clicked(current_, previous, *mTabs[current_]);
}

void Tab::Relese() {
    OnTabClicked = nullptr;
    for (const Ref<SceneObject> tab : std::exchange(mTabs, {}))
        if (tab)
            tab->Destroy();
    current_ = None;
}

} // namespace DiroDA
