/*
 * Evaluates the formulas in table sources and looks up the names they use. Evaluate walks lists
 * and maps down to their texts, and a text is calculated with Scope::Find as its lookup. Find in
 * turn calls Evaluate for a definition that is still waiting, so the two recurse through one
 * another, and the state of the entry stops a circle.
 */
#include "build_content/source/scope.h"

#include "build_content/source/formula.h"
#include "engine/core/format.h"

namespace content {

using namespace engine;

namespace {

Value Calculate(std::string_view formula, const Scope& scope) {
    return EvaluateFormula(formula, [&scope](std::string_view name) { return scope.Find(name); }, scope.Reads());
}

// The result is text even when the value is a number: with n = 5, "{n}" gives the text "5", while
// "=n" keeps the number. An expression ends at the first '}', and a '}' outside one is copied as
// it stands.
std::string Interpolate(std::string_view text, const Scope& scope) {
    std::string result;
    for (size_t open = text.find('{'); open != text.npos; open = text.find('{')) {
        const size_t close = text.find('}', open);
        if (close == text.npos)
            throw DataError("expected '}'");
        result.append(text.substr(0, open));
        result += Calculate(text.substr(open + 1, close - open - 1), scope).ToString();
        text.remove_prefix(close + 1);
    }
    return result.append(text);
}

Value EvaluateText(const Value& source, const Scope& scope) {
    const std::string_view text = source.Text();
    try {
        Value result = text.starts_with('=') ? Calculate(text.substr(1), scope) : Interpolate(text, scope);
        // A value that is only passed along keeps the place where it was written, which is where to correct it.
        if (!result.place.file)
            result.place = source.place;
        return result;
    } catch (const DataError& error) {
        source.Fail(error.what());
    }
}

} // namespace

void Scope::Set(const std::string& name, Value value) {
    entries_.insert_or_assign(name, Entry{std::move(value), State::Known});
}

void Scope::DefineAll(const Value& document) {
    const Value* definitions = document.Find("define");
    if (!definitions || definitions->IsNull())
        return;
    // A name that Set has entered before counts as defined too.
    for (const auto& [name, source] : definitions->Members())
        if (!entries_.try_emplace(name, Entry{{}, State::Waiting, source}).second)
            source.Fail(Format("'{0}' is defined twice", name));
}

const Value* Scope::Find(std::string_view name) const {
    const auto found = entries_.find(name);
    if (found == entries_.end())
        return outer_ ? outer_->Find(name) : nullptr;
    Entry& entry = found->second;
    if (entry.state == State::Evaluating)
        throw DataError(Format("'{0}' is defined by itself", name));
    if (entry.state == State::Waiting) {
        entry.state = State::Evaluating;
        // The definition is evaluated in the scope that holds it, not in the one that asked, so it
        // cannot see the asker's own names. Other entries may change meanwhile; references into a
        // std::map stay valid.
        entry.value = Evaluate(entry.source, *this);
        entry.state = State::Known;
    }
    return &entry.value;
}

void Scope::RefuseUnreadMembers() const {
    for (const auto& [name, entry] : entries_)
        if (entry.state == State::Known)
            Reads().RefuseUnread(name, entry.source);
}

Value Evaluate(const Value& source, const Scope& scope) {
    if (source.IsText())
        return EvaluateText(source, scope);
    Value result = source;
    if (result.IsList())
        for (Value& item : result.Items())
            item = Evaluate(item, scope);
    else if (result.IsMap())
        for (auto& member : result.Members())
            member.value = Evaluate(member.value, scope);
    return result;
}

} // namespace content
