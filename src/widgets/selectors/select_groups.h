// The selectors of the hero, shop and team tabs. Their marker carries a label, which shows the chosen slot's text or,
// when it has none, its number.
#pragma once

#include "widgets/selectors/slot_selector.h"

namespace DiroDA {

// `Layer` is the number in the template's tag prefix.
template <class Handle, int SlotAmount, int Layer>
class SelectGroup : public SlotSelector<Handle, SlotAmount> {
public:
    // Ignores a slot that does not exist.
    void SetTextKey(int sltSlot, int textKey) {
        if (sltSlot < 0 || sltSlot >= SlotAmount)
            return;
        SltIdxSowTextKey[sltSlot] = textKey;
        TrySetSltCtlText();
    }

    void TrySetSltCtlText() {
        const int slot = this->OnSltSlotIdx();
        if (SltIdxSowTextKey[slot] != 0)
            label_.SetTextArgs({Arg(SltIdxSowTextKey[slot])});
        else
            label_.SetText(std::to_string(slot + 1));
    }

private:
    using SlotNodes = typename SelectGroup::SlotSelector::SlotNodes;

    static std::string TagOf(const char* name) { return Format("WidgetCtlLayer{0}_{1}", Layer, name); }

    SlotNodes NodesOf(int index) final { return {buttons_[index], locks_[index], SlotDockPointSet[index]}; }
    TaggedNode& MarkerNode() final { return marker_; }
    void OnSlotApplied(int) final { TrySetSltCtlText(); }

    const std::string markerTag_ = TagOf("GroupSelected");
    const std::string labelTag_ = TagOf("GroupNumSelected");
    TaggedNode marker_{*this, markerTag_, {}};
    TaggedNode label_{*this, labelTag_, {&ControlKindOf<UiTextKey>}};
    UI_NODE_ROW(buttons_, TagOf("Group{0}"), 1, SlotAmount, Button);
    UI_NODE_ROW(locks_, TagOf("Lock{0}"), 1, SlotAmount);
    UI_NODE_ROW(SlotDockPointSet, TagOf("SetPoint{0}"), 1, SlotAmount);
    std::array<int, SlotAmount> SltIdxSowTextKey{};
};

class SelectGroup_2_Handle : public SelectGroup<SelectGroup_2_Handle, 2, 2> {
public:
    static constexpr const char* UiOcxCtlFetchToken = "OCX_SelectGroup_2";
};

class SelectGroup_3_Handle : public SelectGroup<SelectGroup_3_Handle, 3, 2> {
public:
    static constexpr const char* UiOcxCtlFetchToken = "OCX_SelectGroup_3";
};

// Unlike the other two it reports the slot's number, from 1.
class SelectGroup_5_Handle : public SelectGroup<SelectGroup_5_Handle, 5, 1> {
public:
    static constexpr const char* UiOcxCtlFetchToken = "OCX_SelectGroup_5";

    // Taps are ignored while it gives true.
    void ConferHoldSignalAction(std::function<bool()> func) { HoldSltActionSignal = std::move(func); }

private:
    bool HasHoldActionSignal() const override { return HoldSltActionSignal && HoldSltActionSignal(); }
    int ReportedSlot() const override { return OnSltSlotIdx() + 1; }

    void OnDispose() override {
        SelectGroup::OnDispose();
        HoldSltActionSignal = nullptr;
    }

    std::function<bool()> HoldSltActionSignal;
};

} // namespace DiroDA
