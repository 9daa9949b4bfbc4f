// The steps for object templates: screens, scenes, avatars, effects and skill graphs. A source file maps template
// names to root nodes, and its folder decides their addresses.
#pragma once

#include "build_content/build.h"

namespace content {

// Reads the pieces and the templates' sources. First of all steps, since any source may use the pieces.
void ReadTemplateSources(Build& build);
void WriteTemplates(Build& build);
// Reads each template the way the game will, which refuses unknown components and fields and broken references.
// The pack must be open.
void CheckTemplates(Build& build);

} // namespace content
