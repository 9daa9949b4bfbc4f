// One list of fields per record drives its JSON, its place in a template and its cloning:
//
//     void Describe(FieldList& fields) { fields("Key", Key)("Name", Name); }
//
// A field is a flag, number, enumeration, text, another record, a vector, array, optional, shared_ptr or text-keyed
// OrderedMap of these, or any type with a FieldTraits of its own.
#pragma once

#include "engine/core/records/enum_names.h"
#include "engine/core/records/ordered_map.h"
#include "engine/core/records/value.h"

#include <array>
#include <limits>
#include <memory>
#include <optional>

namespace engine {

class CloneMap;
class SceneObject;

struct ReadContext {
    // Hand-written content: an unknown member is refused instead of skipped, and a number may stand for a text.
    bool authored = false;
    // In a template, the node whose component is being read. References are looked up from here.
    SceneObject* node = nullptr;
};

// Specialise with `static void Read(T&, const Value&, const ReadContext&)`, which refuses with Value::Fail. Add
// `static Value Write(const T&)` if the type is ever written, and `static void Copy(T& to, const T& from, const
// CloneMap&)` if assignment would not do for a clone.
template <class T>
struct FieldTraits;

template <class T>
void ReadField(T& field, const Value& value, const ReadContext& context = {}) {
    FieldTraits<T>::Read(field, value, context);
}

template <class T>
Value ToValue(const T& field) {
    if constexpr (requires { FieldTraits<T>::Write(field); })
        return FieldTraits<T>::Write(field);
    else
        throw DataError("a field of this type cannot be written");
}

template <class T>
void CopyField(T& to, const T& from, const CloneMap& map) {
    if constexpr (requires { FieldTraits<T>::Copy(to, from, map); })
        FieldTraits<T>::Copy(to, from, map);
    else
        to = from;
}

template <class T>
T FromValue(const Value& value, const ReadContext& context = {}) {
    T result{};
    ReadField(result, value, context);
    return result;
}

// Throws DataError. Unknown members are skipped and missing ones keep their defaults.
template <class T>
T FromJson(std::string_view text) {
    return FromValue<T>(ParseJson(text));
}

template <class T>
std::string ToJson(const T& record) {
    return WriteJson(ToValue(record));
}

class FieldList {
public:
    template <class T>
    FieldList& operator()(std::string_view name, T& field) {
        return Add(name, &field, OperationsOf<T>);
    }

    void Read(const Value& map, const ReadContext& context) const;
    Value Write() const;
    // `source` describes another object of the same class.
    void CopyFrom(const FieldList& source, const CloneMap& map) const;
    void Clear();

    FieldList();
    ~FieldList();

private:
    struct Operations {
        void (*read)(void*, const Value&, const ReadContext&);
        Value (*write)(const void*);
        void (*copy)(void*, const void*, const CloneMap&);
    };

    struct Field {
        std::string_view name;
        void* address;
        const Operations* operations;
    };

    template <class T>
    static constexpr Operations OperationsOf{[](void* field, const Value& value, const ReadContext& context) {
                                                 ReadField(*static_cast<T*>(field), value, context);
                                             },
                                             [](const void* field) { return ToValue(*static_cast<const T*>(field)); },
                                             [](void* to, const void* from, const CloneMap& map) {
                                                 CopyField(*static_cast<T*>(to), *static_cast<const T*>(from), map);
                                             }};

    FieldList& Add(std::string_view name, void* address, const Operations& operations);
    const Field* Find(std::string_view name, size_t guess) const;

