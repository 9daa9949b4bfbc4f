/*
 * Checks the back-end form of the player's data and the commands meant to change it, all within
 * one process. A command is held by an invoke, travels as JSON to an actor that carries it out,
 * and its result returns as JSON to the invoke, which then tells success, failure or time-out
 * apart. The archive variants are compared with what the live codec stored at login. Like that
 * codec they work on worker threads, so results are taken after FinishAll.
 */
#include "engine/device/workers.h"
#include "player/data/local_player_property_data_widget.h"
#include "player/dormant/backend/archive_variants.h"
#include "player/dormant/backend/back_end_player_property_data.h"
#include "player/dormant/backend/business_op_commands.h"
#include "support/player_test.h"

#include <gtest/gtest.h>

namespace DiroDA {
namespace {

using namespace BusinessOperation;
using namespace support;
using Kit = PlayerPropertyPackDataJsonKit;

TEST(BackEnd, DataKeepsItsOwnSignalsAndTheSameDocument) {
    LogIn();
    const auto root = Kit::PackFrontEndPropertyData(Player());
    const auto data = Kit::UnPackBackEndPropertyData(root);
    EXPECT_EQ(Kit::PackBackEndPropertyData(*data).ToJson(), root.ToJson());

    // The values at both ends, 0 and MAX, stand for no property and are ignored, so nothing is
    // marked yet.
    data->MarkModifySignal(0);
    data->MarkModifySignal(PlayerPropertyToken::MAX);
    EXPECT_FALSE(data->HasModifySignal());
    // The plain number 5 marks OwnPets and, through it, the whole; other properties stay unmarked.
    data->MarkModifySignal(5);
    EXPECT_TRUE(data->OwnPets.HasModifySignal() && data->HasModifySignal());
    EXPECT_FALSE(data->HasModifySignal(PlayerPropertyToken::Quest));
}

TEST(BackEnd, ArchiveVariantsAgreeWithTheLiveCodecAndLeaveItAlone) {
    using Packer = PlayerPropertyToEncByteBlockEncodeJsonArchivePacker;
    using UnPacker = EncByteBlockEncodeJsonArchiveToPlayerPropertyUnPacker;
    LogIn();
    Packer::ReqPackLocalPlayerPropertyDataToArchive(LocalPlayerPropertyDataWidget::Property());
    engine::Workers::FinishAll();
    // The variant's bytes, written as hex, must equal the text that the login stored.
    EXPECT_EQ(ByteArrayConvertKit::byteArrayToHexString(Packer::AcquireArchive()), StoredArchive());

    // These two are objects with their own state, while the packer and the third unpacker are used
    // through static calls. All three requests can therefore be under way together.
    auto fromBytes = ArchiveProcessorRouter::AcquireOtherPlayerArchiveUnPacker();
    OtherPlayerHexTextEncodeJsonArchiveToJsonPropertyUnPacker fromText;
    fromBytes.ReqUnPackLocalPlayerPropertyDataFromArchive(Packer::AcquireArchive());
    fromText.ReqUnPackLocalPlayerPropertyDataFromArchive(StoredArchive());
    UnPacker::ReqUnPackLocalPlayerPropertyDataFromArchive(Packer::AcquireArchive());
    engine::Workers::FinishAll();
    const std::string document = engine::WriteJson(StoredDocument());
    EXPECT_EQ(Require(fromBytes.AcquirePropertyData()).ToJson(), document);
    EXPECT_EQ(Require(fromText.AcquirePropertyData()).ToJson(), document);
    EXPECT_EQ(Kit::PackFrontEndPropertyData(Require(UnPacker::AcquirePropertyData())).ToJson(), document);
    // The live codec's stage has not moved, so the variants share no request state with it.
    EXPECT_EQ(ArchiveProcessorRouter::UnPackTaskStage(), UnPackArchiveStageTag::WaitUnPackRequest);
    // The packed archive stays in static state until it is erased.
    Packer::ErasePacker();
    EXPECT_FALSE(Packer::HasArchive());
}

TEST(BackEnd, ACommandTravelsAsJsonAndIsAnsweredWithFailure) {
    constexpr int Tag = UpEquipStar::OpReqArg::OpCmdId;
    const auto invoke = OpSvrInvokeCreator::Create<UpEquipStar::OpInvoke>(Tag);
    invoke->ConferOpInvokeId(BusinessOpTokenGen::GenToken());
    invoke->ConferOpReqArg(OpReqArgCreator::Create<UpEquipStar::OpReqArg>(Tag));
    invoke->OpReqArg->ClassDefineInt32Val.emplace().Int32ValArray = {4, 5};
    invoke->NotifyPreSendOpReqArg();
    // As long as no result has been conferred, the command has neither failed nor succeeded.
    EXPECT_FALSE(invoke->OpIsFail() || invoke->OpIsSuccess());

    // The request is read back as the general handle type; the actor's class is then chosen by the
    // command tag it carries, and the cast confirms the choice.
    const auto request =
        OpReqArgCreator::JsonDeserializeOpReqArg<OpRequestArgHandle>(Tag, invoke->OpReqArg->SerializeToJson());
    const auto actor =
        std::dynamic_pointer_cast<UpEquipStar::OpImpActor>(OpSvrImpActorCreator::AssemblyOpImpActor(request));
    ASSERT_TRUE(actor);
    EXPECT_EQ(actor->OpReqArg->Clone()->ClassDefineInt32Val->Int32ValArray, (std::vector{4, 5}));
    BackEndPlayerPropertyData data;
    actor->NotifyImpBusinessOperation(data);
    // The id goes out with the request and has to be put on the answer by hand. The 1001 found in
    // the result below is this same id.
    actor->ConferOpInvokeId(request->OpInvokeId);
    actor->NotifyPreAckOpResult();

    invoke->ConferOpResult(
        OpResultCreator::JsonDeserializeOpResult<UpEquipStar::OpResult>(Tag, actor->OpResult->SerializeToJson()));
    EXPECT_TRUE(invoke->OpIsFail() && !invoke->OpIsTimeOut());
    EXPECT_EQ(Require(invoke->AcquireBusinessOpResult<OpResultHandle>()).OpInvokeId, 1001);
    // Asking for the result as another command's type gives nothing rather than a wrong cast.
    EXPECT_FALSE(invoke->AcquireBusinessOpResult<AddEquip::OpResult>());

    // Changes the actor's own result. The invoke holds a separate one read from JSON and keeps its
    // failure.
    actor->MarkOpSuccess();
    EXPECT_TRUE(actor->OpResult->OpIsSuccess());

    // With the tag of a command that has no actor, or a tag that does not fit the requested type,
    // creation returns null.
    request->OpSvrCmdTag = AddEquip::OpReqArg::OpCmdId;
    EXPECT_FALSE(OpSvrImpActorCreator::AssemblyOpImpActor(request));
    EXPECT_FALSE(OpResultCreator::Create<AddEquip::OpResult>(Tag));
    EXPECT_FALSE(OpSvrImpActorCreator::Create<BusinessOpWorkHandle>(0));

    BusinessOpReqImpActorParcel parcel{.OpImpActorQueue = {actor}};
    // Disposing of the parcel reaches the actors in its queue and releases their requests.
    parcel.Dispose();
    EXPECT_FALSE(actor->OpReqArg);
    ClassDefineUserDefine holder;
    holder.ClassDefineInt8Val.emplace();
    holder.Dispose();
    EXPECT_FALSE(holder.ClassDefineInt8Val);
}

TEST(BackEnd, ATimeOutIsAFailureAndItsReceiverMayDisposeOfTheCommand) {
    const auto invoke = OpSvrInvokeCreator::Create<AddEquip::OpInvoke>(AddEquip::OpReqArg::OpCmdId);
    invoke->ConferOpReqArg(std::make_shared<AddEquip::OpReqArg>());
    std::vector<bool> timedOut;
    invoke->ConferAckReceiver([&timedOut](auto& command) {
        // Both flags are read before the dispose, which may take the result away. The list is
        // written after it, so the receiver and its capture have to outlive the disposal of their
        // command.
        const bool failedByTime = command.OpIsTimeOut() && command.OpIsFail();
        command.NotifyDispose();
        timedOut.push_back(failedByTime);
        throw std::runtime_error("broken");
    });
    invoke->AssemblyTimeOutAck();
    invoke->NotifyAckReceiver();
    // The receiver is called once however often the command is notified, and its exception is
    // reported instead of reaching the caller.
    invoke->NotifyAckReceiver();
    EXPECT_EQ(timedOut, std::vector{true});
    EXPECT_EQ(TookFailure("broken"), 1);
}

} // namespace
} // namespace DiroDA
