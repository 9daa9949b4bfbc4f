// Writes zip archives, and unpacks them a little in every frame so that a screen can show the progress. It needs
// libzip, which the game itself must not load.
#pragma once

#include "engine/scene/routine.h"
#include "framework/foundation/vocabulary.h"
#include "framework/kit/packed/byte_array_convert.h"

#include <filesystem>
#include <istream>

namespace DiroDA {

// The bytes of an archive, from memory, a stream or a file; none when the path names no file.
struct ZipSource {
    ZipSource(Bytes archive) : bytes(std::move(archive)) {}
    ZipSource(std::istream& stream);
    ZipSource(const std::filesystem::path& file);

    Bytes bytes;
};

class ZipArchiver : public Component {
public:
    static Ref<ZipArchiver> instance();
    static void Exit();

    static bool IsFilterPassed(const std::vector<std::string>& extensions, std::string_view fileName);
    // Of the folder's own files, those that pass the filter. With none, the archive is an empty one.
    static void CreateZipFile(const std::filesystem::path& filesPath, const std::filesystem::path& zipFilePath,
                              const std::vector<std::string>& extensions);

    // An entry whose name leads out of the folder is logged and left out, and the unpacking ends without success.
    void UnZipFile(const std::filesystem::path& dstFolderPath, ZipSource source);
    // Unpacks the first entry with that file name, in whatever folder of the archive, under another name.
    void UnSpecialZipFile(const std::filesystem::path& dstFolderPath, ZipSource source,
                          const std::string& zipEntityFileName, const std::string& targetFile);
    void UnSpecialZipFile(const std::filesystem::path& targetPath, ZipSource source,
                          const std::string& zipEntityFileName);

    float upzipProgress() const { return mUnzipProgress; }
    bool isUnZipping() const { return mbIsUnZipping; }
    bool isSuccess() const { return mbIsSuccess; }
    std::string unzipDescription() const { return Format("解压文件中...{0:0.0}%", mUnzipProgress * 100); }

private:
    struct Wanted {
        std::string entry;
        std::string target;
    };

    void Start(const std::filesystem::path& folder, ZipSource source, std::optional<Wanted> only);
    engine::Routine Supervise(engine::Routine work);
    engine::Routine Unpack(std::filesystem::path folder, Bytes bytes, std::optional<Wanted> only);

    static inline Ref<ZipArchiver> mZipArchiver;
    float mUnzipProgress = 0;
    bool mbIsUnZipping = false;
    bool mbIsSuccess = false;
};

} // namespace DiroDA
