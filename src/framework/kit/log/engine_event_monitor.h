// Tells its listeners of the moments after which the process may end: focus lost, pause, quit, and the end of this
// actuator. Log writers listen so that their buffered lines reach the file in time.
#pragma once

#include "framework/core/ent_monitor.h"
#include "framework/logic/actuator.h"

namespace DiroDA {

class LogKitEngineEventMonitor : public SingletonActuatorBaseWidget<LogKitEngineEventMonitor> {
public:
    static constexpr int InvalidToken = 0;

    static void BootUp();
    // Drops the listeners without calling them.
    static void ShutOff();

    static int AddEventMonitor(std::function<void()> monitor) {
        return EngineMonitorDepot().AddEventMonitor(std::move(monitor));
    }
    static void RemoveEventMonitor(int token) { EngineMonitorDepot().RemoveEventMonitor(token); }
    static void TryNotify() { EngineMonitorDepot().Notify(); }
    static void Dispose() { EngineMonitorDepot().Dispose(); }

private:
    static EntMonitorBaseWidgetT0& EngineMonitorDepot();
    void OnCreate() override;
    void OnDestroy() override;

    engine::ListenerId focusListener_ = 0;
    engine::ListenerId pauseListener_ = 0;
    engine::ListenerId quitListener_ = 0;
};

} // namespace DiroDA
