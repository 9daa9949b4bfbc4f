/*
 * Starts a scene load and keeps its progress in one shared record, which callers poll. A request
 * stores the tag and the Loading state and passes the signature to the catalog; the completion
 * callback later turns the state into success or failure.
 */
#include "data/assets/scene_loader.h"

#include "data/assets/asset_category.h"
#include "engine/assets/catalog.h"
#include "engine/core/log.h"
#include "engine/core/records/value.h"
#include "engine/core/text.h"

namespace DiroDA {

using namespace engine;

namespace {

struct SceneLoad {
    LoadSceneTaskTag state = LoadSceneTaskTag::Wait;
    std::string sceneTag;
};

SceneLoad& LastLoad() {
    static SceneLoad load;
    return load;
}

void LoadSceneCompleteSignal(const AssetHandle& handle) {
    if (handle.Status() == LoadStatus::Succeeded) {
        LastLoad().state = LoadSceneTaskTag::LoadSuccess;
        return;
    }
    LastLoad().state = LoadSceneTaskTag::LoadFailed;
    Log::Error("[Catalog Load Scene Failed][Exception; {0} ]", handle.Error());
    Log::Exception(DataError(handle.Error()));
    // Only a failed handle is released here, since success has returned above with its handle
    // untouched.
    handle.Release();
}

} // namespace

void AaLoadSceneTaskActuator::ReqLoadSceneAsync(const std::string& sceneTag) {
    // A blank tag fails at once, and SceneTag still gives the tag of the request before it.
    if (IsBlank(sceneTag)) {
        LastLoad().state = LoadSceneTaskTag::LoadFailed;
        Log::Error("[Catalog Load Scene Failed][Scene Tag Is Illegal ]");
        return;
    }
    // The tag must be stored before the next line, because SceneSignature builds the signature
    // from it.
    LastLoad() = {LoadSceneTaskTag::Loading, sceneTag};
    Catalog::LoadScene(SceneSignature(), LoadSceneCompleteSignal);
}

LoadSceneTaskTag AaLoadSceneTaskActuator::TaskTag() {
    return LastLoad().state;
}

const std::string& AaLoadSceneTaskActuator::SceneTag() {
    return LastLoad().sceneTag;
}

const std::string& AaLoadSceneTaskActuator::SceneSignature() {
    return AssetSignatureAuxKit::TryObtainAssetSignature(AssetCategoryTag::ACT_Scene, SceneTag());
}

} // namespace DiroDA
