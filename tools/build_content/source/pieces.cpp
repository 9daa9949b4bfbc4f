/*
 * Expands templates written in YAML. The Define methods fill the library first; Expand then walks
 * a source tree and returns a new one, with references in texts replaced, `use` replaced by the
 * named piece, and `each` and `if` resolved inside lists. An Expansion carries the names bound at
 * one level: a piece starts with only its parameters, a round of an `each` with a copy of the
 * names around it. Formulas also see the table names, which the whole library shares.
 */
#include "build_content/source/pieces.h"

#include "build_content/source/code_facts.h"
#include "build_content/source/formula.h"
#include "build_content/source/loop_round.h"
#include "build_content/source/words.h"
#include "build_content/source/yaml.h"
#include "engine/core/files.h"
#include "engine/core/format.h"

namespace content {

using engine::Format;
using engine::Value;

namespace {

// Recursion is noticed only by depth: 40 uses inside each other pass, and the next is refused.
constexpr int DeepestUse = 40;

// Gives a built value the place of its source, so that later errors can point there.
Value At(Value value, const Value& source) {
    value.place = source.place;
    return value;
}

// Null, 0, false and an empty text count as false; lists and maps are true even when empty.
bool IsTrue(const Value& value) {
    if (value.IsFlag())
        return value.Flag();
    if (value.IsNumber())
        return value.Number() != 0;
    return !value.IsNull() && !(value.IsText() && value.Text().empty());
}

// Maps are merged member by member and children are appended; anything else is replaced.
void Merge(Value& base, const std::string& key, Value addition) {
    // Merging {w: 5} over {w: 1, h: 2} gives {w: 5, h: 2}.
    Value* old = base.Find(key);
    if (old && old->IsMap() && addition.IsMap())
        for (auto& member : addition.Members())
            Merge(*old, member.key, std::move(member.value));
    else if (old && old->IsList() && addition.IsList() && key == "children")
        std::ranges::move(addition.Items(), std::back_inserter(old->Items()));
    else
        base.Set(key, std::move(addition));
}

// Searches depth first and gives the first match; the starting node itself is not compared.
Value* FindNode(Value& node, std::string_view name) {
    Value* children = node.Find("children");
    if (!children || !children->IsList())
        return nullptr;
    for (Value& child : children->Items()) {
        const Value* childName = child.Find("name");
        if (Value* found = childName && childName->ToString() == name ? &child : FindNode(child, name))
            return found;
    }
    return nullptr;
}

void EditNodes(Value& root, Value edits) {
    for (auto& [name, changes] : edits.Members()) {
        // Looked up anew for each edit, since an earlier one may have changed the tree.
        Value* node = FindNode(root, name);
        if (!node)
            changes.Fail(Format("the piece has no node '{0}' to edit", name));
        for (auto& change : changes.Members())
            Merge(*node, change.key, std::move(change.value));
    }
}

} // namespace

// The expansion of one piece, or of one round of an `each`, with the names that are bound there.
class Pieces::Expansion {
public:
    Expansion(const Pieces& library, int depth) : library_(library), depth_(depth) {}

    Value Expand(const Value& source) const {
        if (source.IsText())
            return Substitute(source);
        if (source.IsMap())
            return source.Find("use") ? ExpandUse(source) : ExpandMap(source);
        if (!source.IsList())
            return source;
        Value::List items;
        for (const Value& item : source.Items())
            AppendItem(items, item);
        return At(std::move(items), source);
    }

private:
    void AppendItem(Value::List& items, const Value& item) const {
        if (item.IsText() && item.Text().starts_with("$*")) {
            // Bound values are already expanded, so the items are copied as they are. Null adds
            // nothing.
            if (const Value& list = Named(item.Text().substr(2), item); !list.IsNull())
                std::ranges::copy(list.Items(), std::back_inserter(items));
        } else if (const Value* each = item.Find("each")) {
            // The count or list is expanded once, outside the rounds. An `if` beside the `each`
            // stays in the body, and so is tested in every round.
            Repeat(items, Without(item, "each"), Expand(*each));
        } else if (const Value* condition = item.Find("if")) {
            if (IsTrue(Expand(*condition)))
                items.push_back(Expand(Without(item, "if")));
        } else {
            items.push_back(Expand(item));
        }
    }

    void Repeat(Value::List& items, const Value& body, const Value& rounds) const {
        const int64_t count = rounds.IsList() ? std::ssize(rounds.Items()) : rounds.Integer();
        for (int64_t i = 0; i < count; ++i) {
            // A copy for each round keeps its names out of the next.
            Expansion round = *this;
            // `i` counts from 0 and `n` from 1: with `each: 3` they end at 2 and 3.
            round.names_.Set("i", At(i, rounds));
            round.names_.Set("n", At(i + 1, rounds));
            std::string description;
            if (rounds.IsList()) {
                description = DescribeRound("item", rounds.Items()[i]);
                const Value& item = round.names_.Set("item", rounds.Items()[i]);
                // A record's members become names too, and replace `i`, `n` or `item` if they are
                // called so. The loop runs over a copy, because `item` lies inside the names that
                // Set changes.
                for (const auto& [name, value] : item.IsMap() ? item.Members() : Value::Map())
                    round.names_.Set(name, value);
            }
            InRound(description, [&] { round.AppendItem(items, body); });
        }
    }

    static Value Without(Value map, std::string_view key) {
        map.Erase(key);
        return map;
    }

