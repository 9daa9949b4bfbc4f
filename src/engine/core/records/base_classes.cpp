/*
 * Answers inheritance questions by walking the runtime type structures of the C++ ABI, depth
 * first, with the class itself tested before its bases. Both public functions share this walk and
 * differ only in the test they pass. Access is not looked at, so private bases count too.
 */
#include "engine/core/records/base_classes.h"

#include "engine/core/records/type_name.h"

#include <algorithm>
#include <cxxabi.h>
#include <span>

namespace engine {
namespace {

// <cxxabi.h> lays open how the compiler lists a class's bases.
template <class Matches>
bool AnyClass(const std::type_info& type, const Matches& matches) {
    if (matches(type))
        return true;
    // This form describes one public, non-virtual base. Other classes with bases use the form
    // below, and a class without bases matches neither, which ends the walk.
    if (const auto* single = dynamic_cast<const abi::__si_class_type_info*>(&type))
        return AnyClass(*single->__base_type, matches);
    const auto* several = dynamic_cast<const abi::__vmi_class_type_info*>(&type);
    // The array is declared with one element but holds __base_count of them, hence the span from
    // its first.
    return several && std::ranges::any_of(std::span(&several->__base_info[0], several->__base_count),
                                          [&](const auto& base) { return AnyClass(*base.__base_type, matches); });
}

} // namespace

bool IsOrDerivesFrom(const std::type_info& type, const std::type_info& wanted) {
    return AnyClass(type, [&](const std::type_info& each) { return each == wanted; });
}

bool IsOrDerivesFrom(const std::type_info& type, std::string_view className) {
    return AnyClass(type, [&](const std::type_info& each) { return TypeName(each) == className; });
}

} // namespace engine
