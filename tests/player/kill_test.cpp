#include "data/rows/economy/currency_data.h"
#include "engine/device/store/key_value_store.h"
#include "engine/device/workers.h"
#include "player/archive/archive_layers.h"
#include "player/assistants/player_currency_set_op_assistant.h"
#include "player/queue/property_data_operation_actuator.h"
#include "support/player_test.h"

#include <gtest/gtest.h>

#include <chrono>
#include <csignal>
#include <random>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

namespace DiroDA {
namespace {

using namespace support;
namespace Store = engine::KeyValueStore;

constexpr int GoldPerOperation = 7;

// One operation changes two properties, so a torn save would show.
void Operate(LocalPlayerPropertyData& player) {
    PlayerCurrencySetOpAssistant currencies;
    currencies.SnapShotFromArchive();
    currencies.AddCurrency(CurrencyData::GoldID, GoldPerOperation);
    currencies.FlushToPlayerArchive(true);
    ++player.Quest.Value->Progress;
}

// Writes the count of operations to the pipe each time the queue has reported them saved.
[[noreturn]] void PlayUntilKilled(const std::filesystem::path& folder, int pipe) {
    prctl(PR_SET_PDEATHSIG, SIGKILL);
    Guard([&] {
        Store::Open(folder);
        LogIn();
        for (int saved = Player().Quest.Value->Progress; write(pipe, &saved, sizeof saved) > 0;
             saved = Player().Quest.Value->Progress) {
            ChangePlayer(Operate);
        }
    });
    _exit(1);
}

struct Counts {
    int atLogin = -1;
    int lastReported = -1;
};

// Lets one save cycle pass and kills the process after that share of the next. Going by the measured length of a
// cycle spreads the kills over all of it, however fast or busy the machine is.
Counts PlayAndKill(const std::filesystem::path& folder, double shareOfCycle) {
    int ends[2];
    EXPECT_EQ(pipe(ends), 0);
    const pid_t child = fork();
    if (child == 0)
        PlayUntilKilled(folder, ends[1]);
    close(ends[1]);
    Counts counts;
    const auto readCount = [&ends](int& count) { return read(ends[0], &count, sizeof count) > 0; };
    EXPECT_TRUE(readCount(counts.atLogin));
    const auto start = std::chrono::steady_clock::now();
    EXPECT_TRUE(readCount(counts.lastReported));
    std::this_thread::sleep_for((std::chrono::steady_clock::now() - start) * shareOfCycle);
    int status = 0;
    EXPECT_TRUE(child > 0 && kill(child, SIGKILL) == 0 && waitpid(child, &status, 0) == child);
    EXPECT_TRUE(WIFSIGNALED(status));
    while (readCount(counts.lastReported)) {
    }
    close(ends[0]);
    return counts;
}

TEST(Kill, AlwaysLeavesAnArchiveWithEverySavedOperationAndNoHalfOne) {
    const TempFolder folder;
    BootGameData();
    std::mt19937 random(3);
    int stored = 0;
    for (int round = 0; round < 40; ++round) {
        const auto [atLogin, reported] = PlayAndKill(folder.Path(), std::uniform_real_distribution(0.0, 1.2)(random));
        ASSERT_EQ(atLogin, stored) << "the next process did not find what the last one saved";
        ASSERT_GT(reported, atLogin);

        Store::Open(folder.Path());
        const auto root =
            PlayerPropertyPackData_Json::FromJson(PropertyDataProcessorBasal().ToJsonText(StoredArchive()));
        Store::Close();
        stored = root.Quest->Progress;
        ASSERT_TRUE(stored == reported || stored == reported + 1) << stored << " stored, " << reported << " reported";
        const auto gold =
            std::ranges::find(root.OwnCurrencySet, CurrencyData::GoldID, &PlayerCurrencyStruct::CurrencyId);
        ASSERT_EQ(gold != root.OwnCurrencySet.end() ? gold->CurrencyAmount : 0, stored * GoldPerOperation);
    }
}

} // namespace
} // namespace DiroDA
