#include "ui/dormant/input/frame_callbacks.h"

#include "engine/device/input.h"

namespace DiroDA {
namespace {

using Registration = std::pair<ScreenEventManager::Kind, ScreenEventManager::Callback>;

OrderedMap<std::string, Registration>& Registrations() {
    static OrderedMap<std::string, Registration> registrations;
    return registrations;
}

} // namespace

Ref<UIUpdateManager> UIUpdateManager::Register(SceneObject& go, std::function<void()> callBack) {
    if (!go.GetComponent<UIUpdateManager>())
        go.AddComponent<UIUpdateManager>()->OnUpdateCallBack = std::move(callBack);
    return go.GetComponent<UIUpdateManager>();
}

void UIUpdateManager::UnRegister(SceneObject& go) {
    if (const auto manager = go.GetComponent<UIUpdateManager>())
        manager->DestroyNow();
}

void UIUpdateManager::OnFrame() {
    if (const auto callback = OnUpdateCallBack)
        callback();
}

void UIEventFunctionManager::RegistSingleEvent(InvokeTimePoint invokeWhen, std::function<void()> callBack) {
    if (callBack)
        m_ActionDic[invokeWhen].push_back(std::move(callBack));
}

void UIEventFunctionManager::Run(InvokeTimePoint point) {
    for (const auto& callback : std::exchange(m_ActionDic[point], {}))
        Guard(callback);
}

void ScreenEventManager::SaveEvent(const std::string& key, Callback callback, Kind kind) {
    Registrations()[key] = {kind, std::move(callback)};
}

void ScreenEventManager::RemoveEvent(const std::string& key) {
    Registrations().erase(key);
}

void ScreenEventManager::DispatchEvent(Kind kind, Vec2 begin, Vec2 end) {
    for (const auto& [registered, callback] : Registrations().Values())
        if (registered == kind && callback)
            callback(begin, end);
}

void ScreenEventListener::OnFrame() {
    using Kind = engine::InputEvent::Kind;
    for (const engine::InputEvent& event : engine::Input::FrameEvents()) {
        if (event.kind == Kind::Press) {
            lastPos = currentPos = event.position;
            currentVector = SlideVector::None;
            held_ = true;
            ScreenEventManager::DispatchClickDown();
        } else if (event.kind == Kind::Move && held_) {
            Follow(event.position);
        } else if (event.kind == Kind::Release && std::exchange(held_, false)) {
            ScreenEventManager::DispatchSlider(currentPos, lastPos);
        }
    }
}

void ScreenEventListener::Follow(Vec2 position) {
    currentPos = position;
    if (position.x != lastPos.x) {
        const SlideVector direction = position.x < lastPos.x ? SlideVector::Left : SlideVector::Right;
        if (std::exchange(currentVector, direction) == direction)
            return;
    }
    lastPos = position;
}

} // namespace DiroDA
