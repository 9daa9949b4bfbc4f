/*
 * Indexes the level rows of pets by template and then by level, so that a lookup goes through two
 * maps and can log which of the two keys is missing. Init must run before GetData2, because the
 * index starts empty and nothing else fills it. The index holds pointers to the table's rows and
 * owns none of them.
 */
#include "data/rows/character_data.h"

#include "data/tables/row_index.h"
#include "engine/core/log.h"

namespace DiroDA {

using namespace engine;

namespace {

std::map<int, std::map<int, const CharacterNumericTemplateData*>>& Template_Level_Dict() {
    static std::map<int, std::map<int, const CharacterNumericTemplateData*>> index;
    return index;
}

} // namespace

CharacterData::Rows CharacterData::GetAllValidData() {
    return ShownRows<CharacterData>();
}

int CharacterData::GetTagStringKey(int tag) {
    constexpr int TagCount = 7;
    constexpr int TextKeyBase = 10000201;
    // Tag 3 gives 10000201 + 3 = 10000204; the base itself is never returned.
    return tag >= 1 && tag <= TagCount ? TextKeyBase + tag : 0;
}

void CharacterNumericTemplateData::Init() {
    // When two rows share template and level, the later one wins.
    for (const auto* row : GetAllData())
        Template_Level_Dict()[row->Avatar][row->Level] = row;
}

const CharacterNumericTemplateData* CharacterNumericTemplateData::GetData2(int propertyTemplate, int level) {
    const auto* levels = FindEntry(Template_Level_Dict(), propertyTemplate);
    if (!levels) {
        Log::Error("[Error] [CharacterNumericTemplateData] [找不到Avatar] [Avatar: {0}][Level: {1}]", propertyTemplate,
                   level);
        return nullptr;
    }
    const auto* row = FindRow(*levels, level);
    if (!row)
        Log::Error("[Error] [CharacterNumericTemplateData] [找不到Star] [Avatar: {0}] [Level: {1}]", propertyTemplate,
                   level);
    return row;
}

std::vector<std::pair<int, int>> CharacterNumericTemplateData::GetLvCostMaterial() const {
    if (CostItem == -1)
        return {};
    return {{CostItem, CostNum}};
}

} // namespace DiroDA
