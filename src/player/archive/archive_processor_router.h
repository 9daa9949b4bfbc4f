/*
 * Gives the login and the save queue one set of names for authentication, account lookup,
 * creation, loading, unpacking, packing and saving. It keeps no state: stages are read where the
 * store and the codec hold them, and requests go straight to the chosen types. Text from the
 * loader feeds the unpacker, and text from the packer feeds the creator or the saver, so the store
 * and the format must agree on the content type.
 */
#pragma once

#include "player/archive/archive_codec.h"
#include "player/archive/local_device_archive.h"

namespace DiroDA {

// Naming the type is enough to declare a function that returns it; a caller of that function needs
// the full definition.
struct OtherPlayerEncByteBlockEncodeJsonArchiveToJsonPropertyUnPacker;

// The one place that says which store and which archive format the login and the save queue use.
struct ArchiveProcessorRouter {
    using Loader = LocalDevicePlayerArchiveLoader;
    using Packer = PlayerPropertyToHexTextEncodeJsonArchivePacker;
    using UnPacker = HexTextEncodeJsonArchiveToPlayerPropertyUnPacker;

    // With this store the stage stays WaitAuthRequest even after a request, so a caller must not
    // wait for AuthenticationSuccess.
    static AuthenticationStageTag AuthenticationTaskStage() {
        return LocalDeviceAuthenticationActor::AuthenticationTaskStage;
    }
    // A reference to the function itself, so its signature follows the chosen type without a
    // second place to edit.
    static constexpr auto& ReqAuthenticationToBackend = LocalDeviceAuthenticationActor::ReqAuthenticationToBackend;

    static GetAccountArchiveStageTag GetAccountTaskStage() {
        return LocalDeviceAccountArchiveGetter::GetAccountTaskStage;
    }
    static constexpr auto& ReqGetAccountArchiveFromBackend =
        LocalDeviceAccountArchiveGetter::ReqGetAccountArchiveFromBackend;

    static CreateAccountArchiveStageTag CreateAccountTaskStage() {
        return LocalDeviceAccountArchiveCreator::CreateAccountTaskStage;
    }
    static constexpr auto& ReqCreateAccountArchiveToBackend =
        LocalDeviceAccountArchiveCreator::ReqCreateAccountArchiveToBackend;

    // The store keeps this stage in a variable, so a function reads it afresh at each call; the
    // codec's stages are functions already and are bound directly.
    static LoadArchiveStageTag LoadTaskStage() { return Loader::LoadTaskStage; }
    static constexpr auto& ReqLoadPlayerArchiveFromBackend = Loader::ReqLoadPlayerArchiveFromBackend;
    static constexpr auto& AcquirePlayerArchiveFormLoader = Loader::AcquireArchive;
    static constexpr auto& ConferArchiveToLoader = Loader::ConferArchive;
    static constexpr auto& EraseLoader = Loader::EraseLoader;

    static constexpr auto& UnPackTaskStage = UnPacker::UnPackTaskStage;
    static constexpr auto& ReqUnPackLocalPlayerPropertyDataFromPlayerArchive =
        UnPacker::ReqUnPackLocalPlayerPropertyDataFromArchive;
    // Gives null until the stage reads UnPackSuccess, and again after EraseUnPacker.
    static constexpr auto& AcquirePropertyDataFromUnPacker = UnPacker::AcquirePropertyData;
    static constexpr auto& EraseUnPacker = UnPacker::EraseUnPacker;

    static constexpr auto& PackTaskStage = Packer::PackTaskStage;
    static constexpr auto& ReqPackLocalPlayerPropertyDataToArchive = Packer::ReqPackLocalPlayerPropertyDataToArchive;
    // Gives an empty text until the stage reads PackSuccess; saving that text would end in
    // SaveFailed.
    static constexpr auto& AcquirePlayerArchiveFormPacker = Packer::AcquireArchive;
    static constexpr auto& ErasePacker = Packer::ErasePacker;

    static SaveArchiveStageTag SaveTaskStage() { return LocalDevicePlayerArchiveSaver::SaveTaskStage; }
    static constexpr auto& ReqSavePlayArchiveToBackend = LocalDevicePlayerArchiveSaver::ReqSavePlayArchiveToBackend;

    static OtherPlayerEncByteBlockEncodeJsonArchiveToJsonPropertyUnPacker AcquireOtherPlayerArchiveUnPacker();
};

} // namespace DiroDA
