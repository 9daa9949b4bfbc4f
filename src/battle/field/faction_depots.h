// Who is on which side. An entity joins when it gets its avatar and quits when it loses it; each side keeps the order
// in which they joined. The lists are live, so walk a copy when the walk gives orders.
#pragma once

#include "battle/entity/entity_const.h"
#include "battle/entity/entity_fwd.h"

namespace DiroDA {

using EntityAvatars = std::vector<EntityAvatarPtr>;

// Alive and on the field.
bool EntryCanRespondDispatcherInstruction(const EntityAvatarPtr& entry);

// One side's members.
class FactionEntries {
public:
    explicit FactionEntries(std::string_view depotName) : depotName_(depotName) {}

    void Join(const EntityAvatarPtr& avatarInst);
    void Quit(const EntityAvatarPtr& avatarInst);
    void Erase() { members_.clear(); }
    const EntityAvatars& All() const { return members_; }

private:
    EntityAvatars::const_iterator Find(int instId) const;

    std::string depotName_;
    EntityAvatars members_;
};

template <class DepotT>
struct FactionEntryDepotBasal {
    static void JoinFaction(const EntityAvatarPtr& avatarInst) { Entries().Join(avatarInst); }
    static void QuitFaction(const EntityAvatarPtr& avatarInst) { Entries().Quit(avatarInst); }
    static void EraseEntry() { Entries().Erase(); }
    static const EntityAvatars& AllEntry() { return Entries().All(); }

    static FactionEntries& Entries() {
        static FactionEntries entries(TypeName<DepotT>());
        return entries;
    }
};

struct LocalAllyFactionEntryDepot : FactionEntryDepotBasal<LocalAllyFactionEntryDepot> {
    // The first of that template that is alive and on the field.
    static bool HasTgtAllyEntryInBattle(int entryTemplate, Vec3& entryPosition, int& entryInstId);
};

struct LocalHostileFactionEntryDepot : FactionEntryDepotBasal<LocalHostileFactionEntryDepot> {
    static bool HasAliveEntry();
    static bool EntryAllDead() { return !HasAliveEntry(); }
};

struct LocalGodFactionEntryDepot : FactionEntryDepotBasal<LocalGodFactionEntryDepot> {};

struct FactionEntryDepotRoute {
    // Null for a faction that has no depot.
    static const EntityAvatars* TryObtainFactionEntrySet(Faction faction);
    static void ReqJoinFaction(Faction faction, const EntityAvatarPtr& avatar);
    static void ReqQuitFaction(Faction faction, const EntityAvatarPtr& avatar);
};

} // namespace DiroDA
