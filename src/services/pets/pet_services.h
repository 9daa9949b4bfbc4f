// One pet's details, owned or not, and the operations that raise its level and its star. The argument of all three is
// the pet's id.
#pragma once

#include "data/rows/character_data.h"
#include "player/services/business_operation_service.h"
#include "player/services/business_view_service.h"

namespace DiroDA {

class PetDetailUiViewService : public BusinessSoloDataViewProviderServiceBasal<int, int> {
public:
    // The cost, and how much of its currency is held.
    using CostAndHeld = std::pair<int, int>;

    PetDetailUiViewService();

    std::vector<int> PetTag{1, 2};

    int GetRank() const { return rank_; }
    int GetStar() const { return star_; }
    int GetLv() const { return level_; }
    // The pet's share of the hero's value, and what that comes to: "120%(1440)".
    const std::string& GetHpVal() const { return hpText_; }
    const std::string& GetAtkVal() const { return atkText_; }
    const std::string& GetSkillIcon() const { return skillIcon_; }
    int GetPetNameKey() const { return nameKey_; }
    const std::string& GetRankUpCostIcon() const { return rankUpCostIcon_; }
    CostAndHeld GetRankUpCost() const { return rankUpCost_; }
    CostAndHeld GetLvUpCost() const { return levelUpCost_; }
    // Null when the row is missing.
    const UIAvatarData* GetUiAvatarData() const { return UIAvatarData::GetData(ProviderArg); }
    // Arguments for the text service.
    std::vector<Arg> GetSkillEftArgs() const { return {Arg(skillEffectKey_)}; }
    std::vector<Arg> GetSkillAdditionEftArgs() const { return {Arg(skillAdditionKey_)}; }

    bool IsAcquired() const { return isAcquired_; }
    bool IsFullLv() const { return isFullLevel_; }
    bool IsFullStar() const { return star_ == CharacterData::MaxStar; }
    int GetCurrenctMaxLv() const { return currentMaxLevel_; }
    bool LvReachMaxLv() const { return level_ >= currentMaxLevel_; }
    bool CanImpUpLvOperation() const;
    bool CanImpUpRankOperation() const;

private:
    void OnReqBuildDataViewModel() override;

    int rank_ = 0;
    int star_ = 0;
    int level_ = 0;
    std::string hpText_;
    std::string atkText_;
    std::string skillIcon_;
    int nameKey_ = 0;
    int skillEffectKey_ = 0;
    int skillAdditionKey_ = 0;
    std::string rankUpCostIcon_;
    CostAndHeld rankUpCost_;
    CostAndHeld levelUpCost_;
    bool isFullLevel_ = false;
    bool isAcquired_ = false;
    int currentMaxLevel_ = 0;
};

// Goes by the star that the next level's row asks for; the star's level cap is the screen's to apply.
class PetLvUpOperationService : public BusinessOperationServiceBasal<int, std::pair<int, int>> {
    void OnImpBusinessOperation() override;
};

class PetStarUpOperationService : public BusinessOperationServiceBasal<int, std::pair<int, int>> {
    void OnImpBusinessOperation() override;
};

} // namespace DiroDA
