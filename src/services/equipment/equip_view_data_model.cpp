/*
 * Fills the part of a model that comes from the piece, its two table rows and the wallet; holdings
 * are copied, so a later payment needs a new model.
 */
#include "services/equipment/equip_view_data_model.h"

#include "data/rows/equip_data.h"
#include "player/assistants/player_equip_op_assistant.h"
#include "services/common/wallet.h"

namespace DiroDA {

EquipViewDataModel BuildEquipUpgradeModel(const RuntimeEquipmentData& piece, const Wallet& wallet) {
    const EquipConfig& kind = Require(piece.Config());
    const EquipPropertyData& level = Require(piece.PropertyConfig());
    EquipViewDataModel model;
    model.TemplateId = piece.TemplateId;
    model.Icon = kind.EquipIcon;
    model.Rank = kind.Rank;
    model.IsAcquired = piece.IsAcquired;

    model.Lv = piece.Lv;
    model.CurrenctMaxLv = EquipConfig::GetMaxLv(piece.Star);
    // This is the end of the level table, while the cap above depends on the star: a piece can be
    // at its cap and not be full.
    model.IsFullLv = level.IsMaxLeveled();
    model.LvUpCurrencyHoldAmount = wallet.Held(level.CostId);
    model.LvUpCurrencyCostAmount = level.CostAmount;

    model.EquipBreakLv = piece.Star;
    model.IsFullRank = piece.Star == EquipConfig::MaxStar;
    model.StarUpCurrencyHoldAmount = wallet.Held(kind.BreakItemType);
    // At the top star this cost has no use, and ShowRedDot tests IsFullRank before it.
    model.StarUpCurrencyCostAmount = EquipConfig::GetStarUpCost(piece.Star);
    model.StarUpCurrencyIcon = Wallet::IconOf(kind.BreakItemType);
    return model;
}

} // namespace DiroDA
