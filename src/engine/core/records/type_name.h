// Names of types for log lines. The short name has no namespace, enclosing class or template arguments.
#pragma once

#include <string>
#include <typeinfo>

namespace engine {

const std::string& TypeName(const std::type_info& type);
// With namespaces and enclosing classes, joined by full stops: "DiroDA.ShopItemModel".
const std::string& FullTypeName(const std::type_info& type);

template <class T>
const std::string& TypeName() {
    return TypeName(typeid(T));
}

template <class T>
const std::string& FullTypeName() {
    return FullTypeName(typeid(T));
}

} // namespace engine
