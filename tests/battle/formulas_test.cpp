/*
 * Checks the battle's arithmetic and selection rules against figures worked out by hand. The first
 * two tests use bare objects, while the Arena fixture puts entities into combat, runs effect rows
 * on them through the export calculator, and reads HP, buffs, blocks and running skills
 * afterwards. Ratios are in ten-thousandths, so 10000 means 1. Entities share docks and faction HP
 * totals, so a later arrival can replace an earlier one or change the totals.
 */
#include "battle/avatar/entity_avatar.h"
#include "battle/board/battle_service_system.h"
#include "battle/board/battle_time_actuator.h"
#include "battle/entity/components/mask_counter.h"
#include "battle/entity/entity_creator.h"
#include "battle/entity/entity_repos.h"
#include "battle/field/faction_hp.h"
#include "battle/formulas/combat_export_calculator.h"
#include "battle/hud/battle_main_ui_proxy.h"
#include "battle/skills/skill_operation_context.h"
#include "battle/targets/entry_filter_kit.h"
#include "data/rows/character_data.h"
#include "data/rows/global_info.h"
#include "data/rows/skill_data.h"
#include "engine/scene/scene.h"
#include "engine/ui/graphic.h"
#include "support/battle_test.h"
#include "system/common/system_signal_token.h"
#include "ui/views/view_aux_tool.h"

#include <gmock/gmock.h>

#include <set>

namespace DiroDA {
namespace {

using namespace support;
using enum EntityPropertyIdx;
using enum EntryDockPosTag;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::UnorderedElementsAre;

// Each flag has its own count. The first release finds nothing and must not count as -1, or the
// later adds would come up one short. High then reaches 2, so releasing both flags leaves it set.
TEST(MaskCounter, AFlagDropsWithItsLastReleaseAndASpareReleaseIsForgotten) {
    constexpr uint64_t High = uint64_t{1} << 63;
    MaskCounter64 mask;
    mask.DelMask(High);
    mask.AddMask(High | 1);
    mask.AddMask(High);
    mask.DelMask(High | 1);
    EXPECT_TRUE(mask.HasMask(High));
    EXPECT_FALSE(mask.HasMask(1));
    mask.DelMask(High);
    EXPECT_FALSE(mask.HasMask(High));
}

TEST(Properties, AreWorkedOutInSinglePrecision) {
    EntityDatumWidget datum(1, 1, Faction::Local_God);
    // The value is scaled, equipment is added and the fraction is dropped towards zero: 3 * 1.5 =
    // 4.5 gives 4, -1.5 gives -1, and 100 * 2 + 7 = 207. The 1199 depends on float arithmetic,
    // where 1000 * 1.2 comes out just under 1200.
    for (const auto& [scaler, value, equipment, expected] :
         std::initializer_list<std::array<int, 4>>{{10000, 1234, 0, 1234},
                                                   {15000, 3, 0, 4},
                                                   {5000, -3, 0, -1},
                                                   {12000, 1000, 0, 1199},
                                                   {20000, 100, 7, 207}}) {
        datum.ConferEntryProperty({{Atk, value}}, {{Atk, scaler}}, {{Atk, equipment}});
        EXPECT_EQ(datum.GetValue(Atk), expected);
    }
    // GetAtk rounds halves to even instead: 12.5 gives 12, 16.5 gives 16 and 19.5 gives 20.
    for (const auto& [atk, ratio, expected] : {std::array{10, 2500, 12}, {11, 5000, 16}, {13, 5000, 20}}) {
        datum.ConferEntryProperty({{Atk, atk}, {AtkRatio, ratio}}, {}, {});
        EXPECT_EQ(datum.GetAtk(), expected);
    }
    // A speed of 10000 doubles the base rate of 0.4, and -10000 halves it rather than bringing it
    // to 0.
    for (const auto& [speed, rate] : {std::pair(0, 0.4f), {10000, 0.8f}, {-10000, 0.2f}}) {
        datum.SetValue(Spd, speed);
        EXPECT_FLOAT_EQ(datum.GetAiAtkRatePerSecond(), rate);
    }
    // 1000 * (1 - 1.0001) is -0.1, which is reported as 0. A maximum of 0 must still give a
    // percentage, 100, and the value given for PROPERTY_INDEX_MAX is not kept.
    datum.ConferEntryProperty({{MaxHP, 1000}, {MaxHPRatio, -10001}}, {}, {{PROPERTY_INDEX_MAX, 5}});
    EXPECT_EQ(datum.GetHPMax(), 0);
    EXPECT_EQ(datum.HPPercent(), 100);
    EXPECT_EQ(datum.GetValue(PROPERTY_INDEX_MAX), 0);
    EXPECT_EQ(datum.PropertyDatumComp.GetScaler(PROPERTY_INDEX_NULL), 10000);
}

// Entities without skills, in combat but outside any stage. Every spread is exactly 1.
class Arena : public testing::Test {
protected:
    static constexpr int BuffId = 990007;

