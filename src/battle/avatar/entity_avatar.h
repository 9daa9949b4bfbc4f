// A combatant's figure: it holds the scene object from the avatar depot, places and animates it, runs the shows of
// entering and dying, and drives the whole entity's tick. What asks for the entity throws once it is disassembled.
#pragma once

#include "battle/avatar/avatar_skeleton.h"
#include "battle/entity/entity_actuator.h"

namespace DiroDA {

// A forward declaration is enough, because the class below holds only a shared_ptr to it.
class EntityHeadBarProxy;

// A full life runs through assigning an object, assembly, ticks, disassembly and relieving the
// object. It must be owned by a shared_ptr, since assembly and disassembly call
// shared_from_this(), which throws otherwise.
class EntityAvatarWidgetBasal : public EntityTimerEventWidgetBasal,
                                public std::enable_shared_from_this<EntityAvatarWidgetBasal> {
public:
    using Animation = SkeletalConst::SkeletalAvatarAnimationToken;

    // False, and logged, for an object that is no avatar.
    bool AssignAvatarGoInst(Ref<SceneObject> avatarGoInst);
    // Tells the scene object that it has no host and forgets it. The object itself is neither
    // moved nor destroyed; returning it to the depot is a separate step.
    void RelieveAvatarGoInst();
    // `actuatorInst` must not be null and is kept only weakly, so somebody else has to own it. The
    // address of `avatarConfig` is kept until the disassembly, so the row must live that long.
    void AssemblyAvatarWidget(const EntityActuatorPtr& actuatorInst, const CharacterAvatarData& avatarConfig);
    // Needs a living actuator, but works when the scene object has already been relieved.
    void DisAssemblyAvatarWidget();
    void EntityTickPerFrame(float deltaTime, float smoothDeltaTime);

    // Null while it is not assembled.
    EntityActuatorPtr EntityActuatorInst() const { return actuator_.lock(); }
    // The reference does not keep the actuator alive. Code that may release the entity while using
    // it should hold the pointer from EntityActuatorInst() instead.
    EntityActuatorWidgetBasal& EntityActuator() const { return Require(actuator_.lock().get()); }
    // The queries below go through here or through the actuator, so they share its precondition.
    EntityDatumWidget& EntityDatum() const { return EntityActuator().EntityDatum(); }
    int ID() const { return EntityDatum().ID(); }
    int InstId() const { return ID(); }
    int EntityTemplate() const { return EntityDatum().BasalId; }
    Faction EntityCamp() const { return EntityDatum().EntityCamp; }
    bool IsGod() const { return EntityDatum().IsGod(); }
    EntryDockPosTag QueryEntryDockPos() const { return EntityDatum().QueryEntryDockPos(); }
    bool EntityIsDeath() const { return EntityActuator().EntityIsDeath(); }
    // Throws without an actuator, as EntityIsDeath() does; a disassembled avatar counts as neither
    // alive nor dead.
    bool EntityIsAlive() const { return !EntityIsDeath(); }
    bool EntryReadyCombat() const { return EntityActuator().EntryReadyCombat(); }
    bool EntryInCombatSign() const { return EntityActuator().EntryInCombatSign; }
    bool EntryEnterBattleFieldSign() const { return EntityActuator().EntryEnterBattleFieldSign; }
    void ReqTransmitContactDmgWdtMsgToEntityActuator(Ref<engine::Collider2D> col, int atkEftInstId,
                                                     std::span<const int> contextInstId) const;

    // Null before an object is assigned and after it is relieved. The methods below that use the
    // object do not test for this.
    Ref<SceneObject> Root() const { return AvatarGoInst; }
    Ref<Transform> RootTran() const { return AvatarGoInst->GetTransform(); }
    const std::string& RootName() const { return AvatarGoInst->Name(); }
    Vec3 RootPosition() const { return RootTran()->Position(); }
    void SetEntityPosition(Vec3 position) const { RootTran()->SetPosition(position); }
    void SetEntityLocalEuler(Vec3 degrees) const { RootTran()->SetLocalEulerAngles(degrees); }
    // One factor serves all three axes: 1.5 gives a local scale of (1.5, 1.5, 1.5).
    void SetScale(float scale) const { RootTran()->SetLocalScale(Vec3(scale)); }
    // This pair switches the whole scene object, the next one only its visible part, so a figure
    // can be hidden while its root stays active.
    void ActiveEntityAvatar() const { AvatarGoInst->SetActive(true); }
    void InactiveEntityAvatar() const { AvatarGoInst->SetActive(false); }
    void ShowAvatarWdt() const { AvatarGoInstProxy->Serial_AvatarGo->SetActive(true); }
    void HideAvatarWdt() const { AvatarGoInstProxy->Serial_AvatarGo->SetActive(false); }
    void DockToCombatDocker() const;
    void DockToOffSite() const;
    void SetSkeletalLayer(EngineSortingLayer layer) const;
    // The hero has a layer of his own.
    void TrySetSkeletalLayer() const;
    // Assembly switches the ticking component on and disassembly switches it off, so an object
    // that waits in the depot does not drive an entity.
    void BootUpTimeActuator() const { AvatarGoInstProxy->Serial_TimeTickActuatorComp->SetEnabled(true); }
    void ShutOffTimeActuator() const { AvatarGoInstProxy->Serial_TimeTickActuatorComp->SetEnabled(false); }

    // The hit boxes as the template lists them, each with its tag; DmgWdtRoute() gives them by
    // tag.
    const AvatarGoInstProxyWidget::HitBoxes& DmgWdtProxyQueue() const {
        return AvatarGoInstProxy->Serial_DmgWidgetProxyComps;
    }
    // Filled by the proxy's Ready(), which runs when the object is assigned.
    const auto& DmgWdtRoute() const { return AvatarGoInstProxy->DmgWidgetProxyRoute; }
    void SetDmgWidgetLayerAll(EngineLayer layer) const;
    void ActiveAllDmgWidget() const;
    void ShutOffAllDmgWidget() const;

    // May be null. The four play methods below test for that, while the other calls that go
    // through it require a skeleton proxy.
    Ref<AvatarSkeletalSaProxyComp> SkeletalSaProxy() const { return AvatarGoInstProxy->Serial_SkeletalSaProxyComp; }
    void SetAnimation(std::string_view animationName, float speedFactor, bool doLoop) const;
    void AddAnimation(std::string_view animationName, float speedFactor, bool doLoop, float delay) const;
    void SetAnimation(Animation animationTag, float speedFactor, bool doLoop) const;
    void AddAnimation(Animation animationTag, float speedFactor, bool doLoop, float delay) const;
    void SetEmptyAnimation() const { SkeletalSaProxy()->SetEmptyAnimation(); }
    // Once, with Idle queued behind it.
    void PlayThenIdle(Animation animationTag, float speedFactor = 1) const;
    float QueryAnimationTimeLength(Animation animationTag) const;
    bool VerifyAnimation(Animation animationTag) const;
    engine::Bone QuerySpecNode(EntitySpecBoneToken boneToken) const {
        return SkeletalSaProxy()->QuerySpecBone(boneToken);
    }
    // True for a token that has an entry, even where the skeleton itself lacks the bone.
    bool HasSpecBone(EntitySpecBoneToken boneToken) const { return SkeletalSaProxy()->HasSpecBone(boneToken); }
    Vec3 QuerySpecBoneWorldPos(EntitySpecBoneToken boneToken, bool adjustDelta = false, Vec3 delta = Vec3(0),
                               bool deltaIsWorldSpace = false) const {
        return SkeletalSaProxy()->QuerySpecBoneWorldPos(boneToken, adjustDelta, delta, deltaIsWorldSpace);
    }

    // A show whose effect is missing ends at once.
    void ReqEntryStartEnterBattleShow(Vec3 enterBattlePos);
    void ReqEntryStartDeadShow();
    bool EnterBattleShowIsEnd() const { return enterBattleShowIsEnd_; }
    // False again from the next assembly or disassembly on, so the end of one death does not count
    // for the next entity.
    bool EntryDeadShowIsEnd() const { return deathShowIsEnd_; }
    void EraseShowTimer();
    void ReqShowExportTextEft(int exportVal, CombatExportType exportType) const;
    void ReqShowAtkCmdSkillEft() const;

    // Without a head bar these do nothing.
    bool EntityIsEquipHeadBar() const { return EquipEntityHeadBar != nullptr; }
    void ShowEntryName() const;
    void HideEntryName() const;
    void RefundHeadBar();

    Ref<SceneObject> AvatarGoInst;
    Ref<AvatarGoInstProxyWidget> AvatarGoInstProxy;
    // Cleared by assembly and disassembly, so a request does not carry over into another life.
    bool ReqDisAssemblyEntityAvatarInstTag = false;
    // Set just before the avatar enters the id map and cleared after it has left it.
    bool EntityAvatarInstIsAssemblyTag = false;
    // Borrowed, not owned; null while the avatar is not assembled.
    const CharacterAvatarData* AvatarWidgetConfig = nullptr;
    // The default HUD gives no entity a bar. One that is put here goes back to its pool at the disassembly.
    std::shared_ptr<EntityHeadBarProxy> EquipEntityHeadBar;

private:
    bool TryPlayShowEft(const char* errorTitle, const std::string& eftTag, float aliveTime) const;
    void EndEnterBattleShow();
    void StartDeathEft();

    // Weak, so the avatar does not prolong the entity's life. An actuator destroyed early looks
    // the same to the queries as a disassembled avatar.
    std::weak_ptr<EntityActuatorWidgetBasal> actuator_;
    bool enterBattleShowIsEnd_ = false;
    bool deathShowIsEnd_ = false;
    int enterBattleShowTimerToken_ = 0;
    int deathShowTimerToken_ = 0;
};

} // namespace DiroDA
