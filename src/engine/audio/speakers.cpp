#include <SDL.h>
#include <SDL_mixer.h>

#include <array>
#include <map>

#include "engine/assets/catalog.h"
#include "engine/audio/audio_output.h"
#include "engine/audio/sound_bank.h"
#include "engine/core/guard.h"
#include "engine/core/log.h"

namespace engine {
namespace {

constexpr int BufferSamples = 512;
constexpr int MusicChannels = 2; // One fades out while the other fades in.
constexpr int EffectChannels = 12;
constexpr int EffectGroup = 1;
// Leaves room for several effects on top of the music.
constexpr int ChunkVolume = MIX_MAX_VOLUME * 3 / 4;
// Two copies of a sound this close together are only heard as one that is too loud.
constexpr Uint64 RepeatMilliseconds = 45;

using Chunk = std::unique_ptr<Mix_Chunk, decltype(&Mix_FreeChunk)>;

int Milliseconds(float seconds) {
    return static_cast<int>(seconds * 1000);
}

Chunk LoadChunk(const std::string& sound) {
    Chunk chunk(nullptr, Mix_FreeChunk);
    // Whoever plays a sound may be halfway through a change to the save.
    Guard([&] { chunk.reset(Mix_LoadWAV(Catalog::PackFile(SoundFile(sound)).c_str())); });
    if (chunk)
        Mix_VolumeChunk(chunk.get(), ChunkVolume);
    else
        Log::Warning("The sound {0} cannot be read: {1}", sound, Mix_GetError());
    return chunk;
}

// Effects are read when first played and then kept. A piece of music is let go once it has fallen silent.
class Speakers final : public AudioOutput {
public:
    Speakers() {
        Mix_AllocateChannels(MusicChannels + EffectChannels);
        Mix_GroupChannels(MusicChannels, MusicChannels + EffectChannels - 1, EffectGroup);
    }

    ~Speakers() override {
        Mix_HaltChannel(-1);
        effects_.clear();
        for (Chunk& piece : music_)
            piece.reset();
        Mix_CloseAudio();
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }

    void PlayEffect(const std::string& sound) override {
        DropSilentMusic();
        const auto [entry, isNew] = effects_.try_emplace(sound);
        Effect& effect = entry->second;
        if (isNew)
            effect.chunk = LoadChunk(sound);
        const Uint64 now = SDL_GetTicks64();
        if (!effect.chunk || now < effect.notBefore)
            return;
        effect.notBefore = now + RepeatMilliseconds;
        const int idle = Mix_GroupAvailable(EffectGroup);
        const int channel = idle >= 0 ? idle : Mix_GroupOldest(EffectGroup);
        Mix_PlayChannel(std::max(channel, MusicChannels), effect.chunk.get(), 0);
    }

    void StopEffects() override { Mix_HaltGroup(EffectGroup); }

    void PlayMusic(const std::string& sound, bool loop, float fadeSeconds) override {
        StopMusic(fadeSeconds);
        musicChannel_ = (musicChannel_ + 1) % MusicChannels;
        Mix_HaltChannel(musicChannel_);
        Chunk& piece = music_[static_cast<std::size_t>(musicChannel_)];
        piece.reset();
        piece = LoadChunk(sound);
        if (piece) {
            // A fade that was cut short leaves its volume behind.
            Mix_Volume(musicChannel_, MIX_MAX_VOLUME);
            Mix_FadeInChannel(musicChannel_, piece.get(), loop ? -1 : 0, Milliseconds(fadeSeconds));
        }
    }

    void StopMusic(float fadeSeconds) override {
        // The mixer refuses to fade a channel whose fade-in has not yet left silence.
        if (Mix_Volume(musicChannel_, -1) == 0)
            Mix_HaltChannel(musicChannel_);
        else
            Mix_FadeOutChannel(musicChannel_, Milliseconds(fadeSeconds));
    }

    void SetPaused(bool paused) override { (paused ? Mix_Pause : Mix_Resume)(-1); }

private:
    void DropSilentMusic() {
        for (int channel = 0; channel < MusicChannels; ++channel)
            if (!Mix_Playing(channel))
                music_[static_cast<std::size_t>(channel)].reset();
    }

    struct Effect {
        Chunk chunk{nullptr, Mix_FreeChunk};
        Uint64 notBefore = 0;
    };

    std::map<std::string, Effect> effects_;
    std::array<Chunk, MusicChannels> music_{Chunk(nullptr, Mix_FreeChunk), Chunk(nullptr, Mix_FreeChunk)};
    int musicChannel_ = 0;
};

} // namespace

std::unique_ptr<AudioOutput> OpenSpeakers() {
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0) {
        // No change of format is allowed, so recordings stay as small in memory as they are on disk.
        if (Mix_OpenAudioDevice(SoundSampleRate, AUDIO_S16SYS, 1, BufferSamples, nullptr, 0) == 0)
            return std::make_unique<Speakers>();
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }
    Log::Info("Playing without sound: {0}", SDL_GetError());
    return nullptr;
}

} // namespace engine
