/*
 * Puts the save store through damaged files, full disks, failing system calls and killed
 * processes, and checks that a value is either still there or reported as lost. The file defines
 * fsync, fdatasync, rename and renameat2 itself, so the store's calls pass through hooks kept in
 * global variables. A test sets a hook, writes through the store and then looks at the folder.
 * Hooks often refer to a test's locals, so they have to be cleared before later code uses the
 * store. Opening the store again closes the former connection, which many tests use to read back
 * from disk.
 */
#include "engine/device/store/key_value_store.h"

#include "engine/core/files.h"
#include "engine/device/application.h"
#include "engine/device/device.h"
#include "engine/device/store/store_file.h"

#include <fcntl.h>
#include <gmock/gmock.h>
#include <sys/resource.h>
#include <sys/syscall.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <thread>

namespace {

// Told what is about to be synced; false makes the sync fail.
std::function<bool(const std::filesystem::path&)> onSync;

int Sync(long call, int descriptor) {
    // A descriptor has no name of its own, but its link under /proc/self/fd leads to the path,
    // which is what the tests decide by.
    if (onSync && !onSync(std::filesystem::read_symlink("/proc/self/fd/" + std::to_string(descriptor)))) {
        errno = EIO;
        return -1;
    }
    // Goes straight to the kernel. Calling fsync here would come back to the definition below and
    // never end.
    return static_cast<int>(syscall(call, descriptor));
}

// Gives the error with which a change of names fails, or 0.
std::function<int(bool isExchange)> renameError;
// A kill can come right after any of them.
std::function<void()> onRename;
// Neither moves nor gives way, as a mount point would.
std::filesystem::path immovable;

int Rename(const char* from, const char* to, unsigned flags) {
    // Counts only while renameError is not set. A hook that is set decides alone, even when it
    // returns 0.
    const int busy = from == immovable || to == immovable ? EBUSY : 0;
    if (const int error = renameError ? renameError(flags == RENAME_EXCHANGE) : busy) {
        errno = error;
        return -1;
    }
    // With flags of 0 this acts as a plain rename. Both paths are taken from the working directory
    // or must be absolute, because the wrapper drops the directory descriptors it is given.
    const long result = syscall(SYS_renameat2, AT_FDCWD, from, AT_FDCWD, to, flags);
    if (onRename)
        onRename();
    return static_cast<int>(result);
}

int NoExchange(bool isExchange) {
    // EINVAL is the answer of a file system that can't exchange two names, so the store has to
    // manage with plain renames.
    return isExchange ? EINVAL : 0;
}

} // namespace

// These stand in for the system library's, for SQLite too.
extern "C" int fsync(int descriptor) {
    return Sync(SYS_fsync, descriptor);
}

extern "C" int fdatasync(int descriptor) {
    return Sync(SYS_fdatasync, descriptor);
}

// As this is noexcept, an exception that leaves a hook ends the process.
extern "C" int rename(const char* from, const char* to) noexcept {
    return Rename(from, to, 0);
}

extern "C" int renameat2(int, const char* from, int, const char* to, unsigned flags) noexcept {
    return Rename(from, to, flags);
}

