#pragma once

namespace DiroDA {

// Makes the effects' and the skills' components, and the actions of skill graphs, known to templates.
void RegisterSkillComponents();

} // namespace DiroDA
