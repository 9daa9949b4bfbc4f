// Switches between the two pages of a shop category. Every tap is reported, also one on the page that is showing. The
// template is the piece `shop_toggle`.
#pragma once

#include "ui/nodes/route.h"

namespace DiroDA {

class OCX_Shop_ToggleSelect_3_Handle : public UiControlHandle<OCX_Shop_ToggleSelect_3_Handle> {
public:
    using Receiver = std::function<void(int)>;

    static constexpr const char* UiOcxCtlFetchToken = "OCX_Shop_ToggleSelect_3";
    static constexpr int SelectSlotAmount = 2;

    static Ptr Create(Ref<SceneObject> goInst, Receiver onSltSlotAction = {}) {
        return CreateWith(goInst, [&](auto& handle) { handle.ConferOnSltSlotAction(std::move(onSltSlotAction)); });
    }

    int OnSltSlotIdx() const { return selected_; }
    void ConferOnSltSlotAction(Receiver action) { OnSltSlotEntReceiver = std::move(action); }

private:
    UI_NODE_ROW(buttons_, "WidgetCtlLayer2_Toggle1_{0}", 1, SelectSlotAmount, Button);
    UI_NODE_ROW(TogOnGoSet, "WidgetCtlLayer2_ToggleOn1_{0}", 1, SelectSlotAmount);
    UI_NODE_ROW(TogOffGoSet, "WidgetCtlLayer2_ToggleOff1_{0}", 1, SelectSlotAmount);

    void Init() override {
        SetSltSlot(0);
        for (int slot = 0; slot < SelectSlotAmount; ++slot)
            buttons_[slot].OnClick([this, slot] { DoSetSltSlot(slot); });
    }

    void OnDispose() override { OnSltSlotEntReceiver = nullptr; }

    void SetSltSlot(int slot) {
        selected_ = slot;
        TogOnGoSet.ShowOnly(slot);
        for (int i = 0; i < SelectSlotAmount; ++i)
            TogOffGoSet[i].SetActive(i != slot);
    }

    void DoSetSltSlot(int slot) {
        SetSltSlot(slot);
        OnSltSlotSignal();
    }

    void OnSltSlotSignal() const {
        // A copy, since the receiver may dispose of this handle.
        if (const Receiver receiver = OnSltSlotEntReceiver)
            receiver(selected_);
    }

    int selected_ = 0;
    Receiver OnSltSlotEntReceiver;
};

} // namespace DiroDA
