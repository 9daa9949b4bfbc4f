// Replaces the scene by one from the catalog, in a later frame. Callers poll TaskTag. There is one load at a time, and
// a new request overwrites the state of the last.
#pragma once

#include "engine/core/records/enum_names.h"

#include <string>

namespace DiroDA {

ENGINE_ENUM(LoadSceneTaskTag, int8_t, Wait, Loading, LoadSuccess, LoadFailed);

class AaLoadSceneTaskActuator {
public:
    static void ReqLoadSceneAsync(const std::string& sceneTag);

    static LoadSceneTaskTag TaskTag();
    static const std::string& SceneTag();
    static const std::string& SceneSignature();
    static bool IsAsyncLoadTask() { return TaskTag() != LoadSceneTaskTag::Wait; }
};

} // namespace DiroDA
