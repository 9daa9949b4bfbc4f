// The base of the list cells whose whole face is one button. A tap goes to the receiver and then plays the cell's
// sound; a cell without a receiver stays silent.
#pragma once

#include "system/sound/sound_actuator.h"
#include "ui/nodes/route.h"

namespace DiroDA {

template <class Handle, class ClickArg, GeneralUiEventTag Sound>
class UiCellHandle : public UiClickHandle<Handle, ClickArg> {
public:
    void SetItemTag(ClickArg tag) { this->ConferClickArg(std::move(tag)); }

private:
    UI_NODE(Root, Button);

    void Init() final {
        Root.OnClick([this] {
            this->CtlOnClick();
            // The receiver may have disposed of the cell.
            if (this->CtlOnClickReceiver())
                SoundActuator::ReqPlayGeneralUiSound(Sound);
        });
    }
};

} // namespace DiroDA
