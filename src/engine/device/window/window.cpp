#include "engine/device/window/window.h"

#include "engine/device/input.h"
#include "engine/device/window/frame_pacer.h"
#include "engine/device/window/window_painter.h"
#include "engine/render/draw_list.h"
#include "engine/render/images/sprite.h"

#include <SDL.h>

#include <algorithm>
#include <csignal>
#include <stdexcept>

namespace engine {
namespace {

// Room for the title bar, and for a task bar that the desktop does not report.
constexpr int DecorationHeight = 64;

volatile std::sig_atomic_t signalled = 0;

// Unlike SDL's handlers these include the closing of the terminal, and stay when the window has gone: a second signal
// must not cut short the save that the first one waits for.
void CatchEndingSignals() {
    for (const int signal : {SIGHUP, SIGINT, SIGTERM}) {
        // Whoever started the game may have chosen to ignore one, as nohup does.
        if (std::signal(signal, [](int) { signalled = 1; }) == SIG_IGN)
            std::signal(signal, SIG_IGN);
    }
}

struct Video {
    Video() {
        CatchEndingSignals();
        SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");
        SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
        SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
        if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0)
            throw std::runtime_error(std::string("there is no display to open a window on: ") + SDL_GetError());
        // Without a desktop SDL falls back on drivers that show nothing, and the game would run unseen for ever.
        const std::string_view driver = SDL_GetCurrentVideoDriver();
        if ((driver == "offscreen" || driver == "dummy") && !SDL_GetHint(SDL_HINT_VIDEODRIVER)) {
            SDL_QuitSubSystem(SDL_INIT_VIDEO);
            throw std::runtime_error("there is no display to open a window on");
        }
    }
    ~Video() { SDL_QuitSubSystem(SDL_INIT_VIDEO); }
};

// Hidden, because the renderer may make it anew; the painter shows it with the first picture.
SDL_Window* Open(const std::string& title) {
    int height = PictureHeight;
    if (SDL_Rect desktop; SDL_GetDisplayUsableBounds(0, &desktop) == 0)
        height = std::min(desktop.h - DecorationHeight, desktop.w * PictureHeight / PictureWidth);
    SDL_Window* window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                                          height * PictureWidth / PictureHeight, height,
                                          SDL_WINDOW_HIDDEN | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (!window)
        throw std::runtime_error(std::string("cannot open a window: ") + SDL_GetError());
    return window;
}

// The renderer has already undone the letterbox.
Vec2 PicturePoint(int x, int y) {
    return Vec2(x, PictureHeight - y);
}

void FeedInput(const SDL_Event& event) {
    // Touches arrive as the left button too.
    if (event.type == SDL_MOUSEMOTION)
        Input::MovePointer(PicturePoint(event.motion.x, event.motion.y));
    else if (event.type == SDL_MOUSEBUTTONDOWN && event.button.button == SDL_BUTTON_LEFT)
        Input::PressPointer(PicturePoint(event.button.x, event.button.y));
    else if (event.type == SDL_MOUSEBUTTONUP && event.button.button == SDL_BUTTON_LEFT)
        Input::ReleasePointer(PicturePoint(event.button.x, event.button.y));
    else if (event.type == SDL_MOUSEWHEEL)
        Input::Scroll({event.wheel.preciseX, event.wheel.preciseY});
    else if (event.type == SDL_TEXTINPUT)
        Input::Type(event.text.text);
    else if (event.type == SDL_KEYDOWN && event.key.keysym.sym <= SDLK_DELETE)
        Input::PressKey(static_cast<char>(event.key.keysym.sym));
    else if (event.type == SDL_WINDOWEVENT && event.window.event == SDL_WINDOWEVENT_FOCUS_LOST)
        Input::CancelPointer();
}

} // namespace

struct Window::State {
    explicit State(const std::string& title) : window(Open(title), SDL_DestroyWindow), painter(window.get()) {
        // A window that the renderer has made anew knows no minimum.
        SDL_SetWindowMinimumSize(window.get(), PictureWidth / 4, PictureHeight / 4);
    }

    bool Is(SDL_WindowFlags flag) const { return SDL_GetWindowFlags(window.get()) & flag; }

    void Notice(const SDL_Event& event) {
        if (event.type == SDL_QUIT)
            closeRequested = true;
        else if (event.type == SDL_MOUSEBUTTONDOWN)
            focusLost = false;
        else if (event.type == SDL_WINDOWEVENT) {
            needsPicture = true;
            if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST || event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED)
                focusLost = event.window.event == SDL_WINDOWEVENT_FOCUS_LOST;
        }
    }

    Video video;
    std::unique_ptr<SDL_Window, decltype(&SDL_DestroyWindow)> window;
    WindowPainter painter;
    bool closeRequested = false;
    bool focusLost = false;
    bool needsPicture = false;
    FramePacer pacer;
};

Window::Window(const std::string& title) : state_(std::make_unique<State>(title)) {}

Window::~Window() = default;

void Window::SetIcon(const Sprite& sprite) {
    const Vec2 corner = glm::round(sprite.uv.min * Vec2(sprite.texture->Width(), sprite.texture->Height()));
    const glm::ivec4 box(corner, sprite.size);
    Bitmap icon = sprite.texture->Pixels().Cropped(box.x, box.y, box.z, box.w);
    // SDL wants the colours not multiplied by their alpha.
    for (Pixel& pixel : icon.pixels)
        for (std::uint8_t* channel : {&pixel.r, &pixel.g, &pixel.b})
            *channel = static_cast<std::uint8_t>(*channel * 255 / std::max<int>(pixel.a, 1));
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(icon.pixels.data(), icon.width, icon.height, 32,
                                                              icon.width * sizeof(Pixel), SDL_PIXELFORMAT_RGBA32);
    SDL_SetWindowIcon(state_->window.get(), surface);
    SDL_FreeSurface(surface);
}

void Window::PumpEvents() {
    state_->needsPicture = false;
    for (SDL_Event event; SDL_PollEvent(&event);) {
        state_->Notice(event);
        // What is turned over a picture that stands still would all scroll at once when the game goes on.
        if (event.type != SDL_MOUSEWHEEL || !IsPutAside())
            FeedInput(event);
    }
}

bool Window::CloseRequested() const {
    return state_->closeRequested || signalled;
}
bool Window::IsPutAside() const {
    return state_->Is(SDL_WINDOW_MINIMIZED) ||
           (HasLostFocus() && std::string_view(SDL_GetCurrentVideoDriver()) == "wayland");
}
bool Window::NeedsPicture() const {
    return state_->needsPicture && !state_->Is(SDL_WINDOW_MINIMIZED);
}
bool Window::HasFocus() const {
    return state_->Is(SDL_WINDOW_INPUT_FOCUS);
}
bool Window::HasLostFocus() const {
    return state_->focusLost;
}

void Window::Present(const DrawList& picture) {
    state_->painter.Present(picture);
}

double Window::WaitForNextFrame(int framesPerSecond) {
    return state_->pacer.Wait(framesPerSecond, state_->painter.SyncedRefreshRate());
}

} // namespace engine
