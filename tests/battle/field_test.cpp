/*
 * Puts combat entities on a live battle field and checks what happens to their figures, docks,
 * head bars and background. Entities are requested through the creator and looked up again by id,
 * and then the tests drive them by dispatcher instructions or by running frames. Figures and head
 * bars are kept for reuse, so several checks compare object identity after something has been
 * given back. EnterHome comes first in each test, before an entity or view is asked for.
 */
#include "battle/avatar/avatar_go_depot.h"
#include "battle/avatar/avatar_repo.h"
#include "battle/avatar/entity_avatar.h"
#include "battle/entity/entity_creator.h"
#include "battle/entity/entity_repos.h"
#include "battle/field/battle_camera.h"
#include "battle/field/battle_field.h"
#include "battle/field/faction_depots.h"
#include "battle/field/faction_hp.h"
#include "battle/hud/head_bars.h"
#include "battle/targets/entry_filter_kit.h"
#include "data/rows/character_data.h"
#include "data/rows/stage_data.h"
#include "engine/render/draw_list.h"
#include "support/battle_test.h"
#include "ui/views/view_aux_tool.h"

#include <gmock/gmock.h>

namespace DiroDA {
namespace {

using namespace support;
using enum EntryDockPosTag;

// The creator call returns no entity, so it is looked up by EntryInstId. Create never sets that id
// and reads it only after the request.
EntityActuatorPtr Create(int avatarId, EntryDockPosTag dock, Faction camp) {
    CombatEntryInfo entry;
    entry.EntryAvatarId = avatarId;
    entry.EntryDockPos = dock;
    entry.EntryCamp = camp;
    entry.EntryProperty = {{EntityPropertyIdx::MaxHP, 1}};
    EntityWidgetInstCreator::ReqCreateEntityWidgetInst(entry);
    return EntityActuatorWidgetInstRepo::ObtainEntityActuatorInst(entry.EntryInstId);
}

EntityActuatorPtr CreateEnemy(int avatarId) {
    return Create(avatarId, eEnemy, Faction::Local_Hostile);
}

const CharacterAvatarData& AvatarRow(size_t index) {
    return *CharacterAvatarData::GetAllData().at(index);
}

// Removal only deactivates the scene object, and equipping again must give the same object. That
// holds for each avatar row, whatever its template.
TEST(Field, EveryAvatarHasItsAnimationsAndAHitBoxOnItsBodyAndIsReused) {
    EnterHome();
    for (const CharacterAvatarData* row : CharacterAvatarData::GetAllData()) {
        SCOPED_TRACE(row->SkeletalTemplate);
        const EntityActuatorPtr entity = CreateEnemy(row->Key);
        entity->DispatcherInstruction_EnterBattleField();
        ASSERT_TRUE(RunUntil([&] { return entity->EntryReadyCombat(); }));
        support::RunSeconds(1); // the battle leaves the figure this long to arrive
        const EntityAvatarPtr avatar = entity->EntityAvatarInst;
        for (const char* animation : SkeletalConst::SkeletalAvatarAnimationName)
            EXPECT_TRUE(avatar->SkeletalSaProxy()->VerifyAnimation(animation)) << animation;
        const auto hitBox = avatar->DmgWdtRoute().at(EntityConstValue::AvatarWidgetDftTag);
        // The collider must lead back to the same hit box. The box sits more than 0.5 above the
        // root and below the Top bone, so one left at the feet fails.
        EXPECT_EQ(EntityDmgWidgetRoute::QueryDmgWidget(hitBox->Serial_Collider), hitBox);
        EXPECT_GT(hitBox->GoPosition().y, avatar->RootPosition().y + 0.5f);
        EXPECT_LT(hitBox->GoPosition().y, avatar->QuerySpecBoneWorldPos(EntitySpecBoneToken::Top).y);

        const Ref<SceneObject> object = avatar->Root();
        entity->DisbandEntityAvatarWidget();
        EXPECT_FALSE(object->IsActiveInHierarchy());
        entity->EquipEntityAvatarWidget();
        EXPECT_EQ(entity->EntityAvatar().Root(), object);
        // Each row uses the eEnemy dock, so this entity goes before the next arrives.
        EntityActuatorWidgetInstRepo::ReqObsoleteEntryActuator(entity->ID());
    }
}

TEST(Field, AnEntityWhoseTemplateIsNoAvatarJoinsNothing) {
    EnterHome();
    CharacterAvatarData row;
    row.Key = 5;
    row.SkeletalTemplate = "UiAvatar_Wizard";
    CharacterAvatarData::TryInjectDataToDB({row});
    // The object made from this template lacks the avatar component. That is reported once, and
    // the entity must then be absent from the repo, the depot and the dock.
    EXPECT_FALSE(CreateEnemy(row.Key)->AvatarIsEquip());
    EXPECT_EQ(TookFailure("[Avatar Go Inst NOT AvatarGoInstProxyWidget Comp]"), 1);
    EXPECT_TRUE(EntityAvatarWidgetInstRepo::All().empty());
    EXPECT_TRUE(LocalHostileFactionEntryDepot::AllEntry().empty());
    EXPECT_FALSE(EntityDockRoute::TryObtainEntryInst(eEnemy));
}

TEST(Field, AGodShowsWithoutAnEntranceAlsoInAUsedFigureAndIsNoTarget) {
    EnterHome();
    // The enemy gives up its figure first, so a used and deactivated object of the same template
    // is at hand for the gods.
    CreateEnemy(AvatarRow(0).Key)->DisbandEntityAvatarWidget();
    const EntityActuatorPtr god = Create(AvatarRow(0).Key, eImmortalGod, Faction::Local_God);
    const EntityActuatorPtr stageGod = Create(AvatarRow(0).Key, eStageGod, Faction::Local_God);
    // This request is for the eImmortalGod entity; the eStageGod one must still be outside after
    // combat has begun.
    Dispatcher::ReqImmortalGodEntryEnterBattleField();
    Dispatcher::ReqAllEntryBeginCombat();
    EXPECT_TRUE(god->EntryInCombatSign);
    EXPECT_FALSE(stageGod->EntryEnterBattleFieldSign);
    EXPECT_TRUE(god->EntityAvatar().AvatarGoInstProxy->Serial_AvatarGo->IsActiveInHierarchy());

    EXPECT_FALSE(EntryFilterKit::VerifyEntryInst(god->EntityAvatarInst, false));
    EXPECT_FALSE(EntityDockRoute::TryObtainEntryInst(eImmortalGod));
    god->EntityDatum().SetHP(0);
    EXPECT_TRUE(god->EntityIsAlive());
    EraseBattleContextKit::EraseBattleContext();
    EXPECT_TRUE(LocalGodFactionEntryDepot::AllEntry().empty());
}

TEST(Field, AnAvatarGivesItsHeadBarBackWhenItLeaves) {
    EnterHome();
    UiViewAuxTool::OpenNormalUIView_BattleEntityHealthBarView();
    const EntityActuatorPtr enemy = CreateEnemy(AvatarRow(0).Key);
    const EntityHeadBarProxyPtr bar = BattleEntityHeadBarWidget::AcquireEntityHeadBarProxy();
    // The bar is attached by hand, so the last check can tell whether this very bar went back to
    // the pool.
    enemy->EntityAvatar().EquipEntityHeadBar = bar;
    enemy->EntityAvatar().ShowEntryName();
    EXPECT_TRUE(bar->HeadBarIsOnShow);
    enemy->DisbandEntityAvatarWidget();
    EXPECT_FALSE(bar->HeadBarIsOnShow);
    EXPECT_EQ(BattleEntityHeadBarWidget::AcquireEntityHeadBarProxy(), bar);
}

TEST(Field, ATeamDockKeepsOneObjectAndBadRequestsAreRefused) {
    EnterHome();
    const auto acquire = EntryAvatarGoDepot::AcquireEntryAvatarGo;
    const Ref<SceneObject> first = acquire(AvatarRow(0).SkeletalTemplate, eSL_Red);
    EXPECT_EQ(acquire(AvatarRow(0).SkeletalTemplate, eSL_Red), first);
    EXPECT_TRUE(acquire(AvatarRow(1).SkeletalTemplate, eSL_Red));
    // Another template in the same team dock replaces the first object. Its Ref turns false once
    // the object is destroyed, which is checked after some frames because removal need not be
    // immediate.
    RunFrames();
    EXPECT_FALSE(first);

    // A blank asset tag, an eBlank dock and a tag without an asset each give a null object and a
    // message of their own, compared in order.
    EXPECT_FALSE(acquire(" ", eSL_Red));
    EXPECT_FALSE(acquire(AvatarRow(0).SkeletalTemplate, eBlank));
    EXPECT_FALSE(acquire("Nobody", eEnemy));
    EXPECT_THAT(TakeFailures(),
                testing::ElementsAre(
                    "[AcquireEntryAvatarGo Exception][Avatar Asset Tag NOT LEGAL][ eSL_Red ]",
                    "[AcquireAllyAvatarGo Exception][Dock Pos Tag NOT LEGAL][ eBlank ]",
                    "[AcquireEntryAvatarGo Exception][Avatar Asset NOT EXIST][AvatarAssetTag: Nobody ][ eEnemy ]"));
}

TEST(Field, ABackgroundThatCannotBeLoadedLeavesTheOldOne) {
    EnterHome();
    const Ref<SceneObject> old = BattleFieldEntryPositionWidget::BottomBgDock->Owner().Child(0);
    // Writes into the shared stage row itself, so the request below meets a name that has no
    // asset.
    const_cast<StageData*>(StageData::Jump(1, 1, 1))->BackGround = "Nowhere";
    CombatBgWidget::ReqEquipSceneBg();
    RunFrames();
    EXPECT_TRUE(old);
    EXPECT_EQ(TookFailure("[SceneBg Asset NOT EXIST][BgAssetTag: Nowhere ]"), 1);
    EXPECT_EQ(TookFailure("[Load Bg Asset Fail][ 1.1.1 ][BgAsset: Nowhere ]"), 1);
}

TEST(Field, NoEdgeOfTheBackgroundShowsWhileTheCameraSlidesOrShakes) {
    EnterHome();
    const auto background =
        BattleFieldEntryPositionWidget::BottomBgDock->Owner().GetComponentInChildren<engine::SpriteRenderer>();
    const Vec2 picture(engine::PictureWidth, engine::PictureHeight);
    const auto expectCovered = [&] {
        // Backgrounds are drawn at the picture's size, and then scaled.
        const Vec2 centre = BattleCameraWidget::BattleCamera->WorldToScreenPoint(background->GetTransform().Position());
        // Scaling hides this much of the picture on either side. For example, 1000 pixels scaled
        // by 1.2 give 500 * 0.2 = 100, so the centre may move 100 pixels before an edge comes into
        // view.
        const Vec2 spare = picture / 2.0f * (Vec2(background->GetTransform().WorldScale()) - 1.0f);
        EXPECT_LE(std::abs(centre.x - picture.x / 2), spare.x);
        EXPECT_LE(std::abs(centre.y - picture.y / 2), spare.y);
    };
    StartBattle();
    for (; Dispatcher::StageToken() != CombatStageTag::NotifyBeginWave; RunFrames())
        expectCovered();
    for (const CameraShakeMode mode : engine::EnumValues<CameraShakeMode>()) {
        CameraShakeAssistant::Shake(mode);
        // The second shake starts before the first has run a frame, so one shake cutting into
        // another is covered as well.
        CameraShakeAssistant::Shake(CameraShakeMode::explotionbig);
        for (; CameraShakeAssistant::CamShakeProxy->IsShaking(); RunFrames())
            expectCovered();
    }
}

} // namespace
} // namespace DiroDA
