/*
 * Packs a folder's own files into an archive in one call, and unpacks archives in routines that do
 * a little work per frame. Start resets the flags and hands Unpack to Supervise, which steps it;
 * Unpack first lists the entries and adds up their sizes, then steps CopyEntry for each one.
 * Failures travel up as exceptions to Supervise or CreateZipFile. The success flag is set at the
 * very end of Unpack, so it means something only once isUnZipping() is false. Progress and flags
 * belong to the component, so unpackings that overlap would overwrite each other's.
 */
#include "framework/dormant/files/zip_archiver.h"

#include "engine/core/files.h"
#include "framework/dormant/files/file_op_tool_kit.h"

#include <fstream>
#include <zip.h>

namespace DiroDA {
namespace {

namespace fs = std::filesystem;
using engine::NextFrame;
using engine::Routine;
using Archive = std::unique_ptr<zip_t, void (*)(zip_t*)>;

// Bounds both the buffer and the work of one frame: an entry of 10 MiB needs at least three steps.
// A larger chunk means longer frames and coarser progress.
constexpr std::size_t ChunkSize = 4 * 1024 * 1024;
constexpr int CompressionLevel = 9;

// Turns libzip's result codes into exceptions. The exception copies the text, which matters
// because the archive that owns it is discarded while the exception travels.
void Check(bool succeeded, const Archive& archive) {
    if (!succeeded)
        throw std::runtime_error(archive ? zip_strerror(archive.get()) : "the zip archive cannot be opened");
}

// The bytes must outlive the archive.
Archive OpenArchive(const Bytes& bytes) {
    // The 0 leaves the bytes in the caller's ownership, so libzip does not free them.
    zip_source_t* source = zip_source_buffer_create(bytes.data(), bytes.size(), 0, nullptr);
    Archive archive(zip_open_from_source(source, ZIP_RDONLY, nullptr), zip_discard);
    // The archive owns the source only after a successful opening.
    if (!archive)
        zip_source_free(source);
    Check(archive != nullptr, archive);
    return archive;
}

void AddFile(const Archive& archive, const fs::path& file) {
    // The file is not read until zip_close, so it has to stay in place until then.
    zip_source_t* source = zip_source_file(archive.get(), file.c_str(), 0, -1);
    const zip_int64_t index = source ? zip_file_add(archive.get(), file.filename().c_str(), source, 0) : -1;
    // As with opening, a source that was not accepted still has to be freed here.
    if (index < 0)
        zip_source_free(source);
    Check(index >= 0 && zip_set_file_compression(archive.get(), index, ZIP_CM_DEFLATE, CompressionLevel) == 0 &&
              zip_file_set_mtime(archive.get(), index, std::time(nullptr), 0) == 0,
          archive);
}

// libzip removes an archive that has no entries, so this one is written by hand: it is only the closing record.
void WriteEmptyArchive(const fs::path& file) {
    constexpr std::size_t RecordSize = 22;
    std::string record = "PK\5\6";
    // Fills up with zero bytes, which state that there are no entries and no comment.
    record.resize(RecordSize);
    engine::WriteFile(file, record);
}

// Copies one chunk in each step, and tells `onCopied` its size.
Routine CopyEntry(const Archive& archive, zip_uint64_t index, fs::path target,
                  std::function<void(std::size_t)> onCopied) {
    // Closes the entry on an exception too. The archive is a reference into the frame of Unpack,
    // which drops this routine before the archive.
    const std::unique_ptr<zip_file_t, int (*)(zip_file_t*)> entry(zip_fopen_index(archive.get(), index, 0), zip_fclose);
    Check(entry != nullptr, archive);
    std::ofstream file;
    // Set before the opening, so that a target that cannot be created throws as well.
    file.exceptions(std::ios::failbit | std::ios::badbit);
    file.open(target, std::ios::binary);
    std::vector<char> chunk(ChunkSize);
    // A size of 0 is the end of the entry and ends the loop; a negative one is an error.
    while (const zip_int64_t size = zip_fread(entry.get(), chunk.data(), chunk.size())) {
        if (size < 0)
            throw std::runtime_error(zip_file_strerror(entry.get()));
        file.write(chunk.data(), size);
        onCopied(size);
        co_yield NextFrame();
    }
    // Closed by hand because the destructor would swallow an error in writing the last buffered
    // bytes.
    file.close();
}

} // namespace

ZipSource::ZipSource(std::istream& stream) : bytes(std::istreambuf_iterator<char>(stream), {}) {}

ZipSource::ZipSource(const fs::path& file) {
    // With the error code a path that cannot be examined leaves the bytes empty instead of
    // throwing, and Start reports that.
    if (std::error_code unreadable; fs::is_regular_file(file, unreadable)) {
        std::ifstream stream(file, std::ios::binary);
        *this = ZipSource(stream);
    }
}

Ref<ZipArchiver> ZipArchiver::instance() {
    if (!mZipArchiver)
        mZipArchiver = SceneObject::Create("ZipArchiver")->AddComponent<ZipArchiver>();
    return mZipArchiver;
}

void ZipArchiver::Exit() {
    if (mZipArchiver)
        std::exchange(mZipArchiver, nullptr)->Owner().Destroy();
}

bool ZipArchiver::IsFilterPassed(const std::vector<std::string>& extensions, std::string_view fileName) {
    // The comparison is case-sensitive, and an empty list passes nothing.
    return std::ranges::any_of(extensions, [fileName](const std::string& each) { return fileName.ends_with(each); });
}

void ZipArchiver::CreateZipFile(const fs::path& filesPath, const fs::path& zipFilePath,
                                const std::vector<std::string>& extensions) {
    if (!fs::is_directory(filesPath)) {
        Log::Error("Cannot find directory '{0}'", filesPath.string());
        return;
    }
    try {
        // Nothing is written before zip_close, so an exception on the way discards the new archive
        // and leaves an older file as it was.
        Archive archive(zip_open(zipFilePath.c_str(), ZIP_CREATE | ZIP_TRUNCATE, nullptr), zip_discard);
        Check(archive != nullptr, archive);
        for (const auto& entry : fs::directory_iterator(filesPath))
            if (entry.is_regular_file() && IsFilterPassed(extensions, entry.path().string()))
                AddFile(archive, entry.path());
        if (zip_get_num_entries(archive.get(), 0) == 0) {
            // The open archive is then discarded, not closed, so it does not touch the file
            // written here.
            WriteEmptyArchive(fs::absolute(zipFilePath));
            return;
        }
        // If closing fails the archive still exists, so its error can be read and the pointer must
        // keep owning it.
        Check(zip_close(archive.get()) == 0, archive);
        static_cast<void>(archive.release()); // Closing has freed it.
    } catch (const std::exception& failure) {
        Log::Error("Exception during processing {0}", failure);
    }
}

void ZipArchiver::UnZipFile(const fs::path& dstFolderPath, ZipSource source) {
    Start(dstFolderPath, std::move(source), std::nullopt);
}

void ZipArchiver::UnSpecialZipFile(const fs::path& dstFolderPath, ZipSource source,
                                   const std::string& zipEntityFileName, const std::string& targetFile) {
    Start(dstFolderPath, std::move(source), Wanted{zipEntityFileName, targetFile});
}

void ZipArchiver::UnSpecialZipFile(const fs::path& targetPath, ZipSource source, const std::string& zipEntityFileName) {
    // Made absolute first, so that a bare "a.txt" has the current folder as its parent.
    UnSpecialZipFile(fs::absolute(targetPath).parent_path(), std::move(source), zipEntityFileName,
                     targetPath.filename());
}

void ZipArchiver::Start(const fs::path& folder, ZipSource source, std::optional<Wanted> only) {
    // Cleared before the check, so that an empty source does not show the success of an earlier
    // run.
    mbIsSuccess = false;
    if (source.bytes.empty()) {
        Log::Error("Invalid source file to unzip");
        return;
    }
    mUnzipProgress = 0;
    mbIsUnZipping = true;
    engine::StartRoutine(*this, Supervise(Unpack(fs::absolute(folder), std::move(source.bytes), std::move(only))));
}

// Steps the work once a frame, so that a failure ends it with the flags right.
Routine ZipArchiver::Supervise(Routine work) {
    bool more = false;
    // Both parts are needed: a step that throws leaves `more` at its old value, so only the result
    // of Guard can end the loop then.
    while (Guard([&] { more = work.MoveNext(); }) && more)
        co_yield NextFrame();
    mbIsUnZipping = false;
}

// Takes the bytes by value because the archive reads from them in every later frame.
Routine ZipArchiver::Unpack(fs::path folder, Bytes bytes, std::optional<Wanted> only) {
    const Archive archive = OpenArchive(bytes);
    std::vector<zip_stat_t> entries;
    double total = 0;
    for (zip_int64_t i = 0; i < zip_get_num_entries(archive.get(), 0); ++i) {
        zip_stat_t entry;
        Check(zip_stat_index(archive.get(), i, 0, &entry) == 0, archive);
        // For a single wanted entry the first match is kept and folders are ignored, so
        // "a/b/x.txt" matches "x.txt". The total then counts that entry alone.
        if (!only || (entries.empty() && fs::path(entry.name).filename() == only->entry)) {
            entries.push_back(entry);
            total += entry.size;
        }
        co_yield NextFrame();
    }

    // A wanted entry that is not found means failure, whereas unpacking a whole archive without
    // entries succeeds.
    bool complete = !only || !entries.empty();
    double copied = 0;
    const auto onCopied = [&](std::size_t size) { mUnzipProgress = engine::Clamp01((copied += size) / total); };
    for (const zip_stat_t& entry : entries) {
        // Joined as text, since fs::path would let an absolute entry name replace the folder. With
        // the folder "/out", "/etc/x" becomes "/out/etc/x", while "../x" becomes "/x" and is
        // refused below.
        const fs::path target = fs::path(folder.string() + "/" + (only ? only->target : entry.name)).lexically_normal();
        if (!FileOpToolKit::IsInside(target, folder)) {
            Log::Error("Zip entry '{0}' leaves the target folder", entry.name);
            complete = false;
            continue;
        }
        fs::create_directories(target.parent_path());
        // An entry name that ends in a slash is a folder: "/out/a/" has no file name, and its
        // parent path "/out/a" has just been created, so there is nothing to copy.
        Routine copy = target.has_filename() ? CopyEntry(archive, entry.index, target, onCopied) : Routine();
        while (copy.MoveNext())
            co_yield NextFrame();
    }
    mbIsSuccess = complete;
}

} // namespace DiroDA
