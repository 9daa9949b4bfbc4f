// One kind of equipment as the details screen shows it, owned or not, with the cost and holding of its next level and
// star.
#pragma once

#include "player/data/save_records.h"

#include <memory>
#include <string>
#include <vector>

namespace DiroDA {

struct EquipViewDataModel : EquipmentData {
    struct Attribute {
        std::string Icon;
        std::string Name;
        int Value = 0;
    };
    struct HoldEffect {
        std::string Name;
        int Value = 0;
        bool IsPercentage = false;
    };

    bool OnSltTag = false;
    int Rank = 0; // the row's rank; it hides the record's, which is the star
    int Lv = 0;
    bool InUsed = false; // on any dock of the shown scheme
    bool IsAcquired = false;
    bool IsFullRank = false;
    bool IsFullLv = false;
    int LvUpCurrencyHoldAmount = 0;
    int LvUpCurrencyCostAmount = 0;
    int StarUpCurrencyHoldAmount = 0;
    int StarUpCurrencyCostAmount = 0;
    std::string StarUpCurrencyIcon;
    std::string EquipBreakName;
    int EquipBreakLv = 0; // the star
    int CurrenctMaxLv = 0;
    std::vector<Attribute> EquipAttributeSet;
    HoldEffect EquipHoldEftMsg;
    std::string EquipSkillMsg;
    std::string Icon;

    bool HasEnoughLvUpCost() const { return LvUpCurrencyHoldAmount >= LvUpCurrencyCostAmount; }
    bool HasEnoughStarUpCots() const { return StarUpCurrencyHoldAmount >= StarUpCurrencyCostAmount; }
    bool CanUpgrade() const { return Lv < CurrenctMaxLv; }
    bool ShowRedDot() const {
        return IsAcquired && ((CanUpgrade() && HasEnoughLvUpCost()) || (!IsFullRank && HasEnoughStarUpCots()));
    }
    void MarkSlt() { OnSltTag = true; }
    void UnMarkSlt() { OnSltTag = false; }
};

struct RuntimeEquipmentData;
class Wallet;

// Without texts, attributes and marks, which only the details screen needs. Throws when a row is missing.
EquipViewDataModel BuildEquipUpgradeModel(const RuntimeEquipmentData& piece, const Wallet& wallet);

} // namespace DiroDA
