/*
 * Brackets the derived class's operation with stage changes, so that a stage already set survives
 * a throw.
 */
#include "player/services/business_operation_service.h"

namespace DiroDA {

void BusinessOperationServiceStub::NotifyReqImpBusinessOperation() {
    MarkOpBeginImp();
    try {
        OnImpBusinessOperation();
    } catch (...) {
        if (OpStage == BusinessOpStageTag::OpOnImp)
            MarkOpFail();
        throw;
    }
}

} // namespace DiroDA