    Arena() {
        EnterHome();
        // With the upper bound one step above the lower one, 10000 is the one ratio that can be
        // drawn. The exact figures below rest on that.
        const_cast<GlobalInfo&>(GlobalInfo::RequireData(GlobalInfo::DamageLowerBoundRatioID)).Value = 10000;
        const_cast<GlobalInfo&>(GlobalInfo::RequireData(GlobalInfo::DamageUpperBoundRatioID)).Value = 10001;
        BuffData buff;
        buff.Key = BuffId;
        buff.BuffLifeTime = 3000;
        buff.TargetProperty = {ToUnderlying(DmgIncrease)};
        buff.PropertyValue = {2000};
        BuffData::TryInjectDataToDB({buff});
    }

    // Whoever stood there leaves.
    static EntityDatumWidget& Add(EntryDockPosTag dock, EntityPropertyValues properties = {}, int basalId = 0) {
        if (const EntityActuatorPtr before = EntityDockRoute::TryObtainEntryInst(dock))
            EntityActuatorWidgetInstRepo::ReqObsoleteEntryActuator(before->ID());
        CombatEntryInfo entry;
        entry.EntryAvatarId = 10700001;
        entry.EntryDockPos = dock;
        entry.EntryBasalTemplate = basalId;
        entry.EntryCamp = dock == eEnemy ? Faction::Local_Hostile : Faction::Local_Ally;
        entry.EntryProperty = {{MaxHP, 1000}, {Atk, 100}};
        // Extras go in as equipment on top of 1000 HP and 100 attack, so {Atk, -75} leaves 25.
        entry.EquipProperty = std::move(properties);
        EntityWidgetInstCreator::ReqCreateEntityWidgetInst(entry);
        EntityActuatorWidgetBasal& entity = EntityAt(dock);
        entity.DispatcherInstruction_EnterBattleField();
        RunUntil([&] { return entity.EntryReadyCombat(); });
        entity.DispatcherInstruction_BeginCombat();
        // An arrival changes the faction totals, and the cures below are measured by those.
        FactionHpAssistant::NotifyRefreshAllCombatEntryHp();
        // The reference belongs to the entity now in this dock; do not keep it past the next Add
        // to the same dock.
        return entity.EntityDatum();
    }

    static SkillEffectData Row(SkillEffectAlgorithm algorithm, int first, int second = 0, int fourth = 0) {
        SkillEffectData row;
        row.EffectEnum = ToUnderlying(algorithm);
        row.Param_1 = first;
        row.Param_2 = second;
        row.Param_4 = fourth;
        return row;
    }

    static CombatExport Export(const EntityDatumWidget& caster, const EntityDatumWidget& target,
                               const std::vector<SkillEffectData>& rows) {
        const SkillDataG skill;
        std::vector<const SkillEffectData*> effects;
        for (const SkillEffectData& row : rows)
            effects.push_back(&row);
        return EntityCombatExportCalculator::CalculateSkillExport(caster.ID(), target.ID(), &skill, effects, 0,
                                                                  ProactiveAtkCmdTag::AiCmd, 1);
    }

