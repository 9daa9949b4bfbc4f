// The one camera of the home and the battle. It hangs under a dock that moves between two places, which the scene hands
// over together with the component that shakes it. Without a scene every call does nothing.
#pragma once

#include "engine/animation/camera_shaker.h"
#include "engine/render/camera.h"
#include "framework/foundation/vocabulary.h"

namespace DiroDA {

struct BattleCameraWidget {
    static constexpr float BaseCameraHtoWVal = 1.7777778f;
    static constexpr float BaseCameraOrthSizeVal = 9.63f;

    // The size at which the scene's width just fits the picture.
    static float CalcCameraOrthSize();
    static void MarkCamera(Ref<engine::Camera> camera);
    static void UnMarkCamera();
    static void MarkCameraDockTran(Ref<Transform> dockTran) { CameraDockTran = dockTran; }
    static void MarkCameraPosition(Vec3 combatPos, Vec3 homePos);

    static void SetCameraToHomePosition() { SetCameraWorldPosition(HomeCameraPosition); }
    static void SetCameraToCombatPosition() { SetCameraWorldPosition(CombatCameraPosition); }
    static void SetCameraWorldPosition(Vec3 position);
    static void LightCamera();

    static inline Vec3 CombatCameraPosition{0};
    static inline Vec3 HomeCameraPosition{0};
    static inline Ref<Transform> CameraDockTran;
    static inline Ref<engine::Camera> BattleCamera;
};

// The numbers of the scene's shake presets.
ENGINE_ENUM(CameraShakeMode, int32_t, explotion, explotionbig, hurt, hurtbig, shotgunrecoil = 7, pistolrecoil,
            giantsteps = 11, focusshake = 15, punchshake = 18);

struct CameraShakeAssistant {
    // A mode or its number.
    struct Preset {
        Preset(int32_t dataNum) : number(dataNum) {}
        Preset(CameraShakeMode mode) : number(ToUnderlying(mode)) {}
        int32_t number;
    };

    static void Shake(Preset preset) { Forward(&engine::CameraShaker::Shake, preset); }
    static void ShakeLoop(Preset preset) { Forward(&engine::CameraShaker::ShakeLoop, preset); }
    static void Stop(Preset preset) { Forward(&engine::CameraShaker::Stop, preset); }
    static void StopFade(Preset preset) { Forward(&engine::CameraShaker::StopFade, preset); }
    static void StopLoop(Preset preset) { Forward(&engine::CameraShaker::StopLoop, preset); }
    static void StopAll();
    static void MarkCameraShake(Ref<engine::CameraShaker> component) { CamShakeProxy = component; }
    static void UnMarkCameraShake() { CamShakeProxy = nullptr; }

    static inline Ref<engine::CameraShaker> CamShakeProxy;

private:
    static void Forward(void (engine::CameraShaker::*operation)(int32_t), Preset preset);
};

class BattleCameraProxy : public Component {
public:
    void Describe(FieldList& fields) override;
    void OnCreate() override;
    void OnDestroy() override;

    Ref<Transform> Serial_CameraDock;
    Ref<engine::Camera> Serial_Camera;
    Ref<Transform> Serial_CombatCamPos;
    Ref<Transform> Serial_HomeCamPos;
    Ref<engine::CameraShaker> Serial_CamShake;
};

} // namespace DiroDA
