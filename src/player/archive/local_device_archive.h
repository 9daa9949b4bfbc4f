#pragma once

#include <string>

#include "framework/foundation/vocabulary.h"

// The archive in the device store: one text under the archive identifier. Every request has finished when it returns,
// and a write that reports success is on the disk. "Backend" means that store; there is no server.

namespace DiroDA {

ENGINE_ENUM(AuthenticationStageTag, int, WaitAuthRequest, ImpAuth, AuthenticationSuccess, AuthenticationFailWithError);
ENGINE_ENUM(GetAccountArchiveStageTag, int, WaitGetRequest, Getting, GetSuccess, GetFailedWithError,
            GetFailedForAccountArchiveNotExist);
ENGINE_ENUM(CreateAccountArchiveStageTag, int, WaitCreateRequest, Creating, CreateSuccess, CreateFailedWithError);
ENGINE_ENUM(LoadArchiveStageTag, std::int8_t, WaitLoadRequest, Loading, LoadSuccess, LoadFailedWithError,
            LoadFailedForArchiveNotExist);
ENGINE_ENUM(SaveArchiveStageTag, std::int8_t, WaitSaveRequest, Saving, SaveSuccess, SaveFailed);

struct LocalPlayerAccountInfo {
    // Ends with the setting `archive_key_tail`; changing that hides every existing save.
    static std::string LocalPlayerAccountUidDftVal();
    static std::string LocalPlayerAccountUid();
    static std::string LocalPlayerArchiveUid();
    static void MarkPlayerAccountUid(std::string uid);
    static void MarkPlayerArchiveUid(std::string uid);
};

struct LocalDeviceAuthenticationActor {
    static constexpr AuthenticationStageTag AuthenticationTaskStage = AuthenticationStageTag::WaitAuthRequest;
    // A local account needs none.
    static void ReqAuthenticationToBackend(const Arg& /*authContent*/) {}
};

struct LocalDeviceAccountArchiveGetter {
    static inline GetAccountArchiveStageTag GetAccountTaskStage = GetAccountArchiveStageTag::WaitGetRequest;
    // A store that cannot be read is an error, never "no archive".
    static void ReqGetAccountArchiveFromBackend();
};

struct LocalDeviceAccountArchiveCreator {
    static inline CreateAccountArchiveStageTag CreateAccountTaskStage = CreateAccountArchiveStageTag::WaitCreateRequest;
    static void ReqCreateAccountArchiveToBackend(const std::string& archiveContent);
};

struct LocalDevicePlayerArchiveLoader {
    static inline LoadArchiveStageTag LoadTaskStage = LoadArchiveStageTag::WaitLoadRequest;

    static void ReqLoadPlayerArchiveFromBackend();
    static void LoadPlayerArchive(const std::string& uid);
    static bool BackendHasPlayerPropertyArchive();
    static bool HasPlayerPropertyArchive(const std::string& uid);

    // The text last read; empty when there is none.
    static std::string AcquireArchive();
    static void ConferArchive(std::string content);
    static bool HasArchive() { return !AcquireArchive().empty(); }
    static void EraseLoader() { ConferArchive({}); }
};

struct LocalDevicePlayerArchiveSaver {
    static inline SaveArchiveStageTag SaveTaskStage = SaveArchiveStageTag::WaitSaveRequest;

    static void ReqSavePlayArchiveToBackend(const std::string& archiveContent);
    static void SavePlayerArchive(const std::string& archiveUid, const std::string& archiveContent);
    static void DelPlayerPropertyArchive(const std::string& archiveUid);
};

struct NetworkToolKit {
    // The device's own report; no connection is opened.
    static bool DeviceHasNetwork();
};

} // namespace DiroDA
