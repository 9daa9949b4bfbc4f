/*
 * Checks what the renderer puts on the screen and how it saves work on the way. The screen tests
 * show a scene written as YAML, capture it into a bitmap and compare pixels at known places. Other
 * tests feed draw lists, textures, run-coded bitmaps and the atlas build directly, and look at
 * batches, changed rows or refusals. The glyph tests share one font, so they ask it for its
 * present page.
 */
#include "build_content/build.h"
#include "engine/core/files.h"
#include "engine/render/camera.h"
#include "engine/render/picture.h"
#include "engine/render/text/font.h"
#include "engine/scene/scene.h"
#include "engine/ui/label.h"
#include "engine/ui/look_test.h"
#include "support/engine_test.h"

#include <gmock/gmock.h>

namespace engine {
namespace {

using Drawing = LookTest;
using testing::ElementsAre;
using testing::HasSubstr;

constexpr Pixel Red{255, 0, 0, 255};
constexpr Pixel Blue{0, 0, 255, 255};

TEST_F(Drawing, BatchesMergeOnlyWhereTheOrderAllows) {
    const auto other = std::make_shared<const Texture>(std::make_shared<const Bitmap>(1, 1, Blue));
    DrawList list;
    const Painter painter(list);
    // Each pass lays a rectangle and a sprite over the same 50 by 50 square, but the squares are
    // 100 apart and do not touch. All ten rectangles can therefore share one batch and all ten
    // sprites the next.
    for (float y = 0; y < 1000; y += 100) {
        painter.DrawRect({{0, y}, {50, y + 50}}, {});
        painter.DrawSliced(Sprite{.texture = other}, {{0, y}, {50, y + 50}});
    }
    EXPECT_EQ(list.DrawCalls(), 2);
    // This one lies on the first sprite, which belongs to the second batch. Joining the first
    // batch would put it underneath, so a third call is needed.
    painter.DrawRect({{10, 10}, {20, 20}}, {});
    EXPECT_EQ(list.DrawCalls(), 3);
    EXPECT_EQ(list.FilledPixels(), 20 * 50 * 50 + 100);

    list.Clear();
    painter.DrawRect({{0, 0}, {50, 50}}, {});
    EXPECT_EQ(list.Batches()[0].boxes.size(), 1) << "a cleared list keeps nothing of the last picture";
}

TEST_F(Drawing, ClippedTranslucentSlicesHaveNoSeamsAndStayInside) {
    // The uneven size and the 17 degrees put the slice edges between pixels, while the piece still
    // covers the whole 200 by 200 mask. A gap would show pure blue and an overlap would blend red
    // twice, so a single colour rules out both.
    Show(R"({use: screen, children: [
        {Image: {color: "#0000ff"}},
        {rect: [100, 100, 200, 200], RectMask: {}, CanvasGroup: {alpha: 0.5}, children: [
            {use: well, color: "#ff0000", size: [301.3, 303.7], rotation: 17}]}]})");
    const Bitmap picture = CaptureScene();
    const Pixel mixed = picture.At(200, 200);
    EXPECT_NEAR(mixed.r, 128, 1);
    EXPECT_NEAR(mixed.b, 128, 1);
    Bitmap expected(220, 220, Blue);
    expected.Paste(Bitmap(200, 200, mixed), 10, 10);
    EXPECT_TRUE(picture.Cropped(90, 90, 220, 220).pixels == expected.pixels);
}

