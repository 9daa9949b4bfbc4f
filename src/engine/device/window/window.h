#pragma once

#include <memory>
#include <string>

namespace engine {

class DrawList;
struct Sprite;

// The game's window. It appears with its first picture, at the largest size that fits the desktop, can be resized,
// letterboxes the picture, and feeds mouse, touch and keyboard to `Input`.
// A frame is `PumpEvents`, the game's step, `Present`, `WaitForNextFrame`.
class Window {
public:
    // Throws, with a message for the player, when there is no display.
    explicit Window(const std::string& title);
    ~Window();

    void SetIcon(const Sprite& sprite);

    void PumpEvents();
    // By the player, or by a signal that asks the program to end.
    bool CloseRequested() const;
    // Minimised, as far as the desktop tells: Wayland only takes the focus away. The application is paused meanwhile.
    bool IsPutAside() const;
    // One that is put aside may still be in sight, and has then been resized or uncovered.
    bool NeedsPicture() const;
    bool HasFocus() const;
    // Not for a window that never had it, nor after a click: a tablet may have no focus to give back.
    bool HasLostFocus() const;

    void Present(const DrawList& picture);
    // Waits until the next frame is due, and gives the seconds since the last call returned.
    double WaitForNextFrame(int framesPerSecond);

private:
    struct State;
    std::unique_ptr<State> state_;
};

} // namespace engine
