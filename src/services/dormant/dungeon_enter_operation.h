// Builds the request for a gold-dungeon battle as an operation. The details screen does not go this way: it builds and
// starts its request itself.
#pragma once

#include "battle/flow/combat_ticket_builder.h"
#include "player/services/business_operation_service.h"

namespace DiroDA {

struct GoldStageEnterHelper {
    static CombatTicketPtr EnterGoldStageData(int level) {
        return CombatTicketBuilder::GenRequestTicket(DungeonSchemeTag::Gold, level);
    }
};

// The argument is the scheme and the level. The request is not kept.
class DungeonEnterOperationService : public BusinessOperationServiceBasal<std::pair<DungeonSchemeTag, int>, int> {
    void OnImpBusinessOperation() override {
        if (OpArg.first == DungeonSchemeTag::Gold)
            GoldStageEnterHelper::EnterGoldStageData(OpArg.second);
        MarkOpSuccess();
    }
};

} // namespace DiroDA
