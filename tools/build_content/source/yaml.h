// Reads YAML into values that remember their file and line. An unquoted scalar that reads as a number, true, false or
// null becomes one; everything else is text.
#pragma once

#include "engine/core/records/value.h"

#include <filesystem>

namespace content {

// Both throw engine::DataError, also for a key that stands twice in one map and for a text that a comma cuts short.
engine::Value ReadYaml(const std::filesystem::path& file);
engine::Value ParseYaml(const std::string& text, const std::string& fileName);

} // namespace content
