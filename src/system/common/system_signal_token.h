#pragma once

namespace DiroDA {

// Which phase of the game is running. The boot and the main flow raise and lower these, and the battle reads them.
struct SystemSignalToken {
    static inline bool GameIsStarted = false;
    static inline bool MainHomeStageIsOnAir = false;
    static inline bool BattleStageIsOnAir = false;
    // From the end of a wave on; skills deliver nothing meanwhile.
    static inline bool BattleSettleIsOnAir = false;
};

} // namespace DiroDA
