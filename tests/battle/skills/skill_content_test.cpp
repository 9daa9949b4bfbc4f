/*
 * Fires skills from the game's own tables and checks what they do to hit points, buffs, attributes
 * and blocks. Most checks go through Strike, which fires a set of rows, runs frames until the
 * caster has no skill left running, and gives the victim's loss as a per cent of attack, to be
 * compared by About. MeasureFight instead takes a snapshot of the whole fight before and after an
 * enemy's trick. Tests put new fighters on the docks through Add wherever buffs or losses of one
 * round would blur the next.
 */
#include "skill_arena.h"

#include "battle/board/sand_table_actuator.h"
#include "battle/effects/vfx_go_inst_depot.h"
#include "battle/field/faction_hp.h"
#include "battle/formulas/combat_export_calculator.h"
#include "build_content/source/yaml.h"
#include "data/rows/character_data.h"
#include "data/rows/stage_data.h"
#include "engine/audio/audio.h"
#include "engine/core/text.h"
#include "ui/text/text_service.h"

#include <gmock/gmock.h>

namespace DiroDA {
namespace {

using enum EntryDockPosTag;

// Added to a pet's id, these give its skill groups.
constexpr int OwnAttack = 10;
// The groups for bigger links follow at +1 to +3, so pet 101101401 with LinkOfNone + 2 gives group
// 101101423.
constexpr int LinkOfNone = 20;

// Each test gets an arena of its own by inheritance and may put other fighters into its hero, pet
// and enemy members.
class SkillContent : public testing::Test, public SkillArena {
protected:
    // Keeps the order of the group's ids. Tests rely on it when they take front() as the shot and
    // at(1) as a gift or a boss's special.
    static SkillRows SkillsOf(int group) {
        SkillRows rows;
        for (const int id : SkillGroupData::RequireData(group).GetGroupedId())
            rows.push_back(&SkillDataG::RequireData(id));
        return rows;
    }

    // One row for each avatar, so an enemy and its elite are both there.
    static std::vector<const EnemyData*> EnemyKinds() {
        std::vector<const EnemyData*> kinds;
        std::set<int> seen;
        // insert reports true only for the first row of an avatar, so later rows with the same one
        // are dropped and the table's order stays.
        for (const EnemyData* row : EnemyData::GetAllData())
            if (seen.insert(row->Avatar).second)
                kinds.push_back(row);
        return kinds;
    }

    // What the victim lost, in per cent of the caster's attack.
    static double Strike(const EntityActuatorPtr& caster, const SkillRows& skills, const EntityActuatorPtr& victim) {
        const int64_t before = victim->EntityDatum().HP();
        EXPECT_TRUE(caster->TryImpFireSkillSetRequest(skills, 0, ProactiveAtkCmdTag::AiCmd));
        // HP may be read again only when the caster has no running skill, or the later shots of a
        // volley would be left out.
        EXPECT_TRUE(support::RunUntil([&] { return caster->SkillWidget.OnImpSkillInstDict.empty(); }));
        EXPECT_THAT(support::TakeFailures(), testing::IsEmpty());
        // A loss of 3000 HP at an attack of 1000 gives 300. The literal 100.0 keeps the division
        // from cutting off fractions.
        return 100.0 * (before - victim->EntityDatum().HP()) / Attack;
    }

    static const SkillEffectData& EffectOf(const SkillDataG& skill) {
        return SkillEffectData::RequireData(skill.SkillEffect_1);
    }
    static bool IsAttack(const SkillDataG* skill) { return EffectOf(*skill).EffectEnum == 1; }

    // What the card of a gift's pet has to say in numbers: how many, or by how many per cent and for how many seconds.
    static std::set<long> NumbersOf(const SkillEffectData& gift) {
        // A parameter of zero leaves nothing to count, and the card must then show no number
        // either.
        if (gift.Param_1 == 0)
            return {};
        // Only kind 4 refers to a buff. For the others the parameter is itself the number, except
        // that kind 2 keeps ten-thousandths, so 1500 has to read as 15 on the card.
        if (gift.EffectEnum != 4)
            return {gift.EffectEnum == 2 ? gift.Param_1 / 100 : gift.Param_1};
        const BuffData& buff = BuffData::RequireData(gift.Param_1);
        // A set holds equal numbers once: a buff of 5 seconds and 5 per cent gives just {5}.
        // NumbersOn returns a set as well, so both sides lose repeats and order alike.
        std::set numbers{std::lround(buff.LifeInSecond())};
        for (const auto& [property, value] : buff.QueryPropertyEft()) {
            const double ratio = value / 10000.0;
            const bool isGuard = property == EntityPropertyIdx::DmgDecrease;
            // A guard of 5000 has a ratio of 0.5 and changes damage by 1 / 1.5 - 1, which gives
            // 33, while 5000 on another property gives 50. The sign is dropped because NumbersOn
            // blanks a minus too.
            numbers.insert(std::lround(100 * std::abs(isGuard ? 1 / (1 + ratio) - 1 : ratio)));
        }
        return numbers;
    }

