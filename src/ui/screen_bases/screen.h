// The base of every screen. It holds the order of the open and the close, the bridge to the open instance and the
// screen's tasks on the save queue, so that a screen's source is its node list and its own logic:
//
//     class UIViewContext_HelpUi : public UiScreen<UIViewContext_HelpUi> {
//         UI_NODE(OCX_CloseBtn, Button);
//         void AddUiCtlEventListenerOnOpen() override {
//             OCX_CloseBtn.OnClick([this] { RespondBtnOnClickEvent_CloseSelf(); });
//         }
//     };
//
// The class's name gives its token, and the template is "UIView_" and that token.
#pragma once

#include "player/monitors/property_monitor_assistant.h"
#include "player/queue/property_op_delegations.h"
#include "player/services/business_operation_service.h"
#include "ui/views/view_context.h"

namespace DiroDA {

// What an exception in a queued operation does. With EachStep the screen logs it and the result action still runs;
// with None it ends the task, and the task delegation logs it. Only a result action that must not follow an exception,
// and does not ask OpIsSuccess() itself, needs None.
enum class OpTaskGuard { EachStep, None };

class UiScreenBasal : public UIViewContextInterface {
public:
    UI_NODE(ROOT);

    // A screen overrides these two only where its order differs from that of the steps below.
    void onOpen(const UiArgs& args) override;
    void onClose() override;
    void DisAssemblyCtlAssistant() override { EraseCtlRoute(); }

    // Closing the screen cancels the tasks that have not run yet, without a word.
    PropertyDataOperationTaskDelegation& AcquireOpTaskDelegation() { return opTasks_; }
    PropertyDataOperationSaveArchiveSignalMonitorTaskDelegation& AcquireSaveMonitorTaskDelegation() {
        return saveMonitors_;
    }
    bool HasOpTaskOnImp() const { return opTasks_.HasOpTaskWaitImp(); }
    bool OpTaskIsNull() const { return !HasOpTaskOnImp(); }
    bool HasSaveSignalMonitorTask() const { return saveMonitors_.HasMonitorTaskWaitImp(); }
    bool SaveSignalMonitorTaskIsNull() const { return !HasSaveSignalMonitorTask(); }

    // Queues an operation service that has been given its argument. The result action runs right after the operation,
    // also after one that failed, and before the save. False when it was refused, as everything is while saves fail.
    template <class Service>
    bool ReqRegisterPropertyOpTask_OpSvr(
        std::shared_ptr<Service> service,
        std::type_identity_t<std::function<void(const std::shared_ptr<Service>&)>> resultAction = nullptr,
        OpTaskGuard guard = OpTaskGuard::EachStep) {
        std::function<void()> onResult;
        if (resultAction)
            onResult = [service, resultAction] { resultAction(service); };
        return RegisterOpService(
            service, std::move(onResult), guard,
            {typeid(Service), typeid(decltype(Service::OpArg)), typeid(decltype(Service::OpResult))});
    }

    // True when the monitor's flag is up, or a property that it watches has a change that is not reported yet.
    static bool HasPropertyModifySignal(const PropertyMonitorAssistant& monitor);

protected:
    // The open, in order. The root is activated before the last two. An exception ends the open where it is thrown.
    virtual void TryExtractArgOnOpen(const UiArgs&) {}
    virtual void InitRunDataOnOpen() {}
    virtual void FetchUiCtlRefOnOpen() {}
    virtual void BuildCustomCtlOpDataOnOpen() {}
    virtual void AddUiCtlEventListenerOnOpen() {}
    virtual void AddPropertyDataEventListenerOnOpen() {}
    virtual void AddGameSignalListenerOnOpen() {}
    virtual void ReadGameDataAndBuildViewDataOnOpen() {}
    virtual void UpdateUiCtlView() {}

    // The close, in order, after the waiting tasks have been cancelled. The screen's assets are released and the
    // listeners of its nodes removed without any code of its own.
    virtual void RemoveGameSignalListenerOnClose() {}
    virtual void RemovePropertyDataEventListenerOnClose() {}
    virtual void EraseCustomCtlOpDataOnClose() {}
    virtual void EraseUiCtlRefOnClose() {}
    virtual void CleanRunDataOnClose() {}

    // What a close button does: closes, then plays the cancel sound.
    void RespondBtnOnClickEvent_CloseSelf();

    virtual void MarkUiBridge() = 0;
    virtual void UnMarkUiBridge() = 0;

private:
    struct OpTypes {
        const std::type_info& service;
        const std::type_info& argument;
        const std::type_info& result;

        std::string ToString() const;
    };

    bool RegisterOpService(std::shared_ptr<BusinessOperationServiceStub> service, std::function<void()> onResult,
                           OpTaskGuard guard, OpTypes types);

    PropertyDataOperationTaskDelegation opTasks_;
    PropertyDataOperationSaveArchiveSignalMonitorTaskDelegation saveMonitors_;
};

template <class Screen>
class UiScreen : public UiScreenBasal {
public:
    static std::string TemplateToken() { return TypeName<Screen>().substr(std::string_view("UIViewContext_").size()); }
    std::string QueryUiViewContextToken() const final { return TemplateToken(); }

    static void RegisterGenUiViewKit() {
        UiViewCreator::RegisterCsUiViewInstGenFunc(TemplateToken(), [] { return std::make_shared<Screen>(); });
    }

    // The instance that opened last, from the end of its open until any instance closes; else null.
    static std::shared_ptr<Screen> UiBridge() { return Bridge().lock(); }

protected:
    void MarkUiBridge() final { Bridge() = SharedFrom(static_cast<Screen*>(this)); }
    void UnMarkUiBridge() final { Bridge().reset(); }

private:
    static std::weak_ptr<Screen>& Bridge() {
        static std::weak_ptr<Screen> open;
        return open;
    }
};

} // namespace DiroDA
