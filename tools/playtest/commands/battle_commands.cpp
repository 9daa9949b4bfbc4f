#include "playtest/commands.h"

#include "battle/board/battle_service_system.h"
#include "battle/board/sand_table_actuator.h"
#include "battle/board/view/board_parts.h"
#include "battle/board/view/sand_table_bridge.h"
#include "battle/entity/entity_actuator.h"
#include "battle/entity/entity_repos.h"
#include "playtest/nodes.h"

namespace playtest {
namespace {

using namespace DiroDA;

// In seconds: well beyond the time limit of any stage with all its shows.
constexpr double LongestBattle = 600;
constexpr double LongestWaitForLink = 120;

bool ResultIsOpen() {
    return std::ranges::count(OpenViews(), "BattleSettleView") > 0;
}

// The leftmost of the longest links; null while the board takes no tap or its links are about to be rebuilt.
SandTableBlockLinkPtr BestLink() {
    const auto& links = BattleServiceSystem::LinkList();
    if (links.empty() || !BattleServiceSystem::TakesTaps() || BattleSandTableActuator::IsRunning())
        return nullptr;
    return *std::ranges::max_element(links, {}, &SandTableBlockLink::Count);
}

SceneObject& FirstBlockOf(const SandTableBlockLink& link) {
    return SandTableUIContextBridge::GetItem(link.Blocks.front().get())->Owner();
}

void TapLink(Driver& driver, const SandTableBlockLink& link) {
    SceneObject& block = FirstBlockOf(link);
    if (const std::string obstacle = TapObstacle(block); !obstacle.empty())
        throw Failure(obstacle);
    driver.Tap(CenterOf(block));
}

// The link to tap on the way to one of that length: that one, or else the shortest when the row is full. May be null.
SandTableBlockLinkPtr LinkTowards(int length) {
    const SandTableBlockLinkPtr best = BestLink();
    if (!best || best->Count() >= length)
        return best;
    if (!BattleServiceSystem::IsFull())
        return nullptr;
    return std::ranges::min(BattleServiceSystem::LinkList(), {}, &SandTableBlockLink::Count);
}

void Fight(Driver& driver, int length, Arguments& arguments) {
    const double framesBetweenTaps = arguments.Number(0.5) * Driver::FramesPerSecond;
    double framesToWait = 0;
    const auto play = [&] {
        if (ResultIsOpen())
            return true;
        if (const SandTableBlockLinkPtr link = LinkTowards(length); --framesToWait <= 0 && link) {
            TapLink(driver, *link);
            framesToWait = framesBetweenTaps;
        }
        return false;
    };
    driver.RunUntil(play, LongestBattle, "the end of the battle");
}

void TapLinkOfLength(Driver& driver, Arguments& arguments) {
    const int length = arguments.Count();
    const auto isThere = [&] {
        const SandTableBlockLinkPtr link = LinkTowards(length);
        if (link && link->Count() < length)
            TapLink(driver, *link);
        return link && link->Count() >= length;
    };
    driver.RunUntil(isThere, LongestWaitForLink, Format("a link of {0}", length));
    TapLink(driver, *BestLink());
    driver.RunFrames();
}

void ExpectFighter(Driver&, Arguments& arguments) {
    const std::string dockName = arguments.Word();
    const auto dock = engine::ParseEnum<EntryDockPosTag>(dockName);
    const EntityActuatorPtr fighter = dock ? EntityDockRoute::TryObtainEntryInst(*dock) : nullptr;
    if (!fighter)
        throw Failure(Format("nobody stands on {0}", dockName));
    if (const int id = fighter->EntityDatum().EntityTemplate(); id != arguments.Count())
        throw Failure(Format("{0} stands there", id));
}

} // namespace

engine::Ref<engine::SceneObject> BestBlock() {
    if (const SandTableBlockLinkPtr link = BestLink())
        return FirstBlockOf(*link);
    return {};
}

void AddBattleCommands(Commands& commands) {
    commands.Add("fight [S]", [](Driver& driver, Arguments& words) { Fight(driver, 1, words); });
    commands.Add("fight-for N [S]", [](Driver& driver, Arguments& words) { Fight(driver, words.Count(), words); });
    commands.Add("tap-link N", TapLinkOfLength);
    commands.Add("expect-fighter DOCK ID", ExpectFighter);
}

} // namespace playtest
