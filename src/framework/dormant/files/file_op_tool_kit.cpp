/*
 * Lists files and narrows the list by extension, bare name and parent folder, one KeepMatching
 * pass for each. A file must pass all three, but within one pass a single matching key is enough.
 * The three narrower listing functions only choose which filter their keys go to.
 */
#include "framework/dormant/files/file_op_tool_kit.h"

#include "engine/core/files.h"
#include "engine/core/text.h"

namespace DiroDA::FileOpToolKit {
namespace {

namespace fs = std::filesystem;

void KeepMatching(std::vector<std::string>& files, Keys keys, std::string (*piece)(const fs::path& file)) {
    // An empty key would be found in every text and let every file through. The rest match as
    // case-sensitive substrings, so .js also keeps .json.
    std::erase_if(keys, engine::IsBlank);
    if (keys.empty())
        return;
    std::erase_if(files, [&](const fs::path& file) {
        const std::string text = piece(file);
        return std::ranges::none_of(keys,
                                    [&](const auto& key) { return text.find(WithForwardSlashes(key)) != text.npos; });
    });
}

} // namespace

// Splits at the last dot: a.tar.gz gives .gz and .gitignore is all extension. Without a dot the
// result is empty, as min keeps substr from throwing.
std::string ExtensionOf(const fs::path& file) {
    const std::string name = file.filename();
    return name.substr(std::min(name.rfind('.'), name.size()));
}

std::string NameWithoutExtension(const fs::path& file) {
    const std::string name = file.filename();
    return name.substr(0, name.rfind('.'));
}

std::string WithForwardSlashes(std::string path) {
    std::ranges::replace(path, '\\', '/');
    return path;
}

bool IsInside(const fs::path& path, const fs::path& folder) {
    // Comparing path elements keeps /a/bc out of /a/b, since it gives ../bc. The folder itself
    // gives a single dot and counts as inside.
    const fs::path relative = fs::relative(fs::absolute(path), fs::absolute(folder));
    return !relative.empty() && *relative.begin() != "..";
}

std::vector<std::string> GetFilesInTgtPath(const std::string& path, Keys extKeys, Keys fileNameKeys,
                                           Keys filePathKeys) {
    std::vector<std::string> files;
    if (std::error_code unreadable; !fs::is_directory(path, unreadable))
        return files;
    for (const fs::path& file : engine::ListFiles(path))
        files.push_back(WithForwardSlashes(file.string()));
    KeepMatching(files, std::move(extKeys), ExtensionOf);
    KeepMatching(files, std::move(fileNameKeys), NameWithoutExtension);
    KeepMatching(files, std::move(filePathKeys), [](const fs::path& file) { return file.parent_path().string(); });
    std::ranges::sort(files);
    return files;
}

std::vector<std::string> GetFilesInTgtPathWithExt(const std::string& path, Keys keys) {
    return GetFilesInTgtPath(path, std::move(keys));
}

std::vector<std::string> GetFilesInTgtPathWithFileNameKey(const std::string& path, Keys keys) {
    return GetFilesInTgtPath(path, {}, std::move(keys));
}

std::vector<std::string> GetFilesInTgtPathWithFilePathKey(const std::string& path, Keys keys) {
    return GetFilesInTgtPath(path, {}, {}, std::move(keys));
}

void MakeFileEnableWrite(const std::string& path) {
    if (fs::is_regular_file(path))
        fs::permissions(path, fs::perms::owner_write, fs::perm_options::add);
}

} // namespace DiroDA::FileOpToolKit
