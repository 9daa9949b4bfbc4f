#pragma once

#include "framework/foundation/vocabulary.h"
#include "system/sound/sound_tags.h"

namespace DiroDA {

// Placed on a template, it posts one sound event each time its object is enabled. `EventSltTag` says which of the
// other four fields names the event.
class SoundEventAssistant : public Component {
public:
    SoundEventSltTag EventSltTag = SoundEventSltTag::Custom;
    std::string CustomEvent;
    GeneralUiEventTag GeneralUiEvent = GeneralUiEventTag::NULL_;
    BattleEventTag BattleEvent = BattleEventTag::NULL_;
    MusicEventTag MusicEvent = MusicEventTag::NULL_;

    void Describe(FieldList& fields) override;
    void OnEnable() override { TrySendSoundEvent(); }
    void TrySendSoundEvent();
};

} // namespace DiroDA
