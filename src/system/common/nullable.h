#pragma once

#include <optional>
#include <stdexcept>

#include "engine/core/records/type_name.h"

namespace DiroDA {

// A value that may be absent, such as a record that a stored archive lacks. Unlike a plain optional, reaching into an
// absent one throws with the name of its type, so readers need no check of their own.
template <class T>
class Nullable : public std::optional<T> {
public:
    using std::optional<T>::optional;

    T* operator->() { return &Present(*this); }
    const T* operator->() const { return &Present(*this); }
    T& operator*() { return Present(*this); }
    const T& operator*() const { return Present(*this); }

private:
    static auto& Present(auto& self) {
        if (!self) {
            throw std::runtime_error("The record " + engine::TypeName<T>() + " is absent");
        }
        return self.value();
    }
};

} // namespace DiroDA

namespace engine {

template <class T>
struct FieldTraits;

template <class T>
struct FieldTraits<DiroDA::Nullable<T>> : FieldTraits<std::optional<T>> {};

} // namespace engine
