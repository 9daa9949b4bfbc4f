// Finds screens and their nodes by the names that scripts use. A NODE is a screen's token followed by node names, each
// looked for depth-first among the active nodes below the one before; "Name[2]" takes the third match.
#pragma once

#include "engine/scene/scene_object.h"

namespace playtest {

// The tokens of the screens that are showing, bottom to top.
std::vector<std::string> OpenViews();

// Empty when there is no such node. A first word that is no screen's token may name any active object.
engine::Ref<engine::SceneObject> FindNode(std::string_view path, bool includeInactive = false);
// Fails instead.
engine::SceneObject& RequireNode(std::string_view path);

// The middle of the node's rectangle, as a screen point.
engine::Vec2 CenterOf(const engine::SceneObject& node);

// Why a tap on the node's centre would not reach it; empty when it would.
std::string TapObstacle(engine::SceneObject& node);

// A block of the longest link in battle. Empty while the board takes no tap.
engine::Ref<engine::SceneObject> BestBlock();

// Between screen points and the picture's own pixels, which count from the top; it works both ways.
engine::Vec2 FlipVertically(engine::Vec2 point);

} // namespace playtest
