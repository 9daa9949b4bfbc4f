/*
 * Runs the login against stores, tables and networks in good and bad states, and checks where it
 * comes to rest, what it reports and what it leaves in the store. The fixture boots the login, and
 * PressPlay starts it and gives it thirty frames to settle. A test spoils one thing, expects the
 * login to stop at a given stage with no live data, then often repairs that thing and presses
 * again. The count of end actions runs on through a whole test, which limits how the two
 * expectation helpers can be combined.
 */
#include "data/rows/character_data.h"
#include "data/rows/stage_data.h"
#include "engine/core/files.h"
#include "engine/device/device.h"
#include "engine/device/store/key_value_store.h"
#include "player/archive/archive_layers.h"
#include "player/archive/local_device_archive.h"
#include "player/data/local_player_property_data_widget.h"
#include "player/login/player_login_actuator.h"
#include "player/queue/property_data_operation_actuator.h"
#include "troubles.h"

#include <nlohmann/json.hpp>

namespace DiroDA {
namespace {

using namespace support;
using enum ArchiveTroubleTag;
namespace Store = engine::KeyValueStore;

using Json = nlohmann::json;

// The late player with one value replaced.
std::string LateWith(const std::string& pointer, const Json& value) {
    // The file is parsed anew on each call, so one case never carries over into the next.
    Json document = Json::parse(engine::ReadFile(SourceFolder() / "tests/journeys/saves/late.json"));
    // A pointer to a member that does not exist would add it instead of failing, so the paths in
    // the tables below have to match the save exactly.
    document[Json::json_pointer(pointer)] = value;
    return document.dump();
}

class Login : public TroubleTest {
protected:
    Login() { PlayerLoginActuator::BootUp(); }

    // Gives the stage at which the login comes to rest.
    LoginStageTag PressPlay() {
        PlayerLoginActuator::StartLoginTask([this] { ++ended; });
        // The login moves on over several frames, so the stage is read only after it has had time
        // to finish or get stuck.
        RunFrames(30);
        return PlayerLoginActuator::StageToken();
    }

    // A stopped login must neither call the end action nor publish live data. As the count is
    // never reset, this cannot follow a success in the same test.
    void ExpectStopsAt(LoginStageTag stage) {
        EXPECT_EQ(PressPlay(), stage);
        EXPECT_EQ(ended, 0);
        EXPECT_FALSE(LocalPlayerPropertyDataWidget::Property());
    }

    // Expects a count of exactly 1, so it works once per test, after any number of stops.
    void ExpectSucceeds() {
        EXPECT_EQ(PressPlay(), LoginStageTag::LoginTaskEnd);
        EXPECT_EQ(ended, 1);
        EXPECT_TRUE(LocalDevicePlayerArchiveLoader::BackendHasPlayerPropertyArchive());
    }

