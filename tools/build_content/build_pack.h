// Turns the sources under content/ into the pack that the game reads.
#pragma once

#include <filesystem>
#include <string>
#include <vector>

namespace content {

// Returns what was refused, each with its file, line and value; the pack is complete when that is nothing.
std::vector<std::string> BuildPack(const std::filesystem::path& sourceFolder, const std::filesystem::path& packFolder);

} // namespace content
