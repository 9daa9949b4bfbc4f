// The save's hand-over with real worker threads. The preset `thread` runs this under the thread sanitizer.

#include "engine/device/settings.h"
#include "engine/device/workers.h"
#include "player/archive/archive_processor_router.h"
#include "support/engine_test.h"

#include <gtest/gtest.h>

#include <thread>

namespace DiroDA {
namespace {

using Router = ArchiveProcessorRouter;

// Every round packs the player, unpacks the archive again and expects that round's own numbers
// back, so a result left over from an earlier or abandoned request fails the test.
TEST(CodecHandOver, ResultsAreWholeWhileTheMainThreadPollsWritesAndAbandonsRequests) {
    engine::Settings::Load(support::SourceFolder() / "config" / "settings.json");
    const auto player = std::make_shared<LocalPlayerPropertyData>();
    for (int round = 1; round <= 50; ++round) {
        // The list gains one entry a round and is not cleared: in round 3 the unpacked data must
        // hold three pets.
        player->OwnPets.Value.emplace_back();
        Router::ReqPackLocalPlayerPropertyDataToArchive(player);
        player->AvatarId.Value = round;
        // Asked for without waiting for the request before it, which was made before AvatarId took
        // this round's number.
        Router::ReqPackLocalPlayerPropertyDataToArchive(player);
        std::string archive;
        while ((archive = Router::AcquirePlayerArchiveFormPacker()).empty()) {
            ASSERT_NE(Router::PackTaskStage(), PackArchiveStageTag::PackFailed);
            // The check of AvatarId below holds only if this write does not reach the data being
            // packed.
            player->AvatarId.Value = -1;
            std::this_thread::yield();
        }
        Router::ErasePacker();

        // Abandoned at once; its outcome must not pass for that of the next request.
        Router::ReqUnPackLocalPlayerPropertyDataFromPlayerArchive("00 11");
        Router::EraseUnPacker();
        Router::ReqUnPackLocalPlayerPropertyDataFromPlayerArchive(archive);
        while (Router::UnPackTaskStage() == UnPackArchiveStageTag::UnPacking)
            std::this_thread::yield();
        const auto unpacked = Router::AcquirePropertyDataFromUnPacker();
        Router::EraseUnPacker();
        ASSERT_TRUE(unpacked);
        EXPECT_EQ(unpacked->AvatarId.Value, round);
        EXPECT_EQ(std::ssize(unpacked->OwnPets.Value), round);
        unpacked->Dispose();
    }
    engine::Workers::FinishAll();
}

} // namespace
} // namespace DiroDA
