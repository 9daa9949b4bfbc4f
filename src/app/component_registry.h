// Everything that content may name: layers, components and graph actions. The game, playtest and the content builder
// all call this first, so that they agree on it.
#pragma once

namespace DiroDA {

void RegisterComponents();

} // namespace DiroDA
