// Plays short UI effects by tag. Each tag has a pool of copies of its prototype, and a request shows one copy for some
// seconds. The deposit's owner ticks it.
#pragma once

#include "framework/kit/deposit_go_pool.h"

namespace DiroDA {

class UiVfxDeposit {
public:
    // A tag keeps its first prototype.
    void AssignUiVfxPrototype(const std::string& tag, Ref<SceneObject> prototype);
    // Nothing for an unknown tag or a time of 0 or less.
    void ReqPlayUiVfx(const std::string& tag, Seconds showTime);
    void TickUiVfx(float delta);
    // Hides what is showing and forgets the pools; their copies stay in the scene.
    void Dispose();

private:
    struct UiVfxDurationParcel {
        DepositGoPool* VfxGoDepositPool;
        Ref<SceneObject> OnShowVfxInst;
        float remain;
    };

    std::map<std::string, DepositGoPool> UiVfxGoInstRepo;
    std::vector<UiVfxDurationParcel> showing_;
};

} // namespace DiroDA