    int ended = 0;
};

// The second press comes three frames into the first login. The first action fails the test if it
// is ever called, and the second must be called once.
TEST_F(Login, ASecondPressOnlyReplacesTheEndAction) {
    PlayerLoginActuator::StartLoginTask([] { ADD_FAILURE(); });
    RunFrames(3);
    ExpectSucceeds();
    EXPECT_EQ(Player().OwnPets.Value.size(), 4u);
}

TEST_F(Login, OneThatWasShutOffLateDoesNotEmptyTheLiveDataAtTheNext) {
    PlayerLoginActuator::StartLoginTask(nullptr);
    ASSERT_TRUE(RunUntil([] { return LocalPlayerPropertyDataWidget::Property() != nullptr; }));
    // The live data has already been published when the login is shut off, and the data deposited
    // afterwards must not take its place.
    PlayerLoginActuator::ShutOff();
    PlayerLoginActuator::DepositTempPropertyDataInstInLoginProgress(std::make_shared<LocalPlayerPropertyData>());
    EXPECT_EQ(Player().OwnPets.Value.size(), 4u);
}

TEST_F(Login, AnotherVersionIsUpgradedInMemoryOnly) {
    StoreDocument(R"({"AvatarId":3,"PROPERTYVERSION":9})");
    // Taken as packed text, so the comparison at the end would notice even a rewrite with equal
    // content.
    const std::string stored = StoredArchive();
    ExpectSucceeds();
    EXPECT_EQ(Player().PROPERTYVERSION, 10);
    EXPECT_EQ(Player().AvatarId.Value, 3);
    EXPECT_EQ(StoredArchive(), stored);
}

TEST_F(Login, AnUnreadableArchiveIsReportedAndNeverReplaced) {
    const PropertyDataProcessorBasal codec;
    // The texts go wrong in different ways. The third is properly packed but holds an array where
    // an object belongs, and the fourth packs an object with a processor that was constructed
    // differently.
    for (const std::string& text : {std::string("12 34"), std::string(), codec.ToArchiveText("[]"),
                                    PropertyDataProcessorBasal("other").ToArchiveText("{}")}) {
        StoreArchive(text);
        ExpectStopsAt(LoginStageTag::UnPackPlayerArchiveFail);
        ExpectReported(CannotLoad);
        EXPECT_EQ(StoredArchive(), text);
    }
    PressPlay();
    EXPECT_EQ(TookFailure(engine::Device::PersistentDataPath().string()), 1);

    // A good archive is enough for the next press to succeed, with no new BootUp, so the earlier
    // stops leave nothing behind that blocks it.
    StoreDocument(R"({"AvatarId":3})");
    ExpectSucceeds();
    EXPECT_EQ(Player().AvatarId.Value, 3);
}

TEST_F(Login, AValueThatTheTablesCannotServeIsNamedAndTheArchiveLeftAsItIs) {
    // Each case spoils one value of a save that otherwise loads, either out of range on one side
    // or an id without a row, so the stop can be put down to that value.
    const std::pair<std::string, int> cases[] = {
        {"/BattleProperty/AtkLevel", 99999},     {"/BattleProperty/DmgDecreaseLevel", -1},
        {"/NextPushStage/StageSubTag", 0},       {"/PlayerCombatData/SkinId", 1},
        {"/OwnPets/2/PetTemplateId", 1},         {"/OwnPets/2/Level", 0},
        {"/PlayerEquipmentSet/1/TemplateId", 1}, {"/PlayerEquipmentSet/1/Level", 9999},
        {"/GachaRecord/1/Level", 999},           {"/ExpeditionCultivateModel/Level", 0}};
    for (const auto& [pointer, value] : cases) {
        SCOPED_TRACE(pointer);
        StoreDocument(LateWith(pointer, value));
        const std::string stored = StoredArchive();
        ExpectStopsAt(LoginStageTag::UnPackPlayerArchiveFail);
        // The report names only the top-level property. For "/OwnPets/2/Level" the second slash is
        // at index 8, so substr(1, 7) gives "OwnPets".
        EXPECT_EQ(TookFailure("NOT In Tables][" + pointer.substr(1, pointer.find('/', 1) - 1)), 1);
        ExpectReported(CannotLoad);
        EXPECT_EQ(StoredArchive(), stored);
    }
}

TEST_F(Login, WhatIsHarmlessIsMendedAndStaysMendedThroughTheNextSave) {
    struct Case {
        std::string pointer;
        Json value;
        // Appended to pointer to find the value to check: "/Quest" and "/QuestId" give
        // "/Quest/QuestId". When empty, the replaced value itself is checked.
        std::string mendedPointer;
        Json mended;
    };
    const StageData* lastStage = StageData::Jump(1, 1, 1);
    // Next gives the last row back for itself, which ends the walk.
    while (StageData::Next(lastStage) != lastStage)
        lastStage = StageData::Next(lastStage);
    // A missing section comes back with starting values and a bad number is brought into range.
    // The last case differs: an unknown quest id has to stay as it is.
    const Case cases[] = {
        {"/Quest", nullptr, "/QuestId", 1},
        {"/BattleProperty", nullptr, "/AtkLevel", 0},
        {"/NextPushStage", nullptr, "/StageSubTag", 1},
        {"/ExpeditionMissionModel", nullptr, "/MissionIsOpen", 0},
        {"/OwnPets", Json::array(), "/3/Level", 1},
        {"/PetTeamInfoSet", Json::array(), "/0/TeamSchemeBeSlt", 1},
        {"/NewbieLogin/LastLogin", nullptr, "/YearMark", 2010},
        {"/ExpeditionMissionModel/RefreshTimeMark/MonthMark", 13, "", 3},
        {"/OwnCurrencySet/19/CurrencyAmount", -1, "", 0},
        {"/OwnPets/0/Rank", 9, "", 1},
        {"/OwnPets/2/Star", 99, "", CharacterData::MaxStar},
        {"/PlayerEquipmentSet/1/Rank", 0, "", 1},
        {"/NextPushStage/StageMainTag", 99, "", lastStage->StageMainFlag},
        {"/Quest/QuestId", 9999, "", 9999},
    };
    // The fixture boots only the login, and the save further down needs the operation queue as
    // well.
    PropertyDataOperationActuator::BootUp();
    PropertyDataOperationActuator::ReqBeginOpTask();
    for (const auto& [pointer, value, mendedPointer, mended] : cases) {
        SCOPED_TRACE(pointer);
        StoreDocument(LateWith(pointer, value));
        // The previous case ended logged in, so the login is shut down and booted again to make it
        // read this case's document.
        PlayerLoginActuator::ShutOff();
        RunFrames();
        PlayerLoginActuator::BootUp();
        // PressPlay is used directly because the count of end actions grows with every case, which
        // ExpectSucceeds would not accept.
        ASSERT_EQ(PressPlay(), LoginStageTag::LoginTaskEnd);
        // An operation that changes nothing still brings about a save, so the check below reads
        // what was written and not just what is in memory.
        ChangePlayer([](auto&) {});
        const Json stored = Json::parse(PropertyDataProcessorBasal().ToJsonText(StoredArchive()));
        EXPECT_EQ(stored.at(Json::json_pointer(pointer + mendedPointer)), mended);
        EXPECT_EQ(stored.at("PlayerEquipmentSet").size(), 9u);
    }
}

TEST_F(Login, AFailedReadCanBeTriedAgain) {
    StoreDocument(R"({"AvatarId":3})");
    const std::string stored = StoredArchive();
    PlayerLoginActuator::StartLoginTask(nullptr);
    ASSERT_TRUE(RunUntil([] { return PlayerLoginActuator::StageToken() == LoginStageTag::GetAccountArchiveSuccess; }));
    // The key goes after the account was found but before its archive is read. The press that
    // follows joins the login already under way.
    Store::DeleteKey(LocalPlayerAccountInfo::LocalPlayerArchiveUid());
    ExpectStopsAt(LoginStageTag::LoadPlayerArchiveFailWithError);
    ExpectReported(CannotLoad);

    StoreArchive(stored);
    ExpectSucceeds();
    EXPECT_EQ(Player().AvatarId.Value, 3);
}

TEST_F(Login, AStoreThatCannotBeAskedIsNotTakenForAnEmptyOne) {
    PlayerLoginActuator::StartLoginTask(nullptr);
    RunFrames();
    ASSERT_EQ(PlayerLoginActuator::StageToken(), LoginStageTag::TryGetAccountArchiveFromBackend);
    // Set by hand while the question is still pending. Taking the failure for an empty store would
    // create a new player over an archive that may exist.
    LocalDeviceAccountArchiveGetter::GetAccountTaskStage = GetAccountArchiveStageTag::GetFailedWithError;
    ExpectStopsAt(LoginStageTag::LoadPlayerArchiveFailWithError);
    ExpectReported(CannotLoad);
    EXPECT_EQ(StoredArchive(), "");
}

TEST_F(Login, AFirstArchiveThatCannotBeStoredCanBeTriedAgain) {
    Store::SetWritesFail(true);
    ExpectStopsAt(LoginStageTag::CreateAccountArchiveFailWithError);
    ExpectReported(CannotCreate);
    Store::SetWritesFail(false);
    ExpectSucceeds();
}

TEST_F(Login, AMissingStartingPetCanBeTriedAgain) {
    // Copies of the rows are kept, not the pointers, because the table is reset before they are
    // put back.
    std::vector<CharacterData> rows;
    for (const CharacterData* row : CharacterData::GetAllData())
        rows.push_back(*row);
    CharacterData::Db().ResetDb();
    CharacterData::Db().BootDb({}, true);
    ExpectStopsAt(LoginStageTag::PackPlayerArchiveFail);
    ExpectReported(CannotCreate);
    EXPECT_GT(TakeFailures().size(), 0u);

    CharacterData::TryInjectDataToDB(rows);
    ExpectSucceeds();
}

TEST_F(Login, ANewPlayerWaitsForTheNetworkAndGoesOn) {
    engine::Device::SetReachability(engine::NetworkReachability::NotReachable);
    ExpectStopsAt(LoginStageTag::NotifyNetworkOfflineMsgBeforeCreateAccountArchive);
    engine::Device::SetReachability(engine::NetworkReachability::ViaCarrierDataNetwork);
    // No second press here: the login is waiting, not failed, and goes on by itself once the
    // network returns.
    RunFrames(10);
    EXPECT_EQ(ended, 1);
}

} // namespace
} // namespace DiroDA
