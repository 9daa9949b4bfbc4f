/*
 * Each command is a bundle of four types: a request, a result, and the invoking and executing
 * handles built on them. Messages get their fields by inheriting small one-field structs, so that
 * one Describe walks them all. The creators hand a lambda to MakeForCommand, which compares the
 * tag with each command in turn and runs the lambda for the match. A new command therefore needs
 * an enumerator, an alias and an offer call there, or no creator will find it.
 */
#pragma once

#include "framework/kit/packed/byte_array_convert.h"
#include "player/data/save_record.h"
#include "player/dormant/backend/business_op.h"
#include "system/common/nullable.h"

// The three equipment commands, the value holders that their messages carry, and the factories that make a command's
// parts from its tag.

namespace BusinessOperation {

using DiroDA::BusinessOpSvrCmdTag;
using DiroDA::Nullable;
using engine::FieldList;

template <class HolderT>
struct ValueHolder : DiroDA::SaveRecord<HolderT> {
protected:
    // Assigning a fresh holder resets the fields of the derived class, so a holder needs no
    // clean-up of its own; it must be default-constructible and assignable.
    void OnDispose() override { static_cast<HolderT&>(*this) = HolderT{}; }
};

struct ClassDefineInt8 : ValueHolder<ClassDefineInt8> {
    std::int8_t Int8Val = 0;
    void Describe(FieldList& fields) { fields("Int8Val", Int8Val); }
};

struct ClassDefineInt16 : ValueHolder<ClassDefineInt16> {
    std::int16_t Int16Val = 0;
    void Describe(FieldList& fields) { fields("Int16Val", Int16Val); }
};

struct ClassDefineInt32 : ValueHolder<ClassDefineInt32> {
    int Int32Val = 0;
    std::vector<int> Int32ValArray;
    void Describe(FieldList& fields) { fields("Int32Val", Int32Val)("Int32ValArray", Int32ValArray); }
};

struct ClassDefineInt64 : ValueHolder<ClassDefineInt64> {
    std::int64_t Int64Val = 0;
    void Describe(FieldList& fields) { fields("Int64Val", Int64Val); }
};

struct ClassDefineString : ValueHolder<ClassDefineString> {
    std::string StringVal;
    std::vector<std::string> StringValArray;
    void Describe(FieldList& fields) { fields("StringVal", StringVal)("StringValArray", StringValArray); }
};

struct ClassDefineByteBlock : ValueHolder<ClassDefineByteBlock> {
    DiroDA::Bytes ByteBlockVal;
    std::vector<DiroDA::Bytes> ByteBlockValArray;
    void Describe(FieldList& fields) { fields("ByteBlockVal", ByteBlockVal)("ByteBlockValArray", ByteBlockValArray); }
};

// One optional holder as a field of a message, named after the holder's class.
#define BUSINESS_OP_FIELD(Width)                                                                                       \
    struct Int##Width##Field {                                                                                         \
        Nullable<ClassDefineInt##Width> ClassDefineInt##Width##Val;                                                    \
        void Describe(FieldList& fields) {                                                                             \
            fields("ClassDefineInt" #Width "Val", ClassDefineInt##Width##Val);                                         \
        }                                                                                                              \
    }
// Makes Int8Field, with a member ClassDefineInt8Val that is described under that same name.
BUSINESS_OP_FIELD(8);
BUSINESS_OP_FIELD(16);
BUSINESS_OP_FIELD(32);
BUSINESS_OP_FIELD(64);
#undef BUSINESS_OP_FIELD

template <class... FieldT>
struct Fields : FieldT... {
    // Each base has its own Describe, so the calls are qualified. They run in the order of the
    // template arguments: AddEquip's result lists Int8 and then Int64.
    void Describe(FieldList& fields) { (FieldT::Describe(fields), ...); }
};

using AllIntFields = Fields<Int8Field, Int32Field, Int16Field, Int64Field>;

struct ClassDefineUserDefine : ValueHolder<ClassDefineUserDefine>, AllIntFields {};

// A request argument or a result of one command, depending on `HandleT`.
template <BusinessOpSvrCmdTag Command, class HandleT, class FieldsT>
struct OpMessage : HandleT, FieldsT {
    static constexpr int OpCmdId = static_cast<int>(Command);
    static std::string OpSvrCmdName() { return engine::EnumName(Command); }

    OpMessage() : HandleT(OpCmdId) {}

    // The copy keeps the command and the invoke id, and a result's outcome tag, beside the fields.
    std::shared_ptr<OpMessage> Clone() const { return std::make_shared<OpMessage>(*this); }

