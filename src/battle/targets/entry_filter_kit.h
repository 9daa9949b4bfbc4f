// Chooses the targets of a skill by the algorithm that its row names. The sides are absolute: LocalAlly is the player's
// team and LocalHostile the enemy, whoever asks.
#pragma once

#include "battle/avatar/avatar_components.h"
#include "battle/entity/pooled.h"
#include "battle/field/faction_depots.h"

namespace DiroDA {

ENGINE_ENUM(EntryFilterAlgorithmTag, int16_t, FilterAlgo_Null, FilterAlgo_0001_AllLocalAlly,
            FilterAlgo_0002_LocalAllyMaxAmountAndSneerFirst, FilterAlgo_0003_AllLocalAllyOnLeft,
            FilterAlgo_0004_AllLocalAllyOnRight, FilterAlgo_0005_LocalPlayer,
            FilterAlgo_0006_LocalHostileFirstAliveEntry, FilterAlgo_0007_LordSelf,
            FilterAlgo_0008_AllLocalAllyExcludeRequester, FilterAlgo_0009_LocalAllyMaxAmountBeDeath,
            FilterAlgo_0010_LowPropertyLocalAllyMaxAmountAndSneerFirst,
            FilterAlgo_0011_HighPropertyLocalAllyMaxAmountAndSneerFirst, FilterAlgo_0020_AllLocalAllyWithEmitSneer = 20,
            FilterAlgo_0090_SltSpecDockPos = 90, FilterAlgo_0091_RandomLocalAllyPetMaxAmount);

// One request and its result.
struct EntryFilterOpParcel : Pooled<EntryFilterOpParcel> {
    void ConferAlgorithmArg(const std::vector<int>& argSet) {
        AlgorithmArgSet.insert(AlgorithmArgSet.end(), argSet.begin(), argSet.end());
    }
    int MatchCount() const { return static_cast<int>(MatchEntrySet.size()); }
    bool HasMatchEntry() const { return MatchCount() > 0; }
    bool IsMultiMatchEntry() const { return MatchCount() > 1; }
    void AddMatchTgt(int id) { MatchEntrySet.push_back(id); }
    void Dispose();

    EntityAvatarPtr Requester;
    // A value that names no algorithm chooses the enemy.
    int AlgorithmTag = ToUnderlying(EntryFilterAlgorithmTag::FilterAlgo_0006_LocalHostileFirstAliveEntry);
    std::vector<int> AlgorithmArgSet;
    std::vector<int> MatchEntrySet;
};

// The layers of hit boxes and attacks come with the base.
struct EntryFilterKit : EntityAvatarWidgetAuxKit {
    // Reseeds the game's random generator with the frame count, so all requests of one frame draw alike.
    static void ReqImpFilterEntry(EntryFilterOpParcel& parcel);

    // In combat and no god.
    static bool VerifyEntryInst(const EntityAvatarPtr& avatar, bool onlyAliveEntry);
    static bool VerifyDmgWdt(Ref<EntityDmgWidgetProxyComp> dmgWdt, bool onlyAliveEntry);
    static bool VerifyDmgCollider(Ref<engine::Collider2D> col, bool onlyAliveEntry);

    // These append to the result, which `eraseQueue` empties first. The gods' side adds nothing.
    static void FilterAllEntryInst(Faction entryCamp, bool onlyAliveEntry, EntityAvatars& filterResult,
                                   bool eraseQueue);
    static void FilterAllCallerAllyEntryInst(Faction callerCamp, bool onlyAliveEntry, EntityAvatars& filterResult,
                                             bool eraseQueue) {
        FilterAllEntryInst(callerCamp, onlyAliveEntry, filterResult, eraseQueue);
    }
    static void FilterAllCallerHostileEntryInst(Faction callerCamp, bool onlyAliveEntry, EntityAvatars& filterResult,
                                                bool eraseQueue) {
        FilterAllEntryInst(ObtainLordHostileFaction(callerCamp), onlyAliveEntry, filterResult, eraseQueue);
    }
    static void ObtainBattleEntryQueue(Faction entryCamp, EntityAvatars& entryQueue, bool eraseQueue);
    static Faction ObtainLordHostileFaction(Faction faction);

    static int ObtainAtkWdtLayerIndex(Faction side) { return LayerAux::ObtainLayerIndex(ObtainAtkWdtLayerToken(side)); }
    static int ObtainAtkWdtLayerMask(Faction side) { return LayerAux::ObtainLayerMask(ObtainAtkWdtLayerToken(side)); }
    static int ObtainDmgWdtLayerIndex(Faction side) { return LayerAux::ObtainLayerIndex(ObtainDmgWdtLayerToken(side)); }
    static int ObtainDmgWdtLayerMask(Faction side) { return LayerAux::ObtainLayerMask(ObtainDmgWdtLayerToken(side)); }
};

} // namespace DiroDA
