/*
 * Merges amounts by currency, looks up the row behind an amount and fills the record by which a
 * reward is shown. A bundle keeps each entry in a list, for order, and in a map, for lookup.
 */
#include "data/rows/economy/currency_data.h"

#include "engine/core/guard.h"

namespace DiroDA {

using namespace engine;

ShowedItemType CurrencyData::ShowedType() const {
    if (EnumType() == DiroDA::CurrencyType::Pet)
        return ShowedItemType::Pet;
    return EnumType() == DiroDA::CurrencyType::Equip ? ShowedItemType::Equip : ShowedItemType::Item;
}

// The optional separates "not looked up yet" from "looked up, no row", so the result can be null.
// It keeps the first answer even if CurrencyTemplate changes later.
const CurrencyData* CurrencyDataInfo::TemplateData() const {
    if (!data_)
        data_ = CurrencyData::GetData(CurrencyTemplate);
    return *data_;
}

void CurrencyDataInfoGroup::Add(int templateId, std::int64_t amount) {
    Add(std::make_shared<CurrencyDataInfo>(templateId, amount));
}

void CurrencyDataInfoGroup::Add(Entry info) {
    // List and map point to the same object, so an amount added through the map shows in the list
    // too: 5 and then 3 of one currency leave one entry of 8.
    const auto [held, isNew] = templateBasedDict_.try_emplace(Require(info).CurrencyTemplate, info);
    if (isNew)
        items_.push_back(std::move(info));
    else
        held->second->CurrencyAmount += info->CurrencyAmount;
}

void CurrencyDataInfoGroup::Join(const CurrencyDataInfoGroup& other) {
    // Joining a bundle to itself adds no entry, so the walk is safe then too.
    for (const Entry& info : other.items_)
        Add(info);
}

std::int64_t CurrencyDataInfoGroup::Get(int templateId) const {
    const auto found = templateBasedDict_.find(templateId);
    return found != templateBasedDict_.end() ? found->second->CurrencyAmount : 0;
}

void RewardItemModel::Set(int currencyId, std::int64_t amount) {
    if (const CurrencyData* currency = CurrencyData::GetData(currencyId))
        *this = {currency->Rarity, ToText(amount), currency->CurrencyIcon, currency->ShowedType()};
}

} // namespace DiroDA
