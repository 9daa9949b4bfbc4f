// The step that turns content/sound into recordings and banks. A recording is made again only when its description or
// one of its instruments has changed.
#pragma once

#include "build_content/build.h"

namespace content {

void BuildSounds(Build& build);

} // namespace content
