// The steps for content/skeletons/. A skeleton that names a drawing gets its bones' places, pictures and order from
// it, so that the pack holds only plain skeletons and sprites.
#pragma once

#include "build_content/build.h"

namespace content {

// Before the atlases are written, since it adds sprites.
void WriteSkeletons(Build& build);
// Reads each one the way the game will. The pack must be open.
void CheckSkeletons(Build& build);

} // namespace content
