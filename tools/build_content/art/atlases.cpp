/*
 * Packs the sprites collected in the build onto pages, and writes the pages and an index for each
 * atlas. `WriteAtlases` settles the sizes and sorts the sprites, `Pack` hands each to a `PageRun`,
 * and the run's `Skyline` finds its place. Each page is then checked for height and drawn, unless
 * the cache already holds it for the same inputs. Pages point into `Build::sprites`, so that list
 * must not grow or be reordered once packing has begun.
 */
#include "build_content/art/atlases.h"

#include "build_content/art/svg.h"
#include "build_content/build.h"
#include "engine/render/images/sprite_atlas.h"

namespace content {
namespace {

using engine::Bitmap;
using engine::Format;

// Where two pages lie over each other, every layer costs a draw call, so there are only two shared ones: that of the
// atlases which a battle shows, and that of the rest, which takes no memory during a battle.
constexpr std::string_view BattleAtlases[] = {"Ui", "Board", "Particles", "Shots"};
// Also the prefix by which `CheckHeight` knows these pages, the first of which is "battle_0". The
// match is case-sensitive.
constexpr std::string_view BattlePage = "battle";
// Holds the pictures of a battle to 5.5 MiB.
constexpr int TallestBattlePage = 704;
// 2048 x 704 pixels at 4 bytes each make the 5.5 MiB above, so a change of this width calls for
// another height limit.
constexpr int SharedPageWidth = 2048;
constexpr int ApartPageWidth = 576;
constexpr int PageHeight = 4096;
// Each sprite's outermost pixels are repeated round it, so that filtering never reaches its neighbour.
constexpr int Rim = 1;
// A larger picture gets a page to itself, which takes memory only while it is shown.
constexpr int LargestSharedArea = 600 * 250;
// Leads the inputs of every page, so a new value makes all pages be drawn again. It has to change
// when the drawing code gives other pixels for the same sprites, because the inputs cannot show
// that.
constexpr std::string_view DrawingVersion = "1";

// `x` and `y` are the corner of the picture itself, inside its rim, counted from the top left of
// the page. The sprites are not owned.
struct Page {
    struct Item {
        const ArtSprite* sprite;
        int x, y;
    };

    std::string name;
    int width = 0;
    int height = 0;
    std::vector<Item> items;
};

// Puts each rectangle as near to the top of a page as the ones before it allow.
class Skyline {
public:
    struct Place {
        int x, y;
    };

    explicit Skyline(int width) : filled_(width) {}

    // None when the page is full.
    std::optional<Place> Insert(int width, int height) {
        std::optional<Place> best;
        // Only columns where the height steps are tried. If column x is as high as x - 1, starting
        // one column further left is never worse, because the span from x already reaches at least
        // that height.
        for (int x = 0; x + width <= std::ssize(filled_); ++x) {
            if (x > 0 && filled_[x] == filled_[x - 1])
                continue;
            // The rectangle rests on the highest column under it. On equal heights the leftmost
            // place wins, as only a smaller y replaces the best one.
            const int y = std::ranges::max(std::span(filled_).subspan(x, width));
            if (y + height <= PageHeight && (!best || y < best->y))
                best = Place{x, y};
        }
        // Gaps below the rectangle are lost. On a page 10 wide, 4 x 3 goes to (0, 0) and 5 x 2 to
        // (4, 0); then 6 x 1 goes to (4, 2), and the two free pixels at the foot of column 9 are
        // never used.
        if (best)
            std::fill_n(filled_.begin() + best->x, width, best->y + height);
        return best;
    }

    int UsedHeight() const { return std::ranges::max(filled_); }

private:
    // How far down each column of pixels is taken.
    std::vector<int> filled_;
};

// Fills pages of one name and width, one after the other.
class PageRun {
public:
    PageRun(std::string name, int width) : name_(std::move(name)), width_(width) {}

    // When the current page has no room, a new one is opened and the earlier ones are not tried
    // again, even for a small sprite. The lambda reads `packer_` anew on each call, so the second
    // try is on the empty page.
    void Add(const ArtSprite& sprite) {
        const auto insert = [&] { return packer_.Insert(sprite.width + 2 * Rim, sprite.height + 2 * Rim); };
        auto place = insert();
        if (!place) {
            pages.push_back({Format("{0}_{1}", name_, pages.size()), width_});
            packer_ = Skyline(width_);
            place = insert();
        }
        pages.back().height = packer_.UsedHeight();
        // `value()` throws if even an empty page has no room, which happens for a picture higher
        // than 4094 px.
        pages.back().items.push_back({&sprite, place.value().x + Rim, place->y + Rim});
    }

