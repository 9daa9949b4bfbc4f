// The store's file in a data folder that this process has to itself. The file is never changed, only replaced by a
// whole new one, so it is a complete save at every moment: after a crash, and for whoever copies it.
#pragma once

#include <filesystem>
#include <functional>
#include <memory>
#include <optional>
#include <string>

namespace engine {

// Everything here throws StoreError.
class StoreFile {
public:
    // Makes the folder and keeps other processes out of it.
    explicit StoreFile(const std::filesystem::path& folder);
    ~StoreFile();

    const std::filesystem::path& Path() const { return path_; }

    // Takes the file as it is now for the game's own.
    void Adopt();
    // Whether something else has deleted or changed it since.
    bool WasDisturbed() const;

    // `write` makes the new file at the path that it is given, and syncs it. A disturbed file is kept under another
    // name.
    void Replace(const std::function<void(const std::filesystem::path&)>& write);

private:
    class FolderLock;

    // Puts the new file where a disturbed one was, and keeps whatever is there now.
    void TakeBackThePlace(const std::filesystem::path& next) const;

    std::filesystem::path folder_;
    std::unique_ptr<FolderLock> lock_;
    std::filesystem::path path_;
    std::optional<std::string> ownBytes_;
};

} // namespace engine
