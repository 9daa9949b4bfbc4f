/*
 * Answers a component's questions about its entity by reading the datum on each call, so no copy
 * can go stale. EntityDatum has to be set before any of these is used.
 */
#include "battle/entity/components/entity_comp.h"

#include "battle/entity/entity_datum.h"

namespace DiroDA {

int EntityCompBasal::EntryInstId() const {
    return Require(EntityDatum).EntityInstId;
}

int EntityCompBasal::EntryTemplate() const {
    return Require(EntityDatum).BasalId;
}

Faction EntityCompBasal::EntryCamp() const {
    return Require(EntityDatum).EntityCamp;
}

int EntityCompBasal::EntryLv() const {
    return Require(EntityDatum).EntityLevel;
}

const std::string& EntityCompBasal::EntryName() const {
    return Require(EntityDatum).EntityName;
}

} // namespace DiroDA
