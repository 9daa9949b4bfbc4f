// Helpers for the indexes that some tables build over their rows.
#pragma once

#include <map>
#include <vector>

namespace DiroDA {

// The entry of a key, or null.
template <class Mapped>
const Mapped* FindEntry(const std::map<int, Mapped>& index, int key) {
    const auto found = index.find(key);
    return found != index.end() ? &found->second : nullptr;
}

template <class Row>
const Row* FindRow(const std::map<int, const Row*>& index, int key) {
    const auto* entry = FindEntry(index, key);
    return entry ? *entry : nullptr;
}

// 0 for an empty index.
template <class Mapped>
int HighestKey(const std::map<int, Mapped>& index) {
    return index.empty() ? 0 : index.rbegin()->first;
}

template <class Row>
using RowGroups = std::map<int, std::vector<const Row*>>;

template <class Row>
RowGroups<Row> GroupRows(int Row::* field) {
    RowGroups<Row> groups;
    for (const Row* row : Row::GetAllData())
        groups[row->*field].push_back(row);
    return groups;
}

template <class Row>
std::vector<const Row*> ShownRows() {
    std::vector<const Row*> shown = Row::GetAllData();
    std::erase_if(shown, [](const Row* row) { return row->IsShow == 0; });
    return shown;
}

} // namespace DiroDA
