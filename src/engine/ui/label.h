#pragma once

#include "engine/render/text/text_block.h"
#include "engine/ui/graphic.h"

namespace engine {

// Text in a rectangle, shown as it stands. Write `text` and `color` freely: it is laid out again only when it is
// drawn or measured after a change.
class Label : public Graphic {
public:
    Label() { style.tags = false; }

    std::string text;
    TextStyle style;
    // Set by the input field that is being typed in.
    bool showCaret = false;

    // The room that the text wants: on one line, or at the rectangle's width if it wraps.
    Vec2 PreferredSize();
    // As it is shown, after any shrinking.
    const TextBlock& Block();

    void Describe(FieldList& fields) override;
    void Draw(const Painter& painter) override;

private:
    TextBlock::MeshEdit Effects() const;

    TextBlock block_;
    TextBlock measured_;
};

// A label that obeys colour, size and bold tags.
class RichLabel : public Label {
public:
    RichLabel() { style.tags = true; }
};

// Reshapes the text of the label on its node each time it is drawn.
class TextEffect : public Component {
public:
    // There is one quad for every character, blanks and line breaks included.
    virtual void ModifyMesh(std::vector<Quad>& characters) = 0;
};

} // namespace engine
