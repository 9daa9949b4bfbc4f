// A row of tabs. It builds one button for each entry from a template, and reports when one is chosen, also the current
// one again.
#pragma once

#include "framework/foundation/vocabulary.h"

namespace DiroDA {

class Tab : public Component {
public:
    using OnItemUpdate = std::function<void(int index, const Arg& data, SceneObject& tab)>;
    using OnClicked = std::function<void(int index, Ref<SceneObject> previous, SceneObject& chosen)>;
    static constexpr int None = -1;

    Ref<SceneObject> goTemp;

    void OnBeginTab(const std::optional<std::vector<Arg>>& tabData, int defaultIndex, const OnItemUpdate& onItemUpdate,
                    OnClicked onTabClicked);
    // An index past the end chooses the last tab, and one below 0 none.
    void SetTabIndex(int index);
    int CurrentIndex() const { return current_; }
    // Destroys the tabs.
    void Relese();

    void Describe(FieldList& fields) override { fields("goTemp", goTemp); }

private:
    OnClicked OnTabClicked;
    std::vector<Ref<SceneObject>> mTabs;
    int current_ = None;
};

} // namespace DiroDA
