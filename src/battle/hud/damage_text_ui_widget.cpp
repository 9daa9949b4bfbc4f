/*
 * Passes damage and cure texts to one floating-text manager, under a separate key for each kind.
 * The manager and the camera may register in either order, as each registration tries to enable
 * and only succeeds when both are known.
 */
#include "battle/hud/damage_text_ui_widget.h"

namespace DiroDA {

void DamageTextUiWidget::ShowDamageText(std::string_view text, Vec3 worldPos) {
    if (FloatingTextInst)
        FloatingTextInst->Show(text, worldPos, DamageTextReqKey);
}

void DamageTextUiWidget::ShowCureText(std::string_view text, Vec3 worldPos) {
    if (FloatingTextInst)
        FloatingTextInst->Show(text, worldPos, CureTextReqKey);
}

void DamageTextUiWidget::SignUpFloatingTextManage(Ref<engine::FloatingTextManager> manageInst) {
    if (!manageInst)
        return;
    FloatingTextInst = manageInst;
    TryEnable();
}

void DamageTextUiWidget::SignUpBattleFieldMainCamera(Ref<engine::Camera> mainCamera) {
    if (!mainCamera)
        return;
    BattleFieldMainCamera = mainCamera;
    TryEnable();
}

void DamageTextUiWidget::Erase() {
    FloatingTextInst = nullptr;
    BattleFieldMainCamera = nullptr;
}

void DamageTextUiWidget::TryEnable() {
    if (!FloatingTextInst || !BattleFieldMainCamera)
        return;
    // The camera is set first, so the manager has it from the moment it is enabled.
    FloatingTextInst->camera = BattleFieldMainCamera;
    FloatingTextInst->SetEnabled(true);
}

} // namespace DiroDA
