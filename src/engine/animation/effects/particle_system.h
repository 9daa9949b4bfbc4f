// Emits small sprites that fly, turn, grow and fade, in the world or inside a canvas. It starts afresh whenever it
// becomes active. Lengths are pixels of art, and angles are degrees anticlockwise from the node's up axis.
#pragma once

#include "engine/animation/keyframes.h"
#include "engine/core/random.h"
#include "engine/render/drawable.h"
#include "engine/render/images/sprite.h"

namespace engine {

class ParticleSystem : public Drawable {
public:
    // A pair is the lowest and the highest value that a particle may draw; in content one number stands for both.
    struct Settings {
        SpritePtr sprite;
        BlendMode blend = BlendMode::Normal;
        // Each particle takes one of these, times the drawable's colour.
        std::vector<Color> colors;

        bool autoPlay = true;
        float delay = 0;
        // Of one round of emission: `burst` particles at its start and `rate` a second during it.
        float duration = 1;
        bool loop = false;
        int32_t burst = 0;
        float rate = 0;
        int32_t maxParticles = 200;
        // Particles stay where they were born when the node moves on.
        bool worldSpace = false;
        bool unscaledTime = false;

        Vec2 lifetime{0.5f};
        Vec2 direction{0, 360};
        Vec2 speed{0};
        // Born this far out along the direction, and anywhere in a box of `area`.
        Vec2 radius{0};
        Vec2 area{0};
        Vec2 gravity{0};
        // The rate at which speed is lost.
        float drag = 0;
        // The width of the sprite.
        Vec2 size{24};
        Vec2 rotation{0};
        Vec2 spin{0};
        // Points the sprite's top along its flight.
        bool align = false;
        // An aligned sprite is drawn this many times as long, and longer still by the way it flies in that many
        // seconds.
        float lengthScale = 1;
        float velocityScale = 0;
        // Keyed from 0 at birth to 1 at death.
        Keyframes<Vec2> scaleOverLife;
        Keyframes<Color> colorOverLife;
        Keyframes<float> alphaOverLife;
    };

    Settings settings;
    // Switched off, it goes on running but gives birth to nothing.
    bool emitting = true;
    // Multiplies every size.
    float sizeScale = 1;

    // Each of these acts on the systems below this node too.
    // Resumes after a pause, starts a stopped or finished one, and leaves a running one alone.
    void Play();
    void Pause();
    // Ends the emission; the particles live out their time.
    void Stop();
    void Clear();
    // Moves them on by hand and leaves them paused.
    void Simulate(float seconds);

    bool IsPlaying() const { return !paused_ && (running_ || !particles_.empty()); }
    int ParticleCount() const { return static_cast<int>(particles_.size()); }

    void Describe(FieldList& fields) override;
    void OnTemplateRead() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnLateFrame() override;
    void Draw(const Painter& painter) override;

private:
    struct Particle {
        // The node's place in the world when it was born.
        Affine birthplace;
        Vec2 position;
        Vec2 velocity;
        float rotation;
        float spin;
        float size;
        float age;
        float lifetime;
        Color color;
    };

    std::vector<Ref<ParticleSystem>> Family() const;
    void Restart();
    void Advance(float delta);
    int BirthsDue(float delta);
    void Emit(const Affine& birthplace);
    float Pick(Vec2 range) { return range.x + (range.y - range.x) * static_cast<float>(random_.NextDouble()); }

    std::vector<Particle> particles_;
    Random random_{static_cast<uint64_t>(InstanceId())};
    std::optional<Vec2> lastOrigin_;
    float time_ = 0;
    float owed_ = 0;
    bool burstDue_ = false;
    bool running_ = false;
    bool paused_ = false;
};

} // namespace engine
