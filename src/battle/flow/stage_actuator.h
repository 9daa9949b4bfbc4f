// A cursor over the main line of stages.
#pragma once

#include "data/rows/stage_data.h"

#include <tuple>

namespace DiroDA {

struct StageActuator {
    static void Next() { CurrentStage = StageData::Next(CurrentStage); }
    static void Previous() { CurrentStage = StageData::Previous(CurrentStage); }
    // Flags that name no stage lead to the first one.
    static void Jump(int mainFlag, int subFlag, int difficultyFlag) {
        CurrentStage = StageData::Jump(mainFlag, subFlag, difficultyFlag);
    }
    // Main flag, sub flag and rank; all 0 for an unknown id.
    static std::tuple<int, int, int> GetFlag(int id) {
        const StageData* stage = StageData::GetData(id);
        return stage ? std::tuple(stage->StageMainFlag, stage->StageSubFlag, stage->StageRank) : std::tuple(0, 0, 0);
    }

    static inline const StageData* CurrentStage = nullptr;
};

} // namespace DiroDA
