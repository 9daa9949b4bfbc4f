/*
 * Turns the frame's input into calls on components. `DispatchInput` takes the events in order:
 * those of the pointer go through one `Pointer`, which remembers hit, press, drag and hover
 * between frames, while typed characters are gathered for the selected node. `FindHandler` climbs
 * from the hit node to the nearest one that handles a kind of event, and `Send` gives it to the
 * handling components there. The pointer has to be moved before it is pressed or released, since
 * both work from the stored hit.
 */
#include "engine/ui/event_system.h"

#include "engine/device/input.h"
#include "engine/ui/controls/selectable.h"

#include <algorithm>

namespace engine {
namespace {

using Node = Ref<SceneObject>;

UiHandler* HandlerOf(Component* component, UiEvent event) {
    // A disabled component counts as not handling anything, so the search goes on to the nodes
    // above.
    auto* handler = component && component->IsActiveAndEnabled() ? dynamic_cast<UiHandler*>(component) : nullptr;
    return handler && handler->Handles(event) ? handler : nullptr;
}

// Follows the one pointer from event to event.
class Pointer {
public:
    void MoveTo(Vec2 position) {
        data_.delta = position - std::exchange(data_.position, position);
        data_.hit = EventSystem::Raycast(position);
        UpdateHover();
        if (!data_.dragged || data_.delta == Vec2(0))
            return;
        // Measured from the press, not from the last event. After a press at x = 100, a move to
        // 108 sends nothing; one to 112 sends BeginDrag and then Drag, whose delta is only the
        // last 4.
        if (!data_.dragging && glm::distance(position, data_.pressPosition) >= EventSystem::DragThreshold)
            BeginDrag();
        if (data_.dragging)
            Send(data_.dragged, UiEvent::Drag);
    }

    // The capped delta, because the second click may have waited for the end of a long frame.
    void BeginFrame() { sinceLastTap_ += Time::UnscaledDelta(); }

    bool EndsDoubleClick(Vec2 point, bool isQuick) const {
        // The time starts at infinity, so the very first press can never be a second half.
        return sinceLastTap_ < EventSystem::DoubleClickTime.value &&
               glm::distance(point, lastTap_) <= EventSystem::DoubleClickDistance && !(isQuick && lastTapWasQuick_);
    }

    void Press() {
        // Ends a press whose release never came, so that its node still gets PointerUp and EndDrag
        // before a new press begins.
        Release(false);
        data_.pressPosition = data_.position;
        data_.dragged = HandlerUnder(UiEvent::Drag);
        const bool isQuick = EventSystem::TakesQuickTaps(data_.position);
        // Without `BeginTap` there is no click target and no pressed node, so the second half does
        // nothing on release, while the drag target set above still works.
        if (!EndsDoubleClick(data_.position, isQuick))
            BeginTap();
        else if (!isQuick)
            sinceLastTap_ = 0; // or the third click of an impatient player would count again
        Send(data_.dragged, UiEvent::InitializePotentialDrag);
    }

    void Release(bool completes) {
        Send(data_.pressed, UiEvent::PointerUp);
        // A click needs the same node under the pointer as at the press. A cancelled press gets
        // neither click nor drop, only PointerUp and EndDrag.
        if (completes && clickTarget_ && clickTarget_ == HandlerUnder(UiEvent::PointerClick))
            Click();
        else if (completes && data_.dragging)
            Send(HandlerUnder(UiEvent::Drop), UiEvent::Drop);
        if (data_.dragging)
            Send(data_.dragged, UiEvent::EndDrag);
        data_.dragging = false;
        data_.pressed = data_.dragged = clickTarget_ = nullptr;
    }

    void Scroll(Vec2 notches) {
        // Content may have moved under a resting pointer since the last hit was found.
        data_.hit = EventSystem::Raycast(data_.position);
        data_.scroll = notches;
        Send(HandlerUnder(UiEvent::Scroll), UiEvent::Scroll);
        data_.scroll = {0, 0};
    }

private:
    Node HandlerUnder(UiEvent event) const { return EventSystem::FindHandler(data_.hit, event); }
    void Send(Node node, UiEvent event) const { EventSystem::Send(node, event, data_); }

    void BeginTap() {
        clickTarget_ = HandlerUnder(UiEvent::PointerClick);
        data_.pressed = HandlerUnder(UiEvent::PointerDown);
        // The node that takes the click stands in, so that `BeginDrag` can still compare the
        // pressed node with the dragged one.
        if (!data_.pressed)
            data_.pressed = clickTarget_;
        // Pressing where nothing handles Select clears the selection.
        EventSystem::SetSelected(HandlerUnder(UiEvent::Select));
        Send(data_.pressed, UiEvent::PointerDown);
    }

    void Click() {
        const auto control = clickTarget_->GetComponent<Selectable>();
        // A tap on a control that is not interactable does not start the double click time, so the
        // next tap counts in full. The control is read before the event goes out, because its
        // handler may destroy it.
        if (!control || control->IsInteractable()) {
            sinceLastTap_ = 0;
            lastTap_ = data_.pressPosition;
            lastTapWasQuick_ = control && control->quickTaps;
        }
        Send(clickTarget_, UiEvent::PointerClick);
    }

