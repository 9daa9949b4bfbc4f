/*
 * Hands out and takes back clones by asset signature, with one pool registered per signature. A
 * synchronous request loads the template on the spot if need be and returns a clone. A valid
 * asynchronous request is merely recorded under a token; DispatchObtainGoInstAsyncTask starts its
 * load and runs its callback, so it has to be called repeatedly until the request is answered or
 * times out. Locks are kept by signature as well, and the pools consult both locks and recorded
 * requests when ReqTryDisposeGoInstPool asks them to shrink or shut off.
 */
#include "data/pools/go_inst_pool_widget.h"

#include "data/pools/go_inst_pool.h"
#include "engine/core/text.h"
#include "engine/device/wall_clock.h"
#include "framework/foundation/token.h"

#include <map>

namespace DiroDA {
namespace {

using engine::IsBlank;
using PoolPtr = std::shared_ptr<EngineGoInstPool>;
using Service = EngineGoInstPoolWidget;

struct ObtainGoInstAsyncTask {
    std::string AssetSignature;
    Service::GoInstSignal ObtainGoInstSignal;
    Seconds TimeOutLength;
    // In UTC, so that a change to or from summer time moves no time-out.
    engine::DateTime TaskBeginTimeMark = engine::WallClock::UtcNow();

    // The clock starts when the request is recorded, not when loading starts. A negative length
    // counts as 0, which has timed out at once; with a length of 2.5, a request 2.4 seconds old
    // has not.
    bool TimedOut() const {
        return (engine::WallClock::UtcNow() - TaskBeginTimeMark).TotalSeconds() >= std::max(TimeOutLength.value, 0.0f);
    }
};

struct State {
    OrderedMap<std::string, PoolPtr> pools;
    // Lock counts. An entry is erased as soon as an unlock takes it below 1, so being present
    // means being locked.
    std::map<std::string, int> locks;
    OrderedMap<int, ObtainGoInstAsyncTask> requests;
};

State& Shared() {
    static State state;
    return state;
}

// These two give the reason for refusing a request, or nothing.
std::string ProblemWith(const std::string& signature, bool verify) {
    if (IsBlank(signature))
        return Format("[AssetSignature Is Illegal][AssetSignature: {0} ]", signature);
    if (verify && !AssetSignatureDepot::AssetExists(signature))
        return Format("[Asset NOT Existed][AssetSignature: {0} ]", signature);
    return {};
}

std::string AssetText(AssetCategoryTag category, std::string_view name) {
    return Format("[AssetCategory: {0} ][AssetName: {1} ][AssetSignature: {2} ]", category, name,
                  AssetSignatureAuxKit::TryObtainAssetSignature(category, name));
}

std::string ProblemWith(AssetCategoryTag category, std::string_view name, bool verify) {
    if (AssetAuxKit::AssetCategoryArgIsIllegal(category))
        return Format("[AssetCategoryTag Is Illegal][AssetCategory: {0} ]", category);
    if (!AssetAuxKit::AssetIsGoType(category))
        return Format("[AssetCategoryTag NOT Go Type][AssetCategory: {0} ]", category);
    if (IsBlank(name))
        return Format("[AssetName Is Illegal][AssetCategory: {0} ]", category);
    if (verify && !AssetSignatureDepot::AssetExists(category, name))
        return "[Asset NOT Existed]" + AssetText(category, name);
    return {};
}

// `describe` names the asset in an error line.
template <class Describer>
Ref<SceneObject> Obtain(const std::string& signature, const std::string& problem, Describer describe) {
    if (!problem.empty()) {
        Log::Error("[ERROR]:[EngineGoInstPoolWidget.ReqObtainGoInst]{0}", problem);
        return {};
    }
    // The check above has to come first, since a blank signature gives no pool to call. The
    // blocking boot has ended on return, so a clone can be taken straight away.
    const PoolPtr pool = Service::BootUpAndObtainGoInstPool(signature, true);
    const Ref<SceneObject> clone = pool->ReqAcquireEngineGoInst();
    if (!clone)
        Log::Error("[ERROR]:[EngineGoInstPoolWidget.ReqObtainGoInst][Obtain Go Inst From Pool Error]"
                   "{0}[Pool: {1} ][Block: {2} ][BootEnd: {3} ]",
                   describe(), signature, pool->BlockBootUpTag(), pool->BootUpProgressIsEnd());
    return clone;
}

int RefuseAsync(const Service::GoInstSignal& signal, std::string_view problem, std::string_view asset) {
    Log::Error("[ERROR]:[EngineGoInstPoolWidget.ReqObtainGoInstAsync]{0}", problem);
    // The callback runs before the caller receives the return value, so a refusal arrives first as
    // an empty clone and then as the invalid token.
    Guard([&] { signal(Service::InvalidGoInstAsyncTaskToken, {}); },
          [&](const std::exception& failure) {
              Log::Error("[ERROR][EngineGoInstPoolWidget.ReqObtainGoInstAsync Task Dispatch GoInst Has Exception]"
                         "{0}[Exception: {1} ]",
                         asset, failure);
          });
    return Service::InvalidGoInstAsyncTaskToken;
}

// The request is removed before its callback runs, so that it cannot be answered twice.
void Answer(int token, const PoolPtr& pool) {
    const ObtainGoInstAsyncTask request = std::move(Shared().requests.at(token));
    Shared().requests.erase(token);
    // No pool means that the request timed out, and the callback gets an empty clone. An exception
    // from the callback is logged here, so that the other requests of the same dispatch still get
    // their turn.
    Guard([&] { request.ObtainGoInstSignal(token, pool ? pool->ReqAcquireEngineGoInst() : nullptr); },
          [&](const std::exception&) {
              Log::Error("[ERROR][EngineGoInstPoolWidget ObtainGoInst Async Task Emit GoInst Exception]"
                         "[TaskToken: {0} ][AssetSignature: {1} ]",
                         token, request.AssetSignature);
          });
}

} // namespace

// A blocking call returns a pool whose load has ended, with or without a template. A non-blocking
// call returns null until the template is there, so its caller has to ask again.
PoolPtr Service::BootUpAndObtainGoInstPool(const std::string& signature, bool blocking) {
    if (IsBlank(signature))
        return nullptr;
    PoolPtr& pool = Shared().pools[signature];
    if (pool) {
        if (pool->ObtainPrototypeAssetSucceeded())
            return pool;
        if (!pool->BootUpProgressIsEnd() && !blocking)
            return nullptr;
        // Reached when the load failed, or when a blocking caller meets a pool that is still
        // loading asynchronously. The old load is cancelled and a new pool starts over, so a
        // failed load is tried again while a request waits.
        pool->ShutOffPool();
    }
    pool = std::make_shared<EngineGoInstPool>(signature);
    pool->BootUpPool(blocking);
    return blocking ? pool : nullptr;
}

Ref<SceneObject> Service::ReqObtainGoInst(const std::string& signature, bool verify) {
    return Obtain(signature, ProblemWith(signature, verify),
                  [&] { return Format("[AssetSignature: {0} ]", signature); });
}

Ref<SceneObject> Service::ReqObtainGoInst(AssetCategoryTag category, std::string_view name, bool verify) {
    return Obtain(AssetSignatureAuxKit::TryObtainAssetSignature(category, name), ProblemWith(category, name, verify),
                  [&] { return AssetText(category, name); });
}

void Service::ReqRefundGoInst(Ref<SceneObject> clone) {
    if (!clone) {
        Log::Error("[Refund Item Inst Error][Go Inst Is Null]");
        return;
    }
    const auto itemSign = clone->GetComponent<EngineGoInstPoolItemSign>();
    const PoolPtr pool = itemSign ? itemSign->PoolSign.lock() : nullptr;
    // A clone without a sign or a living pool cannot be reused and is destroyed. One already
    // marked idle is left alone, because the queue still holds it.
    if (!pool) {
        Log::Error(itemSign ? "[Refund Item Inst Error][Go Inst Pool Sing Is Null][{0}]"
                            : "[Refund Item Inst Error][Go Inst Pool Sing Comp Is Null][{0}]",
                   clone->Name());
        clone->Destroy();
    } else if (itemSign->InPoolTag) {
        Log::Error(
            "[Refund Item Inst Error][Go Inst Is Marked In Pool][ {0} ][AssetSignature: {1} ][BlockPoolTag: {2} ]",
            clone->Name(), pool->AssetSignature(), pool->BlockBootUpTag());
    } else {
        pool->ReqRefundEngineGoInst(itemSign);
    }
}

int Service::ReqObtainGoInstAsync(const std::string& signature, GoInstSignal signal, bool verify, Seconds timeOut) {
    // Checked before anything else, since a refusal further down is itself reported through this
    // callback.
    if (!signal) {
        Log::Error("[ERROR]:[EngineGoInstPoolWidget.ReqObtainGoInstAsync][GoInstSignal Arg Is Null]"
                   "[AssetSignature: {0} ]",
                   signature);
        return InvalidGoInstAsyncTaskToken;
    }
    if (const std::string problem = ProblemWith(signature, verify); !problem.empty())
        return RefuseAsync(signal, problem, Format("[AssetSignature: {0} ]", signature));
    const int token = TokenSingletonGenKitWidget<EngineGoInstPool>::GenToken();
    // Even if the pool is ready, the answer waits for a dispatch, so the caller has its token
    // before the callback runs.
    Shared().requests.Add(token, {signature, std::move(signal), timeOut});
    return token;
}

int Service::ReqObtainGoInstAsync(AssetCategoryTag category, std::string_view name, GoInstSignal signal, bool verify,
                                  Seconds timeOut) {
    if (!signal) {
        Log::Error("[ERROR]:[EngineGoInstPoolWidget.ReqObtainGoInstAsync][GoInstSignal Arg Is Null]"
                   "[AssetCategory: {0} ][AssetName: {1} ]",
                   category, name);
        return InvalidGoInstAsyncTaskToken;
    }
    std::string problem = ProblemWith(category, name, verify);
    if (problem.empty())
        return ReqObtainGoInstAsync(AssetSignatureAuxKit::TryObtainAssetSignature(category, name), std::move(signal),
                                    false, timeOut);
    if (AssetAuxKit::AssetCategoryArgIsIllegal(category))
        problem += Format("[AssetName: {0} ]", name);
    return RefuseAsync(signal, problem, Format("[AssetCategoryTag: {0} ][AssetName: {1} ]", category, name));
}

// Just the request goes; a load it started continues until disposal finds the pool neither locked
// nor awaited.
void Service::ReqCancelObtainGoInstTask(int token) {
    Shared().requests.erase(token);
}

bool Service::HasObtainTgtGoInstAsyncRequest(const std::string& signature) {
    return std::ranges::any_of(Shared().requests,
                               [&](const auto& entry) { return entry.second.AssetSignature == signature; });
}

void Service::DispatchObtainGoInstAsyncTask() {
    auto& requests = Shared().requests;
    // Callbacks may add or cancel requests, so both loops walk a copy of the tokens and look each
    // one up again. A request added meanwhile waits for the next dispatch.
    std::vector<int> tokens;
    for (const auto& [token, request] : requests)
        tokens.push_back(token);
    for (const int token : tokens) {
        const auto* request = requests.Find(token);
        if (const PoolPtr pool = request ? BootUpAndObtainGoInstPool(request->AssetSignature, false) : nullptr)
            Answer(token, pool);
    }
    // Time-outs come after the attempt to serve, so a request with a time-out of 0 still gets a
    // clone if the template is already loaded; otherwise it is answered empty in this same
    // dispatch.
    for (const int token : tokens)
        if (const auto* request = requests.Find(token); request && request->TimedOut())
            Answer(token, nullptr);
}

void Service::ReqLockTgtPool(const std::string& signature) {
    if (!IsBlank(signature))
        ++Shared().locks[signature];
}

void Service::ReqUnLockTgtPool(const std::string& signature) {
    // After two locks the count goes 2, 1, 0 and the second unlock erases it. An unlock without a
    // lock takes a new 0 to -1, which is erased too, so no debt carries over to a later lock.
    if (--Shared().locks[signature] < 1)
        EraseTgtPoolLockSignal(signature);
}

void Service::EraseTgtPoolLockSignal(const std::string& signature) {
    Shared().locks.erase(signature);
}

bool Service::GoInstPoolHasLockSignal(const std::string& signature) {
    return Shared().locks.contains(signature);
}

void Service::ReqTryDisposeGoInstPool() {
    for (const PoolPtr& pool : Shared().pools.Values()) {
        pool->ReqTryDisposePool();
        // A pool that merely trimmed its idle clones stays registered; one that shut off leaves
        // the map, and the next request builds a new one.
        if (pool->PoolIsShutOff())
            Shared().pools.erase(pool->AssetSignature());
    }
}

} // namespace DiroDA
