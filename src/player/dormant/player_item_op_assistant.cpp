/*
 * Items are copied into a map keyed by id, changed there and handed back whole by the flush. The
 * snapshot has to come first: without it look-ups find nothing, changes are refused and the flush
 * does nothing.
 */
#include "player/dormant/player_item_op_assistant.h"

#include "data/rows/economy/currency_data.h"
#include "player/data/local_player_property_data_widget.h"

namespace DiroDA {

void PlayerItemOpAssistant::SnapShotFromArchive() {
    DataRepo.emplace();
    // Without live data the copy is empty yet present, so items can still be added. Of two entries
    // with one id the later wins.
    if (const auto data = LocalPlayerPropertyDataWidget::Property())
        for (const Item& item : data->OwnItem.Value)
            (*DataRepo)[item.ItemId] = item;
}

const Item* PlayerItemOpAssistant::TryGetItem(int itemId) const {
    return itemId != 0 && DataRepo && DataRepo->contains(itemId) ? &DataRepo->at(itemId) : nullptr;
}

std::int64_t PlayerItemOpAssistant::TryGetItemCount(int itemId) const {
    const Item* item = TryGetItem(itemId);
    return item ? item->ItemCount : 0;
}

bool PlayerItemOpAssistant::ItemCountIsEnough(int itemId, std::int64_t count) const {
    // A count of 0 is still not enough when the item is not held.
    return HasItem(itemId) && TryGetItemCount(itemId) >= count;
}

bool PlayerItemOpAssistant::ItemOutMaximumNumber(int itemId, int amount) const {
    const auto row = itemId > 0 ? ItemData::GetData(itemId) : nullptr;
    // With a maximum of 100 and 30 to add, 70 held still fits and 71 does not. The subtraction is
    // done in 64 bits, so it cannot overflow.
    return !row || std::int64_t{row->MaximumNumber} - amount < TryGetItemCount(itemId);
}

bool PlayerItemOpAssistant::AddItemCount(int itemId, int count) {
    if (!DataRepo || itemId == 0 || count <= 0)
        return false;
    Item& item = (*DataRepo)[itemId];
    item.ItemId = itemId;
    item.ItemCount = engine::WrappingAdd(item.ItemCount, count);
    return true;
}

bool PlayerItemOpAssistant::DecItemCount(int itemId, int count) {
    if (count <= 0 || !HasItem(itemId))
        return false;
    // Taking 7 from 5 removes the entry and still returns true; ask ItemCountIsEnough first if a
    // shortage must be refused.
    if (TryGetItemCount(itemId) > count)
        DataRepo->at(itemId).ItemCount -= count;
    else
        DataRepo->erase(itemId);
    return true;
}

void PlayerItemOpAssistant::AddItemCount(const std::vector<int>& itemIdSet, const std::vector<int>& itemCountSet) {
    // A refused pair is passed over and the rest still apply.
    for (std::size_t i = 0; i < std::min(itemIdSet.size(), itemCountSet.size()); ++i)
        AddItemCount(itemIdSet[i], itemCountSet[i]);
}

void PlayerItemOpAssistant::DecItemCount(const std::vector<int>& itemIdSet, const std::vector<int>& itemCountSet) {
    for (std::size_t i = 0; i < std::min(itemIdSet.size(), itemCountSet.size()); ++i)
        DecItemCount(itemIdSet[i], itemCountSet[i]);
}

void PlayerItemOpAssistant::FlushToPlayerArchive(bool markModSignal) const {
    const auto data = LocalPlayerPropertyDataWidget::Property();
    if (data && DataRepo)
        data->OwnItem.Flush(Item::CloneArrayEx(std::views::values(*DataRepo)), markModSignal);
}

} // namespace DiroDA
