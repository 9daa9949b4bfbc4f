// How a content pack shows damage: its index holds a checksum of every file, and one of itself.
#pragma once

#include <cstdint>
#include <filesystem>
#include <string>
#include <string_view>

namespace engine::PackIndex {

// CRC-32, which finds accidents and is no defence against intent.
std::uint32_t Checksum(std::string_view bytes);
// The same without holding the file in memory. Throws DataError when it cannot be read.
std::uint32_t ChecksumOfFile(const std::filesystem::path& file);

// From the index's JSON to the text of its file, and back. Unseal throws DataError when any byte has changed.
std::string Seal(std::string_view json);
std::string Unseal(std::string_view text);

} // namespace engine::PackIndex
