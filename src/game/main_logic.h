// The game's top-level flow: system initialisation, login, and then home, battle and home again for the rest of the
// run. Each node's actions are listed in main_logic.cpp.
#pragma once

#include "framework/logic/main_logic_actuator.h"

namespace DiroDA {

// Nothing switches to SettingConfigDataStage, ExitToLoginStage or ExitGame.
ENGINE_ENUM(GameMainLogicNode, int8_t, NotReady = 1, ReadyEnvForSystemInitProcess, SystemInitProcess,
            SettingConfigDataStage, LoginStage, GameMainHomeLoadProcess, GameMainHomeStage, BattleStageLoadProcess,
            BattleStage, ExitToLoginStage, ExitGame);

class GameMainLogicActuator : public EnumTokenMainLogicActuatorBase<GameMainLogicActuator, GameMainLogicNode> {
public:
    static constexpr const char* GameMainLogicActuatorName = "GameMainLogicActuator";
    static constexpr GameMainLogicNode ActuatorStartNodeToken = GameMainLogicNode::ReadyEnvForSystemInitProcess;

    // On the way home, after the login or a battle, until the home's screens are open.
    static bool IsReloadingScene();
};

// A switch only records its target. The node on air runs its exit queue first.
struct GameMainLogicNodeSwitchDeclare {
    static void SwitchLogicNodeToSystemInitProcess() { To(GameMainLogicNode::SystemInitProcess); }
    static void SwitchLogicNodeToLoginStage() { To(GameMainLogicNode::LoginStage); }
    static void SwitchLogicNodeToGameMainHomeLoadProcess() { To(GameMainLogicNode::GameMainHomeLoadProcess); }
    static void SwitchLogicNodeToGameMainHomeStage() { To(GameMainLogicNode::GameMainHomeStage); }
    static void SwitchLogicNodeToBattleStageLoadProcess() { To(GameMainLogicNode::BattleStageLoadProcess); }
    static void SwitchLogicNodeToBattleStage() { To(GameMainLogicNode::BattleStage); }

private:
    static void To(GameMainLogicNode node) { GameMainLogicActuator::SwitchToTgtMainLogicNode(node); }
};

struct GameModuleModuleBootUp {
    // Once, when the update module has ended.
    static void BootUp();
};

} // namespace DiroDA
