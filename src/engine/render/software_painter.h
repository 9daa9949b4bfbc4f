#pragma once

#include "engine/render/images/bitmap.h"

#include <cstdint>
#include <map>
#include <memory>

namespace engine {

class DrawList;

// Turns a draw list into pixels without a display, with the filtering and blending of the window. It makes the
// screenshots, and the window's picture on a machine without any OpenGL.
class SoftwarePainter {
public:
    Bitmap Paint(const DrawList& list);

private:
    // The textures of the last picture, by id and version, so that the next one need not read them again.
    std::map<std::pair<std::uint64_t, int>, std::shared_ptr<const Bitmap>> loaded_;
};

} // namespace engine
