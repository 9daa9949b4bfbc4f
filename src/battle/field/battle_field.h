// The battlefield scene, which is also the home's backdrop, as code sees it: the parents under which avatars hang, the
// places that the scene's anchors mark, and the background.
#pragma once

#include "battle/entity/entity_const.h"

namespace DiroDA {

// Built once after the login; the docks outlast scene loads.
struct BattleFieldDockWidget {
    static void BootUp();
    static void ShutOff();

    static void ReqDockToCombatDocker(Ref<Transform> rootTran, Faction faction);
    static void ReqDockToHomePlayerShow(Ref<Transform> rootTran);
    // Hides it, since that dock is inactive.
    static void ReqDockToOffSite(Ref<Transform> rootTran);

    static inline Ref<Transform> EntryDockRoot;
    static inline Ref<Transform> EntryDockLocalAlly;
    static inline Ref<Transform> EntryDockLocalHostile;
    static inline Ref<Transform> EntryDockLocalGod;
    static inline Ref<Transform> EntryDockHomePlayerShow;
    static inline Ref<Transform> EntryOffSiteDock;
};

ENGINE_ENUM(WorldSignPosTag, int32_t, EnemyRoot, EnemyAim, MAX);

// A place that was not registered is the origin.
struct BattleFieldEntryPositionWidget {
    static void RegisterEnvDock(Transform& root);
    static void RegisterEnvDock(EntryDockPosTag dockTag, float x, float y, float z);
    // The root itself when no node has that name.
    static Ref<Transform> FindTranNode(Ref<Transform> rootTran, std::string_view nodeTag);

    static Vec3 ObtainEntryDockPosition(EntryDockPosTag dockTag);
    static Vec3 ObtainEntryBlockCreatedPosition(EntryDockPosTag dockTag);
    static Vec3 ObtainEntryHitPointBarPosition(EntryDockPosTag dockTag);
    static Vec3 ObtainEntryEnergyBarPosition(EntryDockPosTag dockTag);
    static Vec3 ObtainWorldSignPosition(WorldSignPosTag signPosTag);
    static bool DockPosNeedFlipAvatar(EntryDockPosTag dockTag) { return EntityConstValue::IsFlipXDockPos(dockTag); }
    static Vec3 ObtainEntryLocalEuler(EntryDockPosTag dockTag) {
        return EntityConstValue::AcquireXEuler(DockPosNeedFlipAvatar(dockTag));
    }

    static void MarkReady() { BattleFieldEntryPositionWidgetIsReadyTag = true; }
    static void UnMarkReady() { BattleFieldEntryPositionWidgetIsReadyTag = false; }
    // Forgets the combat docks and the background docks; the scene must be loaded again before the next battle.
    static void Erase();

    static inline bool BattleFieldEntryPositionWidgetIsReadyTag = false;
    static inline Ref<Transform> BottomBgDock;
    static inline Ref<Transform> FrontBgDock;
    static inline Ref<SceneObject> StarShowMaskGo;
    static inline float CombatVfxDockZ = -20;
};

// Stands on the root of the scene's anchors.
class BattleFieldEntryPosRegister : public Component {
public:
    void OnCreate() override { BattleFieldEntryPositionWidget::RegisterEnvDock(GetTransform()); }
    void OnStart() override { BattleFieldEntryPositionWidget::MarkReady(); }
    void OnDestroy() override { BattleFieldEntryPositionWidget::UnMarkReady(); }
};

struct CombatBgWidget {
    // The background of the player's next main stage. After a failure the old one stays.
    static void ReqEquipSceneBg();
    static Ref<SceneObject> LoadSceneBgGo(const std::string& bgAssetTag);
};

} // namespace DiroDA
