/*
 * Sends three static calls through the native bridge in a fixed order: language, play-time
 * statistics, and last Init with the service's constants.
 */
#include "player/dormant/backend/platform_service.h"

#include "engine/dormant/native_bridge.h"

namespace DiroDA {

void PlatformSdkInitActuator::InitSdk() {
    using Settings = PlatformServiceConst;
    const std::string sdk = "nivo.game.PlatformSdk";
    engine::NativeBridge& bridge = engine::NativeBridge::Current();
    bridge.CallStatic(sdk, "SetLanguage", {"Auto"});
    bridge.CallStatic(sdk, "EnablePlayDurationStatistics", {true});
    // The string_view constants become std::string for the argument list; the region type goes as
    // a plain int.
    bridge.CallStatic(sdk, "Init",
                      {std::string(Settings::PlatformClientId), std::string(Settings::PlatformClientToken),
                       std::string(Settings::PlatformServiceUrl), Settings::PlatformRegionType});
}

} // namespace DiroDA
