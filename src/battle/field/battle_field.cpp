/*
 * Manages where things stand in the battlefield. One widget builds a tree of parent docks for
 * avatars, independent of the scene's anchors. Another reads those anchors once into static maps,
 * from which the position queries answer, and keeps references to the background docks. The
 * background loader hangs its result on one of these, so the scene must be registered before a
 * background is equipped.
 */
#include "battle/field/battle_field.h"

#include "battle/field/template_loading.h"
#include "data/rows/stage_data.h"
#include "engine/core/text.h"
#include "framework/foundation/helpers/engine_extend.h"
#include "player/data/local_player_property_data_widget.h"

namespace DiroDA {
namespace {

using enum EntryDockPosTag;
using Positions = OrderedMap<EntryDockPosTag, Vec3>;

// The maps are keyed by dock, the signs by the value of WorldSignPosTag. Pets have an entry in all
// four maps, while the player and the enemy are only in docks.
struct Anchors {
    Positions docks;
    Positions blockCreation;
    Positions hitPointBars;
    Positions energyBars;
    std::array<Vec3, ToUnderlying(WorldSignPosTag::MAX)> signs{};
};

Anchors& Registered() {
    static Anchors anchors;
    return anchors;
}

// The anchor of each pet's dock, and the prefix of its three other anchors.
struct PetAnchors {
    EntryDockPosTag dock;
    const char* name;
    const char* prefix;
};
// The names must match the nodes in the scene. For eSR_Blue they are "SR_Blue",
// "SR0BlockCreateAnchor", "SR0HitPointBarAnchor" and "SR0EnergyBarAnchor".
constexpr PetAnchors Pets[] = {{eSL_Green, "SL_Green", "SL0"},
                               {eSL_Red, "SL_Red", "SL1"},
                               {eSR_Blue, "SR_Blue", "SR0"},
                               {eSR_Yellow, "SR_Yellow", "SR1"}};

Vec3 PositionOf(const Positions& positions, EntryDockPosTag dockTag) {
    const Vec3* position = positions.Find(dockTag);
    return position ? *position : Vec3(0);
}

// Keeps the child's local placement, so it takes the same offset from its new dock instead of
// staying where it was in the world. Does nothing while the docks are not built.
void Hang(Ref<Transform> child, Ref<Transform> dock) {
    if (child && dock)
        child->Owner().SetParent(dock->Owner(), Keep::LocalPlacement);
}

} // namespace

void BattleFieldDockWidget::BootUp() {
    // The root doubles as the mark that the tree exists, so a second call builds nothing.
    if (EntryDockRoot)
        return;
    // Built first, because the other docks take it as their parent.
    EntryDockRoot = GoDockBasalStub::BuildDock("EntryDockRoot", nullptr, Vec3(0), true);
    const auto build = [](const char* name) { return GoDockBasalStub::BuildDock(name, EntryDockRoot, Vec3(0), true); };
    EntryDockLocalAlly = build("LocalAlly");
    EntryDockLocalHostile = build("LocalHostile");
    EntryDockLocalGod = build("LocalGod");
    EntryDockHomePlayerShow = build("HomePlayerShow");
    EntryOffSiteDock = GoDockBasalStub::BuildDock("OffSite", EntryDockRoot, Vec3(0, 50, 0), false);
}

// Detaches whatever hangs on the docks before the tree is destroyed, so that the avatars do not go
// down with it. Each reference is cleared on the way, and BootUp can then build a new tree.
void BattleFieldDockWidget::ShutOff() {
    if (!EntryDockRoot)
        return;
    for (Ref<Transform>* dock : {&EntryDockLocalAlly, &EntryDockLocalHostile, &EntryDockLocalGod,
                                 &EntryDockHomePlayerShow, &EntryOffSiteDock}) {
        for (const Ref<SceneObject> child : std::exchange(*dock, nullptr)->Owner().ChildRefs())
            child->SetParent(nullptr);
    }
    std::exchange(EntryDockRoot, nullptr)->Owner().Destroy();
}

// An object of another faction keeps the parent it has.
void BattleFieldDockWidget::ReqDockToCombatDocker(Ref<Transform> rootTran, Faction faction) {
    if (faction == Faction::Local_Ally)
        Hang(rootTran, EntryDockLocalAlly);
    else if (faction == Faction::Local_Hostile)
        Hang(rootTran, EntryDockLocalHostile);
    else if (faction == Faction::Local_God)
        Hang(rootTran, EntryDockLocalGod);
}

void BattleFieldDockWidget::ReqDockToHomePlayerShow(Ref<Transform> rootTran) {
    Hang(rootTran, EntryDockHomePlayerShow);
}

void BattleFieldDockWidget::ReqDockToOffSite(Ref<Transform> rootTran) {
    Hang(rootTran, EntryOffSiteDock);
}

void BattleFieldEntryPositionWidget::RegisterEnvDock(Transform& root) {
    // Also takes back the ready mark, which the register component sets again in its OnStart,
    // after the anchors have been read here.
    Erase();
    // A missing node raises no error: FindTranNode falls back to the root, and the root's position
    // is stored for that anchor.
    const auto place = [&root](const std::string& name) { return FindTranNode(root, name)->Position(); };
    Anchors& anchors = Registered();
    for (const auto& [dock, name, prefix] : Pets) {
        anchors.docks[dock] = place(name);
        anchors.blockCreation[dock] = place(Format("{0}BlockCreateAnchor", prefix));
        anchors.hitPointBars[dock] = place(Format("{0}HitPointBarAnchor", prefix));
        anchors.energyBars[dock] = place(Format("{0}EnergyBarAnchor", prefix));
    }
    anchors.docks[ePlayer] = place("Player");
    anchors.docks[eEnemy] = place("Enemy");
    // The order must follow WorldSignPosTag: EnemyRoot is 0 and EnemyAim is 1. The enemy's anchor
    // thus serves as both dock and sign.
    anchors.signs = {place("Enemy"), place("EnemyAim")};
    BottomBgDock = FindTranNode(root, "BottomBgDock");
    FrontBgDock = FindTranNode(root, "FrontBgDock");
    StarShowMaskGo = FindTranNode(root, "StarShowMask")->Owner();
    CombatVfxDockZ = place("CombatVfxDock").z;
}

// Adds or overwrites a single dock position, leaving the other anchors and the ready mark alone.
void BattleFieldEntryPositionWidget::RegisterEnvDock(EntryDockPosTag dockTag, float x, float y, float z) {
    Registered().docks[dockTag] = {x, y, z};
}

Ref<Transform> BattleFieldEntryPositionWidget::FindTranNode(Ref<Transform> rootTran, std::string_view nodeTag) {
    // Only a null root or a blank name gives null; a name that is not found gives the root.
    if (!rootTran || engine::IsBlank(nodeTag))
        return nullptr;
    const SceneObject& root = rootTran->Owner();
    // The root's own name is tested first, so a descendant that shares it is not picked. The null
    // chosen here turns into the root on the next line.
    const Ref<SceneObject> found = root.Name() == nodeTag ? nullptr : root.FindDescendant(nodeTag);
    return found ? Ref<Transform>(found->GetTransform()) : rootTran;
}

Vec3 BattleFieldEntryPositionWidget::ObtainEntryDockPosition(EntryDockPosTag dockTag) {
    return PositionOf(Registered().docks, dockTag);
}

Vec3 BattleFieldEntryPositionWidget::ObtainEntryBlockCreatedPosition(EntryDockPosTag dockTag) {
    return PositionOf(Registered().blockCreation, dockTag);
}

Vec3 BattleFieldEntryPositionWidget::ObtainEntryHitPointBarPosition(EntryDockPosTag dockTag) {
    return PositionOf(Registered().hitPointBars, dockTag);
}

Vec3 BattleFieldEntryPositionWidget::ObtainEntryEnergyBarPosition(EntryDockPosTag dockTag) {
    return PositionOf(Registered().energyBars, dockTag);
}

Vec3 BattleFieldEntryPositionWidget::ObtainWorldSignPosition(WorldSignPosTag signPosTag) {
    // A negative tag wraps to a huge index and fails the check below, as does MAX, which is 2 for
    // an array of two.
    const auto index = static_cast<size_t>(signPosTag);
    return index < Registered().signs.size() ? Registered().signs[index] : Vec3(0);
}

void BattleFieldEntryPositionWidget::Erase() {
    UnMarkReady();
    // Only the dock positions go. Block, bar and sign positions keep their last values until the
    // next registration overwrites them.
    Registered().docks.clear();
    BottomBgDock = nullptr;
    FrontBgDock = nullptr;
}

void CombatBgWidget::ReqEquipSceneBg() {
    // A copy, so the log text and the row lookup use the same stage.
    const CombatStageData next = *LocalPlayerPropertyDataWidget::RequireProperty().NextPushStage.Value;
    const std::string flags = Format("[ {0}.{1}.{2} ]", next.StageMainTag, next.StageSubTag, next.StageDifficultyTag);
    const StageData* stage = StageData::Jump(next.StageMainTag, next.StageSubTag, next.StageDifficultyTag);
    if (!stage) {
        Log::Error("[ReqEquipSceneBg Exception][Jump Sage Data NULL]{0}", flags);
        return;
    }
    const Ref<SceneObject> background = LoadSceneBgGo(stage->BackGround);
    if (!background) {
        Log::Error("[ReqEquipSceneBg Exception][Load Bg Asset Fail]{0}[BgAsset: {1} ]", flags, stage->BackGround);
        return;
    }
    // The old background is not touched until the new one is in hand, which is why the failures
    // above can simply return. Both docks are emptied, though the new one hangs only at the
    // bottom.
    EngineExtend::DestroyAllChild(BattleFieldEntryPositionWidget::BottomBgDock);
    EngineExtend::DestroyAllChild(BattleFieldEntryPositionWidget::FrontBgDock);
    Hang(background->GetTransform(), BattleFieldEntryPositionWidget::BottomBgDock);
    // Hang kept the local offset that the object came with; this puts it exactly on the dock
    // before it is switched on.
    background->GetTransform().SetLocalPosition(Vec3(0));
    background->SetActive(true);
}

// Gives null on each failure after logging its own reason. The caller then adds a line with the
// stage, so one failure shows up twice in the log.
Ref<SceneObject> CombatBgWidget::LoadSceneBgGo(const std::string& bgAssetTag) {
    constexpr auto category = AssetCategoryTag::ACT_SceneBg;
    if (engine::IsBlank(bgAssetTag)) {
        Log::Error("[Load SceneBg Asset Exception][SceneBg Asset Tag NOT LEGAL]");
        return nullptr;
    }
    // Asked separately so that the log can tell a missing asset from one that failed to load.
    if (!AssetLoaderWidget::AssetExists(category, bgAssetTag)) {
        Log::Error("[Load SceneBg Asset Exception][SceneBg Asset NOT EXIST][BgAssetTag: {0} ]", bgAssetTag);
        return nullptr;
    }
    const Ref<SceneObject> background = InstantiateHeldTemplate(category, bgAssetTag);
    if (!background)
        Log::Error("[Load SceneBg Asset Exception][Load SceneBg Asset Failed][BgAssetTag: {0} ]", bgAssetTag);
    return background;
}

} // namespace DiroDA
