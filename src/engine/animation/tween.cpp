/*
 * Keeps a list of running tweens and advances them once a frame in the animation phase. The public
 * makers differ only in the function that they give to Start: it reads the start value when the
 * delay is over and returns the step that applies each eased progress. The list owns the states
 * and handles only watch them, so a handle may outlive its tween. Killing merely marks a state as
 * ended; AdvanceAll takes it off the list.
 */
#include "engine/animation/tween.h"

#include "engine/render/drawable.h"
#include "engine/scene/frame_loop.h"

namespace engine {
namespace {

constexpr int AxisX = 0;
constexpr int AxisY = 1;

// The goal itself is returned at 1, because the sum could miss it by a rounding error. Amounts
// outside 0 to 1 go beyond the ends.
Vec3 Between(Vec3 from, Vec3 to, float amount) {
    return amount == 1 ? to : from + (to - from) * amount;
}

// Shares are of the path's length, not of its number of points. For (0, 0), (3, 0), (3, 1) the
// length is 4, so a share of 0.5 leaves 2 to go, which is two thirds of the first leg: (2, 0). A
// leg of no length is never divided by, since nothing that remains is less than 0.
Vec3 PointAlong(const std::vector<Vec3>& points, float share) {
    float length = 0;
    for (size_t i = 1; i < points.size(); ++i)
        length += glm::distance(points[i - 1], points[i]);
    float remaining = std::max(share, 0.0f) * length;
    for (size_t i = 1; i < points.size() && share < 1; ++i) {
        const float leg = glm::distance(points[i - 1], points[i]);
        if (remaining < leg)
            return Between(points[i - 1], points[i], remaining / leg);
        remaining -= leg;
    }
    return points.back();
}

} // namespace

struct Tween::State {
    Ref<Component> target;
    float duration = 0;
    std::function<Step()> begin;
    Step step;
    std::function<void()> onComplete;
    Ease ease = Ease::OutQuad;
    float delay = 0;
    float elapsed = 0;
    int32_t madeInFrame = Time::FrameCount();
    bool ended = false;

    bool IsRunning() const { return !ended && target; }

