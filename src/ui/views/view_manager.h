// The single owner of every open screen. It loads a screen's template by name, files the instance by its kind, gives
// its canvas a sorting order, and drives it through its adapter. A refusal is one error line and changes nothing.
#pragma once

#include "data/assets/asset_loader.h"
#include "ui/views/view_adapter.h"

namespace engine {
class Camera;
}

namespace DiroDA {

ENGINE_ENUM(OpenUiViewAsyncResult, int8_t, Success, Fail, FailWithTimeOut);

class UIManager {
public:
    using View = Ref<UIViewContextAdapter>;
    using Views = std::vector<View>;
    using Args = std::vector<Arg>;

    static constexpr std::array<int, 4> UIViewCanvasSortingBaseValue{10, 5000, 7000, 8000};
    static constexpr std::string_view UIViewTemplatePrefixKey = "UIView_";
    static constexpr AssetCategoryTag UIViewTemplateResType = AssetCategoryTag::ACT_UIView;
    static constexpr const char* UIRootTemplateAssetName = "UIRoot";
    static constexpr int InvalidOpenUiReqToken = 0;

    // Once, before any screen is opened.
    static void InitUiModule();
    static Ref<SceneObject> UIRoot();
    static Ref<Transform> UIRootTran();
    static Ref<engine::Camera> UICamera();
    // An instance under the UI root that is neither filed nor opened; none after a failure, which is logged.
    static View LoadUiViewTemplate(const std::string& name);
    // Destroys the instance without its close steps.
    static void DiscardUIView(View view);
    static int GenToken();

    // The open views of one kind, from back to front.
    static const Views& OpenViews(UIViewType kind);
    // By the view's kind.
    static void TryCloseUIView(View view);
    // The first of them gets `base`, and each further one the next order.
    static void SortUIViewOrders(const Views& views, int base);
    static void SortNormalUIViewOrders();
    static void SortTsrUIViewOrders();
    static void SortPopupUIViewOrders();
    // Block views keep the orders that they were given.
    static void SortAllUIViewOrders();

    // Normal views are a stack. The one on top is told so, and the one it covers is told that it went back. Several of
    // one name may be open.
    static View OpenNormalUIView(const std::string& name, const Args& args = {});
    static bool HasTgtNormalUIView(View view);
    static bool NormalUIViewIsStackTop(View view);
    static void CloseTopNormalUIView();
    static void CloseTgtNormalUIView(View view);
    // A name that is not open is no error, unless no Normal view is open at all.
    static void CloseTgtNormalUIViewWithName(const std::string& name);
    // Takes it out of the stack without closing it.
    static void RemoveTgtNormalUIView(View view);
    static void CloseAllNormalUIView();
    static void CloseAllNormalUiViewExclude(const std::vector<std::string>& names);
    static void CloseAllNormalUiViewExclude(const Views& views);
    static void PopTopNormalUIView(View view);
    // Swaps the top view with the one below it.
    static void PushBackNormalUIView(View view);
    static void InvokeHideNormalUIView(View view);
    static void InvokeShowNormalUIView(View view);

    // TSR views stay above the Normal ones. Opening a name that is open gives that view and does nothing else, and
    // closing a view that is closed or closing does nothing. Both hold for Block views too.
    static View OpenTsrUIView(const std::string& name, const Args& args = {});
    static View QueryTsrUIView(const std::string& name);
    static bool TsrUIViewIsOpened(const std::string& name) { return bool(QueryTsrUIView(name)); }
    static void CloseTgtTsrUIViewWithName(const std::string& name);
    static void CloseTgtTsrUIView(View view);
    static void CloseAllTsrUIView();
    static void PopTsrUIViewToFront(View view);
    static void PopTsrUIViewToFront(const std::string& name);
    static void InvokeHideTsrUIView(View view);
    static void InvokeHideTsrUIView(const std::string& name);
    static void InvokeShowTsrUIView(View view);
    static void InvokeShowTsrUIView(const std::string& name);

    // A popup belongs to a master view, and is closed when its master is closed, hidden or covered.
    static View OpenPopupUIView(View master, const std::string& name, const Args& args = {});
    static bool MasterUiViewInstIsAlive(View view);
    static View QuerySlavePopupUIViewWithUIViewName(View master, const std::string& name);
    static void CloseTgtPopupUIView(View popup);
    static void PopToFrontTgtPopupUIView(View popup);
    static void CloseSlavePopupUIView(View master);
    static void CloseAllPopupUIView();

    // Block views lie above all others, one for each name, in the order of the offsets that they were given.
    static View OpenBlockUIView(const std::string& name, int offset, const Args& args = {});
    static View QueryBlockUIView(const std::string& name);
    static bool BlockUIViewIsOpened(const std::string& name) { return bool(QueryBlockUIView(name)); }
    static void SetBlockUIViewSortOrder(View view, int offset);
    static void CloseTgtBlockUIView(View view);
    static void CloseAllBlockUIView();
    static void InvokeHideBlockUIView(View view);
    static void InvokeHideBlockUIView(const std::string& name);
    static void InvokeShowBlockUIView(View view);
    static void InvokeShowBlockUIView(const std::string& name);

    // Opens without waiting for the template. Requests are served strictly in order, and wait without a time limit.
    // Each gives its token, or 0 when refused.
    using OpenSignal = std::function<void(int token, OpenUiViewAsyncResult, const std::string& name, View view)>;
    static int ReqOpenNormalUIViewAsync(const std::string& name, OpenSignal signal, Args args = {});
    static int ReqOpenTsrUIViewAsync(const std::string& name, OpenSignal signal, Args args = {});
    static int ReqOpenPopupUIViewAsync(const std::string& name, View master, OpenSignal signal, Args args = {});
    // The request does not call back.
    static void ReqCancelOpenUiViewAsyncTask(int token);
};

} // namespace DiroDA
