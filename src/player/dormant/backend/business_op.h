/*
 * An invoking handle stamps its id into the request before sending, and a work handle answers with
 * a result that carries the same id and a tag for the outcome. The caller then confers that result
 * on the invoking handle and notifies its receiver. Untyped handle classes let calling code drive
 * these steps, while the templates derived from them hold the typed messages. The work step comes
 * before the pre-acknowledge step, which stamps whatever result the work left.
 */
#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/core/text.h"
#include "framework/foundation/token.h"
#include "framework/foundation/vocabulary.h"

// Operations as numbered commands between an invoking side and an executing side: a request argument goes one way and
// a result comes back. No transport exists; the game's own operations run through the property-operation queue.

namespace DiroDA {

class BackEndPlayerPropertyData;

ENGINE_ENUM(BusinessOpSvrCmdTag, std::int16_t, Unknown = 0, AddEquip = 110, UpEquipLv, UpEquipStar);

struct BusinessOpTokenGen {
    // Equal to the 0 that OpInvokeId starts with, so a handle not yet given an id reads as holding
    // the invalid one.
    static constexpr int InvalidToken = 0;
    static constexpr int NullToken = 0;
    static int GenToken() { return TokenSingletonGenKitWidget<BusinessOpTokenGen>::GenToken(); }
};

// What messages and operations share: the command, and the id that pairs a result with its request.
class OpCommandPart : public Object {
public:
    int OpSvrCmdTag;
    int OpInvokeId = 0;

    explicit OpCommandPart(int opSvrCmdTag) : OpSvrCmdTag(opSvrCmdTag) {}

    void ConferOpInvokeId(int invokeId) { OpInvokeId = invokeId; }
    // No destructor here runs this, so whoever ends an operation has to call it.
    void NotifyDispose() { OnDispose(); }

protected:
    virtual void OnDispose() {}
};

class OpArgBasal : public OpCommandPart {
public:
    using OpCommandPart::OpCommandPart;

    virtual void Describe(FieldList& fields) { fields("OpSvrCmdTag", OpSvrCmdTag)("OpInvokeId", OpInvokeId); }
    // The static type here is the base, so a derived message gets its own fields into the text
    // through the virtual Describe.
    std::string SerializeToJson() const { return engine::ToJson(*this); }
};

class OpRequestArgHandle : public OpArgBasal {
public:
    using OpArgBasal::OpArgBasal;
};

class OpResultHandle : public OpArgBasal {
public:
    static constexpr std::int8_t SuccessTag = 66;
    static constexpr std::int8_t FailTag = 100;
    static constexpr std::int8_t TimeOutTag = 101;

    using OpArgBasal::OpArgBasal;

    // 0 is none of the three tags, so a fresh result is neither success nor failure until it is
    // marked.
    std::int8_t OpResultTag = 0;

    bool OpIsSuccess() const { return OpResultTag == SuccessTag; }
    // A time-out is a kind of failure: tag 101 makes both this and OpIsTimeOut true, tag 100 only
    // this.
    bool OpIsFail() const { return OpResultTag == FailTag || OpIsTimeOut(); }
    bool OpIsTimeOut() const { return OpResultTag == TimeOutTag; }
    void MarkOpSuccess() { OpResultTag = SuccessTag; }
    void MarkOpFail() { OpResultTag = FailTag; }
    void MarkOpTimeOut() { OpResultTag = TimeOutTag; }

    void Describe(FieldList& fields) override {
        OpArgBasal::Describe(fields);
        fields("OpResultTag", OpResultTag);
    }
};

// Null for a blank text; a malformed one throws.
template <class MessageT>
std::shared_ptr<MessageT> ReadOpMessage(std::string_view jsonText) {
    return engine::IsBlank(jsonText) ? nullptr : engine::FromJson<std::shared_ptr<MessageT>>(jsonText);
}

class BusinessOpBasal : public OpCommandPart {
public:
    using OpCommandPart::OpCommandPart;

    double TimeMark = 0;

    void ConferTimeMark(double timeMark) { TimeMark = timeMark; }
};

class BusinessOpInvokeHandle : public BusinessOpBasal {
public:
    using BusinessOpBasal::BusinessOpBasal;

    void NotifyPreSendOpReqArg() { OnPreSendOpRequestArg(); }
    void NotifyPostReceiveOpResult() { OnPostReceiveOpResult(); }
    virtual void NotifyAckReceiver() = 0;

protected:
    virtual void OnPreSendOpRequestArg() {}
    virtual void OnPostReceiveOpResult() {}
};

class BusinessOpWorkHandle : public BusinessOpBasal {
public:
    using BusinessOpBasal::BusinessOpBasal;

    void NotifyImpBusinessOperation(BackEndPlayerPropertyData& propertyData) { OnImpBusinessOperation(propertyData); }
    void NotifyPreAckOpResult() { OnPreAckOpResult(); }

protected:
    virtual void OnImpBusinessOperation(BackEndPlayerPropertyData& propertyData) = 0;
    virtual void OnPreAckOpResult() = 0;
};

// The two messages that either side of one command holds.
template <class OpReqArgT, class OpResultT>
class OpMessagePair {
public:
    std::shared_ptr<OpReqArgT> OpReqArg;
    std::shared_ptr<OpResultT> OpResult;

