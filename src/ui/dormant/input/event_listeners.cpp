#include "ui/dormant/input/event_listeners.h"

namespace DiroDA {

using engine::EventSystem;
using engine::UiEvent;
using engine::UiEventData;
using enum UiEvent;

namespace {

// Takes the callback by value, since it may replace itself.
template <class Callback, class... Args>
void Call(Callback callback, Args&&... args) {
    if (callback)
        callback(std::forward<Args>(args)...);
}

bool IsDrag(UiEvent event) {
    return event == BeginDrag || event == Drag || event == EndDrag;
}

bool IsPress(UiEvent event) {
    return event == PointerDown || event == PointerUp || event == PointerClick;
}

bool IsPassedOn(UiEvent event) {
    return IsDrag(event) || IsPress(event) || event == Drop || event == InitializePotentialDrag || event == Scroll;
}

template <class Listener>
Ref<Listener> Throttled(SceneObject& go, float delayEnableTime) {
    const auto listener = go.GetOrAddComponent<Listener>();
    listener->DelayEnableTime = delayEnableTime;
    return listener;
}

} // namespace

void EventTriggerListener::SetPassEvent(UiEvent event, bool mayPass) {
    if (mayPass)
        heldBack_.erase(event);
    else if (On(event))
        heldBack_.insert(event);
}

void EventTriggerListener::PassEvent(const UiEventData& data, UiEvent event) {
    static bool passing = false;
    if (std::exchange(passing, true))
        return;
    Guard([&] {
        for (const Ref<SceneObject> beneath : EventSystem::RaycastAll(data.position))
            if (beneath != data.hit)
                EventSystem::Send(beneath, event, data);
    });
    passing = false;
}

void EventTriggerListener::OnUiEvent(UiEvent event, const UiEventData& data) {
    Call(On(event), Owner(), data);
    if (IsPassedOn(event) && CheckIfCanPass(event))
        PassEvent(data, event);
}

Ref<UIButtonEventListener> UIButtonEventListener::Get(SceneObject& go, float delayEnableTime) {
    return Throttled<UIButtonEventListener>(go, delayEnableTime);
}

bool UIButtonEventListener::checkClick() {
    if (DelayEnableTime > 0 && Time::SinceStartup() < nextClickTime_)
        return false;
    nextClickTime_ = Time::SinceStartup() + DelayEnableTime;
    return true;
}

bool UIButtonEventListener::Handles(UiEvent event) const {
    return IsPress(event);
}

void UIButtonEventListener::OnUiEvent(UiEvent event, const UiEventData&) {
    if (event == PointerDown)
        Call(OnPressDown, Owner());
    else if (event == PointerUp)
        Call(OnPressUp, Owner());
    else if (event == PointerClick && checkClick())
        Call(OnClick, Owner());
}

Ref<UIButtonEventListenerExtend> UIButtonEventListenerExtend::Get(SceneObject& go, float delayEnableTime) {
    return Throttled<UIButtonEventListenerExtend>(go, delayEnableTime);
}

void UIButtonEventListenerExtend::EraseListener() {
    UIButtonEventListener::EraseListener();
    OnDragEnd = nullptr;
}

bool UIButtonEventListenerExtend::Handles(UiEvent event) const {
    return IsPress(event) || IsDrag(event);
}

void UIButtonEventListenerExtend::OnUiEvent(UiEvent event, const UiEventData& data) {
    if (event == EndDrag)
        Call(OnDragEnd, Owner(), data.pressPosition, data.position);
    else if (event != PointerClick || !data.dragging)
        UIButtonEventListener::OnUiEvent(event, data);
}

void UIButtonLongPress::Regist(Seconds stepTime, Arg data, Callback click, Callback press, Callback pressFinish) {
    StepTime = stepTime.value;
    Data = std::move(data);
    OnClickCallback = std::move(click);
    OnPressCallback = std::move(press);
    OnPressFinishCallback = std::move(pressFinish);
}

void UIButtonLongPress::OnStart() {
    const auto forward = [self = Ref(*this)](void (UIButtonLongPress::*step)()) {
        return [self, step](SceneObject&) {
            if (self)
                (*self.*step)();
        };
    };
    const auto listener = UIButtonEventListener::Get(Owner());
    listener->OnPressDown = forward(&UIButtonLongPress::PressDown);
    listener->OnPressUp = forward(&UIButtonLongPress::PressUp);
    listener->OnClick = forward(&UIButtonLongPress::Click);
}

void UIButtonLongPress::OnFrame() {
    if (!IsStart || Time::SinceStartup() < PressTime + StepTime)
        return;
    PressTime = Time::SinceStartup();
    IsDoPress = true;
    Call(OnPressCallback, Owner(), Data);
}

void UIButtonLongPress::PressDown() {
    IsStart = true;
    IsDoPress = false;
    PressTime = Time::SinceStartup();
}

void UIButtonLongPress::PressUp() {
    IsStart = false;
    if (!std::exchange(IsDoPress, false))
        return;
    IsCanDoClick = false;
    Call(OnPressFinishCallback, Owner(), Data);
}

void UIButtonLongPress::Click() {
    if (!IsDoPress && std::exchange(IsCanDoClick, true))
        Call(OnClickCallback, Owner(), Data);
}

void UIButtonLongPress::ForceStopPress() {
    IsCanDoClick = false;
    PressUp();
}

bool UIDragEventListener::Handles(UiEvent event) const {
    return IsDrag(event);
}

void UIDragEventListener::OnUiEvent(UiEvent event, const UiEventData& data) {
    if (event == BeginDrag)
        Call(onBeginDrag, Owner(), data.position);
    else if (event == Drag)
        Call(onDrag, Owner(), data.position);
    else
        Call(onEndDrag, Owner(), data.position);
}

Ref<UITouchManager> UITouchManager::RegisterTouch(SceneObject& go, Callback callback) {
    if (!go.GetComponent<UITouchManager>())
        go.AddComponent<UITouchManager>()->OnTouchBack = std::move(callback);
    return go.GetComponent<UITouchManager>();
}

bool UITouchManager::Handles(UiEvent event) const {
    return IsDrag(event) || event == PointerClick;
}

void UITouchManager::OnUiEvent(UiEvent event, const UiEventData& data) {
    if (event == BeginDrag)
        Call(OnTouchBack, TouchState::Begin, data);
    else if (event == Drag)
        Call(OnTouchBack, TouchState::Draging, data);
    else if (event == EndDrag || !data.dragging)
        Call(OnTouchBack, TouchState::End, data);
}

} // namespace DiroDA
