/*
 * Keeps the authored variables of pooled graphs and switches their root object on or off.
 */
#include "battle/skills/context_logic_go_proxy.h"

namespace DiroDA {

void BattleContextLogicGoProxyBasal::Describe(FieldList& fields) {
    fields("Serial_RootGo", Serial_RootGo)("Serial_FsmComp", Serial_FsmComp);
}

void BattleContextLogicGoProxyBasal::ReadyLogicGoContext() {
    // A second snapshot would append to the list and could record values that a run has changed.
    if (std::exchange(LogicGoIsReady, true))
        return;
    for (const auto& graph : Serial_FsmComp)
        LogicFsmVarRecoverVal.push_back(graph ? graph->Variables() : engine::GraphVariables());
}

void BattleContextLogicGoProxyBasal::TryRecoverLogicFsmVarVal() {
    for (size_t i = 0; i < LogicFsmVarRecoverVal.size(); ++i)
        if (const auto& graph = Serial_FsmComp.at(i))
            graph->Variables().Restore(LogicFsmVarRecoverVal[i]);
}

void BattleContextLogicGoProxyBasal::SwitchLogic(bool on) {
    if (Serial_RootGo)
        Serial_RootGo->SetActive(on);
}

} // namespace DiroDA
