#pragma once

#include <cstdint>
#include <optional>

#include "framework/foundation/vocabulary.h"
#include "player/data/save_records.h"

namespace DiroDA {

// A working copy of the player's currencies: snapshot, query and change, then flush inside a property-operation task.
// Before a snapshot and after `Dispose`, queries give 0 and nothing else has any effect.
class PlayerCurrencySetOpAssistant {
public:
    std::optional<OrderedMap<int, PlayerCurrencyStruct>> DataRepo;

    void SnapShotFromArchive();
    // Cut toward zero.
    std::int64_t QueryCurrencyAmount(int currencyId) const;
    // The first receipt of a pet's or an equipment's currency also grants it, straight into the live data.
    void AddCurrency(int currencyId, std::int64_t currencyVal);
    // There is no floor: check the amount first. An id that is not held is ignored.
    void DecCurrency(int currencyId, int currencyVal);
    void FlushToPlayerArchive(bool markModSignal) const;
    void Dispose() { DataRepo.reset(); }
};

} // namespace DiroDA
