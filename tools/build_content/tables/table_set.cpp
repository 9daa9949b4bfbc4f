/*
 * Expands table and text documents into typed rows, held per table and looked up by key.
 * Construction does all the work: it registers the tables, collects the definitions, adds the
 * numbered texts, then follows each table's entries down through loops and nested rows until
 * AddRow stores a finished row. Texts spelled out in rows become rows of their own on the way, and
 * the field keeps only their key. Afterwards the set is only read, as rows or as JSON.
 */
#include "build_content/tables/table_set.h"

#include "build_content/source/code_facts.h"
#include "build_content/source/loop_round.h"
#include "data/rows/dialogue_data.h"
#include "data/tables/game_data_manager.h"
#include "engine/core/format.h"
#include "engine/core/records/fields.h"
#include "engine/core/text.h"

#include <charconv>

namespace content {

using namespace engine;

namespace {

// A missing or null member counts as an empty map, so callers can loop over an optional "each" or
// "let" without testing for it. The static map keeps the returned reference valid.
const Value::Map& MembersOf(const Value* map) {
    static const Value::Map none;
    return map && !map->IsNull() ? map->Members() : none;
}

bool IsKeyword(std::string_view key) {
    return key == "each" || key == "let" || key == "rows";
}

bool IsInitial(const Value::Member& field) {
    const Value& value = field.value;
    return value.IsInteger() ? value.Integer() == 0 : value.IsText() ? value.Text().empty() : value.Items().empty();
}

} // namespace

TableSet::TableSet(const std::vector<Value>& tableDocuments, const std::vector<Value>& textDocuments) {
    for (const DiroDA::DbTable* type : DiroDA::GameDataLoader::BootList())
        tables_.Add(type->RowName(), {type});
    // AddText finds these two with at(), so they must be registered before any text or row is
    // added.
    for (const char* piece : {InterfaceTexts, RowTexts})
        tables_.Add(piece, {&DiroDA::Dialogue::Db()});

    Scope definitions;
    SetCodeFacts(definitions);
    // All definitions go in before anything is evaluated, so an entry may use one from a later
    // document.
    for (const Value& document : tableDocuments)
        definitions.DefineAll(document);
    for (const Value& document : textDocuments)
        AddTexts(document, definitions);
    for (const Value& document : tableDocuments) {
        for (const auto& [name, entries] : MembersOf(&document))
            if (Table* table = tables_.Find(name))
                AddEntries(*table, entries, definitions, {});
            else if (name != "define")
                entries.Fail(Format("unknown table '{0}'", name));
    }
    definitions.RefuseUnreadMembers();
}

void TableSet::AddTexts(const Value& document, const Scope& scope) {
    for (const auto& [name, text] : MembersOf(&document)) {
        int64_t key = 0;
        const char* end = name.data() + name.size();
        // On overflow from_chars leaves key at 0, which `key < 1` refuses; "12a" is refused
        // because parsing stops before the end. The highest key let through, 20000000, keeps these
        // texts apart from the keys that KeyOfRowText hands out.
        if (std::from_chars(name.data(), end, key).ptr != end || key < 1 || key >= FirstRowTextKey)
            text.Fail(Format("the key '{0}' is not a number from 1 to {1}", name, FirstRowTextKey - 1));
        AddText(InterfaceTexts, key, Evaluate(text, scope));
    }
}

void TableSet::AddText(const char* piece, int64_t key, const Value& text) {
    if (text.IsNull() || IsBlank(text.ToString()))
        text.Fail("a blank text would count as missing");
    Value row;
    row.Set("Key", key).place = text.place;
    row.Set("DialogueContent", text);
    row.place = text.place;
    AddRow(tables_.at(piece), row);
}

// Equal texts share one key. The map's size is read before the insertion, so the first text gets
// 20000001 and the next different one 20000002; the keys follow the order in which texts are first
// met.
int64_t TableSet::KeyOfRowText(const Value& text) {
    const auto [entry, isNew] = rowTextKeys_.try_emplace(text.ToString(), FirstRowTextKey + std::ssize(rowTextKeys_));
    if (isNew)
        AddText(RowTexts, entry->second, text);
    return entry->second;
}

// Fields are gathered unevaluated, as pointers into the source documents, so those must stay in
// place until the rows are built.
void TableSet::AddEntries(Table& table, const Value& entries, const Scope& scope, const Inherited& inherited) {
    for (const Value& entry : entries.Items()) {
        Inherited own = inherited;
        for (const Value::Member& member : entry.Members())
            if (!IsKeyword(member.key))
                own.fields.push_back(&member);
        AddEntry(table, entry, 0, scope, own);
    }
}

// Runs the entry's loops from number `loop` on, each inside the one before.
void TableSet::AddEntry(Table& table, const Value& entry, size_t loop, const Scope& scope, const Inherited& inherited) {
    Scope inner(&scope);
    if (const Value::Map& loops = MembersOf(entry.Find("each")); loop < loops.size()) {
        // The list sees the variables of the loops before it, so a later loop can depend on an
        // earlier one. Loops of 2 and 3 items run the entry 6 times; an empty list makes no row.
        const Value list = Evaluate(loops[loop].value, scope);
        int index = 0;
        for (const Value& item : list.Items()) {
            inner.Set(loops[loop].key, item);
            inner.Set(loops[loop].key + "_index", ++index);
            const std::string round = DescribeRound(loops[loop].key, item);
            InRound(round,
                    [&] { AddEntry(table, entry, loop + 1, inner, {inherited.fields, round + inherited.round}); });
        }
        return;
    }
    // Reached once every loop has its item. Each result joins the scope in which the next is
    // evaluated, so a "let" can use the ones above it.
    for (const auto& [name, source] : MembersOf(entry.Find("let")))
        inner.Set(name, Evaluate(source, inner));
    if (const Value* rows = entry.Find("rows")) {
        // An entry with "rows" makes no row itself; its fields reach the nested entries through
        // `inherited`.
        AddEntries(table, *rows, inner, inherited);
    } else {
        // Fields are evaluated only here, at the innermost entry, so a formula written on an outer
        // entry can use variables that inner loops bind.
        Value row = EvaluateFields(inherited.fields, inner);
        row.place = entry.place;
        AddRow(table, row, inherited.round);
    }
}

Value TableSet::EvaluateFields(const Fields& fields, const Scope& scope) {
    Value row = Value::Map();
    for (const Value::Member* field : fields) {
        Value& value = row.Set(field->key, Evaluate(field->value, scope));
        // `text` points into the value that is overwritten next, so it must not be used after
        // that. The key is a new value, so it needs its source position set again.
        if (const Value* text = value.Find("text")) {
            value = KeyOfRowText(*text);
            value.place = field->value.place;
        }
    }
    return row;
}

// The row passes through its real type, which refuses unknown fields and values of the wrong kind.
void TableSet::AddRow(Table& table, const Value& source, const std::string& round) {
    const auto typed = table.type->NewRow();
    ReadField(*typed, source, {.authored = true});
    Value row = ToValue(*typed);
    row.place = source.place;
    // Positions are put back after the trip through the row type. A field that the source did not
    // give takes the position of the whole row.
    for (auto& [name, value] : row.Members()) {
        const Value* given = source.Find(name);
        value.place = given ? given->place : source.place;
    }
    const Value& key = row.At("Key");
    if (key.Integer() < 1)
        key.Fail("a row needs a Key of 1 or more");
    if (const Value* other = table.rows.Find(key.Integer()))
        key.Fail(Format("duplicate key in {0}, first used at {1}{2}", table.type->RowName(), other->At("Key").place,
                        table.rounds.at(key.Integer())));
    // `key` refers into `row`, so the number is copied out before the row is moved away.
    const int64_t number = key.Integer();
    table.rounds.emplace(number, round);
    table.rows.Add(number, std::move(row));
}

std::vector<std::string> TableSet::PieceNames() const {
    std::vector<std::string> names;
    for (const auto& [name, table] : tables_)
        names.push_back(name);
    return names;
}

std::string TableSet::PieceJson(const std::string& table) const {
    Value::List rows = RowsOf(table).Values();
    // A row with Key 5, an empty text and a count of 0 is written as Key 5 alone. Key itself
    // always stays, because AddRow refuses values below 1.
    for (Value& row : rows)
        std::erase_if(row.Members(), IsInitial);
    Value piece;
    piece.Set("Datas", std::move(rows));
    return WriteJson(piece);
}

} // namespace content
