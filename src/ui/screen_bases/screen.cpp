/*
 * Runs a screen's open and close as fixed sequences of overridable steps, and turns an operation
 * service with its result action into one task for the screen's queue. The close takes the bridge
 * down first, then drops the waiting tasks, and only then lets the screen's own steps erase what
 * the open built.
 */
#include "ui/screen_bases/screen.h"

#include "player/queue/property_data_operation_actuator.h"
#include "ui/screen_bases/feedback.h"

namespace DiroDA {

void UiScreenBasal::onOpen(const UiArgs& args) {
    TryExtractArgOnOpen(args);
    InitRunDataOnOpen();
    FetchUiCtlRefOnOpen();
    BuildCustomCtlOpDataOnOpen();
    AddUiCtlEventListenerOnOpen();
    AddPropertyDataEventListenerOnOpen();
    AddGameSignalListenerOnOpen();
    ActiveViewRoot();
    ReadGameDataAndBuildViewDataOnOpen();
    UpdateUiCtlView();
    // Marked last, so the bridge does not lead to a screen whose open is still running or was
    // ended by an exception.
    MarkUiBridge();
}

void UiScreenBasal::onClose() {
    UnMarkUiBridge();
    // Dropped before the steps below, since a task's closure may still refer to run data and nodes
    // that those erase.
    opTasks_.Dispose();
    saveMonitors_.Dispose();
    RemoveGameSignalListenerOnClose();
    RemovePropertyDataEventListenerOnClose();
    EraseCustomCtlOpDataOnClose();
    EraseUiCtlRefOnClose();
    NotifyDisposeAssetReqParcel();
    CleanRunDataOnClose();
    UIViewContextInterface::onClose();
}

void UiScreenBasal::RespondBtnOnClickEvent_CloseSelf() {
    CloseSelf();
    PlayCancelSound();
}

bool UiScreenBasal::HasPropertyModifySignal(const PropertyMonitorAssistant& monitor) {
    return monitor.HasModifySignal() || monitor.PropertyActuatorHasModifySignal();
}

std::string UiScreenBasal::OpTypes::ToString() const {
    return Format("[SvrT: {0}][SvrT: {0}][OpArgT: {1}][OpResultT: {2}]", FullTypeName(service), FullTypeName(argument),
                  FullTypeName(result));
}

bool UiScreenBasal::RegisterOpService(std::shared_ptr<BusinessOperationServiceStub> service,
                                      std::function<void()> onResult, OpTaskGuard guard, OpTypes types) {
    if (!service) {
        Log::Error("[Register Op Task Exception][OpTaskArg Is NULL]{0}", types);
        return false;
    }
    // Tested before anything is wrapped, so a refused operation neither begins nor has its result
    // action called.
    if (PropertyDataOperationActuator::RefuseWhileSaveIsFailing())
        return false;
    // Runs one half of the task under the chosen guard. The references in `types` stay valid in
    // the copied closure, because type_info objects last until the program ends.
    const auto run = [guard, types](std::string_view what, const std::function<void()>& step) {
        if (guard == OpTaskGuard::None)
            return step();
        const auto report = [&](const std::exception& failure) {
            Log::Error("[Imp Op Task Exception][{0}][{1}]{2}", what, failure, types);
        };
        Guard(step, report, GuardOrder::RecordFirst);
    };
    const auto task = [run, service, onResult = std::move(onResult)](auto&&...) {
        run("Op Svr Imp Has EXCEPTION", [&service] {
            service->NotifyBeginService();
            service->NotifyReqImpBusinessOperation();
        });
        if (onResult)
            run("Invoke Task Result Action Has EXCEPTION", onResult);
    };
    opTasks_.ReqRegisterPlayerPropertyOperationTask(task, service);
    return true;
}

} // namespace DiroDA