    // Two of the cards say a share in words.
    static std::set<long> NumbersOn(const std::string& card) {
        // Only the text from " also " onwards is about the gift. On a card without that word find
        // gives npos and substr throws, so the test fails instead of comparing the wrong numbers.
        std::string gift = engine::ReplaceAll(card.substr(card.find(" also ")), "halves", "50");
        gift = engine::ReplaceAll(gift, "a third", "33");
        // With everything but digits blanked, the stream reads whole runs of digits: "20% for 5
        // seconds" becomes 20 and 5.
        std::ranges::replace_if(gift, [](char letter) { return letter < '0' || letter > '9'; }, ' ');
        std::istringstream numbers(gift);
        return {std::istream_iterator<long>(numbers), {}};
    }

    // Whether any block is about to come.
    static bool TakeBlocks() {
        // Asking uses the blocks up: the table is started, asked whether it runs and then cleared,
        // so a second call is not answered by the same blocks.
        BattleSandTableActuator::TryRun();
        const bool blockComes = BattleSandTableActuator::IsRunning();
        BattleSandTableActuator::Clear();
        return blockComes;
    }

    // Everything that a trick may change, by trading one blow each way.
    std::map<std::string, double> MeasureFight() const {
        EntityDatumWidget &ally = pet->EntityDatum(), &foe = enemy->EntityDatum();
        // Works a hit out at once, without firing a skill or running frames. Both directions use
        // the same skill row, so a difference between them comes from the fighters.
        const auto blow = [](EntityDatumWidget& from, EntityDatumWidget& to) {
            const SkillDataG& skill = *SkillsOf(201000002).front();
            return EntityCombatExportCalculator::CalculateSkillExport(
                       from.ID(), to.ID(), &skill, std::array{&EffectOf(skill)}, 0, ProactiveAtkCmdTag::AiCmd, 0)
                .DmgVal;
        };
        // The ally's health is read before its own blow, so "sting" is what striking cost it: from
        // 1,000,000 down to 999,900 is a sting of 100.
        const int64_t health = ally.HP();
        const int dealt = blow(ally, foe);
        return {{"dealt", dealt},
                {"sting", health - ally.HP()},
                {"taken", blow(foe, hero->EntityDatum())},
                {"pet's attack", ally.GetAtk()},
                {"pet's speed", ally.GetAiAtkRatePerSecond()},
                {"foe's speed", foe.GetAiAtkRatePerSecond()},
                {"blocks", TakeBlocks()},
                {"block speed", hero->EntityDatum().GetValue(EntityPropertyIdx::BlockSpd)}};
    }

