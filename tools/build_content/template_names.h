// Checks the names in templates that the game looks up only when it uses them, and then passes over in silence or with
// an error in the middle of a battle: sorting layers, and the sounds and effects that graphs ask for.
#pragma once

#include "build_content/build.h"

namespace content {

void CheckNamesInTemplates(Build& build);

} // namespace content
