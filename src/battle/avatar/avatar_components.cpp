/*
 * Ties the parts of a battle avatar to the entity that they belong to. AvatarGoInstProxyWidget
 * passes assembly, disassembly and changes of camp on to its tick, skeleton and hit box widgets,
 * and the widgets find the entity through that same proxy. On assembly a hit box enters its
 * collider in a route shared by all avatars, and on disassembly it takes it out. In between,
 * QueryDmgWidget leads from a collider to its hit box.
 */
#include "battle/avatar/avatar_components.h"

#include "battle/avatar/entity_avatar.h"
#include "engine/core/text.h"

namespace DiroDA {
namespace {

// By the collider's instance id.
OrderedMap<int, EntityDmgWidgetRoute::EntryCol2Wdt>& HitBoxRoute() {
    // Made on first use, so the route is there however early something registers.
    static OrderedMap<int, EntityDmgWidgetRoute::EntryCol2Wdt> route;
    return route;
}

} // namespace

// The proxy must be set here, whereas HostEntity also copes without one.
Ref<SceneObject> AvatarGoInstCompWidgetBasal::AvatarRoot() const {
    return AvatarGoInstProxy->Root();
}

// Null when there is no proxy or the entity has gone. The proxy holds the entity weakly, so
// widgets do not keep it alive, but the returned pointer does for as long as the caller holds it.
EntityAvatarPtr AvatarGoInstCompWidgetBasal::HostEntity() const {
    return AvatarGoInstProxy ? AvatarGoInstProxy->HostEntity.lock() : nullptr;
}

void AvatarGoInstCompWidgetBasal::Describe(FieldList& fields) {
    fields("AvatarGoInstProxy", AvatarGoInstProxy);
}

// The entry stays in the shared route until DisAssemblyAvatarWidget or Erase removes it.
void EntityDmgWidgetProxyComp::AssemblyAvatarWidget() {
    EntityDmgWidgetRoute::RegisterColliderToPhyProxy(Serial_Collider, this);
}

void EntityDmgWidgetProxyComp::DisAssemblyAvatarWidget() {
    EntityDmgWidgetRoute::UnRegisterColliderToPhyProxy(Serial_Collider);
}

// The camp takes effect through the layer alone: Local_Ally puts the hit box on LocalAllyDmgLayer,
// for example.
void EntityDmgWidgetProxyComp::SetCampToWidget(Faction camp) {
    SetLayer(EntityAvatarWidgetAuxKit::ObtainDmgWdtLayerToken(camp));
}

void EntityDmgWidgetProxyComp::TryImpStickBoneTask() {
    // The host is only looked up for a hit box marked to stick. Without a host, or when the host
    // lacks the bone, the position stays as it was.
    const EntityAvatarPtr host = MarkToStickBone ? HostEntity() : nullptr;
    if (host && host->HasSpecBone(StickBone))
        GetTransform().SetPosition(host->QuerySpecBoneWorldPos(StickBone));
}

void EntityDmgWidgetProxyComp::Describe(FieldList& fields) {
    // Adds the proxy field of the base, which would otherwise be absent from the description.
    AvatarGoInstCompWidgetBasal::Describe(fields);
    fields("Serial_Rigidbody", Serial_Rigidbody)("Serial_Collider", Serial_Collider)("DmgTag", DmgTag);
    fields("MarkToStickBone", MarkToStickBone)("StickBone", StickBone);
}

void EntityTimeTickActuatorComp::OnFrame() {
    // A frame without a host passes without a tick.
    if (const EntityAvatarPtr host = HostEntity())
        host->EntityTickPerFrame(Time::Delta(), Time::SmoothDelta());
}

void AvatarGoInstProxyWidget::Ready() {
    // Sets the flag and tests its old value in one go, so a second call neither rebuilds the route
    // by tag nor logs its errors again.
    if (std::exchange(IsReady, true))
        return;
    // Entries with a blank tag or no hit box are logged and left out of the route by tag, and the
    // rest are still taken in.
    for (const auto& [tag, hitBox] : Serial_DmgWidgetProxyComps) {
        if (engine::IsBlank(tag)) {
            Log::Error("[无效DmgWdt节点][Tag Is Null][Avatar: {0} ]", Owner().Name());
        } else if (!hitBox) {
            Log::Error("[无效DmgWdt节点][Comp Is Null][Avatar: {0} ][Tag: {1} ]", Owner().Name(), tag);
        } else {
            // If two hit boxes share a tag, the error is logged and the tag leads to the later
            // one. ForEachHitBox still visits both.
            if (DmgWidgetProxyRoute.contains(tag))
                Log::Error("[DmgWdt节点Tag冲突][Avatar: {0} ][Tag: {1} ]", Owner().Name(), tag);
            DmgWidgetProxyRoute[tag] = hitBox;
        }
    }
}

void AvatarGoInstProxyWidget::AssemblyAvatarWidget() {
    // std::function takes a pointer to a member and calls it on the widget that it is handed.
    ForEachWidget(&AvatarGoInstCompWidgetBasal::AssemblyAvatarWidget);
}

void AvatarGoInstProxyWidget::DisAssemblyAvatarWidget() {
    ForEachWidget(&AvatarGoInstCompWidgetBasal::DisAssemblyAvatarWidget);
}

void AvatarGoInstProxyWidget::SetCampToWidget(Faction camp) {
    ForEachWidget([camp](AvatarGoInstCompWidgetBasal& widget) { widget.SetCampToWidget(camp); });
}

// Stops the component that ticks the entity and shuts off the hit boxes. The skeleton widget is
// left alone.
void AvatarGoInstProxyWidget::SetToShowMode() {
    Serial_TimeTickActuatorComp->SetEnabled(false);
    ForEachHitBox(&EntityDmgWidgetProxyComp::ShutOffWidget);
}

// Goes through the serialized entries and not the route by tag. It therefore does not depend on
// Ready, and it reaches hit boxes whose tag is blank or repeated.
void AvatarGoInstProxyWidget::ForEachHitBox(const std::function<void(EntityDmgWidgetProxyComp&)>& action) const {
    for (const auto& [tag, hitBox] : Serial_DmgWidgetProxyComps)
        if (hitBox)
            action(*hitBox);
}

void AvatarGoInstProxyWidget::ForEachWidget(const std::function<void(AvatarGoInstCompWidgetBasal&)>& action) const {
    // These two must be set, since only the hit boxes are checked for null. They are also visited
    // before the hit boxes.
    action(*Serial_TimeTickActuatorComp);
    action(*Serial_SkeletalSaProxyComp);
    ForEachHitBox(action);
}

// Logs and gives null when the renderer is not set or has no skeleton data, so a caller that gets
// a renderer knows that its data was there.
Ref<engine::SkeletonRenderer> AvatarGoInstProxyWidget::AvatarSkeletalSa() const {
    if (!Serial_AvatarSkeletalSa) {
        Log::Error("[Avatar Template 资源异常][SkeletalAnimation IS NULL][Asset: {0} ]", Owner().Name());
        return nullptr;
    }
    if (!Serial_AvatarSkeletalSa->Data()) {
        Log::Error("[Avatar Template 资源异常][SkeletalAnimation 上 Skeletal SkeletalData Asset 丢失][Asset: {0} ]"
                   "[Skeletal: {1} ]",
                   Owner().Name(), Serial_AvatarSkeletalSa->Owner().Name());
        return nullptr;
    }
    return Serial_AvatarSkeletalSa;
}

void AvatarGoInstProxyWidget::Describe(FieldList& fields) {
    fields("Serial_AvatarGo", Serial_AvatarGo)("Serial_AvatarSkeletalSa", Serial_AvatarSkeletalSa);
    fields("Serial_TimeTickActuatorComp", Serial_TimeTickActuatorComp);
    fields("Serial_SkeletalSaProxyComp", Serial_SkeletalSaProxyComp);
    fields("Serial_DmgWidgetProxyComps", Serial_DmgWidgetProxyComps);
}

void EntityDmgWidgetRoute::RegisterColliderToPhyProxy(Ref<engine::Collider2D> col,
                                                      Ref<EntityDmgWidgetProxyComp> phyProxy) {
    // An entry is only made from a collider and a hit box that are both set.
    if (col && phyProxy)
        HitBoxRoute().TryAdd(col->InstanceId(), {col, phyProxy});
}

void EntityDmgWidgetRoute::UnRegisterColliderToPhyProxy(Ref<engine::Collider2D> col) {
    // The key comes from the collider itself, so it must still be reachable here. With a null one
    // the route stays unchanged.
    if (col)
        HitBoxRoute().erase(col->InstanceId());
}

// Gives null both for a null collider and for one that is not in the route.
Ref<EntityDmgWidgetProxyComp> EntityDmgWidgetRoute::QueryDmgWidget(Ref<engine::Collider2D> col) {
    const EntryCol2Wdt* entry = col ? HitBoxRoute().Find(col->InstanceId()) : nullptr;
    return entry ? entry->PhyWdt : nullptr;
}

// The caller gets a vector of its own and may register or unregister colliders while going through
// it.
std::vector<EntityDmgWidgetRoute::EntryCol2Wdt> EntityDmgWidgetRoute::AllCol2Wdt() {
    return HitBoxRoute().Values();
}

// Empties the route for all avatars at once, not for a single one.
void EntityDmgWidgetRoute::Erase() {
    HitBoxRoute().clear();
}

// Camps other than ally and hostile get EntityOffSiteLayer, Local_God among them.
EngineLayer EntityAvatarWidgetAuxKit::ObtainDmgWdtLayerToken(Faction entryCamp) {
    switch (entryCamp) {
    case Faction::Local_Ally:
        return EngineLayer::LocalAllyDmgLayer;
    case Faction::Local_Hostile:
        return EngineLayer::LocalHostileDmgLayer;
    default:
        return EngineLayer::EntityOffSiteLayer;
    }
}

// Unlike the damage layers, these have one for Local_God. The remaining camps again fall to
// EntityOffSiteLayer.
EngineLayer EntityAvatarWidgetAuxKit::ObtainAtkWdtLayerToken(Faction entryCamp) {
    switch (entryCamp) {
    case Faction::Local_Ally:
        return EngineLayer::LocalAllyAtkLayer;
    case Faction::Local_Hostile:
        return EngineLayer::LocalHostileAtkLayer;
    case Faction::Local_God:
        return EngineLayer::LocalGodAtkLayer;
    default:
        return EngineLayer::EntityOffSiteLayer;
    }
}

} // namespace DiroDA
