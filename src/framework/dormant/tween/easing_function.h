// The classic easing equations. Each takes a start, an end and a normalised time; the function with the same name and a
// trailing D is its rate of change.
#pragma once

namespace Hollowmere::Nivo {

// clang-format off
#define NIVO_EASES(X) \
    X(EaseInQuad) X(EaseOutQuad) X(EaseInOutQuad) \
    X(EaseInCubic) X(EaseOutCubic) X(EaseInOutCubic) \
    X(EaseInQuart) X(EaseOutQuart) X(EaseInOutQuart) \
    X(EaseInQuint) X(EaseOutQuint) X(EaseInOutQuint) \
    X(EaseInSine) X(EaseOutSine) X(EaseInOutSine) \
    X(EaseInExpo) X(EaseOutExpo) X(EaseInOutExpo) \
    X(EaseInCirc) X(EaseOutCirc) X(EaseInOutCirc) \
    X(Linear) X(Spring) \
    X(EaseInBounce) X(EaseOutBounce) X(EaseInOutBounce) \
    X(EaseInBack) X(EaseOutBack) X(EaseInOutBack) \
    X(EaseInElastic) X(EaseOutElastic) X(EaseInOutElastic)
// clang-format on

class EasingFunction {
public:
#define NIVO_EASE_MEMBER(Name) Name,
    enum class Ease { NIVO_EASES(NIVO_EASE_MEMBER) };
#undef NIVO_EASE_MEMBER

    using Function = float (*)(float start, float end, float value);
    static constexpr float NATURAL_LOG_OF_2 = 0.6931472f;

#define NIVO_EASE_DECLARATION(Name)                                                                                    \
    static float Name(float start, float end, float value);                                                            \
    static float Name##D(float start, float end, float value);
    NIVO_EASES(NIVO_EASE_DECLARATION)
#undef NIVO_EASE_DECLARATION

    // Both give null for a value that names no ease.
    static Function GetEasingFunction(Ease ease);
    static Function GetEasingFunctionDerivative(Ease ease);
};

} // namespace Hollowmere::Nivo
