/*
 * Lays out a label's text for measuring and for drawing, runs the drawn characters through the
 * node's enabled text effects and adds a blinking caret. Measuring has a text block of its own, so
 * it leaves the drawn layout alone.
 */
#include "engine/ui/label.h"

#include "engine/core/time.h"

namespace engine {
namespace {
constexpr float CaretWidth = 3;
constexpr float CaretPeriod = 1;
} // namespace

Vec2 Label::PreferredSize() {
    TextStyle unshrunk = style;
    // The wish is for the room at full size, not for that of text already shrunk to fit.
    unshrunk.minSize = 0;
    measured_.Set(text, unshrunk, {style.wrap ? RectOf(*this).Size().x : 0, 0});
    return measured_.Size();
}

const TextBlock& Label::Block() {
    block_.Set(text, style, RectOf(*this).Size());
    return block_;
}

void Label::Describe(FieldList& fields) {
    Graphic::Describe(fields);
    fields("text", text);
    style.Describe(fields);
}

TextBlock::MeshEdit Label::Effects() const {
    std::vector<Ref<TextEffect>> effects = Owner().GetComponents<TextEffect>();
    std::erase_if(effects, [](Ref<TextEffect> effect) { return !effect->IsEnabled(); });
    if (effects.empty())
        return {};
    // The edit holds its own copy of the list, so it can outlive this call.
    return [effects](std::vector<Quad>& characters) {
        for (const Ref<TextEffect>& effect : effects)
            effect->ModifyMesh(characters);
    };
}

void Label::Draw(const Painter& painter) {
    const Rect rect = RectOf(*this).GetRect();
    const Vec2 topLeft(rect.min.x, rect.max.y);
    block_.Set(text, style, rect.Size());
    block_.Draw(painter, topLeft, color, Effects());
    // Shown for the first half of each period: visible at 7.3 seconds, hidden at 7.6.
    if (showCaret && std::fmod(Time::RealSinceStartup(), CaretPeriod) < CaretPeriod / 2) {
        const Vec2 foot = topLeft + block_.EndPen() + Vec2(CaretWidth, -style.size / 8);
        painter.DrawRect({foot, foot + Vec2(CaretWidth, style.size)}, color);
    }
}

} // namespace engine
