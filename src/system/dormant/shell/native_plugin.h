// Questions to the utility object of the shell's native plug-in. Where there is none, each has a default answer.
#pragma once

#include "framework/foundation/vocabulary.h"

namespace DiroDA {

struct AndroidNativePluginModule {
    // Made and initialised at the first use that finds its class; empty until then.
    static const Arg& AndroidNativePluginClass();
    static bool NativePluginIsInvalid() { return !AndroidNativePluginClass().HasValue(); }

    static int GetWifiSignalStrength(int numsOfLevel);
    static std::string GetApplicationName();
    static void MakeToast(const std::string& toastText, int duration);
    static std::string GetNetworkType();
    static std::string GetIMSI();
    static std::string GetMacAddress();
    static void OpenGMSite(const std::string& appCode, const std::string& token, const std::string& viewPage,
                           bool isDebug);
};

} // namespace DiroDA
