// The framework's components that templates may name.
#pragma once

namespace DiroDA {

void RegisterFrameworkComponents();

} // namespace DiroDA
