// The components of a battle avatar's template: one on the root that knows the others, one that ticks the entity, and
// the hit boxes that projectiles touch. They serve the avatar that is using the object at the moment, their host.
#pragma once

#include "battle/entity/entity_const.h"
#include "battle/entity/entity_fwd.h"
#include "engine/animation/skeleton/skeleton_renderer.h"
#include "engine/physics/collider.h"
#include "engine/physics/rigidbody.h"
#include "framework/foundation/layers.h"

namespace DiroDA {

class AvatarGoInstProxyWidget;
class AvatarSkeletalSaProxyComp;

class AvatarGoInstCompWidgetBasal : public Component {
public:
    virtual void AssemblyAvatarWidget() {}
    virtual void DisAssemblyAvatarWidget() {}
    virtual void SetCampToWidget(Faction) {}

    Vec3 GoPosition() const { return GetTransform().Position(); }
    const std::string& SelfName() const { return Owner().Name(); }
    Ref<SceneObject> AvatarRoot() const;
    // Null while the object waits in the depot.
    EntityAvatarPtr HostEntity() const;
    bool EquipToEntryInst() const { return HostEntity() != nullptr; }

    void ActiveWidget() { Owner().SetActive(true); }
    void ShutOffWidget() { Owner().SetActive(false); }
    bool WidgetIsOnWork() const { return Owner().IsActive(); }
    bool WdtIsActive() const { return Owner().IsActiveInHierarchy(); }
    void SetLayer(EngineLayer layer) { LayerAux::SetObjLayer(Owner(), layer, true); }

    void Describe(FieldList& fields) override;

    Ref<AvatarGoInstProxyWidget> AvatarGoInstProxy;
};

ENGINE_ENUM(EntityDmgTag, int32_t, Normal, Weakness);

class EntityDmgWidgetProxyComp : public AvatarGoInstCompWidgetBasal {
public:
    void AssemblyAvatarWidget() override;
    void DisAssemblyAvatarWidget() override;
    void SetCampToWidget(Faction camp) override;
    EntityDmgTag ObtainDmgTag() const { return DmgTag; }
    void TryImpStickBoneTask();

    void Describe(FieldList& fields) override;
    void OnLateFrame() override { TryImpStickBoneTask(); }
    void OnDestroy() override { DisAssemblyAvatarWidget(); }

    Ref<engine::Rigidbody2D> Serial_Rigidbody;
    Ref<engine::Collider2D> Serial_Collider;
    EntityDmgTag DmgTag = EntityDmgTag::Normal;
    bool MarkToStickBone = false;
    EntitySpecBoneToken StickBone = EntitySpecBoneToken::Aim;
};

// Disabled in the template; the host enables it.
class EntityTimeTickActuatorComp : public AvatarGoInstCompWidgetBasal {
public:
    void OnFrame() override;
};

class AvatarGoInstProxyWidget : public Component {
public:
    template <class T>
    struct SerializableTagCompWidget {
        std::string Tag;
        Ref<T> Comp;

        void Describe(FieldList& fields) { fields("Tag", Tag)("Comp", Comp); }
    };
    using HitBoxes = std::vector<SerializableTagCompWidget<EntityDmgWidgetProxyComp>>;

    // Sorts the hit boxes by tag, once.
    void Ready();
    void AssemblyAvatarWidget();
    void DisAssemblyAvatarWidget();
    void SetCampToWidget(Faction camp);
    // A figure that only stands there: no ticks and no hit boxes.
    void SetToShowMode();
    void ForEachHitBox(const std::function<void(EntityDmgWidgetProxyComp&)>& action) const;

    Ref<SceneObject> Root() const { return Owner(); }
    // Logs, and gives none, when the template has no skeleton.
    Ref<engine::SkeletonRenderer> AvatarSkeletalSa() const;

    void Describe(FieldList& fields) override;

    OrderedMap<std::string, Ref<EntityDmgWidgetProxyComp>> DmgWidgetProxyRoute;
    std::weak_ptr<EntityAvatarWidgetBasal> HostEntity;
    bool IsReady = false;
    // The visible part, which is hidden during the shows.
    Ref<SceneObject> Serial_AvatarGo;
    Ref<engine::SkeletonRenderer> Serial_AvatarSkeletalSa;
    Ref<EntityTimeTickActuatorComp> Serial_TimeTickActuatorComp;
    Ref<AvatarSkeletalSaProxyComp> Serial_SkeletalSaProxyComp;
    HitBoxes Serial_DmgWidgetProxyComps;

private:
    void ForEachWidget(const std::function<void(AvatarGoInstCompWidgetBasal&)>& action) const;
};

// Finds the hit box to which a collider belongs, while its avatar is assembled.
struct EntityDmgWidgetRoute {
    struct EntryCol2Wdt {
        Ref<engine::Collider2D> Col;
        Ref<EntityDmgWidgetProxyComp> PhyWdt;
    };

    // The first registration of a collider stays.
    static void RegisterColliderToPhyProxy(Ref<engine::Collider2D> col, Ref<EntityDmgWidgetProxyComp> phyProxy);
    static void UnRegisterColliderToPhyProxy(Ref<engine::Collider2D> col);
    static Ref<EntityDmgWidgetProxyComp> QueryDmgWidget(Ref<engine::Collider2D> col);
    static std::vector<EntryCol2Wdt> AllCol2Wdt();
    static void Erase();
};

struct EntityAvatarWidgetAuxKit {
    static EngineLayer ObtainDmgWdtLayerToken(Faction entryCamp);
    static EngineLayer ObtainAtkWdtLayerToken(Faction entryCamp);
};

} // namespace DiroDA
