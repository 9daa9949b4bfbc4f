// The design tables and texts as their sources describe them, with loops and formulas written out. Every row has all
// the fields of its row type, and every field knows the line that it came from.
#pragma once

#include "build_content/source/scope.h"
#include "engine/core/records/ordered_map.h"
#include "engine/core/records/value.h"

namespace DiroDA {
class DbTable;
}

namespace content {

class TableSet {
public:
    using Rows = engine::OrderedMap<int64_t, engine::Value>;

    // The pieces that hold content/texts, and the texts that table rows spell out.
    static constexpr const char* InterfaceTexts = "DialogueTW";
    static constexpr const char* RowTexts = "DescriptionDialogueTW";
    static constexpr int FirstRowTextKey = 20000001;

    // Each document is one source file. Throws DataError.
    TableSet(const std::vector<engine::Value>& tableDocuments, const std::vector<engine::Value>& textDocuments);

    const Rows& RowsOf(const std::string& table) const { return tables_.at(table).rows; }
    // The loop items that a row was made from, to be added to a refusal.
    const std::string& RoundOf(const std::string& table, int64_t key) const { return tables_.at(table).rounds.at(key); }
    bool HasText(int64_t key) const { return RowsOf(InterfaceTexts).contains(key) || RowsOf(RowTexts).contains(key); }

    std::vector<std::string> PieceNames() const;
    // The piece as the game reads it; fields that hold 0 or nothing are left out.
    std::string PieceJson(const std::string& table) const;

private:
    struct Table {
        const DiroDA::DbTable* type;
        Rows rows;
        std::map<int64_t, std::string> rounds;
    };

    using Fields = std::vector<const engine::Value::Member*>;

    // What enclosing entries hand down to the rows below them.
    struct Inherited {
        Fields fields;
        std::string round;
    };

    void AddTexts(const engine::Value& document, const Scope& scope);
    void AddText(const char* piece, int64_t key, const engine::Value& text);
    int64_t KeyOfRowText(const engine::Value& text);
    void AddEntries(Table& table, const engine::Value& entries, const Scope& scope, const Inherited& inherited);
    void AddEntry(Table& table, const engine::Value& entry, size_t loop, const Scope& scope,
                  const Inherited& inherited);
    engine::Value EvaluateFields(const Fields& fields, const Scope& scope);
    static void AddRow(Table& table, const engine::Value& source, const std::string& round = {});

    engine::OrderedMap<std::string, Table> tables_;
    std::map<std::string, int64_t> rowTextKeys_;
};

} // namespace content
