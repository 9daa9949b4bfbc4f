#include "framework/kit/log/engine_event_monitor.h"

#include "engine/device/application.h"

namespace DiroDA {

namespace Application = engine::Application;

EntMonitorBaseWidgetT0& LogKitEngineEventMonitor::EngineMonitorDepot() {
    static EntMonitorBaseWidgetT0 monitors;
    return monitors;
}

void LogKitEngineEventMonitor::BootUp() {
    BootUpActuator("LogKitEngineEventMonitor");
}

void LogKitEngineEventMonitor::ShutOff() {
    Dispose();
    ShutOffActuator();
}

void LogKitEngineEventMonitor::OnCreate() {
    focusListener_ = Application::FocusChanged().Add([](bool focused) {
        if (!focused)
            TryNotify();
    });
    pauseListener_ = Application::PauseChanged().Add([](bool paused) {
        if (paused)
            TryNotify();
    });
    quitListener_ = Application::Quitting().Add(TryNotify);
}

void LogKitEngineEventMonitor::OnDestroy() {
    Application::FocusChanged().Remove(focusListener_);
    Application::PauseChanged().Remove(pauseListener_);
    Application::Quitting().Remove(quitListener_);
    TryNotify();
}

} // namespace DiroDA
