// What a player who never pays can do from the home, each by real taps at a human pace. An errand starts and ends at
// the home with every tab closed, and tells whether it changed anything.
#pragma once

#include "playtest/commands.h"
#include "playtest/hand.h"

namespace playtest {

class Errands {
public:
    Errands(const Commands& commands, Driver& driver) : commands_(commands), driver_(driver) {}

    // Sign-in, the shop's free gift, and the expedition that is home.
    void CollectTheDay();
    // The rest of what the shop gives for nothing or for an advert, and the day's expeditions, cut short by adverts.
    void TakeEveryOffer();
    bool ClaimQuest();

    // `field` is Atk or HP.
    bool RaiseHero(std::string_view field, int mostLevels);
    bool SummonPets(int mostDraws) { return Summon("Pool1", mostDraws); }
    bool SummonGear(int mostDraws) { return Summon("Pool2", mostDraws); }
    // Puts rarer pets and gear from the bench in the places of commoner ones.
    void FieldTheRarest();
    // Of the first `count` pets in the team, or pieces worn.
    bool RaisePets(int count, int mostLevels);
    bool RaiseGear(int count, int mostLevels);
    bool RaiseExpedition();
    // Spends the fuel first.
    bool SendExpedition();

    struct Outcome {
        bool won = false;
        double seconds = 0;
    };
    Outcome FightNextStage();
    Outcome WatchNextStage();
    // Does nothing without a ticket.
    bool ClearGoldDungeon();

    // On blocks, in all battles so far.
    TapCount Taps() const { return taps_; }

private:
    void Tap(std::string_view node);
    // False when the node is not there, or the tap leaves the save as it was.
    bool TapForChange(std::string_view node);
    bool TapWhileItChanges(std::string_view node, int mostTaps);
    void OpenTab(std::string_view name);
    void CloseTab();
    void CloseRewards();
    void SitThroughAdvert();
    // With its pop-up open.
    void CollectExpedition();
    // Until the page has no more from that kind of seller, Free or AD.
    void TakeGoods(std::string_view seller);

    bool Summon(std::string_view pool, int mostDraws);
    bool RaiseShown(std::string_view screen, int mostLevels);
    void OpenGearOf(size_t slot);
    Outcome Fight(bool tapping = true);

    const Commands& commands_;
    Driver& driver_;
    TapCount taps_;
};

} // namespace playtest
