/*
 * Copies, moves, empties and lists folder trees, turns asset paths into absolute ones and back,
 * and writes files. A move runs through the copy, and the copy through the variant with a suffix
 * list, so the guard against copying a folder into itself covers them all. The folder copies use
 * the throwing calls of std::filesystem, so a failure reaches the caller as an exception, while
 * the functions that return a bool or an optional report it by their result. The path functions
 * only rework text and do not ask whether the path exists.
 */
#include "framework/dormant/files/file_utility.h"

#include "engine/core/files.h"
#include "framework/dormant/files/asset_file_op_tool_kit.h"
#include "framework/dormant/text/string_utility.h"

#include <fnmatch.h>
#include <fstream>

namespace Hollowmere::Nivo::FileUtility {
namespace {

namespace fs = std::filesystem;
namespace FileOpConst = DiroDA::FileOpConst;
using DiroDA::AssetFileOpToolKit::ObtainAssetDatabaseFullPath;
using engine::Log;

constexpr std::string_view AssetFolderName = FileOpConst::AssetPathPrefixInEditor;

std::string WithSingleSlashes(std::string path) {
    return engine::ReplaceAll(DiroDA::FileOpToolKit::WithForwardSlashes(std::move(path)), "//", "/");
}

// Copying a folder into itself would never end, and moving it there would delete what has arrived.
bool MayCopy(const std::string& srcDir, const std::string& dstDir) {
    using DiroDA::FileOpToolKit::IsInside;
    // A missing source ends the copy or move without an error line.
    if (!fs::is_directory(srcDir))
        return false;
    // From a/b to a, the folder a/b/b would land on a/b.
    const bool ontoItself = IsInside(srcDir, dstDir) && fs::exists(srcDir / fs::relative(srcDir, dstDir));
    // IsInside is also true for the folder itself, so equal source and target are refused here.
    const bool intoItself = ontoItself || IsInside(dstDir, srcDir);
    if (intoItself)
        Log::Error("Cannot copy the folder({0}) into itself({1})", srcDir, dstDir);
    return !intoItself;
}

} // namespace

// Each file that cannot be deleted gets its own error line, and the loop goes on with the rest.
void DirectoryDelChildren(const std::string& dirPath) {
    if (!fs::is_directory(dirPath))
        return;
    // The path is made absolute because SetFileWritable would take a relative one that begins with
    // "Assets/" for an asset path and might change another folder.
    SetFileWritable(fs::absolute(dirPath), true);
    for (const fs::path& file : engine::ListFiles(dirPath))
        if (std::error_code error; !fs::remove(file, error))
            Log::Error("Delete file({0}) failed, for the reason of {1}", file.string(), error.message());
}

void DirectoryCopy(const std::string& srcDir, const std::string& dstDir, bool isOverride) {
    DirectoryCopyWithSuffix(srcDir, dstDir, {}, isOverride);
}

// The list is applied to the files directly in the source. A sub-folder is copied whole, so with
// {".png"} a file sub/a.txt still arrives.
void DirectoryCopyWithSuffix(const std::string& srcDir, const std::string& dstDir,
                             const std::vector<std::string>& suffix, bool isOverride) {
    if (!MayCopy(srcDir, dstDir))
        return;
    fs::create_directories(dstDir);
    // One of the two options must be given, since fs::copy throws when the target file exists and
    // neither is set.
    const auto existing = isOverride ? fs::copy_options::overwrite_existing : fs::copy_options::skip_existing;
    for (const fs::path& source : fs::directory_iterator(srcDir)) {
        const std::string extension = DiroDA::FileOpToolKit::ExtensionOf(source);
        if (fs::is_directory(source) || suffix.empty() || extension.empty() ||
            StringUtility::StringListContains(suffix, extension, true)) {
            // A sub-folder that the target already has is merged with the copied one, and its
            // extra files stay.
            fs::copy(source, dstDir / source.filename(), existing | fs::copy_options::recursive);
        }
    }
}

// The guard is asked here as well, because DirectoryCopy does not tell that it refused, and the
// deletion would then lose the files. If the copy throws, the deletion is not reached and the
// source keeps its files.
void DirectoryMove(const std::string& srcDir, const std::string& dstDir) {
    if (MayCopy(srcDir, dstDir)) {
        DirectoryCopy(srcDir, dstDir, true);
        DirectoryDelChildren(srcDir);
    }
}

void ExeSetWritable(const std::string& path) {
    fs::permissions(path, fs::perms::owner_write, fs::perm_options::add);
}

// Stops at the first entry that fails and returns false; entries handled before it stay writable.
bool SetFileWritable(const std::string& filePath, bool recursive) {
    const bool isAsset = filePath.starts_with(FileOpConst::AssetPathFullPrefixInEditor);
    const std::string path = isAsset ? AssetPathToAbsPath(filePath) : filePath;
    try {
        ExeSetWritable(path);
        if (recursive && fs::is_directory(path))
            for (const auto& entry : fs::recursive_directory_iterator(path))
                ExeSetWritable(entry.path());
        return true;
    } catch (const fs::filesystem_error& failure) {
        Log::Error("Fail to set file({0}) be writable, for the reason of {1}", path, failure.what());
        return false;
    }
}

bool GetAllFilesInDir(const std::string& dirPath, const std::string& searchPattern, std::vector<std::string>& outList) {
    // To fnmatch "*.*" demands a dot, so a name such as README would be missed.
    const std::string pattern = searchPattern == "*.*" ? "*" : searchPattern;
    for (const fs::path& file : engine::ListFiles(dirPath)) {
        if (fnmatch(pattern.c_str(), file.filename().c_str(), 0) == 0 &&
            !file.string().ends_with(FileOpConst::EngineMetaFileExtWithDot)) {
            outList.push_back(file);
        }
    }
    // Tells a missing folder from one in which nothing matched; both leave the list as it was.
    return fs::is_directory(dirPath);
}

// Joins plain text, so a part that begins with a slash does not replace the root as it would with
// fs::path: "a" and "/b" give "a//b".
std::string PathCombine(std::string rootDir, const std::vector<std::string>& paths) {
    for (const std::string& path : paths)
        rootDir += fs::path::preferred_separator + path;
    return rootDir;
}

std::string FormatPath(std::string_view path) {
    return WithSingleSlashes(engine::ReplaceAll(path, "//", "/"));
}

std::string GetFileName(std::string_view filePath, bool withExtension) {
    // Without a separator find_last_of gives npos, and npos + 1 is 0, so the whole text is the
    // name. A path that ends in a slash has an empty name.
    const std::string_view name = filePath.substr(filePath.find_last_of("/\\") + 1);
    return withExtension ? std::string(name) : DiroDA::FileOpToolKit::NameWithoutExtension(name);
}

std::string GetPlatformFilePrefix() {
    return std::string(Platform_File_Prefix_Default);
}

std::string TrimPlatformFilePrefix(const std::string& path) {
    const std::string prefix = GetPlatformFilePrefix();
    return engine::ToLower(path).starts_with(prefix) ? path.substr(prefix.size()) : path;
}

std::string GetProjRootPath() {
    return fs::path(ObtainAssetDatabaseFullPath()).parent_path();
}

bool AssetExists(const std::string& assetPath) {
    return fs::is_regular_file(AssetPathToAbsPath(assetPath));
}

// The path must begin with the asset folder's name, with or without a slash before it, as the
// characters are cut by count and not compared. "/Assets/UI/a.png" loses 1 + 6 characters, and
// "/UI/a.png" is appended to the asset folder. The minimum keeps a shorter path from being cut
// past its end.
std::string AssetPathToAbsPath(std::string_view assetPath) {
    const bool rooted = assetPath.starts_with('/') || assetPath.starts_with('\\');
    assetPath.remove_prefix(std::min(AssetFolderName.size() + rooted, assetPath.size()));
    return WithSingleSlashes(ObtainAssetDatabaseFullPath().append(assetPath));
}

std::string AbsPathToAssetPath(const std::string& absPath) {
    if (absPath.starts_with(FileOpConst::AssetPathFullPrefixInEditor))
        return absPath;
    const std::string path = FormatPath(absPath);
    const std::string root = FormatPath(ObtainAssetDatabaseFullPath());
    // The root ends with the asset folder's own name, which has to stay in the result. With the
    // root "/p/Assets" the cut is at 9 - 6 = 3, so "/p/Assets/a.png" gives "Assets/a.png".
    return path.find(root) != path.npos ? path.substr(root.size() - AssetFolderName.size()) : "";
}

std::string FormatAssetPath(const std::string& path) {
    const std::string root = ObtainAssetDatabaseFullPath();
    // Below the root the rest begins with a slash, and the doubled one in "Assets//a.png" is then
    // joined. Elsewhere the text from the first "Assets" on is taken; without one the minimum
    // turns npos into the length, which gives an empty text.
    return WithSingleSlashes(path.find(root) != path.npos
                                 ? FileOpConst::AssetPathFullPrefixInEditor + path.substr(root.size())
                                 : path.substr(std::min(path.find(AssetFolderName), path.size())));
}

std::optional<Bytes> LoadFileWithIO(const std::string& filePath) {
    try {
        return DiroDA::ByteArrayConvertKit::stringToByteArray(engine::ReadFile(filePath));
    } catch (const std::exception& failure) {
        Log::Error("ReadAllBytes:{0} failed for the reason:{1}", filePath, failure.what());
        return std::nullopt;
    }
}

bool WriteText(const std::string& filePath, std::string_view data) {
    std::ofstream file(filePath, std::ios::binary | std::ios::trunc);
    file << data;
    // Closed before the test, because buffered data may reach the disk only now and a full disk
    // would otherwise go unnoticed. A file that could not be opened has failed already and gives
    // false too.
    file.close();
    return !file.fail();
}

bool WriteText(const std::string& filePath, ByteView data) {
    return WriteText(filePath, DiroDA::ByteArrayConvertKit::byteArrayToString(data));
}

} // namespace Hollowmere::Nivo::FileUtility
