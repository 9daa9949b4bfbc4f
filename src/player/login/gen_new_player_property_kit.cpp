/*
 * Builds the starting data of a player who has no archive. The login takes one object from the
 * cached entry point, which fills it from the part builders below and stamps it with the current
 * version, and then clears the cache. The cache is a single static pointer, so it has to be erased
 * before another new player can be built.
 */
#include "player/login/gen_new_player_property_kit.h"

#include "data/rows/economy/currency_data.h"
#include "data/rows/economy/idle_data.h"
#include "framework/core/vi_random.h"
#include "player/assistants/pet_data_ext.h"
#include "player/assistants/pet_team_info_ex.h"
#include "system/time/date_time_svr.h"

namespace DiroDA {
namespace {

using DataPtr = std::shared_ptr<LocalPlayerPropertyData>;

constexpr const char* StartNickName = "新手";
constexpr int StartAvatarId = 10;
constexpr int StartDungeonTickets = 2;

// A function-local static, so the pointer is made on first use. Null means that nothing has been
// built or that the cache was erased.
DataPtr& NewPlayerPropertyData() {
    static DataPtr data;
    return data;
}

} // namespace

DataPtr GenNewPlayerPropertyKit::GenNewPlayerPropertyData() {
    if (!NewPlayerPropertyData()) {
        NewPlayerPropertyData() = DoGenNewPlayerPropertyData();
        // The stamp is set here and not in `DoGenNewPlayerPropertyData`, so data taken directly
        // from that method does not have it. The login stores and installs a new player without
        // passing through its version check.
        NewPlayerPropertyData()->PROPERTYVERSION = PropertyVersionConst::PropertyVersionTag;
    }
    return NewPlayerPropertyData();
}

// Drops only this reference. A login that still holds the object keeps it alive.
void GenNewPlayerPropertyKit::EraseEnv() {
    NewPlayerPropertyData() = nullptr;
}

DataPtr GenNewPlayerPropertyKit::DoGenNewPlayerPropertyData() {
    auto data = std::make_shared<LocalPlayerPropertyData>();
    data->NickName.Value = StartNickName;
    data->AvatarId.Value = StartAvatarId;
    data->OwnPets.Value = GenPetInstData();
    data->PetTeamInfoSet.Value = GenPetTeamInfo();
    data->OwnCurrencySet.Value = GenCurrencyData();
    data->BattleProperty.Value.emplace();
    data->Quest.Value.emplace().QuestId = 1;
    data->ExpeditionCultivateModel.Value.emplace().Level = 1;
    data->NewbieLogin.Value.emplace().LastLogin = DateTimeSvr::GenDefTimeStamp();

    CombatStageData& stage = data->NextPushStage.Value.emplace();
    stage.StageMainTag = 1;
    stage.StageSubTag = 1;
    stage.StageDifficultyTag = 1;

    PlayerCombatSkinData& skin = data->PlayerCombatData.Value.emplace();
    skin.SkinId = HeroId;
    skin.Level = 1;

    ExpeditionMissionData& mission = data->ExpeditionMissionModel.Value.emplace();
    mission.MissionEndTimeStamp = DateTimeSvr::GenDefTimeStamp();
    mission.DailyTimesRemain = IdleData::DailyExpeditionTimes;
    mission.RefreshTimeMark = GenExpeditionMissionRefreshTimeStamp();
    return data;
}

std::vector<PetData> GenNewPlayerPropertyKit::GenPetInstData() {
    std::vector<PetData> pets;
    for (const int id : DefaultPet)
        pets.push_back(NewPet(id));
    return pets;
}

std::vector<PetTeamInfo> GenNewPlayerPropertyKit::GenPetTeamInfo() {
    // Serves as the modulus below, so it follows the template set: four pets give indexes 0 to 3.
    constexpr int PetCount = TeamPetTemplateSet.size();
    std::vector<PetTeamInfo> schemes;
    for (std::int8_t index = 0; index < TeamSchemeCount; ++index) {
        PetTeamInfoEx scheme;
        scheme.TeamSchemeId = index;
        // One random start for each scheme, after which the pets follow in template order. A start
        // of 2 deals out the pets 2, 3, 0, 1. The modulo also keeps a start equal to `PetCount` in
        // range, as 4 % 4 is 0.
        int next = ViRandom::Value(0, PetCount);
        for (const EntryDockPosTag dock : PetTeamInfoEx::PetDocks)
            scheme.SetPetInstId(dock, TeamPetTemplateSet[next++ % PetCount]);
        schemes.push_back(scheme.Clone());
    }
    // Needs at least one scheme, as `front` and `back` of an empty vector are undefined. The first
    // scheme starts selected and the last one locked.
    schemes.front().TeamSchemeBeSlt = 1;
    schemes.back().TeamIsLocked = 1;
    return schemes;
}

std::vector<PlayerCurrencyStruct> GenNewPlayerPropertyKit::GenCurrencyData() {
    PlayerCurrencyStruct currency;
    currency.CurrencyId = CurrencyData::GoldDungeonTicketID;
    currency.CurrencyAmount = StartDungeonTickets;
    return {currency};
}

TimeStampData GenNewPlayerPropertyKit::GenExpeditionMissionRefreshTimeStamp() {
    // Midnight plus one day less one second: for a day that began at 00:00:00 this gives its
    // 23:59:59. The day is the UTC one, not that of the player's time zone.
    return DateTimeSvr::CalcDeltaTimeStampPoint(DateTimeSvr::UtcNow().Date(), 1, 0, 0, -1);
}

} // namespace DiroDA
