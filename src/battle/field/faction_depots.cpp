/*
 * Keeps the avatars of each faction in a list of its own and answers who is there. Joins and quits
 * arrive with a Faction value, which is mapped to the list concerned; membership then goes by
 * instance id.
 */
#include "battle/field/faction_depots.h"

#include "battle/avatar/entity_avatar.h"

namespace DiroDA {
namespace {

// Null for a faction without a depot. Joining or quitting such a faction is silently ignored.
FactionEntries* EntriesOf(Faction faction) {
    switch (faction) {
    case Faction::Local_Ally:
        return &LocalAllyFactionEntryDepot::Entries();
    case Faction::Local_Hostile:
        return &LocalHostileFactionEntryDepot::Entries();
    case Faction::Local_God:
        return &LocalGodFactionEntryDepot::Entries();
    default:
        return nullptr;
    }
}

} // namespace

// Being alive is not enough: the entry must also have entered the battlefield.
bool EntryCanRespondDispatcherInstruction(const EntityAvatarPtr& entry) {
    return entry && entry->EntityIsAlive() && entry->EntryEnterBattleFieldSign();
}

void FactionEntries::Join(const EntityAvatarPtr& avatarInst) {
    if (!avatarInst)
        return;
    // Compares ids, not pointers, so a different avatar with an id already listed is refused.
    if (Find(avatarInst->ID()) == members_.end())
        members_.push_back(avatarInst);
    else
        Log::Error("[Join Faction Error][Entry InstId Exists][{0}][InstId: {1} ][Root: {2} ]", depotName_,
                   avatarInst->ID(), avatarInst->RootName());
}

void FactionEntries::Quit(const EntityAvatarPtr& avatarInst) {
    if (!avatarInst)
        return;
    // Removes the member with this id, even if it is held through another pointer.
    if (const auto member = Find(avatarInst->ID()); member != members_.end())
        members_.erase(member);
    else
        Log::Error("[Quit Faction Error][Entry InstId NOT In Depot][{0}][InstId: {1} ][Root: {2} ]", depotName_,
                   avatarInst->ID(), avatarInst->RootName());
}

EntityAvatars::const_iterator FactionEntries::Find(int instId) const {
    // Reads the id through each member, which relies on Join keeping nulls out.
    return std::ranges::find(members_, instId, &EntityAvatarWidgetBasal::ID);
}

bool LocalAllyFactionEntryDepot::HasTgtAllyEntryInBattle(int entryTemplate, Vec3& entryPosition, int& entryInstId) {
    // The earliest match in list order wins. If ally 11 of the wanted template is dead and ally 12
    // of the same template is alive and on the field, 12 is reported.
    const auto ally = std::ranges::find_if(AllEntry(), [entryTemplate](const EntityAvatarPtr& avatar) {
        return EntryCanRespondDispatcherInstruction(avatar) && avatar->EntityTemplate() == entryTemplate;
    });
    const bool found = ally != AllEntry().end();
    // Both outputs are written on failure too, with the origin and the invalid id, so no old
    // values remain in them.
    entryPosition = found ? (*ally)->RootPosition() : Vec3(0);
    entryInstId = found ? (*ally)->ID() : EntityConstValue::InvalidEntityInstID;
    return found;
}

// Counts living hostiles that have not yet entered the battlefield as well.
bool LocalHostileFactionEntryDepot::HasAliveEntry() {
    return std::ranges::any_of(AllEntry(), &EntityAvatarWidgetBasal::EntityIsAlive);
}

// Callers must test for null, the answer for a faction without a depot; an empty depot still gives
// a list.
const EntityAvatars* FactionEntryDepotRoute::TryObtainFactionEntrySet(Faction faction) {
    const FactionEntries* entries = EntriesOf(faction);
    return entries ? &entries->All() : nullptr;
}

void FactionEntryDepotRoute::ReqJoinFaction(Faction faction, const EntityAvatarPtr& avatar) {
    if (FactionEntries* entries = EntriesOf(faction))
        entries->Join(avatar);
}

void FactionEntryDepotRoute::ReqQuitFaction(Faction faction, const EntityAvatarPtr& avatar) {
    if (FactionEntries* entries = EntriesOf(faction))
        entries->Quit(avatar);
}

} // namespace DiroDA
