/*
 * Groups the property rows by their Group value the first time the index is needed and serves
 * lookups from it; Init only forces that build early.
 */
#include "data/rows/additional_properties_data.h"

#include "data/tables/row_index.h"

namespace DiroDA {

using namespace engine;

namespace {

const RowGroups<AdditionalPropertiesData>& GroupedBasedDict() {
    static const auto index = GroupRows(&AdditionalPropertiesData::Group);
    return index;
}

} // namespace

void AdditionalPropertiesData::Init() {
    GroupedBasedDict();
}

const AdditionalPropertiesData::Rows* AdditionalPropertiesData::GetEntryGroup(int groupKey) {
    return FindEntry(GroupedBasedDict(), groupKey);
}

} // namespace DiroDA
