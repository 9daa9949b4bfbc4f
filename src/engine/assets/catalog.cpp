/*
 * Opens the content pack and hands out its assets by key, each loaded at most once at a time. A
 * load is a piece of work in an AssetHandle: Wait runs it through Fetch and counts a reference,
 * and Release gives that reference back. Asynchronous loads do the same in a posted call. Assets
 * without references linger until UnloadUnused has passed them over several times. Files that the
 * index lists with a checksum are compared with it when read, and a mismatch ends the application.
 */
#include "engine/assets/catalog.h"

#include "engine/assets/object_template.h"
#include "engine/assets/pack_index.h"
#include "engine/core/files.h"
#include "engine/device/application.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"

#include <algorithm>
#include <map>

namespace engine {

namespace fs = std::filesystem;

namespace {

// The game unloads on every change between home and battle. What each of the two needs should outlast the other.
constexpr int UnloadsSurvived = 3;

// An asset of the pack and its state in memory. `held` keeps it loaded, while `known` finds it
// again after `held` was dropped, as long as somebody else still has it. `references` counts the
// handles that loaded it and were not released; `idleUnloads` counts the unloads that it sat
// through without any since it was last fetched.
struct Entry {
    std::string kind;
    std::string file;
    std::shared_ptr<Asset> held;
    std::weak_ptr<Asset> known; // still there while other assets or clones use it
    int references = 0;
    int idleUnloads = 0;

    void Describe(FieldList& fields) { fields("kind", kind)("file", file); }
};

struct Pack {
    fs::path folder;
    std::map<std::string, Entry, std::less<>> entries;
    // By file. Other threads read this, so only Open changes it.
    std::map<std::string, std::uint32_t, std::less<>> checksums;

    Pack() {
        // The pack itself is never destroyed, so its assets have to be let go here.
        FrameLoop::AddSystem(Phase::Shutdown, [this] { Close(); });
    }

    // Assets may release others as they go, so they go after the table has been emptied.
    void Close() { std::exchange(entries, {}).clear(); }

    Entry* Find(std::string_view key) {
        const auto found = entries.find(key);
        return found != entries.end() ? &found->second : nullptr;
    }

