/*
 * Logs a player in and changes it the way the game does, through the operation queue. LogIn boots
 * the tables, can store an edited new player, and starts the queue after the login has ended.
 * Grant and RunOperation wrap their work in ChangePlayer, which queues it and steps frames until
 * the queue is idle. The archive functions bypass the queue and work on the store directly.
 */
#include "support/player_test.h"

#include "engine/assets/catalog.h"
#include "engine/device/store/key_value_store.h"
#include "engine/device/workers.h"
#include "player/archive/archive_layers.h"
#include "player/archive/local_device_archive.h"
#include "player/assistants/player_currency_set_op_assistant.h"
#include "player/data/local_player_property_data_widget.h"
#include "player/login/gen_new_player_property_kit.h"
#include "player/login/player_login_actuator.h"
#include "player/queue/property_data_operation_actuator.h"

namespace support {

using namespace DiroDA;

namespace {

void Await(const std::function<bool()>& condition, const std::string& what) {
    // Uses RunUntil's default of 600 frames, so a wait gives up after ten seconds of game time.
    if (!RunUntil(condition))
        throw std::runtime_error(what + " did not end");
}

} // namespace

void PrepareLogin() {
    // An open catalog counts as booted data, so a test that opens its own pack must boot the
    // tables itself.
    if (!engine::Catalog::IsOpen())
        BootGameData();
    engine::Workers::MakeRepeatable();
}

void LogIn(const PlayerEdit& edit) {
    PrepareLogin();
    if (edit) {
        const auto player = GenNewPlayerPropertyKit::GenNewPlayerPropertyData();
        GenNewPlayerPropertyKit::EraseEnv();
        edit(*player);
        // The edited player must be stored before the login starts, since the login takes whoever
        // is in the store.
        StoreDocument(PlayerPropertyPackDataJsonKit::PackFrontEndPropertyData(*player).ToJson());
    }
    PropertyDataOperationActuator::BootUp();
    PlayerLoginActuator::BootUp();
    // Shared with the callback, so the flag is still there if the wait throws and the callback
    // runs later.
    const auto ended = std::make_shared<bool>(false);
    PlayerLoginActuator::StartLoginTask([ended] { *ended = true; });
    Await([ended] { return *ended; }, "the login");
    PlayerLoginActuator::ShutOff();
    PropertyDataOperationActuator::ReqBeginOpTask();
}

LocalPlayerPropertyData& Player() {
    return LocalPlayerPropertyDataWidget::RequireProperty();
}

std::int64_t Held(int currencyId) {
    PlayerCurrencySetOpAssistant currencies;
    // Reads a fresh snapshot of the archive on each call, so earlier changes are included.
    currencies.SnapShotFromArchive();
    return currencies.QueryCurrencyAmount(currencyId);
}

void RunUntilIdle() {
    Await(LocalPlayerPropertyDataWidget::PropertyTaskActuatorIsIdle, "the save cycle");
}

void ChangePlayer(const PlayerEdit& edit) {
    PropertyDataOperationActuator::ReqRegisterPlayerPropertyOperationTask(
        [edit](LocalPlayerPropertyData& player, auto&&...) { edit(player); });
    RunUntilIdle();
}

void Grant(int currencyId, int amount) {
    ChangePlayer([=](auto&) {
        PlayerCurrencySetOpAssistant currencies;
        // The snapshot must come before the addition, so that the amount is added to what the
        // player holds, and the flush puts the sum back.
        currencies.SnapShotFromArchive();
        currencies.AddCurrency(currencyId, amount);
        currencies.FlushToPlayerArchive(true);
    });
}

void RunOperation(const std::shared_ptr<BusinessOperationServiceStub>& service) {
    // The service is captured by its shared pointer, so the caller can read its result after the
    // queue has run it.
    ChangePlayer([service](auto&) {
        service->NotifyBeginService();
        service->NotifyReqImpBusinessOperation();
    });
}

std::string StoredArchive() {
    return engine::KeyValueStore::GetString(LocalPlayerAccountInfo::LocalPlayerArchiveUid());
}

void StoreArchive(std::string_view archiveText) {
    // A failed write throws with the store's own message, so a test does not go on with an old
    // archive.
    if (!engine::KeyValueStore::SetString(LocalPlayerAccountInfo::LocalPlayerArchiveUid(), archiveText))
        throw std::runtime_error(engine::KeyValueStore::LastWriteError());
}

engine::Value StoredDocument() {
    // The reverse of StoreDocument: archive text to JSON text, then to a value.
    return engine::ParseJson(PropertyDataProcessorBasal().ToJsonText(StoredArchive()));
}

void StoreDocument(std::string_view jsonText) {
    StoreArchive(PropertyDataProcessorBasal().ToArchiveText(jsonText));
}

} // namespace support
