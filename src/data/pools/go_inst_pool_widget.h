// Hands out clones of templates from one pool for each signature, at once or in a later frame. A clone comes as a root
// of the scene and the caller activates it; it must go back through ReqRefundGoInst and never be destroyed by its user.
// Refusals are logged and give no clone, or the token 0.
#pragma once

#include "data/assets/asset_category.h"
#include "framework/logic/actuator.h"

namespace DiroDA {

class EngineGoInstPool;

class EngineGoInstPoolWidget : public SingletonActuatorBaseWidget<EngineGoInstPoolWidget> {
public:
    // The clone is empty when the request was refused (then the token is 0) or timed out.
    using GoInstSignal = std::function<void(int token, Ref<SceneObject> clone)>;

    static constexpr int InvalidGoInstAsyncTaskToken = 0;
    static constexpr Seconds GoInstAsyncTaskTimeOutDftVal{10.0f};

    static void BootUp() { BootUpActuator("EngineGoInstPoolWidget"); }
    static void ShutOff() { ShutOffActuator(); }

    static Ref<SceneObject> ReqObtainGoInst(const std::string& signature, bool verify = true);
    static Ref<SceneObject> ReqObtainGoInst(AssetCategoryTag category, std::string_view name, bool verify = true);
    static Ref<SceneObject> ReqObtainGoInst(std::string_view name, AssetCategoryTag category, bool verify = true) {
        return ReqObtainGoInst(category, name, verify);
    }
    static void ReqRefundGoInst(Ref<SceneObject> clone);

    // The time-out is wall-clock time. A refusal calls back before it returns.
    static int ReqObtainGoInstAsync(const std::string& signature, GoInstSignal signal, bool verify = true,
                                    Seconds timeOut = GoInstAsyncTaskTimeOutDftVal);
    static int ReqObtainGoInstAsync(AssetCategoryTag category, std::string_view name, GoInstSignal signal,
                                    bool verify = true, Seconds timeOut = GoInstAsyncTaskTimeOutDftVal);
    static void ReqCancelObtainGoInstTask(int token);
    static bool HasObtainTgtGoInstAsyncRequest(const std::string& signature);
    // Requests made from a callback wait for the next frame.
    static void DispatchObtainGoInstAsyncTask();

    // A locked pool outlasts disposal. Locks are counted, and need no pool.
    static void ReqLockTgtPool(const std::string& signature);
    static void ReqUnLockTgtPool(const std::string& signature);
    static void EraseTgtPoolLockSignal(const std::string& signature);
    static bool GoInstPoolHasLockSignal(const std::string& signature);
    static void ReqTryDisposeGoInstPool();

    // Replaces a pool that failed to load. Without blocking, none is given until the template is there.
    static std::shared_ptr<EngineGoInstPool> BootUpAndObtainGoInstPool(const std::string& signature, bool blocking);

    void OnFrame() override { DispatchObtainGoInstAsyncTask(); }
};

using EngineGoInstPoolWidgetBasal = EngineGoInstPoolWidget;

} // namespace DiroDA
