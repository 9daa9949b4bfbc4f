// What the player holds of two currencies, each an icon and an amount. The template is the piece `currency_info`.
#pragma once

#include "services/common/reward_list.h"
#include "ui/nodes/route.h"
#include "widgets/replace_sprite.h"

namespace DiroDA {

// Keeps no amounts of its own: the setters write straight to the nodes, so a change in what the
// player holds shows only after the next call.
class CurrencyInfoCtl_Handle : public UiControlHandle<CurrencyInfoCtl_Handle> {
public:
    static constexpr const char* UiOcxCtlFetchToken = "Shop_CurrencyInfo_2";

    // A currency without an entry stays as it was.
    void SetHoldCurrencyArg(const std::vector<CurrencyHolding>& currencySet) {
        // The place in the list picks the pair: entry 0 fills the first amount and icon, entry 1
        // the second, and any later entry is ignored.
        if (const auto first = TryGetValue(currencySet, 0); first.found) {
            SetCurrencyHoldings1(first.value.Amount);
            SetIconCurrency1(TryObtainSprite(first.value.Icon));
        }
        if (const auto second = TryGetValue(currencySet, 1); second.found) {
            SetCurrencyHoldings2(second.value.Amount);
            SetIconCurrency2(TryObtainSprite(second.value.Icon));
        }
    }

    // Formatted by the same GenNumberText as the prices of the goods cell, so an amount held and a
    // price read alike.
    void SetCurrencyHoldings1(int amount) { WidgetCtlLayer2_Shiop_CurrencyHoldings1.SetText(GenNumberText(amount)); }
    void SetCurrencyHoldings2(int amount) { WidgetCtlLayer2_Shiop_CurrencyHoldings2.SetText(GenNumberText(amount)); }
    void SetIconCurrency1(SpritePtr icon) { ReplaceSprite(WidgetCtlLayer2_Shop_IconCurrency1, std::move(icon)); }
    void SetIconCurrency2(SpritePtr icon) { ReplaceSprite(WidgetCtlLayer2_Shop_IconCurrency2, std::move(icon)); }

private:
    UI_NODE(WidgetCtlLayer2_Shiop_CurrencyHoldings1, UiTextKey);
    UI_NODE(WidgetCtlLayer2_Shiop_CurrencyHoldings2, UiTextKey);
    UI_NODE(WidgetCtlLayer2_Shop_IconCurrency1, Image);
    UI_NODE(WidgetCtlLayer2_Shop_IconCurrency2, Image);
};

} // namespace DiroDA
