/*
 * Holds the scene's camera, its dock and its shaker in static references, which the proxy
 * component hands over when it is created. Moves, switching on and shakes then go through these
 * references and are dropped when the one they need is not set.
 */
#include "battle/field/battle_camera.h"

#include "battle/hud/damage_text_ui_widget.h"
#include "engine/render/draw_list.h"

namespace DiroDA {

float BattleCameraWidget::CalcCameraOrthSize() {
    // The casts avoid an integer division. A picture of 1080 by 1920 gives the base size 9.63; at
    // 1080 by 2400 the ratio is 2.2222, which is 1.25 times the base, so the size becomes 12.0375
    // and the visible width stays the same.
    const float heightToWidth = static_cast<float>(engine::PictureHeight) / static_cast<float>(engine::PictureWidth);
    return heightToWidth / BaseCameraHtoWVal * BaseCameraOrthSizeVal;
}

// Needs a real camera, as it is dereferenced at once.
void BattleCameraWidget::MarkCamera(Ref<engine::Camera> camera) {
    BattleCamera = camera;
    DamageTextUiWidget::SignUpBattleFieldMainCamera(camera);
    camera->orthographicSize = CalcCameraOrthSize();
}

void BattleCameraWidget::UnMarkCamera() {
    BattleCamera = nullptr;
}

void BattleCameraWidget::MarkCameraPosition(Vec3 combatPos, Vec3 homePos) {
    CombatCameraPosition = combatPos;
    HomeCameraPosition = homePos;
}

void BattleCameraWidget::SetCameraWorldPosition(Vec3 position) {
    if (CameraDockTran)
        CameraDockTran->SetPosition(position);
}

void BattleCameraWidget::LightCamera() {
    if (BattleCamera)
        BattleCamera->SetEnabled(true);
}

void CameraShakeAssistant::StopAll() {
    if (CamShakeProxy)
        CamShakeProxy->StopAll();
}

// One null check serves all five shake operations, which differ only in the member function they
// pass.
void CameraShakeAssistant::Forward(void (engine::CameraShaker::*operation)(int32_t), Preset preset) {
    if (CamShakeProxy)
        std::invoke(operation, *CamShakeProxy, preset.number);
}

void BattleCameraProxy::Describe(FieldList& fields) {
    fields("Serial_CameraDock", Serial_CameraDock)("Serial_Camera", Serial_Camera)("Serial_CamShake", Serial_CamShake);
    fields("Serial_CombatCamPos", Serial_CombatCamPos)("Serial_HomeCamPos", Serial_HomeCamPos);
}

void BattleCameraProxy::OnCreate() {
    BattleCameraWidget::MarkCamera(Serial_Camera);
    BattleCameraWidget::MarkCameraDockTran(Serial_CameraDock);
    // The positions are copied once, so moving the markers later has no effect.
    BattleCameraWidget::MarkCameraPosition(Serial_CombatCamPos->Position(), Serial_HomeCamPos->Position());
    CameraShakeAssistant::MarkCameraShake(Serial_CamShake);
}

void BattleCameraProxy::OnDestroy() {
    CameraShakeAssistant::UnMarkCameraShake();
    BattleCameraWidget::UnMarkCamera();
}

} // namespace DiroDA
