#pragma once

#include <tuple>
#include <vector>

#include "framework/foundation/vocabulary.h"

namespace DiroDA {

// The entries of a service, in display order and by key. The service fills both containers itself; entries that
// readers edit are `shared_ptr`s. A lookup that misses gives the value-initialised entry.
template <class KeyT, class ValT>
class KeyedEntrySet {
public:
    std::vector<ValT> DataSet;
    OrderedMap<KeyT, ValT> DataRepo;

    int Count() const { return static_cast<int>(DataSet.size()); }
    bool HasEntry(const KeyT& key) const { return DataRepo.contains(key); }
    ValT TryGetEntry(const KeyT& key) const { return std::get<1>(TryGetValAtKey(key)); }

    // Gives (found, entry, index).
    std::tuple<bool, ValT, int> TryGetEntryAtIdx(int idx) const {
        const bool found = idx >= 0 && idx < Count();
        return {found, found ? DataSet[idx] : ValT{}, idx};
    }

    // Gives (found, entry, key).
    std::tuple<bool, ValT, KeyT> TryGetValAtKey(const KeyT& key) const {
        const ValT* entry = DataRepo.Find(key);
        return {entry != nullptr, entry ? *entry : ValT{}, key};
    }

protected:
    void ClearEntries() {
        DataSet.clear();
        DataRepo.clear();
    }
};

} // namespace DiroDA
