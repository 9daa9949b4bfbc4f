// Tells the content build which handle drives which widget template, and registers the widgets' own components.
#pragma once

namespace DiroDA {

void RegisterWidgets();

} // namespace DiroDA
