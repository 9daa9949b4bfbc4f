/*
 * Moves whole files in binary mode, so bytes pass through unchanged. Fail turns a stream failure
 * into the filesystem_error that the std::filesystem calls already throw.
 */
#include "engine/core/files.h"

#include <algorithm>
#include <fstream>

namespace engine {

namespace fs = std::filesystem;

namespace {

[[noreturn]] void Fail(const char* what, const fs::path& path) {
    throw fs::filesystem_error(what, path, std::error_code(errno, std::generic_category()));
}

} // namespace

std::string ReadFile(const fs::path& path) {
    std::string bytes(fs::file_size(path), '\0');
    // A file that became shorter after file_size gives a short read, which also counts as a
    // failure.
    if (!std::ifstream(path, std::ios::binary).read(bytes.data(), std::ssize(bytes)))
        Fail("cannot read", path);
    return bytes;
}

void WriteFile(const fs::path& path, std::string_view bytes) {
    if (path.has_parent_path())
        fs::create_directories(path.parent_path());
    // Without the flush, a full disk would first show in the destructor, which reports nothing.
    if (!std::ofstream(path, std::ios::binary).write(bytes.data(), std::ssize(bytes)).flush())
        Fail("cannot write", path);
}

std::vector<fs::path> ListFiles(const fs::path& folder, std::string_view extension) {
    std::vector<fs::path> files;
    if (!fs::is_directory(folder))
        return files;
    for (const auto& entry : fs::recursive_directory_iterator(folder))
        if (entry.is_regular_file() && (extension.empty() || entry.path().extension() == extension))
            files.push_back(entry.path());
    // Directory iteration has no fixed order.
    std::ranges::sort(files, {}, &fs::path::native);
    return files;
}

} // namespace engine
