// The engine's share of the components that templates may name.
#pragma once

namespace engine {

void RegisterEngineComponents();

} // namespace engine
