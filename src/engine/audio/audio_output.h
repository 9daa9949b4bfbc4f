// Where sound goes. The audio system decides what is heard and an output plays the recordings; without one the game
// runs in silence. Recordings are named as in the banks.
#pragma once

#include <memory>
#include <string>

namespace engine {

class AudioOutput {
public:
    virtual ~AudioOutput() = default;

    virtual void PlayEffect(const std::string& sound) = 0;
    virtual void StopEffects() = 0;
    // Fades the running music out while the new one fades in.
    virtual void PlayMusic(const std::string& sound, bool loop, float fadeSeconds) = 0;
    virtual void StopMusic(float fadeSeconds) = 0;
    virtual void SetPaused(bool paused) = 0;
};

// The machine's speakers, or null when it has none.
std::unique_ptr<AudioOutput> OpenSpeakers();

} // namespace engine
