/*
 * Keeps the frame clock in one shared record. Advance rewrites it once per frame, and the getters
 * only read it, so what they return holds until the next call; the scale alone changes at once.
 */
#include "engine/core/time.h"

#include <algorithm>

namespace engine {
namespace {

constexpr float SmoothingWeight = 0.2f;

struct FrameTime {
    float scale = 1;
    float delta = 0;
    float smoothDelta = 0;
    float unscaledDelta = 0;
    float unscaledSmoothDelta = 0;
    int32_t frameCount = 0;
    // Summed as double, so that short frames still count after a long run.
    double elapsed = 0;
    double realElapsed = 0;
};

constinit FrameTime now;

} // namespace

float Time::Delta() {
    return now.delta;
}

float Time::SmoothDelta() {
    return now.smoothDelta;
}

float Time::UnscaledDelta() {
    return now.unscaledDelta;
}

int32_t Time::FrameCount() {
    return now.frameCount;
}

float Time::Scale() {
    return now.scale;
}

void Time::SetScale(float scale) {
    // NaN fails the comparison and also becomes 0.
    now.scale = scale > 0 ? scale : 0;
}

float Time::SinceStartup() {
    return static_cast<float>(now.elapsed);
}

float Time::RealSinceStartup() {
    return static_cast<float>(now.realElapsed);
}

void Time::Advance(float realDelta) {
    now.unscaledDelta = std::clamp(realDelta, 0.0f, LongestDelta);
    // The first frame sets the average outright instead of letting it climb from 0. Later, an
    // average of 0.02 and a frame of 0.07 give 0.03.
    const float weight = now.frameCount == 0 ? 1 : SmoothingWeight;
    now.unscaledSmoothDelta += (now.unscaledDelta - now.unscaledSmoothDelta) * weight;
    now.delta = now.unscaledDelta * now.scale;
    // The average is kept unscaled, so a new scale takes full effect here without being smoothed.
    now.smoothDelta = now.unscaledSmoothDelta * now.scale;
    now.elapsed += now.delta;
    now.realElapsed += realDelta;
    ++now.frameCount;
}

} // namespace engine
