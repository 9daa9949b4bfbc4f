// Where a sound sits in space, as plain data. The mixer is flat and does not look at it.
#pragma once

#include "engine/scene/component.h"

namespace engine {

class AudioSource : public Component {
public:
    // From 0, flat, to 1, fully placed.
    float spatialBlend = 0;
    float minDistance = 1;
    float maxDistance = 500;
};

} // namespace engine
