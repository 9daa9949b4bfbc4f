// The late player's archive with one random change: the game either plays it or refuses it. scripts/mutate_archives.sh
// runs hundreds more of these.
#include "engine/core/files.h"
#include "whole_game.h"

#include <nlohmann/json.hpp>

#include <random>

namespace {

using Json = nlohmann::ordered_json;

// Read while the tests are registered. A higher count only adds tests: each number seeds its own
// change, so the earlier ones stay as they were.
int MutationCount() {
    const char* count = std::getenv("NIVO_MUTATIONS");
    return count ? std::stoi(count) : 16;
}

// Walks down from a random property, however long it is, to the value to change. Gives what was changed.
std::string Mutate(Json& document, std::mt19937 dice) {
    Json* parent = nullptr;
    Json::iterator entry;
    std::string path;
    // The missing parent forces the first step down. After that, a filled list or object is
    // entered four times out of five, and otherwise becomes the value to change itself. The
    // document must not be empty, since the index is taken modulo its size.
    for (Json* value = &document; !parent || (value->is_structured() && !value->empty() && dice() % 5 != 0);
         value = &*entry) {
        parent = value;
        auto index = dice() % parent->size();
        // Lone numbers and empty lists have little to go wrong, so they get a second draw.
        if (const Json& drawn = *std::next(parent->begin(), index); parent == &document && drawn.size() <= 1)
            index = dice() % parent->size();
        // Parent and entry are kept together because erasing needs both.
        entry = std::next(parent->begin(), index);
        path += "/" + (parent->is_object() ? entry.key() : std::to_string(index));
    }
    // Two rolls in ten remove the entry. For a number, one more changes its type, one adds 1 and
    // the other six put in a number from the list. Anything that is not a number gets one of the
    // other values on all eight remaining rolls.
    const auto roll = dice() % 10;
    if (roll < 2) {
        parent->erase(entry);
        return path + " is removed";
    }
    const Json numbers = {0, -1, 2, 7, 13, 61, 101, 127, 999, 9999, 32767, INT_MAX, INT_MIN, 1e300};
    const Json others = {nullptr, Json::object(), Json::array(), "text"};
    // The drawn value may equal the old one, and then the archive stays as it was.
    if (!entry->is_number() || roll == 2)
        *entry = others[dice() % others.size()];
    else if (roll == 3)
        *entry = entry->get<int>() + 1;
    else
        *entry = numbers[dice() % numbers.size()];
    return path + " is " + entry->dump();
}

class MutatedArchive : public WholeGame, public testing::WithParamInterface<int> {};

TEST_P(MutatedArchive, ReachesAWorkingHomeOrIsRefusedUntouched) {
    Json document = Json::parse(engine::ReadFile(support::SourceFolder() / "tests/journeys/saves/late.json"));
    const std::string change = Mutate(document, std::mt19937(GetParam()));
    // Printed before the game starts, so the change is known even if the game goes down with it.
    playtest::Print(change);
    playtest::StoreSave(document.dump());
    // Taken in its stored form before the start, so that a refusal can be compared with it
    // exactly.
    const std::string stored = support::StoredArchive();

    // Only these two complaints are expected of a changed archive; any other error still fails the
    // test.
    driver_.AllowError("[Player Archive Error][CannotLoad]");
    driver_.AllowError("[Player Archive Value NOT In Tables]");
    driver_.Start();
    Play({"wait-view AnnouncementUi", "tap AnnouncementUi/OCX_CloseBtn", "tap LoginMainUi/OCX_PlayGame", "seconds 1"});
    // The tip decides which of the two endings applies. A refusal must show its message, return to
    // the login screen and leave the stored archive alone.
    if (playtest::FindNode("TsrTipService/OCX_FlutteringTips")) {
        Play({"expect-text TsrTipService/OCX_Txt_FlutteringTips Your save could not be read.<br>It has not been "
              "changed.",
              "seconds 3", "expect-active LoginMainUi/OCX_PlayGame"});
        EXPECT_EQ(support::StoredArchive(), stored);
        return playtest::Print("refused");
    }

    ArriveAtHome();
    for (const char* tab : {"Hero", "Pet", "Dungeon", "Gacha", "Shop"}) {
        Play({engine::Format("tap HomeMainUiV2/OCX_BTN{0}Off", tab), "seconds 0.4",
              engine::Format("expect-active HomeMainUiV2/OCX_BTN{0}On", tab)});
    }
    Play({"tap HomeMainUiV2/OCX_BTNPanelClose", "seconds 0.4"});
    for (const char* screen : {"ExpeditionMainView", "DungeonDetailUi"})
        Play({engine::Format("open {0}", screen), engine::Format("tap {0}/OCX_CloseBTNClickArea", screen)});
    // Changes nothing in the player, but takes the altered archive through the path of a change
    // before the battle.
    support::ChangePlayer([](auto&) {});
    Play({"wait-idle", "tap EnterCombatPortal/OCX_EnterCombat", "wait-view BattleFieldMainUi", "tap-link 1",
          "seconds 1"});
    playtest::Print("played");
}

INSTANTIATE_TEST_SUITE_P(, MutatedArchive, testing::Range(0, MutationCount()));

} // namespace
