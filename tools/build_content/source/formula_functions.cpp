/*
 * Does the work behind the operators, functions, indexes and members of formulas. Arithmetic is
 * done in doubles and passes through NumberValue, which brings whole results back to integers.
 * Functions are found in one table that also gives their number of arguments. Where a member is
 * asked for by name, the read is noted in MemberReads first, so that unread members can be found
 * later.
 */
#include "build_content/source/formula_functions.h"

#include "data/rows/number_text.h"
#include "engine/core/format.h"

#include <cmath>

namespace content {

using namespace engine;

namespace {

using Arguments = const Value::List&;

constexpr int64_t LongestList = 100000;

// Both ends are included, and an end before the start gives an empty list. 1..100000 is the
// longest list from 1 that passes.
Value Range(int64_t first, int64_t last) {
    if (last - first >= LongestList)
        throw DataError("the list is too long");
    Value::List items;
    for (int64_t number = first; number <= last; ++number)
        items.emplace_back(number);
    return items;
}

Value Repeat(Arguments given) {
    // The range supplies the length and its limit; its numbers are then overwritten.
    Value items = Range(1, given[1].Integer());
    std::ranges::fill(items.Items(), given[0]);
    return items;
}

Value Where(Arguments given) {
    Value::List items = given[0].Items();
    // Compared as text, so values of different kinds match when they print alike.
    std::erase_if(items, [&](const Value& item) { return item.At(given[1].Text()).ToString() != given[2].ToString(); });
    return items;
}

Value Values(Arguments given) {
    Value::List items;
    for (const auto& member : given[0].Members())
        items.push_back(member.value);
    return items;
}

Value Get(Arguments given) {
    const Value* member = given[0].Find(given[1].Text());
    return member ? *member : given[2];
}

// Fails rather than shortening the list, so that surplus items are noticed.
Value AtMost(Arguments given) {
    if (std::ssize(given[0].Items()) > given[1].Integer())
        given[0].Fail(Format("only {0} of these {1} items would be used", given[1], given[0].Items().size()));
    return given[0];
}

struct Function {
    std::string_view name;
    size_t arity;
    Value (*call)(Arguments);
    // Its second argument names a member of its first.
    bool readsMember = false;
};

// The functions index their arguments unchecked and rely on CallFunction to compare the count.
// `if` only chooses between values already worked out.
constexpr Function Functions[] = {
    {"if", 3, [](Arguments given) { return given[given[0].Number() != 0 ? 1 : 2]; }},
    {"min", 2, [](Arguments given) { return NumberValue(std::min(given[0].Number(), given[1].Number())); }},
    {"max", 2, [](Arguments given) { return NumberValue(std::max(given[0].Number(), given[1].Number())); }},
    {"round", 1, [](Arguments given) { return NumberValue(std::round(given[0].Number())); }},
    {"floor", 1, [](Arguments given) { return NumberValue(std::floor(given[0].Number())); }},
    {"ceil", 1, [](Arguments given) { return NumberValue(std::ceil(given[0].Number())); }},
    {"abs", 1, [](Arguments given) { return NumberValue(std::abs(given[0].Number())); }},
    {"sqrt", 1, [](Arguments given) { return NumberValue(std::sqrt(given[0].Number())); }},
    {"count", 1, [](Arguments given) { return Value(given[0].Items().size()); }},
    {"flag", 1, [](Arguments given) { return Value(given[0].Number() != 0); }},
    {"amount", 1, [](Arguments given) { return Value(DiroDA::GenNumberText(given[0].Integer())); }},
    {"grouped", 1, [](Arguments given) { return Value(Format("{0:N0}", given[0].Integer())); }},
    {"at_most", 2, AtMost},
    {"repeat", 2, Repeat},
    {"where", 3, Where, true},
    {"values", 1, Values},
    {"get", 3, Get, true},
};

// The first character is enough to choose, since ApplyOperator has dealt with == and !=. The
// default is > or >=.
double Calculate(std::string_view symbol, double left, double right) {
    switch (symbol.front()) {
    case '+':
        return left + right;
    case '-':
        return left - right;
    case '*':
        return left * right;
    case '/':
        return left / right;
    case '%':
        // Takes the sign of the left side: -7 % 3 is -1.
        return std::fmod(left, right);
    case '^':
        return std::pow(left, right);
    case '<':
        return symbol == "<" ? left < right : left <= right;
    default:
        return symbol == ">" ? left > right : left >= right;
    }
}

} // namespace

// 6 / 2 gives the integer 3, and 7 / 2 stays 3.5. Below the limit a double holds whole numbers
// exactly; infinity and NaN fail the first test and stay doubles.
Value NumberValue(double number) {
    constexpr double LargestExactInteger = 9e15;
    const bool whole = std::abs(number) < LargestExactInteger && number == std::trunc(number);
    return whole ? Value(static_cast<int64_t>(number)) : Value(number);
}

Value ApplyOperator(std::string_view symbol, const Value& left, const Value& right) {
    if (symbol == "..")
        return Range(left.Integer(), right.Integer());
    // Equality goes by the printed text, so it also serves values that are not numbers. For !=
    // with equal sides, true == false gives 0.
    if (symbol == "==" || symbol == "!=")
        return (left.ToString() == right.ToString()) == (symbol == "==") ? 1 : 0;
    return NumberValue(Calculate(symbol, left.Number(), right.Number()));
}

Value CallFunction(std::string_view name, Arguments arguments, MemberReads& reads) {
    const auto* function = std::ranges::find(Functions, name, &Function::name);
    if (function == std::end(Functions))
        throw DataError(Format("unknown function '{0}'", name));
    if (arguments.size() != function->arity)
        throw DataError(Format("{0} takes {1} arguments", name, function->arity));
    if (function->readsMember)
        reads.Note(arguments[0], arguments[1].Text());
    return function->call(arguments);
}

// The result refers into the container, which must outlive it.
const Value& ItemOf(const Value& container, const Value& index, MemberReads& reads) {
    if (container.IsMap()) {
        // A map is asked by text, so index 3 looks for the member '3'.
        reads.Note(container, index.ToString());
        return container.At(index.ToString());
    }
    if (index.Integer() < 1 || std::cmp_greater(index.Integer(), container.Items().size()))
        throw DataError(Format("no item {0} in a list of {1}", index, container.Items().size()));
    return container.Items()[static_cast<size_t>(index.Integer() - 1)];
}

Value MemberOf(const Value& container, std::string_view name, MemberReads& reads) {
    reads.Note(container, name);
    if (!container.IsList())
        return container.At(name);
    // For a list of pets, `pets.price` gives their prices in the same order.
    Value::List members;
    for (const Value& item : container.Items())
        members.push_back(item.At(name));
    return members;
}

} // namespace content
