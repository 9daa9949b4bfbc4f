#pragma once

#include "engine/render/bitmap.h"

#include <cstdint>
#include <memory>
#include <unordered_map>

namespace engine {

class DrawList;

// Turns a draw list into pixels without a display, with the filtering and blending of the window. It makes the
// screenshots, and the window's picture on a machine without any OpenGL.
class SoftwarePainter {
public:
    Bitmap Paint(const DrawList& list);

private:
    // The textures of the last picture, by id, so that the next one need not read them again.
    std::unordered_map<std::uint64_t, std::shared_ptr<const Bitmap>> loaded_;
};

} // namespace engine
