// A component and a graph action that shake the camera by playing a clip.
#pragma once

#include "engine/animation/clip_player.h"
#include "engine/graph/graph_action.h"
#include "framework/foundation/vocabulary.h"

namespace DiroDA {

// Its trigger is the clip of that name on the player that it is given.
class CameraShake : public Component {
public:
    Ref<engine::ClipPlayer> CamerShakeAnimator;

    void ShakeCamera() { CamerShakeAnimator->Play("CameraShakeTrigger"); }
    void Describe(FieldList& fields) override { fields("CamerShakeAnimator", CamerShakeAnimator); }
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

} // namespace DiroDA
