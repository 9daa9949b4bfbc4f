/*
 * Turns a parcel's algorithm number and arguments into the ids of matching entities, and supplies
 * the validity checks and faction lists that this choice rests on. ReqImpFilterEntry seeds the
 * random generator and hands the parcel to one selector, which walks a set of docks, or the
 * hostile depot, and adds matches to the parcel. Matches that are already there are not cleared
 * first. Candidates are gathered in borrowed work lists, so the selectors keep nothing between
 * calls.
 */
#include "battle/targets/entry_filter_kit.h"

#include "battle/avatar/entity_avatar.h"
#include "battle/entity/entity_repos.h"
#include "battle/targets/work_queue_parcel.h"

namespace DiroDA {
namespace {

using Parcel = EntryFilterOpParcel;
using Candidates = WorkQueueParcel<EntityAvatarPtr>;
using Const = EntityConstValue;

constexpr int MostTargets = 9;

// Amounts of 0 or -3 become 1, and 20 becomes 9.
int ClampAmount(int amount) {
    return std::clamp(amount, 1, MostTargets);
}

// The amount counts only when a second argument follows it.
int LeadingAmount(const Parcel& parcel) {
    // The arguments {3, 0} give 3, while {3} alone gives 1.
    return parcel.AlgorithmArgSet.size() < 2 ? 1 : ClampAmount(parcel.AlgorithmArgSet[0]);
}

// Null both for an empty dock and for an actuator without an avatar, which VerifyEntryInst then
// rejects.
EntityAvatarPtr AvatarAt(EntryDockPosTag dock) {
    const EntityActuatorPtr actuator = EntityDockRoute::TryObtainEntryInst(dock);
    return actuator ? actuator->EntityAvatarInst : nullptr;
}

// Whoever stands there, dead or alive.
void SelectDock(Parcel& parcel, EntryDockPosTag dock) {
    if (const EntityActuatorPtr actuator = EntityDockRoute::TryObtainEntryInst(dock))
        parcel.AddMatchTgt(actuator->ID());
}

template <class Accept>
void SelectValid(Parcel& parcel, std::span<const EntryDockPosTag> docks, Accept accept) {
    for (const EntryDockPosTag dock : docks) {
        const EntityAvatarPtr avatar = AvatarAt(dock);
        // The validity check comes first, so `accept` can rely on an avatar that exists and is
        // alive. Matches keep the order of the docks.
        if (EntryFilterKit::VerifyEntryInst(avatar, true) && accept(*avatar))
            parcel.AddMatchTgt(avatar->ID());
    }
}

void SelectValid(Parcel& parcel, std::span<const EntryDockPosTag> docks) {
    SelectValid(parcel, docks, [](const EntityAvatarWidgetBasal&) { return true; });
}

// The amount is reduced in the caller's variable, so a following group fills only the places that
// are left.
void TakeUpTo(Parcel& parcel, const Candidates& candidates, int& amount) {
    for (int i = 0; i < candidates.Count() && amount > 0; ++i, --amount)
        parcel.AddMatchTgt(candidates.WorkQueue[i]->ID());
}

// Those who sneer and then the others, each group shuffled and then put in order by `arrange`.
template <class Arrange>
void SelectSneerFirst(Parcel& parcel, int amount, Arrange arrange) {
    const Borrowed<Candidates> sneering;
    const Borrowed<Candidates> others;
    for (const EntryDockPosTag dock : Const::LocalAllyDockSet) {
        const EntityAvatarPtr avatar = AvatarAt(dock);
        if (EntryFilterKit::VerifyEntryInst(avatar, true))
            (avatar->EntityDatum().HasEmitSneerMask() ? sneering : others)->RandomAdd(avatar);
    }
    // Both groups draw on the same amount: with 3 wanted, two who sneer and four others, both of
    // the former are taken and then one of the latter. Sneering thus outranks any order that
    // `arrange` makes.
    for (Candidates* group : {&*sneering, &*others}) {
        arrange(group->WorkQueue);
        TakeUpTo(parcel, *group, amount);
    }
}

template <class Order>
void SelectByProperty(Parcel& parcel, Order order) {
    // The arguments are the property and then the amount. If one is missing, or the property lies
    // outside the enum's two end marks, nobody is selected and GetValue is not reached.
    if (parcel.AlgorithmArgSet.size() < 2)
        return;
    const auto property = static_cast<EntityPropertyIdx>(parcel.AlgorithmArgSet[0]);
    if (property <= EntityPropertyIdx::PROPERTY_INDEX_NULL || property >= EntityPropertyIdx::PROPERTY_INDEX_MAX)
        return;
    const auto value = [property](const EntityAvatarPtr& avatar) { return avatar->EntityDatum().GetValue(property); };
    // The sort must be stable to keep the shuffled order among equal values, so that ties fall at
    // random. Sorted upwards, 30, 10 and 10 with an amount of 1 give either of the two tens.
    SelectSneerFirst(parcel, ClampAmount(parcel.AlgorithmArgSet[1]),
                     [&](EntityAvatars& group) { std::ranges::stable_sort(group, order, value); });
}

void SelectDead(Parcel& parcel) {
    const Borrowed<Candidates> dead;
    for (const EntryDockPosTag dock : Const::LocalAllyDockSet) {
        const EntityAvatarPtr avatar = AvatarAt(dock);
        // Passing false lets the dead through the validity check, and EntityIsDeath then leaves
        // out the living.
        if (EntryFilterKit::VerifyEntryInst(avatar, false) && avatar->EntityIsDeath())
            dead->RandomAdd(avatar);
    }
    int amount = LeadingAmount(parcel);
    TakeUpTo(parcel, *dead, amount);
}

void SelectNamedDocks(Parcel& parcel) {
    // A number outside -128 to 127 is skipped, since narrowing could turn it into another dock: in
    // eight bits 257 would become 1.
    for (const int dock : parcel.AlgorithmArgSet)
        if (std::in_range<int8_t>(dock))
            SelectDock(parcel, static_cast<EntryDockPosTag>(dock));
}

void SelectRandomPets(Parcel& parcel) {
    const Borrowed<WorkQueueParcel<EntryDockPosTag>> left;
    const Borrowed<WorkLinkQueueParcel<EntryDockPosTag>> shuffled;
    left->AddRange(Const::LocalAllyPetDockSet);
    // Docks are drawn at random until none is left. An odd index goes to the back of the new list
    // and an even one to the front.
    while (left->Count() > 0) {
        const int index = engine::Random::Shared().Range(0, left->Count());
        shuffled->Insert(index % 2 == 1 ? shuffled->Count() : 0, left->RemoveAt(index));
    }
    // Here a single argument is enough for the amount, unlike in LeadingAmount.
    const int amount = parcel.AlgorithmArgSet.empty() ? 1 : ClampAmount(parcel.AlgorithmArgSet[0]);
    // An empty dock adds no match, so the drawing goes on until the amount is reached or the docks
    // run out.
    while (shuffled->Count() > 0 && parcel.MatchCount() < amount)
        SelectDock(parcel, DrawLowerHalf() ? shuffled->RemoveLast() : shuffled->RemoveFirst());
}

void SelectEnemy(Parcel& parcel) {
    // Only the first valid hostile in the depot's order is taken.
    for (const EntityAvatarPtr& avatar : LocalHostileFactionEntryDepot::AllEntry()) {
        if (EntryFilterKit::VerifyEntryInst(avatar, true)) {
            parcel.AddMatchTgt(avatar->ID());
            return;
        }
    }
}

template <class Accept>
void CollectSide(Faction camp, EntityAvatars& result, bool erase, Accept accept) {
    if (erase)
        result.clear();
    // The test also guards the dereference, since only these two camps are looked up. For any
    // other camp nothing is added, though `erase` has already emptied the result.
    if (camp == Faction::Local_Ally || camp == Faction::Local_Hostile)
        std::ranges::copy_if(*FactionEntryDepotRoute::TryObtainFactionEntrySet(camp), back_inserter(result), accept);
}

} // namespace

void EntryFilterOpParcel::Dispose() {
    // The requester is dropped along with the lists, so a parcel that is used again cannot name an
    // earlier caster.
    Requester = nullptr;
    AlgorithmArgSet.clear();
    MatchEntrySet.clear();
}

void EntryFilterKit::ReqImpFilterEntry(EntryFilterOpParcel& parcel) {
    using enum EntryFilterAlgorithmTag;
    // The shared generator restarts from the frame number, so two requests in one frame draw from
    // the same sequence.
    engine::Random::Shared().Seed(Time::FrameCount());
    // Saturating keeps a large number from wrapping onto a real algorithm: 65537 would wrap to 1,
    // but becomes 32767 and ends in the default case.
    switch (static_cast<EntryFilterAlgorithmTag>(SaturatingCast<int16_t>(parcel.AlgorithmTag))) {
    case FilterAlgo_0001_AllLocalAlly:
        return SelectValid(parcel, Const::LocalAllyDockSet);
    case FilterAlgo_0002_LocalAllyMaxAmountAndSneerFirst:
        return SelectSneerFirst(parcel, LeadingAmount(parcel), [](EntityAvatars&) {});
    case FilterAlgo_0003_AllLocalAllyOnLeft:
        return SelectValid(parcel, Const::LeftLocalAllyDockSet);
    case FilterAlgo_0004_AllLocalAllyOnRight:
        return SelectValid(parcel, Const::RightLocalAllyDockSet);
    case FilterAlgo_0005_LocalPlayer:
        return SelectDock(parcel, EntryDockPosTag::ePlayer);
    case FilterAlgo_0007_LordSelf:
        // This algorithm and the one that excludes the requester need Requester to be set, while
        // the others do not read it.
        return parcel.AddMatchTgt(Require(parcel.Requester).ID());
    case FilterAlgo_0008_AllLocalAllyExcludeRequester:
        return SelectValid(parcel, Const::LocalAllyDockSet,
                           [&](const auto& ally) { return ally.ID() != Require(parcel.Requester).ID(); });
    case FilterAlgo_0009_LocalAllyMaxAmountBeDeath:
        return SelectDead(parcel);
    case FilterAlgo_0010_LowPropertyLocalAllyMaxAmountAndSneerFirst:
        return SelectByProperty(parcel, std::ranges::less());
    case FilterAlgo_0011_HighPropertyLocalAllyMaxAmountAndSneerFirst:
        return SelectByProperty(parcel, std::ranges::greater());
    case FilterAlgo_0020_AllLocalAllyWithEmitSneer:
        return SelectValid(parcel, Const::LocalAllyDockSet,
                           [](const auto& ally) { return ally.EntityDatum().HasEmitSneerMask(); });
    case FilterAlgo_0090_SltSpecDockPos:
        return SelectNamedDocks(parcel);
    case FilterAlgo_0091_RandomLocalAllyPetMaxAmount:
        return SelectRandomPets(parcel);
    default:
        // An unlisted number is no error: it selects one living enemy.
        return SelectEnemy(parcel);
    }
}

bool EntryFilterKit::VerifyEntryInst(const EntityAvatarPtr& avatar, bool onlyAliveEntry) {
    // The null test stands first, so callers can pass on the result of a lookup unchecked.
    return avatar && avatar->EntryInCombatSign() && !avatar->IsGod() && (!onlyAliveEntry || avatar->EntityIsAlive());
}

bool EntryFilterKit::VerifyDmgWdt(Ref<EntityDmgWidgetProxyComp> dmgWdt, bool onlyAliveEntry) {
    // A widget without a host is rejected by VerifyEntryInst, so the host needs no test of its own
    // here.
    return dmgWdt && dmgWdt->WdtIsActive() && VerifyEntryInst(dmgWdt->HostEntity(), onlyAliveEntry);
}

bool EntryFilterKit::VerifyDmgCollider(Ref<engine::Collider2D> col, bool onlyAliveEntry) {
    return VerifyDmgWdt(EntityDmgWidgetRoute::QueryDmgWidget(col), onlyAliveEntry);
}

void EntryFilterKit::FilterAllEntryInst(Faction entryCamp, bool onlyAliveEntry, EntityAvatars& filterResult,
                                        bool eraseQueue) {
    CollectSide(entryCamp, filterResult, eraseQueue,
                [onlyAliveEntry](const EntityAvatarPtr& avatar) { return VerifyEntryInst(avatar, onlyAliveEntry); });
}

void EntryFilterKit::ObtainBattleEntryQueue(Faction entryCamp, EntityAvatars& entryQueue, bool eraseQueue) {
    // Nothing is filtered out: the dead and those not in combat are listed too.
    CollectSide(entryCamp, entryQueue, eraseQueue, [](const EntityAvatarPtr&) { return true; });
}

Faction EntryFilterKit::ObtainLordHostileFaction(Faction faction) {
    // A faction other than these two gives Unkown, for which CollectSide adds nobody.
    if (faction == Faction::Local_Ally)
        return Faction::Local_Hostile;
    return faction == Faction::Local_Hostile ? Faction::Local_Ally : Faction::Unkown;
}

} // namespace DiroDA
