// A logged-in player with a running save queue, for tests and benchmarks that need one without the game's start-up.
// The store is in memory unless the test has opened one.
//
//     LogIn([](auto& player) { player.FirstCharge.Value = 1; });
//     Grant(CurrencyData::GoldID, 500);
//     EXPECT_TRUE(RunOperation<PetLvUpOperationService>(petId)->OpIsSuccess());
#pragma once

#include "engine/core/records/value.h"
#include "player/data/local_player_property_data.h"
#include "player/services/business_operation_service.h"
#include "support/game_data.h"

namespace support {

using PlayerEdit = std::function<void(DiroDA::LocalPlayerPropertyData&)>;

// Boots the tables, unless the pack is already open, and makes worker tasks end in the frame after their start.
void PrepareLogin();
// Logs in whoever is stored, or a new player, and begins the queue. With `edit`, a new player so changed is stored
// first.
void LogIn(const PlayerEdit& edit = nullptr);

// The live data; a save cycle replaces it.
DiroDA::LocalPlayerPropertyData& Player();
std::int64_t Held(int currencyId);

// Throws when the queue does not come to rest.
void RunUntilIdle();
// These go through the queue and return when the change is saved and the monitors have been told.
void ChangePlayer(const PlayerEdit& edit);
void Grant(int currencyId, int amount);
void RunOperation(const std::shared_ptr<DiroDA::BusinessOperationServiceStub>& service);

template <class ServiceT>
std::shared_ptr<ServiceT> RunOperation(decltype(ServiceT::OpArg) opArg = {}) {
    const auto service = std::make_shared<ServiceT>();
    service->ConferOpArg(std::move(opArg));
    RunOperation(service);
    return service;
}

// The archive in the store, as its text and as its JSON document.
std::string StoredArchive();
void StoreArchive(std::string_view archiveText);
engine::Value StoredDocument();
void StoreDocument(std::string_view jsonText);

} // namespace support
