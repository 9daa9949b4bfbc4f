// Moves a value from where it is to a goal, in scaled time and whether or not its object is active:
//
//     Tween::Move(block, anchor, Seconds(0.2f)).SetEase(Ease::Linear).OnComplete([...] { ... });
//
// A tween first runs in the frame after it was made, reads its start value when its delay is over, and lands exactly
// on its goal. It dies with its target. A Tween is only a handle: dropping it leaves the motion running.
#pragma once

#include "engine/animation/ease.h"
#include "engine/core/time.h"
#include "engine/scene/transform.h"

#include <functional>
#include <memory>

namespace engine {

class Drawable;

class Tween {
public:
    Tween() = default;

    // In world space. The one-axis forms leave the other axes to whoever else moves them.
    static Tween Move(Transform& target, Vec3 to, Seconds duration);
    static Tween MoveX(Transform& target, float to, Seconds duration);
    static Tween MoveY(Transform& target, float to, Seconds duration);
    // From where it is through each world point in turn, the ease applying to the whole length.
    static Tween MoveAlong(Transform& target, std::vector<Vec3> points, Seconds duration);

    static Tween LocalMove(Transform& target, Vec3 to, Seconds duration);
    static Tween LocalMoveX(Transform& target, float to, Seconds duration);
    static Tween LocalMoveY(Transform& target, float to, Seconds duration);
    static Tween Scale(Transform& target, Vec3 to, Seconds duration);
    // Of an image, a label or anything else that is drawn. The drawable is the target, not its transform.
    static Tween Tint(Drawable& target, Color to, Seconds duration);

    // Anything else: `apply` gets the eased progress.
    static Tween Run(Component& target, Seconds duration, std::function<void(float)> apply);

    // OutQuad unless set.
    Tween SetEase(Ease ease) const;
    Tween SetDelay(Seconds delay) const;
    // Runs once, guarded, and may destroy the target or start and kill tweens.
    Tween OnComplete(std::function<void()> callback) const;

    bool IsRunning() const;
    // These two stop where the value is, without completing.
    void Kill() const;
    static void KillAll(const Component& target);

private:
    struct State;
    using Step = std::function<void(float)>;

    // `begin` is called when the delay is over and gives the step.
    static Tween Start(Component& target, Seconds duration, std::function<Step()> begin);
    template <class Get, class Set>
    static Tween Towards(Transform& target, Get get, Set set, Vec3 to, Seconds duration, int onlyAxis = -1);
    static std::vector<std::shared_ptr<State>>& Running();
    static void AdvanceAll();

    std::weak_ptr<State> state_;
};

} // namespace engine
