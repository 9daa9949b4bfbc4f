// Hands out the ids of battle entities, counting up from 1000001.
#pragma once

#include "framework/core/vi_random.h"
#include "framework/foundation/value_comparers.h"

#include <limits>

namespace DiroDA {

// For hash tables keyed by entity id.
using EntityIdCompare = Int32Compare;

class EntityInstIdGen {
public:
    static constexpr int InvalidEntityIdVal = 0;
    static constexpr int InvalidEntityId = 0;
    static constexpr int EntityIdDftVal = 1000000;
    static constexpr int EntityIdMaxVal = std::numeric_limits<int>::max() - 10000;

    // The last id handed out.
    static inline constinit int NextEntityInstIdVal = EntityIdDftVal;

    static int GenEntityInstId() {
        NextEntityInstIdVal = NextEntityInstIdVal < EntityIdMaxVal ? NextEntityInstIdVal + 1 : EntityIdDftVal;
        return NextEntityInstIdVal;
    }

    // Starts over at a random point near the first id.
    static void Recovery() {
        constexpr int Spread = 1000;
        NextEntityInstIdVal = EntityIdDftVal + ViRandom::Value(1, Spread);
    }
};

} // namespace DiroDA
