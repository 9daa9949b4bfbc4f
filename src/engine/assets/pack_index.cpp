/*
 * Wraps the index's JSON in an outer object that carries its CRC-32, and takes it out again after
 * a check. Files are summed by the same function, block by block.
 */
#include "engine/assets/pack_index.h"

#include "engine/core/format.h"
#include "engine/core/records/value.h"

#include <zlib.h>

#include <fstream>

namespace engine::PackIndex {
namespace {

constexpr std::size_t BlockSize = 64 * 1024;

// Carries on from an earlier checksum, so a file read in blocks gives the same result as its bytes
// in one piece.
std::uint32_t Continued(std::uint32_t checksum, std::string_view bytes) {
    return static_cast<std::uint32_t>(crc32_z(checksum, reinterpret_cast<const Bytef*>(bytes.data()), bytes.size()));
}

// Always of one length.
std::string Head(std::string_view json) {
    return Format(R"({{"checksum":"{0:x8}","index":)", Checksum(json));
}

} // namespace

std::uint32_t Checksum(std::string_view bytes) {
    return Continued(0, bytes);
}

std::uint32_t ChecksumOfFile(const std::filesystem::path& file) {
    std::ifstream stream(file, std::ios::binary);
    std::string block(BlockSize, '\0');
    std::uint32_t checksum = 0;
    // The last, short block makes the read fail but still has a count, so it is summed too.
    while (stream.read(block.data(), BlockSize).gcount() > 0)
        checksum = Continued(checksum, std::string_view(block).substr(0, stream.gcount()));
    if (!stream.eof())
        throw DataError(Format("{0} cannot be read", file.string()));
    return checksum;
}

std::string Seal(std::string_view json) {
    return Head(json).append(json) + '}';
}

std::string Unseal(std::string_view text) {
    const std::size_t start = Head({}).size();
    const std::string json(text.size() > start ? text.substr(start, text.size() - start - 1) : "");
    // Sealing the extracted part again and comparing the whole text also covers the wrapper and
    // its closing brace.
    if (Seal(json) != text)
        throw DataError("the index does not match its checksum");
    return json;
}

} // namespace engine::PackIndex