    void ConferOpReqArg(std::shared_ptr<OpReqArgT> reqArg) { OpReqArg = std::move(reqArg); }
    void ConferOpResult(std::shared_ptr<OpResultT> opResult) { OpResult = std::move(opResult); }

protected:
    // The request is taken out of the member before its disposal, so a second call finds nothing
    // to dispose. The result is merely released, which leaves its fields intact for any other
    // holder.
    void DisposeRequestAndDropResult() {
        if (const auto reqArg = std::exchange(OpReqArg, nullptr))
            reqArg->NotifyDispose();
        OpResult = nullptr;
    }
};

// The invoking side. Without a request it has failed; with a request and no result yet it has no outcome.
template <class OpReqArgT, class OpResultT>
class BusinessOpInvokeBasal : public BusinessOpInvokeHandle, public OpMessagePair<OpReqArgT, OpResultT> {
public:
    using AckReceiver = std::function<void(BusinessOpInvokeBasal&)>;
    static constexpr int OpCmdId = OpReqArgT::OpCmdId;

    AckReceiver OpInvokeAckReceiver;

    BusinessOpInvokeBasal() : BusinessOpInvokeHandle(OpCmdId) {}

    void ConferAckReceiver(AckReceiver ackReceiver) { OpInvokeAckReceiver = std::move(ackReceiver); }
    // The request is tested first, so even a result tagged 66 counts as failure when no request is
    // held.
    bool OpIsFail() const { return !this->OpReqArg || (this->OpResult && this->OpResult->OpIsFail()); }
    bool OpIsSuccess() const { return this->OpReqArg && this->OpResult && this->OpResult->OpIsSuccess(); }
    bool OpIsTimeOut() const { return this->OpReqArg && this->OpResult && this->OpResult->OpIsTimeOut(); }

    template <class T>
    std::shared_ptr<T> AcquireBusinessOpResult() const {
        return std::dynamic_pointer_cast<T>(this->OpResult);
    }

    // Keeps a result already held and overwrites its tag, so an earlier 66 becomes 101.
    // OpIsTimeOut still needs a request to report it.
    void AssemblyTimeOutAck() {
        if (!this->OpResult)
            this->OpResult = std::make_shared<OpResultT>();
        this->OpResult->MarkOpTimeOut();
    }

    void NotifyAckReceiver() override {
        // The receiver is copied because it may dispose this handle, which clears the member;
        // without the copy the function would be destroyed while it runs.
        if (const AckReceiver receiver = OpInvokeAckReceiver)
            Guard([&] { receiver(*this); });
    }

protected:
    void OnPreSendOpRequestArg() override {
        if (this->OpReqArg)
            this->OpReqArg->ConferOpInvokeId(OpInvokeId);
    }

    void OnDispose() override {
        // This has to come before the shared clean-up, which drops the pointer without disposing
        // the result.
        if (this->OpResult)
            this->OpResult->NotifyDispose();
        this->DisposeRequestAndDropResult();
        OpInvokeAckReceiver = nullptr;
    }
};

// The executing side. Unless a subclass does the work, it answers with failure.
template <class OpReqArgT, class OpResultT>
class BusinessOpWorkBasal : public BusinessOpWorkHandle, public OpMessagePair<OpReqArgT, OpResultT> {
public:
    static constexpr int OpCmdId = OpReqArgT::OpCmdId;

    BusinessOpWorkBasal() : BusinessOpWorkHandle(OpCmdId) {}

    void MarkOpSuccess() { MarkResult(OpResultHandle::SuccessTag); }
    void MarkOpFail() { MarkResult(OpResultHandle::FailTag); }
    void MarkOpTimeOut() { MarkResult(OpResultHandle::TimeOutTag); }

    std::shared_ptr<OpResultT> AssemblyOpResult() {
        // An earlier result is replaced, and the new one has tag 0 until it is marked.
        this->OpResult = std::make_shared<OpResultT>();
        this->OpResult->ConferOpInvokeId(OpInvokeId);
        return this->OpResult;
    }

protected:
    // An override has to assemble its own result before marking an outcome, since the marking
    // calls of this class do nothing without one.
    void OnImpBusinessOperation(BackEndPlayerPropertyData&) override { AssemblyOpResult()->MarkOpFail(); }
    void OnDispose() override { this->DisposeRequestAndDropResult(); }

    void OnPreAckOpResult() override {
        // Stamped again because the id can change after assembly, and a result handed in through
        // ConferOpResult may carry another.
        if (this->OpResult)
            this->OpResult->ConferOpInvokeId(OpInvokeId);
    }

private:
    void MarkResult(std::int8_t tag) {
        if (this->OpResult)
            this->OpResult->OpResultTag = tag;
    }
};

// Parcels group the messages or actors of one player on one server.
struct BusinessOpParcel {
    std::string PlayerToken;
    std::string SvrToken;
};

struct BusinessOpRequestParcel : BusinessOpParcel {
    std::vector<std::shared_ptr<OpRequestArgHandle>> OpReqArgQueue;
    // Resets the two tokens as well, and lets go of the messages without disposing them.
    void Dispose() { *this = {}; }
};

struct BusinessOpResultAckParcel : BusinessOpParcel {
    std::vector<std::shared_ptr<OpResultHandle>> OpResultQueue;
    void Dispose() { *this = {}; }
};

struct BusinessOpReqImpActorParcel : BusinessOpParcel {
    std::vector<std::shared_ptr<BusinessOpWorkHandle>> OpImpActorQueue;

    void Dispose() {
        // The parcel is emptied before the first actor is disposed, so an actor that reaches back
        // here finds an empty queue. The loop keeps the swapped-out parcel alive until it ends.
        for (const auto& actor : std::exchange(*this, {}).OpImpActorQueue)
            Require(actor).NotifyDispose();
    }
};

} // namespace DiroDA
