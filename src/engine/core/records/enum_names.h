// Enumerations that know the names of their members, for log lines and for content files.
//
//     ENGINE_ENUM(Faction, uint8_t, Ally = 1, Hostile, Unkown, TOTAL = Unkown);
//
// A value is a number or an earlier member; of two members with one value the first gives the name. A name that C++
// reserves is written with a trailing underscore, which is not printed: NULL_ prints as "NULL".
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#define ENGINE_ENUM(Name, Underlying, ...)                                                                             \
    enum class Name : Underlying;                                                                                      \
    [[maybe_unused]] constexpr const char* EnumDeclaration(Name) {                                                     \
        return #__VA_ARGS__;                                                                                           \
    }                                                                                                                  \
    enum class Name : Underlying { __VA_ARGS__ }

// The same, inside a class.
#define ENGINE_MEMBER_ENUM(Name, Underlying, ...)                                                                      \
    enum class Name : Underlying;                                                                                      \
    [[maybe_unused]] friend constexpr const char* EnumDeclaration(Name) {                                              \
        return #__VA_ARGS__;                                                                                           \
    }                                                                                                                  \
    enum class Name : Underlying { __VA_ARGS__ }

namespace engine {

class EnumTable {
public:
    struct Member {
        std::string name;
        int64_t value;
    };

    explicit EnumTable(std::string_view declaration);

    const std::vector<Member>& Members() const { return members_; }
    const Member* Find(int64_t value) const;
    const Member* Find(std::string_view name) const;
    std::string NameOf(int64_t value) const;

private:
    std::vector<Member> members_;
};

template <class E>
concept NamedEnum = std::is_enum_v<E> && requires(E value) { EnumDeclaration(value); };

// Empty for an enumeration declared without names.
template <class E>
const EnumTable& EnumTableOf() {
    static const EnumTable table([] {
        if constexpr (NamedEnum<E>)
            return EnumDeclaration(E{});
        else
            return "";
    }());
    return table;
}

template <class E>
constexpr std::underlying_type_t<E> ToUnderlying(E value) {
    return static_cast<std::underlying_type_t<E>>(value);
}

// The member's name, or the value in decimal when no member has it.
template <class E>
std::string EnumName(E value) {
    return EnumTableOf<E>().NameOf(static_cast<int64_t>(value));
}

template <NamedEnum E>
bool IsDefined(E value) {
    return EnumTableOf<E>().Find(static_cast<int64_t>(value)) != nullptr;
}

template <NamedEnum E>
std::optional<E> ParseEnum(std::string_view name) {
    const auto* member = EnumTableOf<E>().Find(name);
    return member ? std::optional(static_cast<E>(member->value)) : std::nullopt;
}

// Every member, in declaration order.
template <NamedEnum E>
std::vector<E> EnumValues() {
    std::vector<E> values;
    for (const auto& member : EnumTableOf<E>().Members())
        values.push_back(static_cast<E>(member.value));
    return values;
}

} // namespace engine
