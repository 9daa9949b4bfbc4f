// A small tween engine for the scroll views. A tweener turns scaled time into an eased value from 0 to 1 and hands it
// to callbacks. Tweeners are pooled: forget one as soon as it has ended, because another owner may get it next.
#pragma once

#include "engine/core/numbers.h"
#include "framework/dormant/containers/object_pool.h"
#include "framework/dormant/containers/singleton.h"
#include "framework/dormant/tween/easing_function.h"

namespace Hollowmere::Nivo {

class Tweener {
public:
    using Ease = EasingFunction::Ease;
    using Action = std::function<void()>;
    using Update = std::function<void(float)>;

    // The tweener waits for Play.
    static std::shared_ptr<Tweener> Create(float duration, float delay, Action onStart, Update onUpdate,
                                           Action onComplete);
    static std::shared_ptr<Tweener> Create(float duration, Action onStart, Update onUpdate, Action onComplete);
    static std::shared_ptr<Tweener> Create(float duration, float delay, Action onComplete = {});

    Tweener& Play();
    Tweener& Pause();
    // With `complete` the update callback gets 1 and the completion callback runs.
    void Kill(bool complete = false);
    void Stop(bool complete = false) { Kill(complete); }
    void Reset() { *this = Tweener(); }
    void Tick(float delta);

    Tweener& OnStart(Action callback);
    Tweener& OnUpdate(Update callback);
    Tweener& OnComplete(Action callback);
    // Null once the tweener has ended.
    Tweener* SetEase(Ease ease);
    // Each calls its callback, if there is one, in a guard.
    void OnTweenerStart() const;
    void OnTweenerUpdate() const;
    void OnTweenerComplete() const;

    static float GetEaseValue(Ease ease, float t);

    bool IsPlaying() const { return IsValid && m_IsPlaying; }
    bool IsPause() const { return IsValid && m_IsPause; }
    bool IsComplete() const { return IsValid && m_IsComplete; }
    float Value() const { return IsValid ? m_TweenValue : 0; }

    // True from Create until the tweener ends.
    bool IsValid = false;

private:
    float m_TweenValue = 0;
    float m_Elapse = 0;
    float m_Duration = 0;
    float m_Delay = 0;
    bool m_IsStart = false;
    bool m_IsPause = false;
    bool m_IsComplete = false;
    bool m_IsPlaying = false;
    Ease m_Ease = Ease::Linear;
    Action m_OnStart;
    Update m_OnUpdate;
    Action m_OnComplete;
};

class TweenerMgr : public ComponentSingleton<TweenerMgr> {
public:
    static constexpr ComponentSingletonAttr Attribute{.KeepAcrossScenes = true};

    std::shared_ptr<Tweener> Retrieve();
    void Release(std::shared_ptr<Tweener> tweener);
    // Tweeners that callbacks create are first ticked in the next frame.
    void Tick();

    // Stored only: tweeners advance in every frame.
    int AnimateFps() const { return engine::RoundToInt(1 / m_InvAnimateFps); }
    void SetAnimateFps(int fps) { m_InvAnimateFps = 1.0f / fps; }

private:
    void OnFrame() override { Tick(); }
    void UnInit() override { m_TweenerList.clear(); }

    std::vector<std::shared_ptr<Tweener>> m_TweenerList;
    ObjectPool<Tweener> m_ObjPool;
    float m_InvAnimateFps = 1.0f / 60;
};

} // namespace Hollowmere::Nivo
