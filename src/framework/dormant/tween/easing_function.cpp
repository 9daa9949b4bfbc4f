/*
 * Computes each easing curve in normalised form, as the share of the way covered and the slope at
 * that time, then scales both from start to end. Out and in-out forms are built by templates from
 * a single curve, so a change to one curve reaches every form made from it. The NIVO_EASES list
 * drives both the lookup switch and the public definitions, so a name added there also needs a
 * curve of the same name in the curves namespace. Nothing is stored between calls.
 */
#include "framework/dormant/tween/easing_function.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace Hollowmere::Nivo {
namespace {

// The eased share of the way from start to end, and how fast it changes.
struct Sample {
    float share;
    float slope;
};

// Each family is written once, as its ease-in; its other two members are made from that.
namespace curves {

constexpr float Pi = std::numbers::pi_v<float>;
constexpr float TenLn2 = 10 * EasingFunction::NATURAL_LOG_OF_2;
constexpr float Overshoot = 1.70158f;
// InOut halves the distance of its curve and with it the depth of the dip, so the in-out form
// starts from this larger pull of about 2.595.
constexpr float WideOvershoot = Overshoot * 1.525f;

// Plays a curve backwards from its far end. Time and share are both flipped, so the two sign
// changes cancel and the slope passes through as it is. Power<2> at 0.25 is sampled at 0.75, which
// gives 0.5625 and slope 1.5; the result is 0.4375 with slope 1.5.
template <Sample (*Curve)(float)>
Sample Mirrored(float v) {
    const Sample sample = Curve(1 - v);
    return {1 - sample.share, sample.slope};
}

template <Sample (*In)(float)>
Sample InOut(float v) {
    const bool firstHalf = v < 0.5f;
    const Sample sample = firstHalf ? In(2 * v) : Mirrored<In>(2 * v - 1);
    // Each half squeezes a whole curve into half the time and half the distance, so the slope
    // needs no factor. Power<2> at 0.75 takes the mirrored curve at 0.5, which is 0.75, and yields
    // 0.375 + 0.5 = 0.875.
    return {sample.share / 2 + (firstHalf ? 0 : 0.5f), sample.slope};
}

template <int Exponent>
Sample Power(float v) {
    const float lower = std::pow(v, float{Exponent - 1});
    return {lower * v, Exponent * lower};
}

Sample Sine(float v) {
    return {1 - std::cos(v * Pi / 2), Pi / 2 * std::sin(v * Pi / 2)};
}

Sample Expo(float v) {
    // The share is 2^-10, about 0.001, at time 0 and exactly 1 at time 1.
    const float share = std::exp2(10 * (v - 1));
    return {share, TenLn2 * share};
}

Sample Circ(float v) {
    const float root = std::sqrt(1 - v * v);
    // The quarter circle stands upright at time 1, where the root is 0 and the slope infinite.
    // Times beyond 1 have no real root.
    return {1 - root, v / root};
}

template <float S>
Sample Back(float v) {
    // The share is negative until v reaches S / (S + 1), about 0.63 for Overshoot, which is the
    // pull back before the move.
    return {v * v * ((S + 1) * v - S), 3 * (S + 1) * v * v - 2 * S * v};
}

Sample Elastic(float v) {
    constexpr float Period = 0.3f;
    constexpr float Frequency = 2 * Pi / Period;
    const float amplitude = Expo(v).share;
    // The quarter period makes the phase -Pi / 2 at time 1, so the sine is -1 and the wave ends on
    // its full amplitude of 1.
    const float phase = (v - 1 - Period / 4) * Frequency;
    // Pinned at both ends, because the formula alone leaves about -0.0005 at time 0.
    const float share = v == 0 || v == 1 ? v : -amplitude * std::sin(phase);
    // By the product rule, TenLn2 comes from the growing amplitude and Frequency from the wave.
    return {share, -amplitude * (TenLn2 * std::sin(phase) + Frequency * std::cos(phase))};
}

// Four parabolas that meet at share 1. Gravity is 2.75 squared, so the first one, starting from
// rest, reaches 1 at time 1 / 2.75. At 0.5 the second applies: w is about -0.045, and the share is
// 0.0156 + 0.75 = 0.7656, still falling.
Sample BounceOut(float v) {
    const auto arc = [v](float apexTime, float apexShare) {
        constexpr float Gravity = 7.5625f;
        const float w = v - apexTime / 2.75f;
        return Sample{Gravity * w * w + apexShare, 2 * Gravity * w};
    };
    if (v < 1 / 2.75f)
        return arc(0, 0);
    if (v < 2 / 2.75f)
        return arc(1.5f, 0.75f);
    return v < 2.5 / 2.75 ? arc(2.25f, 0.9375f) : arc(2.625f, 0.984375f);
}

Sample Linear(float v) {
    return {std::clamp(v, 0.0f, 1.0f), 1};
}

Sample Spring(float v) {
    const float w = std::clamp(v, 0.0f, 1.0f);
    const float phase = w * Pi * (0.2f + 2.5f * w * w * w);
    const float damping = std::pow(1 - w, 2.2f);
    const float swing = std::sin(phase) * damping + w;
    // The bracket with 10 is the derivative of the phase, whose highest term is 2.5 times w to the
    // fourth; the 2.2 term comes from the damping.
    const float swingSlope =
        std::cos(phase) * Pi * (0.2f + 10 * w * w * w) * damping - std::sin(phase) * 2.2f * std::pow(1 - w, 1.2f) + 1;
    const float gain = 1 + 1.2f * (1 - w);
    return {swing * gain, swingSlope * gain - 1.2f * swing};
}

constexpr auto EaseInQuad = Power<2>;
constexpr auto EaseOutQuad = Mirrored<Power<2>>;
constexpr auto EaseInOutQuad = InOut<Power<2>>;
constexpr auto EaseInCubic = Power<3>;
constexpr auto EaseOutCubic = Mirrored<Power<3>>;
constexpr auto EaseInOutCubic = InOut<Power<3>>;
constexpr auto EaseInQuart = Power<4>;
constexpr auto EaseOutQuart = Mirrored<Power<4>>;
constexpr auto EaseInOutQuart = InOut<Power<4>>;
constexpr auto EaseInQuint = Power<5>;
constexpr auto EaseOutQuint = Mirrored<Power<5>>;
constexpr auto EaseInOutQuint = InOut<Power<5>>;
constexpr auto EaseInSine = Sine;
constexpr auto EaseOutSine = Mirrored<Sine>;
constexpr auto EaseInOutSine = InOut<Sine>;
constexpr auto EaseInExpo = Expo;
constexpr auto EaseOutExpo = Mirrored<Expo>;
constexpr auto EaseInOutExpo = InOut<Expo>;
constexpr auto EaseInCirc = Circ;
constexpr auto EaseOutCirc = Mirrored<Circ>;
constexpr auto EaseInOutCirc = InOut<Circ>;
// Bounce is written as an ease-out, so mirroring it gives the ease-in, and that is also what InOut
// must be given.
constexpr auto EaseInBounce = Mirrored<BounceOut>;
constexpr auto EaseOutBounce = BounceOut;
constexpr auto EaseInOutBounce = InOut<Mirrored<BounceOut>>;
constexpr auto EaseInBack = Back<Overshoot>;
constexpr auto EaseOutBack = Mirrored<Back<Overshoot>>;
constexpr auto EaseInOutBack = InOut<Back<WideOvershoot>>;
constexpr auto EaseInElastic = Elastic;
constexpr auto EaseOutElastic = Mirrored<Elastic>;
constexpr auto EaseInOutElastic = InOut<Elastic>;

} // namespace curves

struct FunctionPair {
    EasingFunction::Function value = nullptr;
    EasingFunction::Function derivative = nullptr;
};

FunctionPair FindFunctions(EasingFunction::Ease ease) {
    switch (ease) {
#define NIVO_EASE_CASE(Name)                                                                                           \
    case EasingFunction::Ease::Name:                                                                                   \
        return {EasingFunction::Name, EasingFunction::Name##D};
        NIVO_EASES(NIVO_EASE_CASE)
    }
    // Reached just for numbers cast to Ease from outside the list, since the cases cover every
    // enumerator.
    return {};
}

} // namespace

// Time is not clamped here. The slope is per unit of normalised time, so divide it by the duration
// for a rate per second. EaseInQuad from 10 to 20 at 0.5 gives 12.5, and its derivative 10.
#define NIVO_EASE_DEFINITION(Name)                                                                                     \
    float EasingFunction::Name(float start, float end, float value) {                                                  \
        return start + (end - start) * curves::Name(value).share;                                                      \
    }                                                                                                                  \
    float EasingFunction::Name##D(float start, float end, float value) {                                               \
        return (end - start) * curves::Name(value).slope;                                                              \
    }
NIVO_EASES(NIVO_EASE_DEFINITION)

EasingFunction::Function EasingFunction::GetEasingFunction(Ease ease) {
    return FindFunctions(ease).value;
}

EasingFunction::Function EasingFunction::GetEasingFunctionDerivative(Ease ease) {
    return FindFunctions(ease).derivative;
}

} // namespace Hollowmere::Nivo
