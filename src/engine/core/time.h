// Frame time. The deltas are fixed for a whole frame; the frame loop moves them on, by the real clock in the game and
// by hand in tests.
#pragma once

#include <cstdint>

namespace engine {

// Timers take one of these two and never a bare number, so that one second cannot be mistaken for one frame.
struct Seconds {
    constexpr explicit Seconds(float seconds = 0) : value(seconds) {}
    float value;
};

struct Frames {
    constexpr explicit Frames(int32_t frames = 0) : value(frames) {}
    int32_t value;
};

class Time {
public:
    // The length of a physics step, in scaled time.
    static constexpr float PhysicsStep = 0.02f;
    // A longer frame counts as this long, so that a stall does not skip the battle ahead.
    static constexpr float LongestDelta = 1.0f / 3;

    static float Delta();
    // The scaled delta with its jitter evened out.
    static float SmoothDelta();
    static float UnscaledDelta();

    // 0 before the first frame and 1 during it.
    static int32_t FrameCount();

    // Reads back at once and scales the deltas from the next frame on. A negative scale counts as 0.
    static float Scale();
    static void SetScale(float scale);

    static float SinceStartup();
    // The sum of the frames' real lengths, neither scaled nor capped.
    static float RealSinceStartup();

    // Starts the next frame, `realDelta` seconds after the last one. Called by the frame loop.
    static void Advance(float realDelta);
};

} // namespace engine