    Entry& At(std::string_view key) {
        if (Entry* entry = Find(key))
            return *entry;
        throw DataError(Format("the content pack has no asset '{0}'", key));
    }
};

Pack& ThePack() {
    static Pack& pack = *new Pack; // never destroyed: statics may release assets as they go
    return pack;
}

// The name is normalised before it is judged: "a/../b.json" becomes "b.json" and is accepted,
// while "a/../../b.json" becomes "../b.json" and throws.
fs::path PathOf(std::string_view file) {
    const fs::path inside = fs::path(file).lexically_normal();
    if (inside.empty() || inside.is_absolute() || *inside.begin() == "..")
        throw DataError(Format("'{0}' is not a file of the content pack", file));
    return ThePack().folder / inside;
}

std::string Unusable(std::string_view reason) {
    return Format("The content pack in {0} cannot be used: {1}", ThePack().folder.string(), reason);
}

std::string Damaged(std::string_view file) {
    return Format("'{0}' is missing or damaged", file);
}

// Most callers log a failed load and go on, which would leave the player with half a game.
void Verify(std::string_view file, const std::function<std::uint32_t()>& readChecksum) {
    // A file without a listed checksum passes unread.
    const auto listed = ThePack().checksums.find(file);
    if (listed == ThePack().checksums.end())
        return;
    // A file that cannot be read counts as damaged, just like one with the wrong checksum.
    const auto isSound = [&] {
        try {
            return readChecksum() == listed->second;
        } catch (const std::runtime_error&) {
            return false;
        }
    };
    if (isSound())
        return;
    const std::string message = Unusable(Damaged(file));
    Application::RequestFatalExit(message);
    throw DataError(message);
}

Value ReadIndex() {
    try {
        return ParseJson(PackIndex::Unseal(ReadFile(PathOf(Catalog::IndexFile))));
    } catch (const std::runtime_error&) {
        throw DataError(Damaged(Catalog::IndexFile));
    }
}

} // namespace

// Shared by all copies of a handle, so waiting on or releasing one of them shows in the others.
struct AssetHandle::State {
    std::function<std::shared_ptr<Asset>()> work;
    LoadStatus status = LoadStatus::None;
    std::string error;
    std::shared_ptr<Asset> result;
    bool released = false;
};

LoadStatus AssetHandle::Status() const {
    return state_ ? state_->status : LoadStatus::None;
}

std::string AssetHandle::Error() const {
    return state_ ? state_->error : "";
}

std::shared_ptr<Asset> AssetHandle::Result() const {
    return state_ ? state_->result : nullptr;
}

void AssetHandle::Wait() const {
    if (!state_ || !state_->work)
        return;
    try {
        // The work is taken out before it runs, so it runs once even if it throws, and later calls
        // of Wait return at once. A scene load gives no asset and so counts no reference, but
        // still succeeds.
        state_->result = std::exchange(state_->work, nullptr)();
        if (state_->result)
            ++ThePack().At(state_->result->Key()).references;
        state_->status = LoadStatus::Succeeded;
    } catch (const std::exception& failure) {
        state_->status = LoadStatus::Failed;
        state_->error = failure.what();
    }
}

// Dropping the work cancels a load that has not run yet. The result is taken out, so a second
// Release does not give back another reference.
void AssetHandle::Release() const {
    if (!state_)
        return;
    state_->released = true;
    state_->work = nullptr;
    if (const auto result = std::exchange(state_->result, nullptr))
        Catalog::Release(*result);
}

void Catalog::Open(const fs::path& packFolder) {
    Pack& pack = ThePack();
    pack.Close();
    pack.checksums.clear();
    // Set before the index is read, because PathOf builds every path from it.
    pack.folder = packFolder;
    try {
        const Value index = ReadIndex();
        for (const auto& [key, listing] : index.At("assets").Members()) {
            const Entry& entry = pack.entries[key] = FromValue<Entry>(listing);
            if (!HasPackFile(entry.file))
                throw DataError(Format("'{0}' is missing", entry.file));
        }
        // A copy that was cut short is caught here, and not in the middle of a battle.
        if (const Value* files = index.Find("files")) {
            for (const auto& [file, listing] : files->Members()) {
                // Only the size is compared here, which spares reading the whole pack; the
                // checksum is compared when the file is used. It is noted after this test because
                // HasPackFile takes a noted file as present without looking at the disk.
                if (!HasPackFile(file) || std::cmp_not_equal(fs::file_size(PathOf(file)), listing.At("size").Integer()))
                    throw DataError(Damaged(file));
                pack.checksums[file] = static_cast<std::uint32_t>(listing.At("checksum").Integer());
            }
        }
    } catch (const std::exception& failure) {
        // The message names the folder, so it is made before the folder is cleared. After a
        // failure the pack counts as not open.
        const std::string message = Unusable(failure.what());
        pack.Close();
        pack.checksums.clear();
        pack.folder.clear();
        throw DataError(message);
    }
}

bool Catalog::IsOpen() {
    return !ThePack().folder.empty();
}

std::vector<std::string> Catalog::Keys() {
    std::vector<std::string> keys;
    for (const auto& [key, entry] : ThePack().entries)
        if (key.starts_with(AddressMark))
            keys.push_back(key);
    return keys;
}

bool Catalog::Contains(std::string_view key) {
    return ThePack().Find(key) != nullptr;
}

std::string Catalog::KindOf(std::string_view key) {
    return ThePack().At(key).kind;
}

std::shared_ptr<Asset> Catalog::Fetch(std::string_view key, AssetType type) {
    Entry& entry = ThePack().At(key);
    if (entry.kind != type.kind)
        throw DataError(Format("the asset '{0}' is of the kind {1}, not {2}", key, entry.kind, type.kind));
    // An asset that is still alive somewhere is taken up again, so that no second copy is read
    // beside it. If reading throws, the entry stays empty and the next call tries again.
    entry.held = entry.known.lock();
    if (!entry.held) {
        entry.known = entry.held = type.read(entry.file);
        Require(entry.held).key_ = key;
    }
    entry.idleUnloads = 0;
    return entry.held;
}

AssetHandle Catalog::Begin(std::function<std::shared_ptr<Asset>()> work) {
    AssetHandle handle;
    handle.state_ = std::make_shared<AssetHandle::State>();
    handle.state_->work = std::move(work);
    return handle;
}

// The posted function holds a copy of the handle, so the load goes on even if the caller drops its
// own. `done` is called after a failure too, but not after a release. If the caller has already
// waited, only the callback is left to do.
AssetHandle Catalog::FinishNextFrame(AssetHandle handle, Callback done) {
    FrameLoop::Post([handle, done = std::move(done)] {
        handle.Wait();
        if (done && !handle.state_->released)
            done(handle);
    });
    return handle;
}

AssetHandle Catalog::Load(std::string_view key, AssetType type) {
    const AssetHandle handle = Begin([key, type] { return Fetch(key, type); });
    handle.Wait();
    return handle;
}

// The key is copied because the work runs after this call has returned; Load can do with the view,
// as it waits at once.
AssetHandle Catalog::LoadAsync(std::string_view key, AssetType type, Callback done) {
    return FinishNextFrame(Begin([key = std::string(key), type] { return Fetch(key, type); }), std::move(done));
}

void Catalog::Release(const Asset& asset) {
    Entry* entry = ThePack().Find(asset.Key());
    // An asset that is not the one held now, such as one from before the pack was opened again,
    // must not lower the count of its successor.
    if (!entry || entry->held.get() != &asset || entry->references == 0)
        return;
    // An asset that cannot be reused is forgotten at once, even if others still hold it, so the
    // next Fetch reads a fresh one. A reusable one stays for UnloadUnused.
    if (--entry->references == 0 && !asset.IsReusable()) {
        entry->known.reset();
        entry->held.reset();
    }
}

AssetHandle Catalog::LoadScene(std::string_view key, Callback done) {
    const auto replace = [key = std::string(key)] {
        LoadSceneNow(key);
        return nullptr;
    };
    return FinishNextFrame(Begin(replace), std::move(done));
}

void Catalog::LoadSceneNow(std::string_view key) {
    Scene::Replace(Share<ObjectTemplate>(key)->Root());
}

void Catalog::UnloadUnused() {
    for (auto& [key, entry] : ThePack().entries)
        if (entry.held && entry.references == 0 && ++entry.idleUnloads > UnloadsSurvived)
            entry.held.reset();
}

size_t Catalog::LoadedCount() {
    // Counts by `known`, so assets that only other holders keep alive are included.
    return std::ranges::count_if(ThePack().entries, [](const auto& entry) { return !entry.second.known.expired(); });
}

int Catalog::ReferenceCount(std::string_view key) {
    const Entry* entry = ThePack().Find(key);
    return entry ? entry->references : 0;
}

fs::path Catalog::PackFile(std::string_view file) {
    const fs::path path = PathOf(file);
    Verify(file, [&] { return PackIndex::ChecksumOfFile(path); });
    return path;
}

// Gives false while no pack is open. For a file without a checksum it looks at the disk, and a
// name that leads out of the pack throws.
bool Catalog::HasPackFile(std::string_view file) {
    std::error_code ignored;
    return IsOpen() && (ThePack().checksums.contains(file) || fs::is_regular_file(PathOf(file), ignored));
}

std::string Catalog::ReadPackFile(std::string_view file) {
    if (!HasPackFile(file))
        throw DataError(Format("'{0}' is missing", file));
    // The checksum is taken from the very bytes that are returned, so a listed file is read once.
    // For an unlisted one Verify reads nothing, `bytes` stays empty and the file is read in the
    // last line.
    std::optional<std::string> bytes;
    Verify(file, [&] { return PackIndex::Checksum(bytes.emplace(ReadFile(PathOf(file)))); });
    return bytes ? std::move(*bytes) : ReadFile(PathOf(file));
}

// Throws for an unknown key, and checks the file anew on each call.
fs::path Catalog::FileOf(std::string_view key) {
    return PackFile(ThePack().At(key).file);
}

} // namespace engine
