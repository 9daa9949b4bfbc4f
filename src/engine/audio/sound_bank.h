// A sound bank as the pack holds it: named events, each an action on the music or on the effects. The content builder
// writes these and the audio system reads them.
#pragma once

#include "engine/core/records/fields.h"

namespace engine {

// Of every recording, all of which are 16-bit mono.
constexpr int SoundSampleRate = 32000;

ENGINE_ENUM(SoundAction, uint8_t, Effect, Music, StopMusic, ResumeMusic, MuteEffects, UnmuteEffects, MuteMusic,
            UnmuteMusic);

struct SoundEvent {
    SoundAction action = SoundAction::Effect;
    // Effects are all played at once; music has one sound.
    std::vector<std::string> play;
    // When the switch or state of this name has a value among `cases`, that is played instead.
    std::string group;
    OrderedMap<std::string, std::vector<std::string>> cases;
    float fade = 0;
    bool loop = false;

    void Describe(FieldList& fields) {
        fields("action", action)("play", play)("group", group)("cases", cases)("fade", fade)("loop", loop);
    }
};

using SoundBank = OrderedMap<std::string, SoundEvent>;

// Paths within the pack.
inline std::string SoundBankFile(const std::string& bank) {
    return "sound/" + bank + ".json";
}

inline std::string SoundFile(const std::string& sound) {
    return "sound/" + sound + ".wav";
}

} // namespace engine
