#pragma once

#include "engine/core/geometry.h"

#include <string>
#include <vector>

namespace engine {

struct InputEvent {
    enum class Kind { Move, Press, Release, Cancel, Scroll, Text, Key };

    Kind kind = Kind::Move;
    Vec2 position{0};
    Vec2 scroll{0};
    std::string text{};
    char key = 0;
};

// The pointer and the keyboard, whether a window or a script feeds them. What is fed takes effect, in order, at the
// start of the next frame. Positions are picture pixels with the origin at the bottom left.
class Input {
public:
    static constexpr char Backspace = '\b';
    static constexpr char Enter = '\r';
    static constexpr char Escape = '\x1b';

    static void MovePointer(Vec2 position);
    static void PressPointer(Vec2 position);
    static void ReleasePointer(Vec2 position);
    // Ends a press without a click, as when the window loses the focus.
    static void CancelPointer();
    // Turns the wheel where the pointer is; positive y is away from the user.
    static void Scroll(Vec2 notches);
    static void Type(std::string text);
    // A key by its ASCII character, letters in lower case.
    static void PressKey(char key);

    // Makes what was fed the input of the frame that begins, and gives it back for dispatch.
    static std::vector<InputEvent> BeginFrame();
    static const std::vector<InputEvent>& FrameEvents();

    static Vec2 PointerPosition();
    static bool IsPointerHeld();
    // Whether the key went down just before this frame.
    static bool WasKeyPressed(char key);
};

} // namespace engine