    void Advance() {
        elapsed += Time::Delta();
        if (elapsed < delay)
            return;
        if (!step)
            step = begin();
        // The delay is part of the elapsed time: with a delay of 0.5 and a duration of 0.2, 0.6
        // elapsed is a progress of 0.5. A duration of 0 finishes in one step.
        const float progress = duration > 0 ? (elapsed - delay) / duration : 1;
        step(ApplyEase(ease, progress));
        // If the step itself killed the tween, `ended` is already true and the callback is not
        // run. Otherwise it is set before the callback, which therefore sees the tween as no
        // longer running.
        if (progress < 1 || std::exchange(ended, true))
            return;
        if (const auto callback = std::move(onComplete))
            callback();
    }
};

std::vector<std::shared_ptr<Tween::State>>& Tween::Running() {
    static std::vector<std::shared_ptr<State>> running = [] {
        FrameLoop::AddSystem(Phase::Animation, AdvanceAll);
        // The list is swapped for an empty one before its states are destroyed, so that
        // destructors that reach for Running() find a whole list.
        FrameLoop::AddSystem(Phase::Shutdown, [] { std::exchange(Running(), {}).clear(); });
        return std::vector<std::shared_ptr<State>>();
    }();
    return running;
}

// Over a copy, since callbacks and the destructors of what they hold may start and kill tweens.
void Tween::AdvanceAll() {
    const auto snapshot = Running();
    // IsRunning is asked again for each state, so a tween that an earlier one has just killed does
    // not move any more. One that fails inside Guard is ended instead of failing again every
    // frame.
    for (const auto& state : snapshot)
        if (state->IsRunning() && state->madeInFrame != Time::FrameCount() && !Guard([&] { state->Advance(); }))
            state->ended = true;
    // The snapshot still holds its states here, so what their callbacks captured is destroyed
    // after the erasing and not in the middle of it.
    std::erase_if(Running(), [](const auto& state) { return !state->IsRunning(); });
}

Tween Tween::Start(Component& target, Seconds duration, std::function<Step()> begin) {
    const auto state = std::make_shared<State>();
    state->target = target;
    state->duration = duration.value;
    state->begin = std::move(begin);
    Running().push_back(state);
    Tween tween;
    tween.state_ = state;
    return tween;
}

// The steps may hold their target by reference: they are called only while it lives.
template <class Get, class Set>
Tween Tween::Towards(Transform& target, Get get, Set set, Vec3 to, Seconds duration, int onlyAxis) {
    // The outer function runs once, after the delay, and fixes `from`. With one axis the step
    // reads the present value again each time and replaces a single component, so MoveX and MoveY
    // can run on one target together.
    return Start(target, duration, [=, &target]() -> Step {
        return [=, &target, from = (target.*get)()](float amount) {
            Vec3 value = Between(from, to, amount);
            if (onlyAxis >= 0) {
                const float moved = value[onlyAxis];
                value = (target.*get)();
                value[onlyAxis] = moved;
            }
            (target.*set)(value);
        };
    });
}

Tween Tween::Move(Transform& target, Vec3 to, Seconds duration) {
    return Towards(target, &Transform::Position, &Transform::SetPosition, to, duration);
}

Tween Tween::MoveX(Transform& target, float to, Seconds duration) {
    return Towards(target, &Transform::Position, &Transform::SetPosition, Vec3(to), duration, AxisX);
}

Tween Tween::MoveY(Transform& target, float to, Seconds duration) {
    return Towards(target, &Transform::Position, &Transform::SetPosition, Vec3(to), duration, AxisY);
}

Tween Tween::LocalMove(Transform& target, Vec3 to, Seconds duration) {
    return Towards(target, &Transform::LocalPosition, &Transform::SetLocalPosition, to, duration);
}

Tween Tween::LocalMoveX(Transform& target, float to, Seconds duration) {
    return Towards(target, &Transform::LocalPosition, &Transform::SetLocalPosition, Vec3(to), duration, AxisX);
}

Tween Tween::LocalMoveY(Transform& target, float to, Seconds duration) {
    return Towards(target, &Transform::LocalPosition, &Transform::SetLocalPosition, Vec3(to), duration, AxisY);
}

Tween Tween::Scale(Transform& target, Vec3 to, Seconds duration) {
    return Towards(target, &Transform::LocalScale, &Transform::SetLocalScale, to, duration);
}

Tween Tween::MoveAlong(Transform& target, std::vector<Vec3> points, Seconds duration) {
    return Start(target, duration, [&target, points = std::move(points)]() mutable -> Step {
        // The path starts where the target is when the delay ends. The points can be moved out
        // because this function is called only once.
        points.insert(points.begin(), target.Position());
        return [&target, path = std::move(points)](float share) { target.SetPosition(PointAlong(path, share)); };
    });
}

Tween Tween::Tint(Drawable& target, Color to, Seconds duration) {
    return Start(target, duration, [&target, to]() -> Step {
        return [&target, to, from = target.color](float amount) {
            target.color = amount == 1 ? to : Mix(from, to, amount);
        };
    });
}

Tween Tween::Run(Component& target, Seconds duration, std::function<void(float)> apply) {
    return Start(target, duration, [apply = std::move(apply)] { return apply; });
}

// This and the other setters do nothing once the tween is gone, and return the handle for
// chaining.
Tween Tween::SetEase(Ease ease) const {
    if (const auto state = state_.lock())
        state->ease = ease;
    return *this;
}

Tween Tween::SetDelay(Seconds delay) const {
    if (const auto state = state_.lock())
        state->delay = delay.value;
    return *this;
}

Tween Tween::OnComplete(std::function<void()> callback) const {
    if (const auto state = state_.lock())
        state->onComplete = std::move(callback);
    return *this;
}

bool Tween::IsRunning() const {
    const auto state = state_.lock();
    return state && state->IsRunning();
}

void Tween::Kill() const {
    if (const auto state = state_.lock())
        state->ended = true;
}

// Only marks the states and leaves the list as it is, so it may be called from a step or a
// callback.
void Tween::KillAll(const Component& target) {
    for (const auto& state : Running())
        if (state->target.GetHandle() == target.GetHandle())
            state->ended = true;
}

} // namespace engine
