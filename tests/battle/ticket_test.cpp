/*
 * Checks how the player's saved records turn into a battle ticket: which docks are filled, which
 * attributes and skills the entries carry, and when there is no ticket at all. Each test changes
 * the records through EnterHome or Player() and then builds a ticket or starts the battle, so a
 * change counts only for what is built after it.
 */
#include "battle/field/faction_hp.h"
#include "data/rows/character_data.h"
#include "data/rows/equip_data.h"
#include "data/rows/hero_data.h"
#include "player/assistants/pet_team_scheme_op_assistant.h"
#include "support/battle_test.h"
#include "ui/text/text_service.h"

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
    EnterHome([](auto& player) {
        player.BattleProperty.Value->HpLevel = 20;
        player.OwnPets.Value.front().Level = 9;
        EquipmentData& cap = player.PlayerEquipmentSet.Value.emplace_back();
        // The team's slot and the owned record are given the same id, which is how the level and
        // rank below come to count for the pet that wears the cap.
        cap.TemplateId = player.PetTeamInfoSet.Value.front().EquipInstId_Red = 401000002;
        cap.Level = 7;
        cap.Rank = 1;
    });
    PetTeamSchemeOpAssistant schemes;
    // The scheme is a snapshot of the archive, so it must be taken after the records above are in
    // place.
    schemes.SnapShotFromArchive();
    StartBattle();
    // The figure to compare with comes from the running battle. Cutting off costs each of the four
    // pets less than 1 HP, hence the tolerance of 4.
    RunToStage(CombatStageTag::MonitorEndCombatCondition);
    // The battle cuts off each pet's fraction, where the tab rounds it.
    EXPECT_NEAR(schemes.GetCombatTeamScheme()->QueryTeamHpPoint(), FactionHpAssistant::LocalAllyMaxHp, 4);
}

TEST(Ticket, UpgradesActOnThePetsAndNotOnTheHero) {
    PlayerBattlePropertyData bought;
    bought.AtkLevel = 7;
    bought.SpdLevel = 4;
    bought.CritLevel = 5;
    bought.DmgIncreaseLevel = 6;
    EnterHome([&](auto& player) { *player.BattleProperty.Value = bought; });
    const CombatTicketPtr ticket = MainStageTicket();
    // The pets come first and the hero last; front() and back() below depend on it.
    EXPECT_THAT(DocksOf(ticket), ElementsAre(eSL_Green, eSL_Red, eSR_Blue, eSR_Yellow, ePlayer));
    // Rows are looked up at the level plus one, so an AtkLevel of 7 reads row 8 and a level of 0
    // reads row 1. A superset is enough, because entries hold other properties too.
    const auto hasValuesOf = [](const PlayerBattlePropertyData& levels) {
        using enum EntityPropertyIdx;
        return testing::IsSupersetOf(EntityPropertyValues{
            {Atk, PlayerAtkPropertyData::RequireData(levels.AtkLevel + 1).Value},
            {Spd, PlayerSpdPropertyData::RequireData(levels.SpdLevel + 1).Value},
            {Crit, PlayerCritPropertyData::RequireData(levels.CritLevel + 1).Value},
            {DmgIncrease, PlayerDmgIncreasePropertyData::RequireData(levels.DmgIncreaseLevel + 1).Value}});
    };
    EXPECT_THAT(ticket->CombatEntryInfoSet.front().EntryProperty, hasValuesOf(bought));
    EXPECT_THAT(ticket->CombatEntryInfoSet.back().EntryProperty, hasValuesOf({}));
}

TEST(Ticket, EquipmentCountsOnceOwnedAndAddsSkillsOnlyForItsTag) {
    constexpr int Emberkit = 101101401;
    constexpr int Ripple = 101102801;
    EnterHome();
    const auto all = EquipConfig::GetAllValidData();
    const EquipConfig& equipment =
        **std::ranges::find(all, CharacterData::RequireData(Emberkit).Tag.front(), &EquipConfig::LinkPetTag);
    // The piece is worn but not yet owned, so at first it must add nothing.
    Player().PetTeamInfoSet.Value.front().EquipInstId_Blue = equipment.Key;
    // Builds the entry for the blue dock, whose slot holds the piece, and counts its bonuses and
    // the skills of its biggest link, which must be the last in the list.
    const auto bonusesAndSkills = [](int pet) {
        const CombatEntryInfo entry = CombatTicketBuilder::GenCombatEntryInfo({pet, 1}, eSR_Blue);
        const auto& [link, skillsOfLink] = entry.EntryProactiveSkill.back();
        EXPECT_EQ(link, ProactiveAtkCmdTag::CompositeBlockLv3);
        return std::pair(entry.EquipProperty.size(), skillsOfLink.size());
    };
    const auto linkedBefore = bonusesAndSkills(Emberkit);
    const auto otherBefore = bonusesAndSkills(Ripple);
    EXPECT_EQ(linkedBefore.first, 0u);

    EquipmentData& owned = Player().PlayerEquipmentSet.Value.emplace_back();
    owned.TemplateId = equipment.Key;
    owned.Level = owned.Rank = 1;
    EXPECT_GT(bonusesAndSkills(Emberkit).second, linkedBefore.second);
    EXPECT_GT(bonusesAndSkills(Ripple).first, 0u);
    // The piece is linked to the other pet's tag, so here it gives its bonuses but no further
    // skill.
    EXPECT_EQ(bonusesAndSkills(Ripple).second, otherBefore.second);

    const auto text = UiTokenTextSvr::ImpTryGetTokenText;
    for (const EquipConfig* piece : all)
        if (piece->LinkPetTag != 0)
            EXPECT_THAT(text(piece->EquipDetails),
                        testing::HasSubstr(text(CharacterData::GetTagStringKey(piece->LinkPetTag))));
}

TEST(Ticket, MissingRecordsLeaveGapsAndMissingRowsGiveNoTicket) {
    EnterHome();
    PetTeamInfo& team = Player().PetTeamInfoSet.Value.front();
    // No record has the id 5. The missing pet leaves its dock out, while the missing equipment
    // leaves its pet in the team.
    team.PetInstId_Red = 5;
    team.EquipInstId_Green = 5;
    EXPECT_THAT(DocksOf(MainStageTicket()), ElementsAre(eSL_Green, eSR_Blue, eSR_Yellow, ePlayer));
    // The reference taken above points into this list and must not be used from here on.
    Player().PetTeamInfoSet.Value.clear();
    EXPECT_THAT(DocksOf(MainStageTicket()), ElementsAre(ePlayer));
    EXPECT_FALSE(CombatTicketBuilder::GenRequestTicket(DungeonSchemeTag::Pet, 1));
    EXPECT_THAT(TakeFailures(), testing::IsEmpty());

    // A missing table row is reported as a failure, unlike the missing team above, which gives no
    // ticket without a report.
    EXPECT_FALSE(CombatTicketBuilder::GenRequestTicket(DungeonSchemeTag::Gold, 999));
    EXPECT_EQ(TakeFailures().size(), 1u);
    Player().PlayerCombatData.Value->SkinId = 5;
    EXPECT_FALSE(MainStageTicket());
    EXPECT_THAT(TakeFailures(), ElementsAre(testing::HasSubstr("[Table: Skindata ][Id: 5 ]")));
}

} // namespace
} // namespace DiroDA
