/*
 * Runs pooled tweeners through delay, start, updates and completion. Create takes one from the
 * manager, which lists it, and Play lets the manager's ticks move it. IsValid links the two
 * classes: an ended tweener resets itself, which clears the flag, and the manager's next tick
 * returns it to the pool. Callbacks may kill their tweener or create others, so both Tick methods
 * allow for changed state after calling out.
 */
#include "framework/dormant/tween/tweener.h"

#include "framework/foundation/helpers/extend_values.h"

namespace Hollowmere::Nivo {

using DiroDA::EngineExtend::InvokeIgnoreNull;

std::shared_ptr<Tweener> Tweener::Create(float duration, float delay, Action onStart, Update onUpdate,
                                         Action onComplete) {
    const auto tweener = TweenerMgr::Instance()->Retrieve();
    tweener->m_Duration = duration;
    tweener->m_Delay = delay;
    // Must be set before the manager's next tick, which would otherwise take the listed tweener
    // for an ended one.
    tweener->IsValid = true;
    tweener->OnStart(std::move(onStart)).OnUpdate(std::move(onUpdate)).OnComplete(std::move(onComplete));
    return tweener;
}

std::shared_ptr<Tweener> Tweener::Create(float duration, Action onStart, Update onUpdate, Action onComplete) {
    return Create(duration, 0, std::move(onStart), std::move(onUpdate), std::move(onComplete));
}

std::shared_ptr<Tweener> Tweener::Create(float duration, float delay, Action onComplete) {
    return Create(duration, delay, {}, {}, std::move(onComplete));
}

Tweener& Tweener::Play() {
    // Copying IsValid leaves an ended tweener idle.
    m_IsPlaying = IsValid;
    m_IsPause = false;
    return *this;
}

Tweener& Tweener::Pause() {
    m_IsPlaying = false;
    m_IsPause = IsValid;
    return *this;
}

Tweener& Tweener::OnStart(Action callback) {
    m_OnStart = std::move(callback);
    return *this;
}

Tweener& Tweener::OnUpdate(Update callback) {
    m_OnUpdate = std::move(callback);
    return *this;
}

Tweener& Tweener::OnComplete(Action callback) {
    m_OnComplete = std::move(callback);
    return *this;
}

Tweener* Tweener::SetEase(Ease ease) {
    if (!IsValid)
        return nullptr;
    m_Ease = ease;
    return this;
}

void Tweener::OnTweenerStart() const {
    engine::Guard([this] { InvokeIgnoreNull(m_OnStart); });
}

void Tweener::OnTweenerUpdate() const {
    engine::Guard([this] { InvokeIgnoreNull(m_OnUpdate, m_TweenValue); });
}

void Tweener::OnTweenerComplete() const {
    engine::Guard([this] { InvokeIgnoreNull(m_OnComplete); });
}

float Tweener::GetEaseValue(Ease ease, float t) {
    const auto function = EasingFunction::GetEasingFunction(ease);
    if (!function)
        throw std::invalid_argument("no such ease");
    // Time is clamped but the result is not, so the back and elastic eases can leave the range
    // from 0 to 1.
    return function(0, 1, engine::Clamp01(t));
}

void Tweener::Tick(float delta) {
    if (!IsPlaying())
        return;
    m_Elapse += delta;
    if (!m_IsStart) {
        if (m_Elapse < m_Delay)
            return;
        m_IsStart = true;
        // Time beyond the delay counts towards the duration: a delay of 0.5 passed at 0.6 starts
        // the ease at 0.1.
        m_Elapse -= m_Delay;
        OnTweenerStart();
        // The start callback may have killed the tweener, whose fields are then back at their
        // defaults.
        if (!IsValid)
            return;
    }
    m_TweenValue = GetEaseValue(m_Ease, m_Duration > 0 ? m_Elapse / m_Duration : 1);
    OnTweenerUpdate();
    // A kill in the update callback leaves elapsed time and duration both at 0, which would pass
    // the comparison without the validity test.
    if (IsValid && m_Elapse >= m_Duration) {
        // Set before the callback, so that a completing Kill from inside it does not run the
        // callbacks a second time.
        m_IsComplete = true;
        OnTweenerComplete();
        Reset();
    }
}

void Tweener::Kill(bool complete) {
    if (!IsValid)
        return;
    if (complete && !m_IsComplete) {
        m_TweenValue = 1;
        m_IsComplete = true;
        OnTweenerUpdate();
        OnTweenerComplete();
    }
    Reset();
}

std::shared_ptr<Tweener> TweenerMgr::Retrieve() {
    const auto tweener = m_ObjPool.Get();
    // Release clears nothing but IsValid, so callbacks and times of the former use are wiped here.
    tweener->Reset();
    m_TweenerList.push_back(tweener);
    return tweener;
}

void TweenerMgr::Release(std::shared_ptr<Tweener> tweener) {
    if (tweener) {
        tweener->IsValid = false;
        std::erase(m_TweenerList, tweener);
        m_ObjPool.Release(std::move(tweener));
    }
}

void TweenerMgr::Tick() {
    // Backwards, because Release erases the entry and shifts the later ones down.
    for (std::size_t i = m_TweenerList.size(); i-- > 0;)
        if (!m_TweenerList[i]->IsValid)
            Release(m_TweenerList[i]);
    // The count is fixed beforehand to leave out newly created tweeners; the minimum covers a list
    // that callbacks have shortened.
    for (std::size_t i = 0, count = m_TweenerList.size(); i < std::min(count, m_TweenerList.size()); ++i) {
        // The copied pointer keeps the tweener alive if its own callback releases it.
        const auto tweener = m_TweenerList[i];
        tweener->Tick(engine::Time::Delta());
    }
}

} // namespace Hollowmere::Nivo
