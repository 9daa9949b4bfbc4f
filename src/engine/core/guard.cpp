/*
 * Builds the NullReference message, naming the type that Require found nothing of.
 */
#include "engine/core/guard.h"

#include "engine/core/records/type_name.h"

namespace engine {

NullReference::NullReference(const std::type_info& type)
    : std::runtime_error("a required " + TypeName(type) + " is missing or destroyed") {}

} // namespace engine
