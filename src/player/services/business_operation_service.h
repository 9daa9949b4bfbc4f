#pragma once

#include <cstdint>
#include <utility>

#include "player/services/business_service_basal_v2.h"

namespace DiroDA {

ENGINE_ENUM(BusinessOpStageTag, std::int8_t, WaitOp = 0, OpOnImp = 1, OpSuccess = 66, OpFail = 100, OpTimeOut = 101);

// One player action that changes player data, without its argument and result types. It is run once, inside a
// property-operation task, and keeps its outcome for whoever asked.
class BusinessOperationServiceStub : public BusinessServiceBasalV2 {
public:
    BusinessOpStageTag OpStage = BusinessOpStageTag::WaitOp;

    // An operation that throws before it has set a stage ends as `OpFail`; one that merely returns stays `OpOnImp`,
    // which is neither success nor failure.
    void NotifyReqImpBusinessOperation();

    void MarkOpBeginImp() { OpStage = BusinessOpStageTag::OpOnImp; }
    void MarkOpSuccess() { OpStage = BusinessOpStageTag::OpSuccess; }
    void MarkOpFail() { OpStage = BusinessOpStageTag::OpFail; }
    BusinessOpStageTag QueryOpStage() const { return OpStage; }
    bool OpIsSuccess() const { return OpStage == BusinessOpStageTag::OpSuccess; }
    bool OpIsFail() const { return OpStage == BusinessOpStageTag::OpFail; }

protected:
    void MarkOpStage(BusinessOpStageTag opStage) { OpStage = opStage; }
    virtual void OnImpBusinessOperation() = 0;
};

// An operation service with its typed argument and result.
template <class OpArgT, class OpResultT>
class BusinessOperationServiceBasal : public BusinessOperationServiceStub {
public:
    OpArgT OpArg{};
    OpResultT OpResult{};

    void ConferOpArg(OpArgT opArg) { OpArg = std::move(opArg); }
    void MarkOpResult(OpResultT opResult) { OpResult = std::move(opResult); }
    OpResultT AcquireBusinessOpResult() { return OnAcquireBusinessOpResult(); }

    void NotifyDispose() {
        BusinessOperationServiceStub::NotifyDispose();
        OpArg = OpArgT{};
        OpResult = OpResultT{};
    }

protected:
    virtual OpResultT OnAcquireBusinessOpResult() { return OpResult; }
};

} // namespace DiroDA
