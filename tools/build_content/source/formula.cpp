#include "build_content/source/formula.h"

#include "engine/core/format.h"
#include "engine/core/text.h"
#include "engine/core/value.h"

#include <charconv>
#include <cmath>

namespace content {
namespace {

using Operands = std::vector<double>;

struct Function {
    std::string_view name;
    size_t arity;
    double (*apply)(const Operands&);
};

constexpr Function Functions[] = {{"min", 2, [](const Operands& x) { return std::min(x[0], x[1]); }},
                                  {"max", 2, [](const Operands& x) { return std::max(x[0], x[1]); }},
                                  {"if", 3, [](const Operands& x) { return x[0] != 0 ? x[1] : x[2]; }},
                                  {"round", 1, [](const Operands& x) { return std::round(x[0]); }},
                                  {"floor", 1, [](const Operands& x) { return std::floor(x[0]); }},
                                  {"ceil", 1, [](const Operands& x) { return std::ceil(x[0]); }},
                                  {"abs", 1, [](const Operands& x) { return std::abs(x[0]); }},
                                  {"sqrt", 1, [](const Operands& x) { return std::sqrt(x[0]); }}};

struct Operator {
    std::string_view symbol;
    int precedence;
    double (*apply)(double, double);
};

constexpr int PowerPrecedence = 4;

// Longer symbols stand before their prefixes.
constexpr Operator Operators[] = {{"==", 1, [](double a, double b) -> double { return a == b; }},
                                  {"!=", 1, [](double a, double b) -> double { return a != b; }},
                                  {"<=", 1, [](double a, double b) -> double { return a <= b; }},
                                  {">=", 1, [](double a, double b) -> double { return a >= b; }},
                                  {"<", 1, [](double a, double b) -> double { return a < b; }},
                                  {">", 1, [](double a, double b) -> double { return a > b; }},
                                  {"+", 2, [](double a, double b) { return a + b; }},
                                  {"-", 2, [](double a, double b) { return a - b; }},
                                  {"*", 3, [](double a, double b) { return a * b; }},
                                  {"/", 3, [](double a, double b) { return a / b; }},
                                  {"%", 3, [](double a, double b) { return std::fmod(a, b); }},
                                  {"^", PowerPrecedence, [](double a, double b) { return std::pow(a, b); }}};

class Parser {
public:
    Parser(std::string_view formula, const NameLookup& lookUp) : rest_(formula), lookUp_(lookUp) {}

    double Whole() {
        const double result = Expression(1);
        if (!engine::IsBlank(rest_))
            Fail("unexpected", rest_);
        if (!std::isfinite(result))
            Fail("the result is", engine::ToText(result));
        return result;
    }

private:
    [[noreturn]] static void Fail(std::string_view reason, std::string_view what) {
        throw engine::DataError(engine::Format("{0} '{1}' in a formula", reason, what));
    }

    bool Take(std::string_view symbol) {
        rest_ = engine::Trim(rest_);
        if (!rest_.starts_with(symbol))
            return false;
        rest_.remove_prefix(symbol.size());
        return true;
    }

    const Operator* TakeOperator(int leastPrecedence) {
        for (const Operator& candidate : Operators) {
            if (candidate.precedence >= leastPrecedence && Take(candidate.symbol))
                return &candidate;
        }
        return nullptr;
    }

    double Expression(int leastPrecedence) {
        double left = Take("-") ? -Expression(PowerPrecedence) : Operand();
        while (const Operator* found = TakeOperator(leastPrecedence))
            left = found->apply(left, Expression(std::min(found->precedence + 1, PowerPrecedence)));
        return left;
    }

    Operands Bracketed() {
        Operands operands{Expression(1)};
        while (Take(","))
            operands.push_back(Expression(1));
        if (!Take(")"))
            Fail("missing", ")");
        return operands;
    }

    double Call(std::string_view name) {
        const Operands operands = Bracketed();
        if (name.empty() && operands.size() == 1)
            return operands[0];
        for (const Function& function : Functions) {
            if (function.name == name && function.arity == operands.size())
                return function.apply(operands);
        }
        Fail("unknown function or wrong count of operands for", name);
    }

    double Operand() {
        double number = 0;
        if (!rest_.empty() && (std::isdigit(static_cast<unsigned char>(rest_[0])) || rest_[0] == '.')) {
            rest_.remove_prefix(std::from_chars(rest_.data(), rest_.data() + rest_.size(), number).ptr - rest_.data());
            return number;
        }
        const auto end = std::ranges::find_if_not(rest_, [](unsigned char c) { return std::isalnum(c) || c == '_'; });
        const std::string_view name(rest_.begin(), end);
        rest_.remove_prefix(name.size());
        if (Take("("))
            return Call(name);
        const auto value = lookUp_(name);
        if (!value)
            Fail("no number is named", name);
        return *value;
    }

    std::string_view rest_;
    const NameLookup& lookUp_;
};

} // namespace

double EvaluateFormula(std::string_view formula, const NameLookup& lookUp) {
    return Parser(formula, lookUp).Whole();
}

} // namespace content
