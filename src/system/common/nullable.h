#pragma once

#include <optional>

namespace DiroDA {

// A value that may be absent, such as a record that a stored archive lacks. Unlike a plain optional, reaching into an
// absent one throws, so readers need no check of their own.
template <class T>
class Nullable : public std::optional<T> {
public:
    using std::optional<T>::optional;

    T* operator->() { return &this->value(); }
    const T* operator->() const { return &this->value(); }
    T& operator*() { return this->value(); }
    const T& operator*() const { return this->value(); }
};

} // namespace DiroDA

namespace engine {

template <class T>
struct FieldTraits;

template <class T>
struct FieldTraits<DiroDA::Nullable<T>> : FieldTraits<std::optional<T>> {};

} // namespace engine
