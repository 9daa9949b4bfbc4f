#pragma once

#include <string>

#include "framework/foundation/vocabulary.h"
#include "system/sound/sound_tags.h"

namespace DiroDA {

// The game's one sound service. Every sound is an event posted on one global object; blank names and tags that name no
// sound are dropped. It also keeps the two mute settings in the device store.
class SoundActuator {
public:
    static inline Ref<SceneObject> SoundActuatorDock;
    static inline Ref<SceneObject> SoundInitGo;
    static inline Ref<SceneObject> Global2DSound;
    static inline bool SoundMuteTagVal = false;
    static inline bool MusicMuteTagVal = false;

    // Throws when one of the two sound templates is missing.
    static void BootUp();
    static void TryLoadBank();
    static void TryLoadMuteSetting();
    static void StartPlayMusic() { PlaySound2D("PlayMusic"); }

    static void PlaySound2D(const std::string& eventName);
    static void ReqPlayBattleSound(BattleEventTag battleEventTag);
    static void ReqPlayMusic(MusicEventTag musicEventTag);
    static void ReqPlayGeneralUiSound(GeneralUiEventTag generalUiEventTag);

    static void ReqPlayHitSound(const std::string& prefix, HitSoundSuffixTag suffixTag, const std::string& suffixStr,
                                bool ignorePrefix, HitSoundSuffixSltTag sltTag);
    static void ReqPlayHitSound(const std::string& prefix, HitSoundSuffixTag suffixTag);
    static void ReqPlayHitSound(const std::string& prefix, const std::string& suffix);
    // "hit_by_blade", or with a prefix "wood_hit_by_blade". Empty for a blank suffix.
    static const std::string& AcquireHitEventFullTag(const std::string& prefix, const std::string& suffix);

    static void LoadSoundBank(const std::string& bankName);
    static void UnloadSoundBank(const std::string& bankName);
    static void SetSwitch2D(const std::string& switchGroup, const std::string& switchState);
    static void SetState(const std::string& stateGroup, const std::string& state);

    static void SetSoundMuteTag(bool isMute);
    static void SetMusicMuteTag(bool isMute);
    static void SaveMuteTag();
    static void ConferMuteTagToSound();

    static bool SoundTagIsIllegal(std::string_view tag);
};

} // namespace DiroDA
