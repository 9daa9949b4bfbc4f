/*
 * Builds an atlas from a single drawing and reads the build's refusals, to see on which atlas the
 * height of a drawing is limited.
 */
#include "build_content/build.h"
#include "support/engine_test.h"

#include <gmock/gmock.h>

namespace content {
namespace {

std::vector<std::string> RefusalsOfOneDrawing(const char* atlas, int height) {
    const support::TempFolder folder;
    Build build(folder / "content", folder / "pack");
    build.sprites.push_back({.atlas = atlas, .name = "Pole", .pixels = engine::Bitmap(8, height)});
    WriteAtlases(build);
    return build.Refusals();
}

// A drawing takes one more pixel on each side.
TEST(Atlases, OnlyTheBattlesPageIsLimitedInHeight) {
    // With the extra pixel above and below, 702 rows make 704 and pass, while 703 make the 705 px
    // quoted in the refusal.
    EXPECT_THAT(RefusalsOfOneDrawing("Shots", 702), testing::IsEmpty());
    EXPECT_THAT(RefusalsOfOneDrawing("Shots", 703),
                testing::ElementsAre(testing::ContainsRegex("content/art: .* 705 px .*Shots.Pole")));
    EXPECT_THAT(RefusalsOfOneDrawing("Items", 703), testing::IsEmpty());
}

} // namespace
} // namespace content
