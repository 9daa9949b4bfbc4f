// Runs one battle: it opens the screens, brings in the team and then the stage's enemies, one for each wave, until the
// stage is won, lost or left. A win is stored before the result is shown. The main flow boots it and shuts it off.
#pragma once

#include "battle/flow/combat_actuator_basal.h"

namespace DiroDA {

class ProactiveCombatDispatcherActuator : public CombatActuatorBasal {
public:
    // The battle begins once SystemSignalToken::BattleStageIsOnAir is raised.
    static void BootUp();
    static void ShutOff();
    // The way out of the result screen.
    static void ReqTranTo_ExitCombatToHome();

    static StageTable Stages();
};

struct EraseBattleContextKit {
    // Empties every registry of the battle. It may run more than once.
    static void EraseBattleContext();
};

} // namespace DiroDA
