#pragma once

#include "engine/render/painter.h"

namespace engine {

ENGINE_ENUM(Alignment, uint8_t, UpperLeft, UpperCenter, UpperRight, MiddleLeft, MiddleCenter, MiddleRight, LowerLeft,
            LowerCenter, LowerRight);

// From (0, 0) for the lower left to (1, 1) for the upper right.
Vec2 AlignmentPoint(Alignment alignment);

constexpr Color InkColor = Color::FromBytes(0x2a, 0x1b, 0x3d);

struct TextStyle {
    float size = 28;
    // Text that does not fit its box shrinks down to this size; 0 never shrinks.
    float minSize = 0;
    // The outline's width as a share of the size; 0 for none.
    float outline = 0.125f;
    Color outlineColor = InkColor;
    Alignment align = Alignment::MiddleCenter;
    bool wrap = false;
    float lineSpacing = 1;
    // Whether <color=#RRGGBB>, <size=N>, <size=N%>, <b> and <br> are obeyed.
    bool tags = true;

    void Describe(FieldList& fields);
    bool operator==(const TextStyle&) const = default;
};

// A text broken into lines, in pixels. It keeps its layout and its geometry until `Set` is given something new, so
// drawing unchanged text costs no text work; colour is applied when drawing.
class TextBlock {
public:
    // May move the quads of the characters; there is one for every character, blanks and line breaks included.
    using MeshEdit = std::function<void(std::vector<Quad>&)>;

    struct Character {
        char32_t code = 0;
        float size = 0;
        bool bold = false;
        std::optional<Color> color;
        // On the baseline, from the top left of the box.
        Vec2 pen{0};
    };

    // With an empty box the text is aligned around a point.
    void Set(std::string_view text, const TextStyle& style, Vec2 box = {0, 0});
    // Of the text itself, after any shrinking.
    Vec2 Size() const { return size_; }
    // Where the next character would go, from the top left of the box.
    Vec2 EndPen() const { return endPen_; }
    const std::vector<Character>& Characters() const { return characters_; }

    // `topLeft` is where the box lies. The alpha of `color` fades the outline and tagged colours too.
    void Draw(const Painter& painter, Vec2 topLeft = {0, 0}, Color color = {}, const MeshEdit& edit = {});

    // How many texts have been laid out so far, to show that a still screen lays out none.
    static std::int64_t LayoutCount();

private:
    void Arrange(float scale);
    void BuildMesh(Color color, const MeshEdit& edit);

    std::string text_;
    TextStyle style_;
    Vec2 box_{-1};
    std::vector<Character> characters_;
    Vec2 size_{0};
    Vec2 endPen_{0};
    // All outlines, then all faces. It is valid for `meshPage_` and `meshColor_`.
    std::vector<Quad> mesh_;
    std::uint64_t meshPage_ = 0;
    Color meshColor_;
};

} // namespace engine
