/*
 * Holds one node of a document tree in a variant and gives checked access to it. The typed getters
 * go through Expect, which ends in Fail when the variant holds another kind, so a wrong document
 * surfaces as a DataError that quotes the value. Maps are plain vectors of members searched in
 * order by Find, on which At and Set are built. The place travels with the value when it is copied
 * or moved.
 */
#include "engine/core/records/value.h"

#include "engine/core/format.h"

#include <algorithm>
#include <utility>

namespace engine {

std::string SourcePlace::ToString() const {
    return file ? Format("{0}:{1}", file, line) : "";
}

Value::Value() = default;
Value::Value(bool flag) : data_(flag) {}
Value::Value(double number) : data_(number) {}
Value::Value(std::string text) : data_(std::move(text)) {}
// Without this overload a string literal would become a bool, since the language prefers that
// conversion to building a std::string. The pointer must not be null.
Value::Value(const char* text) : data_(std::string(text)) {}
Value::Value(List items) : data_(std::move(items)) {}
Value::Value(Map members) : data_(std::move(members)) {}
Value::Value(const Value&) = default;
Value::Value(Value&&) noexcept = default;
Value& Value::operator=(Value&&) noexcept = default;
Value::~Value() = default;

// Through a copy, since `other` may be a part of this value.
Value& Value::operator=(const Value& other) {
    return *this = Value(other);
}

bool Value::IsNull() const {
    return std::holds_alternative<std::monostate>(data_);
}

bool Value::IsFlag() const {
    return std::holds_alternative<bool>(data_);
}

bool Value::IsInteger() const {
    return std::holds_alternative<int64_t>(data_);
}

bool Value::IsNumber() const {
    return IsInteger() || std::holds_alternative<double>(data_);
}

bool Value::IsText() const {
    return std::holds_alternative<std::string>(data_);
}

bool Value::IsList() const {
    return std::holds_alternative<List>(data_);
}

bool Value::IsMap() const {
    return std::holds_alternative<Map>(data_);
}

template <class T>
const T& Value::Expect(std::string_view reason) const {
    // get_if gives null for another alternative instead of throwing, so the error can carry the
    // reason and the place.
    const T* held = std::get_if<T>(&data_);
    if (!held)
        Fail(reason);
    return *held;
}

bool Value::Flag() const {
    return Expect<bool>("expected true or false");
}

int64_t Value::Integer() const {
    return Expect<int64_t>("expected a whole number");
}

double Value::Number() const {
    // An integer beyond 2^53 may be rounded here; Integer gives it exactly.
    return IsInteger() ? static_cast<double>(Integer()) : Expect<double>("expected a number");
}

const std::string& Value::Text() const {
    return Expect<std::string>("expected a text");
}

const Value::List& Value::Items() const {
    return Expect<List>("expected a list");
}

Value::List& Value::Items() {
    // Casting const away is allowed because this overload is only called on a non-const value.
    return const_cast<List&>(std::as_const(*this).Items());
}

const Value::Map& Value::Members() const {
    return Expect<Map>("expected a map");
}

Value::Map& Value::Members() {
    return const_cast<Map&>(std::as_const(*this).Members());
}

const Value* Value::Find(std::string_view key) const {
    // The search is linear and the first match wins. The pointer leads into the vector, so
    // appending or erasing members can invalidate it.
    if (IsMap()) {
        for (const Member& member : Members())
            if (member.key == key)
                return &member.value;
    }
    return nullptr;
}

Value* Value::Find(std::string_view key) {
    return const_cast<Value*>(std::as_const(*this).Find(key));
}

const Value& Value::At(std::string_view key) const {
    const Value* member = Find(key);
    if (!member)
        Fail(Format("'{0}' is missing", key));
    return *member;
}

Value& Value::Set(std::string_view key, Value value) {
    if (IsNull())
        data_ = Map();
    // The whole Value is assigned, so the member takes the new value's place too and keeps its
    // position in the map.
    if (Value* member = Find(key))
        return *member = std::move(value);
    // Members fails here if this value is neither null nor a map. The returned reference holds
    // only until the vector next grows or shifts.
    return Members().emplace_back(std::string(key), std::move(value)).value;
}

void Value::Erase(std::string_view key) {
    // Unlike Set, this fails on a null value. A missing key changes nothing.
    std::erase_if(Members(), [key](const Member& member) { return member.key == key; });
}

void Value::Fail(std::string_view reason) const {
    // Counted in bytes of the JSON. It keeps a refused list or map from flooding the message.
    constexpr size_t LongestQuote = 120;
    std::string quote = WriteJson(*this);
    if (quote.size() > LongestQuote)
        quote = quote.substr(0, LongestQuote) + "...";
    throw DataError(Format("{0}{1}{2}: {3}", place, place.file ? ": " : "", reason, quote));
}

std::string Value::ToString() const {
    return IsText() ? Text() : WriteJson(*this);
}

} // namespace engine