    void Describe(FieldList& fields) override {
        // The handle's part comes first: command and id, then OpResultTag for a result, and the
        // value fields last.
        HandleT::Describe(fields);
        FieldsT::Describe(fields);
    }

protected:
    // Resets the value fields alone. The command, id and outcome tag survive, so a disposed result
    // still answers OpIsSuccess as before.
    void OnDispose() override { static_cast<FieldsT&>(*this) = {}; }
};

// An empty type whose objects merely carry the four aliases into a template lambda. Every request
// has all four integer fields; the listed fields shape the result alone.
template <BusinessOpSvrCmdTag Tag, class... ResultFieldT>
struct Command {
    using OpReqArg = OpMessage<Tag, DiroDA::OpRequestArgHandle, AllIntFields>;
    using OpResult = OpMessage<Tag, DiroDA::OpResultHandle, Fields<ResultFieldT...>>;
    using OpInvoke = DiroDA::BusinessOpInvokeBasal<OpReqArg, OpResult>;
    using OpImpActor = DiroDA::BusinessOpWorkBasal<OpReqArg, OpResult>;
};

using AddEquip = Command<BusinessOpSvrCmdTag::AddEquip, Int8Field, Int64Field>;
using UpEquipLv = Command<BusinessOpSvrCmdTag::UpEquipLv, Int8Field>;
using UpEquipStar = Command<BusinessOpSvrCmdTag::UpEquipStar, Int8Field, Int16Field, Int64Field>;

// What `make` builds for the command with that tag. Null for any other tag, and when it is no T.
template <class T, class MakeT>
std::shared_ptr<T> MakeForCommand(int opCmdTag, MakeT make) {
    // The three commands make different classes, so the match is held by their common base until
    // the final cast.
    std::shared_ptr<engine::Object> made;
    // The lambda is compiled for every command although it runs for one at most. For tag 111,
    // AddEquip's 110 does not match, UpEquipLv's does, and UpEquipStar's 112 does not.
    const auto offer = [&]<class CommandT>(CommandT command) {
        if (opCmdTag == CommandT::OpReqArg::OpCmdId)
            made = make(command);
    };
    offer(AddEquip{});
    offer(UpEquipLv{});
    offer(UpEquipStar{});
    return std::dynamic_pointer_cast<T>(made);
}

struct OpReqArgCreator {
    template <class T>
    static std::shared_ptr<T> Create(int opCmdTag) {
        return MakeForCommand<T>(opCmdTag, []<class C>(C) { return std::make_shared<typename C::OpReqArg>(); });
    }

    template <class T>
    static std::shared_ptr<T> JsonDeserializeOpReqArg(int opCmdTag, std::string_view jsonText) {
        // The text is read after the tag has matched, so an unknown tag gives null even when the
        // text is malformed.
        return MakeForCommand<T>(opCmdTag,
                                 [&]<class C>(C) { return DiroDA::ReadOpMessage<typename C::OpReqArg>(jsonText); });
    }
};

struct OpResultCreator {
    template <class T>
    static std::shared_ptr<T> Create(int opCmdTag) {
        return MakeForCommand<T>(opCmdTag, []<class C>(C) { return std::make_shared<typename C::OpResult>(); });
    }

    template <class T>
    static std::shared_ptr<T> JsonDeserializeOpResult(int opCmdTag, std::string_view jsonText) {
        return MakeForCommand<T>(opCmdTag,
                                 [&]<class C>(C) { return DiroDA::ReadOpMessage<typename C::OpResult>(jsonText); });
    }
};

struct OpSvrInvokeCreator {
    template <class T>
    static std::shared_ptr<T> Create(int opCmdTag) {
        return MakeForCommand<T>(opCmdTag, []<class C>(C) { return std::make_shared<typename C::OpInvoke>(); });
    }
};

struct OpSvrImpActorCreator {
    template <class T>
    static std::shared_ptr<T> Create(int opCmdTag) {
        // This actor holds no request yet, and its work step answers with failure.
        return MakeForCommand<T>(opCmdTag, []<class C>(C) { return std::make_shared<typename C::OpImpActor>(); });
    }

    // The actor for a request, holding that request. Null unless the request is of the class that its tag names.
    static std::shared_ptr<DiroDA::BusinessOpWorkHandle>
    AssemblyOpImpActor(const std::shared_ptr<DiroDA::OpRequestArgHandle>& opReqArg);
};

} // namespace BusinessOperation
