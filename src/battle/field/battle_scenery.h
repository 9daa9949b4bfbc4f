// The home and the battles share one scene. What belongs to the battles alone stands below this component.
#pragma once

#include "engine/scene/scene_object.h"
#include "system/common/system_signal_token.h"

namespace DiroDA {

class BattleScenery : public engine::Component {
public:
    void OnLateFrame() override {
        for (const auto& child : Owner().ChildRefs())
            child->SetActive(SystemSignalToken::BattleStageIsOnAir);
    }
};

} // namespace DiroDA
