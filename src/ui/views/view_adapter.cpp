/*
 * Joins a screen's component in the scene to its logic object, which a factory registered under
 * the view's name creates. The open makes the logic if there is none and leads it through its
 * opening steps; until the close, frame updates and the manager's notices are passed on to it. The
 * close runs the undoing steps and parks the logic until the component is destroyed or a later
 * close replaces it. The creator keeps the table of factories and answers each failure with a log
 * line and null.
 */
#include "ui/views/view_adapter.h"

#include "data/assets/parcel_deposit.h"
#include "ui/views/view_context.h"
#include "ui/views/view_manager.h"

#include <map>

namespace DiroDA {
namespace {

using Logic = UIViewContextInterface;

// The table is built at its first use, so registrations that run during static initialisation find
// it ready, whatever the order of the source files.
std::map<std::string, UiViewCreator::Factory>& Factories() {
    static std::map<std::string, UiViewCreator::Factory> factories;
    return factories;
}

// The logic is held for the length of the step, since the step may close the screen. After such a close the following
// steps find none and throw.
template <class... Args>
void Step(std::shared_ptr<Logic> logic, void (Logic::*step)(const Args&...), const Args&... args) {
    (Require(logic).*step)(args...);
}

} // namespace

Ref<engine::Canvas> UIViewContextAdapter::ViewCanvas() const {
    return Owner().GetComponent<engine::Canvas>();
}

Ref<engine::Raycaster> UIViewContextAdapter::ViewRaycaster() const {
    return Owner().GetComponent<engine::Raycaster>();
}

bool UIViewContextAdapter::IsSortingOrderCanvas() const {
    return ViewCanvas()->renderMode == engine::RenderMode::ScreenSpaceCamera;
}

int UIViewContextAdapter::ViewCanvasSortOrder() const {
    return ViewCanvas()->sortingOrder;
}

void UIViewContextAdapter::SetViewCanvasSortOrder(int order) {
    ViewCanvas()->sortingOrder = order;
}

void UIViewContextAdapter::onOpen(const UiArgs& args) {
    // A second open without a close between them goes on with the same logic. After a close a new
    // one is created, so nothing held in the logic carries over.
    if (!logic_) {
        logic_ = UiViewCreator::CreateUIViewContext(viewName_);
        // If no logic could be created, Require throws and the open ends before its first step.
        Require(logic_).ViewAdapter = this;
    }
    EraseUiTimerWidget();
    // Each of these steps has its own guard, so a failing onOpen does not keep the domains from
    // being assembled. The last step has none: its exception reaches the caller, also when an
    // earlier step has closed the screen and left no logic.
    Guard([&] { Step(logic_, &Logic::AssemblyCtlAssistant); });
    Guard([&] { Step(logic_, &Logic::onOpen, args); });
    Guard([&] { Step(logic_, &Logic::AssemblyUiDomain); });
    Guard([&] { Step(logic_, &Logic::NotifyLordUiOnOpen, args); });
    Step(logic_, &Logic::PopTopDomainViewOnOpen);
}

// A closing step may itself close the screen again. The inner close then moves the logic to
// closedLogic_, and the second test of logic_ keeps the outer one from overwriting that with null
// while the logic's code is still running.
void UIViewContextAdapter::onClose() {
    if (logic_)
        for (const auto step : {&Logic::NotifyLordUiOnClose, &Logic::DisAssemblyUiDomain, &Logic::onClose,
                                &Logic::DisAssemblyCtlAssistant})
            Guard([&] { Step(logic_, step); });
    // Comes after the steps, so a timer that one of them started goes as well.
    EraseUiTimerWidget();
    // Whatever closed the screen may be the screen's own code, so the logic lasts as long as this component.
    if (logic_)
        closedLogic_ = std::exchange(logic_, nullptr);
}

void UIViewContextAdapter::Tell(Notice notice) {
    // The local copy keeps the logic alive through a notice that closes the screen. Before the
    // open and after the close there is no logic, and the notice is dropped.
    const std::shared_ptr<Logic> logic = logic_;
    if (!logic)
        return;
    switch (notice) {
    case Notice::PopTop:
        return logic->onPopTop();
    case Notice::PushBack:
        return logic->onPushBack();
    case Notice::Hide:
        return logic->onHide();
    case Notice::Show:
        return logic->onShow();
    case Notice::Update:
        return logic->onUpdate(Time::Delta());
    case Notice::LateUpdate:
        return logic->onLateUpdate();
    }
}

void UIViewContextAdapter::CloseWindow() {
    // Goes through the manager instead of calling onClose directly, since the manager keeps its
    // own list of open views.
    UIManager::TryCloseUIView(this);
}

void UIViewContextAdapter::NotifyDisposeGoAssetReqParcel() {
    AssetReqParcelDepositEngineExt::NotifyGoAssetReqParcelInvokeDispose(ViewRoot());
}

void UIViewContextAdapter::NotifyDisposeTextureAssetReqParcel() {
    AssetReqParcelDepositEngineExt::NotifyTextureAssetReqParcelInvokeDispose(ViewRoot());
}

void UIViewContextAdapter::Describe(FieldList& fields) {
    UITimerPartialWidget::Describe(fields);
    fields("UIViewName", viewName_)("UIType", viewType_)("ModuleToken", module_)("IsSwitchedWindow", IsSwitchedWindow);
}

void UIViewContextAdapter::OnTemplateRead() {
    UITimerPartialWidget::OnTemplateRead();
    // The canvas functions above read through the component without a test, so a template without
    // a Canvas is turned away here.
    if (!ViewCanvas())
        throw engine::DataError("a screen needs a Canvas");
    // A root named "UIView_HelpUi" gives "HelpUi", the token under which the screen's factory is
    // registered. A name given in the template's own field takes precedence.
    if (viewName_.empty() && Owner().Name().starts_with(UIManager::UIViewTemplatePrefixKey))
        viewName_ = Owner().Name().substr(UIManager::UIViewTemplatePrefixKey.size());
}

void UIViewContextAdapter::OnFrame() {
    // The timers come first. If one of them closes the screen, the update after it finds no logic
    // and does nothing.
    TickUiTimerPerFrame();
    Tell(Notice::Update);
}

// The closing steps are not run from here, so a screen that needs them has to be closed before its
// component is destroyed.
void UIViewContextAdapter::OnDestroy() {
    EraseUiTimerWidget();
    UITimerPartialWidget::OnDestroy();
    logic_.reset();
    closedLogic_.reset();
}

void UiViewCreator::RegisterCsUiViewInstGenFunc(const std::string& token, Factory factory) {
    if (token.empty()) {
        Log::Error("[UiViewCreator.RegisterCsUiViewInstGenFunc Error][UiView Token Invalid]");
        return;
    }
    if (!factory) {
        Log::Error("[UiViewCreator.RegisterCsUiViewInstGenFunc Error][GenFunc Is Null][UiViewToken: {0} ]", token);
        return;
    }
    // A token that is already taken is reported but not refused: the assignment below replaces the
    // earlier factory.
    if (Factories().contains(token))
        Log::Error("[UiViewCreator.RegisterCsUiViewInstGenFunc Error][Ui View Token Is Existed][UiViewToken: {0} ]",
                   token);
    Log::Info("[UiViewCreator.RegisterCsUiViewInstGenFunc][Try Do RegisterCsUiViewInstGenFunc][UiViewToken: {0} ]"
              "[GenKit: UIViewContext_{0}.GenUiViewContext ]",
              token);
    Factories()[token] = std::move(factory);
}

UiViewCreator::Factory UiViewCreator::ObtainCsUiViewInstGenFunc(const std::string& token) {
    if (token.empty())
        Log::Error("[UiViewCreator.ObtainCsUiViewInstGenFunc Error][UiView Token Invalid]");
    else if (!Factories().contains(token))
        Log::Error("[UiViewCreator.ObtainCsUiViewInstGenFunc Error][Tgt Ui View Gen Func NOT Find][UiViewToken: {0} ]",
                   token);
    else
        return Factories().at(token);
    return nullptr;
}

std::shared_ptr<Logic> UiViewCreator::TryGenCsUiViewContextInst(const std::string& token) {
    const auto refuse = [](const std::string& reason) {
        Log::Error("[UiViewCreator.TryGenCsUiViewContextInst Error]" + reason);
        return nullptr;
    };
    if (token.empty())
        return refuse("[UiView Token Invalid]");
    const Factory factory = ObtainCsUiViewInstGenFunc(token);
    if (!factory)
        return refuse(Format("[Obtain GenFunc Error][UiViewToken: {0} ]", token));

    std::shared_ptr<Logic> logic;
    const auto report = [&](const std::exception& failure) {
        refuse(Format("[Invoke GenFunc Has Exception][UiViewToken: {0} ][Ex: {1} ]", token, failure));
    };
    // An exception from the factory is reported and leaves `logic` null, so the token test is
    // passed over and the caller gets null.
    Guard([&] { logic = factory(); }, report, GuardOrder::RecordFirst);
    // Catches a factory that is registered under the wrong token. If the one for "HelpUi" makes a
    // screen that calls itself "Update", the screen is refused, so that it does not run on another
    // screen's nodes.
    if (logic && logic->QueryUiViewContextToken() != token)
        return refuse(Format("[UiView Token NOT Matched][TgtUiViewToken: {0} ][GenUiToken: {1} ]", token,
                             logic->QueryUiViewContextToken()));
    return logic;
}

std::shared_ptr<Logic> UiViewCreator::CreateUIViewContext(const std::string& name) {
    if (!name.empty())
        return TryGenCsUiViewContextInst(name);
    Log::Error("[Create UI View Context Failed][UI View Name Invalid]");
    return nullptr;
}

} // namespace DiroDA
