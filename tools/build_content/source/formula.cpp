/*
 * Evaluates a formula by recursive descent without building a tree: `rest_` is the unread text,
 * and each step takes something off its front and returns a value. Expression handles operators by
 * precedence, Operand the values between them, and Parts the indexes and members behind a name,
 * call or bracket. Because values are worked out while reading, both branches of an `if` are
 * evaluated, and an error in either is thrown.
 */
#include "build_content/source/formula.h"

#include "build_content/source/formula_functions.h"
#include "build_content/source/words.h"
#include "engine/core/format.h"

#include <charconv>
#include <cmath>

namespace content {

using namespace engine;

namespace {

struct Operator {
    std::string_view symbol;
    int precedence;
};

constexpr int PowerPrecedence = 5;
// A symbol stands before any shorter one that it starts with.
constexpr Operator Operators[] = {{"..", 1},
                                  {"==", 2},
                                  {"!=", 2},
                                  {"<=", 2},
                                  {">=", 2},
                                  {"<", 2},
                                  {">", 2},
                                  {"+", 3},
                                  {"-", 3},
                                  {"*", 4},
                                  {"/", 4},
                                  {"%", 4},
                                  {"^", PowerPrecedence}};

bool IsDigit(char c) {
    return c >= '0' && c <= '9';
}

// Works the value out while it reads the text.
class Parser {
public:
    Parser(std::string_view text, const NameLookup& lookUp, MemberReads& reads)
        : rest_(text), lookUp_(lookUp), reads_(reads) {}

    Value Whole() {
        Value value = Expression();
        if (Peek() != '\0')
            throw DataError(Format("unexpected '{0}'", rest_));
        // Only the end result is checked, so an infinite step inside may pass: min(1 / 0, 5) gives
        // 5.
        if (value.IsNumber() && !std::isfinite(value.Number()))
            throw DataError(Format("the result is '{0}'", value.Number()));
        return value;
    }

private:
    // `weakest` is the lowest precedence that this call may take; weaker operators are left for
    // its caller.
    Value Expression(int weakest = 1) {
        // The minus binds less tightly than ^, so -2^2 is -4, but more tightly than the other
        // operators.
        Value left = Take("-") ? NumberValue(-Expression(PowerPrecedence).Number()) : Operand();
        // The right side takes only stronger operators, so 7-2-1 is (7-2)-1 = 4. The cap lets ^
        // take itself again, so 2^3^2 is 2^9 = 512.
        while (const Operator* next = TakeOperator(weakest))
            left = ApplyOperator(next->symbol, left, Expression(std::min(next->precedence + 1, PowerPrecedence)));
        return left;
    }

    const Operator* TakeOperator(int weakest) {
        if (Peek() == '\0')
            return nullptr;
        // The precedence is tested before Take, which would remove the symbol from the text.
        for (const Operator& candidate : Operators)
            if (candidate.symbol[0] == rest_[0] && candidate.precedence >= weakest && Take(candidate.symbol))
                return &candidate;
        return nullptr;
    }

    Value Operand() {
        if (IsDigit(Peek()) || Peek() == '.')
            return Number();
        if (Take("'"))
            return Quoted();
        if (Take("(")) {
            const Value inner = Expression();
            Expect(")");
            return Parts(inner);
        }
        const std::string_view name = Name();
        if (Take("("))
            return Parts(CallFunction(name, Arguments(), reads_));
        const Value* known = lookUp_(name);
        if (!known)
            throw DataError(Format("unknown name '{0}'", name));
        return Parts(*known);
    }

    // Follows [index] and .member.
    Value Parts(const Value& whole) {
        if (Take("[")) {
            const Value index = Expression();
            Expect("]");
            return Parts(ItemOf(whole, index, reads_));
        }
        // In `a..b` the first dot begins a range and not a member, so it must stay.
        if (!rest_.starts_with("..") && Take("."))
            return Parts(MemberOf(whole, Name(), reads_));
        return whole;
    }

    // Called after the opening bracket is taken. At least one argument is read, so `f()` is
    // refused.
    Value::List Arguments() {
        Value::List arguments;
        do {
            arguments.push_back(Expression());
        } while (Take(","));
        Expect(")");
        return arguments;
    }

    Value Number() {
        // Cut before a range, as `1..5` would otherwise read as `1.` and leave `.5`.
        const std::string_view digits = rest_.substr(0, rest_.find(".."));
        double number = 0;
        const char* end = std::from_chars(digits.data(), digits.data() + digits.size(), number).ptr;
        if (end == digits.data())
            throw DataError(Format("expected a number at '{0}'", rest_));
        rest_.remove_prefix(static_cast<size_t>(end - digits.data()));
        return NumberValue(number);
    }

    // There is no escape, so a text cannot contain a single quote. Without a closing quote the
    // whole rest is taken and Expect throws.
    Value Quoted() {
        const std::string text(rest_.substr(0, rest_.find('\'')));
        rest_.remove_prefix(text.size());
        Expect("'");
        return text;
    }

    std::string_view Name() {
        const std::string_view name(rest_.begin(), std::ranges::find_if_not(rest_, IsNameCharacter));
        if (name.empty())
            throw DataError(Format("expected a value at '{0}'", rest_));
        rest_.remove_prefix(name.size());
        return name;
    }

    // Skips spaces and line ends first. The 0 at the end of the text lets callers compare without
    // testing for emptiness.
    char Peek() {
        while (!rest_.empty() && (rest_[0] == ' ' || rest_[0] == '\n'))
            rest_.remove_prefix(1);
        return rest_.empty() ? '\0' : rest_[0];
    }

    bool Take(std::string_view symbol) {
        const bool found = Peek() == symbol[0] && rest_.starts_with(symbol);
        if (found)
            rest_.remove_prefix(symbol.size());
        return found;
    }

    void Expect(std::string_view symbol) {
        if (!Take(symbol))
            throw DataError(Format("expected '{0}'", symbol));
    }

    std::string_view rest_;
    const NameLookup& lookUp_;
    MemberReads& reads_;
};

} // namespace

Value EvaluateFormula(std::string_view formula, const NameLookup& lookUp, MemberReads& reads) {
    return Parser(formula, lookUp, reads).Whole();
}

} // namespace content
