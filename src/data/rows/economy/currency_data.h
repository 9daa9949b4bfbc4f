// Everything that the player owns in amounts is a currency row: gold, tickets, materials and the shards of pets and
// equipment. Also the bundle of amounts that a drop gives, and the record by which a reward is shown.
#pragma once

#include "data/tables/table_row.h"
#include "engine/core/records/enum_names.h"

#include <optional>

namespace DiroDA {

ENGINE_ENUM(CurrencyType, int32_t, Currency = 1, Ticket, Pet, Equip, OnlyForShow = 100);
// The frame that an item cell draws.
ENGINE_ENUM(ShowedItemType, int32_t, Pet, Equip, Item);

struct CurrencyData : TableRow<CurrencyData> {
    static constexpr int GoldID = 900100001;
    static constexpr int IdleEnchantCurrencyID = 900100002;
    static constexpr int EquipEnchantCurrencyID = 900100003;
    static constexpr int PetEnchantCurrencyID = 900100004;
    static constexpr int DiamondID = 900200001;
    static constexpr int EquipTicketID = 900200002;
    static constexpr int PetTicketID = 900200003;
    static constexpr int GoldDungeonTicketID = 900300001;
    static constexpr int RandomPetID = 900900001;
    static constexpr int RandomEquipID = 900900002;

    int CurrencyName = 0;
    int CurrencyInfo = 0;
    std::vector<int> Source;
    std::string CurrencyIcon;
    int CurrencyType = 0;
    int Rarity = 0;
    ROW_FIELDS(CurrencyName, CurrencyInfo, Source, CurrencyIcon, CurrencyType, Rarity)

    DiroDA::CurrencyType EnumType() const { return static_cast<DiroDA::CurrencyType>(CurrencyType); }
    ShowedItemType ShowedType() const;
};

struct ItemData : TableRow<ItemData> {
    int ItemName = 0;
    std::string ItemIcon;
    int MaximumNumber = 0;
    int ItemRarity = 0;
    int ItemDescription = 0;
    ROW_FIELDS(ItemName, ItemIcon, MaximumNumber, ItemRarity, ItemDescription)
};

class CurrencyDataInfo {
public:
    CurrencyDataInfo(int currencyTemplate = 0, std::int64_t currencyAmount = 0)
        : CurrencyTemplate(currencyTemplate), CurrencyAmount(currencyAmount) {}

    // Looked up once, also when there is no row.
    const CurrencyData* TemplateData() const;

    int CurrencyTemplate;
    std::int64_t CurrencyAmount; // many rolls may add up to more than 32 bits hold

private:
    mutable std::optional<const CurrencyData*> data_;
};

// Amounts merged by currency.
class CurrencyDataInfoGroup {
public:
    using Entry = std::shared_ptr<CurrencyDataInfo>;

    void Add(int templateId, std::int64_t amount);
    // An entry whose currency is new here is shared, not copied.
    void Add(Entry info);
    void Join(const CurrencyDataInfoGroup& other);
    std::int64_t Get(int templateId) const;

    // In the order in which each currency first came.
    const std::vector<Entry>& Items() const { return items_; }

private:
    std::vector<Entry> items_;
    std::unordered_map<int, Entry> templateBasedDict_;
};

struct EquipmentMaterialInfo {
    int ItemTemplateID = 0;
    int ItemAmount = 0;
};

struct RewardItemModel {
    int Rank = 0;
    std::string Amount;
    std::string Icon;
    ShowedItemType ShowedType = ShowedItemType::Pet;

    // Shows the exact amount. Changes nothing when the currency has no row.
    void Set(int currencyId, std::int64_t amount);
    const std::string& GetItemIcon() const { return Icon; }
};

} // namespace DiroDA
