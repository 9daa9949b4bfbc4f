// The program's settings: named texts from one JSON file, read once before the first frame and safe to read from any
// thread after that.
#pragma once

#include <filesystem>
#include <string>
#include <string_view>

namespace engine::Settings {

// Throws, with a message for the user, when the file is missing or is not a JSON object of texts.
void Load(const std::filesystem::path& file);

// Throws when there is no such setting.
const std::string& Text(std::string_view name);

} // namespace engine::Settings
