#include "engine/core/records/base_classes.h"

#include "engine/core/records/type_name.h"

#include <algorithm>
#include <cxxabi.h>
#include <span>

namespace engine {

// The runtime's own test of whether a handler for `wanted` catches an `actual`; it also adjusts the address.
void* UpCast(void* object, const std::type_info& actual, const std::type_info& wanted) {
    constexpr unsigned NotBehindAPointer = 1;
    return wanted.__do_catch(&actual, &object, NotBehindAPointer) ? object : nullptr;
}

bool IsOrDerivesFrom(const std::type_info& type, std::string_view className) {
    if (TypeName(type) == className)
        return true;
    if (const auto* single = dynamic_cast<const abi::__si_class_type_info*>(&type))
        return IsOrDerivesFrom(*single->__base_type, className);
    const auto* several = dynamic_cast<const abi::__vmi_class_type_info*>(&type);
    return several &&
           std::ranges::any_of(std::span(&several->__base_info[0], several->__base_count),
                               [className](const auto& base) { return IsOrDerivesFrom(*base.__base_type, className); });
}

} // namespace engine
