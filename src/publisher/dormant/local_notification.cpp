/*
 * Turns notification requests into argument lists for static methods of the native plugin. Only
 * position tells the values apart, so the order in which each method appends them must match what
 * the plugin expects. Both kinds of schedule share the style block and end with the activity
 * class, which `Schedule` adds; a cancellation needs neither and goes straight to `CallPlugin`.
 */
#include "publisher/dormant/local_notification.h"

#include "engine/device/settings.h"
#include "engine/dormant/native_bridge.h"

namespace DiroDA {
namespace {

using Args = engine::NativeBridge::Args;

std::int64_t Milliseconds(std::int64_t seconds) {
    // Wraps instead of overflowing, which would be undefined for a signed type; that takes a delay
    // beyond about 9.2e15 seconds.
    return engine::WrappingMultiply(seconds, 1000);
}

int ColorNumber(Color color) {
    // Clamping keeps each channel within 0 to 255, so none spills into its neighbour's bits. Red
    // 1, green 0.5 and blue 0 give 255, 128 and 0, which pack to 0xFF8000.
    const auto byte = [](float channel) { return RoundToInt(engine::Clamp01(channel) * 255); };
    return byte(color.r) << 16 | byte(color.g) << 8 | byte(color.b);
}

void AppendStyle(Args& args, const NotificationStyle& style) {
    // The three switches travel as the integers 0 or 1, not as booleans.
    args.insert(args.end(), {int{style.sound}, int{style.vibrate}, int{style.lights}, style.bigIcon,
                             "notify_icon_small", ColorNumber(style.bgColor)});
}

void CallPlugin(const std::string& method, const Args& args) {
    engine::NativeBridge::Current().CallStatic(engine::Settings::Text("notification_plugin_class"), method, args);
}

void Schedule(const std::string& method, Args args) {
    args.push_back(engine::Settings::Text("main_activity_class"));
    CallPlugin(method, args);
}

} // namespace

void AndroidLocalNotification::SendNotification(int id, engine::TimeSpan delay, const std::string& title,
                                                const std::string& message) {
    // An int holds about 68 years of seconds. The default style leaves sound, vibration and lights
    // on.
    SendNotification(id, SaturatingCast<int>(delay.TotalSeconds()), title, message, {},
                     NotificationExecuteMode::Inexact);
}

void AndroidLocalNotification::SendNotification(int id, std::int64_t delay, const std::string& title,
                                                const std::string& message, const NotificationStyle& style,
                                                NotificationExecuteMode executeMode) {
    Args args{id, Milliseconds(delay), title, message, message};
    AppendStyle(args, style);
    args.push_back(ToUnderlying(executeMode));
    Schedule("SetNotification", std::move(args));
}

void AndroidLocalNotification::SendRepeatingNotification(int id, std::int64_t delay, std::int64_t timeout,
                                                         const std::string& title, const std::string& message,
                                                         const NotificationStyle& style) {
    Args args{id, Milliseconds(delay), title, message, message, Milliseconds(timeout)};
    AppendStyle(args, style);
    Schedule("SetRepeatingNotification", std::move(args));
}

void AndroidLocalNotification::CancelNotification(int id) {
    CallPlugin("CancelNotification", {Arg(id)});
}

} // namespace DiroDA
