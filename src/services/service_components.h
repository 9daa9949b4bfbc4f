#pragma once

namespace DiroDA {

// Lets templates name the components of the feature services.
void RegisterServiceComponents();

} // namespace DiroDA
