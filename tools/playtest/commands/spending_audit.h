// Watches the live data after every frame, for as long as it exists, for a player who gets something for nothing or
// nothing for something. The stored archive shows neither: a later change may cover the fault before anyone looks.
#pragma once

#include "playtest/driver.h"

#include <map>

namespace playtest {

class SpendingAudit {
public:
    explicit SpendingAudit(Driver& driver);
    SpendingAudit(const SpendingAudit&) = delete;
    ~SpendingAudit();

    // "3 payments, 5 adverts and 1 dungeon battles".
    std::string Summary() const;

private:
    // Of the payments or of the adverts.
    struct Account {
        engine::ListenerId listener = 0;
        int confirmed = 0;
        int delivered = 0;
    };

    void CheckFrame();
    void CheckDungeonEntry();
    static void Settle(Account& account, bool busy, bool gained, std::string_view what);

    Driver& driver_;
    engine::ListenerId frameListener_ = 0;
    Account payments_;
    Account adverts_;
    std::map<int, double> holdings_;
    std::map<int, std::pair<std::int16_t, engine::DateTime>> purchases_; // how often, and when last
    engine::DateTime missionEnd_;
    bool inDungeon_ = false;
    int dungeonBattles_ = 0;
};

} // namespace playtest
