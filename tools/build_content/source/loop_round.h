// One round of an `each`. A mistake in a loop lies more often in the item than in the formula that trips over it, so
// refusals name both.
#pragma once

#include "engine/core/format.h"
#include "engine/core/records/value.h"

namespace content {

// " (pet at pets.yaml:8)", or " (level 3)" for an item that is written nowhere.
inline std::string DescribeRound(std::string_view name, const engine::Value& item) {
    return item.place.file ? engine::Format(" ({0} at {1})", name, item.place)
                           : engine::Format(" ({0} {1})", name, item);
}

// Adds the description to a DataError from the work.
template <class Work>
void InRound(const std::string& description, const Work& work) {
    try {
        work();
    } catch (const engine::DataError& error) {
        throw engine::DataError(error.what() + description);
    }
}

} // namespace content
