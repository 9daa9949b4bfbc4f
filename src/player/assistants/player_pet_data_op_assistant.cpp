/*
 * Loads the owned pets, works out their limits and upgrade costs, and offers them both by id and
 * as a sortable list. Map and list share the same objects, so an edit shows in both. Setters raise
 * a modify flag that a snapshot or a completed flush clears. Saving reads the map alone, so
 * neither the order of the list nor a pet missing from it affects the archive.
 */
#include "player/assistants/player_pet_data_op_assistant.h"

#include <algorithm>

#include "data/rows/character_data.h"
#include "player/assistants/player_currency_set_op_assistant.h"
#include "player/data/local_player_property_data_widget.h"

namespace DiroDA {
namespace {

using Assistant = PlayerPetDataOpAssistant;

// What a missing row would have given keeps its initial value. The pet itself always stays, or the next flush would
// delete it.
void DeriveLimitsAndCosts(PetDataExt& pet, const PlayerCurrencySetOpAssistant& currencies) {
    // Amounts too large for an int stop at its limit instead of wrapping, so a rich player still
    // passes the cost checks.
    const auto held = [&currencies](int currencyId) {
        return SaturatingCast<int>(currencies.QueryCurrencyAmount(currencyId));
    };
    pet.CurrentMaxLv = CharacterData::GetMaxLv(pet.Star);
    pet.IsFullLv = pet.Level >= CharacterData::MaxLv;
    pet.IsFullStar = pet.Star >= CharacterData::MaxStar;
    // A failure here must not end the snapshot, as one bad row would otherwise keep the remaining
    // pets from loading.
    Guard([&pet] { pet.StarUpCurrencyCostAmount = CharacterData::GetStarUpCost(pet.Star); });

    const CharacterData* character = pet.ConfigData();
    // The level-up fields then keep 0 held against a cost of 999, so `HasEnoughLvUpCost` is false
    // and no red dot appears for it.
    if (!character)
        return;
    pet.StarUpCurrencyHoldAmount = held(character->LinkedCurrency);
    // The row of the current level holds the price of the next one, and names the currency that
    // pays it.
    if (const auto numbers = CharacterNumericTemplateData::GetData2(character->PropertyTemplate, pet.Level)) {
        pet.LvUpCurrencyCostAmount = numbers->CostNum;
        pet.LvUpCurrencyHoldAmount = held(numbers->CostItem);
    }
}

} // namespace

void Assistant::SnapShotFromArchive() {
    UnMarkModifyFlag();
    Dispose();
    OrderedMap<int, PetPtr> pets;
    if (const auto data = LocalPlayerPropertyDataWidget::Property()) {
        PlayerCurrencySetOpAssistant currencies;
        currencies.SnapShotFromArchive();
        for (const PetData& record : data->OwnPets.Value) {
            const auto pet = std::make_shared<PetDataExt>(record.CloneEx<PetDataExt>());
            DeriveLimitsAndCosts(*pet, currencies);
            // Of two records with the same instance id, the later one is kept.
            pets[record.PetInstanceId] = pet;
        }
    }
    // Has to come before the move, which gives the map away.
    DataSet = pets.Values();
    DataRepo = std::move(pets);
}

// Looks up any id as it stands; `TryGetPetData` is the one that treats 0 as no pet.
Assistant::PetPtr Assistant::QueryPetInstance(int petInstanceId) const {
    const PetPtr* pet = DataRepo ? DataRepo->Find(petInstanceId) : nullptr;
    return pet ? *pet : nullptr;
}

Assistant::PetTuple Assistant::TryGetPetDataTuple(int petInstId) const {
    const PetPtr pet = TryGetPetData(petInstId);
    return pet ? PetTuple(pet->PetInstanceId, pet->PetTemplateId, pet->Star, pet->Level) : PetTuple();
}

void Assistant::TrySetPetRankStar(int petInstId, int rank, int star) {
    if (const PetPtr pet = QueryPetInstance(petInstId)) {
        pet->Rank = static_cast<std::int8_t>(rank);
        pet->Star = static_cast<std::int8_t>(star);
        MarkModifyFlag();
    }
}

void Assistant::TrySetPetDataLevel(int petInstId, int level) {
    if (const PetPtr pet = QueryPetInstance(petInstId)) {
        pet->Level = static_cast<std::int16_t>(level);
        MarkModifyFlag();
    }
}

// The local pointer keeps the pet alive after the map drops it, so it can still be found in the
// list.
void Assistant::TryDelPetInst(int petInstId) {
    if (const PetPtr pet = QueryPetInstance(petInstId)) {
        DataRepo->erase(petInstId);
        std::erase(DataSet, pet);
        MarkModifyFlag();
    }
}

// The id serves both as the template for the new pet and as its key in the map. An existing pet is
// reset to a new one before star and level are set: 7, 3, 20 gives pet 7 with star 3 and level 20.
void Assistant::TryAddAndSetPet(int petInstId, int star, int level) {
    if (!DataRepo)
        return;
    // Comes before the map is touched, so an id without a row throws and leaves no blank pet
    // behind.
    const PetData record = NewPet(petInstId);
    DataRepo->TryAdd(petInstId, std::make_shared<PetDataExt>());
    // Assigns only the record part. An existing object stays the same for those who hold it, and
    // keeps its old costs and limits.
    static_cast<PetData&>(*DataRepo->at(petInstId)) = record;
    TrySetPetRankStar(petInstId, record.Rank, star);
    TrySetPetDataLevel(petInstId, level);
}

void Assistant::TryAddAndSetPet(const PetTuple& petInst) {
    const auto [instanceId, templateId, star, level] = petInst;
    TryAddAndSetPet(instanceId, star, level);
}

void Assistant::SortDataSet() {
    // The sides are swapped for a descending order, except for the instance id: of two otherwise
    // equal pets 4 and 9, 4 comes first.
    std::ranges::sort(DataSet, [](const PetPtr& a, const PetPtr& b) {
        return std::tie(b->Rank, b->Star, b->Level, b->PetTemplateId, a->PetInstanceId) <
               std::tie(a->Rank, a->Star, a->Level, a->PetTemplateId, b->PetInstanceId);
    });
}

void Assistant::FlushToPlayerArchive(bool markModSignal) {
    const auto data = LocalPlayerPropertyDataWidget::Property();
    if (!data || !DataRepo)
        return;
    std::vector<PetData> pets = PetData::CloneArrayEx(DataRepo->Values());
    // Saves by instance id, so pets added or deleted in a different order still give the same
    // sequence.
    std::ranges::stable_sort(pets, {}, &PetData::PetInstanceId);
    data->OwnPets.Flush(std::move(pets), markModSignal);
    UnMarkModifyFlag();
}

void Assistant::Dispose() {
    DataRepo.reset();
    DataSet.clear();
}

} // namespace DiroDA
