/*
 * Builds a list of the equipment kinds in the table, lays the owned records over it, and turns the
 * acquired entries back into records on a flush. The entries are shared objects, so edits made
 * through a pointer reach the archive with the next flush. A new snapshot makes new entries, and
 * edits through older pointers are then no longer saved.
 */
#include "player/assistants/player_equip_op_assistant.h"

#include <algorithm>

#include "data/rows/equip_data.h"
#include "player/assistants/pet_team_scheme_op_assistant.h"
#include "player/data/local_player_property_data_widget.h"

namespace DiroDA {

using EquipPtr = PlayerEquipOpAssistant::EquipPtr;

const EquipConfig* RuntimeEquipmentData::Config() const {
    return EquipConfig::GetData(TemplateId);
}

// Looked up by the current level, so after an edit of `Lv` the next call finds another row.
const EquipPropertyData* RuntimeEquipmentData::PropertyConfig() const {
    return EquipPropertyData::GetLeveledData(TemplateId, Lv);
}

// Both working copies end with the call and only the returned entry lives on, so changes to it are
// never saved.
EquipPtr PlayerEquipOpAssistant::QueryCombatTeamEquipment(EntryDockPosTag dockPos) {
    PetTeamSchemeOpAssistant teams;
    teams.SnapShotFromArchive();
    PlayerEquipOpAssistant equipment;
    equipment.SnapShotFromArchive();
    const auto team = teams.GetCombatTeamScheme();
    const int id = team ? team->QueryEquipInstId(dockPos) : 0;
    return id != 0 ? equipment.Get(id) : nullptr;
}

void PlayerEquipOpAssistant::SnapShotFromArchive() {
    entries_.clear();
    const auto& owned = LocalPlayerPropertyDataWidget::RequireProperty().PlayerEquipmentSet.Value;
    for (const auto* row : EquipConfig::GetAllValidData())
        entries_.push_back(std::make_shared<RuntimeEquipmentData>(RuntimeEquipmentData{.TemplateId = row->Key}));
    // Overwrites the default entry in place. A record without an entry is only logged here;
    // `FlushToArchive` carries it over.
    for (const EquipmentData& record : owned)
        if (const EquipPtr entry = Get(record.TemplateId))
            *entry = {.TemplateId = record.TemplateId, .Lv = record.Level, .Star = record.Rank, .IsAcquired = true};
        else
            Log::Error("[Error] [找不到装备ID] [ID: {0}]", record.TemplateId);
    // Must come after the records are applied, as ownership leads the key. Since false sorts
    // before true and the rank is negated, unowned pieces of rank 5 and 3 get -5 and -3, and rank
    // 5 comes first.
    std::ranges::sort(entries_, {}, [](const EquipPtr& entry) {
        return std::tuple(entry->IsAcquired, -std::int64_t{Require(entry->Config()).Rank}, entry->TemplateId);
    });
}

EquipPtr PlayerEquipOpAssistant::Get(int id) const {
    const auto found = std::ranges::find(entries_, id, &RuntimeEquipmentData::TemplateId);
    return found != entries_.end() ? *found : nullptr;
}

void PlayerEquipOpAssistant::FlushToArchive() const {
    auto& owned = LocalPlayerPropertyDataWidget::RequireProperty().PlayerEquipmentSet;
    std::vector<EquipmentData> records;
    for (const EquipPtr& entry : entries_) {
        if (entry->IsAcquired) {
            EquipmentData& record = records.emplace_back();
            record.TemplateId = entry->TemplateId;
            // The record's fields are narrower: a level must fit 16 bits and a star 8 bits.
            record.Level = static_cast<std::int16_t>(entry->Lv);
            record.Rank = static_cast<std::int8_t>(entry->Star);
        }
    }
    // Reads the live list, so it has to run before `Mod` replaces it.
    std::ranges::copy_if(owned.Value, std::back_inserter(records),
                         [this](const EquipmentData& record) { return !Get(record.TemplateId); });
    owned.Mod(std::move(records));
}

} // namespace DiroDA
