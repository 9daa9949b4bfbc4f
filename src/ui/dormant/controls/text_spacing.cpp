/*
 * Shifts the quads of a label's characters by a growing offset, reading the text in step to find
 * line breaks.
 */
#include "ui/dormant/controls/text_spacing.h"

#include "engine/core/text.h"

namespace DiroDA {

void TextSpacing::ModifyMesh(std::vector<engine::Quad>& characters) {
    const std::string& text = Owner().GetComponent<engine::Label>()->text;
    size_t position = 0;
    float shift = 0;
    for (size_t i = 0; i < characters.size() && position < text.size(); ++i) {
        for (auto& vertex : characters[i])
            vertex.position.x += shift;
        // With spacing 2, the quads of "ab\nc" move by 0, 2, 4 and 0.
        shift = engine::NextCharacter(text, position) == '\n' ? 0 : shift + spacing;
    }
}

} // namespace DiroDA
