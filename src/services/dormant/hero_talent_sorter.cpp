/*
 * Works out the unlock order of the talents and keeps it in a function-local static.
 * TryAssembleTalentSortSet leaves a stored result alone, even an empty one, whereas
 * ImpReadyTalentSortSet replaces it.
 */
#include "services/dormant/hero_talent_sorter.h"

namespace DiroDA {

std::optional<HeroTalentSorter::Chain>& HeroTalentSorter::Sorted() {
    static std::optional<Chain> chain;
    return chain;
}

void HeroTalentSorter::TryAssembleTalentSortSet() {
    if (!Sorted())
        ImpReadyTalentSortSet();
}

void HeroTalentSorter::ImpReadyTalentSortSet() {
    Sorted() = Link(Talents::GetAllData());
}

HeroTalentSorter::Chain HeroTalentSorter::Link(std::span<const Talents* const> rows) {
    if (rows.empty()) {
        Log::Error("[Talent 数据空]");
        return {};
    }
    std::map<int, const Talents*> byPredecessor;
    // When two rows name the same predecessor, the later one replaces the earlier.
    for (const Talents* row : rows)
        if (!byPredecessor.insert_or_assign(row->Unlockid, row).second)
            Log::Error("[Talent 数据异常][Unlockid 重复][TalentId: {0} ][Unlockid: {1} ][TalentCount: {2} ]", row->Key,
                       row->Unlockid, rows.size());

    Chain chain;
    // Keys 7 (Unlockid 0) and 9 (Unlockid 7) give 7, then 9, and the search for 9 ends the loop.
    // Extracting also stops a cycle from running forever.
    while (auto next = byPredecessor.extract(chain.empty() ? FirstTalentUnlockIdVal : chain.back()->Key))
        chain.push_back(next.mapped());
    if (chain.empty())
        Log::Error("[Talent 数据异常][NOT Find Head Talent][TalentCount: {0} ]", byPredecessor.size());
    else if (!byPredecessor.empty())
        Log::Error("[Talent 数据异常][NOT Find Next Talent][LastTalent: {0} ][TalentLength: {1} ][RemainTalent: {2} ]",
                   chain.back()->Key, chain.size(), byPredecessor.size());
    return chain;
}

} // namespace DiroDA
