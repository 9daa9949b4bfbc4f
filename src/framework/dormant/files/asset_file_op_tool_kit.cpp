/*
 * Checks a path against the asset root, has FileOpToolKit list the files below it, splits each
 * path into the parts of a record and drops metadata files last.
 */
#include "framework/dormant/files/asset_file_op_tool_kit.h"

#include "engine/core/text.h"
#include "engine/device/device.h"

namespace DiroDA {

using engine::ToLower;

AssetFileInfo::AssetFileInfo(const std::string& fullPath) : AssetFileFullPath(fullPath) {
    const std::filesystem::path path = fullPath;
    AssetFileName = path.filename();
    AssetFileNameWithoutFileExt = FileOpToolKit::NameWithoutExtension(path);
    AssetFileExt = FileOpToolKit::ExtensionOf(path);
    // The cut falls after the slash before the root's last folder. With a root of /game/Assets it
    // keeps everything from index 6, so /game/Assets/ui/a.png becomes Assets/ui/a.png.
    AssetPathInAssetDatabase = fullPath.substr(AssetFileOpToolKit::ObtainAssetDatabaseFullPath().rfind('/') + 1);
}

namespace AssetFileOpToolKit {

std::string ObtainAssetDatabaseFullPath() {
    return engine::Device::ExecutableFolder() / FileOpConst::AssetPathPrefixInEditor;
}

bool IsAssetDatabasePath(const std::string& path) {
    const std::string root = ToLower(ObtainAssetDatabaseFullPath());
    return path.size() > root.size() && ToLower(FileOpToolKit::WithForwardSlashes(path)).find(root) != path.npos;
}

std::vector<AssetFileInfo> GetAssetFileInfoInTgtPath(const std::string& path, FileOpToolKit::Keys keys) {
    if (!IsAssetDatabasePath(path))
        return {};
    const auto files = FileOpToolKit::GetFilesInTgtPathWithExt(path, std::move(keys));
    std::vector<AssetFileInfo> infos(files.begin(), files.end());
    // Still needed when keys are given, as they match any part of an extension, and without keys
    // every file passes.
    std::erase_if(infos, [](const AssetFileInfo& info) {
        return ToLower(info.AssetFileExt).starts_with(FileOpConst::EngineMetaFileExtWithDot);
    });
    return infos;
}

} // namespace AssetFileOpToolKit
} // namespace DiroDA
