#pragma once

#include <string_view>

// The place for a game platform's account service. None exists here, so it is not configured and nothing starts it.

namespace DiroDA {

struct PlatformServiceConst {
    static constexpr std::string_view PlatformClientId{};
    static constexpr std::string_view PlatformClientToken{};
    static constexpr std::string_view PlatformServiceUrl{};
    static constexpr int PlatformRegionType = 0; // China
};

struct PlatformSdkInitActuator {
    // Throws NoSuchNativeClass without a native side that has the service.
    static void InitSdk();
};

} // namespace DiroDA