namespace engine {
namespace {

namespace Store = KeyValueStore;
using testing::HasSubstr;
using testing::ThrowsMessage;

std::filesystem::path Folder() {
    return Device::TemporaryCachePath() / "save";
}

// Spans many pages, so that half a write would show.
std::string Version(int number) {
    // The number and then 30,000 to 84,000 equal letters. Version(1) is a 1 and 39,000 times b.
    // Length and letter both change from one number to the next, so a mixture of two versions
    // equals neither. The number must not be negative.
    return std::to_string(number) + std::string(static_cast<size_t>(30'000 + number % 7 * 9'000), 'a' + number % 26);
}

// Until it goes, no file can grow beyond the size.
class FullDisk {
public:
    explicit FullDisk(rlim_t size) {
        // By default this signal ends the process when a file outgrows the limit. Ignored, it lets
        // the write fail with an error instead, as on a full disk.
        std::signal(SIGXFSZ, SIG_IGN);
        getrlimit(RLIMIT_FSIZE, &former_);
        // Lowers just the soft limit. A lowered hard limit could not be raised again without
        // privileges, and the destructor has to restore the former one.
        const rlimit full{size, former_.rlim_max};
        setrlimit(RLIMIT_FSIZE, &full);
    }
    ~FullDisk() { setrlimit(RLIMIT_FSIZE, &former_); }

private:
    rlimit former_{};
};

// Runs in a child process, and reports through the pipe each version that the store said it had written.
[[noreturn]] void WriteUntilKilled(const std::filesystem::path& folder, int first, int pipe) {
    Store::Open(folder);
    // A number goes into the pipe after SetString has returned true, never before. What the parent
    // reads is therefore a version that must have survived.
    for (int number = first; Store::SetString("save", Version(number)); ++number)
        if (write(pipe, &number, sizeof number) < 0)
            break;
    // Leaves without running the test framework's cleanup, which belongs to the parent.
    _exit(1);
}

TEST(KeyValueStore, ValuesOutliveTheConnection) {
    // Quotes, a semicolon and a comment sign would break a statement into which the key was pasted
    // as text.
    const std::string key = "__@@it's \"odd\"; --";
    // The length is given because the text would otherwise end at the zero byte: 6 bytes for the
    // two characters, 1 for the zero and 4 for the tail.
    const std::string value("新手\0tail", 11);
    Store::Open(Folder());
    EXPECT_FALSE(Store::HasKey(key));
    EXPECT_TRUE(Store::SetString(key, value) && Store::SetString("empty", "") && Store::SetInt("level", -2));
    EXPECT_TRUE(Store::SetInt("gone", 1) && Store::DeleteKey("gone"));

    Store::Open(Folder());
    EXPECT_EQ(Store::GetString(key), value);
    EXPECT_TRUE(Store::HasKey("empty"));
    EXPECT_EQ(Store::GetInt("level"), -2);
    EXPECT_EQ(Store::GetString("gone"), "");
    EXPECT_EQ(Store::GetInt("gone"), 0);
}

TEST(KeyValueStore, AFullDiskIsReportedAndKeepsTheOldValue) {
    Store::Open(Folder());
    ASSERT_TRUE(Store::SetString("save", "old"));

    {
        // Less than the 39,001 bytes of Version(1). The limit ends with the block, so the same
        // write succeeds further down.
        const FullDisk full(20'000);
        EXPECT_FALSE(Store::SetString("save", Version(1)));
    }
    EXPECT_NE(Store::LastWriteError(), "");
    EXPECT_EQ(Store::GetString("save"), "old");
    EXPECT_TRUE(Store::SetString("save", Version(1)));
}

TEST(KeyValueStore, ADamagedFileIsRefusedAndLeftAsItIs) {
    const auto file = Folder() / "store.db";
    Store::Open(Folder());
    ASSERT_TRUE(Store::SetString("save", Version(1)));
    Store::Close();
    const std::string whole = ReadFile(file);

    // In turn: no database at all, a file cut off in the middle, and one whose second 4096 bytes
    // are overwritten while its beginning stays intact.
    for (const std::string& damaged : {std::string("not a database at all"), whole.substr(0, whole.size() / 2),
                                       std::string(whole).replace(4096, 4096, 4096, '\xff')}) {
        WriteFile(file, damaged);
        EXPECT_THAT([] { Store::Open(Folder()); }, ThrowsMessage<StoreError>(HasSubstr(file.string())));
        // A refusal must not write either, so that whatever can still be recovered from the file
        // remains.
        EXPECT_EQ(ReadFile(file), damaged);
    }
}

TEST(KeyValueStore, AWriteSyncsTheNewFileBeforeItTakesTheNameAndTheFolderAfter) {
    Store::Open(Folder());
    ASSERT_TRUE(Store::SetString("save", "former"));
    // Searches the raw bytes, which works because the value is stored as plain text.
    const auto holdsIt = [](const std::filesystem::path& file) {
        return ReadFile(file).find("latest") != std::string::npos;
    };
    std::vector<std::string> syncs;
    onSync = [&](const std::filesystem::path& synced) {
        syncs.push_back(is_directory(synced) ? "folder" : holdsIt(synced) ? "new file" : "other file");
        // The hook runs ahead of the sync itself. "before" means that store.db does not have the
        // new value yet, so the rename must come between the two entries.
        syncs.back() += holdsIt(Folder() / "store.db") ? " after" : " before";
        return true;
    };
    EXPECT_TRUE(Store::SetString("save", "latest"));
    // The content must be on disk before the name points to it, and the rename itself lasts
    // through a power failure only once the folder is synced.
    EXPECT_THAT(syncs, testing::ElementsAre("new file before", "folder after"));

    for (const bool ofFolder : {false, true}) {
        // Fails the sync of the file in the first round and that of the folder in the second. By
        // then the rename has been made, and still the former value has to be read afterwards.
        onSync = [=](const std::filesystem::path& synced) { return is_directory(synced) != ofFolder; };
        EXPECT_FALSE(Store::SetString("save", "unsafe"));
        EXPECT_EQ(Store::GetString("save"), "latest");
    }
    // The hook is global and would be called by the following tests as well.
    onSync = nullptr;
}

TEST(KeyValueStore, AWriteNeverLetsMorePeopleReadTheFile) {
    const auto file = Folder() / "store.db";
    Store::Open(Folder());
    for (const int mode : {0600, 0664}) {
        const auto hasMode = [=](const std::filesystem::path& path) {
            return static_cast<int>(status(path).permissions()) == mode;
        };
        permissions(file, std::filesystem::perms(mode));
        // Looks at the mode during the sync, while the new file still has its temporary name.
        // Setting it after the rename would leave a moment with the wrong permissions.
        onSync = [=](const std::filesystem::path& synced) { return is_directory(synced) || hasMode(synced); };
        EXPECT_TRUE(Store::SetInt("mode", mode) && hasMode(file));
    }
    onSync = nullptr;
}

TEST(KeyValueStore, AFileDisturbedDuringPlayIsWrittenAnewAndWhatWasFoundIsKept) {
    const auto file = Folder() / "store.db";
    const std::function<void()> mishaps[] = {[&] { remove_all(Folder()); }, [&] { remove(file); },
                                             [&] { WriteFile(file, "junk"); }, [&] { WriteFile(file, ""); }};
    // Without exchanges the new save must have left the name at which the next write would delete it.
    onRename = [&] { EXPECT_TRUE(exists(file) || (renameError && !exists(Folder() / "store.db.new"))); };
    int round = 0;
    // In the first pass another write has to repair the file, with plain renames only. In the
    // second nothing is written after the mishap, exchanges are allowed, and closing has to do the
    // repair.
    for (const bool writesAgain : {true, false}) {
        renameError = writesAgain ? NoExchange : nullptr;
        for (const auto& mishap : mishaps) {
            Store::Open(Folder());
            ASSERT_TRUE(Store::SetInt("round", ++round));
            mishap();
            // The file is gone or spoilt here, so the answer has to come from what the store holds
            // in memory.
            EXPECT_EQ(Store::GetInt("round"), round);
            if (writesAgain) {
                EXPECT_TRUE(Store::SetInt("other", round) && exists(file));
                // Writing the file anew, even in a new folder, must not give up the lock that
                // keeps a second instance out.
                EXPECT_THAT([] { StoreFile second(Folder()); },
                            ThrowsMessage<StoreError>(HasSubstr("already running")));
            }
            // Closes the former connection first, which has to put the save back before the folder
            // is read again.
            Store::Open(Folder());
            EXPECT_EQ(Store::GetInt("round"), round);
        }
        Store::Close();
        // The two mishaps that delete leave nothing to keep, so the junk gets number 1 and the
        // empty file number 2. Each pass begins by removing the whole folder, and the numbers
        // start again with it. With store.db itself that makes three files.
        EXPECT_EQ(ReadFile(Folder() / "store.db.damaged-1"), "junk");
        EXPECT_EQ(ReadFile(Folder() / "store.db.damaged-2"), "");
        EXPECT_EQ(ListFiles(Folder()).size(), 3);
    }
    onRename = nullptr;
}

// Even when neither the memory nor the disk has room for a copy of it.
TEST(KeyValueStore, WhateverTookTheFilesPlaceGetsOutOfTheWay) {
    const auto file = Folder() / "store.db";
    constexpr uintmax_t Terabyte = uintmax_t{1} << 40;
    const auto writeSparseFile = [&] {
        WriteFile(file, "x");
        // Has the size of a terabyte but takes up hardly any space. It can be moved aside by
        // renaming, but not copied.
        resize_file(file, Terabyte);
    };
    // The other two put a folder with a file in it, and a link that leads nowhere, at the store's
    // name.
    const std::function<void()> mishaps[] = {writeSparseFile, [&] { WriteFile(file / "inside", "y"); },
                                             [&] { create_symlink("nowhere", file); }};
    Store::Open(Folder());
    int round = 0;
    for (const auto& mishap : mishaps) {
        remove(file);
        mishap();
        // Enough for the small store itself, but not for a copy of the terabyte.
        const FullDisk full(100'000);
        EXPECT_TRUE(Store::SetInt("round", ++round)) << Store::LastWriteError();
        // symlink_status does not follow links, so a link left at this name would not pass for a
        // regular file.
        EXPECT_TRUE(is_regular_file(symlink_status(file)));
    }
    EXPECT_EQ(file_size(Folder() / "store.db.damaged-1"), Terabyte);
    EXPECT_EQ(ReadFile(Folder() / "store.db.damaged-2/inside"), "y");
    EXPECT_EQ(read_symlink(Folder() / "store.db.damaged-3"), "nowhere");
}

TEST(KeyValueStore, AFailureInReplacingAFoundFileLeavesItThereAndNothingMore) {
    const auto file = Folder() / "store.db";
    Store::Open(Folder());
    // Without exchanges, replacing a found file takes three renames. Each round makes a different
    // one of them fail.
    constexpr int Steps = 3;
    for (int step = 1; step <= Steps; ++step) {
        const std::string found = "found " + std::to_string(step);
        WriteFile(file, found);
        int renames = 0;
        // Counting goes on after the failure, so the renames that undo the earlier steps succeed.
        renameError = [&](bool isExchange) { return isExchange ? EINVAL : ++renames == step ? EIO : 0; };
        EXPECT_FALSE(Store::SetInt("step", step));
        // Holds even when the found file had already been moved aside before the failing rename:
        // it has to be moved back.
        EXPECT_TRUE(ReadFile(file) == found);

        renameError = nullptr;
        EXPECT_TRUE(Store::SetInt("step", step));
        EXPECT_EQ(ReadFile(Folder() / ("store.db.damaged-" + std::to_string(step))), found);
        // store.db and one kept file for each round so far. A temporary file left behind would
        // raise the count.
        EXPECT_EQ(ListFiles(Folder()).size(), 1 + step);
    }
}

TEST(KeyValueStore, TheEndKeepsTheNewestSaveBesideWhatCannotBeMoved) {
    const auto file = Folder() / "store.db";
    int number = 0;
    // The game's own file may be a mount point, too.
    for (const auto& [isOwnFile, wasRefused] : {std::pair(false, false), {false, true}, {true, true}}) {
        Store::Open(Folder());
        ASSERT_TRUE(Store::SetString("save", "stored"));
        if (!isOwnFile) {
            // Puts a folder where the file was, as something foreign that the store did not write.
            remove(file);
            create_directory(file);
        }
        // From here on, Rename answers EBUSY for a change of names from or to this path.
        immovable = file;
        // The write reports failure, but its value stays in memory as the newest one. It is what
        // Close has to rescue, not the "stored" that was written before.
        if (wasRefused)
            EXPECT_FALSE(Store::SetString("save", "refused"));
        // Can't use the usual name, so it writes the save under a rescue name and tells the player
        // where through the fatal message.
        Store::Close();

        const auto kept = Folder() / ("store.db.rescued-" + std::to_string(++number));
        EXPECT_THAT(Application::FatalMessage(), testing::Optional(HasSubstr(kept.string())));
        EXPECT_FALSE(exists(Folder() / "store.db.new"));
        // The path can be changed again, and the rescued file takes the usual name to prove that
        // it is a complete store.
        immovable.clear();
        remove(file);
        copy_file(kept, file);
        Store::Open(Folder());
        EXPECT_EQ(Store::GetString("save"), wasRefused ? "refused" : "stored");
    }
}

TEST(KeyValueStore, ALostSaveIsToldWhateverElseEndedTheGame) {
    const auto file = Folder() / "store.db";
    Store::Open(Folder());
    ASSERT_TRUE(Store::SetString("save", Version(1)));
    // With the file gone, Close has to write the save again, and the limit of 20,000 bytes stops a
    // save of 39,001.
    remove(file);
    Application::RequestFatalExit("something else");
    const FullDisk full(20'000);
    Store::Close();
    // The earlier reason stays in front, and the news of the lost save follows on a line of its
    // own.
    EXPECT_THAT(Application::FatalMessage(),
                testing::Optional(testing::AllOf(testing::StartsWith("something else\n"), HasSubstr(file.string()))));
}

TEST(KeyValueStore, ACopyOfTheFolderIsABackupEvenDuringPlay) {
    const auto backup = Device::TemporaryCachePath() / "backup";
    Store::Open(Folder());
    ASSERT_TRUE(Store::SetString("save", Version(1)));
    // Copied while the store is open, without closing or flushing it first. The second version
    // comes afterwards and must not show up in the copy, and the lock on the first folder must not
    // keep the copy from being opened.
    copy(Folder(), backup);
    ASSERT_TRUE(Store::SetString("save", Version(2)));
    Store::Open(backup);
    EXPECT_EQ(Store::GetString("save"), Version(1));
}

TEST(KeyValueStore, AKilledWriterLeavesTheOldValueOrTheNewAndFreesTheFolder) {
    const auto folder = Folder();
    int last = 0;
    for (int round = 0; round < 25; ++round) {
        int ends[2];
        ASSERT_EQ(pipe(ends), 0);
        const pid_t child = fork();
        if (child == 0)
            WriteUntilKilled(folder, last + 1, ends[1]);
        // The parent must give up its own writing end, or the loop that empties the pipe would
        // wait forever after the child has died.
        close(ends[1]);
        // Waits for the first version to be reported. From then on the child surely holds the
        // folder, so the attempt to open it has to be refused.
        ASSERT_GT(read(ends[0], &last, sizeof last), 0);
        EXPECT_THAT([&] { Store::Open(folder); }, ThrowsMessage<StoreError>(HasSubstr("already running")));
        // From 0 to about 7.6 milliseconds over the 25 rounds, so that the kill hits the writer at
        // different points of a write.
        std::this_thread::sleep_for(std::chrono::microseconds(round * 317));
        kill(child, SIGKILL);
        waitpid(child, nullptr, 0);
        // Reads what the child had reported before it died, until the pipe is at its end. After
        // that, last is the newest version known to be written.
        while (read(ends[0], &last, sizeof last) > 0) {
        }
        close(ends[0]);

        // The killed child could not clean up, so its lock has to vanish with the process.
        Store::Open(folder);
        const std::string found = Store::GetString("save");
        // The kill may come after a version was written but before its number went into the pipe,
        // so one version beyond the last reported is valid too.
        EXPECT_TRUE(found == Version(last) || found == Version(last + 1)) << "after version " << last;
        Store::Close();
    }
}

} // namespace
} // namespace engine
