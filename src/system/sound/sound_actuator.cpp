/*
 * Turns tags and names into events for the audio engine and keeps the two mute settings in the
 * device store. Tag sounds, hit sounds and mute changes all end in PlaySound2D, which posts on one
 * shared scene object. BootUp creates that object, so it has to run before anything is played,
 * before a switch is set and before the mute settings are loaded, as loading them posts events.
 * Blank names are dropped before they reach the audio engine.
 */
#include "system/sound/sound_actuator.h"

#include <map>

#include "data/assets/parcel_deposit.h"
#include "engine/audio/audio.h"
#include "engine/core/text.h"
#include "engine/device/store/key_value_store.h"
#include "framework/foundation/layers.h"

namespace DiroDA {
namespace {

namespace Store = engine::KeyValueStore;

// The stored word is also the name of the event that applies it.
struct MuteSetting {
    const char* key;
    const char* offWord;
    const char* onWord;
    // Points at the flag in SoundActuator, so the loops over the table can read and set both flags
    // without naming them.
    bool* muted;

    // Follows the flag's present value, so the flag must be changed before saving or posting.
    const char* Word() const { return *muted ? offWord : onWord; }
};

constexpr std::array<MuteSetting, 2> MuteSettings{{
    {"__@@SoundMuteSettingTagKey@@__", "Mute_SE", "UnMute_SE", &SoundActuator::SoundMuteTagVal},
    {"__@@MusicMuteSettingTagKey@@__", "Mute_Music", "UnMute_Music", &SoundActuator::MusicMuteTagVal},
}};

// Needs SoundActuatorDock, which BootUp therefore builds first. The instance sits at the dock's
// own position.
Ref<SceneObject> InstantiateUnderDock(const std::string& templateName) {
    const auto parcel =
        AssetLoaderWidget::ReqLoadAsset<ObjectTemplate>(templateName, AssetCategoryTag::ACT_BasicWidget, true);
    AssetReqParcelDepositEngineExt::DepositGoAssetReqParcel(SoundActuator::SoundActuatorDock, parcel);
    const Ref<SceneObject> instance = Require(parcel).AssetReqResult->Instantiate();
    LayerAux::MarkAsLogicGo(instance, templateName);
    instance->SetParent(SoundActuator::SoundActuatorDock);
    instance->GetTransform().SetLocalPosition(Vec3(0));
    return instance;
}

template <class TagT>
void PlayTag(TagT tag) {
    // The enumerator's name is the event name, so renaming an enumerator changes which event is
    // posted. Tags that name no sound are skipped silently.
    if (NamesSound(tag))
        SoundActuator::PlaySound2D(EnumName(tag));
}

} // namespace

void SoundActuator::BootUp() {
    SoundActuatorDock = LayerAux::BuildLogicGo("SoundActuator");
    SoundInitGo = InstantiateUnderDock("SoundInit");
    Global2DSound = InstantiateUnderDock("Sound2DSound");
    // Sets the world position, so the object sits at the origin wherever the dock is.
    Global2DSound->GetTransform().SetPosition(Vec3(0));
}

void SoundActuator::TryLoadBank() {
    for (const char* bankName : {"Music", "GeneralUI", "Battle"})
        LoadSoundBank(bankName);
}

void SoundActuator::TryLoadMuteSetting() {
    // Only the first key is checked, because SaveMuteTag writes both together. When it is absent
    // both sounds start unmuted, and the loop below reads back the words just saved.
    if (!Store::HasKey(MuteSettings.front().key)) {
        SoundMuteTagVal = false;
        MusicMuteTagVal = false;
        SaveMuteTag();
    }
    for (const MuteSetting& setting : MuteSettings) {
        const std::string word = Store::GetString(setting.key);
        // An unknown word leaves the flag as it was. For the first setting, "Mute_SE" gives true
        // and "UnMute_SE" gives false.
        if (word == setting.offWord || word == setting.onWord)
            *setting.muted = word == setting.offWord;
    }
    ConferMuteTagToSound();
}

void SoundActuator::PlaySound2D(const std::string& eventName) {
    if (!SoundTagIsIllegal(eventName))
        engine::Audio::PostEvent(eventName, Global2DSound);
}

void SoundActuator::ReqPlayBattleSound(BattleEventTag battleEventTag) {
    PlayTag(battleEventTag);
}

void SoundActuator::ReqPlayMusic(MusicEventTag musicEventTag) {
    PlayTag(musicEventTag);
}

void SoundActuator::ReqPlayGeneralUiSound(GeneralUiEventTag generalUiEventTag) {
    PlayTag(generalUiEventTag);
}

// Picks the suffix from the tag or from the string as sltTag says; any other value plays nothing.
// Ignoring the prefix means passing an empty one, which leaves it out of the event name.
void SoundActuator::ReqPlayHitSound(const std::string& prefix, HitSoundSuffixTag suffixTag,
                                    const std::string& suffixStr, bool ignorePrefix, HitSoundSuffixSltTag sltTag) {
    const std::string usedPrefix = ignorePrefix ? std::string() : prefix;
    if (sltTag == HitSoundSuffixSltTag::UseHitSoundSuffixTag)
        ReqPlayHitSound(usedPrefix, suffixTag);
    else if (sltTag == HitSoundSuffixSltTag::UseInputString)
        ReqPlayHitSound(usedPrefix, suffixStr);
}

void SoundActuator::ReqPlayHitSound(const std::string& prefix, HitSoundSuffixTag suffixTag) {
    if (NamesSound(suffixTag))
        ReqPlayHitSound(prefix, EnumName(suffixTag));
    else
        Log::Error("[Sound Error][Suffix Tag Is Illegal][Prefix: {0} ][{1}]", prefix, suffixTag);
}

void SoundActuator::ReqPlayHitSound(const std::string& prefix, const std::string& suffix) {
    // An empty name is the sign that the suffix was blank. In that case AcquireHitEventFullTag has
    // already logged an error, and this adds a second one.
    if (const std::string& eventName = AcquireHitEventFullTag(prefix, suffix); !eventName.empty())
        PlaySound2D(eventName);
    else
        Log::Error("[Sound Error][Acquire Hit Sound Full Tag Is NULL][Prefix: {0} ]", prefix);
}

// Builds each name once and then serves it from the cache: "sword" and "fire" give
// "sword_hit_by_fire", and a blank prefix gives "hit_by_fire". The returned reference stays valid,
// because a std::map does not move its elements and nothing is erased here.
const std::string& SoundActuator::AcquireHitEventFullTag(const std::string& prefix, const std::string& suffix) {
    static const std::string none;
    static std::map<std::string, std::map<std::string, std::string>> namesByPrefixAndSuffix;

    const std::string& usedPrefix = SoundTagIsIllegal(prefix) ? none : prefix;
    if (SoundTagIsIllegal(suffix)) {
        Log::Error("[Sound Error][Hit Sound Event Suffix Is NULL][Prefix: {0} ]", usedPrefix);
        return none;
    }
    std::string& name = namesByPrefixAndSuffix[usedPrefix][suffix];
    // Empty only when the lookup has just created the entry, since a finished name contains at
    // least "hit_by_".
    if (name.empty())
        name = usedPrefix + (usedPrefix.empty() ? "" : "_") + "hit_by_" + suffix;
    return name;
}

void SoundActuator::LoadSoundBank(const std::string& bankName) {
    if (!SoundTagIsIllegal(bankName))
        engine::Audio::LoadBank(bankName);
}

void SoundActuator::UnloadSoundBank(const std::string& bankName) {
    if (!SoundTagIsIllegal(bankName))
        engine::Audio::UnloadBank(bankName);
}

// Both names must be filled in. The switch applies to the shared 2D object, whereas SetState
// passes no object at all.
void SoundActuator::SetSwitch2D(const std::string& switchGroup, const std::string& switchState) {
    if (!SoundTagIsIllegal(switchGroup) && !SoundTagIsIllegal(switchState))
        engine::Audio::SetSwitch(switchGroup, switchState, Global2DSound);
}

void SoundActuator::SetState(const std::string& stateGroup, const std::string& state) {
    if (!SoundTagIsIllegal(stateGroup) && !SoundTagIsIllegal(state))
        engine::Audio::SetState(stateGroup, state);
}

// The flag is set first because saving and posting both read it. Both steps go through the whole
// table, so the music word is stored and posted again as well.
void SoundActuator::SetSoundMuteTag(bool isMute) {
    SoundMuteTagVal = isMute;
    SaveMuteTag();
    ConferMuteTagToSound();
}

void SoundActuator::SetMusicMuteTag(bool isMute) {
    MusicMuteTagVal = isMute;
    SaveMuteTag();
    ConferMuteTagToSound();
}

void SoundActuator::SaveMuteTag() {
    for (const MuteSetting& setting : MuteSettings)
        Store::SetString(setting.key, setting.Word());
}

// Posts each setting's word as an event, which is how the audio engine learns of the flags;
// changing a flag alone is not heard.
void SoundActuator::ConferMuteTagToSound() {
    for (const MuteSetting& setting : MuteSettings)
        PlaySound2D(setting.Word());
}

bool SoundActuator::SoundTagIsIllegal(std::string_view tag) {
    return engine::IsBlank(tag);
}

} // namespace DiroDA
