/*
 * Defines the set of player properties once and derives the lookup tables from it at compile time.
 * The list macro is expanded with a caller's own X, which is defined just before and undefined
 * just after each use, so that the expansions cannot disturb one another. The enum is written out
 * separately and has to be kept in step with the list. In the list, `DiroDA::NewbieLogin` is
 * qualified because a class that declares a member named `NewbieLogin` would otherwise hide the
 * type of that name.
 */
#pragma once

#include <array>
#include <cstdint>
#include <vector>

#include "framework/foundation/vocabulary.h"

// The one list of a player's properties, as X(name, value type) in token order. It drives the live data, the archive
// document, the converters between them and the monitor operations. The value types are in save_records.h.
#define PLAYER_PROPERTIES(X)                                                                                           \
    X(NickName, std::string)                                                                                           \
    X(AvatarId, int)                                                                                                   \
    X(OwnItem, std::vector<Item>)                                                                                      \
    X(PlayerEquipmentSet, std::vector<EquipmentData>)                                                                  \
    X(OwnPets, std::vector<PetData>)                                                                                   \
    X(PetTeamInfoSet, std::vector<PetTeamInfo>)                                                                        \
    X(NextPushStage, Nullable<CombatStageData>)                                                                        \
    X(PlayerCombatData, Nullable<PlayerCombatSkinData>)                                                                \
    X(OwnCurrencySet, std::vector<PlayerCurrencyStruct>)                                                               \
    X(GachaRecord, std::vector<PlayerGachaRecord>)                                                                     \
    X(ShopItemBuyCountRecordSet, std::vector<ShopItemBuyCountRecord>)                                                  \
    X(BattleProperty, Nullable<PlayerBattlePropertyData>)                                                              \
    X(ExpeditionCultivateModel, Nullable<ExpeditionCultivateData>)                                                     \
    X(ExpeditionMissionModel, Nullable<ExpeditionMissionData>)                                                         \
    X(NewbieLogin, Nullable<DiroDA::NewbieLogin>)                                                                      \
    X(FirstCharge, int)                                                                                                \
    X(Quest, Nullable<PlayerQuestData>)

namespace DiroDA {

// Unknown is 0, the 17 properties run from NickName = 1 to Quest = 17, and MAX is 18. MAX must
// stay last, since the bounds below are computed from it. A new property needs its name here and
// its entry in the list, at the same place in both.
ENGINE_ENUM(PlayerPropertyToken, std::int16_t, Unknown, NickName, AvatarId, OwnItem, PlayerEquipmentSet, OwnPets,
            PetTeamInfoSet, NextPushStage, PlayerCombatData, OwnCurrencySet, GachaRecord, ShopItemBuyCountRecordSet,
            BattleProperty, ExpeditionCultivateModel, ExpeditionMissionModel, NewbieLogin, FirstCharge, Quest, MAX);

using PropertyTokenSet = std::vector<PlayerPropertyToken>;

struct PropertyConst {
    // One past the last property index, not the number of properties: 18 for 17 properties.
    static constexpr int PropertyMax = static_cast<int>(PlayerPropertyToken::MAX);

#define X(name, type) PlayerPropertyToken::name,
    // The array's length is deduced from the expansion, and the comma left after the last entry is
    // allowed in an initializer list.
    static constexpr std::array PropertyTokenRepo{PLAYER_PROPERTIES(X)};
#undef X
#define X(name, type) static_cast<int>(PlayerPropertyToken::name),
    // The same tokens as plain integers, for loops that call the index-based lookups.
    static constexpr std::array PropertyTokenIdxRepo{PLAYER_PROPERTIES(X)};
#undef X
    // Unknown takes one number but has no entry, hence the minus 1: 18 - 1 = 17 entries. Only the
    // counts are compared, so two swapped entries would still compile; code that uses index minus
    // 1 as a place in the list depends on equal order.
    static_assert(PropertyTokenRepo.size() == PropertyMax - 1, "Every token needs its entry in PLAYER_PROPERTIES");

    // True for 1 to 17. Unknown, MAX and negative numbers are refused, so a true answer also makes
    // index minus 1 a valid place in the tables.
    static constexpr bool NamesMember(int propertyIdx) { return propertyIdx > 0 && propertyIdx < PropertyMax; }
};

struct PropertyVersionConst {
    static constexpr int PropertyVersionTag = 10;
};

} // namespace DiroDA
