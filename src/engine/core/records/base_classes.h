// Questions about inheritance where a class is known only by its type_info, so that dynamic_cast cannot be written.
#pragma once

#include <string_view>
#include <typeinfo>

namespace engine {

// Whether it is that class, or has it among its bases. A name is the short name of the class.
bool IsOrDerivesFrom(const std::type_info& type, const std::type_info& wanted);
bool IsOrDerivesFrom(const std::type_info& type, std::string_view className);

} // namespace engine
