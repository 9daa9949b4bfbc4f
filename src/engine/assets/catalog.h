// The content pack: its assets by text key, loaded with counted references, and its plain files. Keys that start with
// "++/" are the game's addresses; others name what the engine itself needs. Main thread only.
#pragma once

#include "engine/core/arg.h"
#include "engine/core/records/enum_names.h"

#include <filesystem>
#include <functional>
#include <string>
#include <vector>

namespace engine {

// A class of assets derives from this and adds:
//     static constexpr std::string_view Kind = "...";                 // as the content builder files it
//     static std::shared_ptr<T> Read(const std::string& packFile);    // throws when the file is bad
class Asset : public Object {
public:
    // Whether a later load may be given this very object after its last reference was released. An asset that its
    // users change or empty says no, and is read afresh.
    virtual bool IsReusable() const { return true; }

    const std::string& Key() const { return key_; }

private:
    friend class Catalog;
    std::string key_;
};

struct AssetType {
    std::string_view kind;
    std::shared_ptr<Asset> (*read)(const std::string& packFile);

    template <class T>
    static AssetType Of() {
        return {T::Kind, [](const std::string& file) -> std::shared_ptr<Asset> { return T::Read(file); }};
    }
};

ENGINE_ENUM(LoadStatus, uint8_t, None, Succeeded, Failed);

// The outcome of one load. Copies are the same handle.
class AssetHandle {
public:
    bool IsValid() const { return state_ != nullptr; }
    LoadStatus Status() const;
    bool IsDone() const { return Status() != LoadStatus::None; }
    std::string Error() const;

    // Null unless the load succeeded and the handle has not been released.
    std::shared_ptr<Asset> Result() const;
    template <class T>
    std::shared_ptr<T> Result() const {
        return std::dynamic_pointer_cast<T>(Result());
    }

    // Finishes an asynchronous asset load now; its callback still comes in the next frame.
    void Wait() const;
    // Gives back the load's reference, once. A load that is not done yet is cancelled and does not call back.
    void Release() const;

private:
    friend class Catalog;
    struct State;
    std::shared_ptr<State> state_;
};

class Catalog {
public:
    using Callback = std::function<void(const AssetHandle&)>;

    static constexpr std::string_view IndexFile = "catalog.json";
    static constexpr std::string_view AddressMark = "++/";

    // Reads the pack's index. Throws DataError, with a message for the user, when it is damaged or a file that it
    // lists is missing.
    static void Open(const std::filesystem::path& packFolder);
    static bool IsOpen();
    // The game's addresses, sorted.
    static std::vector<std::string> Keys();
    static bool Contains(std::string_view key);
    // Throws DataError for an unknown key.
    static std::string KindOf(std::string_view key);

    // Each successful load holds one reference until its handle or its asset is released. Loads of one key give the
    // same object. Whoever still holds the shared pointer after a release can go on using it.
    static AssetHandle Load(std::string_view key, AssetType type);
    template <class T>
    static AssetHandle Load(std::string_view key) {
        return Load(key, AssetType::Of<T>());
    }
    // Calls back in the next frame, never inside this call.
    static AssetHandle LoadAsync(std::string_view key, AssetType type, Callback done);
    static void Release(const Asset& asset);

    // For assets that other assets refer to: it takes no reference and lasts while it is held. Throws DataError.
    template <class T>
    static std::shared_ptr<T> Share(std::string_view key) {
        return std::static_pointer_cast<T>(Fetch(key, AssetType::Of<T>()));
    }

    // Replaces the scene at the start of the next frame and then calls back, with a failure too.
    static AssetHandle LoadScene(std::string_view key, Callback done);
    // At once, between frames. Throws DataError.
    static void LoadSceneNow(std::string_view key);

    // Lets go of the assets without references that have not been asked for lately.
    static void UnloadUnused();
    static size_t LoadedCount();
    static int ReferenceCount(std::string_view key);

    // Files by their path inside the pack. A path that leads out of it throws DataError, as does reading a missing one.
    // Any thread may read them. Each read tests the file's checksum: a damaged file throws too, and ends the game.
    // PackFile is for libraries that open the file themselves, and reads it through for that test.
    static std::filesystem::path PackFile(std::string_view file);
    static bool HasPackFile(std::string_view file);
    static std::string ReadPackFile(std::string_view file);
    // The file behind a key.
    static std::filesystem::path FileOf(std::string_view key);

private:
    friend class AssetHandle;

    static std::shared_ptr<Asset> Fetch(std::string_view key, AssetType type);
    static AssetHandle Begin(std::function<std::shared_ptr<Asset>()> work);
    static AssetHandle FinishNextFrame(AssetHandle handle, Callback done);
};

} // namespace engine
