// The application shell's silent stand-in for the sound service, and its list of banks to preload. All sound that is
// heard goes through SoundActuator.
#pragma once

#include "framework/foundation/vocabulary.h"

#include <filesystem>
#include <set>

namespace DiroDA {

struct SoundProxy {
    static constexpr const char* SoundInitTemplateName = "SoundInit";
    static constexpr const char* Sound2DSoundTemplateName = "Sound2DSound";

    static void BootSound() {}
    static Ref<SceneObject> Global2DSound() { return {}; }
    static void PlaySound2D(std::string_view /*name*/) {}
    static void PlaySound3D(std::string_view /*name*/, Ref<SceneObject>) {}
    static void SetSwitch2D(std::string_view /*group*/, std::string_view /*state*/) {}
    static void SetSwitch3D(std::string_view /*group*/, std::string_view /*state*/, Ref<SceneObject>) {}
    static void SetState(std::string_view /*group*/, std::string_view /*state*/) {}
    static void LoadSoundBank(std::string_view /*name*/) {}
    static void UnloadSoundBank(std::string_view /*name*/) {}

    // Relative to the working directory.
    static std::string GetAudioDlcPath() { return "Audio/SoundBank/Android/"; }
    static void SetAudioDlcPath() { std::filesystem::create_directories(GetAudioDlcPath()); }
};

using SoundModule = SoundProxy;

class SoundBanksPreLoadAux {
public:
    static inline bool SoundBankIsLoaded = false;

    static std::set<std::string>& SoundBankNameDict() {
        static std::set<std::string> names;
        return names;
    }

    // Ignored once the preload has run.
    static void AddPreLoadSoundBank(const std::string& name) {
        if (!SoundBankIsLoaded && !name.empty())
            SoundBankNameDict().insert(name);
    }

    static void TryDoPreLoad() {
        if (!std::exchange(SoundBankIsLoaded, true))
            std::ranges::for_each(SoundBankNameDict(), SoundProxy::LoadSoundBank);
    }

    static void Erease() {
        if (std::exchange(SoundBankIsLoaded, false))
            std::ranges::for_each(std::exchange(SoundBankNameDict(), {}), SoundProxy::UnloadSoundBank);
    }
};

} // namespace DiroDA
