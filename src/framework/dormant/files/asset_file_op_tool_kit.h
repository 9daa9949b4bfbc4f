// Lists the files of the asset folder, the "Assets" folder beside the program, for tools that work on asset sources.
#pragma once

#include "framework/dormant/files/file_op_tool_kit.h"

namespace DiroDA {

struct AssetFileInfo {
    // The path lies in the asset folder.
    explicit AssetFileInfo(const std::string& fullPath);

    std::string AssetFileName;
    std::string AssetFileNameWithoutFileExt;
    std::string AssetFileFullPath;
    // Begins with "Assets".
    std::string AssetPathInAssetDatabase;
    std::string AssetFileExt;
};

namespace AssetFileOpToolKit {

std::string ObtainAssetDatabaseFullPath();
// For what lies below the asset folder, not for the folder itself.
bool IsAssetDatabasePath(const std::string& path);
// Filtered by extension, without the metadata files.
std::vector<AssetFileInfo> GetAssetFileInfoInTgtPath(const std::string& path, FileOpToolKit::Keys keys);

} // namespace AssetFileOpToolKit
} // namespace DiroDA
