#pragma once

#include "engine/render/draw_list.h"

namespace engine {

// Replaces the list's content with the scene as it stands: the world through the main camera, then the canvases.
// Call it between frames, and only when there is somewhere to show the result.
void DrawScene(DrawList& list);

// The scene as the window would show it at 720 x 1280, made without a display. `SavePng` writes it out.
Bitmap CaptureScene();

} // namespace engine
