/*
 * Keeps three registries in function-local static maps, each built on first use: datum widgets by
 * id, actuators by id, and avatars by dock. The two id registries run through the same templates
 * for finding, dropping and clearing, so their rules for bad ids and failing disposals match. The
 * dock map holds avatars rather than actuators, and a dock query goes through the avatar each
 * time. Registering at the enemy's dock also drives the boss HP bar.
 */
#include "battle/entity/entity_repos.h"

#include "battle/avatar/entity_avatar.h"
#include "battle/hud/battle_main_ui_proxy.h"

namespace DiroDA {
namespace {

template <class T>
using Registry = OrderedMap<int, std::shared_ptr<T>>;

// Hands back its own shared pointer, so the object outlives the removal of its entry while the
// caller holds it. The invalid id gives null without a search.
template <class T>
std::shared_ptr<T> Lookup(const Registry<T>& registry, int instId) {
    const auto* found = instId != EntityConstValue::InvalidEntityInstID ? registry.Find(instId) : nullptr;
    return found ? *found : nullptr;
}

template <class T>
void MakeObsolete(Registry<T>& registry, int instId) {
    // The local pointer keeps the object alive through the erase. Its entry is still present while
    // Dispose runs, so a query made from there finds it. An unknown id does nothing, which makes a
    // second call harmless.
    if (const auto inst = Lookup(registry, instId)) {
        inst->Dispose();
        registry.erase(instId);
    }
}

// Each disposal is guarded separately, so one that throws is logged and the others still run
// before the map is emptied.
template <class T>
void DisposeAll(Registry<T>& registry, const char* failureLine) {
    for (const auto& inst : registry.Values())
        Guard([&] { inst->Dispose(); }, [&](const std::exception&) { Log::Error(failureLine); });
    registry.clear();
}

} // namespace

OrderedMap<int, EntityDatumPtr>& EntityDatumWidgetInstRepo::AllEntityEntityDatumInstDict() {
    static Registry<EntityDatumWidget> data;
    return data;
}

EntityDatumPtr EntityDatumWidgetInstRepo::QueryEntityDatumInstInAll(int instId) {
    return Lookup(AllEntityEntityDatumInstDict(), instId);
}

void EntityDatumWidgetInstRepo::AddEntityDatumInst(const EntityDatumPtr& datumInst) {
    // The first holder of an id wins. A null is ignored in silence, while a duplicate goes on to
    // the log below.
    if (!datumInst || AllEntityEntityDatumInstDict().TryAdd(datumInst->ID(), datumInst))
        return;
    // The refused TryAdd means that the id is present, so at() finds it. The log describes the
    // holder, not the newcomer: if template 100 holds id 7 and template 200 arrives with id 7, it
    // shows 100.
    const EntityDatumWidget& held = *AllEntityEntityDatumInstDict().at(datumInst->ID());
    Log::Error("[Entity Datum Inst Is EXISTED][ID: {0} ][Exist Template: {1} ][Exist Name: {2} ][Exist Camp: {3} ]",
               held.ID(), held.BasalId, held.EntityName, held.EntityCamp);
}

void EntityDatumWidgetInstRepo::ReqObsoleteEntryDatumInst(int instId) {
    MakeObsolete(AllEntityEntityDatumInstDict(), instId);
}

void EntityDatumWidgetInstRepo::Erase() {
    DisposeAll(AllEntityEntityDatumInstDict(), "[Dispose Entity Datum Exception]");
}

OrderedMap<int, EntityActuatorPtr>& EntityActuatorWidgetInstRepo::AllEntityActuatorInstDict() {
    static Registry<EntityActuatorWidgetBasal> actuators;
    return actuators;
}

EntityActuatorPtr EntityActuatorWidgetInstRepo::ObtainEntityActuatorInst(int instId) {
    return Lookup(AllEntityActuatorInstDict(), instId);
}

void EntityActuatorWidgetInstRepo::AddEntityActuatorInst(const EntityActuatorPtr& actuator) {
    if (actuator && !AllEntityActuatorInstDict().TryAdd(actuator->ID(), actuator))
        Log::Error("[Entity Actuator Inst Is EXISTED][ID: {0} ]", actuator->ID());
}

void EntityActuatorWidgetInstRepo::ReqObsoleteEntryActuator(int instId) {
    MakeObsolete(AllEntityActuatorInstDict(), instId);
}

void EntityActuatorWidgetInstRepo::Erase() {
    DisposeAll(AllEntityActuatorInstDict(), "[Dispose Entity Actuator Exception]");
}

OrderedMap<EntryDockPosTag, EntityAvatarPtr>& EntityDockRoute::EntryDockForwardEntryInstMap() {
    static OrderedMap<EntryDockPosTag, EntityAvatarPtr> docks;
    return docks;
}

EntityActuatorPtr EntityDockRoute::TryObtainEntryInst(EntryDockPosTag dockTag) {
    // The dereference below relies on registration turning null avatars away.
    const EntityAvatarPtr* avatar = EntryDockForwardEntryInstMap().Find(dockTag);
    return avatar ? (*avatar)->EntityActuatorInst() : nullptr;
}

void EntityDockRoute::RegisterEntryInstToDock(EntryDockPosTag dockTag, const EntityAvatarPtr& avatarInst) {
    if (!IsDepositDockTag(dockTag) || !avatarInst)
        return;
    // An empty dock yields a null old value, so its first avatar counts as new. Registering the
    // same avatar again leaves the HP bar alone.
    const bool isNew = std::exchange(EntryDockForwardEntryInstMap()[dockTag], avatarInst) != avatarInst;
    if (isNew && dockTag == EntryDockPosTag::eEnemy)
        BattleMainUiProxy::ActiveBossHpBar();
}

void EntityDockRoute::UnRegisterEntryInstToDock(EntryDockPosTag dockTag, const EntityAvatarPtr& avatarInst) {
    if (dockTag == EntryDockPosTag::eEnemy)
        BattleMainUiProxy::DeactiveBossHpBar();
    // A dock that has passed to another avatar keeps it: if B replaced A, unregistering A finds B
    // and erases nothing.
    const EntityAvatarPtr* docked = EntryDockForwardEntryInstMap().Find(dockTag);
    if (docked && *docked == avatarInst)
        EntryDockForwardEntryInstMap().erase(dockTag);
}

} // namespace DiroDA
