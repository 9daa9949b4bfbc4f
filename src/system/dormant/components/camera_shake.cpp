/*
 * Runs one named clip as a graph action. Entering finds the player and starts the clip, late
 * updates wait until playback ends and then send the finish event, and leaving stops the player.
 */
#include "system/dormant/components/camera_shake.h"

namespace DiroDA {

void CameraShakeByLocalAnimation::Describe(FieldList& fields) {
    fields("m_pSceneObject", m_pSceneObject)("m_pfinishEvent", m_pfinishEvent);
    fields("m_fAnimationSpeed", m_fAnimationSpeed)("m_strAnimationName", m_strAnimationName);
}

void CameraShakeByLocalAnimation::OnEnter() {
    const Ref<SceneObject> target = m_pSceneObject.Get().IsSet() ? m_pSceneObject.Get() : Owner();
    m_pAnimation = target ? target->GetComponent<engine::ClipPlayer>() : nullptr;
    // A player that is already busy is left alone; the late updates then wait for the clip in
    // progress.
    if (!m_pAnimation || m_pAnimation->IsPlaying())
        return;
    engine::Clip* clip = m_pAnimation->FindClip(m_strAnimationName);
    if (!clip) {
        Log::Error("震屏!!  无此震屏动画:{0}", m_strAnimationName);
        return;
    }
    clip->speed = m_fAnimationSpeed;
    m_pAnimation->Play(m_strAnimationName);
}

void CameraShakeByLocalAnimation::OnLateUpdate() {
    if (m_pAnimation && m_pAnimation->IsPlaying())
        return;
    // Clears the local offset that the clip may have left behind.
    if (m_pAnimation)
        m_pAnimation->GetTransform().SetLocalPosition(Vec3(0));
    SendEvent(m_pfinishEvent);
}

void CameraShakeByLocalAnimation::OnExit() {
    if (m_pAnimation)
        m_pAnimation->Stop();
}

} // namespace DiroDA
