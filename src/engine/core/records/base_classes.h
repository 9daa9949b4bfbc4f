// Questions about inheritance where a class is known only by its type_info, so that dynamic_cast cannot be written.
#pragma once

#include <string_view>
#include <typeinfo>

namespace engine {

// The address of the `wanted` part of an object whose real class is `actual`; null when it is no `wanted`.
void* UpCast(void* object, const std::type_info& actual, const std::type_info& wanted);

// Whether the class, or one of its bases, has that short name.
bool IsOrDerivesFrom(const std::type_info& type, std::string_view className);

} // namespace engine
