/*
 * Renews the version number of unpacked player data. The login asks whether the number differs,
 * takes a renewed copy and then erases the cached pointer. The source object is left unchanged.
 */
#include "player/login/update_player_archive_version_kit.h"

#include "player/data/local_player_property_data.h"

namespace DiroDA {
namespace {

using DataPtr = std::shared_ptr<LocalPlayerPropertyData>;

DataPtr& NewVersionPlayerPropertyData() {
    static DataPtr data;
    return data;
}

} // namespace

bool UpdatePlayerArchiveVersionKit::NeedUpdatePlayerPropertyData(const LocalPlayerPropertyData* propertyData) {
    return !propertyData || propertyData->PROPERTYVERSION != PropertyVersionConst::PropertyVersionTag;
}

DataPtr UpdatePlayerArchiveVersionKit::UpdatePlayerPropertyData(const LocalPlayerPropertyData* propertyData) {
    // While a copy is cached the argument is not looked at, so other data passed before `Erase`
    // would get the earlier copy. A null source caches nothing, and the next call tries again.
    if (!NewVersionPlayerPropertyData())
        NewVersionPlayerPropertyData() = DoUpdatePlayerPropertyData(propertyData);
    return NewVersionPlayerPropertyData();
}

DataPtr UpdatePlayerArchiveVersionKit::DoUpdatePlayerPropertyData(const LocalPlayerPropertyData* propertyData) {
    DataPtr copy = Clone(propertyData);
    if (copy)
        copy->PROPERTYVERSION = PropertyVersionConst::PropertyVersionTag;
    return copy;
}

DataPtr UpdatePlayerArchiveVersionKit::Clone(const LocalPlayerPropertyData* srcDataInst) {
    return srcDataInst ? std::make_shared<LocalPlayerPropertyData>(*srcDataInst) : nullptr;
}

// Must follow each upgrade; a caller that took the copy keeps it alive.
void UpdatePlayerArchiveVersionKit::Erase() {
    NewVersionPlayerPropertyData() = nullptr;
}

} // namespace DiroDA
