/*
 * Shows one pet beside the hero's own numbers, and raises its level or star for a price. The view
 * gathers everything in a single build, and its getters and checks then answer from the stored
 * fields. The operations trust none of that: they take their own snapshot, check ownership, limits
 * and price against it, and only then change the pet, commit the wallet and flush.
 */
#include "services/pets/pet_services.h"

#include "data/rows/hero_data.h"
#include "data/rows/skill_data.h"
#include "player/assistants/player_pet_data_op_assistant.h"
#include "services/common/live_data.h"
#include "services/common/wallet.h"
#include "ui/text/text_service.h"

namespace DiroDA {
namespace {

// Takes the snapshot. Null unless the pet is owned.
PlayerPetDataOpAssistant::PetPtr FindOwned(PlayerPetDataOpAssistant& pets, int petId) {
    pets.SnapShotFromArchive();
    return pets.QueryPetInstance(petId);
}

// Two steps: the pet's kind names a numeric template, and template and level together pick the
// row. A missing row throws instead of giving null.
const CharacterNumericTemplateData& LevelRow(int petId, int level) {
    return Require(CharacterNumericTemplateData::GetData2(CharacterData::RequireData(petId).PropertyTemplate, level));
}

// The share is in ten-thousandths.
std::string ShareText(int heroValue, int share) {
    // With a hero value of 1200 and a share of 12000, the product is 14400000 and the amount 1440;
    // 12000 / 100 gives the 120 of "120%(1440)". The product is taken in 64 bits because a hero
    // value of 1000000 at that share would overflow 32.
    const int amount = RoundToInt(static_cast<float>(std::int64_t{heroValue} * share) * 0.0001f);
    return Format("{0}({1})", UiTokenTextSvr::GenPercentText(share / 100.0f), amount);
}

} // namespace

PetDetailUiViewService::PetDetailUiViewService() {
    ReqMonitorProperty({PlayerPropertyToken::OwnPets, PlayerPropertyToken::OwnCurrencySet});
}

bool PetDetailUiViewService::CanImpUpLvOperation() const {
    const auto [cost, held] = levelUpCost_;
    // Two separate limits: the level table may have no further row, or the current star may not
    // allow a higher level yet. Raising the star can lift only the second.
    return isAcquired_ && !isFullLevel_ && !LvReachMaxLv() && held >= cost;
}

bool PetDetailUiViewService::CanImpUpRankOperation() const {
    const auto [cost, held] = rankUpCost_;
    return isAcquired_ && !IsFullStar() && held >= cost;
}

void PetDetailUiViewService::OnReqBuildDataViewModel() {
    const int petId = ProviderArg;
    const CharacterData& kind = CharacterData::RequireData(petId);
    PetTag = kind.Tag;
    rank_ = kind.Rank;
    nameKey_ = kind.CharacterName;

    PlayerPetDataOpAssistant pets;
    const auto pet = FindOwned(pets, petId);
    isAcquired_ = pet != nullptr;
    // A pet that is not owned is shown as it would be at star 1 and level 1, so the lookups below
    // still have a row to read.
    star_ = pet ? pet->Star : 1;
    level_ = pet ? pet->Level : 1;
    currentMaxLevel_ = CharacterData::GetMaxLv(star_);

    const CharacterNumericTemplateData& row = LevelRow(petId, level_);
    const PlayerBattlePropertyData& hero = *LiveData().BattleProperty.Value;
    isFullLevel_ = row.NextLevelIndex < 0;
    // The hero tables are keyed by level + 1, as in the hero's own entries.
    hpText_ = ShareText(PlayerHpPropertyData::RequireData(hero.HpLevel + 1).Value, row.Hp);
    atkText_ = ShareText(PlayerAtkPropertyData::RequireData(hero.AtkLevel + 1).Value, row.Atk);

    // The skill comes from the level's row, not from the pet's kind, so icon and texts may change
    // as the pet levels up.
    const SkillGroupData& skill = SkillGroupData::RequireData(row.SkillLV1);
    skillIcon_ = skill.SkillIcon;
    skillEffectKey_ = skill.Note;
    skillAdditionKey_ = skill.SkillEffect;

    const Wallet wallet;
    rankUpCostIcon_ = Wallet::IconOf(kind.LinkedCurrency);
    rankUpCost_ = {CharacterData::GetStarUpCost(star_), wallet.Held(kind.LinkedCurrency)};
    levelUpCost_ = {row.CostNum, wallet.Held(row.CostItem)};
}

void PetLvUpOperationService::OnImpBusinessOperation() {
    PlayerPetDataOpAssistant pets;
    const auto pet = FindOwned(pets, OpArg);
    if (!pet)
        return MarkOpFail();
    const CharacterNumericTemplateData& row = LevelRow(OpArg, pet->Level);
    // The sign is tested first because a negative index means there is no next row, and
    // RequireData must not be asked for it.
    if (row.NextLevelIndex < 0 || pet->Star < CharacterNumericTemplateData::RequireData(row.NextLevelIndex).Star)
        return MarkOpFail();
    Wallet wallet;
    if (!wallet.TryPay(row.CostItem, row.CostNum))
        return MarkOpFail();

    // Comes after the last early return, so a refused request leaves the pet as it was.
    pets.TrySetPetDataLevel(OpArg, pet->Level + 1);
    wallet.Commit();
    pets.FlushToPlayerArchive(true);
    MarkOpSuccess();
}

void PetStarUpOperationService::OnImpBusinessOperation() {
    PlayerPetDataOpAssistant pets;
    const auto pet = FindOwned(pets, OpArg);
    // The star limit is checked before the price, so no cost is looked up for a pet already at the
    // top star.
    if (!pet || pet->Star >= CharacterData::MaxStar)
        return MarkOpFail();
    const CharacterData& kind = CharacterData::RequireData(OpArg);
    Wallet wallet;
    if (!wallet.TryPay(kind.LinkedCurrency, CharacterData::GetStarUpCost(pet->Star)))
        return MarkOpFail();

    // The rank is passed on unchanged; only the star moves.
    pets.TrySetPetRankStar(OpArg, kind.Rank, pet->Star + 1);
    wallet.Commit();
    pets.FlushToPlayerArchive(true);
    MarkOpSuccess();
}

} // namespace DiroDA
