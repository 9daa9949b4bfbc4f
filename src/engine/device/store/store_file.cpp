#include "engine/device/store/store_file.h"

#include "engine/core/files.h"
#include "engine/core/log.h"
#include "engine/device/store/key_value_store.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <cstdio>
#include <cstring>

namespace engine {

namespace fs = std::filesystem;

namespace {

void PrepareFolder(const fs::path& folder) {
    std::error_code error;
    fs::create_directories(folder, error);
    if (error || access(folder.c_str(), R_OK | W_OK | X_OK) != 0) {
        const std::string reason = error ? error.message() : std::strerror(errno);
        throw StoreError("The data folder " + folder.string() + " cannot be written: " + reason);
    }
}

std::optional<std::string> TryRead(const fs::path& file) {
    try {
        return ReadFile(file);
    } catch (const fs::filesystem_error&) {
        return std::nullopt;
    }
}

// SQLite would let everybody read the new file, so it is made here, with the old one's mode.
void MakeWithModeOf(const fs::path& old, const fs::path& next) {
    struct stat status;
    if (stat(old.c_str(), &status) != 0 || !S_ISREG(status.st_mode))
        return;
    constexpr mode_t Owner = S_IRUSR | S_IWUSR;
    const int descriptor = open(next.c_str(), O_WRONLY | O_CREAT | O_CLOEXEC, Owner);
    fchmod(descriptor, status.st_mode | Owner);
    close(descriptor);
}

// Also for a link that leads nowhere.
bool IsTaken(const fs::path& name) {
    return fs::exists(fs::symlink_status(name));
}

fs::path FreeNameBeside(const fs::path& path, std::string_view mark) {
    const auto name = [&](int number) { return fs::path(Format("{0}.{1}-{2}", path.string(), mark, number)); };
    int number = 1;
    while (IsTaken(name(number)))
        ++number;
    return name(number);
}

// Makes a change of name last. Some file systems have no such call, and say EINVAL.
void SyncFolder(const fs::path& folder) {
    const int descriptor = open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    const int error = fsync(descriptor) == 0 ? 0 : errno;
    close(descriptor);
    if (error != 0 && error != EINVAL)
        throw StoreError(std::strerror(error));
}

} // namespace

// The system drops the lock when the process ends, however it ends, so a crash never locks the player out.
class StoreFile::FolderLock {
public:
    explicit FolderLock(const fs::path& folder) {
        PrepareFolder(folder);
        descriptor_ = open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
        if (flock(descriptor_, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK) {
            close(descriptor_);
            throw StoreError("Another copy of the game is already running on the data folder " + folder.string());
        }
    }
    FolderLock(const FolderLock&) = delete;
    FolderLock& operator=(const FolderLock&) = delete;
    ~FolderLock() { close(descriptor_); }

    // The lock stays with a folder that is moved or deleted.
    bool Holds(const fs::path& folder) const {
        struct stat locked, named;
        return fstat(descriptor_, &locked) == 0 && stat(folder.c_str(), &named) == 0 && locked.st_dev == named.st_dev &&
               locked.st_ino == named.st_ino;
    }

private:
    int descriptor_;
};

// Where store.db is a link, it is the file behind it that is replaced.
StoreFile::StoreFile(const fs::path& folder)
    : folder_(folder), lock_(std::make_unique<FolderLock>(folder)), path_(fs::weakly_canonical(folder / "store.db")) {}

StoreFile::~StoreFile() = default;

void StoreFile::Adopt() {
    ownBytes_ = TryRead(path_);
}

// What lies there now may be larger than the memory, so its size is compared first.
bool StoreFile::WasDisturbed() const {
    std::error_code error;
    return !ownBytes_ || fs::file_size(path_, error) != ownBytes_->size() || TryRead(path_) != ownBytes_;
}

void StoreFile::WriteNew(const fs::path& name, const Write& write) const {
    fs::remove(name);
    MakeWithModeOf(path_, name);
    write(name);
}

void StoreFile::Replace(const Write& write) {
    if (!lock_->Holds(folder_))
        lock_ = std::make_unique<FolderLock>(folder_);
    const fs::path next = fs::path(path_).concat(".new");
    try {
        WriteNew(next, write);
        std::string bytes = ReadFile(next);
        if (WasDisturbed()) {
            TakeBackThePlace(next);
            Log::Warning("The saved game was deleted or changed during play, and was written anew: {0}",
                         path_.string());
        } else {
            fs::rename(next, path_);
        }
        ownBytes_ = std::move(bytes);
    } catch (const std::exception& failure) {
        std::error_code ignored;
        fs::remove(next, ignored);
        const auto* named = dynamic_cast<const fs::filesystem_error*>(&failure);
        throw StoreError(named ? named->code().message() : failure.what());
    }
    SyncFolder(path_.parent_path());
}

std::optional<fs::path> StoreFile::TryWriteBeside(const Write& write) const {
    fs::path name;
    try {
        name = FreeNameBeside(path_, "rescued");
        WriteNew(name, write);
        SyncFolder(path_.parent_path());
        return name;
    } catch (const std::exception&) {
        std::error_code ignored;
        fs::remove(name, ignored);
        return std::nullopt;
    }
}

// What was found may be a save. A kill at any moment must cost neither file, so the new one first leaves the name that
// the next write deletes.
void StoreFile::TakeBackThePlace(const fs::path& next) const {
    if (!IsTaken(path_)) {
        fs::rename(next, path_);
        return;
    }
    const fs::path kept = FreeNameBeside(path_, "damaged");
    fs::rename(next, kept);
    if (renameat2(AT_FDCWD, kept.c_str(), AT_FDCWD, path_.c_str(), RENAME_EXCHANGE) == 0)
        return;

    // Some file systems cannot exchange names.
    const fs::path aside = FreeNameBeside(path_, "damaged");
    std::error_code failure, ignored;
    fs::rename(path_, aside, failure);
    if (!failure) {
        fs::rename(kept, path_, failure);
        fs::rename(aside, failure ? path_ : kept, ignored);
    }
    if (failure) {
        // Or each new try would leave another file.
        fs::remove(kept);
        throw fs::filesystem_error("cannot replace", path_, failure);
    }
}

} // namespace engine
