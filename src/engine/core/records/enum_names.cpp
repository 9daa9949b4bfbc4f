/*
 * Turns the text of an enumerator list, as captured by the macros, into a table of names and
 * values. The constructor splits the text at commas and counts as the compiler does; lookups then
 * scan the members in declaration order.
 */
#include "engine/core/records/enum_names.h"

#include "engine/core/text.h"

#include <algorithm>
#include <stdexcept>

namespace engine {
namespace {

std::string_view PrintedName(std::string_view identifier) {
    identifier = Trim(identifier);
    return identifier.ends_with('_') ? identifier.substr(0, identifier.size() - 1) : identifier;
}

int64_t ParseLiteral(std::string_view text) {
    const std::string literal = ReplaceAll(Trim(text), "'", "");
    char* end = nullptr;
    // Base 0 accepts 0x10 as 16 and 010 as 8. Digit separators were removed because strtoll stops
    // at them; anything left over, such as an expression, is refused.
    const int64_t value = std::strtoll(literal.c_str(), &end, 0);
    if (*end != '\0')
        throw std::logic_error("an enumerator's value must be a number or an earlier member: " + literal);
    return value;
}

} // namespace

EnumTable::EnumTable(std::string_view declaration) {
    int64_t next = 0;
    for (const std::string& entry : Split(declaration, ',')) {
        // A trailing comma leaves a blank entry.
        if (IsBlank(entry))
            continue;
        const auto sides = Split(entry, '=');
        if (sides.size() > 1) {
            // Members are stored under their printed names, so the reference must be put in that
            // form too.
            const Member* earlier = Find(PrintedName(sides[1]));
            next = earlier ? earlier->value : ParseLiteral(sides[1]);
        }
        // "Ally = 1, Hostile, Unkown, TOTAL = Unkown" gives 1, 2, 3 and 3: the lookup sets next
        // back to 3, and counting would go on from 4.
        members_.push_back({std::string(PrintedName(sides[0])), next++});
    }
}

const EnumTable::Member* EnumTable::Find(int64_t value) const {
    const auto found = std::ranges::find(members_, value, &Member::value);
    return found != members_.end() ? &*found : nullptr;
}

const EnumTable::Member* EnumTable::Find(std::string_view name) const {
    const auto found = std::ranges::find(members_, name, &Member::name);
    return found != members_.end() ? &*found : nullptr;
}

std::string EnumTable::NameOf(int64_t value) const {
    const Member* member = Find(value);
    return member ? member->name : std::to_string(value);
}

} // namespace engine
