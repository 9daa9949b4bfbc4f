// Judges a battle by whether an enemy is still alive. The result screen takes the dispatcher's verdict instead.
#pragma once

#include "battle/flow/battle_records.h"

namespace DiroDA {

struct GenSettleResultInfoWidget {
    static BattleLevelSettleResultInfo ReqGenSettleResultInfo();
};

} // namespace DiroDA
