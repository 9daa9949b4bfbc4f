// Puts the hero's talents in the order in which they unlock. Each row names the one before it; what cannot be linked
// is logged and left out.
#pragma once

#include "data/rows/hero_data.h"
#include "framework/foundation/vocabulary.h"

#include <list>
#include <span>

namespace DiroDA {

class HeroTalentSorter {
public:
    using Chain = std::list<const Talents*>;
    static constexpr int FirstTalentUnlockIdVal = 0;

    // Absent until first assembled.
    static const std::optional<Chain>& SortTalentSet() { return Sorted(); }
    static void TryAssembleTalentSortSet();
    static void ImpReadyTalentSortSet();
    static Chain Link(std::span<const Talents* const> rows);

private:
    static std::optional<Chain>& Sorted();
};

} // namespace DiroDA
