// The component on the root of a logic object, which lists the object's graphs. Logic objects are pooled, so it also
// remembers the graphs' variables as they were authored and puts them back before each use.
#pragma once

#include "engine/graph/graph.h"
#include "framework/foundation/vocabulary.h"

namespace DiroDA {

class BattleContextLogicGoProxyBasal : public Component {
public:
    Ref<SceneObject> Serial_RootGo;
    // Entries may be empty.
    std::vector<Ref<engine::Graph>> Serial_FsmComp;

    void Describe(FieldList& fields) override;

    // Takes the snapshot, the first time only.
    void ReadyLogicGoContext();
    void TryRecoverLogicFsmVarVal();
    void BootUpLogic() { SwitchLogic(true); }
    void ShutOffLogic() { SwitchLogic(false); }

private:
    void SwitchLogic(bool on);

    bool LogicGoIsReady = false;
    std::vector<engine::GraphVariables> LogicFsmVarRecoverVal;
};

class SkillLogicGoProxy : public BattleContextLogicGoProxyBasal {};

} // namespace DiroDA
