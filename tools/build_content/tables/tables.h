// The builder's steps for content/tables and content/texts.
#pragma once

#include "build_content/build.h"

namespace content {

// Packs every table, the texts and the const-value file, and leaves the rows in `build.tables` for later checks.
void WriteTables(Build& build);
// Needs the open pack.
void CheckTables(Build& build);

} // namespace content
