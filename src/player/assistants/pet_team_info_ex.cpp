/*
 * Reads and edits one team scheme by dock instead of by named field. Queries and edits of ids
 * check the dock first, then reach the field through one table of member pointers, so pets and
 * equipment follow the same path. The equipment details and the HP total go beyond the scheme and
 * read fresh snapshots of the player's data.
 */
#include "player/assistants/pet_team_info_ex.h"

#include "data/rows/equip_data.h"
#include "data/rows/hero_data.h"
#include "player/assistants/player_equip_op_assistant.h"
#include "player/assistants/player_pet_data_op_assistant.h"

namespace DiroDA {
namespace {

struct DockFields {
    int PetTeamInfo::* pet;
    int PetTeamInfo::* equipment;
};

// Call it only with a verified dock, as `at` throws for others. The rows must keep the order of
// `PetDocks`, whose enum values must be consecutive: the third dock gives offset 2 and so the blue
// pair.
const DockFields& FieldsOf(EntryDockPosTag dockPos) {
    static constexpr std::array<DockFields, PetTeamInfoEx::PetDocks.size()> Fields{{
        {&PetTeamInfo::PetInstId_Red, &PetTeamInfo::EquipInstId_Red},
        {&PetTeamInfo::PetInstId_Green, &PetTeamInfo::EquipInstId_Green},
        {&PetTeamInfo::PetInstId_Blue, &PetTeamInfo::EquipInstId_Blue},
        {&PetTeamInfo::PetInstId_Yellow, &PetTeamInfo::EquipInstId_Yellow},
    }};
    return Fields.at(ToUnderlying(dockPos) - ToUnderlying(PetTeamInfoEx::PetDocks.front()));
}

} // namespace

int PetTeamInfoEx::QueryPetInstId(EntryDockPosTag dockPos) const {
    return VerifyDockPos(dockPos) ? this->*FieldsOf(dockPos).pet : 0;
}

void PetTeamInfoEx::SetPetInstId(EntryDockPosTag dockPos, int petInstId) {
    if (petInstId > 0 && VerifyDockPos(dockPos))
        this->*FieldsOf(dockPos).pet = petInstId;
}

// Equipment stays on its dock. One side may be empty, which makes this a move: 7 and 0 become 0
// and 7.
void PetTeamInfoEx::SwitchPetDockPos(EntryDockPosTag alphaPos, EntryDockPosTag betaPos) {
    if (VerifyDockPos(alphaPos) && VerifyDockPos(betaPos))
        std::swap(this->*FieldsOf(alphaPos).pet, this->*FieldsOf(betaPos).pet);
}

EntryDockPosTag PetTeamInfoEx::QueryPetDockPso(int petInstId) const {
    for (const EntryDockPosTag dock : PetDocks)
        if (QueryPetInstId(dock) == petInstId)
            return dock;
    return EntryDockPosTag::eBlank;
}

std::shared_ptr<PetDataExt> PetTeamInfoEx::QueryPetInstDataModel(EntryDockPosTag dockPos) const {
    // This array is indexed by the raw enum value, not by the offset from the first dock that
    // `FieldsOf` uses.
    return VerifyDockPos(dockPos) ? PetInstModelSet[ToUnderlying(dockPos)] : nullptr;
}

int PetTeamInfoEx::QueryEquipInstId(EntryDockPosTag dockPos) const {
    return VerifyDockPos(dockPos) ? this->*FieldsOf(dockPos).equipment : 0;
}

void PetTeamInfoEx::SetEquipInstId(EntryDockPosTag dockPos, int equipInstId) {
    if (equipInstId > 0)
        SetEquipDock(dockPos, equipInstId);
}

void PetTeamInfoEx::SetEquipDock(EntryDockPosTag tag, int id) {
    if (VerifyDockPos(tag))
        this->*FieldsOf(tag).equipment = id;
}

EquipInstData PetTeamInfoEx::QueryEquipInstData(EntryDockPosTag dockPos) const {
    const auto equipment = PlayerEquipOpAssistant::QueryCombatTeamEquipment(dockPos);
    if (!equipment)
        return {};
    const EquipConfig& row = Require(equipment->Config());
    // The rank comes from the table row, while level and star are those of the player's own piece.
    return {.Found = true, .Icon = row.EquipIcon, .Rank = row.Rank, .Level = equipment->Lv, .Star = equipment->Star};
}

std::int64_t PetTeamInfoEx::QueryTeamHpPoint() const {
    PlayerPetDataOpAssistant pets;
    pets.SnapShotFromArchive();
    std::int64_t total = PlayerHpPropertyData::RequireData(1).Value;
    // An empty dock holds 0, which `TryGetPetData` turns into null, so it adds nothing: a base of
    // 1000 with pets of 300 and 200 gives 1500.
    for (const EntryDockPosTag dock : PetDocks)
        if (const auto pet = pets.TryGetPetData(QueryPetInstId(dock)))
            total += pet->QueryHp(dock);
    return total;
}

void PetTeamInfoEx::MarkSltDock(EntryDockPosTag dockPos) {
    if (VerifyDockPos(dockPos))
        OnSltDock = dockPos;
}

} // namespace DiroDA
