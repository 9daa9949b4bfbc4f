// The UI framework's share of the components that templates may name.
#pragma once

namespace DiroDA {

void RegisterUiComponents();

} // namespace DiroDA
