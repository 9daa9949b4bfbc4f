// What screens and the battle ask of the game's main flow, which lies above them and fills these in at start-up. One
// that was not filled does nothing. A switch only records its target: the flow changes node in its own later ticks.
#pragma once

#include <functional>

namespace DiroDA {

struct GameFlow {
    static GameFlow& Hooks();

    std::function<void()> SwitchLogicNodeToGameMainHomeLoadProcess = [] {};
    std::function<void()> SwitchLogicNodeToBattleStageLoadProcess = [] {};
    // Empties the pools and unloads unused assets, before and after every battle.
    std::function<void()> CleanContextToBattleLevel = [] {};
};

inline GameFlow& GameFlow::Hooks() {
    static GameFlow hooks;
    return hooks;
}

} // namespace DiroDA
