/*
 * Keeps the player's currencies in a map by id between a snapshot and a flush. Amounts change only
 * in that map, but the first receipt of a currency linked to a pet or an equipment also adds that
 * item to the live data at once. Discarding the copy therefore drops the amounts and keeps the
 * item.
 */
#include "player/assistants/player_currency_set_op_assistant.h"

#include <algorithm>

#include "data/rows/character_data.h"
#include "data/rows/economy/currency_data.h"
#include "data/rows/equip_data.h"
#include "player/assistants/pet_data_ext.h"
#include "player/data/local_player_property_data_widget.h"

namespace DiroDA {
namespace {

// Raises no signal: whoever shows the pets also watches the currencies, one of which comes with each new pet.
void GrantPet(int currencyId) {
    // Only the first row linked to the currency counts. A pet already owned is not added twice,
    // which matters when an earlier copy was discarded and the currency counts as new again. Pet
    // working copies taken before this lack the new pet, so take them afterwards.
    for (const auto* row : CharacterData::GetAllData()) {
        if (row->LinkedCurrency == currencyId) {
            auto& pets = LocalPlayerPropertyDataWidget::RequireProperty().OwnPets.Value;
            if (std::ranges::count(pets, row->Key, &PetData::PetTemplateId) == 0)
                pets.push_back(NewPet(row->Key));
            return;
        }
    }
}

void GrantEquipment(int currencyId) {
    for (const auto* row : EquipConfig::GetAllData()) {
        if (row->BreakItemType == currencyId) {
            auto& owned = LocalPlayerPropertyDataWidget::RequireProperty().PlayerEquipmentSet;
            if (std::ranges::count(owned.Value, row->Key, &EquipmentData::TemplateId) == 0) {
                EquipmentData& equipment = owned.Value.emplace_back();
                equipment.TemplateId = row->Key;
                equipment.Level = 1;
                equipment.Rank = 1;
                // Marked only when a piece was really added.
                owned.MarkModSignal();
            }
            return;
        }
    }
}

void GrantLinkedItem(int currencyId) {
    const auto row = CurrencyData::GetData(currencyId);
    if (row && row->EnumType() == CurrencyType::Pet)
        GrantPet(currencyId);
    else if (row && row->EnumType() == CurrencyType::Equip)
        GrantEquipment(currencyId);
}

} // namespace

void PlayerCurrencySetOpAssistant::SnapShotFromArchive() {
    // Made even without player data, so the copy is then empty but usable.
    DataRepo.emplace();
    if (const auto data = LocalPlayerPropertyDataWidget::Property())
        for (const PlayerCurrencyStruct& currency : data->OwnCurrencySet.Value)
            (*DataRepo)[currency.CurrencyId] = currency;
}

std::int64_t PlayerCurrencySetOpAssistant::QueryCurrencyAmount(int currencyId) const {
    const PlayerCurrencyStruct* entry = DataRepo ? DataRepo->Find(currencyId) : nullptr;
    return entry ? SaturatingCast<std::int64_t>(entry->CurrencyAmount) : 0;
}

void PlayerCurrencySetOpAssistant::AddCurrency(int currencyId, std::int64_t currencyVal) {
    if (!DataRepo)
        return;
    // Holding an entry, not a positive amount, decides what is new: a currency spent down to 0
    // keeps its entry and grants nothing when received again.
    if (!DataRepo->contains(currencyId)) {
        (*DataRepo)[currencyId].CurrencyId = currencyId;
        // The entry already exists here with its initial amount, and the sum below is added
        // whether or not an item was granted.
        GrantLinkedItem(currencyId);
    }
    DataRepo->at(currencyId).CurrencyAmount += currencyVal;
}

void PlayerCurrencySetOpAssistant::DecCurrency(int currencyId, int currencyVal) {
    if (PlayerCurrencyStruct* entry = DataRepo ? DataRepo->Find(currencyId) : nullptr)
        entry->CurrencyAmount -= currencyVal;
}

void PlayerCurrencySetOpAssistant::FlushToPlayerArchive(bool markModSignal) const {
    const auto data = LocalPlayerPropertyDataWidget::Property();
    if (!data || !DataRepo)
        return;
    // Works on a copy of the values, so the map stays usable after the flush. Amounts 5, 9, 5 for
    // ids 1, 2, 3 are saved as ids 2, 1, 3.
    std::vector<PlayerCurrencyStruct> currencies = DataRepo->Values();
    // Stable, so that the same play always gives the same archive text.
    std::ranges::stable_sort(currencies, std::greater(), &PlayerCurrencyStruct::CurrencyAmount);
    data->OwnCurrencySet.Flush(std::move(currencies), markModSignal);
}

} // namespace DiroDA
