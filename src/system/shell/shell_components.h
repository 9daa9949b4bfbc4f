// Two components and two graph actions of the application shell that templates may carry.
#pragma once

#include "engine/animation/clip_player.h"
#include "engine/graph/ease_action.h"
#include "framework/foundation/vocabulary.h"

namespace DiroDA {

// Its trigger is the clip of that name on the player that it is given.
class CameraShake : public Component {
public:
    Ref<engine::ClipPlayer> CamerShakeAnimator;

    void ShakeCamera() { CamerShakeAnimator->Play("CameraShakeTrigger"); }
    void Describe(FieldList& fields) override { fields("CamerShakeAnimator", CamerShakeAnimator); }
};

// Only carries its two numbers.
class destroyMe : public Component {
public:
    float timer = 0;
    float deathtimer = 10;

    void Describe(FieldList& fields) override { fields("timer", timer)("deathtimer", deathtimer); }
};

// Plays a clip on its target and sends its event when none is playing there, which is at once if it could start none.
class CameraShakeByLocalAnimation : public engine::GraphAction {
public:
    void Describe(FieldList& fields) override;

private:
    void OnEnter() override;
    void OnLateUpdate() override;
    void OnExit() override;

    // The graph's owner when not given.
    engine::GraphVar<Ref<SceneObject>> m_pSceneObject;
    engine::GraphEvent m_pfinishEvent;
    engine::GraphVar<float> m_fAnimationSpeed = 1;
    std::string m_strAnimationName = "CamrTran1";
    Ref<engine::ClipPlayer> m_pAnimation;
};

// Eases its target to a world position, and ends one update after it has arrived.
class MoveObjectToPosition : public engine::EaseAction {
public:
    void Describe(FieldList& fields) override;

private:
    void OnEnter() override;
    void OnUpdate() override;
    Transform& Target() const;

    // The graph's owner when not given.
    engine::GraphVar<Ref<SceneObject>> objectToMove;
    engine::GraphVar<Vec3> destination;
    bool finishInNextStep = false;
};

} // namespace DiroDA
