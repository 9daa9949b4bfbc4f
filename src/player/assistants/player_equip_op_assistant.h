#pragma once

#include <memory>
#include <vector>

#include "data/rows/combat_entry_info.h"
#include "framework/foundation/vocabulary.h"

namespace DiroDA {

struct EquipConfig;
struct EquipPropertyData;

// One kind of equipment, owned or not.
struct RuntimeEquipmentData {
    int TemplateId = 0;
    int Lv = 1;
    int Star = 1; // stored as the record's `Rank`
    bool IsAcquired = false;

    // Null when the row is missing.
    const EquipConfig* Config() const;
    const EquipPropertyData* PropertyConfig() const;
};

// A working copy with one entry for every kind of equipment that the table shows; callers edit an entry through the
// pointer that they get. Owned pieces that the table hides have no entry and survive a flush unchanged.
class PlayerEquipOpAssistant {
public:
    using EquipPtr = std::shared_ptr<RuntimeEquipmentData>;

    // From fresh snapshots. Null for an empty dock and for equipment that is not shown.
    static EquipPtr QueryCombatTeamEquipment(EntryDockPosTag dockPos);

    // Throws before the login.
    void SnapShotFromArchive();
    EquipPtr Get(int id) const;
    // Those not yet acquired come first; within each group the highest rank, then the lowest id.
    const std::vector<EquipPtr>& Datas() const { return entries_; }
    void FlushToArchive() const;

private:
    std::vector<EquipPtr> entries_;
};

} // namespace DiroDA
