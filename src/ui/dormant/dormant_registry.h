// Lets templates name the components of this folder. Only tests call it.
#pragma once

namespace DiroDA {

void RegisterDormantUiComponents();

} // namespace DiroDA
