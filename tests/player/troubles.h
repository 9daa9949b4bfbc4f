#pragma once

#include "player/archive/archive_trouble.h"
#include "support/player_test.h"

#include <gmock/gmock.h>

namespace DiroDA {

// Collects the tips that the player would be shown.
class TroubleTest : public testing::Test {
protected:
    TroubleTest() {
        support::PrepareLogin();
        ArchiveTrouble::SetTip([this](ArchiveTroubleTag trouble) { tips_.push_back(trouble); });
    }

    // Exactly one error line and one tip since last asked.
    void ExpectReported(ArchiveTroubleTag trouble) {
        EXPECT_EQ(support::TookFailure(Format("[Player Archive Error][{0}]", trouble)), 1);
        EXPECT_THAT(std::exchange(tips_, {}), testing::ElementsAre(trouble));
    }

private:
    std::vector<ArchiveTroubleTag> tips_;
};

} // namespace DiroDA