    // A member that is nothing but a null parameter is left out, so that parameters can be optional.
    Value ExpandMap(const Value& source) const {
        Value map = At(Value::Map(), source);
        for (const auto& [key, member] : source.Members()) {
            Value expanded = Expand(member);
            // A null that is written in the source itself is kept.
            if (!expanded.IsNull() || member.IsNull())
                map.Set(Substitute(At(key, member)).ToString(), std::move(expanded));
        }
        return map;
    }

    Value ExpandUse(const Value& source) const {
        // The caller's members are expanded with the caller's names; the piece's own names are not
        // visible to them.
        Value given = ExpandMap(source);
        const auto found = library_.pieces_.find(given.At("use").Text());
        if (found == library_.pieces_.end())
            given.At("use").Fail("no such piece");
        if (depth_ == DeepestUse)
            given.At("use").Fail("the piece uses itself");
        given.Erase("use");

        Expansion inner(library_, depth_ + 1);
        if (const Value* parameters = found->second.Find("params")) {
            // Parameters are bound in turn, so a fallback can refer to those before it.
            for (const auto& [name, fallback] : parameters->Members()) {
                const Value* argument = given.Find(name);
                if (!argument && fallback.IsText() && fallback.Text() == "required")
                    source.Fail(Format("the piece needs '{0}'", name));
                inner.names_.Set(name, argument ? *argument : inner.Expand(fallback));
                // Bound parameters are removed, because what is left is merged into the result
                // below.
                given.Erase(name);
            }
        }
        Value result = At(inner.Expand(Without(found->second, "params")), source);
        for (auto& [key, addition] : given.Members())
            if (key == "edit")
                EditNodes(result, std::move(addition));
            else
                Merge(result, key, std::move(addition));
        return result;
    }

    // Looks only at bound names; table names are reached through formulas.
    const Value& Named(std::string_view name, const Value& where) const {
        const Value* value = names_.Find(name);
        if (!value)
            where.Fail(Format("nothing is named '{0}' here", name));
        return *value;
    }

    Value Calculate(std::string_view formula, const Value& where) const {
        // A formula that is just a bound name gives its value unchanged. Through lookUp a text
        // would turn into 1 or 0.
        if (const Value* value = names_.Find(formula))
            return *value;
        // Here a text, a flag or null counts as 1 or 0, so that a formula can ask whether a parameter was given.
        const auto lookUp = [this](std::string_view name) {
            // Static because lookUp returns a pointer, which must stay valid after the call.
            static const Value truth[] = {0, 1};
            const Value* value = names_.Find(name);
            if (!value)
                return library_.tableNames_.Find(name);
            return value->IsNumber() || value->IsList() || value->IsMap() ? value : &truth[IsTrue(*value)];
        };
        try {
            return At(EvaluateFormula(formula, lookUp, library_.tableNames_.Reads()), where);
        } catch (const engine::DataError& error) {
            where.Fail(error.what());
        }
    }

    // Reads the "name" or "(formula)" that follows a dollar sign, and steps past it.
    Value TakeReference(std::string_view& rest, const Value& where) const {
        size_t length = 0;
        if (!rest.starts_with('(')) {
            length = std::ranges::find_if_not(rest, IsNameCharacter) - rest.begin();
            return Named(std::exchange(rest, rest.substr(length)).substr(0, length), where);
        }
        // Counts brackets up to the one that closes the first: `(a*(b+1)) x` gives length 9 and
        // the formula `a*(b+1)`. Brackets in quoted texts count too.
        for (int open = 0; length == 0 || open > 0; ++length) {
            if (length == rest.size())
                where.Fail("a bracket is not closed");
            open += (rest[length] == '(') - (rest[length] == ')');
        }
        return Calculate(std::exchange(rest, rest.substr(length)).substr(1, length - 2), where);
    }

    // A text that is one reference and nothing else becomes that value, whatever its kind.
    Value Substitute(const Value& source) const {
        std::string text;
        for (std::string_view rest = source.Text(); !rest.empty();) {
            const bool atStart = rest.size() == source.Text().size();
            const char c = rest[0];
            rest.remove_prefix(1);
            // A dollar sign starts a reference only before a letter or an opening bracket, so `$5`
            // stays as it is.
            if (c != '$' || rest.empty() || !(std::isalpha(static_cast<unsigned char>(rest[0])) || rest[0] == '(')) {
                text += c;
                continue;
            }
            Value value = TakeReference(rest, source);
            // With `count` at 3, `$count` gives the number 3 and `$count pets` the text `3 pets`.
            // A null inside a longer text adds nothing.
            if (atStart && rest.empty())
                return value;
            text += value.IsNull() ? "" : value.ToString();
        }
        return At(std::move(text), source);
    }

    const Pieces& library_;
    int depth_;
    Value names_;
};

void Pieces::Define(const Value& definitions) {
    if (definitions.IsNull())
        return;
    // emplace keeps the first definition, so its place can be named in the error about the second.
    for (const auto& [name, piece] : definitions.Members())
        if (const auto [entry, added] = pieces_.emplace(name, piece); !added)
            piece.Fail(Format("the piece '{0}' is already defined at {1}", name, entry->second.place));
}

void Pieces::DefineFolder(const std::filesystem::path& folder) {
    for (const auto& file : engine::ListFiles(folder, ".yaml"))
        Define(ReadYaml(file));
}

void Pieces::DefineTableNames(const std::filesystem::path& folder) {
    SetCodeFacts(tableNames_);
    for (const auto& file : engine::ListFiles(folder, ".yaml"))
        tableNames_.DefineAll(ReadYaml(file));
}

// No names are bound yet at the top, so a plain `$name` fails there, while `$(...)` can use the
// table names.
Value Pieces::Expand(const Value& source) const {
    return Expansion(*this, 0).Expand(source);
}

} // namespace content
