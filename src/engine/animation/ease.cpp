/*
 * Turns a share of elapsed time into an eased share of the way. Each shape is written once, as an
 * ease-in; ApplyEase settles the ends, Step and unknown values first, then mirrors a shape to get
 * its out and in-out forms. The order of the enumeration is therefore part of the arithmetic.
 */
#include "engine/animation/ease.h"

#include "engine/core/format.h"

#include <cmath>
#include <numbers>

namespace engine {
namespace {

constexpr float Pi = std::numbers::pi_v<float>;

float Sine(float t) {
    return 1 - std::cos(t * Pi / 2);
}

float Quadratic(float t) {
    return t * t;
}

float Cubic(float t) {
    return t * t * t;
}

float Back(float t) {
    constexpr float Overshoot = 1.7f;
    return t * t * ((Overshoot + 1) * t - Overshoot);
}

// At 0 this gives about -0.001, not 0, so the exact start comes from the early return in
// ApplyEase.
float Elastic(float t) {
    constexpr float Period = 0.4f;
    return std::exp2(10 * (t - 1)) * std::cos((t - 1) * 2 * Pi / Period);
}

} // namespace

float ApplyEase(Ease ease, float progress) {
    if (progress >= 1)
        return 1;
    if (progress <= 0 || ease == Ease::Step)
        return 0;
    if (ease == Ease::Linear || ease > Ease::Step)
        return progress;

    // The rest of the enumeration is these five shapes, each as in, out and in-out.
    constexpr float (*Shapes[])(float) = {Sine, Quadratic, Cubic, Back, Elastic};
    // InOutQuad is 6, so its index is 5: 5 / 3 picks Quadratic and 5 % 3 = 2 picks in-out.
    const int index = ToUnderlying(ease) - ToUnderlying(Ease::InSine);
    const auto shape = Shapes[index / 3];
    switch (index % 3) {
    case 0:
        return shape(progress);
    case 1:
        return 1 - shape(1 - progress);
    default:
        return progress < 0.5f ? shape(2 * progress) / 2 : 1 - shape(2 - 2 * progress) / 2;
    }
}

void FieldTraits<Ease>::Read(Ease& field, const Value& value, const ReadContext&) {
    const int64_t number = value.IsText() ? ReadEnumerator(value, EnumTableOf<Ease>()) : value.Integer();
    if (!EnumTableOf<Ease>().Find(number))
        throw DataError(Format("no ease has the number {0}", number));
    field = static_cast<Ease>(number);
}

} // namespace engine
