// Shakes the camera on or below its node by numbered presets, which add up. It moves the view and no node, so the
// camera can be tweened meanwhile.
#pragma once

#include "engine/core/geometry.h"
#include "engine/scene/component.h"

namespace engine {

class CameraShaker : public Component {
public:
    struct Preset {
        int32_t number = 0;
        float duration = 0.3f;
        // The widest swing on each axis, in world units.
        Vec2 strength{0.1f};
        // Swings a second.
        float frequency = 20;

        void Describe(FieldList& fields);
    };

    std::vector<Preset> presets;

    // A number without a preset does nothing. Starting a preset again restarts it.
    void Shake(int32_t number) { Begin(number, false); }
    void ShakeLoop(int32_t number) { Begin(number, true); }
    void Stop(int32_t number);
    // Lets it die away quickly.
    void StopFade(int32_t number);
    // Lets a looping one die away as a single shake does.
    void StopLoop(int32_t number);
    void StopAll();
    bool IsShaking() const { return !shakes_.empty(); }

    void Describe(FieldList& fields) override;
    void OnLateFrame() override;
    void OnDisable() override { StopAll(); }

private:
    struct Running {
        Preset preset;
        bool looping = false;
        float age = 0;
        // Falls from 1 to 0 over the preset's duration.
        float energy = 1;
    };

    void Begin(int32_t number, bool looping);
    Running* Find(int32_t number);
    void Displace();

    std::vector<Running> shakes_;
};

} // namespace engine
