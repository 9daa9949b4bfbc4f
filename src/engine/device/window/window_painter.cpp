/*
 * Draws each list through an SDL renderer in one of two ways, chosen once at construction: batch
 * by batch as textured triangles, or, where the renderer cannot blend as needed, by painting the
 * picture in software and uploading it as one texture. In the first way an SDL copy of each
 * texture is found by its id, updated when drawn and dropped after lying idle. The frame count
 * times that, and also tells when to show the window.
 */
#include "engine/device/window/window_painter.h"

#include "engine/device/device.h"
#include "engine/render/draw_list.h"

#include <SDL.h>

#include <stdexcept>

namespace engine {
namespace {

// Reading a page again takes a few milliseconds, so none is kept for long.
constexpr int FramesKeptUnused = 30;

// The source colour is added as it stands, being already multiplied by its alpha: half-transparent
// white is stored as 128 and gives 128 over black, where multiplying again would give 64.
SDL_BlendMode PremultipliedBlend() {
    return SDL_ComposeCustomBlendMode(SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD,
                                      SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD);
}

template <class T>
T* Made(T* object) {
    if (!object)
        throw std::runtime_error(std::string("cannot draw in the window: ") + SDL_GetError());
    return object;
}

} // namespace

WindowPainter::WindowPainter(SDL_Window* window) : window_(window) {
    renderer_.reset(Made(SDL_CreateRenderer(window, -1, SDL_RENDERER_PRESENTVSYNC)), SDL_DestroyRenderer);
    // Where the driver has no vsync, SDL imitates it by sleeping whole milliseconds, which makes 62.5 frames a second.
    hasVsync_ = SDL_GL_GetCurrentContext() && SDL_GL_GetSwapInterval() != 0;
    // Present then returns without SDL's sleep, and SyncedRefreshRate gives 0, so that the caller
    // does the waiting.
    if (!hasVsync_)
        SDL_RenderSetVSync(renderer_.get(), 0);
    SDL_RenderSetLogicalSize(renderer_.get(), PictureWidth, PictureHeight);
    if (SDL_RendererInfo info; SDL_GetRendererInfo(renderer_.get(), &info) == 0) {
        Device::Facts().GraphicsName = info.name;
        // Some versions of the software renderer accept our kind of blending and then draw without any.
        canBlend_ = !(info.flags & SDL_RENDERER_SOFTWARE) &&
                    SDL_SetTextureBlendMode(NewTexture(1, 1).get(), PremultipliedBlend()) == 0;
    }
}

// SDL destroys a renderer's textures along with it, so the members that hold textures are declared
// after renderer_ and let go of theirs first.
std::shared_ptr<SDL_Texture> WindowPainter::NewTexture(int width, int height) const {
    return {Made(SDL_CreateTexture(renderer_.get(), SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, width, height)),
            SDL_DestroyTexture};
}

SDL_Texture* WindowPainter::Uploaded(const Texture& texture) {
    Upload& upload = uploads_[texture.Id()];
    if (!upload.texture) {
        upload.texture = NewTexture(texture.Width(), texture.Height());
        SDL_SetTextureBlendMode(upload.texture.get(), PremultipliedBlend());
    }
    texture.Update(upload.version, [&](int top, std::span<const Pixel> rows) {
        const int width = texture.Width();
        // The rows come as one run of pixels, so the width gives their number: 512 pixels of a
        // texture 256 wide make a band of two rows.
        const SDL_Rect band{0, top, width, static_cast<int>(std::ssize(rows)) / width};
        SDL_UpdateTexture(upload.texture.get(), &band, rows.data(), width * sizeof(Pixel));
    });
    upload.lastFrame = frame_;
    return upload.texture.get();
}

void WindowPainter::DrawBatches(const DrawList& list) {
    constexpr int Stride = sizeof(ScreenVertex);
    for (const DrawList::Batch& batch : list.Batches()) {
        // Position, colour and texture coordinates lie interleaved in one array, hence the shared
        // stride. A batch must have at least one vertex.
        const ScreenVertex& first = batch.vertices.front();
        SDL_RenderGeometryRaw(renderer_.get(), Uploaded(*batch.texture), &first.x, Stride,
                              reinterpret_cast<const SDL_Color*>(&first.color), Stride, &first.u, Stride,
                              static_cast<int>(batch.vertices.size()), batch.indices.data(),
                              static_cast<int>(batch.indices.size()), sizeof(int));
    }
    // A texture last drawn in frame 100 outlives frame 130 and goes in frame 131.
    std::erase_if(uploads_, [&](const auto& entry) { return frame_ - entry.second.lastFrame > FramesKeptUnused; });
}

void WindowPainter::DrawInSoftware(const DrawList& list) {
    if (!softwarePicture_)
        softwarePicture_ = NewTexture(PictureWidth, PictureHeight);
    const Bitmap picture = software_.Paint(list);
    SDL_UpdateTexture(softwarePicture_.get(), nullptr, picture.pixels.data(), picture.width * sizeof(Pixel));
    SDL_RenderCopy(renderer_.get(), softwarePicture_.get(), nullptr, nullptr);
}

void WindowPainter::Present(const DrawList& list) {
    ++frame_;
    SDL_SetRenderDrawColor(renderer_.get(), ClearColor.r, ClearColor.g, ClearColor.b, ClearColor.a);
    // This ignores the viewport, so the bars of the letterbox are cleared too.
    SDL_RenderClear(renderer_.get());
    if (canBlend_)
        DrawBatches(list);
    else
        DrawInSoftware(list);
    if (frame_ == 1) {
        // SDL queues what is drawn; the flush carries it out while the window is still hidden.
        SDL_RenderFlush(renderer_.get());
        SDL_ShowWindow(window_);
    }
    SDL_RenderPresent(renderer_.get());
}

int WindowPainter::SyncedRefreshRate() const {
    SDL_DisplayMode mode;
    return hasVsync_ && SDL_GetCurrentDisplayMode(SDL_GetWindowDisplayIndex(window_), &mode) == 0 ? mode.refresh_rate
                                                                                                  : 0;
}

} // namespace engine
