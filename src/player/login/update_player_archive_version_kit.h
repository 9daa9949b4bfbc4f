#pragma once

#include <memory>

namespace DiroDA {

class LocalPlayerPropertyData;

// Brings unpacked data to the current archive version. An older document simply lacks keys, so the upgrade is a copy
// with the new number; it is made in memory only. Null gives null throughout.
struct UpdatePlayerArchiveVersionKit {
    // True for any other version, higher ones too, and for null.
    static bool NeedUpdatePlayerPropertyData(const LocalPlayerPropertyData* propertyData);
    // Gives the same copy until `Erase`.
    static std::shared_ptr<LocalPlayerPropertyData>
    UpdatePlayerPropertyData(const LocalPlayerPropertyData* propertyData);
    static std::shared_ptr<LocalPlayerPropertyData>
    DoUpdatePlayerPropertyData(const LocalPlayerPropertyData* propertyData);
    static std::shared_ptr<LocalPlayerPropertyData> Clone(const LocalPlayerPropertyData* srcDataInst);
    static void Erase();
};

} // namespace DiroDA
