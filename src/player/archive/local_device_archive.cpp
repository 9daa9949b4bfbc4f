/*
 * Keeps the archive in the key-value store and finishes each request before returning. Lookup,
 * creation, loading and saving set their stage to a failure first and change it only once the
 * store has answered, so an early end leaves the failure standing. The identifiers and the last
 * loaded text share one static state that has no lock, so its callers belong on one thread.
 */
#include "player/archive/local_device_archive.h"

#include "engine/core/text.h"
#include "engine/device/device.h"
#include "engine/device/settings.h"
#include "engine/device/store/key_value_store.h"

namespace DiroDA {
namespace {

namespace Store = engine::KeyValueStore;

struct ArchiveState {
    // Unset means that the default identifier is used. A marked empty text counts as set, and
    // StoreArchive then refuses to write under it.
    std::optional<std::string> accountUid;
    std::optional<std::string> archiveUid;
    // Stays after a load until EraseLoader, ConferArchive or the next load replaces it.
    std::string loadedText;
};

ArchiveState& State() {
    static ArchiveState state;
    return state;
}

bool StoreArchive(const std::string& uid, const std::string& content) {
    // The tests run from left to right, so blank content never reaches the store and cannot
    // replace a good archive.
    return !engine::IsBlank(uid) && !engine::IsBlank(content) && Store::SetString(uid, content);
}

} // namespace

std::string LocalPlayerAccountInfo::LocalPlayerAccountUidDftVal() {
    return "LocalPlayerAccountUidDft_" + engine::Settings::Text("archive_key_tail");
}

std::string LocalPlayerAccountInfo::LocalPlayerAccountUid() {
    return State().accountUid.value_or(LocalPlayerAccountUidDftVal());
}

// Shares its default with the account identifier, but marking the account alone does not move the
// archive to another key.
std::string LocalPlayerAccountInfo::LocalPlayerArchiveUid() {
    return State().archiveUid.value_or(LocalPlayerAccountUidDftVal());
}

void LocalPlayerAccountInfo::MarkPlayerAccountUid(std::string uid) {
    State().accountUid = std::move(uid);
}

void LocalPlayerAccountInfo::MarkPlayerArchiveUid(std::string uid) {
    State().archiveUid = std::move(uid);
}

void LocalDeviceAccountArchiveGetter::ReqGetAccountArchiveFromBackend() {
    using enum GetAccountArchiveStageTag;
    // Stays if the store throws below. Were that taken for a missing archive, a login could create
    // a new one over the player's old one.
    GetAccountTaskStage = GetFailedWithError;
    Guard([] {
        const bool stored = LocalDevicePlayerArchiveLoader::BackendHasPlayerPropertyArchive();
        GetAccountTaskStage = stored ? GetSuccess : GetFailedForAccountArchiveNotExist;
    });
}

void LocalDeviceAccountArchiveCreator::ReqCreateAccountArchiveToBackend(const std::string& archiveContent) {
    using enum CreateAccountArchiveStageTag;
    // No guard stands here: a throw from the store reaches the caller, with this failure already
    // set.
    CreateAccountTaskStage = CreateFailedWithError;
    if (StoreArchive(LocalPlayerAccountInfo::LocalPlayerArchiveUid(), archiveContent))
        CreateAccountTaskStage = CreateSuccess;
}

void LocalDevicePlayerArchiveLoader::ReqLoadPlayerArchiveFromBackend() {
    LoadPlayerArchive(LocalPlayerAccountInfo::LocalPlayerArchiveUid());
}

void LocalDevicePlayerArchiveLoader::LoadPlayerArchive(const std::string& uid) {
    using enum LoadArchiveStageTag;
    // Drops the earlier text first, so that a failed load cannot leave it behind for
    // AcquireArchive.
    EraseLoader();
    LoadTaskStage = LoadFailedWithError;
    if (engine::IsBlank(uid))
        return;
    Guard([&uid] {
        if (HasPlayerPropertyArchive(uid)) {
            // The text is in place before the stage says success; if the read throws, the stage
            // stays LoadFailedWithError and the text empty.
            ConferArchive(Store::GetString(uid));
            LoadTaskStage = LoadSuccess;
        } else {
            LoadTaskStage = LoadFailedForArchiveNotExist;
        }
    });
}

bool LocalDevicePlayerArchiveLoader::BackendHasPlayerPropertyArchive() {
    return HasPlayerPropertyArchive(LocalPlayerAccountInfo::LocalPlayerArchiveUid());
}

bool LocalDevicePlayerArchiveLoader::HasPlayerPropertyArchive(const std::string& uid) {
    // Tells only that the key is there. A blank text under it still loads with success, and the
    // unpack request then refuses it.
    return Store::HasKey(uid);
}

std::string LocalDevicePlayerArchiveLoader::AcquireArchive() {
    return State().loadedText;
}

void LocalDevicePlayerArchiveLoader::ConferArchive(std::string content) {
    State().loadedText = std::move(content);
}

void LocalDevicePlayerArchiveSaver::ReqSavePlayArchiveToBackend(const std::string& archiveContent) {
    SavePlayerArchive(LocalPlayerAccountInfo::LocalPlayerArchiveUid(), archiveContent);
}

void LocalDevicePlayerArchiveSaver::SavePlayerArchive(const std::string& archiveUid,
                                                      const std::string& archiveContent) {
    SaveTaskStage = SaveArchiveStageTag::SaveFailed;
    if (StoreArchive(archiveUid, archiveContent))
        SaveTaskStage = SaveArchiveStageTag::SaveSuccess;
}

// Touches neither the save stage nor the loaded text, so AcquireArchive may still give the deleted
// archive.
void LocalDevicePlayerArchiveSaver::DelPlayerPropertyArchive(const std::string& archiveUid) {
    Store::DeleteKey(archiveUid);
}

bool NetworkToolKit::DeviceHasNetwork() {
    return engine::Device::Reachability() != engine::NetworkReachability::NotReachable;
}

} // namespace DiroDA