    std::vector<Page> pages;

private:
    std::string name_;
    int width_;
    // With no columns nothing fits, so the first `Add` opens page 0 by the same path as any later
    // one.
    Skyline packer_{0};
};

std::vector<Page> Pack(const std::vector<ArtSprite>& sprites) {
    std::map<std::string, PageRun> runs;
    // The map is ordered by name, and a run is created only for the first sprite that asks for it,
    // so the same sprites in the same order give the same pages.
    for (const ArtSprite& sprite : sprites) {
        const std::string_view sharedPage = std::ranges::count(BattleAtlases, sprite.atlas) > 0 ? BattlePage : "menus";
        const std::string name = sprite.apart ? sprite.atlas : std::string(sharedPage);
        const int width = sprite.apart ? ApartPageWidth : SharedPageWidth;
        // 600 x 250 is 150,000 and may still share; 600 x 251 may not. The second condition
        // catches low but wide pictures: on a page for one atlas, 576 px wide, 574 is the widest
        // that fits with its rim.
        if (sprite.width * sprite.height > LargestSharedArea || sprite.width + 2 * Rim > width) {
            const std::string own = sprite.atlas + "_" + sprite.name;
            runs.try_emplace(own, own, sprite.width + 2 * Rim).first->second.Add(sprite);
        } else {
            runs.try_emplace(name, name, width).first->second.Add(sprite);
        }
    }
    std::vector<Page> pages;
    for (const auto& [name, run] : runs)
        pages.insert(pages.end(), run.pages.begin(), run.pages.end());
    return pages;
}

// Pages of single large pictures are named after their atlas and not counted here. A battle that
// spills onto a second page is caught as well, since its first page is then far above the limit.
void CheckHeight(const Page& page, const std::filesystem::path& artFolder) {
    if (!page.name.starts_with(BattlePage) || page.height <= TallestBattlePage)
        return;
    const ArtSprite& largest = *std::ranges::max(page.items, {}, [](const Page::Item& item) {
                                    return item.sprite->width * item.sprite->height;
                                }).sprite;
    throw engine::DataError(Format(
        "{0}: the battle's page would be {1} px high, and {2} is the most; its largest drawing is {3}[{4}], {5} x {6}",
        artFolder.string(), page.height, TallestBattlePage, largest.atlas, largest.name, largest.width,
        largest.height));
}

// The sides go first and the rows after them, because the rows are cut from the page with the new
// side pixels in them, which fills the corners. The 1 and 2 in here mean `Rim` and twice `Rim`, so
// they have to change with it.
void PasteWithRim(Bitmap& page, const Bitmap& picture, int x, int y) {
    page.Paste(picture, x, y);
    page.Paste(page.Cropped(x, y, 1, picture.height), x - 1, y);
    page.Paste(page.Cropped(x + picture.width - 1, y, 1, picture.height), x + picture.width, y);
    page.Paste(page.Cropped(x - 1, y, picture.width + 2, 1), x - 1, y - 1);
    page.Paste(page.Cropped(x - 1, y + picture.height - 1, picture.width + 2, 1), x - 1, y + picture.height);
}

std::string Draw(const Page& page) {
    Bitmap pixels(page.width, page.height);
    for (const auto& [sprite, x, y] : page.items) {
        const Bitmap picture = sprite->svg.empty() ? sprite->pixels : RasterizeSvg(sprite->svg);
        // The box was reserved from the size read earlier, so a picture of another size would
        // cover its neighbour or leave a gap.
        if (picture.width != sprite->width || picture.height != sprite->height)
            throw engine::DataError(Format("{0}[{1}] needs a size in whole pixels", sprite->atlas, sprite->name));
        PasteWithRim(pixels, picture, x, y);
    }
    return pixels.ToRuns();
}

// The key under which the drawn page is cached: whatever changes a picture or its place has to be
// in it. The height needs no entry, as the SVG text states it and the number of pixels implies it.
std::string InputsOf(const Page& page) {
    std::string inputs(DrawingVersion);
    for (const auto& [sprite, x, y] : page.items) {
        inputs += Format("|{0},{1},{2}|", x, y, sprite->width) + sprite->svg;
        const auto bytes = std::as_bytes(std::span(sprite->pixels.pixels));
        inputs.append(reinterpret_cast<const char*>(bytes.data()), bytes.size());
    }
    return inputs;
}

} // namespace

void WriteAtlases(Build& build) {
    // Pictures given as pixels get their size here, before the sort and the packing read it;
    // drawings already have theirs.
    for (ArtSprite& sprite : build.sprites) {
        if (sprite.svg.empty()) {
            sprite.width = sprite.pixels.width;
            sprite.height = sprite.pixels.height;
        }
    }
    // Least room is wasted when the tallest go first.
    std::ranges::stable_sort(build.sprites, std::greater(), &ArtSprite::height);

    std::map<std::string, std::vector<engine::AtlasEntry>> atlases;
    for (const Page& page : Pack(build.sprites)) {
        build.Attempt([&] { CheckHeight(page, build.SourceFolder() / "art"); });
        const std::string file = "pages/" + page.name + ".runs";
        build.Attempt([&] { build.Write(file, build.Cached(file, InputsOf(page), [&] { return Draw(page); })); });
        // The box leaves out the rim, which only serves filtering. An atlas may be spread over
        // several pages, so each entry names its own page and that page's size.
        for (const auto& [sprite, x, y] : page.items) {
            const engine::Vec4 border = sprite->border;
            atlases[sprite->atlas].push_back({.name = sprite->name,
                                              .page = file,
                                              .pageSize = {page.width, page.height},
                                              .box = {x, y, sprite->width, sprite->height},
                                              .pivot = {sprite->pivot.x, sprite->pivot.y},
                                              .border = {border.x, border.y, border.z, border.w}});
        }
    }
    for (const auto& [name, entries] : atlases) {
        const std::string file = "atlases/" + name + ".json";
        build.Write(file, engine::ToJson(entries));
        build.AddAsset(std::string(engine::SpriteAtlas::KeyPrefix) + name, engine::SpriteAtlas::Kind, file);
    }
}

} // namespace content
