#include "battle/avatar/avatar_repo.h"
#include "battle/avatar/entity_avatar.h"
#include "battle/entity/entity_creator.h"
#include "battle/entity/entity_repos.h"
#include "battle/field/battle_camera.h"
#include "battle/field/battle_field.h"
#include "battle/field/faction_depots.h"
#include "data/rows/character_data.h"
#include "engine/render/draw_list.h"
#include "support/battle_test.h"

#include <gmock/gmock.h>

namespace DiroDA {
namespace {

using namespace support;
using enum EntryDockPosTag;

EntityActuatorPtr CreateEnemy(int avatarId) {
    CombatEntryInfo entry;
    entry.EntryAvatarId = avatarId;
    entry.EntryDockPos = eEnemy;
    entry.EntryCamp = Faction::Local_Hostile;
    entry.EntryProperty = {{EntityPropertyIdx::MaxHP, 1}};
    EntityWidgetInstCreator::ReqCreateEntityWidgetInst(entry);
    return EntityActuatorWidgetInstRepo::ObtainEntityActuatorInst(entry.EntryInstId);
}

TEST(Field, EveryAvatarHasItsAnimationsAndAHitBoxOnItsBodyAndIsReused) {
    EnterHome();
    for (const CharacterAvatarData* row : CharacterAvatarData::GetAllData()) {
        SCOPED_TRACE(row->SkeletalTemplate);
        const EntityActuatorPtr entity = CreateEnemy(row->Key);
        entity->DispatcherInstruction_EnterBattleField();
        ASSERT_TRUE(RunUntil([&] { return entity->EntryReadyCombat(); }));
        const EntityAvatarPtr avatar = entity->EntityAvatarInst;
        for (const char* animation : SkeletalConst::SkeletalAvatarAnimationName)
            EXPECT_TRUE(avatar->SkeletalSaProxy()->VerifyAnimation(animation)) << animation;
        const auto hitBox = avatar->DmgWdtRoute().at(EntityConstValue::AvatarWidgetDftTag);
        EXPECT_EQ(EntityDmgWidgetRoute::QueryDmgWidget(hitBox->Serial_Collider), hitBox);
        EXPECT_GT(hitBox->GoPosition().y, avatar->RootPosition().y + 0.5f);
        EXPECT_LT(hitBox->GoPosition().y, avatar->QuerySpecBoneWorldPos(EntitySpecBoneToken::Top).y);

        const Ref<SceneObject> object = avatar->Root();
        entity->DisbandEntityAvatarWidget();
        EXPECT_FALSE(object->IsActiveInHierarchy());
        entity->EquipEntityAvatarWidget();
        EXPECT_EQ(entity->EntityAvatar().Root(), object);
        EntityActuatorWidgetInstRepo::ReqObsoleteEntryActuator(entity->ID());
    }
}

TEST(Field, AnEntityWhoseTemplateIsNoAvatarJoinsNothing) {
    EnterHome();
    CharacterAvatarData row;
    row.Key = 5;
    row.SkeletalTemplate = "UiAvatar_Wizard";
    CharacterAvatarData::TryInjectDataToDB({row});
    EXPECT_FALSE(CreateEnemy(row.Key)->AvatarIsEquip());
    EXPECT_EQ(TookFailure("[Avatar Go Inst NOT AvatarGoInstProxyWidget Comp]"), 1);
    EXPECT_TRUE(EntityAvatarWidgetInstRepo::All().empty());
    EXPECT_TRUE(LocalHostileFactionEntryDepot::AllEntry().empty());
    EXPECT_FALSE(EntityDockRoute::TryObtainEntryInst(eEnemy));
}

TEST(Field, NoEdgeOfTheBackgroundShowsWhileTheCameraSlidesOrShakes) {
    EnterHome();
    const auto background =
        BattleFieldEntryPositionWidget::BottomBgDock->Owner().GetComponentInChildren<engine::SpriteRenderer>();
    const Vec2 picture(engine::PictureWidth, engine::PictureHeight);
    const auto expectCovered = [&] {
        // Backgrounds are drawn at the picture's size, and then scaled.
        const Vec2 centre = BattleCameraWidget::BattleCamera->WorldToScreenPoint(background->GetTransform().Position());
        const Vec2 spare = picture / 2.0f * (Vec2(background->GetTransform().WorldScale()) - 1.0f);
        EXPECT_LE(std::abs(centre.x - picture.x / 2), spare.x);
        EXPECT_LE(std::abs(centre.y - picture.y / 2), spare.y);
    };
    StartBattle();
    for (; Dispatcher::StageToken() != CombatStageTag::NotifyBeginWave; RunFrames())
        expectCovered();
    for (const CameraShakeMode mode : engine::EnumValues<CameraShakeMode>()) {
        CameraShakeAssistant::Shake(mode);
        CameraShakeAssistant::Shake(CameraShakeMode::explotionbig);
        for (; CameraShakeAssistant::CamShakeProxy->IsShaking(); RunFrames())
            expectCovered();
    }
}

} // namespace
} // namespace DiroDA
