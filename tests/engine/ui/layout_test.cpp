/*
 * Checks where layout groups place their children and how a text block breaks, shrinks and colours
 * its characters. The Layout tests show a scene, and most change it and run frames before they
 * read the bounds again, with y counted upwards on a 720 by 1280 screen. The Text tests show
 * nothing and call Set on a block directly.
 */
#include "engine/ui/controls.h"
#include "engine/ui/look_test.h"
#include "support/engine_test.h"

namespace engine {
namespace {

using Layout = LookTest;
using Text = LookTest;

// The characters of a text, with a bar wherever a new line begins.
std::u32string Lines(const TextBlock& block) {
    std::u32string lines;
    const TextBlock::Character* last = nullptr;
    for (const auto& character : block.Characters()) {
        // Characters of one line share a pen height, whatever their size. A newline character
        // still belongs to the line that it ends.
        if (last && character.pen.y != last->pen.y)
            lines += U'|';
        lines += (last = &character)->code;
    }
    return lines;
}

TEST_F(Layout, FollowsActiveChildrenInOrderThroughNestedGroups) {
    Show(R"(
      use: screen
      children:
        - use: column
          rect: [0, 0, 250, 0]
          pivot: top
          spacing: 10
          ContentSizeFitter: {fitHeight: true}
          children:
            - use: grid
              size: [250, 0]
              cell: [100, 50]
              spacing: 10
              ContentSizeFitter: {fitHeight: true}
              children: [{each: 3, name: Cell$n}]
            - {name: Footer, size: [50, 20]})");
    // Two cells and a gap make 210, centred in 250 from x = 20, so the second starts at 20 + 100 +
    // 10. The third wraps, the grid becomes 110 high, and the footer's top is 1280 - 110 - 10 =
    // 1160.
    EXPECT_EQ(Bounds("Cell2"), (Rect{{130, 1230}, {230, 1280}}));
    EXPECT_EQ(Bounds("Footer"), (Rect{{100, 1140}, {150, 1160}}));

    Node("Cell1")->Destroy();
    Node("Cell3")->SetSiblingIndex(0);
    support::RunFrames(2);
    EXPECT_EQ(Bounds("Cell3").min, Vec2(20, 1230));
    EXPECT_EQ(Bounds("Column").Height(), 80);

    Node("Grid")->SetActive(false);
    support::RunFrames();
    EXPECT_EQ(Bounds("Footer").max.y, 1280);
}

TEST_F(Layout, AShrinkingGridKeepsItsCellsAsLargeAsShowsThemAll) {
    Show("{use: screen, children: [{use: grid, size: [400, 600], cell: [300, 300], spacing: 0,"
         " GridLayoutGroup: {shrinkToFit: true}, children: [{name: Item}]}]}");
    // Pass n has n items. Two of 300 fill the height of 600, three to six fit as 2 by 3 of 200,
    // and the seventh needs 2 by 4 of 150.
    for (const float side : {300, 300, 200, 200, 200, 200, 150}) {
        EXPECT_EQ(Bounds("Item").Size(), Vec2(side));
        SceneObject::Instantiate(Node("Item"), Node("Grid"));
        support::RunFrames();
    }
}

TEST_F(Layout, AScrollingRowIsCentredWhileItFitsAndElseStartsAtItsFirstItem) {
    Show("{use: screen, children: [{use: scroll_row, padding: 0, items: [{name: Item, size: 400}]}]}");
    EXPECT_EQ(Bounds("Item").Center().x, 360);
    SceneObject::Instantiate(Node("Item"), Node("Content"));
    support::RunFrames();
    EXPECT_EQ(Bounds("Item").min.x, 0);
}

TEST_F(Text, WrapsAtSpacesAndBetweenIdeographsAndSplitsOnlyWordsTooLong) {
    const std::pair<const char*, const char32_t*> cases[] = {{"one two three", U"one two |three"},
                                                             {"a\nb", U"a\n|b"},
                                                             {"冒險者冒險。", U"冒險者冒|險。"},
                                                             {"0000000000", U"000000|0000"}};
    for (const auto& [text, lines] : cases) {
        TextBlock block;
        // At size 20 four ideographs take 80 of the 85 pixels, and a fifth would not fit.
        block.Set(text, {.size = 20, .wrap = true}, {85, 0});
        EXPECT_EQ(Lines(block), lines) << text;
    }
}

TEST_F(Text, ShrinksToFitButNotBelowItsMinimum) {
    TextBlock block;
    block.Set("A long caption", {.size = 40, .minSize = 20}, {200, 50});
    EXPECT_NEAR(block.Size().x, 195, 5);
    // The caption does not fit into 20 pixels even at the smallest size, so it stays at that size
    // and overflows.
    block.Set("A long caption", {.size = 40, .minSize = 20}, {20, 50});
    EXPECT_EQ(block.Characters()[0].size, 20);
}

TEST_F(Text, ObeysNestedTagsAndShowsAnythingElse) {
    TextBlock block;
    block.Set("<color=#ff0000>a<size=50%><b>b</b></size></color></color>c 1<2 <size=x>", {.size = 40});
    EXPECT_EQ(Lines(block), U"abc 1<2 <size=x>");
    // Half of 40 is 20. The surplus closing tag is swallowed, and c falls back to the full size
    // and to no colour of its own.
    const auto& b = block.Characters()[1];
    EXPECT_EQ(std::tuple(b.size, b.bold, b.color), std::tuple(20.0f, true, std::optional(Color{1, 0, 0})));
    const auto& c = block.Characters()[2];
    EXPECT_EQ(std::tuple(c.size, c.bold, c.color), std::tuple(40.0f, false, std::optional<Color>()));
}

} // namespace
} // namespace engine
