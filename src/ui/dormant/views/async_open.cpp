// The view manager's queue of screens that open once their templates have loaded.

#include "engine/core/text.h"
#include "ui/views/view_logic.h"
#include "ui/views/view_store.h"

namespace DiroDA {
namespace {

using View = UIManager::View;

// One request, from queueing to its signal. BootUpTask starts the load, the answer stores the
// parcel and marks the task complete, and the queue then calls TryOpenTgtUiView. AssetReqToken is
// meant to be nonzero only while a load is outstanding.
struct OpenUiViewAsyncTask {
    int TaskToken = 0;
    std::string TgtUIViewName;
    UIViewType TgtUIViewType;
    UiArgs Args;
    View MasterUiView;
    UIManager::OpenSignal OpenUiViewSignal;
    bool TaskIsBootUp = false;
    bool AssetReqIsComplete = false;
    int AssetReqToken = 0;
    AssetParcelPtr<ObjectTemplate> UiViewAssetParcel;

    // A task is cancelled before it is dropped, so the load never answers a task that is gone.
    void BootUpTask() {
        // The queue calls this on every waiting task each frame, so only the first call may start
        // a load.
        if (std::exchange(TaskIsBootUp, true))
            return;
        // The answer captures the task's address, so a task must not move once it has booted. The
        // load result is not examined here: a null parcel still completes the task, and
        // Instantiate refuses it later.
        const auto answer = [this](int, AssetAsyncLoadResult, AssetParcelPtr<ObjectTemplate> parcel) {
            AssetReqIsComplete = true;
            AssetReqToken = 0;
            UiViewAssetParcel = std::move(parcel);
        };
        AssetReqToken = AssetLoaderWidget::ReqAsyncLoadAsset<ObjectTemplate>(
            UIManager::UIViewTemplateResType, std::string(UIManager::UIViewTemplatePrefixKey) + TgtUIViewName, answer);
    }

    void ReqCancelOpenUiView() {
        // Before the answer there is a load to cancel, after it a parcel to release. Both members
        // are cleared as they are used, so a second call does nothing.
        if (AssetReqToken != 0)
            AssetLoaderWidget::ReqCancelAssetAsyncLoadTask(std::exchange(AssetReqToken, 0));
        if (UiViewAssetParcel)
            AssetLoaderWidget::ReqReleaseAsset(std::exchange(UiViewAssetParcel, nullptr));
    }

    // The policy is to wait without a limit: a load from the pack always answers.
    bool IsTimeOut() const { return false; }

    void TryOpenTgtUiView() {
        // A failed Instantiate passes an empty view through Open, so every failure on this path
        // ends in the one Fail signal.
        const View view = Open(Instantiate());
        Emit(view ? OpenUiViewAsyncResult::Success : OpenUiViewAsyncResult::Fail, view);
    }

    void TryEmitTimeOutSignal() {
        ReqCancelOpenUiView();
        Emit(OpenUiViewAsyncResult::FailWithTimeOut, {});
    }

    void Emit(OpenUiViewAsyncResult result, View view) const {
        if (!OpenUiViewSignal)
            return;
        // An exception from the caller's callback is logged with the task's details, so it does
        // not keep the queue from its remaining tasks.
        Guard([&] { OpenUiViewSignal(TaskToken, result, TgtUIViewName, view); },
              [this](const std::exception& failure) {
                  Log::Error("[Open Ui View Async Task Has Exception][Emit Signal Exception][TaskToken: {0} ]"
                             "[UiViewName: {1} ][UiViewType: {2} ][Exception: {3} ]",
                             TaskToken, TgtUIViewName, TgtUIViewType, failure);
              });
    }

    View Instantiate() {
        const auto refuse = [this](std::string_view reason) {
            Log::Error("[UIManager.RespondOpenUiViewAsyncTaskSignal Error][{0}]{1}[UiType: {2} ]", reason,
                       engine::IsBlank(TgtUIViewName) ? "" : Format("[UiView: {0} ]", TgtUIViewName), TgtUIViewType);
            return View();
        };
        if (engine::IsBlank(TgtUIViewName))
            return refuse("UiView Name Is Illegal");
        if (!UiViewAssetParcel)
            return refuse("Asset Parcel Is Null");
        const auto root = UiViewLogicBasal::InstantiateParcel(UiViewAssetParcel, UIManager::UIRoot());
        if (!root)
            return refuse("AssetResult With Asset Parcel Is Null");
        if (const View view = root->GetComponent<UIViewContextAdapter>())
            return view;
        // The object already exists under the UI root at this point, so a refusal has to destroy
        // it.
        root->Destroy();
        return refuse("UiView GoInst Not Equip UIViewContextAdapter");
    }

