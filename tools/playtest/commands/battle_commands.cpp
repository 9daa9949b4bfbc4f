/*
 * Adds the commands that play a battle or check who stands in it. The fight commands leave the
 * play to FightByHand, whereas tap-link and BestBlock go through SureLinkTowards, which gives no
 * link while the board is running. The scripted taps therefore wait for the blocks to settle.
 */
#include "playtest/commands.h"

#include "battle/board/sand_table_actuator.h"
#include "battle/entity/entity_actuator.h"
#include "battle/entity/entity_repos.h"
#include "playtest/hand.h"

namespace playtest {
namespace {

using namespace DiroDA;

constexpr double LongestWaitForLink = 120;

// The pause between links is read here, after the caller has taken N from the same words, which
// keeps the order "N [S]". The tap counts are dropped.
void Fight(Driver& driver, int length, Arguments& arguments) {
    TapCount taps;
    FightByHand(driver, length, arguments.Number(0.5), taps);
}

// Null also while a block flies in. Unlike a hand, this never loses a tap, so a script can count on what follows.
SandTableBlockLinkPtr SureLinkTowards(int length) {
    return BattleSandTableActuator::IsRunning() ? nullptr : LinkTowards(length);
}

void TapLinkOfLength(Driver& driver, Arguments& arguments) {
    const int length = arguments.Count();
    // Shorter links are tapped as well, and the wait goes on until a tapped link is long enough.
    // For N = 3, a link of 2 is tapped and passed, while one of 3 or 4 ends the wait.
    const auto tapTowardsIt = [&] {
        const SandTableBlockLinkPtr link = SureLinkTowards(length);
        if (link)
            TapBlock(driver, *link->Blocks.front());
        return link && link->Count() >= length;
    };
    driver.RunUntil(tapTowardsIt, LongestWaitForLink, Format("a link of {0}", length));
    driver.RunFrames();
}

void ExpectFighter(Driver&, Arguments& arguments) {
    const std::string dockName = arguments.Word();
    const auto dock = engine::ParseEnum<EntryDockPosTag>(dockName);
    // An unknown dock name and an empty dock end in the same failure.
    const EntityActuatorPtr fighter = dock ? EntityDockRoute::TryObtainEntryInst(*dock) : nullptr;
    if (!fighter)
        throw Failure(Format("nobody stands on {0}", dockName));
    if (const int id = fighter->EntityDatum().EntityTemplate(); id != arguments.Count())
        throw Failure(Format("{0} stands there", id));
}

} // namespace

// A length of 1 accepts any link. The result is empty while the board is running or when no link
// is found.
engine::Ref<engine::SceneObject> BestBlock() {
    if (const SandTableBlockLinkPtr link = SureLinkTowards(1))
        return NodeOf(*link->Blocks.front());
    return {};
}

void AddBattleCommands(Commands& commands) {
    commands.Add("fight [S]", [](Driver& driver, Arguments& words) { Fight(driver, 1, words); });
    commands.Add("fight-for N [S]", [](Driver& driver, Arguments& words) { Fight(driver, words.Count(), words); });
    commands.Add("tap-link N", TapLinkOfLength);
    commands.Add("expect-fighter DOCK ID", ExpectFighter);
}

} // namespace playtest
