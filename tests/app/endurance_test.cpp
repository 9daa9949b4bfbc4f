// The whole game over a long time, and killed at any moment.
#include "app/whole_game.h"
#include "engine/assets/catalog.h"
#include "engine/core/files.h"
#include "engine/device/device.h"
#include "engine/scene/scene.h"
#include "support/child_process.h"

#include <gmock/gmock.h>
#include <nlohmann/json.hpp>

#include <chrono>
#include <thread>

namespace {

using namespace engine;
using Json = nlohmann::json;

#ifdef __SANITIZE_ADDRESS__
// It is many times slower, and holds on to freed memory.
constexpr bool Sanitized = true;
#else
constexpr bool Sanitized = false;
#endif
constexpr int Rounds = Sanitized ? 30 : 200;

Json RichPlayer() {
    return Json::parse(ReadFile(support::SourceFolder() / "tests/journeys/saves/late.json"));
}

TEST_F(WholeGame, BattlesLeaveNothingBehind) {
    playtest::StoreSave(RichPlayer().dump());
    GoHome();
    // The others stay loaded for a while, so their number depends on the moves of the last battles.
    const auto countAssetsInUse = [] {
        for (int unload = 0; unload < 10; ++unload)
            Catalog::UnloadUnused();
        return Catalog::LoadedCount();
    };
    const size_t assets = countAssetsInUse();
    const auto fight = [&](int battles) {
        for (int battle = 0; battle < battles; ++battle) {
            // Mostly quick victories, and now and then a defeat.
            const bool idle = battle % 10 == 5;
            EXPECT_NE(idle ? Battle(3, 10, "wait-view BattleSettleView 600") : Battle(1, 10, "fight"), idle);
            driver_.TakeSounds();
            support::TakeMessages();
        }
    };
    fight(10);
    const auto objects = Scene::ObjectCount();
    const std::int64_t memory = Device::Memory().Resident;

    fight(Rounds - 10);
    EXPECT_EQ(Scene::ObjectCount(), objects);
    if (!Sanitized)
        EXPECT_LE(Device::Memory().Resident - memory, 2 * 1024 * 1024);
    EXPECT_EQ(countAssetsInUse(), assets);
}

// Summons pets one by one, and prints the save after each.
class KilledGame : public testing::Test {
protected:
    KilledGame() {
        std::string script = Format("include {0}/tests/journeys/steps/log_in.play\n", support::SourceFolder().string());
        script += "tap HomeMainUiV2/OCX_BTNGachaOff\nseconds 0.4\nprint-save\n";
        for (int draw = 0; draw < 100; ++draw)
            script +=
                "tap HomeMainUiV2/OCX_Gacha_BTN1TIme\nwait-idle\nprint-save\ntap GachaRewardShowUi/OCX_CloseBTN\n";
        WriteFile(folder_ / "draws.play", script);
    }

    support::ChildProcess Start(std::initializer_list<std::string> options = {}) {
        std::vector<std::string> words{support::BuildFolder() / "bin/playtest", "--data", folder_ / "data"};
        words.insert(words.end(), options);
        words.push_back(folder_ / "draws.play");
        return support::ChildProcess(words);
    }

    support::TempFolder folder_;
};

constexpr int PetTicket = 900200003;
constexpr int PetShardFamily = 9004;

// A draw takes a ticket and gives a shard.
struct Ledger {
    explicit Ledger(const std::string& document) {
        const Json player = Json::parse(document);
        for (const Json& holding : player["OwnCurrencySet"]) {
            const int id = holding["CurrencyId"];
            if (id == PetTicket)
                tickets = holding["CurrencyAmount"];
            else if (id / 100'000 == PetShardFamily)
                shards += holding["CurrencyAmount"].get<int>();
        }
    }

    int tickets = 0;
    int shards = 0;
};

TEST_F(KilledGame, LosesNoMoreThanTheOperationInFlightAndNeverHalfOfIt) {
    using Clock = std::chrono::steady_clock;
    Json player = RichPlayer();
    for (Json& holding : player["OwnCurrencySet"])
        if (holding["CurrencyId"] == PetTicket)
            holding["CurrencyAmount"] = 100'000;
    WriteFile(folder_ / "player.json", player.dump());
    const Ledger first(Start({"--save", folder_ / "player.json"}).ReadLine());

    Random dice(7);
    std::optional<Ledger> reported;
    for (int round = 0; round <= Rounds; ++round) {
        support::ChildProcess game = Start();
        const Ledger found(game.ReadLine());
        ASSERT_EQ(found.tickets + found.shards, first.tickets + first.shards);
        if (reported)
            ASSERT_THAT(reported->tickets - found.tickets, testing::AnyOf(0, 1)) << "round " << round;

        // One draw is timed, and the kill falls somewhere within the next two.
        const auto start = Clock::now();
        reported.emplace(game.ReadLine());
        std::this_thread::sleep_for((Clock::now() - start) * dice.Range(0.0f, 2.0f));
        game.Kill();
        while (const auto line = game.TryReadLine())
            reported.emplace(*line);
    }
}

} // namespace
