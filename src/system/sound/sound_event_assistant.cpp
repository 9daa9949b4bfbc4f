/*
 * Turns the settings of a component into one request to SoundActuator. TrySendSoundEvent picks the
 * field that EventSltTag selects, checks it, and either plays it or logs an error with the
 * object's path. The fields not selected are ignored, even when they are set.
 */
#include "system/sound/sound_event_assistant.h"

#include "framework/foundation/helpers/common_aux.h"
#include "system/sound/sound_actuator.h"

namespace DiroDA {

void SoundEventAssistant::Describe(FieldList& fields) {
    fields("EventSltTag", EventSltTag)("CustomEvent", CustomEvent);
    fields("GeneralUiEvent", GeneralUiEvent)("BattleEvent", BattleEvent)("MusicEvent", MusicEvent);
}

void SoundEventAssistant::TrySendSoundEvent() {
    const auto refuse = [this](const std::string& tagField) {
        Log::Error("[SoundEventAssistant Exception][Sound Tag Is Illegal][{0}]{1}[{2}]", EventSltTag, tagField,
                   CommonAux::PATH(this));
    };
    // NULL_ and MAX only bound the enum and name no event, so a BattleEvent left at NULL_ is
    // logged and not posted.
    const auto send = [&refuse](auto tag, auto play) {
        if (NamesSound(tag))
            play(tag);
        else
            refuse(Format("[{0}]", tag));
    };

    switch (EventSltTag) {
    case SoundEventSltTag::Custom:
        // Custom is free text with no enum range to test, so SoundActuator judges it.
        if (SoundActuator::SoundTagIsIllegal(CustomEvent))
            return refuse("");
        return SoundActuator::PlaySound2D(CustomEvent);
    case SoundEventSltTag::Battle:
        return send(BattleEvent, SoundActuator::ReqPlayBattleSound);
    case SoundEventSltTag::GeneralUI:
        return send(GeneralUiEvent, SoundActuator::ReqPlayGeneralUiSound);
    case SoundEventSltTag::Music:
        return send(MusicEvent, SoundActuator::ReqPlayMusic);
    }
}

} // namespace DiroDA
