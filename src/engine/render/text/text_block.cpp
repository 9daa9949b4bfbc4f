/*
 * Lays text out in a box and keeps both the placed characters and the quads drawn from them. Set
 * runs Arrange, which parses, breaks and places the text, again at smaller scales until it fits or
 * reaches the smallest size. Draw rebuilds the quads only when the glyph page, the colour or an
 * edit calls for it. Positions start at the box's upper left with y up, so lines run down into
 * negative y.
 */
#include "engine/render/text/text_block.h"

#include "engine/render/text/font.h"
#include "engine/render/text/markup.h"

#include <algorithm>

namespace engine {
namespace {

using Character = TextBlock::Character;

// How much bold swells a character, as a share of its size.
constexpr float BoldGrow = 0.025f;
// Rounding must not make text wrap or shrink in a box that was sized to fit it.
constexpr float FitTolerance = 0.01f;
constexpr float ShrinkStep = 0.96f;

struct Line {
    // Half open; a line break belongs to the line that it ends.
    std::size_t begin, end;
    // The width stops at the last visible character, and the size is that of the largest
    // character.
    float width, size;
};

std::int64_t& Layouts() {
    static std::int64_t count = 0;
    return count;
}

float AdvanceOf(const Character& character) {
    return (Font::Shared().Advance(character.code) + (character.bold ? BoldGrow : 0)) * character.size;
}

// Chinese has no spaces, and breaks between any two characters but before punctuation.
bool MayBreakBetween(char32_t before, char32_t after) {
    constexpr char32_t FirstIdeograph = 0x2e80;
    constexpr std::u32string_view Closing = U" ,.!?:;)，。、！？：；）」";
    return (before == U' ' && after != U' ') ||
           (std::max(before, after) >= FirstIdeograph && Closing.find(after) == Closing.npos);
}

// The result must lie past `begin`, or BreakLines would not advance, so even a character wider
// than the room is taken.
std::size_t EndOfLine(const std::vector<Character>& text, std::size_t begin, float room) {
    std::size_t lastBreak = begin;
    float width = 0;
    for (std::size_t i = begin; i < text.size(); ++i) {
        if (text[i].code == U'\n')
            return i + 1;
        // Noted before the width test, so that a break right in front of the overflowing character
        // counts.
        if (i > begin && MayBreakBetween(text[i - 1].code, text[i].code))
            lastBreak = i;
        width += AdvanceOf(text[i]);
        // Spaces may hang over the edge. Without a break since `begin`, the word is cut at this
        // character.
        if (width > room && i > begin && text[i].code != U' ')
            return lastBreak > begin ? lastBreak : i;
    }
    return text.size();
}

std::vector<Line> BreakLines(const std::vector<Character>& text, float room) {
    std::vector<Line> lines;
    for (std::size_t begin = 0; begin < text.size(); begin = lines.back().end) {
        Line line{begin, EndOfLine(text, begin, room), 0, 0};
        float pen = 0;
        for (std::size_t i = line.begin; i < line.end; ++i) {
            pen += AdvanceOf(text[i]);
            line.size = std::max(line.size, text[i].size);
            if (text[i].code > U' ')
                line.width = pen;
        }
        lines.push_back(line);
    }
    return lines;
}

Quad GlyphQuad(const Character& character, float grow, Color color) {
    // Shares become pixels in the call: an outline of 0.125 on a bold character of size 40 grows
    // it by 0.15 * 40 = 6.
    const float share = grow + (character.bold ? BoldGrow : 0);
    const Font::Glyph glyph = Font::Shared().Find(character.code, character.size, share * character.size);
    return MakeQuad({character.pen + Vec2(glyph.left, glyph.bottom) * character.size,
                     character.pen + Vec2(glyph.right, glyph.top) * character.size},
                    {{glyph.u0, glyph.v0}, {glyph.u1, glyph.v1}}, color);
}

} // namespace

// MiddleRight is 5, so column 2 and row 1 give (1, 0.5). The arithmetic relies on the order of the
// enumerators.
Vec2 AlignmentPoint(Alignment alignment) {
    const int index = ToUnderlying(alignment);
    const int column = index % 3;
    const int row = index / 3;
    return {column * 0.5f, 1 - row * 0.5f};
}

void TextStyle::Describe(FieldList& fields) {
    fields("size", size)("minSize", minSize)("outline", outline)("outlineColor", outlineColor);
    fields("align", align)("wrap", wrap)("lineSpacing", lineSpacing)("tags", tags);
}

std::int64_t TextBlock::LayoutCount() {
    return Layouts();
}

void TextBlock::Set(std::string_view text, const TextStyle& style, Vec2 box) {
    if (text == text_ && style == style_ && box == box_)
        return;
    text_ = text;
    style_ = style;
    box_ = box;
    // Marks the quads as stale, so that the next Draw builds them from the new layout.
    meshPage_ = 0;
    ++Layouts();

    // A line may be taller than its box: only the letters themselves have to fit.
    const auto overflows = [&](float scale) {
        // At size 28 a line is 35 high and 7 of that is leading, so it fits a box 28 high.
        const float leading = (Font::LineHeight - 1) * style.size * scale;
        return (box.x > 0 && size_.x > box.x + FitTolerance) || (box.y > 0 && size_.y - leading > box.y + FitTolerance);
    };
    // The minimum as a scale: 14 against 28 stops at 0.5. A minimum of 0, or one not below the
    // size, gives 1 and the loop never runs.
    const float smallest = style.minSize > 0 && style.minSize < style.size ? style.minSize / style.size : 1;
    float scale = 1;
    Arrange(scale);
    while (scale > smallest && overflows(scale)) {
        scale = std::max(smallest, scale * ShrinkStep);
        Arrange(scale);
    }
}

void TextBlock::Arrange(float scale) {
    // Parsed anew each time, so that the scale applies to the full sizes and not to those of the
    // last attempt.
    characters_ = ParseMarkup(text_, style_);
    for (Character& character : characters_)
        character.size *= scale;
    const std::vector<Line> lines =
        BreakLines(characters_, style_.wrap && box_.x > 0 ? box_.x + FitTolerance : INFINITY);

    size_ = {0, 0};
    for (const Line& line : lines) {
        // Line spacing lies between lines, so the last one adds only its plain height.
        const float spacing = &line == &lines.back() ? 1 : style_.lineSpacing;
        size_ = {std::max(size_.x, line.width), size_.y + line.size * Font::LineHeight * spacing};
    }
    const Vec2 anchor = AlignmentPoint(style_.align);
    // For 40 of text in a box of 100 this is 0, -30 or -60 for upper, middle and lower.
    float top = (size_.y - box_.y) * (1 - anchor.y);
    // Holds for empty text only, as if one blank line of the style's size stood there; otherwise
    // the loop overwrites it.
    endPen_ = {box_.x * anchor.x,
               (style_.size * Font::LineHeight - box_.y) * (1 - anchor.y) - style_.size * Font::Baseline};
    for (const Line& line : lines) {
        endPen_ = {(box_.x - line.width) * anchor.x, top - line.size * Font::Baseline};
        for (std::size_t i = line.begin; i < line.end; ++i) {
            characters_[i].pen = endPen_;
            endPen_.x += AdvanceOf(characters_[i]);
        }
        top -= line.size * Font::LineHeight * style_.lineSpacing;
    }
}

void TextBlock::BuildMesh(Color color, const MeshEdit& edit) {
    std::vector<Quad> faces;
    for (const Character& character : characters_)
        faces.push_back(GlyphQuad(character, 0, character.color.value_or(color)));
    // The faces are kept as they were, so that each outline corner can be moved by as much as the
    // edit moved its face.
    std::vector<Quad> edited = faces;
    if (edit)
        edit(edited);

    mesh_.clear();
    for (std::size_t i = 0; style_.outline > 0 && i < std::min(faces.size(), edited.size()); ++i) {
        Quad& outline = mesh_.emplace_back(GlyphQuad(characters_[i], style_.outline, style_.outlineColor));
        for (std::size_t corner = 0; corner < outline.size(); ++corner)
            outline[corner].position += edited[i][corner].position - faces[i][corner].position;
    }
    // Faces come after all outlines, so that no outline covers a neighbour's face.
    mesh_.insert(mesh_.end(), edited.begin(), edited.end());
    // Blanks go only now, because the edit and the outlines find quads by the index of their
    // character.
    std::erase_if(mesh_, [](const Quad& quad) { return quad[0].uv == quad[2].uv; });
}

void TextBlock::Draw(const Painter& painter, Vec2 topLeft, Color color, const MeshEdit& edit) {
    if (characters_.empty())
        return;
    Font& font = Font::Shared();
    // Compared without alpha, so a fade changes only the tint below and keeps the quads.
    if (edit || color.WithAlpha(1) != meshColor_)
        meshPage_ = 0;
    meshColor_ = color.WithAlpha(1);
    // The page may fill up and be replaced half way through; the second attempt starts on an almost empty one.
    for (int attempt = 0; attempt < 2 && meshPage_ != font.Page()->Id(); ++attempt) {
        // Read before the build: if building replaces the page, the ids differ and the loop goes
        // round again.
        meshPage_ = font.Page()->Id();
        BuildMesh(meshColor_, edit);
    }
    Painter placed = painter.Within(Affine::Move(topLeft));
    placed.tint.a *= color.a;
    placed.DrawQuads(font.Page(), mesh_);
    // Edited quads must not serve the next call, which may bring another edit or none.
    if (edit)
        meshPage_ = 0;
}

} // namespace engine
