// Real battles on the real field, for tests and benchmarks, without the game's start-up and its home screens. These
// functions take the steps of the main flow that lead into a battle and out of it.
//
//     EnterHome();
//     StartBattle();
//     FightToTheEnd();
//     EXPECT_EQ(Dispatcher::BattleResultVal(), BattleResult::Win);
//     ReturnHome();
#pragma once

#include "battle/entity/entity_actuator.h"
#include "battle/flow/combat_dispatcher.h"
#include "battle/flow/combat_ticket_builder.h"
#include "support/player_test.h"

namespace support {

using Dispatcher = DiroDA::ProactiveCombatDispatcherActuator;

// Logs in, as LogIn does, boots what a battle needs, and loads the field.
void EnterHome(const PlayerEdit& edit = nullptr);
// The ticket for the player's next main stage.
DiroDA::CombatTicketPtr MainStageTicket();
void StartBattle(DiroDA::CombatTicketPtr ticket = MainStageTicket());
// Leaves the result screen if it is open, waits until the battle asks for the home, and loads the field again.
void ReturnHome();

// These two throw when ten minutes of frames are not enough. The second taps a link every half second.
void RunToStage(DiroDA::CombatStageTag stage);
void FightToTheEnd(const std::function<void()>& eachFrame = nullptr);
// The first of the longest links, if there is any.
void TapBestLink();

// Throws for an empty dock.
DiroDA::EntityActuatorWidgetBasal& EntityAt(DiroDA::EntryDockPosTag dock);

} // namespace support
