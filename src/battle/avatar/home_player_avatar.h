// Stands the hero on the field while the player is at home. A battle takes the same figure over.
#pragma once

namespace DiroDA {

struct HomePlayerAvatarAssistant {
    static void ReqShowPlayerAvatarAtHome();
};

} // namespace DiroDA
