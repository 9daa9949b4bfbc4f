// A document tree: what JSON and the content sources are read into and written from. Members keep their order, and a
// value read from a content source remembers its file and line, so that whoever refuses it can say where it stands.
#pragma once

#include <concepts>
#include <cstdint>
#include <stdexcept>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace engine {

// A document or one of its values is not what its reader needs.
class DataError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

struct SourcePlace {
    const char* file = nullptr; // lives as long as the process
    int line = 0;

    // "file:line", or "" when unknown.
    std::string ToString() const;
};

class Value {
public:
    struct Member;
    using List = std::vector<Value>;
    using Map = std::vector<Member>;

    Value();
    Value(bool flag);
    Value(double number);
    Value(std::string text);
    Value(const char* text);
    Value(List items);
    Value(Map members);
    template <std::integral T>
    Value(T number);
    Value(const Value&);
    Value(Value&&) noexcept;
    Value& operator=(const Value&);
    Value& operator=(Value&&) noexcept;
    ~Value();

    bool IsNull() const;
    bool IsFlag() const;
    bool IsInteger() const;
    // True for integers too.
    bool IsNumber() const;
    bool IsText() const;
    bool IsList() const;
    bool IsMap() const;

    // Each of these fails for a value of another kind.
    bool Flag() const;
    int64_t Integer() const;
    double Number() const;
    const std::string& Text() const;
    const List& Items() const;
    List& Items();
    const Map& Members() const;
    Map& Members();

    // The member of that name; null when there is none or this is no map.
    const Value* Find(std::string_view key) const;
    Value* Find(std::string_view key);
    // The member of that name, which must be there.
    const Value& At(std::string_view key) const;
    // Replaces or appends a member. A null value becomes a map first.
    Value& Set(std::string_view key, Value value);
    void Erase(std::string_view key);

    // Throws DataError: "file:line: reason: value".
    [[noreturn]] void Fail(std::string_view reason) const;

    // A text as it stands, and anything else as JSON.
    std::string ToString() const;

    SourcePlace place;

private:
    template <class T>
    const T& Expect(std::string_view reason) const;

    std::variant<std::monostate, bool, int64_t, double, std::string, List, Map> data_;
};

struct Value::Member {
    std::string key;
    Value value;
};

// Defined here because it needs the whole of Member.
template <std::integral T>
Value::Value(T number) : data_(static_cast<int64_t>(number)) {}

// Throws DataError for malformed text. A leading byte-order mark is dropped.
Value ParseJson(std::string_view text);

// Compact, with non-ASCII text unescaped and reals in their shortest form, ".0" added to whole ones.
std::string WriteJson(const Value& value);

} // namespace engine
