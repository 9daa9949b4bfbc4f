// Whole files in and out. Bytes are held in a std::string.
#pragma once

#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// Both throw std::filesystem::filesystem_error. Writing makes the folders that are missing.
std::string ReadFile(const std::filesystem::path& path);
void WriteFile(const std::filesystem::path& path, std::string_view bytes);

// The files under a folder and its sub-folders, sorted; none when it does not exist. `extension` includes the dot.
std::vector<std::filesystem::path> ListFiles(const std::filesystem::path& folder, std::string_view extension = {});

} // namespace engine
