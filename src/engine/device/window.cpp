/*
 * Opens an SDL window and carries each frame through it: PumpEvents hands SDL's events to Input,
 * Present passes the draw list to the painter, and WaitForNextFrame sleeps until the next frame is
 * due. State owns all that this needs and brings it up in the order of its members. A request to
 * close is only noted, stays set, and is left for the caller to act on.
 */
#include "engine/device/window.h"

#include "engine/device/input.h"
#include "engine/device/window_painter.h"
#include "engine/render/draw_list.h"

#include <SDL.h>

#include <algorithm>
#include <chrono>
#include <stdexcept>
#include <thread>
#include <utility>

namespace engine {
namespace {

using SteadyClock = std::chrono::steady_clock;

// Room for the title bar, and for a task bar that the desktop does not report.
constexpr int DecorationHeight = 64;
constexpr int MinimisedFramesPerSecond = 10;
constexpr int DefaultFramesPerSecond = 60;

struct Video {
    Video() {
        // The hints come before the video part starts, since SDL reads some of them only then.
        SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");
        SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
        SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
        if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0)
            throw std::runtime_error(std::string("there is no display to open a window on: ") + SDL_GetError());
        // Without a desktop SDL falls back on drivers that show nothing, and the game would run unseen for ever.
        const std::string_view driver = SDL_GetCurrentVideoDriver();
        // A driver named through the hint was asked for, so it may show nothing.
        if ((driver == "offscreen" || driver == "dummy") && !SDL_GetHint(SDL_HINT_VIDEODRIVER)) {
            // No destructor runs for an object whose constructor throws, so the video part is shut
            // down here.
            SDL_QuitSubSystem(SDL_INIT_VIDEO);
            throw std::runtime_error("there is no display to open a window on");
        }
    }
    ~Video() { SDL_QuitSubSystem(SDL_INIT_VIDEO); }
};

SDL_Window* Open(const std::string& title) {
    // The width follows from the height, which the desktop limits twice: a usable area 1040 high
    // leaves 976 after the decoration, and a narrow one lowers that further. PictureHeight stands
    // when SDL cannot tell the bounds.
    int height = PictureHeight;
    if (SDL_Rect desktop; SDL_GetDisplayUsableBounds(0, &desktop) == 0)
        height = std::min(desktop.h - DecorationHeight, desktop.w * PictureHeight / PictureWidth);
    SDL_Window* window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                                          height * PictureWidth / PictureHeight, height,
                                          SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (!window)
        throw std::runtime_error(std::string("cannot open a window: ") + SDL_GetError());
    SDL_SetWindowMinimumSize(window, PictureWidth / 4, PictureHeight / 4);
    return window;
}

// The renderer has already undone the letterbox.
Vec2 PicturePoint(int x, int y) {
    // SDL counts y down from the top, the picture up from the bottom: y = 0 becomes PictureHeight.
    return Vec2(x, PictureHeight - y);
}

// Key codes above SDLK_DELETE, such as those of the arrow keys, do not fit in a char and are
// dropped.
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
    explicit State(const std::string& title) : window(Open(title), SDL_DestroyWindow), painter(window.get()) {}

    // Must stay ahead of the window and the painter: opening a window needs SDL's video running,
    // and members are destroyed in reverse, so it also ends last.
    Video video;
    std::unique_ptr<SDL_Window, decltype(&SDL_DestroyWindow)> window;
    WindowPainter painter;
    bool closeRequested = false;
    SteadyClock::time_point lastFrame = SteadyClock::now();
    SteadyClock::time_point due = lastFrame;
};

Window::Window(const std::string& title) : state_(std::make_unique<State>(title)) {}

Window::~Window() = default;

void Window::PumpEvents() {
    for (SDL_Event event; SDL_PollEvent(&event);) {
        if (event.type == SDL_QUIT)
            state_->closeRequested = true;
        else
            FeedInput(event);
    }
}

bool Window::CloseRequested() const {
    return state_->closeRequested;
}
bool Window::IsMinimised() const {
    return SDL_GetWindowFlags(state_->window.get()) & SDL_WINDOW_MINIMIZED;
}
bool Window::HasFocus() const {
    return SDL_GetWindowFlags(state_->window.get()) & SDL_WINDOW_INPUT_FOCUS;
}

void Window::Present(const DrawList& picture) {
    state_->painter.Present(picture);
}

double Window::WaitForNextFrame(int framesPerSecond) {
    if (IsMinimised())
        framesPerSecond = MinimisedFramesPerSecond;
    else if (framesPerSecond <= 0)
        framesPerSecond = DefaultFramesPerSecond;
    // Counting from when the last frame was due keeps the rate exact; a late frame is not made up for.
    const auto period = std::chrono::nanoseconds(std::chrono::seconds(1)) / framesPerSecond;
    // At 60 frames a second, with the last frame due at 100 ms, one that is ready at 105 waits
    // until about 116.7. One that is ready at 130 moves the due time to 130 and goes on at once.
    state_->due = std::max(state_->due + period, SteadyClock::now());
    std::this_thread::sleep_until(state_->due);
    const auto now = SteadyClock::now();
    return std::chrono::duration<double>(now - std::exchange(state_->lastFrame, now)).count();
}

} // namespace engine
