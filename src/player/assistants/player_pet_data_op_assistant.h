#pragma once

#include <memory>
#include <optional>
#include <tuple>

#include "framework/foundation/vocabulary.h"
#include "player/assistants/pet_data_ext.h"

namespace DiroDA {

// A working copy of the player's pets; callers may edit a pet through the pointer that they get. A change does not
// refresh a pet's costs and limits: flush and snapshot again. Without a snapshot nothing is found, changed or flushed.
class PlayerPetDataOpAssistant {
public:
    using PetPtr = std::shared_ptr<PetDataExt>;
    // Instance id, template id, star, level.
    using PetTuple = std::tuple<int, int, int, int>;

    std::optional<OrderedMap<int, PetPtr>> DataRepo;
    // The same pets, but for those added since the snapshot.
    std::vector<PetPtr> DataSet;

    void SnapShotFromArchive();

    PetPtr QueryPetInstance(int petInstanceId) const;
    PetPtr TryGetPetData(int petInstId) const { return petInstId != 0 ? QueryPetInstance(petInstId) : nullptr; }
    bool HasPet(int petInstId) const { return QueryPetInstance(petInstId) != nullptr; }
    // All 0 when the pet is not held.
    PetTuple TryGetPetDataTuple(int petInstId) const;

    void TrySetPetRankStar(int petInstId, int rank, int star);
    void TrySetPetDataLevel(int petInstId, int level);
    void TryDelPetInst(int petInstId);
    void TryAddAndSetPet(int petInstId, int star, int level);
    void TryAddAndSetPet(const PetTuple& petInst);
    // Highest rank first, then star, level and template id.
    void SortDataSet();

    void MarkModifyFlag() { modified_ = true; }
    void UnMarkModifyFlag() { modified_ = false; }
    bool HasModifyFlag() const { return modified_; }

    void FlushToPlayerArchive(bool markModSignal);
    void Dispose();

private:
    bool modified_ = false;
};

} // namespace DiroDA
