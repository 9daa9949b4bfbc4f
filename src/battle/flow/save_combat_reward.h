// Rolls the drops of a won stage and brings them, with the player's progress, into the stored archive. The dispatcher
// waits for that before it shows the result. The list outlives the battle, until the next win.
#pragma once

#include "data/rows/economy/currency_data.h"

namespace DiroDA {

ENGINE_ENUM(SaveRewardTaskTag, int32_t, WaitOp, WaitImpOpTask, WaitSaveOpContentToArchive, SaveRewardSuccess,
            SaveRewardFail);

struct SaveCombatRewardToArchiveTask {
    static void ReqSaveReward();
    static std::vector<CurrencyDataInfo>& StageRewardSet();

    static inline SaveRewardTaskTag TaskStage = SaveRewardTaskTag::WaitOp;
    // Each is 0 once its callback has run.
    static inline int SaveRewardOpTaskToken = 0;
    static inline int OpContentSaveSignalMonitorToken = 0;
};

} // namespace DiroDA
