/*
 * Repairs a player's data in place and returns a line of text about each repair; a separate pass
 * changes nothing and lists the values for which the data tables have no row. Absent records are
 * filled first, because the later steps and the separate pass dereference them without a test.
 * Stamps, numbers, pets and the next stage are then mended from the clock, fixed limits and the
 * tables.
 */
#include "player/login/archive_check.h"

#include <algorithm>

#include "data/rows/character_data.h"
#include "data/rows/economy/idle_data.h"
#include "data/rows/economy/shop_data.h"
#include "data/rows/equip_data.h"
#include "data/rows/hero_data.h"
#include "data/rows/stage_data.h"
#include "engine/core/records/fields.h"
#include "player/login/gen_new_player_property_kit.h"
#include "system/time/date_time_svr.h"

namespace DiroDA {
namespace {

using Player = LocalPlayerPropertyData;
using Lines = std::vector<std::string>;

// Far beyond any play, and far enough from the type's limit to go on counting.
constexpr int HighestCount = 1'000'000'000;

// The fallback for property types that have no absent state. The Nullable overload is more
// specialised and the two vector overloads are no templates, so overload resolution prefers them.
template <class ValueT>
bool IsAbsent(const ValueT&) {
    return false;
}

template <class RecordT>
bool IsAbsent(const Nullable<RecordT>& record) {
    return !record;
}

// Other lists may be empty, but every player has pets and teams.
bool IsAbsent(const std::vector<PetData>& pets) {
    return pets.empty();
}

bool IsAbsent(const std::vector<PetTeamInfo>& teams) {
    return teams.empty();
}

void FillAbsentRecords(Player& player, Lines& mends) {
    const auto fill = [&](auto property, const char* name) {
        // New player data is generated afresh for each absent property and one value is taken from
        // it; complete data generates none.
        if (IsAbsent((player.*property).Value)) {
            (player.*property).Value = ((*GenNewPlayerPropertyKit::DoGenNewPlayerPropertyData()).*property).Value;
            mends.push_back(Format("{0} is absent", name));
        }
    };
#define X(name, type) fill(&Player::name, #name);
    PLAYER_PROPERTIES(X)
#undef X
}

// With room for the days that the game counts on from it or back.
bool IsDate(const TimeStampData& stamp) {
    try {
        const DateTime time = DateTimeSvr::CreateDateTimeFormTimeStamp(stamp);
        // Both additions have to succeed: a throw from either, or from the conversion, makes the
        // stamp no date.
        return time.AddDays(-1) < time.AddDays(1);
    } catch (const std::exception&) {
        return false;
    }
}

// The stamp that takes a bad one's place lies long ago, so whatever waited for it is due. One that lies ahead was set
// while the clock did, and becomes what it would be if set now: nothing waits longer than it ever should, and nothing
// is due at once.
void MendStamps(Player& player, Lines& mends) {
    const DateTime now = DateTimeSvr::UtcNow();
    const auto mend = [&mends](Nullable<TimeStampData>& stamp, const char* name, DateTime latest, bool mayBeAbsent) {
        // A present stamp must be a date; a null one is bad unless mayBeAbsent. A null that is
        // allowed drops to the next branch, whose own test keeps it from being converted.
        if (stamp ? !IsDate(*stamp) : !mayBeAbsent) {
            // Written before the stamp is replaced, since the wording depends on the old one.
            mends.push_back(Format("{0} is {1}", name, stamp ? "no date" : "absent"));
            stamp = DateTimeSvr::GenDefTimeStamp();
        } else if (stamp && DateTimeSvr::CreateDateTimeFormTimeStamp(stamp) > latest) {
            mends.push_back(Format("{0} lies ahead", name));
            stamp = DateTimeSvr::CreateTimeStampFromDateTime(latest);
        }
    };
    ExpeditionMissionData& mission = *player.ExpeditionMissionModel.Value;
    // The limit is a full mission from now: if the clock was two days ahead when the mission
    // began, its end is drawn in to now plus LastedHour.
    mend(mission.MissionEndTimeStamp, "ExpeditionMissionModel.MissionEndTimeStamp", now.AddHours(IdleData::LastedHour),
         true);
    mend(mission.RefreshTimeMark, "ExpeditionMissionModel.RefreshTimeMark",
         DateTimeSvr::CreateDateTimeFormTimeStamp(GenNewPlayerPropertyKit::GenExpeditionMissionRefreshTimeStamp()),
         false);
    mend(player.NewbieLogin.Value->LastLogin, "NewbieLogin.LastLogin", now, false);
    for (ShopItemBuyCountRecord& record : player.ShopItemBuyCountRecordSet.Value)
        mend(record.RefreshTimeMark, "ShopItemBuyCountRecordSet.RefreshTimeMark", now, true);
}

void MendNumbers(Player& player, Lines& mends) {
    // With the default highest nothing is too large, so only values below lowest change. Where
    // limits are given, a quest progress of 2,000,000,000 becomes 1,000,000,000 and a star of 0
    // becomes 1.
    const auto clamp = [&mends]<class NumberT>(NumberT& number, const char* name, int lowest = 0,
                                               double highest = std::numeric_limits<NumberT>::max()) {
        if (number < lowest || number > highest) {
            // The unary plus promotes a one-byte number to int, so that it prints as a number and
            // not as a character.
            mends.push_back(Format("{0} is {1}", name, +number));
            number = static_cast<NumberT>(std::clamp<double>(number, lowest, highest));
        }
    };
    for (PetData& pet : player.OwnPets.Value)
        clamp(pet.Star, "OwnPets.Star", 1, CharacterData::MaxStar);
    for (EquipmentData& piece : player.PlayerEquipmentSet.Value)
        clamp(piece.Rank, "PlayerEquipmentSet.Rank", 1, EquipConfig::MaxStar);
    for (PlayerCurrencyStruct& holding : player.OwnCurrencySet.Value)
        clamp(holding.CurrencyAmount, "OwnCurrencySet.CurrencyAmount");
    for (PlayerGachaRecord& record : player.GachaRecord.Value)
        clamp(record.Exp, "GachaRecord.Exp", 0, HighestCount);
    clamp(player.Quest.Value->Progress, "Quest.Progress", 0, HighestCount);
    clamp(player.NextPushStage.Value->GoldStageLevel, "NextPushStage.GoldStageLevel", 0, HighestCount);
    ExpeditionCultivateData& expedition = *player.ExpeditionCultivateModel.Value;
    clamp(expedition.GlodEntryLv, "ExpeditionCultivateModel.GlodEntryLv");
    clamp(expedition.DiamondEntryLv, "ExpeditionCultivateModel.DiamondEntryLv");
    clamp(expedition.WeaponEntryLv, "ExpeditionCultivateModel.WeaponEntryLv");
    clamp(expedition.PetEntryLv, "ExpeditionCultivateModel.PetEntryLv");
}

// A pet's instance id and rank follow from its kind.
void MendPets(Player& player, Lines& mends) {
    for (PetData& pet : player.OwnPets.Value) {
        const CharacterData* kind = CharacterData::GetData(pet.PetTemplateId);
        // A pet of unknown kind is left as it is here; FindUnservedValues reports it.
        if (kind && (pet.PetInstanceId != kind->Key || pet.Rank != kind->Rank)) {
            mends.push_back(
                Format("OwnPets {0} has the id {1} and the rank {2}", kind->Key, pet.PetInstanceId, +pet.Rank));
            pet.PetInstanceId = kind->Key;
            pet.Rank = static_cast<std::int8_t>(kind->Rank);
        }
    }
}

// Tuples compare from the left: difficulty first, then main, then sub, so (1, 2, 9) comes before
// (1, 3, 1). The overload for StageData has to keep the same order of parts.
auto PlaceOf(const CombatStageData& next) {
    return std::tuple<int, int, int>(next.StageDifficultyTag, next.StageMainTag, next.StageSubTag);
}

auto PlaceOf(const StageData& stage) {
    return std::tuple(stage.StageRank, stage.StageMainFlag, stage.StageSubFlag);
}

// Whoever has won the last stage stays on it.
void MendStage(CombatStageData& next, Lines& mends) {
    // The last Normal row in table order is kept, so the table must list those stages in ascending
    // order.
    const StageData* last = nullptr;
    for (const StageData* stage : StageData::GetAllData())
        if (stage->EnumType() == StageType::Normal)
            last = stage;
    // A player exactly at the last place is not past it. Without a Normal stage nothing is
    // changed.
    if (last && PlaceOf(next) > PlaceOf(*last)) {
        mends.push_back(Format("NextPushStage {0}-{1} is past the last", next.StageMainTag, next.StageSubTag));
        std::tie(next.StageDifficultyTag, next.StageMainTag, next.StageSubTag) = PlaceOf(*last);
    }
}

// For a stage that it does not know, `Jump` gives the first, and winning that would set the player back to it.
bool IsServed(const CombatStageData& next) {
    // Comparing the places catches the substitute: if 99-1 is unknown, the first stage comes back
    // and its place differs.
    const StageData* stage = StageData::Jump(next.StageMainTag, next.StageSubTag, next.StageDifficultyTag);
    return stage && PlaceOf(*stage) == PlaceOf(next);
}

template <class TableT>
bool HasHeroLevel(int level) {
    // Level L needs the row with key L + 1, so level 0 needs row 1. The wrapping add keeps the
    // highest int from overflowing; its key becomes negative instead.
    return TableT::HasData(engine::WrappingAdd(level, 1));
}

// The tables' own look-ups would log an error of their own.
template <class RowT>
bool HasLevelRow(int RowT::* groupField, int group, int RowT::* levelField, int level) {
    // Group and level have to match in the same row; the scan goes through the table until it
    // finds one.
    return std::ranges::any_of(RowT::GetAllData(),
                               [&](const RowT* row) { return row->*groupField == group && row->*levelField == level; });
}

bool IsServed(const PetData& pet) {
    using Numbers = CharacterNumericTemplateData;
    const CharacterData* kind = CharacterData::GetData(pet.PetTemplateId);
    return kind && HasLevelRow(&Numbers::Avatar, kind->PropertyTemplate, &Numbers::Level, pet.Level);
}

bool IsServed(const EquipmentData& piece) {
    return HasLevelRow(&EquipPropertyData::EquipProperties, piece.TemplateId, &EquipPropertyData::Lv, piece.Level);
}

// The record of a pool that does not exist is never read.
bool IsServed(const PlayerGachaRecord& record) {
    const GachaData* gacha = GachaData::GetData(record.GachaID);
    return !gacha || HasLevelRow(&GachaPoolData::PoolTag, gacha->Pool, &GachaPoolData::Level, record.Level);
}

bool IsServed(const PlayerBattlePropertyData& hero) {
    // All nine levels need a row, and one gap makes the whole record unserved.
    return HasHeroLevel<PlayerHpPropertyData>(hero.HpLevel) &&
           HasHeroLevel<PlayerHpRegenPropertyData>(hero.HpRegenLevel) &&
           HasHeroLevel<PlayerAtkPropertyData>(hero.AtkLevel) && HasHeroLevel<PlayerSpdPropertyData>(hero.SpdLevel) &&
           HasHeroLevel<PlayerCritPropertyData>(hero.CritLevel) &&
           HasHeroLevel<PlayerCritDmgPropertyData>(hero.CritDmgLevel) &&
           HasHeroLevel<PlayerDmgIncreasePropertyData>(hero.DmgIncreaseLevel) &&
           HasHeroLevel<PlayerDmgDecreasePropertyData>(hero.DmgDecreaseLevel) &&
           HasHeroLevel<PlayerBlockSpdPropertyData>(hero.BlockSpdLevel);
}

bool IsServed(const PlayerCombatSkinData& hero) {
    return Skindata::HasData(hero.SkinId);
}

bool IsServed(const ExpeditionCultivateData& expedition) {
    return IdleData::GetListByLevel(expedition.Level) != nullptr;
}

} // namespace

Lines ArchiveCheck::Mend(Player& player) {
    Lines mends;
    // The steps after this one change separate fields, so their order among themselves decides
    // only the order of the lines.
    FillAbsentRecords(player, mends);
    MendStamps(player, mends);
    MendNumbers(player, mends);
    MendPets(player, mends);
    MendStage(*player.NextPushStage.Value, mends);
    return mends;
}

Lines ArchiveCheck::FindUnservedValues(const Player& player) {
    Lines unserved;
    // The record's type picks the IsServed overload, so a newly checked type needs one. The line
    // holds the whole record as JSON.
    const auto check = [&unserved](const char* name, const auto& record) {
        if (!IsServed(record))
            unserved.push_back(Format("{0} {1}", name, engine::ToJson(record)));
    };
    check("NextPushStage", *player.NextPushStage.Value);
    check("BattleProperty", *player.BattleProperty.Value);
    check("PlayerCombatData", *player.PlayerCombatData.Value);
    check("ExpeditionCultivateModel", *player.ExpeditionCultivateModel.Value);
    for (const PetData& pet : player.OwnPets.Value)
        check("OwnPets", pet);
    for (const EquipmentData& piece : player.PlayerEquipmentSet.Value)
        check("PlayerEquipmentSet", piece);
    for (const PlayerGachaRecord& record : player.GachaRecord.Value)
        check("GachaRecord", record);
    return unserved;
}

// Opens the stage test that FindUnservedValues uses to other code, as IsServed is local to this
// source: difficulty, main and sub must all match.
bool ArchiveCheck::StageExists(const CombatStageData& stage) {
    return IsServed(stage);
}

} // namespace DiroDA
