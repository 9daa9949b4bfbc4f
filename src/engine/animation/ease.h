// How a motion speeds up and slows down on its way. Tweens and keyframes share these curves.
#pragma once

#include "engine/core/records/enum_names.h"

namespace engine {

ENGINE_ENUM(Ease, uint8_t, Linear, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic,
            InOutCubic, InBack, OutBack, InOutBack, InElastic, OutElastic, InOutElastic, Step);

// The share of the way covered after `progress` of the time: exactly 0 at the start and 1 at the end. The back and
// elastic curves overshoot in between, and Step stays at 0 until the end.
float ApplyEase(Ease ease, float progress);

} // namespace engine
