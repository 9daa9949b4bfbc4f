/*
 * Loads view templates under one shared root, and keeps the order of the Normal views and tells
 * them when they gain or lose the top. InitUiModule has to run before the first load, since the
 * root it creates is the parent of each loaded view. The lists of open views live in one ViewStore
 * per kind; in the Normal one the last entry is the top. Public calls check their view first, then
 * pass it to CloseTogether or MoveToTop, which change the stack and send the notices.
 */
#include "ui/views/view_manager.h"

#include "engine/core/text.h"
#include "engine/render/camera.h"
#include "framework/foundation/token.h"
#include "ui/views/view_logic.h"
#include "ui/views/view_store.h"

namespace DiroDA {
namespace {

using View = UIManager::View;

// Null until InitUiModule, and the accessors for the root, its transform and its camera then give
// null too.
constinit Ref<SceneObject> uiRoot;

ViewStore& Stack() {
    return ViewStore::Of(UIViewType::Normal);
}

// Reads the view's root, so the view must not be null.
void RefuseNormal(std::string_view reason, View view) {
    Stack().Refuse("[{0}][UIView: {1} ][UIType: {2}-InstanceID: {3} ]", reason, view->ViewRoot()->Name(),
                   view->UIType(), view->ViewRoot()->InstanceId());
}

bool AcceptNormal(View view) {
    if (Stack().views.empty()) {
        Log::Error("[[Normal UI View Action Fail][NO Opened Normal UI View]");
        return false;
    }
    // Has to come before the type check, which dereferences the view.
    if (!Stack().AcceptPresent(view))
        return false;
    if (view->UIType() != UIViewType::Normal)
        RefuseNormal("UI View Type NOT Normal UI", view);
    return view->UIType() == UIViewType::Normal;
}

bool AcceptOpenNormal(View view) {
    if (!AcceptNormal(view))
        return false;
    if (!Stack().Holds(view))
        RefuseNormal("NOT Find Tgt Normal Ui View Inst", view);
    return Stack().Holds(view);
}

// The view that is left on top is told so once, after the last of them has closed.
void CloseTogether(const UIManager::Views& views) {
    // With A, B, C on the stack, closing B and C sets this at C, and A is told once. Closing B
    // alone leaves it false, as C was on top all along.
    bool closedTop = false;
    for (const View view : views) {
        // Tested anew for each view, because closing an earlier one can run screen code that
        // closes others in the list.
        if (!Stack().Holds(view))
            continue;
        // Must be read before the removal, after which Top() is a different view.
        closedTop = closedTop || view == Stack().Top();
        UIManager::CloseSlavePopupUIView(view);
        // The view leaves the stack before it closes, so code that runs during the close sees the
        // stack without it, and a nested attempt to close it again is turned away.
        Stack().Remove(view);
        ViewStore::Close(view);
    }
    if (closedTop && Stack().Top())
        Stack().Top()->onPopTop();
}

void CloseUnless(const std::function<bool(View)>& keep) {
    // A copy, since each close changes the stack itself.
    UIManager::Views closing = Stack().views;
    std::erase_if(closing, keep);
    // Goes from the bottom up, so only the last view closed can be the top one. With A, B, C and
    // only A kept, B closes silently, then C, and A is told once.
    for (const View view : closing)
        CloseTogether({view});
}

// The view must already be on the stack. Moving A in A, B, C gives B, C, A: C loses its popups and
// gets onPushBack, then A gets onPopTop. For the view already on top nothing happens, and no
// notice is sent.
void MoveToTop(View view) {
    const View covered = Stack().Top();
    if (view == covered)
        return;
    Stack().BringToFront(view);
    UIManager::CloseSlavePopupUIView(covered);
    covered->onPushBack();
    view->onPopTop();
}

} // namespace

void UIManager::InitUiModule() {
    uiRoot = engine::Catalog::Share<ObjectTemplate>(UIRootTemplateAssetName)->Instantiate();
    // The root and the views placed under it have to outlast a change of scene.
    uiRoot->MarkSurvivesSceneLoads();
    uiRoot->GetTransform().SetPosition(Vec3(0));
}

Ref<SceneObject> UIManager::UIRoot() {
    return uiRoot;
}

Ref<Transform> UIManager::UIRootTran() {
    return uiRoot ? &uiRoot->GetTransform() : nullptr;
}

Ref<engine::Camera> UIManager::UICamera() {
    return uiRoot ? uiRoot->GetComponent<engine::Camera>() : nullptr;
}

// Only loads: the result is not yet on any stack and has not been opened. Each failure is logged
// and gives an empty view.
View UIManager::LoadUiViewTemplate(const std::string& name) {
    if (name.empty()) {
        Log::Error("[UI View Error][UI View Name Is Invalid]");
        return {};
    }
    const std::string assetName = std::string(UIViewTemplatePrefixKey) + name;
    const auto report = [&](std::string_view reason) {
        Log::Error("[UI View Error][{0}][UI View: {1} ][UI View Template: {2} ]", reason, name, assetName);
    };

    Ref<SceneObject> root;
    if (!AssetSignatureDepot::AssetExists(UIViewTemplateResType, assetName)) {
        report("UI View Template Asset NOT Exists");
    } else {
        root = UiViewLogicBasal::InstantiateParcel(
            AssetLoaderWidget::ReqLoadAsset<ObjectTemplate>(UIViewTemplateResType, assetName), UIRoot());
        if (!root)
            report("Load UI View Template Asset Failed");
    }
    if (!root) {
        report("UI View Root Load Failed");
        return {};
    }
    const View view = root->GetComponent<UIViewContextAdapter>();
    if (!view) {
        report("UI View Root MISS UIViewContextAdapter Component");
        // Callers handle views through the adapter, so without one nobody could dispose of this
        // instance later.
        root->Destroy();
    }
    return view;
}

// Leaves the lists of open views untouched, so it is no substitute for closing a view that is on
// one.
void UIManager::DiscardUIView(View view) {
    if (view) {
        view->ViewRoot()->SetActive(false);
        view->ViewRoot()->Destroy();
    }
}

int UIManager::GenToken() {
    return TokenSingletonGenKitWidget<UIManager>::GenToken();
}

const UIManager::Views& UIManager::OpenViews(UIViewType kind) {
    return ViewStore::Of(kind).views;
}

void UIManager::TryCloseUIView(View view) {
    // A null view is mapped to UVT_MAX and so ends in the case that does nothing.
    switch (view ? view->UIType() : UIViewType::UVT_MAX) {
    case UIViewType::Normal:
        return CloseTgtNormalUIView(view);
    case UIViewType::TSR:
        return CloseTgtTsrUIView(view);
    case UIViewType::Popup:
        return CloseTgtPopupUIView(view);
    case UIViewType::Block:
        return CloseTgtBlockUIView(view);
    case UIViewType::UVT_MAX:
        return;
    }
}

// Later views get higher orders: three views with base 100 get 100, 101 and 102.
void UIManager::SortUIViewOrders(const Views& views, int base) {
    for (const View view : views)
        view->SetViewCanvasSortOrder(base++);
}

void UIManager::SortNormalUIViewOrders() {
    Stack().Sort();
}

void UIManager::SortTsrUIViewOrders() {
    ViewStore::Of(UIViewType::TSR).Sort();
}

void UIManager::SortPopupUIViewOrders() {
    ViewStore::Of(UIViewType::Popup).Sort();
}

void UIManager::SortAllUIViewOrders() {
    SortNormalUIViewOrders();
    SortTsrUIViewOrders();
    SortPopupUIViewOrders();
}

View UIManager::OpenNormalUIView(const std::string& name, const Args& args) {
    if (!name.empty())
        return Stack().Open(Stack().Load(name), args);
    Log::Error("[[Normal UI View Action Fail][UI View Name Is Invalid]");
    return {};
}

bool UIManager::HasTgtNormalUIView(View view) {
    return Stack().Holds(view);
}

// Top() can be null on an empty stack, so without the first test a null view would count as the
// top.
bool UIManager::NormalUIViewIsStackTop(View view) {
    return view && view == Stack().Top();
}

void UIManager::CloseTopNormalUIView() {
    CloseTogether({Stack().Top()});
}

void UIManager::CloseTgtNormalUIView(View view) {
    if (AcceptOpenNormal(view))
        CloseTogether({view});
}

void UIManager::CloseTgtNormalUIViewWithName(const std::string& name) {
    if (name.empty()) {
        Log::Error("[[Normal UI View Action Fail][UI View Name Invalid]");
    } else if (Stack().views.empty()) {
        Log::Error("[[Normal UI View Action Fail][NO Opened Normal UI View][UiViewName: {0} ]", name);
    } else {
        // One screen can be open several times. The list is a copy, and all matches go to a single
        // CloseTogether call, so the view left on top hears of it once. Sorting matters because
        // MoveToTop can change the stack order: ids 12, 30, 21 close as 12, 21, 30.
        Views named = Stack().views;
        std::erase_if(named, [&name](View view) { return view->UIViewName() != name; });
        std::ranges::sort(named, {}, [](View view) { return view->InstanceId(); }); // the order in which they opened
        CloseTogether(named);
    }
}

// Sends no notice from here to the view that becomes the top.
void UIManager::RemoveTgtNormalUIView(View view) {
    Stack().Remove(view);
}

void UIManager::CloseAllNormalUIView() {
    Stack().CloseAll();
}

void UIManager::CloseAllNormalUiViewExclude(const std::vector<std::string>& names) {
    // Also true for an empty list, so naming nothing to keep closes everything.
    if (std::ranges::all_of(names, engine::IsBlank))
        CloseAllNormalUIView();
    else
        CloseUnless([&names](View view) { return std::ranges::count(names, view->UIViewName()) != 0; });
}

void UIManager::CloseAllNormalUiViewExclude(const Views& views) {
    // A list that is empty or holds only null views likewise closes everything.
    if (std::ranges::none_of(views, [](View view) { return bool(view); }))
        CloseAllNormalUIView();
    else
        CloseUnless([&views](View view) { return std::ranges::count(views, view) != 0; });
}

void UIManager::PopTopNormalUIView(View view) {
    if (AcceptOpenNormal(view))
        MoveToTop(view);
}

// Swaps the top two rather than sending the view to the bottom: A, B, C becomes A, C, B. A view
// that is not on top, or is alone, stays where it is.
void UIManager::PushBackNormalUIView(View view) {
    const Views& views = Stack().views;
    // AcceptNormal is enough here, since being equal to the last entry proves that the view is on
    // the stack. The entry below is passed by value, so reordering the list it came from does not
    // change it.
    if (AcceptNormal(view) && views.size() > 1 && view == views.back())
        MoveToTop(views[views.size() - 2]);
}

} // namespace DiroDA
