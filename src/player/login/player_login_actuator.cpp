/*
 * Runs the login as a state machine whose table names, for each stage, what to do on entry and on
 * each tick. The authentication stages pass straight through to the archive query. From there one
 * path loads, unpacks, mends and upgrades a stored archive, while the other generates, packs and
 * stores a new player. Both meet at the transfer to the live data, after which the end action
 * runs. The stages share one state, which holds the data being prepared and that action.
 */
#include "player/login/player_login_actuator.h"

#include "player/archive/archive_processor_router.h"
#include "player/archive/archive_trouble.h"
#include "player/data/local_player_property_data_widget.h"
#include "player/login/archive_check.h"
#include "player/login/gen_new_player_property_kit.h"
#include "player/login/update_player_archive_version_kit.h"

namespace DiroDA {
namespace {

using enum LoginStageTag;
using Login = PlayerLoginActuator;
using Router = ArchiveProcessorRouter;

// Outlives a single login, since the actuator has only static methods. `preparedData` is the
// object that packing, mending, upgrading and the transfer work on in turn; `LoginTaskEnd` lets go
// of it.
struct LoginState {
    std::function<void()> endAction;
    std::shared_ptr<LocalPlayerPropertyData> preparedData;
};

LoginState& State() {
    static LoginState state;
    return state;
}

void Go(LoginStageTag stage) {
    Login::ReqTransitionStage(stage);
}

// The stage is read when the action runs, not when the table is built, so the report names the
// stage in which the login stopped.
StageAction Report(ArchiveTroubleTag trouble) {
    return [trouble] { ArchiveTrouble::Report(trouble, EnumName(Login::StageToken())); };
}

// Only a definite "no archive" leads to a new player.
void PollGetter() {
    // There is no case for a request that is still running: whatever is neither success nor a
    // missing archive counts as an error on the first tick. `PollCreator` and `PollLoader` are as
    // strict, whereas the packer and unpacker polls wait.
    switch (Router::GetAccountTaskStage()) {
    case GetAccountArchiveStageTag::GetSuccess:
        return Go(GetAccountArchiveSuccess);
    case GetAccountArchiveStageTag::GetFailedForAccountArchiveNotExist:
        return Go(GetAccountArchiveFailWithAccountArchiveNotExist);
    default:
        return Go(LoadPlayerArchiveFailWithError);
    }
}

// The guard turns an exception from the generator into `PackPlayerArchiveFail`, which a later
// login can start again from.
void CreateNewPlayer() {
    const bool created = Guard(
        [] { Login::DepositTempPropertyDataInstInLoginProgress(GenNewPlayerPropertyKit::GenNewPlayerPropertyData()); });
    // The login state holds its own reference by now. Without this step the next new player in the
    // same process would be given this very object again, which may have become the live data.
    GenNewPlayerPropertyKit::EraseEnv();
    Go(created ? StartPackPlayerArchive : PackPlayerArchiveFail);
}

// Asks for no transition while the stage is `Packing`, so the tick comes back here. Any other
// stage but success is a failure.
void PollPacker() {
    if (const PackArchiveStageTag stage = Router::PackTaskStage(); stage != PackArchiveStageTag::Packing)
        Go(stage == PackArchiveStageTag::PackSuccess ? PackPlayerArchiveSuccess : PackPlayerArchiveFail);
}

// Serves two stages: on entry to the network check, and on each tick of the offline stage. An
// offline login thus stays in the offline stage and moves on to creating the archive once there is
// a network.
void CreateWhenOnline() {
    Go(NetworkToolKit::DeviceHasNetwork() ? TryCreateAccountArchiveInBackend
                                          : NotifyNetworkOfflineMsgBeforeCreateAccountArchive);
}

void StorePacked() {
    Router::ReqCreateAccountArchiveToBackend(Router::AcquirePlayerArchiveFormPacker());
}

void PollCreator() {
    const bool created = Router::CreateAccountTaskStage() == CreateAccountArchiveStageTag::CreateSuccess;
    Go(created ? CreateAccountArchiveSuccess : CreateAccountArchiveFailWithError);
}

void PollLoader() {
    const bool loaded = Router::LoadTaskStage() == LoadArchiveStageTag::LoadSuccess;
    Go(loaded ? LoadPlayerArchiveSuccess : LoadPlayerArchiveFailWithError);
}

void UnPackLoaded() {
    Router::ReqUnPackLocalPlayerPropertyDataFromPlayerArchive(Router::AcquirePlayerArchiveFormLoader());
}

void PollUnPacker() {
    if (const UnPackArchiveStageTag stage = Router::UnPackTaskStage(); stage != UnPackArchiveStageTag::UnPacking)
        Go(stage == UnPackArchiveStageTag::UnPackSuccess ? UnPackPlayerArchiveSuccess : UnPackPlayerArchiveFail);
}

// Mends first, because the search for unserved values expects mended data. With two mends and one
// unserved value only the error is logged, the result is false and `MendsAwaitSave` keeps its
// former value.
bool MakePlayable(LocalPlayerPropertyData& player) {
    const std::vector<std::string> mends = ArchiveCheck::Mend(player);
    const std::vector<std::string> unserved = ArchiveCheck::FindUnservedValues(player);
    for (const std::string& value : unserved)
        Log::Error("[Player Archive Value NOT In Tables][{0}]", value);
    if (!unserved.empty())
        return false;
    for (const std::string& mend : mends)
        Log::Warning("[Player Archive Mended][{0}]", mend);
    // Assigned either way, so an archive that needed no mending clears a flag left by an earlier
    // login.
    ArchiveCheck::MendsAwaitSave = !mends.empty();
    return true;
}

void TakeUnPackedData() {
    // The data is taken over before the unpacker that supplies it is erased.
    Login::DepositTempPropertyDataInstInLoginProgress(Router::AcquirePropertyDataFromUnPacker());
    Router::EraseLoader();
    Router::EraseUnPacker();
    // Stays false when anything inside the guard throws, so an exception ends in the same failure
    // stage as data that cannot be played.
    bool playable = false;
    Guard([&playable] { playable = MakePlayable(Require(State().preparedData)); });
    Go(playable ? CheckNeedUpdatePlayerArchiveVersion : UnPackPlayerArchiveFail);
}

void CheckVersion() {
    const bool outdated = UpdatePlayerArchiveVersionKit::NeedUpdatePlayerPropertyData(State().preparedData.get());
    Go(outdated ? DoUpdatePlayerArchiveVersion : NotUpdatePlayerArchiveVersion);
}

// The upgrade reads the prepared object through a plain pointer, and the deposit disposes of that
// object afterwards. The copy must therefore be complete before the deposit, as the nested call
// ensures.
void UpgradeVersion() {
    Login::DepositTempPropertyDataInstInLoginProgress(
        UpdatePlayerArchiveVersionKit::UpdatePlayerPropertyData(State().preparedData.get()));
    // Otherwise the kit would hand this player's copy to the next login that needs an upgrade.
    UpdatePlayerArchiveVersionKit::Erase();
}

void RunEndAction() {
    // The action is taken out of the state before the call, so a further tick of `LoginTaskEnd`
    // does not repeat it, and an action that sets a new one does not have it overwritten.
    if (const auto endAction = std::exchange(State().endAction, nullptr))
        endAction();
}

} // namespace

// `Enter` starts the work of a stage and `Tick` polls it or moves on. A new player is stored
// before being installed, so a failure to store leaves no live data without an archive. The stages
// with `Report` have no `Tick`: the login rests there until `StartLoginTask` is called again.
Login::StageTable Login::Stages() {
    return {
        // A local account needs no authentication.
        {.Stage = CheckNetworkStatusBeforeAuthentication, .Enter = GoTo(NotifyNetworkOfflineMsgBeforeAuthentication)},
        {.Stage = NotifyNetworkOfflineMsgBeforeAuthentication, .Enter = GoTo(ShowAuthenticationUi)},
        {.Stage = ShowAuthenticationUi, .Enter = GoTo(UploadAuthenticationData)},
        {.Stage = UploadAuthenticationData, .Enter = GoTo(WaitAuthenticationResult)},
        {.Stage = WaitAuthenticationResult, .Tick = GoTo(AuthenticationSuccess)},
        {.Stage = AuthenticationSuccess, .Enter = GoTo(CheckNetworkStatusBeforeGetAccountArchive)},

        {.Stage = CheckNetworkStatusBeforeGetAccountArchive, .Enter = GoTo(TryGetAccountArchiveFromBackend)},
        {.Stage = TryGetAccountArchiveFromBackend,
         .Enter = Router::ReqGetAccountArchiveFromBackend,
         .Tick = PollGetter},
        {.Stage = GetAccountArchiveSuccess, .Tick = GoTo(StartLoadPlayerArchive)},
        {.Stage = GetAccountArchiveFailWithAccountArchiveNotExist, .Tick = GoTo(CreateNewPlayerArchive)},

        {.Stage = CreateNewPlayerArchive, .Enter = CreateNewPlayer},
        {.Stage = StartPackPlayerArchive,
         .Enter = [] { Router::ReqPackLocalPlayerPropertyDataToArchive(State().preparedData); },
         .Tick = PollPacker},
        {.Stage = PackPlayerArchiveSuccess, .Enter = GoTo(CheckNetworkStatusBeforeCreateAccountArchive)},
        {.Stage = PackPlayerArchiveFail, .Enter = Report(ArchiveTroubleTag::CannotCreate)},
        {.Stage = CheckNetworkStatusBeforeCreateAccountArchive, .Enter = CreateWhenOnline},
        {.Stage = NotifyNetworkOfflineMsgBeforeCreateAccountArchive, .Tick = CreateWhenOnline},
        {.Stage = TryCreateAccountArchiveInBackend, .Enter = StorePacked, .Tick = PollCreator},
        {.Stage = CreateAccountArchiveSuccess, .Enter = GoTo(TransferLocalPlayerPropertyToAdmin)},
        {.Stage = CreateAccountArchiveFailWithError, .Enter = Report(ArchiveTroubleTag::CannotCreate)},

        {.Stage = StartLoadPlayerArchive, .Enter = Router::ReqLoadPlayerArchiveFromBackend, .Tick = PollLoader},
        {.Stage = LoadPlayerArchiveSuccess, .Enter = GoTo(StartUnPackPlayerArchive)},
        {.Stage = LoadPlayerArchiveFailWithError, .Enter = Report(ArchiveTroubleTag::CannotLoad)},
        {.Stage = StartUnPackPlayerArchive, .Enter = UnPackLoaded, .Tick = PollUnPacker},
        {.Stage = UnPackPlayerArchiveSuccess, .Enter = TakeUnPackedData},
        {.Stage = UnPackPlayerArchiveFail, .Enter = Report(ArchiveTroubleTag::CannotLoad)},
        {.Stage = CheckNeedUpdatePlayerArchiveVersion, .Enter = CheckVersion},
        {.Stage = NotUpdatePlayerArchiveVersion, .Enter = GoTo(TransferLocalPlayerPropertyToAdmin)},
        {.Stage = DoUpdatePlayerArchiveVersion,
         .Enter = UpgradeVersion,
         .Tick = GoTo(TransferLocalPlayerPropertyToAdmin)},

        {.Stage = TransferLocalPlayerPropertyToAdmin,
         .Enter = [] { LocalPlayerPropertyDataWidget::ReqTransferLocalPlayerPropertyToAdmin(State().preparedData); },
         .Tick = GoTo(InvokePropertyRefreshTaskOnLoginSuccess)},
        {.Stage = InvokePropertyRefreshTaskOnLoginSuccess, .Tick = GoTo(LoginTaskEnd)},
        {.Stage = LoginTaskEnd, .Enter = EraseTempPropertyData, .Tick = RunEndAction},
    };
}

void Login::BootUp() {
    BootUpBasalFsmWidget("PlayerLoginActuator");
}

void Login::ShutOff() {
    ShutOffBasalFsmWidget();
}

// The stage stays at `LoginTaskEnd` after a success, which is neither `StandBy` nor a failure. A
// call made then starts no second login; the next tick just runs the new action.
void Login::StartLoginTask(std::function<void()> loginEndAction) {
    State().endAction = std::move(loginEndAction);
    if (StageToken() == StandBy || LoginHasFailed())
        Go(CheckNetworkStatusBeforeAuthentication);
}

// Lists the stages that report a trouble in the table. A new failure stage has to be added here
// too, or `StartLoginTask` will not start again from it.
bool Login::LoginHasFailed() {
    const LoginStageTag stage = StageToken();
    return stage == PackPlayerArchiveFail || stage == CreateAccountArchiveFailWithError ||
           stage == LoadPlayerArchiveFailWithError || stage == UnPackPlayerArchiveFail;
}

std::shared_ptr<LocalPlayerPropertyData> Login::TempPropertyDataInstInLoginProgress() {
    return State().preparedData;
}

void Login::DepositTempPropertyDataInstInLoginProgress(std::shared_ptr<LocalPlayerPropertyData> workingPropertyData) {
    // Depositing the held object again must do nothing, as the code below would dispose of the
    // very object it keeps.
    if (!workingPropertyData || workingPropertyData == State().preparedData)
        return;
    const auto previous = std::exchange(State().preparedData, std::move(workingPropertyData));
    // A login that was shut off just after installing its data still holds the live object.
    if (previous && previous != LocalPlayerPropertyDataWidget::Property())
        previous->Dispose();
}

// Only lets go of the reference, without `Dispose`, because at the end of a login the object has
// been handed over as the live data.
void Login::EraseTempPropertyData() {
    State().preparedData = nullptr;
}

} // namespace DiroDA
