// Both scripted players over further seeds, side by side. The first seed is played by their journeys.
#include "engine/core/format.h"
#include "support/child_process.h"
#include "support/engine_test.h"

#include <gtest/gtest.h>

namespace {

using support::ChildProcess;

// The seed goes over as text because process arguments are strings. The journey's path comes last,
// after the options.
std::vector<std::string> Playing(const char* journey, int seed) {
    return {support::BuildFolder() / "bin/playtest", "--seed", engine::ToText(seed),
            support::SourceFolder() / "tests/journeys" / journey};
}

// Empty when he did not reach the end.
std::optional<int> MinutesOf(ChildProcess& player) {
    constexpr std::string_view Summary = "Minutes: ";
    std::optional<int> minutes;
    // Reading goes on to the end of the output, so a later summary would replace an earlier one.
    while (const auto line = player.TryReadLine())
        if (line->starts_with(Summary))
            minutes = std::stoi(line->substr(Summary.size()));
    return minutes;
}

class Campaigns : public testing::TestWithParam<int> {};

TEST_P(Campaigns, BothPlayersFinishAndFreeOffersSaveAtMostHalfTheTime) {
#ifdef __SANITIZE_ADDRESS__
    GTEST_SKIP() << "a campaign takes minutes under the sanitizers, and the journeys play one of each";
#endif
    // Both processes are set up before either is read, so the second does not have to wait for the
    // first to finish.
    ChildProcess plain(Playing("campaign.play", GetParam()));
    ChildProcess withOffers(Playing("campaign_with_offers.play", GetParam()));
    const std::optional<int> plainMinutes = MinutesOf(plain);
    const std::optional<int> minutesWithOffers = MinutesOf(withOffers);
    ASSERT_TRUE(plainMinutes);
    ASSERT_TRUE(minutesWithOffers);
    // Doubling avoids the rounding of an integer half: against 101 plain minutes, 50 fail because
    // 100 is less than 101, while 101 / 2 would have let them pass.
    EXPECT_GE(2 * *minutesWithOffers, *plainMinutes);
}

INSTANTIATE_TEST_SUITE_P(Seeds, Campaigns, testing::Values(2, 3, 4));

} // namespace
