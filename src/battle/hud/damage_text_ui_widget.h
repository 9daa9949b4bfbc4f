// How entities show damage and cure numbers over their heads. Numbers are dropped until the damage-text screen has
// registered its manager, which is enabled once the battle camera is known too.
#pragma once

#include "engine/animation/effects/floating_text_manager.h"
#include "engine/render/camera.h"
#include "framework/foundation/vocabulary.h"

namespace DiroDA {

class DamageTextUiWidget {
public:
    static constexpr const char* DamageTextReqKey = "DamageText";
    static constexpr const char* CureTextReqKey = "CureText";

    static inline constinit Ref<engine::FloatingTextManager> FloatingTextInst;
    static inline constinit Ref<engine::Camera> BattleFieldMainCamera;

    static void ShowDamageText(std::string_view text, Vec3 worldPos);
    static void ShowCureText(std::string_view text, Vec3 worldPos);

    // Both ignore none.
    static void SignUpFloatingTextManage(Ref<engine::FloatingTextManager> manageInst);
    static void SignUpBattleFieldMainCamera(Ref<engine::Camera> mainCamera);
    static void Erase();

private:
    static void TryEnable();
};

} // namespace DiroDA
