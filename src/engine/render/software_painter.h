#pragma once

#include "engine/render/images/texture.h"

#include <unordered_map>

namespace engine {

class DrawList;

// Turns a draw list into pixels without a display, with the filtering and blending of the window. It makes the
// screenshots, and the window's picture on a machine without any OpenGL.
class SoftwarePainter {
public:
    Bitmap Paint(const DrawList& list);

private:
    struct Copy {
        Bitmap pixels;
        int version = Texture::NoVersion;
    };

    // The textures of the last picture, by id, so that the next one need only read what has changed.
    std::unordered_map<std::uint64_t, Copy> copies_;
};

} // namespace engine
