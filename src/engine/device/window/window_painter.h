#pragma once

#include "engine/render/images/texture.h"
#include "engine/render/software_painter.h"

struct SDL_Renderer;
struct SDL_Texture;
struct SDL_Window;

namespace engine {

// Shows draw lists in a window. Textures are uploaded when first drawn and dropped when they have not been drawn for a
// while, so only what is on screen takes memory.
class WindowPainter {
public:
    explicit WindowPainter(SDL_Window* window);
    // A window that was made hidden appears with the first picture.
    void Present(const DrawList& list);
    // The rate of the display that `Present` waits for; 0 when it waits for none.
    int SyncedRefreshRate() const;

private:
    struct Upload {
        std::shared_ptr<SDL_Texture> texture;
        int version = Texture::NoVersion;
        std::int64_t lastFrame = 0;
    };

    std::shared_ptr<SDL_Texture> NewTexture(int width, int height) const;
    SDL_Texture* Uploaded(const Texture& texture);
    void DrawBatches(const DrawList& list);
    void DrawInSoftware(const DrawList& list);

    SDL_Window* window_;
    std::shared_ptr<SDL_Renderer> renderer_;
    bool hasVsync_ = false;
    // False for SDL's own software renderer, which neither filters geometry nor has our kind of blending.
    bool canBlend_ = false;
    std::unordered_map<std::uint64_t, Upload> uploads_;
    std::int64_t frame_ = 0;
    SoftwarePainter software_;
    std::shared_ptr<SDL_Texture> softwarePicture_;
};

} // namespace engine