    std::vector<Field> fields_;
};

template <class T>
concept Record = requires(T& record, FieldList& fields) { record.Describe(fields); };

template <Record T>
struct FieldTraits<T> {
    static void Read(T& record, const Value& value, const ReadContext& context) {
        FieldList fields;
        record.Describe(fields);
        fields.Read(value, context);
    }
    static Value Write(const T& record) {
        FieldList fields;
        const_cast<T&>(record).Describe(fields); // Describe only takes addresses
        return fields.Write();
    }
    static void Copy(T& to, const T& from, const CloneMap& map) {
        FieldList target;
        FieldList source;
        to.Describe(target);
        const_cast<T&>(from).Describe(source);
        target.CopyFrom(source, map);
    }
};

template <>
struct FieldTraits<bool> {
    static void Read(bool& field, const Value& value, const ReadContext&) { field = value.Flag(); }
    static Value Write(bool field) { return field; }
};

int64_t ReadInteger(const Value& value, int64_t min, uint64_t max);
double ReadReal(const Value& value, double largest);
int64_t ReadEnumerator(const Value& value, const EnumTable& table);
// The double that prints as the float does: 0.1f is written as 0.1.
double WidenAsPrinted(float number);

template <std::integral T>
struct FieldTraits<T> {
    static void Read(T& field, const Value& value, const ReadContext&) {
        field = static_cast<T>(ReadInteger(value, std::numeric_limits<T>::min(), std::numeric_limits<T>::max()));
    }
    static Value Write(T field) { return field; }
};

template <std::floating_point T>
struct FieldTraits<T> {
    static void Read(T& field, const Value& value, const ReadContext&) {
        field = static_cast<T>(ReadReal(value, std::numeric_limits<T>::max()));
    }
    static Value Write(float field) { return WidenAsPrinted(field); }
    static Value Write(double field) { return field; }
};

// Read from a member's name or from a number, and written as a number.
template <class T>
    requires std::is_enum_v<T>
struct FieldTraits<T> {
    static void Read(T& field, const Value& value, const ReadContext&) {
        field = value.IsText() ? static_cast<T>(ReadEnumerator(value, EnumTableOf<T>()))
                               : static_cast<T>(FromValue<std::underlying_type_t<T>>(value));
    }
    static Value Write(T field) { return ToUnderlying(field); }
};

// Null reads as empty.
template <>
struct FieldTraits<std::string> {
    static void Read(std::string& field, const Value& value, const ReadContext& context);
    static Value Write(const std::string& field) { return field; }
};

template <>
struct FieldTraits<Value> {
    static void Read(Value& field, const Value& value, const ReadContext&) { field = value; }
    static Value Write(const Value& field) { return field; }
};

// Null reads as empty.
template <class T>
struct FieldTraits<std::vector<T>> {
    static void Read(std::vector<T>& field, const Value& value, const ReadContext& context) {
        field.clear();
        if (value.IsNull())
            return;
        field.reserve(value.Items().size());
        for (const Value& item : value.Items())
            field.push_back(FromValue<T>(item, context));
    }
    static Value Write(const std::vector<T>& field) {
        Value::List items;
        for (const T& item : field)
            items.push_back(ToValue(item));
        return items;
    }
    static void Copy(std::vector<T>& to, const std::vector<T>& from, const CloneMap& map) {
        if constexpr (std::is_arithmetic_v<T>) {
            to = from;
        } else {
            to.resize(from.size());
            for (size_t i = 0; i < from.size(); ++i)
                CopyField(to[i], from[i], map);
        }
    }
};

template <class T, size_t Size>
struct FieldTraits<std::array<T, Size>> {
    static void Read(std::array<T, Size>& field, const Value& value, const ReadContext& context) {
        if (value.Items().size() != Size)
            value.Fail("expected " + std::to_string(Size) + " entries");
        for (size_t i = 0; i < Size; ++i)
            ReadField(field[i], value.Items()[i], context);
    }
    static Value Write(const std::array<T, Size>& field) {
        Value::List items;
        for (const T& item : field)
            items.push_back(ToValue(item));
        return items;
    }
    static void Copy(std::array<T, Size>& to, const std::array<T, Size>& from, const CloneMap& map) {
        for (size_t i = 0; i < Size; ++i)
            CopyField(to[i], from[i], map);
    }
};

template <class T>
struct FieldTraits<std::optional<T>> {
    static void Read(std::optional<T>& field, const Value& value, const ReadContext& context) {
        field.reset();
        if (!value.IsNull())
            ReadField(field.emplace(), value, context);
    }
    static Value Write(const std::optional<T>& field) { return field ? ToValue(*field) : Value(); }
    static void Copy(std::optional<T>& to, const std::optional<T>& from, const CloneMap& map) {
        if (from)
            CopyField(to.emplace(), *from, map);
        else
            to.reset();
    }
};

// Clones share what the pointer holds: the place for large data that never changes, such as animation clips.
template <class T>
    requires requires { sizeof(FieldTraits<std::remove_const_t<T>>); }
struct FieldTraits<std::shared_ptr<T>> {
    static void Read(std::shared_ptr<T>& field, const Value& value, const ReadContext& context) {
        auto read = value.IsNull() ? nullptr : std::make_shared<std::remove_const_t<T>>();
        if (read)
            ReadField(*read, value, context);
        field = std::move(read);
    }
    static Value Write(const std::shared_ptr<T>& field) { return field ? ToValue(*field) : Value(); }
};

template <class T>
struct FieldTraits<OrderedMap<std::string, T>> {
    using Map = OrderedMap<std::string, T>;

    static void Read(Map& field, const Value& value, const ReadContext& context) {
        field.clear();
        if (value.IsNull())
            return;
        for (const auto& [key, member] : value.Members())
            ReadField(field[key], member, context);
    }
    static Value Write(const Map& field) {
        Value::Map members;
        for (const auto& [key, member] : field)
            members.push_back({key, ToValue(member)});
        return members;
    }
    static void Copy(Map& to, const Map& from, const CloneMap& map) {
        to.clear();
        for (const auto& [key, member] : from)
            CopyField(to[key], member, map);
    }
};

} // namespace engine