    void BeginDrag() {
        data_.dragging = true;
        Send(data_.dragged, UiEvent::BeginDrag);
        // Dragging a list must not also tap the button that the finger came down on.
        if (data_.pressed != data_.dragged)
            Send(std::exchange(data_.pressed, nullptr), UiEvent::PointerUp);
        // A node that takes both the click and the drag keeps its click, if the pointer is
        // released over it.
        if (clickTarget_ != data_.dragged)
            clickTarget_ = nullptr;
    }

    void UpdateHover() {
        std::vector<Node> now;
        for (Node node = data_.hit; node; node = node->Parent())
            now.push_back(node);
        // Only the difference between the two chains is sent: going from one child to its sibling
        // sends an exit and an enter, and their parent hears nothing.
        const std::vector<Node> before = std::exchange(hovered_, now);
        for (const Node& node : before)
            if (!std::ranges::count(now, node))
                Send(node, UiEvent::PointerExit);
        for (const Node& node : now)
            if (!std::ranges::count(before, node))
                Send(node, UiEvent::PointerEnter);
    }

    UiEventData data_;
    Node clickTarget_;
    std::vector<Node> hovered_;
    // Of the last tap that did something.
    float sinceLastTap_ = std::numeric_limits<float>::infinity();
    Vec2 lastTap_{0};
    bool lastTapWasQuick_ = false;
};

Pointer& ThePointer() {
    static Pointer pointer;
    return pointer;
}

Node& SelectedNode() {
    static Node selected;
    return selected;
}

void FlushTyped(std::string& typed) {
    UiEventData data;
    data.typed = std::exchange(typed, {});
    EventSystem::Send(SelectedNode(), UiEvent::UpdateSelected, data);
}

void DispatchKey(char key, std::string& typed) {
    // A backspace stays in line with the text around it: "ab", backspace and "c" arrive as one
    // string in that order.
    if (key == Input::Backspace)
        typed += key;
    else if (key == Input::Enter || key == Input::Escape)
        EventSystem::Send(SelectedNode(), key == Input::Enter ? UiEvent::Submit : UiEvent::Cancel);
}

} // namespace

Node EventSystem::FindHandler(Node node, UiEvent event) {
    for (; node; node = node->Parent())
        for (const auto& component : node->Components())
            if (HandlerOf(component.get(), event))
                return node;
    return {};
}

bool EventSystem::Send(Node node, UiEvent event, const UiEventData& data) {
    bool taken = false;
    // Works on a copy of the list, since a handler may change the node's components. Each is
    // checked right before its call, so one that an earlier handler disabled is passed over.
    for (const Ref<Component>& component : node ? node->GetComponents<Component>() : std::vector<Ref<Component>>()) {
        if (UiHandler* handler = HandlerOf(component.Get(), event)) {
            taken = true;
            Guard([&] { handler->OnUiEvent(event, data); });
        }
    }
    return taken;
}

Node EventSystem::Selected() {
    return SelectedNode();
}

void EventSystem::SetSelected(Node node) {
    if (node == SelectedNode())
        return;
    // The new node is in place before Deselect goes out, so a handler that asks for the selection
    // already sees it.
    Send(std::exchange(SelectedNode(), node), UiEvent::Deselect);
    Send(node, UiEvent::Select);
}

bool EventSystem::TakesQuickTaps(Vec2 point) {
    const Node target = FindHandler(Raycast(point), UiEvent::PointerClick);
    const auto control = target ? target->GetComponent<Selectable>() : nullptr;
    return control && control->quickTaps;
}

bool EventSystem::EndsDoubleClick(Vec2 point) {
    return ThePointer().EndsDoubleClick(point, TakesQuickTaps(point));
}

void EventSystem::DispatchInput() {
    using Kind = InputEvent::Kind;
    Pointer& pointer = ThePointer();
    pointer.BeginFrame();
    std::string typed;
    for (const InputEvent& event : Input::BeginFrame()) {
        const bool types = event.kind == Kind::Text || (event.kind == Kind::Key && event.key != Input::Enter);
        // Text typed before Enter or a click is handed over first, so the selected node has it
        // before Submit arrives or the selection moves.
        if (!types && !typed.empty())
            FlushTyped(typed);
        if (event.kind == Kind::Move || event.kind == Kind::Press || event.kind == Kind::Release)
            pointer.MoveTo(event.position);
        if (event.kind == Kind::Press)
            pointer.Press();
        else if (event.kind == Kind::Release || event.kind == Kind::Cancel)
            pointer.Release(event.kind == Kind::Release);
        else if (event.kind == Kind::Scroll)
            pointer.Scroll(event.scroll);
        else if (event.kind == Kind::Text)
            typed += event.text;
        else if (event.kind == Kind::Key)
            DispatchKey(event.key, typed);
    }
    // Sent even when nothing was typed, so the selected node gets UpdateSelected in each frame.
    FlushTyped(typed);
}

} // namespace engine