    // The pet in eSL_Red is the requester, so it has to be on the field. Docks come back in the
    // order of the match set, which makes sorting testable.
    static std::vector<EntryDockPosTag> Filter(int algorithm, const std::vector<int>& arguments = {}) {
        const Borrowed<EntryFilterOpParcel> parcel;
        parcel->Requester = EntityAt(eSL_Red).EntityAvatarInst;
        parcel->AlgorithmTag = algorithm;
        parcel->ConferAlgorithmArg(arguments);
        EntryFilterKit::ReqImpFilterEntry(*parcel);
        std::vector<EntryDockPosTag> docks;
        for (const int id : parcel->MatchEntrySet)
            docks.push_back(EntityDatumWidgetInstRepo::QueryEntityDatumInstInAll(id)->QueryEntryDockPos());
        return docks;
    }
};

using enum SkillEffectAlgorithm;

// The target's decrease divides: 100 * 1.5 / 1.25 = 120. A critical hit takes its factor from the
// target, so the result is 150 and the caster's 90000 is ignored. Reflected damage comes from the
// target's attack: 5 * 0.5 = 2.5 rounds to the even 2, and with 7 attack two hits return 4 each. A
// decrease of -10000 makes the divisor 0, and the result stops at the largest int.
TEST_F(Arena, DamageComesToExactFigures) {
    struct Case {
        const char* name;
        EntityPropertyValues caster;
        EntityPropertyValues target;
        SkillEffectData row;
        int dealt;
        int returned = 0;
    };
    // Attack is 100 and HP 1000 on either side; the cases add to that.
    const Case cases[] = {
        {"plain", {}, {}, Row(Damage, 10000), 100},
        {"halves go to even", {{Atk, -75}}, {}, Row(Damage, 5000), 12},
        {"increase and decrease", {{DmgIncrease, 5000}}, {{DmgDecrease, 2500}}, Row(Damage, 10000), 120},
        {"the target's critical factor",
         {{Crit, 10000}, {CritDmg, 90000}},
         {{CritDmg, 15000}},
         Row(Damage, 10000),
         150},
        {"no critical factor", {{Crit, 10000}}, {}, Row(Damage, 10000, 0, 100), 10},
        {"team share and flat extra, twice", {{DoubleHit, 10000}, {Crit, 10000}}, {}, Row(Damage, 10000, 50), 310},
        {"reflects 2.5", {}, {{Atk, -95}, {Reflect, 5000}}, Row(Damage, 10000), 100, 2},
        {"reflects 3.5 twice", {{DoubleHit, 10000}}, {{Atk, -93}, {Reflect, 5000}}, Row(Damage, 10000), 200, 8},
        {"divides by zero", {}, {{DmgDecrease, -10000}}, Row(Damage, 10000, 1), std::numeric_limits<int>::max()},
    };
    for (const Case& test : cases) {
        SCOPED_TRACE(test.name);
        EntityDatumWidget& pet = Add(eSL_Red, test.caster);
        EntityDatumWidget& enemy = Add(eEnemy, test.target);
        Export(pet, enemy, {test.row});
        EXPECT_EQ(enemy.LostHP(), test.dealt);
        EXPECT_EQ(pet.LostHP(), test.returned);
        EXPECT_EQ(enemy.EntityIsDeadSignal(), test.dealt >= 1000);
    }
}

TEST_F(Arena, HitsAndCuresAimedAtAPetLandOnTheHeroAndLaterRowsFollow) {
    EntityDatumWidget& pet = Add(eSL_Red, {{MaxHPRatio, 2500}});
    EntityDatumWidget& hero = Add(ePlayer);
    EntityDatumWidget& enemy = Add(eEnemy);
    EXPECT_EQ(pet.HP(), 1250);
    EXPECT_EQ(FactionHpAssistant::LocalAllyMaxHp, 2250);

    // The first buff reaches the pet itself. The damage row sends 15 * 100 = 1500 to the hero, and
    // the last row follows it there with two buffs, hence 2000 and 4000. The illegal row is
    // reported and skipped. The hero stands at -500 without dying, while the team still has 1250 -
    // 500 = 750.
    Export(enemy, pet,
           {Row(Buff, BuffId), Row(SkillEffectAlgorithm{-1}, 0), Row(Damage, 150000), Row(Buff, BuffId, BuffId)});
    EXPECT_EQ(TookFailure("[SkillEft Algorithm Tag Is Illegal]"), 1);
    EXPECT_EQ(hero.HP(), -500);
    EXPECT_FALSE(hero.EntityIsDeadSignal());
    EXPECT_EQ(FactionHpAssistant::LocalAllyCurrentHp, 750);
    EXPECT_EQ(pet.GetValue(DmgIncrease), 2000);
    EXPECT_EQ(hero.GetValue(DmgIncrease), 4000);

    // Cures are measured by the team's maximum, 2250 * 0.2 = 450. The next one, worth 2250, stops
    // at the hero's own 1000.
    EXPECT_EQ(Export(pet, pet, {Row(Cure, 2000)}).CureVal, 450);
    EXPECT_EQ(hero.HP(), -50);
    Export(pet, pet, {Row(Cure, 10000)});
    EXPECT_EQ(hero.HP(), 1000);

    SystemSignalToken::BattleSettleIsOnAir = true;
    Export(enemy, hero, {Row(Damage, 10000)});
    EXPECT_EQ(hero.HP(), 1000);
}

TEST_F(Arena, EachBuffRunsOnItsOwnTimerAndDisposalEndsTheRest) {
    EntityDatumWidget& pet = Add(eSL_Red);
    pet.ReqExportBuffToEntry(&pet, {0, BuffId + 1, BuffId});
    EXPECT_EQ(TookFailure("[Create Buff Exception]"), 2);
    RunSeconds(2);
    // The first buff ends at 3 s and this one at 5 s: at 2.9 s both count, at 3.1 s only the
    // second. Merged or restarted timers would fail here.
    pet.ReqExportBuffToEntry(&pet, {BuffId});
    RunSeconds(0.9f);
    EXPECT_EQ(pet.GetValue(DmgIncrease), 4000);
    RunSeconds(0.2f);
    EXPECT_EQ(pet.GetValue(DmgIncrease), 2000);
    pet.Dispose();
    pet.Dispose();
    EXPECT_EQ(pet.GetValue(DmgIncrease), 0);
}

TEST_F(Arena, ABuffRowWithATagReachesOnlyCharactersThatHaveIt) {
    CharacterData character;
    character.Key = 990008;
    character.Tag = {3, 7};
    CharacterData::TryInjectDataToDB({character});
    EntityDatumWidget& pet = Add(eSL_Red, {}, character.Key);
    EntityDatumWidget& hero = Add(ePlayer);
    SkillEffectData row = Row(Buff, BuffId, BuffId + 1);
    for (const int tag : {7, 8}) {
        // The pet has tag 7 but not 8, and the hero was added without a character id, so one of
        // the four exports delivers the buff.
        row.Param_6 = tag;
        Export(pet, pet, {row});
        Export(pet, hero, {row});
    }
    EXPECT_EQ(pet.AllBuff().size(), 1u);
    EXPECT_TRUE(hero.AllBuff().empty());
    EXPECT_EQ(TookFailure("[BuffId Is Illegal]"), 4);
}

TEST_F(Arena, BlockRowsMakeBlocksOfAFixedOrADrawnColour) {
    UiViewAuxTool::OpenNormalUIView_BattleFieldMainUi();
    EntityDatumWidget& pet = Add(eSL_Green);
    const auto docksAfter = [&pet](int count, EntryDockPosTag dock, bool notTheCasters, int times) {
        SkillEffectData row = Row(GenBlock, count, ToUnderlying(dock));
        row.Param_3 = notTheCasters;
        std::multiset<EntryDockPosTag> docks;
        for (int i = 0; i < times; ++i) {
            BattleServiceSystem::Init();
            Export(pet, pet, {row});
            RunSeconds(3);
            for (const SandTableBlockPtr& block : BattleServiceSystem::Blocks())
                docks.insert(block->OwnerPosTag);
            BattleServiceSystem::Clear();
        }
        return docks;
    };
    EXPECT_THAT(docksAfter(2, eSR_Blue, true, 1), ElementsAre(eSR_Blue, eSR_Blue));
    // No dock is named, so the colour is drawn. With 42 even, independent draws from three
    // colours, one would be absent about once in eight million runs.
    const auto others = docksAfter(14, eBlank, true, 3);
    EXPECT_EQ(others.size(), 42u);
    EXPECT_THAT(std::set(others.begin(), others.end()), ElementsAre(eSL_Red, eSR_Blue, eSR_Yellow));
    // Without the exclusion the caster's own green joins the draw.
    const auto all = docksAfter(14, eBlank, false, 3);
    EXPECT_THAT(std::set(all.begin(), all.end()), ElementsAre(eSL_Red, eSL_Green, eSR_Blue, eSR_Yellow));
}

TEST_F(Arena, ACommandRowFiresTheCastersSkillsOfLevelsOneToThreeOnly) {
    using enum ProactiveAtkCmdTag;
    SkillDataG skill = *SkillDataG::GetAllData().front();
    skill.Key = 9;
    skill.CoolDown = 0;
    skill.TargetFilter = 6;
    SkillDataG::TryInjectDataToDB({skill});
    EntityDatumWidget& pet = Add(eSL_Red);
    EntityDatumWidget& enemy = Add(eEnemy);
    pet.ConferEntryEquipSkill({}, {{SoloBlock, {9}}, {CompositeBlockLv2, {9}}, {PlayerCombat, {9}}});

    // Skills hang on SoloBlock, CompositeBlockLv2 and PlayerCombat. The values 0 and 4 must start
    // nothing and 1 finds no skill equipped, so only value 2 leaves one running.
    Export(pet, enemy, {Row(CastCmd, 0), Row(CastCmd, 1), Row(CastCmd, 2), Row(CastCmd, 4)});
    const auto running = EntityAt(eSL_Red).SkillWidget.OnImpSkillInstDict.Values();
    ASSERT_EQ(running.size(), 1u);
    EXPECT_EQ(running[0]->AtkCmdTag, CompositeBlockLv2);
    EXPECT_THAT(running[0]->SkillTgtEntryIdQueue, ElementsAre(enemy.ID()));
}

TEST_F(Arena, TheWarningShowsFromThirtyPercentDownAndWhileTimeIsLow) {
    UiViewAuxTool::OpenNormalUIView_BattleFieldMainUi();
    BattleMainUiProxy::NotifyEnterAnim(0.1f);
    EntityDatumWidget& hero = Add(ePlayer);
    // HP counts in whole percent: 309 of 1000 is 30.9, cut to 30, and warns, while 310 is 31. The
    // last case leaves the warning on for the pulse check below.
    for (const auto& [hp, seconds, warns] :
         {std::tuple(310, 16.0f, false), {309, 16.0f, true}, {1000, 16.0f, false}, {1000, 15.0f, true}}) {
        BattleTimeActuator::SetTime(seconds);
        hero.SetHP(hp);
        EXPECT_EQ(bool(engine::Scene::FindActive("OCX_LowBlood_Warning")), warns) << hp << " HP, " << seconds << " s";
    }
    // Half-way through its pulse it is brightest, and a hit does not start it over.
    RunSeconds(0.5f);
    hero.SetHP(990);
    EXPECT_GT(engine::Scene::FindActive("OCX_LowBlood_Warning")->GetComponent<engine::Image>()->color.a, 0.6f);
}

TEST_F(Arena, OnlyTheEnemyFlinchesAndOnlyAtHeavyHits) {
    using enum ProactiveAtkCmdTag;
    using enum CombatExportTag;
    Add(eSL_Red);
    Add(eEnemy);
    const std::tuple<EntryDockPosTag, CombatExportTag, ProactiveAtkCmdTag, const char*> cases[] = {
        {eEnemy, Combo, CompositeBlockLv1, "Idle"},
        {eEnemy, Critical, AiCmd, "OnHit"},
        {eEnemy, Normal, CompositeBlockLv2, "OnHit"},
        {eSL_Red, Critical, CompositeBlockLv3, "Idle"},
    };
    // For the enemy, a critical hit or a level 2 block is enough alone, but a combo at level 1 is
    // not. The pet keeps still even for a critical hit at level 3.
    for (const auto& [dock, tag, level, animation] : cases) {
        EntityActuatorWidgetBasal& entity = EntityAt(dock);
        entity.AvatarPlayIdleAnimation();
        entity.ReqRespondSelfReceiveExportSignal(1, 1, CombatExportType::Damage, tag, level);
        EXPECT_EQ(entity.EntityAvatar().AvatarGoInstProxy->AvatarSkeletalSa()->CurrentAnimation(), animation);
    }
}

TEST_F(Arena, TargetFiltersFollowTheirArgumentRules) {
    Add(eSL_Red, {{Atk, 1}});
    Add(ePlayer, {{Atk, 2}});
    EXPECT_THAT(Filter(6), IsEmpty());
    // Two candidates are sorted too, whatever the draw.
    for (int frame = 0; frame < 12; ++frame, RunFrames()) {
        // The pet has 101 attack and the hero 102, so filter 10 takes the lowest and 11 the
        // highest.
        EXPECT_THAT(Filter(10, {ToUnderlying(Atk), 1}), ElementsAre(eSL_Red));
        EXPECT_THAT(Filter(11, {ToUnderlying(Atk), 1}), ElementsAre(ePlayer));
    }

    Add(eSL_Green);
    Add(eSR_Blue).MarkEntryDeadSignal();
    Add(eSR_Yellow, {{Atk, 9}}).AddMask(EntityMask::ENABLE_EMIT_SNEER);
    Add(eEnemy);
    const std::tuple<int, std::vector<int>, std::vector<EntryDockPosTag>> cases[] = {
        {0, {}, {eEnemy}},
        {65537, {}, {eEnemy}},
        {1, {}, {eSL_Green, eSL_Red, eSR_Yellow, ePlayer}},
        {2, {3}, {eSR_Yellow}},
        {3, {}, {eSL_Green, eSL_Red}},
        {4, {}, {eSR_Yellow}},
        {5, {}, {ePlayer}},
        {7, {}, {eSL_Red}},
        {8, {}, {eSL_Green, eSR_Yellow, ePlayer}},
        {9, {}, {eSR_Blue}},
        {10, {4, 3}, {eSR_Yellow, eSL_Green, eSL_Red}},
        {10, {15, 2}, {}},
        {11, {4}, {}},
        {20, {}, {eSR_Yellow}},
        {90, {6, 6, 12, 262, 3}, {ePlayer, ePlayer, eSR_Blue}},
    };
    for (const auto& [algorithm, arguments, expected] : cases)
        EXPECT_EQ(Filter(algorithm, arguments), expected) << algorithm;
    // eSR_Yellow carries ENABLE_EMIT_SNEER and above was the whole answer of filter 2. A second
    // argument of 0 lifts that, and three entries come back.
    EXPECT_EQ(Filter(2, {3, 0}).size(), 3u);
    EXPECT_THAT(Filter(91, {9}), UnorderedElementsAre(eSL_Red, eSL_Green, eSR_Blue, eSR_Yellow));
    // Two draws in the same frame must agree.
    EXPECT_EQ(Filter(91, {3}), Filter(91, {3}));
}

TEST_F(Arena, UnusableSkillsAreLeftOutAndCoolDownsRunOnlyInCombat) {
    SkillDataG skill = *SkillDataG::GetAllData().front();
    skill.Key = 9;
    skill.CoolDown = 2000;
    SkillDataG::TryInjectDataToDB({skill});
    EntityDatumWidget datum(4, 5, Faction::Local_Ally);
    // The second 9 is a duplicate and 8 has no row, so one usable skill remains. Skill id 0 is
    // illegal, which leaves the level 1 block without a skill and causes the fourth message.
    datum.ConferEntryEquipSkill({{3, {9, 9, 8}}}, {{ProactiveAtkCmdTag::CompositeBlockLv1, {0}}});
    const std::string who = "[Id: 4 ][EntityBasalId: 5 ][Camp: Local_Ally ][Name: NoName ][Level: 1 ]";
    EXPECT_THAT(TakeFailures(),
                ElementsAre(testing::StartsWith("[Equip Ai Skill Error][Skill Data Duplicate]"),
                            "[Equip Ai Skill Error][Skill NOT Existed]" + who + "[Priority: 3 ][SkillId: 8 ]",
                            testing::StartsWith("[Equip Proactive Skill Error][Skill Id Is Illegal]"),
                            testing::EndsWith("NOT Equip Skill]" + who + "[AtkCmdTag: CompositeBlockLv1 ]")));

    EntitySkillImpConditionComp& conditions = datum.SkillImpConditionComp;
    const auto readyAfter = [&](float seconds, bool isOwnAttack) {
        datum.EntityTickPerFrame(seconds);
        SkillConditionOpParcel ready;
        conditions.ReqImpSkillCondition(datum.EquipSkillDatumComp.AllAiSkillSet, ready, isOwnAttack);
        return ready.OpSet.size();
    };
    conditions.ReMarkSkillCd();
    conditions.ResetAiAtkCd();
    EXPECT_EQ(readyAfter(10, false), 0u);
    conditions.ImpCdTag = true;
    // Ten seconds with ImpCdTag unset did not move the cooldown. Now the 2 s run out at 1.9 + 0.2
    // = 2.1 s. Own attacks also wait for the attack rate of 0.4 per second, or 2.5 s: 2.35 s is
    // too early, 2.65 s is enough.
    EXPECT_EQ(readyAfter(1.9f, false), 0u);
    EXPECT_EQ(readyAfter(0.2f, false), 1u);
    EXPECT_EQ(readyAfter(0.25f, true), 0u);
    EXPECT_EQ(readyAfter(0.3f, true), 1u);
}

} // namespace
} // namespace DiroDA
