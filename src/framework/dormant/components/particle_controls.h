// Components for an effect's template that scale its particles, hold their clip area, or run them in real time.
#pragma once

#include "framework/foundation/vocabulary.h"

namespace engine {
class ParticleSystem;
}

namespace DiroDA {

class ParticleScaleComp : public Component {
public:
    // Records the present particle sizes, length scales and velocity scales of the whole hierarchy.
    void InitScale();
    // Scales the object, and multiplies all three by the length of its scale vector.
    void SetScaleParam(float scale);
    void Describe(FieldList& fields) override;

    float ScaleSize = 1;

private:
    struct Sizes {
        Ref<engine::ParticleSystem> system;
        float size;
        float length;
        float velocity;
    };

    std::vector<Sizes> initialSizes;
};

// Only holds an area for whoever clips.
class ParticleSystemClipper : public Component {
public:
    engine::Vec4 GetClipArea() const { return V4Area; }
    void Describe(FieldList& fields) override;

    float FminX = 0;
    float FminY = 0;
    float FmaxX = 0;
    float FmaxY = 0;
    engine::Vec4 V4Area;
};

// Advances the particles of its object by real time, whatever the time scale.
class RunByRealTimeForParticale : public Component {
private:
    void OnStart() override { lastTime = Time::RealSinceStartup(); }
    void OnFrame() override;

    float lastTime = 0;
};

} // namespace DiroDA
