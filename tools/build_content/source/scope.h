// The formulas of the table sources. A text that starts with "=" is an expression, and in any other text each
// {expression} is replaced by its value. docs/content.md lists the operators and functions.
#pragma once

#include "build_content/source/member_reads.h"
#include "engine/core/records/value.h"

#include <map>

namespace content {

// The names that a formula can use: its own, then those of the enclosing scopes.
class Scope {
public:
    explicit Scope(const Scope* outer = nullptr) : outer_(outer) {}

    void Set(const std::string& name, engine::Value value);
    // What a table source names under `define`. Each is evaluated at its first use, so that definitions may stand in
    // any order and in any file.
    void DefineAll(const engine::Value& document);
    // Null for an unknown name.
    const engine::Value* Find(std::string_view name) const;

    // What formulas have asked for, here and in every scope inside the outermost.
    MemberReads& Reads() const { return outer_ ? outer_->Reads() : reads_; }
    // Once all formulas have run: throws DataError for a member of a used definition's records that none asked for.
    void RefuseUnreadMembers() const;

private:
    enum class State { Waiting, Evaluating, Known };

    struct Entry {
        engine::Value value;
        State state;
        // A definition as it was written.
        engine::Value source;
    };

    const Scope* outer_;
    mutable std::map<std::string, Entry, std::less<>> entries_;
    mutable MemberReads reads_;
};

// Evaluates every text in the source, in lists and maps too. Throws DataError with the formula's file and line.
engine::Value Evaluate(const engine::Value& source, const Scope& scope);

} // namespace content
