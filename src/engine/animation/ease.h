// How a motion speeds up and slows down on its way. Tweens and keyframes share these curves.
#pragma once

#include "engine/core/records/fields.h"

namespace engine {

ENGINE_ENUM(Ease, uint8_t, Linear, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic,
            InOutCubic, InBack, OutBack, InOutBack, InElastic, OutElastic, InOutElastic, Step);

// The share of the way covered after `progress` of the time: exactly 0 at the start and 1 at the end. The back and
// elastic curves overshoot in between, and Step stays at 0 until the end. A value that names no curve is linear.
float ApplyEase(Ease ease, float progress);

// Unlike other enumerations, it refuses a number that names no member.
template <>
struct FieldTraits<Ease> {
    static void Read(Ease& field, const Value& value, const ReadContext& context);
    static Value Write(Ease field) { return ToUnderlying(field); }
};

} // namespace engine
