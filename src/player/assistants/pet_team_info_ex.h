#pragma once

#include <algorithm>
#include <array>
#include <memory>
#include <string>

#include "framework/foundation/vocabulary.h"
#include "player/assistants/pet_data_ext.h"

namespace DiroDA {

ENGINE_ENUM(TeamSchemeTag, std::int8_t, Scheme1, Scheme2, Scheme3, Scheme4, Scheme5, MAX);

constexpr int TeamSchemeCount = static_cast<int>(TeamSchemeTag::MAX);

// What a team slot shows of its equipment.
struct EquipInstData {
    bool Found = false;
    std::string Icon;
    int Rank = 0;
    int Level = 0;
    int Star = 0;
};

// One team scheme with the per-dock queries and edits of the team screen. Any dock but the four coloured ones reads as
// empty and ignores edits.
struct PetTeamInfoEx : PetTeamInfo {
    static constexpr std::array PetDocks{EntryDockPosTag::eSL_Red, EntryDockPosTag::eSL_Green,
                                         EntryDockPosTag::eSR_Blue, EntryDockPosTag::eSR_Yellow};

    EntryDockPosTag OnSltDock = EntryDockPosTag::eBlank;
    // Indexed by dock, and filled by the team screen's view service.
    std::array<std::shared_ptr<PetDataExt>, static_cast<std::size_t>(EntryDockPosTag::MAX)> PetInstModelSet;

    static bool VerifyDockPos(EntryDockPosTag dockPos) {
        return dockPos >= PetDocks.front() && dockPos <= PetDocks.back();
    }
    TeamSchemeTag QueryTeamTag() const { return static_cast<TeamSchemeTag>(TeamSchemeId); }

    int QueryPetInstId(EntryDockPosTag dockPos) const;
    // Ignores ids below 1, so it never empties a dock.
    void SetPetInstId(EntryDockPosTag dockPos, int petInstId);
    void SetPetInstIdToSltDock(int petInstId) { SetPetInstId(OnSltDock, petInstId); }
    void SwitchPetDockPos(EntryDockPosTag alphaPos, EntryDockPosTag betaPos);
    // `eBlank` when the pet is on no dock; 0 finds the first empty one.
    EntryDockPosTag QueryPetDockPso(int petInstId) const;
    bool IsPetInUse(int petInstanceId) const { return QueryPetDockPso(petInstanceId) != EntryDockPosTag::eBlank; }
    bool PetInTeamScheme(int petInstId) const { return petInstId != 0 && IsPetInUse(petInstId); }
    std::shared_ptr<PetDataExt> QueryPetInstDataModel(EntryDockPosTag dockPos) const;

    int QueryEquipInstId(EntryDockPosTag dockPos) const;
    int GetEquipDock(EntryDockPosTag tag) const { return QueryEquipInstId(tag); }
    // `eBlank` when the piece is on no dock.
    EntryDockPosTag QueryEquipDockPos(int equipInstId) const {
        const auto dock = std::ranges::find(PetDocks, equipInstId, [this](auto tag) { return GetEquipDock(tag); });
        return dock != PetDocks.end() ? *dock : EntryDockPosTag::eBlank;
    }
    // The first ignores ids below 1; the second unmounts with 0.
    void SetEquipInstId(EntryDockPosTag dockPos, int equipInstId);
    void SetEquipDock(EntryDockPosTag tag, int id);
    // Reads the live combat team, not this scheme.
    EquipInstData QueryEquipInstData(EntryDockPosTag dockPos) const;

    // The hero's HP and that of this scheme's pets, as a battle counts them: upgrades raise only the pets'.
    std::int64_t QueryTeamHpPoint() const;

    void MarkSltDock(EntryDockPosTag dockPos);
    bool HasSltDockPos() const { return VerifyDockPos(OnSltDock); }
    void EraseSltDock() { OnSltDock = EntryDockPosTag::eBlank; }
    void EraseUiOpData() { EraseSltDock(); }

protected:
    void OnDispose() override { PetInstModelSet = {}; }
};

} // namespace DiroDA
