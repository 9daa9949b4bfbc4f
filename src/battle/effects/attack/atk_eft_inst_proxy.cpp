/*
 * Carries a contact from a trigger to the skill behind it. The widget passes the collider to its
 * proxy, the proxy checks its state and owner, and the owner's actuator receives the collider, the
 * effect's instance id and the context id. The proxy also switches its widgets and sets their
 * layer as a group, skipping empty entries.
 */
#include "battle/effects/attack/atk_eft_inst_proxy.h"

#include "battle/effects/attack/atk_eft_inst_depot.h"
#include "battle/entity/entity_actuator.h"
#include "battle/entity/entity_repos.h"
#include "battle/targets/entry_filter_kit.h"
#include "engine/physics/rigidbody.h"
#include "framework/foundation/helpers/engine_extend.h"

namespace DiroDA {

void AtkEftPhyWdtComp::Describe(FieldList& fields) {
    fields("Serial_Rigidbody", Serial_Rigidbody)("Serial_Collider", Serial_Collider);
    fields("Serial_AtkEftProxy", Serial_AtkEftProxy);
}

void AtkEftPhyWdtComp::SetLayer(EngineLayer layer) {
    EngineExtend::SetLayer(Owner(), layer);
}

void AtkEftPhyWdtComp::SwitchPhyWdt(bool on) {
    if (Serial_Collider)
        Serial_Collider->SetEnabled(on);
}

void AtkEftPhyWdtComp::ReqTransmitContactDmgWdtMsgToAtkEftProxy(Ref<engine::Collider2D> col) {
    if (Serial_AtkEftProxy)
        Serial_AtkEftProxy->ReqTransmitContactDmgWdtMsgToHost(col);
}

void AtkEftInstProxy::Describe(FieldList& fields) {
    StdEftInstProxy::Describe(fields);
    fields("Serial_AtkPhyWdt", Serial_AtkPhyWdt);
}

void AtkEftInstProxy::SwitchAtkPhyWdt(bool on) {
    for (const auto& widget : Serial_AtkPhyWdt)
        if (widget)
            widget->SwitchPhyWdt(on);
}

void AtkEftInstProxy::SetAtkPhyWdtLayer(EngineLayer layer) {
    for (const auto& widget : Serial_AtkPhyWdt)
        if (widget)
            widget->SetLayer(layer);
}

// Runs while the effect is being acquired, so the layer fits the side before the widgets are
// switched on.
void AtkEftInstProxy::SetEftInstCamp(Faction camp) {
    SetAtkPhyWdtLayer(EntryFilterKit::ObtainAtkWdtLayerToken(camp));
}

void AtkEftInstProxy::ReqTransmitContactDmgWdtMsgToHost(Ref<engine::Collider2D> col) {
    // Both a context id and a context kind are needed; either one alone counts as unowned.
    const bool isOwned =
        VfxInstOccupantContextInstId != 0 && VfxInstOccupantContextTag != DoOccupantContextTag::NoContext;
    if (!col || !IsRunning() || !isOwned)
        return;
    // The host is looked up by entry id for each contact, and if none is found the contact is
    // dropped.
    if (const auto host = EntityActuatorWidgetInstRepo::ObtainEntityActuatorInst(VfxInstOccupantEntryId))
        host->ReqRespondContactDmgWdtMsg(col, VfxInstId(), std::array{VfxInstOccupantContextInstId});
}

void AtkEftInstProxy::OnEventReturnBackObject() {
    // Going through the attack depot switches the widgets off before the object is pooled.
    AtkEftInstDepot::RefundAtkEftInst(Ref<AtkEftInstProxy>(this));
}

} // namespace DiroDA
