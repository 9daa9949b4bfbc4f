#pragma once

#include <optional>
#include <stdexcept>

#include "engine/core/records/fields.h"
#include "engine/core/records/type_name.h"

namespace DiroDA {

// A value that may be absent, such as a record that a stored archive lacks. Unlike a plain optional, reaching into an
// absent one throws with the name of its type, so readers need no check of their own.
template <class T>
class Nullable {
public:
    Nullable() = default;
    Nullable(std::nullopt_t) {}
    Nullable(T record) : record_(std::move(record)) {}

    explicit operator bool() const { return record_.has_value(); }
    bool has_value() const { return record_.has_value(); }
    bool operator==(const Nullable&) const = default;

    T& emplace() { return record_.emplace(); }
    void reset() { record_.reset(); }

    T* operator->() { return &Present(record_); }
    const T* operator->() const { return &Present(record_); }
    T& operator*() { return Present(record_); }
    const T& operator*() const { return Present(record_); }

private:
    friend struct engine::FieldTraits<Nullable>;

    static auto& Present(auto& record) {
        if (!record)
            throw std::runtime_error("The record " + engine::TypeName<T>() + " is absent");
        return *record;
    }

    std::optional<T> record_;
};

} // namespace DiroDA

namespace engine {

template <class T>
struct FieldTraits<DiroDA::Nullable<T>> {
    static void Read(DiroDA::Nullable<T>& field, const Value& value, const ReadContext& context) {
        ReadField(field.record_, value, context);
    }
    static Value Write(const DiroDA::Nullable<T>& field) { return ToValue(field.record_); }
};

} // namespace engine
