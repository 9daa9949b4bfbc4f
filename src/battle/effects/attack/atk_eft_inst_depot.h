// Hands out and takes back attack effects. One comes inactive, with its hit widgets switched on and on the attack layer
// of its side; it reports nothing until it has been given an owner.
#pragma once

#include "battle/effects/attack/atk_eft_inst_proxy.h"

namespace DiroDA {

class AtkEftInstDepot {
public:
    static constexpr int NullVfxIdVal = 0;

    static Ref<AtkEftInstProxy> AcquireAtkEftInst(std::string_view atkEftName, Faction camp);
    // Both ignore what is no attack effect.
    static void RefundAtkEftInst(Ref<AtkEftInstProxy> atkEftProxy);
    static void RefundAtkEftInst(Ref<SceneObject> atkEftInst);
    static void ReqDisposeAtkEft(int vfxInstId);
};

} // namespace DiroDA
