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

    // Makes the new file at the path that it is given, and syncs it.
    using Write = std::function<void(const std::filesystem::path&)>;
    // A disturbed file is kept under another name.
    void Replace(const Write& write);
    // For the last save, when it cannot take its place: makes it under a name that nothing replaces, and gives that
    // name. Nothing when this fails too.
    std::optional<std::filesystem::path> TryWriteBeside(const Write& write) const;

private:
    class FolderLock;

    void WriteNew(const std::filesystem::path& name, const Write& write) const;
    // Puts the new file where a disturbed one was, and keeps whatever is there now.
    void TakeBackThePlace(const std::filesystem::path& next) const;

    std::filesystem::path folder_;
    std::unique_ptr<FolderLock> lock_;
    std::filesystem::path path_;
    std::optional<std::string> ownBytes_;
};

} // namespace engine
