/*
 * Turns the player's saved progress, team and equipment into a ticket. GenRequestTicket chooses
 * the stage and then walks the ally docks; each occupied one becomes an entry through
 * GenCombatEntryInfo, which fills in the hero or a pet from the tables. A missing row travels as
 * an exception: Needed throws it and GenRequestTicket catches it, so its caller gets a finished
 * ticket or null. Team, pets and equipment are read from the archive anew for each use.
 */
#include "battle/flow/combat_ticket_builder.h"

#include "battle/entity/entity_const.h"
#include "data/rows/character_data.h"
#include "data/rows/equip_data.h"
#include "data/rows/hero_data.h"
#include "data/rows/skill_data.h"
#include "data/rows/stage_data.h"
#include "player/assistants/pet_team_scheme_op_assistant.h"
#include "player/assistants/player_equip_op_assistant.h"
#include "player/assistants/player_pet_data_op_assistant.h"
#include "player/data/local_player_property_data_widget.h"
#include "ui/text/text_service.h"

namespace DiroDA {
namespace {

using enum EntityPropertyIdx;
using enum ProactiveAtkCmdTag;

// The key of an entry's own attack in EntryAiSkill. AddEquipment adds to the same list, so the
// attacks from equipment share this priority.
constexpr int OwnAttackPriority = 1;

// Turns a missing row into an exception that names the table and the id. The id serves the message
// only: FillPet passes the template's id, although it looks the row up by template and level.
template <class RowT>
const RowT& Needed(const RowT* row, int id) {
    if (!row)
        throw std::runtime_error(Format("[Table: {0} ][Id: {1} ]", TypeName<RowT>(), id));
    return *row;
}

template <class RowT>
const RowT& Row(int id) {
    return Needed(RowT::GetData(id), id);
}

std::vector<int> SkillsOf(int groupId) {
    return Row<SkillGroupData>(groupId).GetGroupedId();
}

// The invalid id means that there is nothing to add. Without the check SkillsOf would look for a
// row under it.
void AppendSkills(std::vector<int>& skills, int groupId) {
    if (groupId != SkillGroupData::InvalidSkillGroupId)
        std::ranges::copy(SkillsOf(groupId), std::back_inserter(skills));
}

// Levels count from 0 and rows from 1, hence the + 1: an upgrade at level 0 reads row 1, and one
// at level 4 reads row 5. A level whose row is missing throws.
EntityPropertyValues AttributesAt(const PlayerBattlePropertyData& levels) {
    return {{MaxHP, Row<PlayerHpPropertyData>(levels.HpLevel + 1).Value},
            {HPRegen, Row<PlayerHpRegenPropertyData>(levels.HpRegenLevel + 1).Value},
            {Atk, Row<PlayerAtkPropertyData>(levels.AtkLevel + 1).Value},
            {Crit, Row<PlayerCritPropertyData>(levels.CritLevel + 1).Value},
            {CritDmg, Row<PlayerCritDmgPropertyData>(levels.CritDmgLevel + 1).Value},
            {DmgIncrease, Row<PlayerDmgIncreasePropertyData>(levels.DmgIncreaseLevel + 1).Value},
            {DmgDecrease, Row<PlayerDmgDecreasePropertyData>(levels.DmgDecreaseLevel + 1).Value},
            {Spd, Row<PlayerSpdPropertyData>(levels.SpdLevel + 1).Value},
            {BlockSpd, Row<PlayerBlockSpdPropertyData>(levels.BlockSpdLevel + 1).Value}};
}

// Null for a player without any scheme.
PetTeamSchemeOpAssistant::SchemePtr CombatTeam() {
    PetTeamSchemeOpAssistant schemes;
    schemes.SnapShotFromArchive();
    return schemes.GetCombatTeamScheme();
}

void FillHero(CombatEntryInfo& info) {
    const Skindata& skin = Row<Skindata>(info.EntryBasalTemplate);
    info.EntryAvatarId = skin.AvatarId;
    info.EntryProperty = AttributesAt({});
    info.EntryAiSkill = {{OwnAttackPriority, SkillsOf(skin.SkillGroup)}};
}

// Must run after EntryAiSkill is filled, since calling front() on an empty list is undefined, and
// after EntryProactiveSkill, whose lists it extends. Equipment that is unknown or not acquired
// adds nothing and logs nothing, but a missing table row for acquired equipment throws.
void AddEquipment(CombatEntryInfo& info, const CharacterData& pet) {
    const auto team = CombatTeam();
    const int equipId = team ? team->QueryEquipInstId(info.EntryDockPos) : 0;
    if (equipId == 0)
        return;
    PlayerEquipOpAssistant owned;
    owned.SnapShotFromArchive();
    const auto equipment = owned.Get(equipId);
    if (!equipment || !equipment->IsAcquired)
        return;

    const EquipPropertyData& level = Needed(equipment->PropertyConfig(), equipId);
    for (const auto& [type, value] :
         {std::pair(level.StrengthType1, level.StrengthValue1), std::pair(level.StrengthType2, level.StrengthValue2)}) {
        // Type 0 marks an unused slot. The values are kept in EquipProperty, apart from
        // EntryProperty and its scalers.
        if (type != 0)
            info.EquipProperty.emplace_back(static_cast<EntityPropertyIdx>(type), value);
    }

    // The attributes above count for whichever pet wears the equipment; the skills below are added
    // only if LinkPetTag is among the pet's tags.
    const EquipConfig& config = Needed(equipment->Config(), equipId);
    if (std::ranges::find(pet.Tag, config.LinkPetTag) == pet.Tag.end())
        return;
    AppendSkills(info.EntryAiSkill.front().SkillSet, config.NormalAttackSkillGroup);
    // Indexed by the command's number, so the commands in EntryProactiveSkill must lie between 0
    // and 3. A command numbered 2, for example, has the skills of ComboSkillGroup2 added to its
    // own.
    const int comboGroups[] = {0, config.ComboSkillGroup1, config.ComboSkillGroup2, config.ComboSkillGroup3};
    for (auto& [command, skills] : info.EntryProactiveSkill)
        AppendSkills(skills, comboGroups[ToUnderlying(command)]);
}

// A pet's strength has two sources: the player's upgrades give the values in EntryProperty, and
// the pet's template and level give EntryPropertyScaler. The equipment comes last because it
// extends the skill lists made here.
void FillPet(CombatEntryInfo& info, int level) {
    using Numbers = CharacterNumericTemplateData;
    const CharacterData& pet = Row<CharacterData>(info.EntryBasalTemplate);
    const Numbers& numbers = Needed(Numbers::GetData2(pet.PropertyTemplate, level), pet.PropertyTemplate);
    info.EntryAvatarId = pet.AvatarID;
    info.EntryName = UiTokenTextSvr::TryGenText({pet.CharacterName});
    info.EntryProperty = AttributesAt(*LocalPlayerPropertyDataWidget::RequireProperty().BattleProperty.Value);
    info.EntryPropertyScaler = {{MaxHP, numbers.Hp},
                                {Atk, numbers.Atk},
                                {Spd, numbers.Spd},
                                {Crit, Numbers::DefaultScaler},
                                {CritDmg, Numbers::DefaultScaler},
                                {Gauge, numbers.Gauge}};
    info.EntryProactiveSkill = {{SoloBlock, SkillsOf(numbers.NormalSkill)},
                                {CompositeBlockLv1, SkillsOf(numbers.SkillLV1)},
                                {CompositeBlockLv2, SkillsOf(numbers.SkillLV2)},
                                {CompositeBlockLv3, SkillsOf(numbers.SkillLV3)}};
    info.EntryAiSkill = {{OwnAttackPriority, SkillsOf(numbers.AttackSkill)}};
    AddEquipment(info, pet);
}

// A gold stage is looked up here, so a level without a row throws. The main line takes its flags
// from the saved progress unchecked; the dispatcher goes home if it then has no stage data.
CombatRequestTicket ChooseStage(DungeonSchemeTag scheme, int stageLevel) {
    if (scheme == DungeonSchemeTag::Gold) {
        const StageData& stage = Needed(StageData::GetGoldStage(stageLevel), stageLevel);
        return {scheme, stage.StageMainFlag, stage.StageSubFlag, stage.StageRank};
    }
    const CombatStageData& next = *LocalPlayerPropertyDataWidget::RequireProperty().NextPushStage.Value;
    return {scheme, next.StageMainTag, next.StageSubTag, next.StageDifficultyTag};
}

void AddTeam(CombatRequestTicket& ticket) {
    const PlayerCombatSkinData hero = *LocalPlayerPropertyDataWidget::RequireProperty().PlayerCombatData.Value;
    const auto team = CombatTeam();
    PlayerPetDataOpAssistant pets;
    pets.SnapShotFromArchive();
    // The order of the docks becomes the order of the entries. Each entry starts out as the hero,
    // and on any other dock both its fields are overwritten with the pet's.
    for (const EntryDockPosTag dock : EntityConstValue::LocalAllyDockSet) {
        CombatTicketBuilder::EntryInfo entry{hero.SkinId, hero.Level};
        if (dock != EntryDockPosTag::ePlayer) {
            std::tie(std::ignore, entry.Id, std::ignore, entry.Level) =
                pets.TryGetPetDataTuple(team ? team->QueryPetInstId(dock) : 0);
        }
        // An id of 0 stands for an empty dock, which gets no entry. Without a team every pet dock
        // asks for pet 0.
        if (entry.Id != 0)
            ticket.CombatEntryInfoSet.push_back(CombatTicketBuilder::GenCombatEntryInfo(entry, dock));
    }
}

} // namespace

// A scheme without battles gives null with no log line. The try block spans the stage and the
// whole team, so a ticket that is only partly filled is dropped, not returned.
CombatTicketPtr CombatTicketBuilder::GenRequestTicket(DungeonSchemeTag scheme, int stageLevel) {
    if (scheme != DungeonSchemeTag::MAX && scheme != DungeonSchemeTag::Gold)
        return nullptr;
    try {
        const auto ticket = std::make_shared<CombatRequestTicket>(ChooseStage(scheme, stageLevel));
        AddTeam(*ticket);
        return ticket;
    } catch (const std::exception& failure) {
        Log::Error("[Gen Combat Request Ticket Fail][Data NOT Existed]{0}", failure.what());
        return nullptr;
    }
}

CombatEntryInfo CombatTicketBuilder::GenCombatEntryInfo(EntryInfo entry, EntryDockPosTag dock) {
    CombatEntryInfo info;
    info.EntryDockPos = dock;
    info.EntryBasalTemplate = entry.Id;
    if (dock == EntryDockPosTag::ePlayer)
        FillHero(info);
    else
        FillPet(info, entry.Level);
    return info;
}

} // namespace DiroDA
