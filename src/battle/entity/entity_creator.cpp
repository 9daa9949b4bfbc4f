/*
 * Turns an entry record into a combatant, in steps that depend on one another. The entry is
 * checked and its datum filled and registered; the actuator is then made by id, finding that datum
 * in the registry; last, the actuator is told to equip the avatar. The registries are the state
 * shared between the steps, so an actuator cannot be made before its datum is registered.
 */
#include "battle/entity/entity_creator.h"

#include "battle/entity/entity_actuator.h"
#include "battle/entity/entity_repos.h"
#include "data/assets/asset_loader.h"
#include "data/rows/character_data.h"
#include "engine/core/text.h"

namespace DiroDA {
namespace {

constexpr int64_t FallBackMaxHp = 100;

constexpr const char* UsualFields = "[Id: {0} ][EntityBasalId: {1} ][Camp: {2} ][Level: {3} ][Avatar: {4} ]";
constexpr const char* WideFields = "[Id: {0} ][EntityBasalId: {1} ][Camp:  {2}  ][Level:  {3}  ][Avatar:  {4} ]";

// All six values go to Format whichever pattern is given, and the pattern picks by index: {5} is
// the dock, and a pattern without {0} leaves the id out.
void Report(const CombatEntryInfo& entry, const char* reason, const std::string& fields = UsualFields) {
    Log::Error("[Create Entity Datum Inst Error][{0}]{1}", reason,
               Format(fields, entry.EntryInstId, entry.EntryBasalTemplate, entry.EntryCamp, entry.EntryLv,
                      entry.EntryAvatarId, entry.EntryDockPos));
}

// The entry's avatar row, or null when the entry cannot be used.
const CharacterAvatarData* Verify(const CombatEntryInfo& entry) {
    // Looked up ahead of the checks but not read until the null test has passed. The checks are
    // one chain, so an entry with several faults logs just the first.
    const CharacterAvatarData* avatar = CharacterAvatarData::GetData(entry.EntryAvatarId);
    if (entry.EntryCamp == Faction::Unkown)
        Report(entry, "Entity Faction Illegal");
    else if (!EntityConstValue::IsLegalDock(entry.EntryDockPos))
        Report(entry, "Entity Dock Pos Tag Illegal", UsualFields + std::string("[Dock: {5} ]"));
    else if (!avatar)
        Report(entry, "Entity Avatar Data NOT Existed");
    else if (engine::IsBlank(avatar->SkeletalTemplate))
        Report(entry, "Entity Avatar AssetName Is Illegal", WideFields);
    else if (!AssetLoaderWidget::AssetExists(AssetCategoryTag::ACT_EntityAvatar, avatar->SkeletalTemplate))
        Report(entry, "Entity Avatar Asset NOT Existed", WideFields);
    else
        return avatar;
    return nullptr;
}

void FillHp(EntityDatumWidget& datum, const CombatEntryInfo& entry) {
    // Needs the properties and the dock to be set already: the maximum is computed from the
    // former, and SetHP picks the side to refresh by the latter.
    int64_t maxHp = datum.GetHPMax();
    if (maxHp < 1) {
        Report(entry, "Entity Battle Property Data MaxHp Less Than Zero Existed");
        maxHp = FallBackMaxHp;
        datum.SetValue(EntityPropertyIdx::MaxHP, maxHp);
    }
    // An entry HP below 1 means full health: with a maximum of 500, an entry HP of 0 passes 500 to
    // SetHP, and one of 120 passes 120.
    datum.SetHP(entry.EntryHp >= 1 ? entry.EntryHp : maxHp);
}

} // namespace

void EntityWidgetInstCreator::ReqCreateEntityWidgetInst(const CombatEntryInfo& entry) {
    const auto report = [&](const char* what) {
        Log::Error("[Create Entity Widget Inst Error][{0}][Id: {1} ][EntityTemplate: {2} ]"
                   "[Camp: {3} ][DockPos: {4} ][Avatar: {5} ]",
                   what, entry.EntryInstId, entry.EntryBasalTemplate, entry.EntryCamp, entry.EntryDockPos,
                   entry.EntryAvatarId);
    };
    // A taken id does not end the chain: the held datum and actuator are not null, so the held
    // actuator is asked to equip its avatar again.
    if (!EntityDatumWidgetCreator::CreateEntityDatumInst(entry))
        report("Create Datum Inst Failed");
    else if (const auto actuator = EntityActuatorWidgetCreator::ReqCreateEntityActuatorInst(entry.EntryInstId))
        actuator->EquipEntityAvatarWidget();
    else
        report("Create Actuator Inst Failed");
}

EntityDatumPtr EntityDatumWidgetCreator::CreateEntityDatumInst(const CombatEntryInfo& entry) {
    if (entry.EntryInstId == EntityConstValue::InvalidEntityInstID) {
        Report(entry, "EntryId Is Invalid", "[EntityBasalId: {1} ][Camp: {2} ][Level: {3} ][Avatar: {4} ]");
        return nullptr;
    }
    // Comes before Verify, so a repeated id gives back the held datum unchanged, and the new entry
    // is not checked further.
    if (EntityDatumPtr held = EntityDatumWidgetInstRepo::QueryEntityDatumInstInAll(entry.EntryInstId)) {
        Report(entry, "Entity Datum Inst Is Exist");
        return held;
    }
    const CharacterAvatarData* avatar = Verify(entry);
    if (!avatar)
        return nullptr;

    auto datum = std::make_shared<EntityDatumWidget>(entry.EntryInstId, entry.EntryBasalTemplate, entry.EntryCamp);
    datum->EntityName = entry.EntryName;
    // The level goes in before the properties, because the message for missing properties prints
    // it.
    datum->MarkEntryLevel(entry.EntryLv);
    datum->ConferEntryProperty(entry.EntryProperty, entry.EntryPropertyScaler, entry.EquipProperty);
    datum->MarkEnterBattlePos(entry.EntryDockPos);
    datum->MaterialTag = entry.MaterialTag;
    FillHp(*datum, entry);
    // Points at the avatar row without owning it, so the row must outlive the datum.
    datum->EquipAvatarData = avatar;
    datum->ConferEntryEquipSkill(entry.EntryAiSkill, entry.EntryProactiveSkill);
    // Registered last, so a lookup cannot find the datum half filled, and a refused entry leaves
    // nothing in the registry.
    EntityDatumWidgetInstRepo::AddEntityDatumInst(datum);
    return datum;
}

EntityActuatorPtr EntityActuatorWidgetCreator::ReqCreateEntityActuatorInst(int instId) {
    EntityDatumPtr datum = EntityDatumWidgetInstRepo::QueryEntityDatumInstInAll(instId);
    if (!datum) {
        Log::Error("[Create Entity Actuator Inst FAILED][Entity Datum Inst NOT Existed][ID: {0} ]", instId);
        return nullptr;
    }
    if (EntityActuatorPtr held = EntityActuatorWidgetInstRepo::ObtainEntityActuatorInst(instId)) {
        Log::Error("[Create Entity Actuator Inst ERROR][Entity Actuator Inst IS Existed][ID: {0} ]", instId);
        return held;
    }
    auto actuator = std::make_shared<EntityActuatorWidgetBasal>(instId);
    // The datum is handed over before the actuator is registered, so a lookup cannot find an
    // actuator that was never given one.
    actuator->AssignEntityDatumInst(std::move(datum));
    EntityActuatorWidgetInstRepo::AddEntityActuatorInst(actuator);
    return actuator;
}

} // namespace DiroDA