TEST_F(Drawing, TheWorldIsSortedMirroredAndUnderTheCanvases) {
    Layers::DefineSorting("Front");
    // Both sprites stand at x = 3, the red one as 1 + 2 through its parent. Its sorting layer must
    // outweigh the order 9 of the blue one.
    Show(R"(
      children:
        - {position: [1, 0], Camera: {}}
        - {name: Pet, position: [1, 0], children: [
            {position: [2, 0], SpriteRenderer: {sprite: "Ui[Circle]", color: "#ff0000", sortingLayer: Front}}]}
        - {position: [3, 0], SpriteRenderer: {sprite: "Ui[Circle]", color: "#0000ff", sortingOrder: 9}})");
    const int right = std::lround(Camera::Main()->WorldToScreenPoint({3, 0, 0}).x);
    EXPECT_EQ(right, 493);
    EXPECT_EQ(CaptureScene().At(right, 640), Red);

    // Turning Pet puts its child at 1 - 2 = -1, as far left of the camera as it was right: 360 -
    // 133 = 227, which is 720 - 493. The canvas ends at row 630, so row 640 shows the world and
    // row 620 the canvas.
    Node("Pet")->GetTransform().SetEulerAngles({0, -180, 0});
    Show(R"({use: screen, children: [{rect: [0, 0, 720, 630], Image: {color: "#0000ff"}}]})");
    const Bitmap mirrored = CaptureScene();
    EXPECT_EQ(mirrored.At(right, 640), Blue);
    EXPECT_EQ(mirrored.At(720 - right, 640), Red);
    EXPECT_EQ(mirrored.At(720 - right, 620), Blue);
}

TEST_F(Drawing, TextSurvivesAFullGlyphPageAndFollowsAnEffect) {
    struct Shift : TextEffect {
        void ModifyMesh(std::vector<Quad>& characters) override {
            for (Quad& quad : characters)
                for (Vertex& vertex : quad)
                    vertex.position.x += 100;
        }
    };
    Show("{use: screen, children: [{use: label, text: Hi there}]}");
    const auto around = [](int x) { return CaptureScene().Cropped(x - 80, 600, 160, 80).pixels; };
    const auto before = around(360);
    ASSERT_GT(std::ranges::count(before, Pixel{255, 255, 255, 255}), 100);

    // Held so that a new page cannot take the same address and look like the old one to the loop.
    const TexturePtr page = Font::Shared().Page();
    for (char32_t character = U'一'; Font::Shared().Page() == page; ++character)
        Font::Shared().Find(character, 96, 0);
    EXPECT_TRUE(around(360) == before);
    Node("Label")->AddComponent<Shift>();
    EXPECT_TRUE(around(460) == before);
}

TEST_F(Drawing, AMissingSpriteIsRefusedWithItsPlace) {
    EXPECT_THAT([] { Show("{size: 10, Image: {sprite: 'Ui[Nothing]'}}"); },
                testing::ThrowsMessage<DataError>(testing::AllOf(HasSubstr("test:1"), HasSubstr("Ui[Nothing]"))));
}

// The rows that a copy of the texture still lacks.
std::vector<int> TakeChangedRows(const Texture& texture, int& version) {
    std::vector<int> changed;
    texture.Update(version, [&](int top, std::span<const Pixel> rows) {
        for (int row = 0; row < std::ssize(rows) / texture.Width(); ++row)
            changed.push_back(top + row);
    });
    return changed;
}

TEST(Texture, HandsACopyOnlyTheRowsThatItLacks) {
    Texture texture(std::make_shared<Bitmap>(3, 6));
    int version = Texture::NoVersion;
    EXPECT_THAT(TakeChangedRows(texture, version), ElementsAre(0, 1, 2, 3, 4, 5));
    texture.MarkChanged(4, 2);
    // The two versions stand for two copies. This one keeps up after each change, while the other
    // misses both and must then get 1, 4 and 5 at once.
    int later = version;
    EXPECT_THAT(TakeChangedRows(texture, later), ElementsAre(4, 5));
    texture.MarkChanged(1, 1);
    EXPECT_THAT(TakeChangedRows(texture, later), ElementsAre(1));
    EXPECT_THAT(TakeChangedRows(texture, version), ElementsAre(1, 4, 5));
    EXPECT_THAT(TakeChangedRows(texture, version), ElementsAre());
}

TEST_F(Drawing, ANewLetterChangesOnlyItsOwnRowsOfThePage) {
    Font& font = Font::Shared();
    font.Find(U'A', 20, 0);
    // A copy with no version lacks every row, so the first count is the height of the page. It
    // also brings the version up to date before the new letter.
    int version = Texture::NoVersion;
    const auto height = static_cast<float>(TakeChangedRows(*font.Page(), version).size());
    const Font::Glyph letter = font.Find(U'B', 96, 0);
    const std::vector<int> changed = TakeChangedRows(*font.Page(), version);
    EXPECT_EQ(changed.front(), letter.v0 * height);
    EXPECT_EQ(changed.back() + 1, letter.v1 * height);
    EXPECT_LT(changed.size(), height / 4);
}

TEST(Bitmap, ComesBackFromItsRunsAndRefusesDamagedOnes) {
    // The plain and the repeated pixels both go on from one band to the next.
    Bitmap picture(2, 3 * BandHeight, Blue);
    // The pattern ends at row 2 * BandHeight - 2, so the even blue begins in the last row of the
    // second band and runs on into the third.
    for (int y = 0; y < picture.height * 2 / 3 - 1; ++y)
        picture.At(y % 2, y) = Red;
    const std::string runs = picture.ToRuns();
    const auto read = [](std::string_view bytes) {
        RunReader reader(bytes);
        Bitmap result(reader.Width(), reader.Height());
        reader.Read([&](int top, std::span<const Pixel> rows) { result.PasteRows(top, rows); });
        return result.pixels;
    };
    EXPECT_EQ(read(runs), picture.pixels);

    for (size_t length = 0; length < runs.size(); ++length)
        EXPECT_THROW(read(runs.substr(0, length)), std::runtime_error) << length;
    std::string tooNarrow = runs;
    tooNarrow[0] = 1;
    EXPECT_THROW(read(tooNarrow), std::runtime_error);
}

TEST(Atlases, DrawingsBecomeSpritesOnASharedPageAndBadOnesAreNamed) {
    const support::TempFolder folder;
    const auto draw = [&](const char* file, const std::string& attributes, const std::string& body) {
        WriteFile(folder / "content/art" / file, "<svg width='20' height='10' " + attributes + ">" + body + "</svg>");
    };
    draw("A/Tile.svg", "data-colors='red blue' data-border='1 2 3 4' data-pivot='5 10'",
         "<rect width='20' height='10' fill='@main-dark'/>");
    draw("B/Other.svg", "", "<circle r='4' fill='url(#green)' class='ink'/>");
    draw("B/BadColour.svg", "", "<circle r='4' fill='url(#nowhere)'/>");
    draw("B/BadXml.svg", "", "\n<circle r='4'");
    content::Build build(folder / "content", folder / "pack");
    content::ReadDrawings(build);
    content::WriteAtlases(build);
    build.OpenPack();
    EXPECT_THAT(build.Refusals(), ElementsAre(HasSubstr("BadColour.svg: 'nowhere'"), HasSubstr("BadXml.svg: line 2")));

    const SpritePtr tile = FindSprite("A[Tile_blue]");
    ASSERT_TRUE(tile);
    // The second and fourth border values change places. The pivot is 5 / 20 across, and 10 of 10
    // down from the top becomes 0 up from the bottom.
    EXPECT_EQ(tile->border, Vec4(1, 4, 3, 2));
    EXPECT_EQ(tile->pivot, Vec2(0.25f, 0));
    EXPECT_EQ(tile->texture, Require(FindSprite("B[Other]")).texture);
    const Vec2 corner = tile->uv.min * Vec2(tile->texture->Width(), tile->texture->Height());
    // The fill goes on one pixel outside the corner, so that sampling at the edge does not blend
    // in something else from the page.
    EXPECT_EQ(tile->texture->Pixels().At(std::lround(corner.x) - 1, std::lround(corner.y) - 1),
              (Pixel{0x2a, 0x5f, 0xc0, 255}));
}

} // namespace
} // namespace engine
