#pragma once

namespace DiroDA {

// Makes this library's components known to templates.
void RegisterSystemComponents();

} // namespace DiroDA
