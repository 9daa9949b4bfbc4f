#include "skill_arena.h"

#include "battle/effects/vfx_go_inst_depot.h"
#include "battle/field/faction_hp.h"
#include "data/rows/character_data.h"
#include "data/rows/stage_data.h"

#include <gmock/gmock.h>

namespace DiroDA {
namespace {

using enum EntryDockPosTag;

// Added to a pet's id, these give its skill groups.
constexpr int OwnAttack = 10;
constexpr int LinkOfNone = 20;

class SkillContent : public testing::Test, public SkillArena {
protected:
    static SkillRows SkillsOf(int group) {
        SkillRows rows;
        for (const int id : SkillGroupData::RequireData(group).GetGroupedId())
            rows.push_back(&SkillDataG::RequireData(id));
        return rows;
    }

    // What the victim lost, in per cent of the caster's attack.
    static double Strike(const EntityActuatorPtr& caster, const SkillRows& skills, const EntityActuatorPtr& victim) {
        const int64_t before = victim->EntityDatum().HP();
        EXPECT_TRUE(caster->TryImpFireSkillSetRequest(skills, 0, ProactiveAtkCmdTag::AiCmd));
        EXPECT_TRUE(support::RunUntil([&] { return caster->SkillWidget.OnImpSkillInstDict.empty(); }));
        EXPECT_THAT(support::TakeFailures(), testing::IsEmpty());
        return 100.0 * (before - victim->EntityDatum().HP()) / Attack;
    }

    // Every hit is spread by 5% either way.
    static auto About(double power) { return testing::DoubleNear(power, power * 0.055); }
};

TEST_F(SkillContent, EveryPetLandsEveryShotFromEitherSideOnEveryEnemy) {
    const std::pair<int, int> powers[] = {
        {OwnAttack, 20}, {LinkOfNone, 100}, {LinkOfNone + 1, 100}, {LinkOfNone + 2, 300}, {LinkOfNone + 3, 800}};
    int turn = 0;
    for (const CharacterData* row : CharacterData::GetAllData()) {
        pet = Add(EntityConstValue::LocalAllyPetDockSet[turn % 4], row->AvatarID);
        enemy = Add(eEnemy, 601000001 + turn++ % 9);
        for (const auto& [group, power] : powers) {
            SCOPED_TRACE(row->Key + group);
            EXPECT_THAT(Strike(pet, {SkillsOf(row->Key + group).front()}, enemy), About(power));
        }
    }
    EXPECT_EQ(turn, 12);
    EXPECT_TRUE(support::RunUntil([] { return VfxGoInstDepot::AliveVfxGoInstDict().empty(); }, 120));
}

TEST_F(SkillContent, TheHeroAndTheEquipmentLandTheirShots) {
    EXPECT_THAT(Strike(hero, SkillsOf(201000001), enemy), About(25));
    EXPECT_THAT(Strike(pet, SkillsOf(201000002), enemy), About(120));
}

TEST_F(SkillContent, EveryEnemyLandsItsAttackAndEveryBossItsSpecial) {
    for (const EntryDockPosTag dock : EntityConstValue::LocalAllyPetDockSet)
        Add(dock, 101103001);
    std::set<int> seen;
    for (const EnemyData* row : EnemyData::GetAllData()) {
        if (!seen.insert(row->Avatar).second)
            continue;
        SCOPED_TRACE(row->Name);
        const bool isBoss = row->MonsterType == 3;
        const SkillRows skills = SkillsOf(row->SkillGroup.at(0));
        EXPECT_EQ(skills.size(), isBoss ? 2 : 1);
        EXPECT_THAT(Strike(Add(eEnemy, row->Avatar), skills, hero), About(isBoss ? 75 + 150 : 100));
    }
    EXPECT_EQ(seen.size(), 9);
}

TEST_F(SkillContent, EveryPetsGiftDoesWhatItsRowSays) {
    std::set<int> kinds;
    for (const CharacterData* row : CharacterData::GetAllData()) {
        SCOPED_TRACE(row->Key);
        const SkillDataG& gift = *SkillsOf(row->Key + LinkOfNone + 3).at(1);
        const SkillEffectData& effect = SkillEffectData::RequireData(gift.SkillEffect_1);
        kinds.insert(effect.EffectEnum);
        hero = Add(ePlayer, 10700001);
        enemy = Add(eEnemy, 601000001);
        pet = Add(eSL_Red, row->AvatarID);
        pet->EntityDatum().ConferEntryEquipSkill(
            {}, {{ProactiveAtkCmdTag::CompositeBlockLv1, {row->Key + LinkOfNone + 1}},
                 {ProactiveAtkCmdTag::CompositeBlockLv2, {row->Key + LinkOfNone + 2}}});
        hero->EntityDatum().SetHP(1);

        const double damage = Strike(pet, {&gift}, enemy);

        const double cure = 10000.0 * (hero->EntityDatum().HP() - 1) / FactionHpAssistant::LocalAllyMaxHp;
        const size_t buffs = hero->EntityDatum().AllBuff().size() + enemy->EntityDatum().AllBuff().size();
        EXPECT_THAT(cure, About(effect.EffectEnum == 2 ? effect.Param_1 : 0));
        EXPECT_EQ(buffs, effect.EffectEnum == 4 ? 1 : 0);
        EXPECT_THAT(damage, About(effect.EffectEnum != 5 ? 0 : effect.Param_1 == 1 ? 100 : 300));
    }
    EXPECT_THAT(kinds, testing::ElementsAre(2, 3, 4, 5));
}

TEST_F(SkillContent, AVolleyEndsQuietlyWhenItsTargetLeaves) {
    pet->TryImpFireSkillSetRequest(SkillsOf(101101401 + LinkOfNone + 2), 0, ProactiveAtkCmdTag::AiCmd);
    support::RunSeconds(0.3f);
    enemy->DisbandEntityAvatarWidget();
    support::RunSeconds(2);
    EXPECT_EQ(enemy->EntityDatum().HP(), Health);
    EXPECT_TRUE(VfxGoInstDepot::AliveVfxGoInstDict().empty());
}

} // namespace
} // namespace DiroDA
