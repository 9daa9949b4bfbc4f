// Stands the hero on the field while the player is at home. A battle takes the same figure over.
#pragma once

#include "battle/avatar/avatar_components.h"

namespace DiroDA {

struct HomePlayerAvatarAssistant {
    static void ReqShowPlayerAvatarAtHome();
};

// At home the hero has the field to himself and is shown large. This holds its node in that pose while no entity uses
// the avatar, and lets it settle into the ranks when one does.
class AvatarHomePose : public AvatarGoInstCompWidgetBasal {
public:
    void Describe(FieldList& fields) override;
    void OnEnable() override;
    void OnFrame() override;

private:
    void Apply() const;

    float homeScale_ = 1;
    Vec2 homeOffset_{0};
    float settleTime_ = 0.5f;
    // From 0 at home to 1 in the ranks.
    float settled_ = 0;
};

} // namespace DiroDA
