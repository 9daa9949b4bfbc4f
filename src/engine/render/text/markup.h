#pragma once

#include "engine/render/text/text_block.h"

namespace engine {

// The characters of a text with the size, weight and colour that its tags give them, not yet placed. Anything that is
// not a well-formed tag is ordinary text, and a closing tag without an opening one is dropped.
std::vector<TextBlock::Character> ParseMarkup(std::string_view text, const TextStyle& style);

} // namespace engine
