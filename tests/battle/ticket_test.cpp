#include "battle/field/faction_hp.h"
#include "data/rows/character_data.h"
#include "data/rows/equip_data.h"
#include "data/rows/hero_data.h"
#include "player/assistants/pet_team_scheme_op_assistant.h"
#include "support/battle_test.h"

#include <gmock/gmock.h>

namespace DiroDA {
namespace {

using namespace support;
using enum EntryDockPosTag;
using testing::ElementsAre;

std::vector<EntryDockPosTag> DocksOf(const CombatTicketPtr& ticket) {
    std::vector<EntryDockPosTag> docks;
    for (const CombatEntryInfo& entry : Require(ticket).CombatEntryInfoSet)
        docks.push_back(entry.EntryDockPos);
    return docks;
}

TEST(Ticket, TheTeamFightsWithTheHpThatItsTabShows) {
    EnterHome([](auto& player) { player.BattleProperty.Value->HpLevel = 20; });
    PetTeamSchemeOpAssistant schemes;
    schemes.SnapShotFromArchive();
    StartBattle();
    RunToStage(CombatStageTag::MonitorEndCombatCondition);
    // The battle cuts off each pet's fraction, where the tab rounds it.
    EXPECT_NEAR(schemes.GetCombatTeamScheme()->QueryTeamHpPoint(), FactionHpAssistant::LocalAllyMaxHp, 4);
}

TEST(Ticket, UpgradesActOnThePetsAndNotOnTheHero) {
    EnterHome([](auto& player) { player.BattleProperty.Value->AtkLevel = 7; });
    const CombatTicketPtr ticket = MainStageTicket();
    EXPECT_THAT(DocksOf(ticket), ElementsAre(eSL_Green, eSL_Red, eSR_Blue, eSR_Yellow, ePlayer));
    const auto attackOfRow = [](int key) {
        return testing::Contains(std::pair(EntityPropertyIdx::Atk, PlayerAtkPropertyData::RequireData(key).Value));
    };
    EXPECT_THAT(ticket->CombatEntryInfoSet.front().EntryProperty, attackOfRow(8));
    EXPECT_THAT(ticket->CombatEntryInfoSet.back().EntryProperty, attackOfRow(1));
}

TEST(Ticket, EquipmentCountsOnceOwnedAndAddsSkillsOnlyForItsTag) {
    constexpr int Emberkit = 101101401;
    constexpr int Ripple = 101102801;
    EnterHome();
    const auto all = EquipConfig::GetAllValidData();
    const EquipConfig& equipment =
        **std::ranges::find(all, CharacterData::RequireData(Emberkit).Tag.front(), &EquipConfig::LinkPetTag);
    Player().PetTeamInfoSet.Value.front().EquipInstId_Blue = equipment.Key;
    const auto bonusesAndSkills = [](int pet) {
        const CombatEntryInfo entry = CombatTicketBuilder::GenCombatEntryInfo({pet, 1}, eSR_Blue);
        size_t skills = entry.EntryAiSkill.front().SkillSet.size();
        for (const auto& [level, ids] : entry.EntryProactiveSkill)
            skills += ids.size();
        return std::pair(entry.EquipProperty.size(), skills);
    };
    const auto linkedBefore = bonusesAndSkills(Emberkit);
    const auto otherBefore = bonusesAndSkills(Ripple);
    EXPECT_EQ(linkedBefore.first, 0u);

    EquipmentData& owned = Player().PlayerEquipmentSet.Value.emplace_back();
    owned.TemplateId = equipment.Key;
    owned.Level = owned.Rank = 1;
    EXPECT_GT(bonusesAndSkills(Emberkit).second, linkedBefore.second);
    EXPECT_GT(bonusesAndSkills(Ripple).first, 0u);
    EXPECT_EQ(bonusesAndSkills(Ripple).second, otherBefore.second);
}

TEST(Ticket, MissingRecordsLeaveGapsAndMissingRowsGiveNoTicket) {
    EnterHome();
    PetTeamInfo& team = Player().PetTeamInfoSet.Value.front();
    team.PetInstId_Red = 5;
    team.EquipInstId_Green = 5;
    EXPECT_THAT(DocksOf(MainStageTicket()), ElementsAre(eSL_Green, eSR_Blue, eSR_Yellow, ePlayer));
    Player().PetTeamInfoSet.Value.clear();
    EXPECT_THAT(DocksOf(MainStageTicket()), ElementsAre(ePlayer));
    EXPECT_FALSE(CombatTicketBuilder::GenRequestTicket(DungeonSchemeTag::Pet, 1));
    EXPECT_THAT(TakeFailures(), testing::IsEmpty());

    EXPECT_FALSE(CombatTicketBuilder::GenRequestTicket(DungeonSchemeTag::Gold, 999));
    EXPECT_EQ(TakeFailures().size(), 1u);
    Player().PlayerCombatData.Value->SkinId = 5;
    EXPECT_FALSE(MainStageTicket());
    EXPECT_THAT(TakeFailures(), ElementsAre(testing::HasSubstr("[Table: Skindata ][Id: 5 ]")));
}

} // namespace
} // namespace DiroDA
