/*
 * Binds an avatar to its scene object and its entity, and passes animation, layer and contact
 * requests on to them. Assigning the object comes first, since assembly works through the object's
 * proxy. Assembly then links the actuator and enters the avatar in the id map, the dock route and
 * the HP monitor; disassembly takes it out of all three before it drops the actuator. Both the map
 * and the dock queries ask the actuator, which fixes much of the order of these steps.
 */
#include "battle/avatar/entity_avatar.h"

#include "battle/avatar/avatar_repo.h"
#include "battle/entity/entity_repos.h"
#include "battle/field/battle_field.h"
#include "battle/field/faction_hp.h"
#include "data/rows/character_data.h"

namespace DiroDA {

bool EntityAvatarWidgetBasal::AssignAvatarGoInst(Ref<SceneObject> avatarGoInst) {
    if (!avatarGoInst)
        return false;
    // Stored before the component check, because the error log reads the name from it and the
    // creator's refund returns it after a failure.
    AvatarGoInst = avatarGoInst;
    AvatarGoInstProxy = avatarGoInst->GetComponent<AvatarGoInstProxyWidget>();
    if (!AvatarGoInstProxy) {
        Log::Error("[AssignEntityAvatarWidgetInst Error][Avatar Go Inst NOT AvatarGoInstProxyWidget Comp][Go: {0} ]",
                   RootName());
        return false;
    }
    // A weak link, so the scene object does not keep its avatar alive. It is empty unless a
    // shared_ptr already owns this avatar.
    AvatarGoInstProxy->HostEntity = weak_from_this();
    AvatarGoInstProxy->Ready();
    return true;
}

void EntityAvatarWidgetBasal::RelieveAvatarGoInst() {
    // An assignment that failed leaves an object without a proxy, and this must work for it too.
    if (AvatarGoInstProxy)
        AvatarGoInstProxy->HostEntity.reset();
    AvatarGoInstProxy = nullptr;
    AvatarGoInst = nullptr;
}

void EntityAvatarWidgetBasal::AssemblyAvatarWidget(const EntityActuatorPtr& actuatorInst,
                                                   const CharacterAvatarData& avatarConfig) {
    AvatarWidgetConfig = &avatarConfig;
    // Has to precede the registration, which asks for ID(), and the camp and dock queries further
    // down; all of them throw without an actuator.
    actuator_ = actuatorInst;
    deathShowIsEnd_ = false;
    ReqDisAssemblyEntityAvatarInstTag = false;
    EntityAvatarInstIsAssemblyTag = true;
    EntityAvatarWidgetInstRepo::RegisterEntityAvatarInstToLocalRepo(shared_from_this());
    AvatarGoInstProxy->AssemblyAvatarWidget();
    AvatarGoInstProxy->SetCampToWidget(EntityCamp());
    BootUpTimeActuator();
    SetScale(avatarConfig.QueryScale());
    EntityDockRoute::RegisterEntryInstToDock(QueryEntryDockPos(), shared_from_this());
    FactionHpAssistant::RegisterEntryInstToHpMonitor(QueryEntryDockPos(), actuatorInst->EntityDatumInst);
    TrySetSkeletalLayer();
}

void EntityAvatarWidgetBasal::DisAssemblyAvatarWidget() {
    // Holds the avatar until the end of the method, as the routes and the map may give up the last
    // other references to it.
    const EntityAvatarPtr self = shared_from_this();
    // The dock and the datum are read through the actuator, so it must still be alive when the
    // disassembly begins.
    FactionHpAssistant::UnRegisterEntryInstFromHpMonitor(QueryEntryDockPos(), EntityActuator().EntityDatumInst);
    EntityDockRoute::UnRegisterEntryInstToDock(QueryEntryDockPos(), self);
    RefundHeadBar();
    EraseTimerWidget();
    // The object is gone when another entity has taken this one's dock.
    if (AvatarGoInstProxy) {
        InactiveEntityAvatar();
        HideAvatarWdt();
        ShutOffTimeActuator();
        AvatarGoInstProxy->DisAssemblyAvatarWidget();
    }
    EntityAvatarWidgetInstRepo::UnRegisterEntityAvatarInstFromLocalRepo(self);
    deathShowIsEnd_ = false;
    ReqDisAssemblyEntityAvatarInstTag = false;
    EntityAvatarInstIsAssemblyTag = false;
    // Released only after the id map has been left, because that step still needs the entity's id.
    actuator_.reset();
    AvatarWidgetConfig = nullptr;
}

void EntityAvatarWidgetBasal::EntityTickPerFrame(float deltaTime, float smoothDeltaTime) {
    // The avatar's own timers run even when no actuator is left.
    TickBasalTimerWidget();
    // The local pointer keeps the actuator alive through its own tick, even if that tick lets go
    // of it elsewhere.
    const EntityActuatorPtr actuator = EntityActuatorInst();
    if (!actuator)
        return;
    actuator->EntityTickPerFrame(deltaTime, smoothDeltaTime);
    // Read after the actuator's tick, so the datum that is ticked is the one the actuator holds by
    // then.
    if (const EntityDatumPtr datum = actuator->EntityDatumInst)
        datum->EntityTickPerFrame(deltaTime);
}

void EntityAvatarWidgetBasal::ReqTransmitContactDmgWdtMsgToEntityActuator(Ref<engine::Collider2D> col, int atkEftInstId,
                                                                          std::span<const int> contextInstId) const {
    // A contact that arrives without a living actuator is dropped without a log.
    if (const EntityActuatorPtr actuator = EntityActuatorInst())
        actuator->ReqRespondContactDmgWdtMsg(col, atkEftInstId, contextInstId);
}

void EntityAvatarWidgetBasal::DockToCombatDocker() const {
    BattleFieldDockWidget::ReqDockToCombatDocker(RootTran(), EntityCamp());
}

void EntityAvatarWidgetBasal::DockToOffSite() const {
    BattleFieldDockWidget::ReqDockToOffSite(RootTran());
}

void EntityAvatarWidgetBasal::SetSkeletalLayer(EngineSortingLayer layer) const {
    // Reads the field directly, so a template without a skeleton is passed over without the log of
    // AvatarSkeletalSa().
    if (const Ref<engine::SkeletonRenderer> skeleton = AvatarGoInstProxy->Serial_AvatarSkeletalSa)
        skeleton->sortingLayer = EngineLayerAndTags::EngineSortingLayerName.at(ToUnderlying(layer));
}

void EntityAvatarWidgetBasal::TrySetSkeletalLayer() const {
    SetSkeletalLayer(EntityDatum().IsPlayerPos() ? EngineSortingLayer::SL_PlayerLayer
                                                 : EngineSortingLayer::SL_EntryLayer);
}

void EntityAvatarWidgetBasal::SetDmgWidgetLayerAll(EngineLayer layer) const {
    AvatarGoInstProxy->ForEachHitBox([layer](EntityDmgWidgetProxyComp& hitBox) { hitBox.SetLayer(layer); });
}

void EntityAvatarWidgetBasal::ActiveAllDmgWidget() const {
    AvatarGoInstProxy->ForEachHitBox(&EntityDmgWidgetProxyComp::ActiveWidget);
}

void EntityAvatarWidgetBasal::ShutOffAllDmgWidget() const {
    AvatarGoInstProxy->ForEachHitBox(&EntityDmgWidgetProxyComp::ShutOffWidget);
}

void EntityAvatarWidgetBasal::SetAnimation(std::string_view animationName, float speedFactor, bool doLoop) const {
    if (const auto skeleton = SkeletalSaProxy())
        skeleton->SetAnimation(animationName, speedFactor, doLoop);
}

void EntityAvatarWidgetBasal::AddAnimation(std::string_view animationName, float speedFactor, bool doLoop,
                                           float delay) const {
    if (const auto skeleton = SkeletalSaProxy())
        skeleton->AddAnimation(animationName, speedFactor, doLoop, delay);
}

void EntityAvatarWidgetBasal::SetAnimation(Animation animationTag, float speedFactor, bool doLoop) const {
    SetAnimation(SkeletalConst::ObtainSkeletalAnimationTag(animationTag), speedFactor, doLoop);
}

void EntityAvatarWidgetBasal::AddAnimation(Animation animationTag, float speedFactor, bool doLoop, float delay) const {
    AddAnimation(SkeletalConst::ObtainSkeletalAnimationTag(animationTag), speedFactor, doLoop, delay);
}

// `speedFactor` applies to the first animation only: with 2 it runs at double speed, while Idle
// loops at speed 1. Setting must precede adding, since the added one is queued behind it.
void EntityAvatarWidgetBasal::PlayThenIdle(Animation animationTag, float speedFactor) const {
    SetAnimation(animationTag, speedFactor, false);
    AddAnimation(Animation::SAAT_Idle, 1, true, 0);
}

float EntityAvatarWidgetBasal::QueryAnimationTimeLength(Animation animationTag) const {
    // Needs a skeleton proxy, unlike the play methods above, which do nothing without one.
    return SkeletalSaProxy()->QueryAnimationTimeLength(SkeletalConst::ObtainSkeletalAnimationTag(animationTag));
}

bool EntityAvatarWidgetBasal::VerifyAnimation(Animation animationTag) const {
    return SkeletalSaProxy()->VerifyAnimation(SkeletalConst::ObtainSkeletalAnimationTag(animationTag));
}

} // namespace DiroDA
