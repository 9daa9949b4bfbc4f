// Callbacks that hang on the frame and not on a control: one for every frame, one-shots for the next step, and presses
// and swipes anywhere on the screen.
#pragma once

#include "framework/dormant/containers/singleton.h"
#include "framework/foundation/vocabulary.h"

namespace DiroDA {

class UIUpdateManager : public Component {
public:
    std::function<void()> OnUpdateCallBack;

    // One that is there already keeps its callback.
    static Ref<UIUpdateManager> Register(SceneObject& go, std::function<void()> callBack);
    static void UnRegister(SceneObject& go);

    void OnFrame() override;
};

class UIEventFunctionManager : public Hollowmere::Nivo::ComponentSingleton<UIEventFunctionManager> {
public:
    ENGINE_MEMBER_ENUM(InvokeTimePoint, int8_t, Frame, LateFrame);

    // It runs once, in a guard, at the next such step. One that is registered during that step waits for the next.
    void RegistSingleEvent(InvokeTimePoint invokeWhen, std::function<void()> callBack);

    void OnFrame() override { Run(InvokeTimePoint::Frame); }
    void OnLateFrame() override { Run(InvokeTimePoint::LateFrame); }

private:
    void Run(InvokeTimePoint point);

    std::map<InvokeTimePoint, std::vector<std::function<void()>>> m_ActionDic;
};

// A key holds one callback, of either kind.
struct ScreenEventManager {
    using Callback = std::function<void(Vec2 begin, Vec2 end)>;
    enum Kind { ClickDown = 1, Slide };

    static void RegisterClickDown(const std::string& key, Callback callBack) {
        SaveEvent(key, std::move(callBack), ClickDown);
    }
    static void RegisterSlider(const std::string& key, Callback callBack) {
        SaveEvent(key, std::move(callBack), Slide);
    }
    static void UnRegisterClickDown(const std::string& key) { RemoveEvent(key); }
    static void UnRegisterSlider(const std::string& key) { RemoveEvent(key); }
    static void SaveEvent(const std::string& key, Callback callback, Kind kind);
    static void RemoveEvent(const std::string& key);

    static void DispatchEvent(Kind kind, Vec2 begin, Vec2 end);
    static void DispatchClickDown() { DispatchEvent(ClickDown, {}, {}); }
    static void DispatchSlider(Vec2 begin, Vec2 end) { DispatchEvent(Slide, begin, end); }
};

ENGINE_ENUM(SlideVector, int32_t, None, Right, Left);

// Feeds ScreenEventManager. A swipe is reported from where the pointer was let go to where its last sideways direction
// set in.
class ScreenEventListener : public Component {
public:
    void OnFrame() override;
    void OnDisable() override { held_ = false; }

private:
    void Follow(Vec2 position);

    Vec2 lastPos;
    Vec2 currentPos;
    SlideVector currentVector = SlideVector::None;
    bool held_ = false;
};

} // namespace DiroDA
