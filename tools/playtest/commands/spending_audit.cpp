/*
 * Matches what the publisher confirms with what the player receives. Listeners count the confirmed
 * payments and adverts as they come in; after each frame CheckFrame compares holdings, purchases
 * and mission end with those it kept from the frame before, and Settle books a gain against an
 * open confirmation. A mismatch, a negative holding or a dungeon battle without a ticket throws
 * Failure.
 */
#include "playtest/commands/spending_audit.h"

#include "battle/flow/combat_dispatcher.h"
#include "data/rows/economy/currency_data.h"
#include "player/data/local_player_property_data_widget.h"
#include "publisher/ads_actuator.h"
#include "publisher/payment_actuator.h"
#include "publisher/sdk/publisher_sdk.h"
#include "system/time/date_time_svr.h"

namespace playtest {

using namespace DiroDA;

SpendingAudit::SpendingAudit(Driver& driver) : driver_(driver) {
    VuraruDuzuruManger& hub = VuraruDuzuruManger::Instance();
    payments_.listener = hub.MOnPayResultEvent.Add(
        [this](const std::string& state) { payments_.confirmed += state == VuraruDuzuruManger::PaidState; });
    adverts_.listener = hub.MOnRewardedVideoReceivedRewardEvent.Add([this](auto&&...) { ++adverts_.confirmed; });
    frameListener_ = driver_.FrameEnded().Add([this](float) { CheckFrame(); });
}

// The listeners hold this object's address, so all three must go before it does. The driver has to
// outlive the audit.
SpendingAudit::~SpendingAudit() {
    VuraruDuzuruManger& hub = VuraruDuzuruManger::Instance();
    hub.MOnPayResultEvent.Remove(payments_.listener);
    hub.MOnRewardedVideoReceivedRewardEvent.Remove(adverts_.listener);
    driver_.FrameEnded().Remove(frameListener_);
}

std::string SpendingAudit::Summary() const {
    return Format("{0} payments, {1} adverts and {2} dungeon battles", payments_.delivered, adverts_.delivered,
                  dungeonBattles_);
}

void SpendingAudit::CheckFrame() {
    const auto player = LocalPlayerPropertyDataWidget::Property();
    if (!player)
        return;
    bool gained = false;
    for (const PlayerCurrencyStruct& holding : player->OwnCurrencySet.Value) {
        // Written this way round, the test also catches a NaN, which "< 0" would let pass.
        if (!(holding.CurrencyAmount >= 0))
            throw Failure(Format("the player holds {0} of {1}", holding.CurrencyAmount, holding.CurrencyId));
        // The exchange keeps the new amount and yields the old, 0 for a currency not met before.
        // With |= it runs for all holdings; a short-circuiting || would leave stale amounts after
        // the first gain.
        gained |= holding.CurrencyAmount > std::exchange(holdings_[holding.CurrencyId], holding.CurrencyAmount);
    }
    // What a purchase brought may be spent in the same frame, by a task that waited beside it.
    for (const ShopItemBuyCountRecord& record : player->ShopItemBuyCountRecordSet.Value) {
        // The time is compared too, because a count that was reset and has risen to 1 again looks
        // unchanged.
        const std::pair purchase(record.BuyTimes, DateTimeSvr::CreateDateTimeFormTimeStamp(record.RefreshTimeMark));
        gained |= purchase != std::exchange(purchases_[record.ShoptItem], purchase);
    }
    // Without a mission this reads as the present time.
    const DateTime end =
        DateTimeSvr::CreateDateTimeFormTimeStamp(player->ExpeditionMissionModel.Value->MissionEndTimeStamp);
    // An advert may bring an earlier mission end instead of goods.
    const bool shortened = end < std::exchange(missionEnd_, end);

    Settle(payments_, VeltroPaymentOpServiceActuator::HasOnImpOpService(), gained, "payments");
    Settle(adverts_, VeltroAdsOpServiceActuator::HasOnImpOpService(), gained || shortened, "adverts");
    // Comes last because it reads the holdings that were refreshed above.
    CheckDungeonEntry();
}

// An actuator is busy up to the frame in which its operation runs.
void SpendingAudit::Settle(Account& account, bool busy, bool gained, std::string_view what) {
    // Gains with no confirmation open are ignored, as they may come from play. With 3 confirmed
    // and 2 delivered, a gain makes it 3 and 3; without one the frame fails. One frame books at
    // most one delivery.
    if (busy || account.delivered == account.confirmed)
        return;
    account.delivered += gained;
    if (account.delivered != account.confirmed)
        throw Failure(Format("{0} {1} were confirmed and {2} delivered", account.confirmed, what, account.delivered));
}

void SpendingAudit::CheckDungeonEntry() {
    const CombatTicketPtr request = ProactiveCombatDispatcherActuator::CombatRequest();
    const bool inDungeon = request && request->DungeonScheme == DungeonSchemeTag::Gold;
    // The exchange stands first so that the flag is kept up in each checked frame. Only the step
    // from outside to inside goes on, so a battle is counted once.
    if (inDungeon == std::exchange(inDungeon_, inDungeon) || !inDungeon)
        return;
    ++dungeonBattles_;
    if (holdings_[CurrencyData::GoldDungeonTicketID] < 1)
        throw Failure("a dungeon battle began without a ticket");
}

} // namespace playtest
