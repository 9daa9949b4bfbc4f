/*
 * Prepares the player for the feature tests and reads results back from the stored archive. Start
 * fixes clock and random seed and logs in; the helpers then change holdings or queue operations,
 * and the Stored functions parse the saved document. Because they look at the store, a change
 * shows only after it has been saved.
 */
#include "services_test.h"

#include "engine/core/random.h"
#include "engine/core/text.h"
#include "engine/device/wall_clock.h"
#include "player/queue/property_data_operation_actuator.h"
#include "ui/text/text_service.h"

namespace services_test {

// Clock and seed come before the login, so that whatever the login derives from them is the same
// in each run.
void Start(const PlayerEdit& edit) {
    engine::WallClock::Set(DateTime(2027, 1, 4, 10));
    engine::Random::SetSeedSource(1);
    LogIn(edit);
    UiTokenTextSvr::ReqBootUpUiKeySvr();
    ChangePlayer([](auto&) {});
}

// The queue is shut off before the data it works on is disposed of, and frames run before the new
// login. LogIn gets no edit, so the player comes back as stored.
void Restart() {
    PropertyDataOperationActuator::ShutOff();
    LocalPlayerPropertyDataWidget::Dispose();
    RunFrames();
    LogIn();
}

// Grants the difference, which may be negative: with 100 held and 7 wanted it grants -93.
void SetHeld(int currencyId, int amount) {
    Grant(currencyId, amount - static_cast<int>(Held(currencyId)));
}

void RunTogether(const std::vector<Operation>& operations) {
    for (const Operation& operation : operations) {
        // The lambda holds its own shared pointer, which keeps the operation alive until the queue
        // reaches it.
        PropertyDataOperationActuator::ReqRegisterPlayerPropertyOperationTask([operation](auto&&...) {
            operation->NotifyBeginService();
            operation->NotifyReqImpBusinessOperation();
        });
    }
    RunUntilIdle();
}

std::string StoredText() {
    return engine::WriteJson(StoredDocument());
}

std::int64_t Stored(std::string_view path) {
    const engine::Value document = StoredDocument();
    const engine::Value* value = &document;
    // A step is an index if the current value is a list and a key otherwise: "OwnPets/0/Level"
    // takes the list, its first element, then the field. The local document must outlive the
    // pointer that walks through it.
    for (const std::string& step : engine::Split(path, '/'))
        value = value->IsList() ? &value->Items().at(std::stoi(step)) : &value->At(step);
    return value->Integer();
}

std::int64_t StoredAmount(int currencyId) {
    const engine::Value document = StoredDocument();
    for (const engine::Value& held : document.At("OwnCurrencySet").Items())
        if (held.At("CurrencyId").Integer() == currencyId)
            return static_cast<std::int64_t>(held.At("CurrencyAmount").Number());
    // A currency without an entry counts as 0.
    return 0;
}

ShopItemModel Good(int shopId) {
    ShopItemModel model;
    model.ShopItemData = &ShopData::RequireData(shopId);
    return model;
}

testing::AssertionResult ChangesNothing(const Operation& operation, BusinessOpStageTag stage) {
    const std::string before = StoredText();
    RunOperation(operation);
    // The stage is checked first, so a request that ended differently is reported as such and not
    // as a difference in the archive.
    if (operation->OpStage != stage)
        return testing::AssertionFailure() << "it ended in " << EnumName(operation->OpStage);
    if (const std::string after = StoredText(); after != before)
        return testing::AssertionFailure() << before << "\nbecame\n" << after;
    return testing::AssertionSuccess();
}

} // namespace services_test
