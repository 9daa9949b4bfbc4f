/*
 * Turns posted events into calls on the current output. PostEvent tells the listeners, looks the
 * event up in the loaded banks, picks its sounds by switch or state and performs its action. All
 * of this works on one shared State, which is kept up to date even while there is no output or the
 * music is muted. That is how the right loop can start when an output arrives or the music is
 * unmuted.
 */
#include "engine/audio/audio.h"

#include "engine/assets/catalog.h"
#include "engine/audio/audio_output.h"
#include "engine/audio/sound_bank.h"
#include "engine/core/guard.h"
#include "engine/scene/scene_object.h"

#include <map>

namespace engine::Audio {
namespace {

constexpr float MuteFadeSeconds = 0.2f;

using Choices = std::map<std::string, std::string>;

struct ObjectSwitches {
    Ref<SceneObject> object;
    Choices values;
};

struct State {
    std::map<std::string, SoundBank> banks;
    Choices states;
    std::vector<ObjectSwitches> switches;
    Event<const std::string&> posted;
    std::unique_ptr<AudioOutput> output;
    bool effectsMuted = false;
    bool musicMuted = false;
    // The loop that is playing, or would be if it were not muted or stopped.
    std::string loop;
    bool musicStopped = false;
};

State& TheState() {
    static State state;
    return state;
}

// Banks are searched in the order of their names, so the first one wins when two define the same
// event.
const SoundEvent* FindEvent(const std::string& name) {
    for (const auto& [bankName, bank] : TheState().banks)
        if (const SoundEvent* found = bank.Find(name))
            return found;
    return nullptr;
}

std::string ChoiceFor(const std::string& group, Ref<SceneObject> source) {
    for (const auto& [object, values] : TheState().switches)
        if (object == source && values.contains(group))
            return values.at(group);
    return StateOf(group);
}

// A group without a value, or with one that has no case, falls back to the event's ordinary
// sounds.
const std::vector<std::string>& SoundsOf(const SoundEvent& event, Ref<SceneObject> source) {
    const auto* found = event.cases.Find(ChoiceFor(event.group, source));
    return found ? *found : event.play;
}

void ResumeLoop(State& state, float fade) {
    if (state.output && !state.musicMuted && !state.musicStopped && !state.loop.empty())
        state.output->PlayMusic(state.loop, true, fade);
}

// Asking for the loop that is already current changes nothing, so it plays on without a restart. A
// sound that does not loop clears the remembered loop, and nothing is resumed after it.
void ChangeMusic(State& state, const std::string& sound, const SoundEvent& event) {
    if (sound == state.loop && !state.musicStopped)
        return;
    state.loop = event.loop ? sound : "";
    state.musicStopped = false;
    if (state.output && !state.musicMuted)
        state.output->PlayMusic(sound, event.loop, event.fade);
}

void Perform(State& state, const SoundEvent& event, const std::vector<std::string>& sounds) {
    switch (event.action) {
    case SoundAction::Effect:
        // Effects posted while muted are dropped and not made up for later.
        for (const std::string& sound : sounds)
            if (state.output && !state.effectsMuted)
                state.output->PlayEffect(sound);
        break;
    case SoundAction::Music:
        if (!sounds.empty())
            ChangeMusic(state, sounds.front(), event);
        break;
    case SoundAction::StopMusic:
        // The loop's name is kept for ResumeMusic.
        state.musicStopped = true;
        if (state.output)
            state.output->StopMusic(event.fade);
        break;
    case SoundAction::ResumeMusic:
        // Acts only after a real stop; otherwise a loop that is still playing would start over.
        if (std::exchange(state.musicStopped, false))
            ResumeLoop(state, event.fade);
        break;
    case SoundAction::MuteEffects:
        state.effectsMuted = true;
        if (state.output)
            state.output->StopEffects();
        break;
    case SoundAction::UnmuteEffects:
        state.effectsMuted = false;
        break;
    case SoundAction::MuteMusic:
        // Music events go on changing the remembered loop while muted. If loop A plays, is muted
        // and an event asks for loop B, unmuting starts B.
        state.musicMuted = true;
        if (state.output)
            state.output->StopMusic(MuteFadeSeconds);
        break;
    case SoundAction::UnmuteMusic:
        if (std::exchange(state.musicMuted, false))
            ResumeLoop(state, MuteFadeSeconds);
        break;
    }
}

} // namespace

void LoadBank(const std::string& bank) {
    const std::string file = SoundBankFile(bank);
    // The file is read and parsed before the map is touched, so a bank that fails to load leaves
    // an earlier one of the same name in place.
    if (Catalog::IsOpen() && Catalog::HasPackFile(file))
        Guard([&] { TheState().banks[bank] = FromJson<SoundBank>(Catalog::ReadPackFile(file)); });
}

void UnloadBank(const std::string& bank) {
    TheState().banks.erase(bank);
}

bool HasEvent(const std::string& event) {
    return FindEvent(event) != nullptr;
}

// Listeners run before the lookup, so one that loads or unloads a bank affects this very event and
// leaves no stale pointer behind.
void PostEvent(const std::string& event, Ref<SceneObject> source) {
    if (!source)
        return;
    Posted().Invoke(event);
    if (const SoundEvent* found = FindEvent(event))
        Perform(TheState(), *found, SoundsOf(*found, source));
}

void SetSwitch(const std::string& group, const std::string& value, Ref<SceneObject> source) {
    auto& switches = TheState().switches;
    // Entries of objects that are gone are dropped here, which keeps the list from growing and
    // means that an empty source matches none of those left.
    std::erase_if(switches, [](const ObjectSwitches& entry) { return !entry.object; });
    if (const auto entry = std::ranges::find(switches, source, &ObjectSwitches::object); entry != switches.end())
        entry->values[group] = value;
    else if (source)
        switches.push_back({source, {{group, value}}});
}

void SetState(const std::string& group, const std::string& value) {
    TheState().states[group] = value;
}

std::string StateOf(const std::string& group) {
    const auto found = TheState().states.find(group);
    return found != TheState().states.end() ? found->second : "";
}

Event<const std::string&>& Posted() {
    return TheState().posted;
}

// A new output picks up the remembered loop, unless the music is muted or stopped. A sound that
// does not loop is not picked up.
void SetOutput(std::unique_ptr<AudioOutput> output) {
    TheState().output = std::move(output);
    ResumeLoop(TheState(), MuteFadeSeconds);
}

void SetPaused(bool paused) {
    if (TheState().output)
        TheState().output->SetPaused(paused);
}

} // namespace engine::Audio
