// What the tests of the feature services share: ids from the default tables, a player at a known time, and ways to
// look into the stored archive.
#pragma once

#include "data/rows/economy/currency_data.h"
#include "player/data/local_player_property_data_widget.h"
#include "services/shop/shop_item_model.h"
#include "support/player_test.h"
#include "system/time/date_time_svr.h"

#include <gmock/gmock.h>

namespace services_test {

using namespace DiroDA;
using namespace support;
using Operation = std::shared_ptr<BusinessOperationServiceStub>;

constexpr int Gold = CurrencyData::GoldID;
constexpr int Diamonds = CurrencyData::DiamondID;
constexpr int DungeonTickets = CurrencyData::GoldDungeonTicketID;
constexpr int Fuel = CurrencyData::IdleEnchantCurrencyID;
constexpr int Ore = CurrencyData::EquipEnchantCurrencyID;
constexpr int Treats = CurrencyData::PetEnchantCurrencyID;

constexpr int Zapchick = 101100601; // the first of a new player's pets
constexpr int ZapchickShard = 900400014;
constexpr int Voltiger = 101300301; // not owned
constexpr int Sword = 401000001;
constexpr int SwordShard = 900500002;
constexpr int Crown = 401000009;
constexpr int CrownShard = 900500018;

// The clock stands still at 10:00 on Monday 4 January 2027 until a test moves it.
void Start(const PlayerEdit& edit = nullptr);
// Forgets the live data and logs in again from the store.
void Restart();
void SetHeld(int currencyId, int amount);
// Queues them all before the next frame, and waits for the save.
void RunTogether(const std::vector<Operation>& operations);

std::string StoredText();
// "Quest/QuestId", "OwnPets/0/Level".
std::int64_t Stored(std::string_view path);
std::int64_t StoredAmount(int currencyId);

ShopItemModel Good(int shopId);

template <class ServiceT>
std::shared_ptr<ServiceT> Make(decltype(ServiceT::OpArg) opArg = {}) {
    const auto service = std::make_shared<ServiceT>();
    service->ConferOpArg(std::move(opArg));
    return service;
}

template <class ServiceT>
std::shared_ptr<ServiceT> View(decltype(ServiceT::ProviderArg) providerArg = {}) {
    const auto service = std::make_shared<ServiceT>();
    service->ConferProviderArg(std::move(providerArg));
    service->NotifyBeginService();
    service->NotifyReqBuildDataViewModel();
    return service;
}

// Whether it ended in that stage and left the archive as it was.
testing::AssertionResult ChangesNothing(const Operation& operation,
                                        BusinessOpStageTag stage = BusinessOpStageTag::OpFail);

} // namespace services_test
