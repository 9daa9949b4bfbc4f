/*
 * Loads catalog assets, at once or through a table of waiting tasks, and hands them out as parcels
 * that carry a token. Request only queues a task; TryDoAsyncLoadTask starts it, and its completion
 * takes it off the table and calls its signal with the parcel or a failure. Both ways of loading
 * register the parcel in a second table, which ReqReleaseAsset consults before it gives the asset
 * back to the catalog. BootUp must come before any verified load, since the inventory of
 * signatures is empty until then. The two tables are shared by all callers and have no lock.
 */
#include "data/assets/asset_loader.h"

#include "engine/core/text.h"
#include "framework/foundation/token.h"

#include <map>

namespace DiroDA {
namespace {

using engine::AssetHandle;
using engine::Catalog;
using engine::IsBlank;
using AssetKind = AssetLoaderWidget::AssetKind;
using Signal = AssetLoaderWidget::Signal;

// A task leaves its table when it is cancelled or its load completes.
struct AssetAsyncLoadTask {
    AssetKind kind;
    std::string signature;
    Signal signal;
    // Keeps a later walk from starting the same load again while the task waits in the table for
    // its completion.
    bool started = false;
};

OrderedMap<int, AssetAsyncLoadTask>& OnAirTasks() {
    static OrderedMap<int, AssetAsyncLoadTask> tasks;
    return tasks;
}

// Weak, because the catalog keeps the assets: nothing here then outlives the engine's shut-down.
std::map<int, std::weak_ptr<AssetReqParcelBase>>& OnAirParcels() {
    static std::map<int, std::weak_ptr<AssetReqParcelBase>> parcels;
    return parcels;
}

// Wraps a loaded asset and registers the parcel under a new token. The table alone does not keep
// the parcel alive, so the receiver must hold on to it until it is passed to ReqReleaseAsset. The
// handle must have a result.
AssetParcelBasePtr PutOnAir(const AssetKind& kind, const std::string& signature, const AssetHandle& handle) {
    const AssetParcelBasePtr parcel = kind.wrap(handle.Result());
    parcel->ParcelToken = TokenSingletonGenKitWidget<AssetReqParcelBase>::GenToken();
    parcel->AssetSignature = signature;
    parcel->AssetObject = handle.Result();
    OnAirParcels()[parcel->ParcelToken] = parcel;
    return parcel;
}

// Calls the signal at once, before the request has returned to its caller, so a caller must be
// ready for Failed before it has any token. The signal must not be null.
int RefuseRequest(const AssetKind& kind, const Signal& signal, std::string_view asset) {
    Guard([&] { signal(AssetLoaderWidget::InvalidAsyncLoadTaskToken, AssetAsyncLoadResult::Failed, nullptr); },
          [&](const std::exception& failure) {
              Log::Error("[ERROR][AssetLoaderWidget.ReqAsyncLoadAsset Task Dispatch AssetParcel Has Exception]"
                         "{0}[Exception: {1} ][AssetT: {2} ]",
                         asset, failure, kind.name);
          });
    return AssetLoaderWidget::InvalidAsyncLoadTaskToken;
}

std::string TaskFields(int token, const AssetAsyncLoadTask& task) {
    return Format("[TaskToken: {0} ][AssetSignature: {1} ]", token, task.signature);
}

// The returned handler refers to the task and the title without copying them, so it must be used
// while both still exist.
auto TaskReport(std::string_view title, int token, const AssetAsyncLoadTask& task) {
    return [title, token, &task](const std::exception& failure) {
        Log::Error("{0}{1}[Exception: {2} ][AssetT: {3} ]", title, TaskFields(token, task), failure, task.kind.name);
    };
}

// Runs when a load ends, well or badly. The `task` passed in is the completion's own copy, so it
// stays valid after the table's entry is erased; the signal has to come from the table, because
// that copy has none.
void HandleCompletedSignal(int token, const AssetAsyncLoadTask& task, const AssetHandle& handle) {
    // A token no longer in the table means the task was cancelled while its load was running.
    const bool wanted = OnAirTasks().contains(token);
    const Signal signal = wanted ? std::move(OnAirTasks().at(token).signal) : nullptr;
    // The entry goes before the signal is called, so the signal may itself request or cancel loads
    // and finds this task already gone.
    OnAirTasks().erase(token);
    if (handle.Result() && wanted) {
        // The parcel is made inside the guard, so a failure to wrap the asset is reported like one
        // thrown by the signal. The handle is not released on this path, because the asset now
        // belongs to the parcel until ReqReleaseAsset.
        Guard([&] { signal(token, AssetAsyncLoadResult::Success, PutOnAir(task.kind, task.signature, handle)); },
              TaskReport("[ERROR][AssetLoaderWidget AssetAsyncLoad Task Dispatch AssetParcel Has Exception]", token,
                         task));
        return;
    }
    // A failed load is logged even if it was cancelled, though then nobody is signalled.
    if (!handle.Result()) {
        Log::Error("[ERROR][AssetLoaderWidget AssetAsyncLoad Task Failed]{0}[AssetT: {1} ][{2}]",
                   TaskFields(token, task), task.kind.name, handle.Error());
        Log::Exception(engine::DataError(handle.Error()));
    }
    // A wanted load with a result has returned above, so this one has failed.
    if (wanted) {
        Guard([&] { signal(token, AssetAsyncLoadResult::Failed, nullptr); },
              [&](const std::exception& failure) {
                  Log::Error("[ERROR][AssetLoaderWidget AssetAsyncLoad Failed Task Dispatch Fail Signal Has Exception]"
                             "{0}[Exception: {1} ]",
                             TaskFields(token, task), failure);
              });
    }
    // Reached by failed loads and by cancelled ones. A cancelled load that succeeded gives its
    // asset back here.
    handle.Release();
}

void BootLoadTask(int token, const AssetAsyncLoadTask& task) {
    // The completion has its own copy of the task's name, to report a failure even after a cancel.
    const AssetAsyncLoadTask named{task.kind, task.signature};
    Catalog::LoadAsync(task.signature, task.kind.type,
                       [token, named](const AssetHandle& handle) { HandleCompletedSignal(token, named, handle); });
}

} // namespace

// Skips empty notes and puts an arrow after each of the others, the last included: "a", "" and "b"
// give "a -> b -> ".
std::string AssetReqParcelBase::ObtainAssetParcelMsgText() const {
    std::string text;
    for (const std::string& note : AssetParcelMsg)
        text += note.empty() ? "" : note + " -> ";
    return text;
}

void AssetLoaderWidget::BootUp() {
    BootUpActuator("AssetLoaderWidget");
    AssetSignatureDepot::SniffAaLocalAsset();
}

// With `verify`, an asset missing from the inventory gives null without any log. Without it, a
// blank signature or a failed load is logged and also gives null.
AssetParcelBasePtr AssetLoaderWidget::Load(const AssetKind& kind, const std::string& signature, bool verify) {
    if (verify && !AssetExists(signature))
        return nullptr;
    if (IsBlank(signature)) {
        Log::Error("[ERROR]:[AssetLoaderWidget.ReqLoadAsset][AssetSignature Is Illegal][AssetT: {0} ]", kind.name);
        return nullptr;
    }
    const AssetHandle handle = Catalog::Load(signature, kind.type);
    if (handle.Result())
        return PutOnAir(kind, signature, handle);
    const std::string details =
        Format("[AssetSignature: {0} ][AssetT: {1} ][Exception; {2} ]", signature, kind.name, handle.Error());
    Log::Error("[ERROR]:[AssetLoaderWidget.TryLoadAsset Failed][Catalog Load Asset Failed]{0}", details);
    Log::Exception(engine::DataError(handle.Error()));
    // The failed handle still has to be released, and only after its error has been read for the
    // logs above.
    handle.Release();
    Log::Error("[ERROR]:[AssetLoaderWidget.ReqLoadAsset][Catalog Load Asset Failed]{0}", details);
    return nullptr;
}

AssetParcelBasePtr AssetLoaderWidget::Load(const AssetKind& kind, AssetCategoryTag category, std::string_view name,
                                           bool verify) {
    const std::string& signature = AssetSignatureAuxKit::TryObtainAssetSignature(category, name);
    // A bad category or name gives the empty signature, which is never in the inventory, so a
    // verified call returns here silently and the messages below serve unverified calls only.
    if (verify && !AssetExists(signature))
        return nullptr;
    if (signature.empty()) {
        Log::Error(AssetAuxKit::AssetCategoryArgIsIllegal(category)
                       ? "[ERROR]:[AssetLoaderWidget.ReqLoadAsset][AssetCategoryTag Is Illegal]{0}"
                       : "[ERROR]:[AssetLoaderWidget.ReqLoadAsset][AssetName Is Illegal]{0}",
                   Format("[AssetCategory: {0} ][AssetT: {1} ]", category, kind.name));
        return nullptr;
    }
    // Passes false because the check, if wanted, has already been made.
    const AssetParcelBasePtr parcel = Load(kind, signature, false);
    if (!parcel)
        Log::Error("[ERROR]:[AssetLoaderWidget.ReqLoadAsset][Catalog Load Asset Failed]"
                   "[AssetCategory: {0} ][AssetName: {1} ][AssetSignature: {2} ][AssetT: {3} ]",
                   category, name, signature, kind.name);
    return parcel;
}

// Returns the token that cancels the task. A null signal is logged and refused without a call; any
// other refusal reaches the signal as Failed, and both return InvalidAsyncLoadTaskToken.
int AssetLoaderWidget::Request(const AssetKind& kind, const std::string& signature, Signal signal, bool verify) {
    const std::string asset = Format("[AssetSignature: {0} ]", signature);
    if (!signal) {
        Log::Error("[ERROR]:[AssetLoaderWidget.ReqAsyncLoadAsset][AsyncLoadEvent Arg Is Null]{0}[AssetT: {1} ]", asset,
                   kind.name);
        return InvalidAsyncLoadTaskToken;
    }
    // A verified request must be in the inventory, while an unverified one need only have a
    // signature that is not blank. Only the second kind of refusal is logged.
    if (verify ? !AssetExists(signature) : IsBlank(signature)) {
        if (!verify)
            Log::Error("[ERROR]:[AssetLoaderWidget.ReqAsyncLoadAsset][AssetName Is Illegal][AssetT: {0} ]", kind.name);
        return RefuseRequest(kind, signal, asset);
    }
    const int token = TokenSingletonGenKitWidget<AssetAsyncLoadTask>::GenToken();
    // Nothing loads yet: the task waits for the next TryDoAsyncLoadTask.
    OnAirTasks().Add(token, {kind, signature, std::move(signal)});
    return token;
}

int AssetLoaderWidget::Request(const AssetKind& kind, AssetCategoryTag category, std::string_view name, Signal signal,
                               bool verify) {
    const std::string asset = Format("[AssetCategory: {0} ][AssetName: {1} ]", category, name);
    if (!signal) {
        Log::Error("[ERROR]:[AssetLoaderWidget.ReqAsyncLoadAsset][AsyncLoadEvent Arg Is Null]{0}[AssetT: {1} ]", asset,
                   kind.name);
        return InvalidAsyncLoadTaskToken;
    }
    const std::string& signature = AssetSignatureAuxKit::TryObtainAssetSignature(category, name);
    // The signal is moved only on this path, so it can still be called in the refusal below. The
    // false skips a second look at the inventory.
    if (verify ? AssetExists(signature) : !signature.empty())
        return Request(kind, signature, std::move(signal), false);
    // If the name is blank and the category is ACT_Unknown as well, the name is the one reported.
    if (!verify && IsBlank(name))
        Log::Error(
            "[ERROR]:[AssetLoaderWidget.ReqAsyncLoadAsset][AssetName Is Illegal][AssetCategory: {0} ][AssetT: {1} ]",
            category, kind.name);
    else if (!verify)
        Log::Error("[ERROR]:[AssetLoaderWidget.ReqAsyncLoadAsset][AssetCategoryTag Is Illegal]{0}[AssetT: {1} ]", asset,
                   kind.name);
    return RefuseRequest(kind, signal, Format("[AssetCategoryTag: {0} ][AssetName: {1} ]", category, name));
}

// Must be called repeatedly, since queued tasks start nowhere else. A task for which Guard returns
// false stays unstarted and is tried again at the next call.
void AssetLoaderWidget::TryDoAsyncLoadTask() {
    // Starting a load calls nobody back, so the table cannot change under this walk.
    for (auto& entry : OnAirTasks())
        if (!entry.second.started)
            entry.second.started =
                Guard([&] { BootLoadTask(entry.first, entry.second); },
                      TaskReport("[ERROR][AssetLoaderWidget AssetAsyncLoad Task BootUp Has Exception]", entry.first,
                                 entry.second));
}

// A task not yet started never loads. One already started runs to its end, but its signal is not
// called and HandleCompletedSignal releases the asset.
void AssetLoaderWidget::ReqCancelAssetAsyncLoadTask(int token) {
    OnAirTasks().erase(token);
}

// Gives the asset back only if the parcel is the very one registered under its token. Each refusal
// is logged and leaves the parcel and the table as they were.
void AssetLoaderWidget::ReqReleaseAsset(AssetParcelBasePtr parcel) {
    if (!parcel) {
        Log::Error("[ERROR]:[AssetLoaderWidget.ReqReleaseAsset][AssetParcel Is Null]");
        return;
    }
    const auto refuse = [&](std::string_view reason) {
        Log::Error(
            "[ERROR]:[AssetLoaderWidget.ReqReleaseAsset]{0}[ParcelToken: {1} ][AssetSignature: {2} ][AssetT: {3} ]",
            reason, parcel->ParcelToken, parcel->AssetSignature, TypeName(parcel->AssetClass()));
    };
    const auto onAir = OnAirParcels().find(parcel->ParcelToken);
    if (!parcel->AssetObject) {
        refuse("[AssetParcel AssetObject Is Null]");
    } else if (onAir == OnAirParcels().end()) {
        // A second release of the same parcel ends up refused, because the first one removed its
        // entry.
        refuse("[NOT Find Parcel Token In Repo][AssetParcel May Released]");
    } else if (onAir->second.lock() != parcel) {
        // Also covers an entry whose own parcel has expired, since lock() then gives null.
        refuse("[In AssetParcel NOT Matched In Repo Instance]");
    } else {
        OnAirParcels().erase(onAir);
        // Needs the parcel's AssetObject, so it comes before the parcel is erased.
        Catalog::Release(*parcel->AssetObject);
        parcel->EraseParcel();
    }
}

} // namespace DiroDA
