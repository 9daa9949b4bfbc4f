// File, folder and path chores for tools. An asset path begins with "Assets" and names a file in the asset folder.
// The reading functions need libcurl and the digests OpenSSL, so the game itself calls none of them.
#pragma once

#include "framework/kit/packed/byte_array_convert.h"

#include <optional>

namespace Hollowmere::Nivo::FileUtility {

using DiroDA::Bytes;
using DiroDA::ByteView;

inline constexpr std::string_view Platform_File_Prefix_Default = "file://";
inline constexpr std::string_view Platform_File_Prefix_Android = "jar:file://";
inline constexpr std::string_view Platform_File_Prefix_iPhone = "file://";

// Deletes the files at every depth; the folders stay.
void DirectoryDelChildren(const std::string& dirPath);
// Without `isOverride` a file that the target already has is kept, at every depth. Copying and moving refuse, with an
// error line, when anything would land inside the source.
void DirectoryCopy(const std::string& srcDir, const std::string& dstDir, bool isOverride);
// Of the top-level files only those without an extension or with a listed one (".png"); an empty list passes all.
void DirectoryCopyWithSuffix(const std::string& srcDir, const std::string& dstDir,
                             const std::vector<std::string>& suffix, bool isOverride);
void DirectoryMove(const std::string& srcDir, const std::string& dstDir);
bool SetFileWritable(const std::string& filePath, bool recursive);
void ExeSetWritable(const std::string& path);
// Appends the files at every depth whose names match a pattern such as "*.png"; "*.*" means every file. False
// for a missing folder.
bool GetAllFilesInDir(const std::string& dirPath, const std::string& searchPattern, std::vector<std::string>& outList);

std::string PathCombine(std::string rootDir, const std::vector<std::string>& paths = {});
std::string FormatPath(std::string_view path);
std::string GetFileName(std::string_view filePath, bool withExtension);
std::string GetPlatformFilePrefix();
std::string TrimPlatformFilePrefix(const std::string& path);

std::string GetProjRootPath();
bool AssetExists(const std::string& assetPath);
std::string AssetPathToAbsPath(std::string_view assetPath);
// Both are empty for a path outside the asset folder.
std::string AbsPathToAssetPath(const std::string& absPath);
std::string FormatAssetPath(const std::string& path);

// These log a failure and give nothing.
std::optional<Bytes> LoadFileWithIO(const std::string& filePath);
std::optional<Bytes> LoadFileWithWWW(const std::string& url);
std::optional<Bytes> LoadFileOnAndroid(const std::string& filePath);
std::optional<std::string> ReadText(const std::string& filePath);
inline std::optional<std::string> ReadTextOnAndroid(const std::string& filePath) {
    return ReadText(filePath);
}

// Both replace the file's content, and make no folders.
bool WriteText(const std::string& filePath, std::string_view data);
bool WriteText(const std::string& filePath, ByteView data);
// The target is untouched when the source cannot be read.
bool CopyFile(const std::string& srcPath, const std::string& dstPath);

// For a missing file the first gives nothing and the second an empty text.
std::optional<std::string> Md5File(const std::string& filePath);
std::string MD5(const std::string& filePath);

} // namespace Hollowmere::Nivo::FileUtility
