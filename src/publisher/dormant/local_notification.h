// Schedules a phone's local notifications through its native plugin, whose class and the game's activity are the
// settings `notification_plugin_class` and `main_activity_class`. What the native side throws reaches the caller.
#pragma once

#include "engine/core/geometry.h"
#include "engine/device/date_time.h"
#include "framework/foundation/vocabulary.h"

namespace DiroDA {

ENGINE_ENUM(NotificationExecuteMode, std::int32_t, Inexact, Exact, ExactAndAllowWhileIdle);

struct NotificationStyle {
    Color bgColor{}; // its alpha is dropped
    bool sound = true;
    bool vibrate = true;
    bool lights = true;
    std::string bigIcon{};
};

// Delays and periods are in whole seconds.
class AndroidLocalNotification {
public:
    static void SendNotification(int id, engine::TimeSpan delay, const std::string& title, const std::string& message);
    static void SendNotification(int id, std::int64_t delay, const std::string& title, const std::string& message,
                                 const NotificationStyle& style, NotificationExecuteMode executeMode);
    static void SendRepeatingNotification(int id, std::int64_t delay, std::int64_t timeout, const std::string& title,
                                          const std::string& message, const NotificationStyle& style);
    static void CancelNotification(int id);
};

} // namespace DiroDA
