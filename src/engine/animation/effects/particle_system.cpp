/*
 * Runs an emitter whose particles live in a plain vector. Once a frame Advance moves and ages the
 * particles, drops the dead, asks BirthsDue how many are owed and has Emit create them. Running
 * and paused are separate states: a stopped system still moves its remaining particles, while a
 * paused one keeps everything still. The public controls act on the whole family below the node,
 * but enabling and disabling act on one system. Draw changes no particle.
 */
#include "engine/animation/effects/particle_system.h"

#include "engine/core/time.h"
#include "engine/scene/scene_object.h"

namespace engine {

void ParticleSystem::Describe(FieldList& fields) {
    Drawable::Describe(fields);
    Settings& s = settings;
    fields("sprite", s.sprite)("blend", s.blend)("colors", s.colors);
    fields("autoPlay", s.autoPlay)("delay", s.delay)("duration", s.duration)("loop", s.loop);
    fields("burst", s.burst)("rate", s.rate)("maxParticles", s.maxParticles);
    fields("worldSpace", s.worldSpace)("unscaledTime", s.unscaledTime);
    fields("lifetime", s.lifetime)("direction", s.direction)("speed", s.speed)("radius", s.radius)("area", s.area);
    fields("gravity", s.gravity)("drag", s.drag)("size", s.size)("rotation", s.rotation)("spin", s.spin);
    fields("align", s.align)("lengthScale", s.lengthScale)("velocityScale", s.velocityScale);
    fields("scaleOverLife", s.scaleOverLife)("colorOverLife", s.colorOverLife);
    fields("alphaOverLife", s.alphaOverLife);
}

// Emission takes the time modulo the duration, and drawing divides the age by the lifetime, so
// neither may be 0. Both ends of the lifetime are checked because a particle draws a value between
// them.
void ParticleSystem::OnTemplateRead() {
    if (!settings.sprite)
        throw DataError("particles need a sprite");
    if (settings.duration <= 0 || settings.lifetime.x <= 0 || settings.lifetime.y <= 0)
        throw DataError("the duration and lifetime of particles must be above 0");
}

std::vector<Ref<ParticleSystem>> ParticleSystem::Family() const {
    return Owner().GetComponentsInChildren<ParticleSystem>();
}

void ParticleSystem::Restart() {
    running_ = true;
    burstDue_ = true;
    // Time below 0 is the delay still to be waited out; BirthsDue gives nothing until it reaches
    // 0.
    time_ = -settings.delay;
    owed_ = 0;
    // Without this, the first births would be strung out from the place where the last run ended.
    lastOrigin_.reset();
}

void ParticleSystem::Play() {
    for (const auto& system : Family())
        if (!std::exchange(system->paused_, false) && !system->running_)
            system->Restart();
}

void ParticleSystem::Pause() {
    for (const auto& system : Family())
        system->paused_ = true;
}

void ParticleSystem::Stop() {
    for (const auto& system : Family()) {
        system->running_ = false;
        system->paused_ = false;
    }
}

void ParticleSystem::Clear() {
    for (const auto& system : Family())
        system->particles_.clear();
}

void ParticleSystem::Simulate(float seconds) {
    for (const auto& system : Family()) {
        // Goes straight to Advance, so it works on a paused system too. One that is not running
        // only ages its particles.
        system->Advance(seconds);
        system->paused_ = true;
    }
}

void ParticleSystem::OnEnable() {
    if (settings.autoPlay)
        Restart();
}

void ParticleSystem::OnDisable() {
    particles_.clear();
    running_ = false;
    paused_ = false;
}

// Late, so that particles are born where this frame's motion has put the node.
void ParticleSystem::OnLateFrame() {
    const float delta = settings.unscaledTime ? Time::UnscaledDelta() : Time::Delta();
    if (IsPlaying() && delta > 0)
        Advance(delta);
}

void ParticleSystem::Advance(float delta) {
    // Exponential decay, so that the loss hardly depends on the frame rate: two half steps keep
    // the same share as a whole one. A drag of 2 over 0.5 seconds keeps about 0.37 of the speed.
    const float speedKept = std::exp(-settings.drag * delta);
    for (Particle& particle : particles_) {
        particle.age += delta;
        particle.velocity = particle.velocity * speedKept + settings.gravity * delta;
        particle.position += particle.velocity * delta;
        particle.rotation += particle.spin * delta;
    }
    // Before the births, so that the dead make room under maxParticles and the newborn start at
    // age 0, unmoved.
    std::erase_if(particles_, [](const Particle& particle) { return particle.age >= particle.lifetime; });
    if (!running_)
        return;

    // Births are spread over the way that the node has come, or a fast one would leave clumps.
    Affine birthplace = Affine::From(GetTransform().LocalToWorld());
    const Vec2 to = birthplace.origin;
    // Updated even while `emitting` is off, so that switching it on does not fill the way covered
    // meanwhile.
    const Vec2 from = std::exchange(lastOrigin_, to).value_or(to);
    // Asked for even if no birth may follow. Births that `emitting` or maxParticles prevents are
    // dropped, not saved up.
    const int births = BirthsDue(delta);
    for (int i = 1; emitting && i <= births && ParticleCount() < settings.maxParticles; ++i) {
        // Four births fall at 0.25, 0.5, 0.75 and 1 of the way, the last at the node itself.
        birthplace.origin = glm::mix(from, to, static_cast<float>(i) / births);
        Emit(birthplace);
    }
}

int ParticleSystem::BirthsDue(float delta) {
    // Leaves the delay out of the count: going from -0.1 to 0.2 at a rate of 20 owes 4 births, not
    // 6.
    const float before = std::max(time_, 0.0f);
    time_ += delta;
    if (time_ < 0)
        return 0;
    owed_ += settings.rate * ((settings.loop ? time_ : std::min(time_, settings.duration)) - before);
    // The fraction is carried over, so low rates still add up: 2.5 owed gives 2 now and keeps 0.5.
    const int steady = static_cast<int>(owed_);
    owed_ -= steady;
    const int burst = std::exchange(burstDue_, false) ? settings.burst : 0;
    if (time_ >= settings.duration) {
        // Keeps the excess, whose births were counted above for a loop. At a duration of 1, a time
        // of 1.1 becomes 0.1, and the next call counts from there.
        time_ = std::fmod(time_, settings.duration);
        running_ = settings.loop;
        burstDue_ = true;
    }
    return steady + burst;
}

void ParticleSystem::Emit(const Affine& birthplace) {
    const Vec2 heading = Affine::Place({0, 0}, Pick(settings.direction)).y;
    const Vec2 inArea{Pick({-0.5f, 0.5f}), Pick({-0.5f, 0.5f})};
    const auto& colors = settings.colors;
    // Values are drawn in the order written, after the heading and the area, so reordering the
    // fields changes what a given random sequence produces.
    particles_.push_back({
        .birthplace = birthplace,
        .position = heading * Pick(settings.radius) + inArea * settings.area,
        .velocity = heading * Pick(settings.speed),
        .rotation = Pick(settings.rotation),
        .spin = Pick(settings.spin),
        .size = Pick(settings.size),
        .age = 0,
        .lifetime = Pick(settings.lifetime),
        .color = colors.empty() ? Color() : colors[random_.Next() % colors.size()],
    });
}

void ParticleSystem::Draw(const Painter& painter) {
    if (!settings.sprite)
        return;
    Painter pixels = painter.InPixels();
    pixels.blend = settings.blend;
    const Affine pixelsToUnits = Affine::Scale(Vec2(painter.unitsPerPixel));
    for (const Particle& particle : particles_) {
        // Replaces the node's present placement with the one at birth. Reading from the right,
        // pixels become units, then world, then picture.
        if (settings.worldSpace)
            pixels.toPicture = painter.worldToPicture * particle.birthplace * pixelsToUnits;
        const float life = particle.age / particle.lifetime;
        const float heading = settings.align ? glm::degrees(std::atan2(-particle.velocity.x, particle.velocity.y)) : 0;
        const Vec2 size = settings.scaleOverLife.At(life, Vec2(1)) * particle.size * sizeScale;
        Color tint = color * particle.color * settings.colorOverLife.At(life);
        tint.a *= settings.alphaOverLife.At(life, 1);
        // Both axes are divided by the width, which keeps the proportions: a 48 by 96 sprite at
        // size 24 is drawn 24 by 48.
        Vec2 scale = size / settings.sprite->size.x;
        if (settings.align) {
            // A length in pixels: a speed of 300 and a velocityScale of 0.1 add 30, which is 0.5
            // of scale for a sprite 60 high.
            const float streak = glm::length(particle.velocity) * settings.velocityScale;
            scale.y = scale.y * settings.lengthScale + streak / settings.sprite->size.y;
        }
        pixels.DrawSprite(*settings.sprite, Affine::Place(particle.position, particle.rotation + heading, scale), tint);
    }
}

} // namespace engine
