/*
 * Queues pointer and keyboard events and applies them together when a frame begins. The feeding
 * methods each wrap their arguments in an InputEvent for Feed; BeginFrame replays the queue into
 * the position, the held flag and the pressed keys, then makes it the frame's list. Queries read
 * that result, so their answers hold until the next BeginFrame. The state is one static without a
 * lock, so feeding and reading belong on one thread.
 */
#include "engine/device/input.h"

#include <utility>

namespace engine {
namespace {

using Kind = InputEvent::Kind;

struct InputState {
    std::vector<InputEvent> queue;
    std::vector<InputEvent> ofFrame;
    // Outside the picture until the first pointer event.
    Vec2 position{-1};
    bool held = false;
    std::string pressedKeys;
};

InputState& State() {
    static InputState state;
    return state;
}

// Move, Move, Press, Move is kept as Move, Press, Move, so the order around a press survives.
void Feed(InputEvent event) {
    std::vector<InputEvent>& queue = State().queue;
    // A fast mouse reports many moves a frame; only the last of a run matters.
    if (event.kind == Kind::Move && !queue.empty() && queue.back().kind == Kind::Move)
        queue.pop_back();
    queue.push_back(std::move(event));
}

} // namespace

void Input::MovePointer(Vec2 position) {
    Feed({.kind = Kind::Move, .position = position});
}
void Input::PressPointer(Vec2 position) {
    Feed({.kind = Kind::Press, .position = position});
}
void Input::ReleasePointer(Vec2 position) {
    Feed({.kind = Kind::Release, .position = position});
}
void Input::CancelPointer() {
    Feed({.kind = Kind::Cancel});
}
void Input::Scroll(Vec2 notches) {
    Feed({.kind = Kind::Scroll, .scroll = notches});
}
void Input::Type(std::string text) {
    Feed({.kind = Kind::Text, .text = std::move(text)});
}
void Input::PressKey(char key) {
    Feed({.kind = Kind::Key, .key = key});
}

std::vector<InputEvent> Input::BeginFrame() {
    InputState& state = State();
    state.pressedKeys.clear();
    for (const InputEvent& event : state.queue) {
        // Other kinds carry the default position, which would throw the pointer to the origin.
        if (event.kind == Kind::Move || event.kind == Kind::Press || event.kind == Kind::Release)
            state.position = event.position;
        // The last one wins: a press and release within one frame end as not held, though both
        // events are dispatched.
        if (event.kind == Kind::Press || event.kind == Kind::Release || event.kind == Kind::Cancel)
            state.held = event.kind == Kind::Press;
        if (event.kind == Kind::Key)
            state.pressedKeys += event.key;
    }
    // The queue is emptied here, so events fed during dispatch wait for the next frame.
    return state.ofFrame = std::exchange(state.queue, {});
}

const std::vector<InputEvent>& Input::FrameEvents() {
    return State().ofFrame;
}

Vec2 Input::PointerPosition() {
    return State().position;
}
bool Input::IsPointerHeld() {
    return State().held;
}
bool Input::WasKeyPressed(char key) {
    return State().pressedKeys.find(key) != std::string::npos;
}

} // namespace engine
