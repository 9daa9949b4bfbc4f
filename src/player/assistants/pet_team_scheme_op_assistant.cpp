/*
 * Loads the saved team schemes into slots indexed by scheme id, lets callers edit them, and writes
 * the whole set back. Two rules run after loading and again before saving: empty slots are filled
 * first, then locked schemes are rebuilt from the first one. That order matters because the
 * rebuild dereferences the first slot. Callers should fetch a scheme again after a save, since a
 * pointer to a locked one then refers to a replaced object.
 */
#include "player/assistants/pet_team_scheme_op_assistant.h"

#include "player/data/local_player_property_data_widget.h"

namespace DiroDA {
namespace {

using Assistant = PetTeamSchemeOpAssistant;
using SchemePtr = Assistant::SchemePtr;

// Guards each index that comes from outside: with five schemes 0 to 4 pass, while -1 and `MAX` do
// not.
bool NamesScheme(int index) {
    return index >= 0 && index < TeamSchemeCount;
}

bool IsLocked(const SchemePtr& scheme) {
    return scheme && scheme->TeamIsLocked == 1;
}

SchemePtr WorkingCopyOf(const PetTeamInfo& record) {
    return std::make_shared<PetTeamInfoEx>(record.CloneEx<PetTeamInfoEx>());
}

// Copies the pattern whole, then resets what must not carry over: the id, or two slots would claim
// the same scheme, and the selected mark, or the mirror could be taken for the combat team.
SchemePtr LockedMirrorOf(const PetTeamInfo& pattern, std::int8_t index) {
    SchemePtr mirror = WorkingCopyOf(pattern);
    mirror->TeamSchemeId = index;
    mirror->TeamSchemeBeSlt = 0;
    mirror->TeamIsLocked = 1;
    for (const EntryDockPosTag dock : PetTeamInfoEx::PetDocks)
        mirror->SetEquipDock(dock, 0);
    return mirror;
}

} // namespace

void Assistant::SnapShotFromArchive() {
    Dispose();
    // Must follow `Dispose`, which clears the flag. It is set even when nothing is loaded, so a
    // later flush still writes a full set of schemes.
    hasSnapshot_ = true;
    const auto data = LocalPlayerPropertyDataWidget::Property();
    if (!data || data->PetTeamInfoSet.Value.empty())
        return;
    // Records with an id out of range are dropped, and of two with the same id the later wins.
    for (const PetTeamInfo& record : data->PetTeamInfoSet.Value)
        if (NamesScheme(record.TeamSchemeId))
            PetTeamSchemeSet[record.TeamSchemeId] = WorkingCopyOf(record);
    TryGenDftTeamSchemeAtNullSlot();
    TrySetLockedTeamScheme();
}

SchemePtr Assistant::QueryPetTeamScheme(TeamSchemeTag schemeTag) const {
    const int index = static_cast<int>(schemeTag);
    return NamesScheme(index) ? PetTeamSchemeSet[index] : nullptr;
}

SchemePtr Assistant::GetCombatTeamScheme() const {
    for (const SchemePtr& scheme : PetTeamSchemeSet)
        if (scheme && scheme->TeamSchemeBeSlt == 1)
            return scheme;
    // Null when the archive held no scheme, so callers must check.
    return PetTeamSchemeSet.front();
}

TeamSchemeTag Assistant::GetCombatTeamSchemeTag() const {
    const SchemePtr scheme = GetCombatTeamScheme();
    return scheme ? scheme->QueryTeamTag() : TeamSchemeTag::Scheme1;
}

// Leaves the old choice in place when the tag names no scheme or a locked one. Otherwise exactly
// one scheme ends up with 1 and the others with 0.
void Assistant::MarkStlTeamAsCombatTeam(TeamSchemeTag teamTag) {
    const SchemePtr chosen = QueryPetTeamScheme(teamTag);
    if (!chosen || IsLocked(chosen))
        return;
    for (const SchemePtr& scheme : PetTeamSchemeSet)
        if (scheme)
            scheme->TeamSchemeBeSlt = scheme == chosen;
}

std::vector<TeamSchemeTag> Assistant::GetLockTeamIdx() const {
    std::vector<TeamSchemeTag> locked;
    for (const SchemePtr& scheme : PetTeamSchemeSet)
        if (IsLocked(scheme))
            locked.push_back(scheme->QueryTeamTag());
    return locked;
}

// The scheme stays locked, but takes over edits made to the first scheme since the last rebuild.
void Assistant::TryUnLockSltTeam(TeamSchemeTag teamTag) {
    if (IsLocked(QueryPetTeamScheme(teamTag))) {
        const std::int8_t index = ToUnderlying(teamTag);
        PetTeamSchemeSet[index] = LockedMirrorOf(Require(PetTeamSchemeSet.front()), index);
    }
}

void Assistant::EraseUiOpData() {
    for (const SchemePtr& scheme : PetTeamSchemeSet)
        if (scheme)
            scheme->EraseUiOpData();
}

// Writes the ids as given, so 0 empties a dock, unlike `SetPetInstId`. On a locked scheme the
// values last only until the next rebuild.
void Assistant::SetTeamPetData(TeamSchemeTag teamTag, int redPetInstId, int greenPetInstId, int bluePetInstId,
                               int yellowPetInstId, int redEquipInstId, int greenEquipInstId, int blueEquipInstId,
                               int yellowEquipInstId) {
    if (const SchemePtr scheme = QueryPetTeamScheme(teamTag)) {
        scheme->PetInstId_Red = redPetInstId;
        scheme->PetInstId_Green = greenPetInstId;
        scheme->PetInstId_Blue = bluePetInstId;
        scheme->PetInstId_Yellow = yellowPetInstId;
        scheme->EquipInstId_Red = redEquipInstId;
        scheme->EquipInstId_Green = greenEquipInstId;
        scheme->EquipInstId_Blue = blueEquipInstId;
        scheme->EquipInstId_Yellow = yellowEquipInstId;
    }
}

void Assistant::SetTeamPetData(TeamSchemeTag teamTag, const PetTeamInfo& petData) {
    SetTeamPetData(teamTag, petData.PetInstId_Red, petData.PetInstId_Green, petData.PetInstId_Blue,
                   petData.PetInstId_Yellow, petData.EquipInstId_Red, petData.EquipInstId_Green,
                   petData.EquipInstId_Blue, petData.EquipInstId_Yellow);
}

// Running the rules here carries edits of the first scheme into the locked ones before they are
// copied out. The result holds plain records, without the selected dock or the pet models.
std::vector<PetTeamInfo> Assistant::AcquireTeamDataSet() {
    TryGenDftTeamSchemeAtNullSlot();
    TrySetLockedTeamScheme();
    return PetTeamInfo::CloneArrayEx(PetTeamSchemeSet);
}

void Assistant::FlushToPlayerArchive(bool markModSignal) {
    const auto data = LocalPlayerPropertyDataWidget::Property();
    if (data && hasSnapshot_)
        data->PetTeamInfoSet.Flush(AcquireTeamDataSet(), markModSignal);
}

void Assistant::Dispose() {
    hasSnapshot_ = false;
    // The slots are emptied before the schemes are disposed, so the set never holds a disposed
    // one. Pointers still held by callers refer to the disposed objects.
    for (const SchemePtr& scheme : std::exchange(PetTeamSchemeSet, {}))
        if (scheme)
            scheme->Dispose();
}

void Assistant::TryGenDftTeamSchemeAtNullSlot() {
    for (std::int8_t index = 0; index < TeamSchemeCount; ++index) {
        if (!PetTeamSchemeSet[index]) {
            PetTeamSchemeSet[index] = std::make_shared<PetTeamInfoEx>();
            PetTeamSchemeSet[index]->TeamSchemeId = index;
        }
    }
}

// The pattern is held by its own pointer, so it outlives any replacement of slots in the loop.
void Assistant::TrySetLockedTeamScheme() {
    const SchemePtr pattern = PetTeamSchemeSet.front();
    for (std::int8_t index = 0; index < TeamSchemeCount; ++index)
        if (IsLocked(PetTeamSchemeSet[index]))
            PetTeamSchemeSet[index] = LockedMirrorOf(*pattern, index);
}

} // namespace DiroDA
