// Components that hand a control's pointer events to plain callbacks, which get the object that they sit on. Each is
// fetched or added by its static Get. A callback may clear or replace itself while it runs.
#pragma once

#include "engine/ui/event_system.h"
#include "framework/foundation/vocabulary.h"

namespace DiroDA {

// Takes every kind of event, and can pass the pointer's on to whatever lies beneath.
class EventTriggerListener : public Component, public engine::UiHandler {
public:
    using Callback = std::function<void(SceneObject&, const engine::UiEventData&)>;

    static Ref<EventTriggerListener> Get(SceneObject& go) { return go.GetOrAddComponent<EventTriggerListener>(); }

    Callback& On(engine::UiEvent event) { return callbacks_[event]; }
    void SetEnablePassEvent(bool enable) { isPassEvent = enable; }
    // Whether the events that reach this kind's callback are passed on; they are until this says otherwise.
    void SetPassEvent(engine::UiEvent event, bool mayPass);
    bool CheckIfCanPass(engine::UiEvent event) const { return isPassEvent && !heldBack_.contains(event); }
    // To everything under the pointer but the topmost node. An event that is being passed on is not passed on again.
    static void PassEvent(const engine::UiEventData& data, engine::UiEvent event);
    void EraseListener() { callbacks_.clear(); }

    bool Handles(engine::UiEvent) const override { return true; }
    void OnUiEvent(engine::UiEvent event, const engine::UiEventData& data) override;

private:
    std::map<engine::UiEvent, Callback> callbacks_;
    std::set<engine::UiEvent> heldBack_;
    bool isPassEvent = false;
};

// Lets at most one click through in each DelayEnableTime.
class UIButtonEventListener : public Component, public engine::UiHandler {
public:
    using VoidDelegate = std::function<void(SceneObject&)>;

    VoidDelegate OnClick;
    VoidDelegate OnPressDown;
    VoidDelegate OnPressUp;
    // In seconds of game time.
    float DelayEnableTime = 0;

    static Ref<UIButtonEventListener> Get(SceneObject& go, float delayEnableTime = 0);

    bool checkClick();
    void EnableClick() { nextClickTime_ = 0; }
    virtual void EraseListener() { OnClick = OnPressDown = OnPressUp = nullptr; }

    void Describe(FieldList& fields) override { fields("DelayEnableTime", DelayEnableTime); }
    bool Handles(engine::UiEvent event) const override;
    void OnUiEvent(engine::UiEvent event, const engine::UiEventData& data) override;

private:
    float nextClickTime_ = 0;
};

// Also takes drags, which are no clicks, and reports where one began and ended.
class UIButtonEventListenerExtend : public UIButtonEventListener {
public:
    std::function<void(SceneObject&, Vec2 begin, Vec2 end)> OnDragEnd;

    static Ref<UIButtonEventListenerExtend> Get(SceneObject& go, float delayEnableTime = 0);

    void EraseListener() override;
    bool Handles(engine::UiEvent event) const override;
    void OnUiEvent(engine::UiEvent event, const engine::UiEventData& data) override;
};

// A short press ends in the click callback. A long one repeats the press callback every StepTime, ends in the finish
// callback, and is no click. It takes over the callbacks of its object's UIButtonEventListener.
class UIButtonLongPress : public Component {
public:
    using Callback = std::function<void(SceneObject&, const Arg& data)>;

    void Regist(Seconds stepTime, Arg data, Callback click, Callback press, Callback pressFinish);
    // The click callback stays.
    void UnRegist() { OnPressCallback = OnPressFinishCallback = nullptr; }
    void EraseListener() { OnClickCallback = OnPressCallback = OnPressFinishCallback = nullptr; }
    // The click that follows is dropped.
    void ForceStopPress();

    void OnStart() override;
    void OnFrame() override;
    void OnDisable() override { IsStart = false; }

private:
    void PressDown();
    void PressUp();
    void Click();

    float StepTime = 1;
    float PressTime = 0;
    bool IsStart = false;
    bool IsDoPress = false;
    bool IsCanDoClick = true;
    Arg Data;
    Callback OnClickCallback;
    Callback OnPressCallback;
    Callback OnPressFinishCallback;
};

class UIDragEventListener : public Component, public engine::UiHandler {
public:
    using VoidDelegate = std::function<void(SceneObject&, Vec2 position)>;

    VoidDelegate onBeginDrag;
    VoidDelegate onDrag;
    VoidDelegate onEndDrag;

    static Ref<UIDragEventListener> Get(SceneObject& go) { return go.GetOrAddComponent<UIDragEventListener>(); }
    void EraseListener() { onBeginDrag = onDrag = onEndDrag = nullptr; }

    bool Handles(engine::UiEvent event) const override;
    void OnUiEvent(engine::UiEvent event, const engine::UiEventData& data) override;
};

ENGINE_ENUM(TouchState, int32_t, Begin, Draging, End);

// Reports a drag's three states, and a click that is no drag as an End.
class UITouchManager : public Component, public engine::UiHandler {
public:
    using Callback = std::function<void(TouchState, const engine::UiEventData&)>;

    Callback OnTouchBack;

    // One that is there already keeps its callback.
    static Ref<UITouchManager> RegisterTouch(SceneObject& go, Callback callback);

    bool Handles(engine::UiEvent event) const override;
    void OnUiEvent(engine::UiEvent event, const engine::UiEventData& data) override;
};

} // namespace DiroDA
