// Lists the files under a folder and its sub-folders, optionally only those that contain given keys. A bad path gives
// an empty list, and every list is sorted, so names with a time stamp come oldest first.
#pragma once

#include <filesystem>
#include <string>
#include <vector>

namespace DiroDA {

namespace FileOpConst {

inline constexpr const char* EngineMetaFileExt = "meta";
inline constexpr const char* EngineMetaFileExtWithDot = ".meta";
inline constexpr const char* SVNPathName = ".svn";
inline constexpr const char* AssetPathPrefixInEditor = "Assets";
inline constexpr const char* AssetPathFullPrefixInEditor = "Assets/";
inline constexpr const char* TemplateFileNameExt = ".json";
inline constexpr const char* SceneFileNameExt = ".json";
inline constexpr const char* DataAssetFileNameExt = ".bin";
inline constexpr const char* SpriteAtlasFileNameExt = ".json";
inline constexpr const char* TextureFileNameExt = ".png";
inline constexpr const char* ProjectExtPath = "/Program/Client/Assets";
inline constexpr const char* InGamePackageResourcePath = "/InnerPackage/Resources/";
inline constexpr const char* AllSourceResourceFilePath = "/AssetWorkspace/Asset#Source/";
inline constexpr const char* LogExportBasePath = "/RuntimeLog/";
inline constexpr const char* LogExportFileExt = ".log";

} // namespace FileOpConst

namespace FileOpToolKit {

// A file passes a list of keys by containing any one of them. Blank keys are dropped, and an empty list passes all.
using Keys = std::vector<std::string>;

std::vector<std::string> GetFilesInTgtPath(const std::string& path, Keys extKeys = {}, Keys fileNameKeys = {},
                                           Keys filePathKeys = {});
std::vector<std::string> GetFilesInTgtPathWithExt(const std::string& path, Keys keys);
std::vector<std::string> GetFilesInTgtPathWithFileNameKey(const std::string& path, Keys keys);
std::vector<std::string> GetFilesInTgtPathWithFilePathKey(const std::string& path, Keys keys);

void MakeFileEnableWrite(const std::string& path);
constexpr std::filesystem::perms RemoveAttribute(std::filesystem::perms attributes, std::filesystem::perms toRemove) {
    return attributes & ~toRemove;
}

// The extension begins at the last dot, so ".png" is all extension, which std::filesystem takes for a name.
std::string ExtensionOf(const std::filesystem::path& file);
std::string NameWithoutExtension(const std::filesystem::path& file);
std::string WithForwardSlashes(std::string path);
// True for the folder itself too. Neither needs to exist.
bool IsInside(const std::filesystem::path& path, const std::filesystem::path& folder);

} // namespace FileOpToolKit

} // namespace DiroDA
