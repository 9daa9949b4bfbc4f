// What templates may name of the framework: its components, and the game's layers.
#pragma once

namespace DiroDA {

void RegisterFrameworkComponents();

} // namespace DiroDA
