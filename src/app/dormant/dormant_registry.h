// The components and graph actions that no content names. Only tests call this, so the game does not link them and the
// content builder refuses them. To use one, move its files out of dormant/ and its name to the registry of its layer.
#pragma once

namespace DiroDA {

void RegisterDormantComponents();

} // namespace DiroDA
