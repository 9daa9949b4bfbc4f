// An attack effect is a standard effect with hit widgets: triggers on child nodes that report what they touch to the
// skill that fired the effect. Every contact is reported, so the skill disposes the effect or ignores the repeats.
#pragma once

#include "battle/effects/std_eft_inst_proxy.h"
#include "engine/physics/collider.h"

namespace engine {
class Rigidbody2D;
}

namespace DiroDA {

class AtkEftInstProxy;

class AtkEftPhyWdtComp : public Component, public engine::TriggerListener {
public:
    Ref<engine::Rigidbody2D> Serial_Rigidbody;
    Ref<engine::Collider2D> Serial_Collider;
    Ref<AtkEftInstProxy> Serial_AtkEftProxy;

    void Describe(FieldList& fields) override;
    void OnTriggerEnter(Ref<engine::Collider2D> other) override { ReqTransmitContactDmgWdtMsgToAtkEftProxy(other); }

    void SetLayer(EngineLayer layer);
    void SwitchPhyWdt(bool on);
    void ReqTransmitContactDmgWdtMsgToAtkEftProxy(Ref<engine::Collider2D> col);
};

class AtkEftInstProxy : public StdEftInstProxy {
public:
    // Entries may be empty.
    std::vector<Ref<AtkEftPhyWdtComp>> Serial_AtkPhyWdt;

    void Describe(FieldList& fields) override;

    bool VerifyAtkPhyWdt() const { return !Serial_AtkPhyWdt.empty(); }
    void ActiveAtkPhyWdt() { SwitchAtkPhyWdt(true); }
    void ShutOffAtkPhyWdt() { SwitchAtkPhyWdt(false); }
    void SetAtkPhyWdtLayer(EngineLayer layer);
    void SetEftInstCamp(Faction camp) override;
    // Dropped once the effect's return has started, and for an effect that nobody owns.
    void ReqTransmitContactDmgWdtMsgToHost(Ref<engine::Collider2D> col);

protected:
    void OnEventReturnBackObject() override;

private:
    void SwitchAtkPhyWdt(bool on);
};

} // namespace DiroDA