    // Checks again what the request checked, because things may have changed during the load. Two
    // TSR requests for one name can both be accepted while neither is open; the second then
    // discards its own instance and succeeds with the view already there. A popup's master may
    // have gone in the meantime, which fails the popup.
    View Open(View view) const {
        if (!view)
            return {};
        ViewStore& store = ViewStore::Of(TgtUIViewType);
        if (const View open = store.Find(TgtUIViewName); open && TgtUIViewType == UIViewType::TSR) {
            UIManager::DiscardUIView(view);
            return open;
        }
        if (TgtUIViewType == UIViewType::Popup && !UIManager::MasterUiViewInstIsAlive(MasterUiView)) {
            Log::Error("[UIManager.RespondOpenPopupUiViewAsync Error][{0}][UiView: {1} ]",
                       MasterUiView ? "Master Ui View NOT Exist" : "Master Ui View Is Null", TgtUIViewName);
            UIManager::DiscardUIView(view);
            return {};
        }
        view->PopupUIMaster = MasterUiView;
        return store.Open(view, Args);
    }
};

// On the UI root from the first request on.
class AsyncOpenQueue : public Component {
public:
    static AsyncOpenQueue& Get() { return *UIManager::UIRoot()->GetOrAddComponent<AsyncOpenQueue>(); }

    // Replaces the 0 that the requests pass as token. Loading starts only in OnFrame, so the
    // caller has the token before the signal that carries it can arrive.
    int Add(OpenUiViewAsyncTask task) {
        task.TaskToken = UIManager::GenToken();
        return tasks_.emplace_back(std::make_unique<OpenUiViewAsyncTask>(std::move(task)))->TaskToken;
    }

    // A cancelled task sends no signal. A task leaves the queue before its signal is sent, so
    // cancelling a token from its own callback finds nothing and does no harm.
    void Cancel(int token) {
        const auto task = std::ranges::find(tasks_, token, &OpenUiViewAsyncTask::TaskToken);
        if (task == tasks_.end())
            return;
        (*task)->ReqCancelOpenUiView();
        tasks_.erase(task);
    }

    // Loads run side by side, but views open in the order of the requests. If A, B and C are
    // queued and B and C answer first, both wait; once A has answered, all three open in the same
    // frame.
    void OnFrame() override {
        for (const auto& task : tasks_)
            task->BootUpTask();
        // A task that a callback adds has not been booted, so it waits for the next frame.
        while (!tasks_.empty() && (tasks_.front()->AssetReqIsComplete || tasks_.front()->IsTimeOut())) {
            // Taken out before it opens anything, so callbacks that add or cancel tasks change a
            // queue that no longer holds this one.
            const auto task = std::move(tasks_.front());
            tasks_.pop_front();
            if (task->AssetReqIsComplete)
                task->TryOpenTgtUiView();
            else
                task->TryEmitTimeOutSignal();
        }
    }

    void OnDestroy() override {
        for (const auto& task : std::exchange(tasks_, {}))
            task->ReqCancelOpenUiView();
    }

private:
    std::deque<std::unique_ptr<OpenUiViewAsyncTask>> tasks_;
};

// A request refused here is never queued, so its signal is not called; the returned token is the
// caller's only notice.
int Refuse(std::string_view title, std::string_view reason) {
    Log::Error("[{0}]{1}", title, reason);
    return UIManager::InvalidOpenUiReqToken;
}

constexpr std::string_view InvalidName = "[UI View Name Is Invalid]";

} // namespace

int UIManager::ReqOpenNormalUIViewAsync(const std::string& name, OpenSignal signal, Args args) {
    if (name.empty())
        return Refuse("Async Open Normal UI View Action Fail", InvalidName);
    return AsyncOpenQueue::Get().Add({0, name, UIViewType::Normal, std::move(args), {}, std::move(signal)});
}

int UIManager::ReqOpenTsrUIViewAsync(const std::string& name, OpenSignal signal, Args args) {
    if (name.empty())
        return Refuse("Async Open Tsr UI View Action Fail", InvalidName);
    // Catches only a view that is already open. One that is still loading is dealt with in the
    // task's Open.
    if (TsrUIViewIsOpened(name))
        return Refuse("Async Open Tsr UI View Action Fail", "[Tsr Ui View Existed");
    return AsyncOpenQueue::Get().Add({0, name, UIViewType::TSR, std::move(args), {}, std::move(signal)});
}

int UIManager::ReqOpenPopupUIViewAsync(const std::string& name, View master, OpenSignal signal, Args args) {
    if (name.empty())
        return Refuse("Async Open Popup UI View Action Fail", InvalidName);
    if (!MasterUiViewInstIsAlive(master))
        return Refuse(
            "Async Open Popup UI View Action Fail",
            Format("[{0}][UiView: {1} ]", master ? "Master Ui View NOT Exist" : "Master Ui View Is Null", name));
    return AsyncOpenQueue::Get().Add({0, name, UIViewType::Popup, std::move(args), master, std::move(signal)});
}

void UIManager::ReqCancelOpenUiViewAsyncTask(int token) {
    AsyncOpenQueue::Get().Cancel(token);
}

} // namespace DiroDA
