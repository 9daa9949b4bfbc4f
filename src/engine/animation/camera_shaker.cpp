/*
 * Turns numbered presets into a moving view offset. Begin copies a preset into `shakes_`,
 * OnLateFrame ages the entries and drops the spent ones, and Displace adds up what is left and
 * writes it to the camera.
 */
#include "engine/animation/camera_shaker.h"

#include "engine/core/time.h"
#include "engine/render/camera.h"
#include "engine/scene/scene_object.h"

#include <algorithm>
#include <numbers>

namespace engine {

void CameraShaker::Preset::Describe(FieldList& fields) {
    fields("number", number)("duration", duration)("strength", strength)("frequency", frequency);
}

void CameraShaker::Describe(FieldList& fields) {
    fields("presets", presets);
}

CameraShaker::Running* CameraShaker::Find(int32_t number) {
    const auto found = std::ranges::find(shakes_, number, [](const Running& shake) { return shake.preset.number; });
    return found != shakes_.end() ? &*found : nullptr;
}

void CameraShaker::Begin(int32_t number, bool looping) {
    const auto preset = std::ranges::find(presets, number, &Preset::number);
    if (preset == presets.end())
        return;
    // A shake that loops goes on looping even when Shake restarts it; age and energy start afresh.
    if (Running* running = Find(number))
        *running = {*preset, looping || running->looping};
    else
        shakes_.push_back({*preset, looping});
}

void CameraShaker::Stop(int32_t number) {
    std::erase_if(shakes_, [number](const Running& shake) { return shake.preset.number == number; });
    // Needed because OnLateFrame does nothing once the list is empty, and the last offset would
    // stay on the camera.
    Displace();
}

void CameraShaker::StopFade(int32_t number) {
    constexpr float FadeSeconds = 0.15f;
    if (Running* running = Find(number)) {
        running->looping = false;
        // Energy drains at 1 / duration a second, so a shake at half energy is gone after 0.075
        // seconds. A preset shorter than 0.15 keeps its own pace.
        running->preset.duration = std::min(running->preset.duration, FadeSeconds);
    }
}

void CameraShaker::StopLoop(int32_t number) {
    if (Running* running = Find(number))
        running->looping = false;
}

void CameraShaker::StopAll() {
    shakes_.clear();
    Displace();
}

void CameraShaker::OnLateFrame() {
    if (shakes_.empty())
        return;
    for (Running& shake : shakes_) {
        shake.age += Time::Delta();
        // A duration of 0 takes all the energy at once, which avoids the division and ends the
        // shake in this frame.
        if (!shake.looping)
            shake.energy -= shake.preset.duration > 0 ? Time::Delta() / shake.preset.duration : 1;
    }
    std::erase_if(shakes_, [](const Running& shake) { return shake.energy <= 0; });
    Displace();
}

void CameraShaker::Displace() {
    // The axes swing at rates that do not divide, so that the path looks irregular without drawing random numbers.
    constexpr float VerticalRate = 0.77f;
    Vec2 offset(0);
    for (const Running& shake : shakes_) {
        // At frequency 20 and age 0.0125 this is a quarter turn: with strength 0.1 and full
        // energy, x is 0.1 and y about 0.094.
        const float angle = 2 * std::numbers::pi_v<float> * shake.preset.frequency * shake.age;
        offset += shake.preset.strength * shake.energy * Vec2(std::sin(angle), std::sin(angle * VerticalRate));
    }
    if (const auto camera = Owner().GetComponentInChildren<Camera>())
        camera->viewOffset = offset;
}

} // namespace engine
