// How every screen answers a tap: the sounds for yes and no, and the list of what an operation gave.
#pragma once

#include "system/sound/sound_actuator.h"
#include "ui/views/view_aux_tool.h"

namespace DiroDA {

inline void PlayConfirmSound() {
    SoundActuator::ReqPlayGeneralUiSound(GeneralUiEventTag::Button_confirm);
}

inline void PlayCancelSound() {
    SoundActuator::ReqPlayGeneralUiSound(GeneralUiEventTag::Button_cancel);
}

// Answers a request with its sound, and gives the answer back.
inline bool PlayAnswerSound(bool accepted) {
    accepted ? PlayConfirmSound() : PlayCancelSound();
    return accepted;
}

// The result action for an operation service whose result is a list of rewards.
template <class Service>
void ShowGainsOnSuccess(const std::shared_ptr<Service>& operation) {
    if (operation->OpIsSuccess())
        UiViewAuxTool::OpenNormalUIView_CommonGainItemSetUi(operation->OpResult);
}

} // namespace DiroDA
