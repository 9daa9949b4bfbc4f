/*
 * Reports archive trouble as an error line in the log and as a call to the one tip hook. A later
 * SetTip replaces the earlier hook, and without a hook only the log line remains.
 */
#include "player/archive/archive_trouble.h"

#include "engine/device/device.h"
#include "engine/device/store/key_value_store.h"

namespace DiroDA {
namespace {

ArchiveTrouble::Tip& TipHook() {
    static ArchiveTrouble::Tip tip;
    return tip;
}

} // namespace

void ArchiveTrouble::SetTip(Tip tip) {
    TipHook() = std::move(tip);
}

void ArchiveTrouble::Report(ArchiveTroubleTag trouble, const std::string& stageName) {
    // Only the writing troubles ask for the store's write error; for the others it would say
    // nothing about the cause.
    const bool writing = trouble == ArchiveTroubleTag::CannotCreate || trouble == ArchiveTroubleTag::CannotSave;
    const std::string storeError = writing ? engine::KeyValueStore::LastWriteError() : std::string();
    Log::Error("[Player Archive Error][{0}][Stage: {1} ][Folder: {2} ]{3}", trouble, stageName,
               engine::Device::PersistentDataPath().string(),
               storeError.empty() ? storeError : Format("[Store: {0} ]", storeError));
    ShowTip(trouble);
}

void ArchiveTrouble::ShowTip(ArchiveTroubleTag trouble) {
    // Calls a copy, so a tip that sets a new hook does not destroy the function that is running.
    if (const Tip tip = TipHook())
        Guard([&] { tip(trouble); });
}

} // namespace DiroDA