    // Every hit is spread by 5% either way.
    static auto About(double power) { return testing::DoubleNear(power, power * 0.055); }
};

// Both tables are walked by index modulo their size until the longer one ends, so each pet and
// each enemy kind appears at least once without trying every pair. The dock moves on with each
// turn too, so turn 5 uses index 1.
TEST_F(SkillContent, EveryPetLandsEveryShotFromEitherSideOnEveryEnemy) {
    // Each pair is a group's offset and its power in per cent of attack. For a power of 8 About
    // accepts 7.56 to 8.44.
    const std::pair<int, int> powers[] = {
        {OwnAttack, 8}, {LinkOfNone, 100}, {LinkOfNone + 1, 100}, {LinkOfNone + 2, 300}, {LinkOfNone + 3, 800}};
    const auto& pets = CharacterData::GetAllData();
    const auto enemies = EnemyKinds();
    for (size_t turn = 0; turn < std::max(pets.size(), enemies.size()); ++turn) {
        const CharacterData* row = pets.at(turn % pets.size());
        pet = Add(EntityConstValue::LocalAllyPetDockSet[turn % 4], row->AvatarID);
        enemy = Add(eEnemy, enemies.at(turn % enemies.size())->Avatar);
        support::RunSeconds(1); // a boss takes this long to reach its place
        for (const auto& [group, power] : powers) {
            SCOPED_TRACE(row->Key + group);
            // Only the group's first row is fired, since a gift in a later row may deal damage of
            // its own.
            EXPECT_THAT(Strike(pet, {SkillsOf(row->Key + group).front()}, enemy), About(power));
        }
    }
    // An effect still alive at the end would be one that a shot never gave back.
    EXPECT_TRUE(support::RunUntil([] { return VfxGoInstDepot::AliveVfxGoInstDict().empty(); }, 120));
}

// Whole groups are fired here, so 10 and 120 are the totals of all their rows.
TEST_F(SkillContent, TheHeroAndTheEquipmentLandTheirShots) {
    EXPECT_THAT(Strike(hero, SkillsOf(201000001), enemy), About(10));
    EXPECT_THAT(Strike(pet, SkillsOf(201000002), enemy), About(120));
}

// All five fighters are told to fire before any frame runs, yet their hits must reach the enemy at
// least 6 frames apart.
TEST_F(SkillContent, TheStartersAndTheHeroLandTheirOwnAttacksOneAfterAnother) {
    std::vector<EntityActuatorPtr> team;
    for (const EntryDockPosTag dock : EntityConstValue::LocalAllyPetDockSet)
        team.push_back(Add(dock, CharacterData::GetAllData().at(team.size())->AvatarID));
    for (const EntityActuatorPtr& member : team)
        member->TryImpFireSkillSetRequest(SkillsOf(member->EntityDatum().BasalId + OwnAttack), 0,
                                          ProactiveAtkCmdTag::AiCmd);
    hero->TryImpFireSkillSetRequest(SkillsOf(201000001), 0, ProactiveAtkCmdTag::AiCmd);
    // Starting at 60 lets the first hit pass the check of the gap. Each hit sets the count to 0
    // and the loop raises it by one per frame, so hits in frames 40 and 46 give 6, which just
    // passes.
    int framesSinceHit = 60;
    int hits = 0;
    for (int frame = 0; frame < 180; ++frame, ++framesSinceHit) {
        const int64_t before = enemy->EntityDatum().HP();
        support::RunFrames();
        // Hits are counted by frame, so two that land together count as one and leave the total
        // short.
        if (enemy->EntityDatum().HP() < before) {
            EXPECT_GE(std::exchange(framesSinceHit, 0), 6);
            ++hits;
        }
    }
    EXPECT_EQ(hits, 5);
}

TEST_F(SkillContent, EveryEnemyLandsEveryShotOfItsAttacks) {
    // The pack keeps only the power of one shot, so their number comes from the source, by the attack's name.
    const engine::Value source = content::ReadYaml(support::SourceFolder() / "content/tables/skills.yaml");
    // Keyed by the name that an attack's row carries in Note. The lookup below uses at(), so an
    // attack missing from the source throws instead of passing as zero shots.
    std::map<std::string, int64_t> shots;
    for (const auto& [foe, attacks] : source.At("define").At("foe_attacks").Members())
        for (const engine::Value& attack : attacks.Items())
            shots[attack.At("name").Text()] = attack.At("shots").Integer();
    for (const EntryDockPosTag dock : EntityConstValue::LocalAllyPetDockSet)
        Add(dock, 101103001);
    for (const EnemyData* row : EnemyKinds()) {
        SCOPED_TRACE(row->Name);
        enemy = Add(eEnemy, row->Avatar);
        SkillRows attacks = SkillsOf(row->SkillGroup.at(0));
        std::erase_if(attacks, std::not_fn(IsAttack));
        // Without this, a group with no attacks would pass, as the loop below would have nothing
        // to check.
        EXPECT_FALSE(attacks.empty());
        for (const SkillDataG* attack : attacks) {
            // Strike gives per cent and Param_1 is in ten-thousandths, hence the factor 100. Three
            // shots of 800 cost 240 HP, so Strike gives 24 and 100 * 24 / 800 is 3. Rounding takes
            // up the random spread while that stays below half a shot.
            const double landed = 100 * Strike(enemy, {attack}, hero) / EffectOf(*attack).Param_1;
            EXPECT_EQ(std::lround(landed), shots.at(attack->Note)) << attack->Note;
        }
    }
}

TEST_F(SkillContent, EveryEnemyChangesTheFightInItsOwnWay) {
    // Each text lists every change the enemy brings, in the alphabetical order of the measured
    // names, because MeasureFight returns a sorted map. An extra change fails the test just as a
    // missing one does.
    const std::map<std::string, std::string> ways{{"Slime", "-pet's speed"},
                                                  {"Thornbud", "+sting"},
                                                  {"Bat", "+foe's speed"},
                                                  {"Crystal Crab", "-dealt"},
                                                  {"Imp", "-dealt -pet's attack"},
                                                  {"Mimic", "+blocks"},
                                                  {"Stone Golem", "+dealt -foe's speed"},
                                                  {"Frost Yeti", "-block speed"},
                                                  {"Magma Dragon", "+taken"}};
    for (const auto& [name, way] : ways) {
        SCOPED_TRACE(name);
        const EnemyData& row = **std::ranges::find(EnemyData::GetAllData(), name, &EnemyData::Name);
        // All three are replaced, so no buff or loss from the enemy before carries over.
        hero = Add(ePlayer, 10700001);
        pet = Add(eSL_Red, 101101401);
        enemy = Add(eEnemy, row.Avatar);
        // Gives the block speed a starting value that a trick can visibly lower.
        hero->EntityDatum().SetValue(EntityPropertyIdx::BlockSpd, 10000);
        // Of its attacks only a boss's special, from which its tricks follow.
        SkillRows tricks = SkillsOf(row.SkillGroup.at(0));
        // Relies on the attacks standing first in the group: with two of them the index is 1, the
        // last attack. Its cooldown is above zero only for a boss, whose last attack is the
        // special.
        const int lastAttackEvery = tricks.at(std::ranges::count_if(tricks, IsAttack) - 1)->CoolDown;
        std::erase_if(tricks, [](const SkillDataG* skill) { return skill->CoolDown == 0; });
        // What follows from a boss's special must be ready together with it.
        for (const SkillDataG* trick : tricks)
            EXPECT_TRUE(lastAttackEvery == 0 || trick->CoolDown == lastAttackEvery);

        const auto before = MeasureFight();
        const int64_t health = hero->EntityDatum().HP();
        const auto isOver = [&] { return enemy->SkillWidget.OnImpSkillInstDict.empty(); };
        const auto hasBuff = [](const EntityActuatorPtr& entity) { return !entity->EntityDatum().AllBuff().empty(); };
        enemy->TryImpFireSkillSetRequest(tricks, 0, ProactiveAtkCmdTag::AiCmd);
        // Stops at the first buff on either side to check the order. By then a boss's special must
        // have cost the hero health, while an ordinary enemy's trick must have left it untouched.
        EXPECT_TRUE(support::RunUntil([&] { return isOver() || hasBuff(enemy) || hasBuff(hero); }));
        EXPECT_EQ(hero->EntityDatum().HP() < health, lastAttackEvery > 0) << "the special lands first";
        EXPECT_TRUE(support::RunUntil(isOver));
        std::vector<std::string> changes;
        // Random spread alone can move a blow from 95 to 105, a change of 10.5 per cent, so only
        // more than 12 per cent counts. Where the value before was 0, any change counts.
        for (const auto& [what, now] : MeasureFight())
            if (std::abs(now - before.at(what)) > 0.12 * before.at(what))
                changes.push_back((now > before.at(what) ? "+" : "-") + what);
        EXPECT_EQ(engine::Join(changes, " "), way);
    }
}

TEST_F(SkillContent, EveryBossComesWithItsMusicAndWarnsOfItsSpecial) {
    // Static, because the listener added below is not removed by this test and must not be left
    // with a vector that is gone.
    static std::vector<std::string> sounds;
    engine::Audio::Posted().Add([](const std::string& event) { sounds.push_back(event); });
    for (const EnemyData* row : EnemyData::GetAllData()) {
        if (row->EnumMonsterType() != MonsterType::Boss)
            continue;
        SCOPED_TRACE(row->Name);
        // Drops what the boss before has posted, so the exact list below holds this one's sounds
        // only.
        sounds.clear();
        enemy = Add(eEnemy, row->Avatar);
        EXPECT_THAT(sounds, testing::ElementsAre("boss_show", "Stage_1_Boss"));
        const int64_t health = hero->EntityDatum().HP();
        enemy->TryImpFireSkillSetRequest({SkillsOf(row->SkillGroup.at(0)).at(1)}, 0, ProactiveAtkCmdTag::AiCmd);
        ASSERT_TRUE(support::RunUntil([] { return sounds.back() == "warming"; }));
        // The warning has to come well ahead of the harm: 1.5 seconds after it the hero's HP is
        // still unchanged. The 2 seconds that follow let the special go on before the next boss
        // takes the dock.
        support::RunSeconds(1.5f);
        EXPECT_EQ(hero->EntityDatum().HP(), health);
        support::RunSeconds(2);
    }
}

TEST_F(SkillContent, EveryPetsGiftDoesWhatItsRowSays) {
    UiTokenTextSvr::ReqBootUpUiKeySvr();
    std::set<int> kinds;
    for (const CharacterData* row : CharacterData::GetAllData()) {
        SCOPED_TRACE(row->Key);
        const SkillDataG& gift = *SkillsOf(row->Key + LinkOfNone + 3).at(1);
        const SkillEffectData& effect = EffectOf(gift);
        kinds.insert(effect.EffectEnum);
        // The gift is fired from the group at +3, but the text that describes it hangs on the
        // group at +1.
        const int card = SkillGroupData::RequireData(row->Key + LinkOfNone + 1).SkillEffect;
        EXPECT_EQ(NumbersOn(UiTokenTextSvr::ImpTryGetTokenText(card)), NumbersOf(effect));
        hero = Add(ePlayer, 10700001);
        enemy = Add(eEnemy, 601000001);
        pet = Add(eSL_Red, row->AvatarID);
        // A gift of kind 5 strikes with one of the pet's smaller links, so both must be conferred
        // first: parameter 1 has to deal the 100 per cent of the first link, any other the 300 of
        // the second.
        pet->EntityDatum().ConferEntryEquipSkill(
            {}, {{ProactiveAtkCmdTag::CompositeBlockLv1, {row->Key + LinkOfNone + 1}},
                 {ProactiveAtkCmdTag::CompositeBlockLv2, {row->Key + LinkOfNone + 2}}});
        // At 1 HP there is room for any cure, and what was gained is simply HP - 1.
        hero->EntityDatum().SetHP(1);

        const double damage = Strike(pet, {&gift}, enemy);

        // Brings the cure to the scale of Param_1: with a maximum of 1,000,000, a rise from 1 to
        // 150,001 HP gives 1500.
        const double cure = 10000.0 * (hero->EntityDatum().HP() - 1) / FactionHpAssistant::LocalAllyMaxHp;
        const size_t buffs = hero->EntityDatum().AllBuff().size() + enemy->EntityDatum().AllBuff().size();
        // About(0) has no tolerance, so a gift of another kind must not cure at all.
        EXPECT_THAT(cure, About(effect.EffectEnum == 2 ? effect.Param_1 : 0));
        EXPECT_EQ(buffs, effect.EffectEnum == 4 ? 1 : 0);
        EXPECT_THAT(damage, About(effect.EffectEnum != 5 ? 0 : effect.Param_1 == 1 ? 100 : 300));
    }
    // The set is sorted and must match in full, so each of these four kinds has to occur among the
    // pets and no other may.
    EXPECT_THAT(kinds, testing::ElementsAre(2, 3, 4, 5));
}

TEST_F(SkillContent, OnlyAGiftThatNeedsTheFoeComesAfterTheBigShotThatMayFellIt) {
    const std::set<std::string> afterTheShot{"Echo", "Curse"};
    for (const CharacterData* row : CharacterData::GetAllData()) {
        const SkillRows link = SkillsOf(row->Key + LinkOfNone + 3);
        if (afterTheShot.contains(link.at(1)->Note))
            continue;
        SCOPED_TRACE(row->Key);
        hero = Add(ePlayer, 10700001);
        enemy = Add(eEnemy, 601000001);
        pet = Add(eSL_Red, row->AvatarID);
        hero->EntityDatum().SetHP(1);
        pet->TryImpFireSkillSetRequest(link, 0, ProactiveAtkCmdTag::CompositeBlockLv3);
        ASSERT_TRUE(support::RunUntil([&] { return enemy->EntityDatum().LostHP() > 0; }));
        // Cuts the link off at the first loss of the enemy. Whatever the gift did must have
        // happened by now, and it shows as a cure, a buff on the hero or blocks to come.
        pet->EntityInstruction_EraseAllSkill();
        EXPECT_TRUE(hero->EntityDatum().HP() > 1 || !hero->EntityDatum().AllBuff().empty() || TakeBlocks());
    }
}

TEST_F(SkillContent, AVolleyEndsQuietlyWhenItsTargetLeaves) {
    pet->TryImpFireSkillSetRequest(SkillsOf(101101401 + LinkOfNone + 2), 0, ProactiveAtkCmdTag::AiCmd);
    // Long enough for the volley to be under way, but too short for a shot to land, as the enemy's
    // full HP at the end shows.
    support::RunSeconds(0.3f);
    enemy->DisbandEntityAvatarWidget();
    support::RunSeconds(2);
    EXPECT_EQ(enemy->EntityDatum().HP(), Health);
    EXPECT_TRUE(VfxGoInstDepot::AliveVfxGoInstDict().empty());
}

} // namespace
} // namespace DiroDA
