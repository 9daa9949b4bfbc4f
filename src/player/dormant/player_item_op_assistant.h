#pragma once

#include <map>
#include <optional>
#include <vector>

#include "player/data/save_records.h"

namespace DiroDA {

// A working copy of the player's items, used like the currency assistant. Adding applies no cap: ask
// `ItemOutMaximumNumber` first.
class PlayerItemOpAssistant {
public:
    std::optional<std::map<int, Item>> DataRepo;

    void SnapShotFromArchive();

    // Null when not held.
    const Item* TryGetItem(int itemId) const;
    bool HasItem(int itemId) const { return TryGetItem(itemId) != nullptr; }
    // 0 when not held.
    std::int64_t TryGetItemCount(int itemId) const;
    bool ItemCountIsEnough(int itemId, std::int64_t count) const;
    // Also true for an id without an item row.
    bool ItemOutMaximumNumber(int itemId, int amount) const;

    bool AddItemCount(int itemId, int count);
    // An item that runs out is removed.
    bool DecItemCount(int itemId, int count);
    // Pair by pair, as far as both lists go.
    void AddItemCount(const std::vector<int>& itemIdSet, const std::vector<int>& itemCountSet);
    void DecItemCount(const std::vector<int>& itemIdSet, const std::vector<int>& itemCountSet);

    void FlushToPlayerArchive(bool markModSignal) const;
    void Dispose() { DataRepo.reset(); }
};

} // namespace DiroDA
