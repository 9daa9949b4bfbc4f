// What the game's code fixes and the content must agree with, as names for formulas. docs/content.md lists them.
#pragma once

#include "build_content/source/scope.h"

namespace content {

void SetCodeFacts(Scope& scope);

} // namespace content
