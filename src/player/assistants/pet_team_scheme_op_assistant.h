#pragma once

#include "player/assistants/pet_team_info_ex.h"

namespace DiroDA {

// A working copy of the five team schemes, with the rules that keep the set whole: a missing scheme is made empty, and
// a locked one mirrors the pets of the first, has no equipment and is never the combat team. Locked schemes are
// replaced by new objects whenever these rules run.
class PetTeamSchemeOpAssistant {
public:
    using SchemePtr = std::shared_ptr<PetTeamInfoEx>;

    std::array<SchemePtr, TeamSchemeCount> PetTeamSchemeSet;

    // An archive without any scheme leaves all five slots null.
    void SnapShotFromArchive();

    // Null for an empty slot and for a tag that names no scheme.
    SchemePtr QueryPetTeamScheme(TeamSchemeTag schemeTag) const;
    // Throws where `QueryPetTeamScheme` gives null.
    template <class T>
    T ClonePetTeamScheme(TeamSchemeTag schemeTag) const {
        return Require(QueryPetTeamScheme(schemeTag)).template CloneEx<T>();
    }

    // The first scheme stands in when none is marked.
    SchemePtr GetCombatTeamScheme() const;
    TeamSchemeTag GetCombatTeamSchemeTag() const;
    void MarkStlTeamAsCombatTeam(TeamSchemeTag teamTag);
    std::vector<TeamSchemeTag> GetLockTeamIdx() const;
    // Only renews the mirror: nothing in the game unlocks a scheme.
    void TryUnLockSltTeam(TeamSchemeTag teamTag);
    void EraseUiOpData();

    void SetTeamPetData(TeamSchemeTag teamTag, int redPetInstId, int greenPetInstId, int bluePetInstId,
                        int yellowPetInstId, int redEquipInstId, int greenEquipInstId, int blueEquipInstId,
                        int yellowEquipInstId);
    void SetTeamPetData(TeamSchemeTag teamTag, const PetTeamInfo& petData);

    std::vector<PetTeamInfo> AcquireTeamDataSet();
    // Does nothing without a snapshot.
    void FlushToPlayerArchive(bool markModSignal);
    void Dispose();

private:
    void TryGenDftTeamSchemeAtNullSlot();
    void TrySetLockedTeamScheme();

    bool hasSnapshot_ = false;
};

} // namespace DiroDA
