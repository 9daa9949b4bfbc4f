/*
 * Checks how changes to the live player data reach those who watch it: monitors on one property,
 * observers of the whole data, and the services built on both. The live data is reached through
 * static calls, so tests put a fresh object in place before they rely on it. A change leaves a
 * signal on its property, and a later notify call passes it on to the monitors. Watchers are
 * registered apart from the data object, so they must outlast its replacement and end with their
 * own disposal.
 */
#include "player/data/local_player_property_data_widget.h"
#include "player/dormant/business_service_basal.h"
#include "player/dormant/local_player_property_data_kit.h"
#include "player/services/business_operation_service.h"
#include "player/services/business_view_service.h"
#include "support/player_test.h"

#include <gmock/gmock.h>

namespace DiroDA {
namespace {

using namespace support;
using testing::ElementsAre;
using Live = LocalPlayerPropertyDataWidget;
using Token = PlayerPropertyToken;

void ReplaceLiveData() {
    Live::ReqTransferLocalPlayerPropertyToAdmin(std::make_shared<LocalPlayerPropertyData>());
}

TEST(Monitors, SignalsAndMonitorsBelongToTheTokenAndOnlyWhileItIsWatched) {
    ReplaceLiveData();
    Player().AvatarId.Mod(1);
    PropertyMonitorAssistant watcher;
    std::vector<int> seen;
    watcher.AddMonitorToAvatarId([&](int value) { seen.push_back(value); });
    // Quest is asked for twice and must be reported once, while MAX must be passed over without a
    // failure of its own.
    watcher.ReqMonitorProperty({Token::Quest, Token::Quest, Token::MAX});
    EXPECT_EQ(TookFailure("[Property Monitor Is Existed][Token: Quest ]"), 1);
    Player().FirstCharge.Mod(1);
    // Covers two changes: AvatarId was changed before anyone watched it, and FirstCharge is not
    // watched at all.
    EXPECT_FALSE(Live::HasModifySignal());

    Player().AvatarId.Mod(2);
    // The signal raised by the change to 2 has to survive the exchange of the data object.
    ReplaceLiveData();
    Player().AvatarId.ImplicitMod(3);
    EXPECT_TRUE(watcher.PropertyActuatorHasModifySignal());
    Live::ReqTryNotify();
    Live::ReqTryNotify();
    // Two notifies give one call, because the first uses up the signal. The monitor gets the value
    // held at that moment, 3 from the new object, and never sees the 2.
    EXPECT_THAT(seen, ElementsAre(3));
    // The watcher's own flag follows the tokens given to ReqMonitorProperty, here Quest, and not
    // the monitor added to AvatarId.
    EXPECT_FALSE(watcher.HasModifySignal());

    Player().MarkModifySignal(Token::Quest);
    Live::ReqTryNotify();
    EXPECT_TRUE(watcher.HasModifySignal());

    // The live data goes first, so the watcher has to be disposed of with none in place. The leak
    // check then runs on fresh data.
    Live::Dispose();
    watcher.Dispose();
    ReplaceLiveData();
    Live::SnapShotMonitorAndWarningLeak();
}

TEST(Monitors, APassSurvivesMonitorsThatRemoveAddAndThrow) {
    ReplaceLiveData();
    auto& parcel = Player().AvatarId;
    std::string calls;
    // Captured by reference, so the second monitor also sees the token of the third, which is
    // added after it.
    std::vector<int> tokens;
    tokens.push_back(parcel.AddPropertyMonitor([](int) { throw std::runtime_error("broken monitor"); }));
    tokens.push_back(parcel.AddPropertyMonitor([&](int) {
        // This removes the running monitor too, and its captures are used afterwards, so the pass
        // must keep the function alive until it returns.
        for (const int token : tokens)
            parcel.RemovePropertyMonitor(token);
        parcel.AddPropertyMonitor([&](int) { calls += "added "; });
        calls += "remover ";
    }));
    tokens.push_back(parcel.AddPropertyMonitor([&](int) { calls += "removed "; }));
    parcel.ReqEnforceNotify();
    parcel.ReqEnforceNotify();
    // In the first pass the third monitor is removed before its turn and the new one is not called
    // yet. The second pass calls only the new one.
    EXPECT_EQ(calls, "remover added ");
    EXPECT_THAT(TakeFailures(), ElementsAre(testing::HasSubstr("broken monitor"),
                                            testing::HasSubstr("[MonitorToken: 1001 ][PropertyToken: AvatarId ]")));
}

TEST(Monitors, ANewMonitorTakesTheMostRecentlyFreedSlot) {
    LocalPlayerPropertyData player;
    const auto add = [&] { return player.Quest.AddPropertyMonitor([](auto&) {}); };
    const std::array tokens{add(), add(), add()};
    // The tokens are 1001, 1002 and 1003. With 1002 freed last, the next monitor, 1004, takes its
    // slot, and 1005 takes that of 1001. The message therefore lists 1005, 1004, 1003.
    player.Quest.RemovePropertyMonitor(tokens[0]);
    player.Quest.RemovePropertyMonitor(tokens[1]);
    add();
    add();
    EXPECT_EQ(player.QueryMonitorMsg(Token::Quest), "[Monitor: 3 ][Id: 1005 ][Id: 1004 ][Id: 1003 ]");
}

TEST(LiveData, ObserversOfTheWholeOutlastAReplacementAndEndWithTheirRemoval) {
    PropertyModifySignalMonitorAssistant cycles;
    // The assistant already watches from its construction, so a second request is reported.
    cycles.TryAddMonitorToProperty();
    EXPECT_EQ(TookFailure("[PropertyModifySignalMonitor Is Existed]"), 1);
    std::vector<std::shared_ptr<LocalPlayerPropertyData>> seen;
    const int token = Live::AddPropertyMonitor([&seen](const auto& data) { seen.push_back(data); });
    const auto notify = [&cycles] {
        // Clears the mark left by the last round, so a mark seen afterwards comes from this
        // notify.
        cycles.UnMarkModifySignal();
        Live::ReqTryNotifyPropertyModifySignal();
        Live::ReqTryNotifyPlayerPropertyMonitor();
    };
    ReplaceLiveData();
    notify();
    EXPECT_TRUE(cycles.HasModifySignal());
    EXPECT_THAT(seen, ElementsAre(Live::Property()));

    cycles.Dispose();
    Live::RemovePropertyMonitor(token);
    notify();
    EXPECT_FALSE(cycles.HasModifySignal());
    EXPECT_EQ(seen.size(), 1u);
}

TEST(LiveData, MembersAreFoundByTheirExactNameAndType) {
    using Kit = LocalPlayerPropertyDataKit;
    using IntParcel = FrontEndPropertyDataParcel<int>;
    // Has to come before ReplaceLiveData, since it expects no member while there is no live data.
    EXPECT_FALSE(Kit::ObtainLocalPlayerPropertyDataMember(Token::Quest));
    ReplaceLiveData();
    EXPECT_EQ(Kit::ObtainLocalPlayerPropertyDataMember<IntParcel>("FirstCharge"), &Player().FirstCharge);
    // In turn: wrong case, a property of another type, a token that names no property, and no name
    // at all.
    for (const char* name : {"firstcharge", "Quest", "MAX", ""})
        EXPECT_FALSE(Kit::ObtainLocalPlayerPropertyDataMember<IntParcel>(name)) << name;
}

struct PetListService : BusinessSetDataViewProviderServiceBasal<int, std::string, int> {
    PetListService() : BusinessSetDataViewProviderServiceBasal({Token::OwnPets}) {}
    void OnReqBuildDataViewModel() override {
        DataSet = {"fox"};
        DataRepo[7] = "fox";
    }
    // Counts while disposal is under way. The test expects 1 here and an empty repo afterwards, so
    // the hook has to run before the data is cleared.
    void OnDispose() override { countAtDisposal = Count(); }
    int countAtDisposal = 0;
};

TEST(Services, AViewServiceWatchesFromConstructionToDisposal) {
    ReplaceLiveData();
    PetListService service;
    service.NotifyReqBuildDataViewModel();
    service.TrySetMarkDataAtIdx(0);
    // Index 1 is past the end and key 8 is unknown. Neither may disturb the mark set on "fox".
    service.TrySetMarkDataAtIdx(1);
    service.TrySetMarkDataFromKey(8);
    EXPECT_EQ(service.OnMarkData, "fox");
    EXPECT_EQ(service.TryGetValAtKey(7), std::tuple(true, "fox", 7));
    // A miss gives a default value together with the index that was asked for.
    EXPECT_EQ(service.TryGetEntryAtIdx(-1), std::tuple(false, "", -1));
    Live::ReqEnforceNotify();
    EXPECT_TRUE(service.HasModifySignal());

    service.NotifyDispose();
    Live::ReqEnforceNotify();
    EXPECT_FALSE(service.HasModifySignal());
    EXPECT_EQ(service.countAtDisposal, 1);
    EXPECT_FALSE(service.HasEntry(7));
}

struct KeyedService : BusinessServiceBasal<int, int> {
    KeyedService() : BusinessServiceBasal({Token::Quest}) {}
    void OnBeginService() override {}
    // Does nothing, so when the pending signal is gone after a save, the base class has cleared
    // it.
    void OnReqSavePropertyArchive() override {}
    void OnDispose() override {}
};

TEST(Services, AKeyedServiceSeesPendingChangesUntilItSaves) {
    ReplaceLiveData();
    KeyedService service;
    Player().Quest.MarkModSignal();
    EXPECT_TRUE(service.OpPropertyHasModifySignal());
    service.ReqSavePropertyArchive();
    EXPECT_FALSE(service.OpPropertyHasModifySignal());
}

struct ScriptedOperation : BusinessOperationServiceBasal<std::pair<bool, bool>, int> {
    void OnImpBusinessOperation() override {
        // The success is marked before the throw, so with both flags set the exception meets an
        // operation that already has its result.
        const auto [succeeds, throws] = OpArg;
        if (succeeds)
            MarkOpSuccess();
        if (throws)
            throw std::runtime_error("broken operation");
    }
};

TEST(Services, OnlyAnOperationThatThrowsBeforeItHasAStageFails) {
    using enum BusinessOpStageTag;
    LogIn();
    // An operation that neither marks a result nor throws stays at OpOnImp. A throw turns that
    // into OpFail but leaves an OpSuccess alone.
    EXPECT_EQ(RunOperation<ScriptedOperation>({false, false})->OpStage, OpOnImp);
    EXPECT_EQ(RunOperation<ScriptedOperation>({false, true})->OpStage, OpFail);
    EXPECT_EQ(RunOperation<ScriptedOperation>({true, true})->OpStage, OpSuccess);
    EXPECT_EQ(TakeFailures().size(), 4u);
}

} // namespace
} // namespace DiroDA
