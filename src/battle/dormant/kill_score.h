// Shows the damage dealt to the hostile side, in millions, on the label of its own object.
#pragma once

#include "engine/ui/label.h"
#include "framework/foundation/vocabulary.h"

namespace DiroDA {

class UiKillScoreCtlProxy : public Component {
public:
    Ref<engine::Label> SocreTextCtl;

    void RefreshScoreCtl();

    void OnCreate() override;
    void OnFrame() override { RefreshScoreCtl(); }
};

} // namespace DiroDA
