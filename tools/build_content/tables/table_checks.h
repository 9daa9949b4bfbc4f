// What the tables must obey beyond their types. Nearly all of these mistakes would pass unnoticed until a player met
// them, as a stage without enemies or a pet that cannot level up. Each is noted as a refusal of the build.
#pragma once

#include "build_content/build.h"
#include "build_content/tables/table_set.h"

namespace content {

// Rows, texts and fixed ids that others name.
void CheckTableReferences(Build& build, const TableSet& tables);
// Ranges, chains and lists, as the game's features rely on them.
void CheckTableRules(Build& build, const TableSet& tables);
// Sprites and templates. The pack must be open.
void CheckTableAssets(Build& build, const TableSet& tables);

inline int64_t Number(const engine::Value& row, std::string_view field) {
    return row.At(field).Integer();
}

// Throws DataError at the field's line.
[[noreturn]] void RefuseField(const engine::Value& row, std::string_view field, std::string_view reason);

// Checks every row until one is refused, so that one wrong formula gives one message and not a thousand.
void CheckRows(Build& build, const TableSet& tables, const std::string& table,
               const std::function<void(const engine::Value& row)>& check);

// The items of a list field, or else the field itself.
std::span<const engine::Value> ValuesOf(const engine::Value& row, std::string_view field);

} // namespace content
