/*
 * Tests the view manager: its stacks of normal, TSR, popup and block views, the callbacks they
 * send to their logic, and the node, domain and handle classes that a screen is built from.
 * Recorder logics write their callbacks into the global steps, and TakeSteps empties it, so a
 * check sees what has happened since the last one. Tests that need real nodes open the Shop screen
 * instead. Refusals and caught exceptions are read back as logged failures, and frames are run
 * wherever destruction or asynchronous work has to finish first.
 */
#include "screens/features/battle/battle_overlays.h"
#include "screens/home/general/update_screen.h"
#include "support/player_test.h"
#include "support/ui_fixture.h"
#include "ui/dormant/helpers/ui_utility.h"
#include "ui/nodes/contracts.h"
#include "ui/nodes/route.h"
#include "ui/screen_bases/domain.h"
#include "ui/views/view_manager.h"

#include <gmock/gmock.h>

namespace DiroDA {
namespace {

using support::RunFrames;
using support::TookFailure;
using testing::ElementsAre;
using testing::HasSubstr;
using View = UIManager::View;

// The Sheet in Popup and Block covers the whole 720 by 1280 screen and takes raycasts, so an open
// overlay stops taps on what lies below it.
constexpr const char* Screens = R"(
UIView_A: {use: view}
UIView_B: {use: view}
UIView_C: {use: view}
UIView_Tsr: {use: view, kind: TSR}
UIView_Tsr2: {use: view, kind: TSR}
UIView_Tsr3: {use: view, kind: TSR}
UIView_Popup:
  use: view
  kind: Popup
  active: true
  children: [{name: Sheet, size: [720, 1280], Image: {raycastTarget: true}}]
UIView_Block:
  use: view
  kind: Block
  active: true
  children: [{name: Sheet, size: [720, 1280], Image: {raycastTarget: true}}]
UIView_Shop:
  use: view
  children:
    - {use: button, name: OCX_Close, at: [0, 400]}
    - {use: keyed_text, name: OCX_Title, key: 10001001, size: [200, 50]}
    - name: UiDomain_Tab
      UiDomainProxy: {Serial_UiDomainTag: Tab}
      children:
        - name: OCX_Cell
          size: [100, 100]
          UiWidgetProxy: {token: Cell}
          children: [{use: blank_button, name: WidgetCtl_Buy}]
)";

std::vector<std::string> steps;

std::vector<std::string> TakeSteps() {
    return std::exchange(steps, {});
}

// Notes its steps, and throws in the one that its first argument names.
struct Recorder : UIViewContextInterface {
    std::string token;
    std::string failing;
    std::function<void()> whileClosing;
    std::function<void()> whenCovered;

    std::string QueryUiViewContextToken() const override { return token; }
    // Writes the step down before throwing, so a failing step still shows up in the list.
    void Note(const std::string& step) {
        steps.push_back(token + "." + step);
        if (step == failing)
            throw std::runtime_error("broken");
    }
    void onOpen(const UiArgs& args) override {
        // The first open argument picks the step that will fail; without arguments nothing fails.
        failing = FetchArg<std::string>(0, args).value;
        Note("open");
    }
    void NotifyLordUiOnOpen(const UiArgs&) override {
        // Noted just for views with a failing step, to keep the lists of the other tests short.
        if (!failing.empty())
            Note("domains");
    }
    void onClose() override {
        // Runs before the close is noted, so whatever it closes in turn appears earlier in steps.
        if (whileClosing)
            whileClosing();
        Note("close");
    }
    void onHide() override { Note("hide"); }
    void onShow() override { Note("show"); }
    void onPopTop() override { Note("top"); }
    void onPushBack() override {
        // The step is noted before whenCovered runs, so that anything the hook sets off is listed
        // after it.
        Note("back");
        if (whenCovered)
            whenCovered();
    }
};

struct Cell_Handle : UiClickHandle<Cell_Handle, int> {
    static constexpr const char* UiOcxCtlFetchToken = "Cell";
    UI_NODE(WidgetCtl_Buy, Button, Image);
    // The template has no such node. It serves the tests of missing controls and of the contract
    // check.
    UI_NODE(WidgetCtl_Absent);

    void Init() override {
        WidgetCtl_Buy.OnClick([this] { CtlOnClick(); });
    }
};

struct UIViewContext_Shop : UiScreen<UIViewContext_Shop> {
    UI_NODE(OCX_Close, Button);
    // The template gives OCX_Title no Slider, which the contract test expects to be reported.
    UI_NODE(OCX_Title, RichText, Slider);
    UI_NODE(UiDomain_Tab);

    // Touches the screen after closing it, as real screens do.
    void CloseAndGoOn() {
        CloseSelf();
        // Reads members after the close, so the logic object has to outlive its own CloseSelf. An
        // empty ViewAdapter is the sign that the close went through.
        steps.push_back(QueryUiViewContextToken() + (ViewAdapter ? ".open" : ".closed"));
    }
};

struct ShopTab : UiViewDomainBasal<ShopTab, UIViewContext_Shop> {
    static constexpr const char* UiDomainTagVal = "Tab";
    UI_NODE(OCX_Cell);
};

struct SetFirstCharge : BusinessOperationServiceBasal<int8_t, int> {
    void OnImpBusinessOperation() override {
        // The value is set before the exception, so even a failing operation leaves its mark on
        // the player.
        support::Player().FirstCharge.Value = OpArg;
        if (OpArg < 0)
            throw std::runtime_error("broken");
    }
};

class Views : public testing::Test {
protected:
    void SetUp() override {
        for (const char* token : {"A", "B", "C", "Tsr", "Tsr2", "Tsr3", "Popup", "Block"})
            UiViewCreator::RegisterCsUiViewInstGenFunc(token, [token] {
                const auto logic = std::make_shared<Recorder>();
                logic->token = token;
                return logic;
            });
        UIViewContext_Shop::RegisterGenUiViewKit();
    }

    // Joins name and sort order without a gap: "A10" is view A at order 10, and "Tsr25000" is Tsr2
    // at 5000.
    static std::vector<std::string> Orders(UIViewType kind = UIViewType::Normal) {
        std::vector<std::string> orders;
        for (const View view : UIManager::OpenViews(kind))
            orders.push_back(Format("{0}{1}", view->UIViewName(), view->ViewCanvasSortOrder()));
        return orders;
    }

    // Throws if the view has no logic or one of another class, so it suits the views registered
    // with Recorder.
    static Recorder& LogicOf(View view) { return dynamic_cast<Recorder&>(Require(view->OwnView())); }

    static UIViewContext_Shop& OpenShop() {
        UIManager::OpenNormalUIView("Shop");
        RunFrames();
        // The bridge leads to the open Shop and is null while there is none, so the view must have
        // opened.
        return *UIViewContext_Shop::UiBridge();
    }

    support::UiFixture fixture{Screens};
};

TEST_F(Views, TheStackTellsWhoIsOnTopAndKeepsTheOrders) {
    const View a = UIManager::OpenNormalUIView("A");
    const View b = UIManager::OpenNormalUIView("B");
    UIManager::OpenNormalUIView("C");
    EXPECT_THAT(TakeSteps(), ElementsAre("A.open", "A.top", "A.back", "B.open", "B.top", "B.back", "C.open", "C.top"));
    UIManager::CloseTgtNormalUIView(b);
    // Closing B leaves a gap at 11, and the others are not renumbered. Moving A to the top and
    // back does renumber them, which closes the gap.
    EXPECT_THAT(Orders(), ElementsAre("A10", "C12"));
    UIManager::PopTopNormalUIView(a);
    UIManager::PushBackNormalUIView(a);
    EXPECT_THAT(TakeSteps(), ElementsAre("B.close", "C.back", "A.top", "A.back", "C.top"));
    EXPECT_THAT(Orders(), ElementsAre("A10", "C11"));

    // b was closed above, and a view that has gone is reported instead of moved.
    UIManager::PopTopNormalUIView(b);
    EXPECT_EQ(TookFailure("NOT Find Tgt Normal Ui View Inst"), 1);
    UIManager::OpenNormalUIView("C");
    TakeSteps();
    // Closes both open views named C, and A comes to the top once, after the second. No B is open,
    // so its close adds no step.
    UIManager::CloseTgtNormalUIViewWithName("C");
    UIManager::CloseTgtNormalUIViewWithName("B");
    EXPECT_THAT(TakeSteps(), ElementsAre("C.close", "C.close", "A.top"));
}

TEST_F(Views, AViewThatTheCoveredOneClosesAtOnceIsNotOpened) {
    // B is already on the stack when A hears that it is covered, so closing the top view hits B.
    // The open then has to notice this, skip onOpen and return nothing.
    LogicOf(UIManager::OpenNormalUIView("A")).whenCovered = UIManager::CloseTopNormalUIView;
    TakeSteps();
    EXPECT_FALSE(UIManager::OpenNormalUIView("B"));
    EXPECT_THAT(TakeSteps(), ElementsAre("A.back", "A.top"));
    EXPECT_THAT(Orders(), ElementsAre("A10"));
}

TEST_F(Views, GroupClosesSpareWhatIsNamed) {
    for (const char* name : {"A", "B", "C"})
        UIManager::OpenNormalUIView(name);
    TakeSteps();
    // The two closes go from B to C, and A is told once that it is on top. The blank name in the
    // second call spares nobody, so A closes as well.
    UIManager::CloseAllNormalUiViewExclude(std::vector<std::string>{"A"});
    UIManager::CloseAllNormalUiViewExclude(std::vector<std::string>{" "});
    EXPECT_THAT(TakeSteps(), ElementsAre("B.close", "C.close", "A.top", "A.close"));
}

TEST_F(Views, AFailingStepIsLoggedAndTheRestGoesOn) {
    UIManager::OpenNormalUIView("A", {"open"});
    // The exception in onOpen stops neither the notice to the domains nor the one for the top.
    EXPECT_THAT(TakeSteps(), ElementsAre("A.open", "A.domains", "A.top"));
    const View b = UIManager::OpenNormalUIView("B", {"close"});
    UIManager::CloseTopNormalUIView();
    RunFrames();
    // Although its onClose threw, B is really gone, and the handle turns empty.
    EXPECT_FALSE(b);
    EXPECT_EQ(TookFailure("broken"), 2);
}

TEST_F(Views, ARefusedOpenChangesNothing) {
    EXPECT_FALSE(UIManager::OpenNormalUIView("Absent"));
    EXPECT_EQ(TookFailure("[UI View: Absent ]"), 3);
    // A view of the wrong kind is refused with its type in the message, and no node of it may stay
    // under the root.
    EXPECT_FALSE(UIManager::OpenNormalUIView("Tsr"));
    EXPECT_EQ(TookFailure("[UI View Type NOT Normal UI][UI View: Tsr ][UIType: TSR ]"), 1);
    RunFrames();
    EXPECT_EQ(UIManager::UIRoot()->ChildCount(), 0);
}

TEST_F(Views, AScreenWhoseLogicCannotBeMadeStaysOpenWithoutOne) {
    // Opens Update, makes sure that it counts as the top view with or without logic, and tells
    // whether it had one.
    const auto open = [] {
        const View view = UIManager::OpenNormalUIView("Update");
        EXPECT_TRUE(UIManager::NormalUIViewIsStackTop(view));
        const bool hasLogic = view->OwnView() != nullptr;
        UIManager::CloseTopNormalUIView();
        return hasLogic;
    };
    EXPECT_FALSE(open());
    EXPECT_EQ(TookFailure("Tgt Ui View Gen Func NOT Find"), 1);
    // The factory answers, but with logic whose token is Shop. It is thrown away, and the view
    // stays as empty as in the round without a factory.
    UiViewCreator::RegisterCsUiViewInstGenFunc("Update", [] { return std::make_shared<UIViewContext_Shop>(); });
    EXPECT_FALSE(open());
    EXPECT_EQ(TookFailure("[UiView Token NOT Matched][TgtUiViewToken: Update ][GenUiToken: Shop ]"), 1);
    // One for each of the two opens without logic so far.
    EXPECT_EQ(TookFailure("[DoOpenUIViewAction OnOpen Has Exception][UiView: Update ][UiType: Normal ]"), 2);
    support::TakeFailures();

    // Registering a token again is reported, and the new factory still replaces the old one.
    UIViewContext_Update::RegisterGenUiViewKit();
    EXPECT_EQ(TookFailure("Ui View Token Is Existed"), 1);
    EXPECT_TRUE(open());
}

TEST_F(Views, OverlaysOpenOnceAndPopupsGoWithTheirMaster) {
    EXPECT_EQ(UIManager::OpenTsrUIView("Tsr"), UIManager::OpenTsrUIView("Tsr"));
    const View block = UIManager::OpenBlockUIView("Block", 5);
    // The block view is open already, so the order 9 is ignored and it stays at 8000 + 5.
    UIManager::OpenBlockUIView("Block", 9);
    EXPECT_THAT(Orders(UIViewType::TSR), ElementsAre("Tsr5000"));
    EXPECT_THAT(Orders(UIViewType::Block), ElementsAre("Block8005"));
    // Block views cannot be the master of a popup.
    EXPECT_FALSE(UIManager::OpenPopupUIView(block, "Popup"));
    EXPECT_EQ(TookFailure("MasterUIView NOT Exist"), 1);

    const View master = UIManager::OpenNormalUIView("A");
    const View first = UIManager::OpenPopupUIView(master, "Popup");
    // A popup may itself be a master. Bringing the first one to the front moves it from 7000 to
    // 7001, past its own slave.
    UIManager::OpenPopupUIView(first, "Popup");
    UIManager::PopToFrontTgtPopupUIView(first);
    EXPECT_EQ(first->ViewCanvasSortOrder(), 7001);
    TakeSteps();
    // A new normal view first closes the popups of the one it covers, down to the nested one,
    // before A hears of it.
    UIManager::OpenNormalUIView("B");
    EXPECT_THAT(TakeSteps(), ElementsAre("Popup.close", "Popup.close", "A.back", "B.open", "B.top"));
}

TEST_F(Views, TsrViewsAreRenumberedWhenOneComesToTheFrontOrLeavesSeveral) {
    for (const char* name : {"Tsr", "Tsr2", "Tsr3"})
        UIManager::OpenTsrUIView(name);
    UIManager::PopTsrUIViewToFront("Tsr");
    // Tsr moves behind the other two in the list, and the orders are dealt out again from 5000.
    EXPECT_THAT(Orders(UIViewType::TSR), ElementsAre("Tsr25000", "Tsr35001", "Tsr5002"));
    UIManager::OpenPopupUIView(UIManager::QueryTsrUIView("Tsr2"), "Popup");
    TakeSteps();
    UIManager::CloseTgtTsrUIViewWithName("Tsr2");
    UIManager::CloseTgtTsrUIViewWithName("Tsr3");
    // After Tsr2 leaves, two views remain and are renumbered to 5000 and 5001. After Tsr3 leaves
    // there is one, which keeps its 5001.
    EXPECT_THAT(Orders(UIViewType::TSR), ElementsAre("Tsr5001"));
    UIManager::CloseAllTsrUIView();
    EXPECT_THAT(TakeSteps(), ElementsAre("Popup.close", "Tsr2.close", "Tsr3.close", "Tsr.close"));

    // None of these finds a TSR view to work on: the name is gone, the lookup gives null, and a
    // normal view is of the wrong kind.
    UIManager::CloseTgtTsrUIViewWithName("Tsr");
    UIManager::PopTsrUIViewToFront("Tsr");
    UIManager::CloseTgtTsrUIView(UIManager::OpenNormalUIView("A"));
    EXPECT_THAT(support::TakeFailures(), ElementsAre(HasSubstr("NOT Find UI View With Match Name"),
                                                     HasSubstr("UI View Is NULL"), HasSubstr("不是 TSR")));
}

TEST_F(Views, AHiddenViewLosesItsPopupsAndStaysOpen) {
    const View a = UIManager::OpenNormalUIView("A");
    UIManager::OpenPopupUIView(a, "Popup");
    UIManager::OpenPopupUIView(UIManager::OpenTsrUIView("Tsr"), "Popup");
    UIManager::OpenBlockUIView("Block", 0);
    TakeSteps();
    // Hiding closes the popups of a view before its onHide, while the view itself remains open and
    // can be shown again.
    UIManager::InvokeHideNormalUIView(a);
    UIManager::InvokeHideTsrUIView("Tsr");
    UIManager::InvokeHideBlockUIView("Block");
    EXPECT_THAT(TakeSteps(), ElementsAre("Popup.close", "A.hide", "Popup.close", "Tsr.hide", "Block.hide"));
    UIManager::InvokeShowNormalUIView(a);
    UIManager::InvokeShowTsrUIView("Tsr");
    UIManager::InvokeShowBlockUIView("Block");
    EXPECT_THAT(TakeSteps(), ElementsAre("A.show", "Tsr.show", "Block.show"));
    UIManager::InvokeShowNormalUIView({});
    EXPECT_EQ(TookFailure("[Normal UI View Action Fail][UI View Is NULL]"), 1);
}

TEST_F(Views, AViewIsClosedOnceHoweverOftenItAsks) {
    const View master = UIManager::OpenNormalUIView("B");
    for (const View view : {UIManager::OpenNormalUIView("A"), UIManager::OpenTsrUIView("Tsr"),
                            UIManager::OpenBlockUIView("Block", 0), UIManager::OpenPopupUIView(master, "Popup")}) {
        Recorder& logic = LogicOf(view);
        // Each view gets two surplus requests: one from inside its own close and one after it. The
        // normal view and the popup report theirs, 4 in all.
        logic.whileClosing = [&logic] { logic.CloseSelf(); };
        TakeSteps();
        UIManager::TryCloseUIView(view);
        UIManager::TryCloseUIView(view);
        EXPECT_EQ(std::ranges::count(TakeSteps(), logic.token + ".close"), 1) << logic.token;
    }
    EXPECT_EQ(TookFailure("NOT Find Tgt Normal Ui View Inst") + TookFailure("NO Any Popup UI"), 4);
}

TEST_F(Views, APopupMayCloseItsSiblingAndItsMasterWhileItIsClosedWithThem) {
    const View master = UIManager::OpenNormalUIView("A");
    const Recorder& masterLogic = LogicOf(master);
    Recorder& first = LogicOf(UIManager::OpenPopupUIView(master, "Popup"));
    UIManager::OpenPopupUIView(master, "Popup");
    // The first popup closes the master while the master is closing it. The nested call closes the
    // second popup and then A, and the first popup notes its own close last, since whileClosing
    // runs before the note.
    first.whileClosing = [master] { UIManager::TryCloseUIView(master); };
    TakeSteps();
    UIManager::TryCloseUIView(master);
    // The token is read through the logic after its view has closed, so that object must still be
    // alive.
    EXPECT_THAT(TakeSteps(), ElementsAre("Popup.close", masterLogic.token + ".close", "Popup.close"));
}

TEST_F(Views, TheLoadingScreenShowsItselfAndTheUpdateScreenDoesNot) {
    UIViewContext_BattleLoadingProcess::RegisterGenUiViewKit();
    UIViewContext_Update::RegisterGenUiViewKit();
    // The two screens differ in whether their root is active right after the open.
    EXPECT_TRUE(UIManager::OpenNormalUIView("BattleLoadingProcess")->ViewRoot()->IsActive());
    EXPECT_FALSE(UIManager::OpenNormalUIView("Update")->ViewRoot()->IsActive());
    UIManager::CloseAllNormalUIView();
    RunFrames();
    EXPECT_EQ(UIManager::UIRoot()->ChildCount(), 0);
}

TEST_F(Views, APopupTakesTheTapsOfItsMasterAndClosesWithItsOwnPopups) {
    UIViewContext_Shop& shop = OpenShop();
    const View master = shop.ViewAdapter;
    shop.OCX_Close.OnClick([master] { UIManager::OpenPopupUIView(master, "Popup"); });
    support::TapNode("OCX_Close");
    const View popup = UIManager::QuerySlavePopupUIViewWithUIViewName(master, "Popup");
    ASSERT_TRUE(popup);
    // The popup's sheet needs a frame before it takes taps. The second tap then lands on it, so no
    // second popup opens.
    RunFrames();
    support::TapNode("OCX_Close");
    EXPECT_THAT(Orders(UIViewType::Popup), ElementsAre("Popup7000"));

    const View inner = UIManager::OpenPopupUIView(popup, "Popup");
    const View sibling = UIManager::OpenPopupUIView(master, "Popup");
    UIManager::CloseTgtPopupUIView(master);
    EXPECT_EQ(TookFailure("不是 PopupUI"), 1);
    // Takes the nested popup along and spares the sibling, which belongs to the master.
    UIManager::CloseTgtPopupUIView(popup);
    EXPECT_FALSE(UIManager::MasterUiViewInstIsAlive(inner));
    EXPECT_THAT(UIManager::OpenViews(UIViewType::Popup), ElementsAre(sibling));

    UIManager::CloseAllPopupUIView();
    UIManager::CloseTgtPopupUIView(sibling);
    EXPECT_EQ(TookFailure("[NO Any Popup UI]"), 1);
    // Lets the closed sheets disappear, after which the button is within reach again and the
    // numbering restarts at 7000.
    RunFrames();
    support::TapNode("OCX_Close");
    EXPECT_THAT(Orders(UIViewType::Popup), ElementsAre("Popup7000"));
}

TEST_F(Views, ABlockViewStopsTapsUntilItIsClosed) {
    UIViewContext_Shop& shop = OpenShop();
    int taps = 0;
    shop.OCX_Close.OnClick([&taps] { ++taps; });
    const View block = UIManager::OpenBlockUIView("Block", 5);
    UIManager::SetBlockUIViewSortOrder(block, 2);
    // The shop is no block view, so the call leaves its order at 10.
    UIManager::SetBlockUIViewSortOrder(shop.ViewAdapter, 3);
    EXPECT_THAT(Orders(UIViewType::Block), ElementsAre("Block8002"));
    EXPECT_THAT(Orders(), ElementsAre("Shop10"));
    RunFrames();
    support::TapNode("OCX_Close");
    EXPECT_EQ(taps, 0);

    UIManager::InvokeHideBlockUIView("Absent");
    UIManager::CloseTgtBlockUIView(shop.ViewAdapter);
    // The type is checked against the template, so a normal view cannot be opened as a block.
    EXPECT_FALSE(UIManager::OpenBlockUIView("A", 0));
    EXPECT_THAT(support::TakeFailures(), ElementsAre(HasSubstr("NOT Find UI View With Match Name"),
                                                     HasSubstr("不是 Block"), HasSubstr("UI View Type NOT Block UI")));
    UIManager::CloseTgtBlockUIView(block);
    EXPECT_FALSE(UIManager::BlockUIViewIsOpened("Block"));
    RunFrames();
    support::TapNode("OCX_Close");
    EXPECT_EQ(taps, 1);
}

TEST_F(Views, AnAsynchronousOverlayGivesWayToOneOpenedMeanwhile) {
    View answered;
    UIManager::ReqOpenNormalUIViewAsync("A", [](auto...) { throw std::runtime_error("broken"); });
    UIManager::ReqOpenTsrUIViewAsync("Tsr", [&answered](int, auto, const auto&, View view) { answered = view; });
    // The overlay is opened while the request for it is pending. The request must then answer with
    // this view and not build a second one, which leaves two children under the root: A and Tsr.
    const View open = UIManager::OpenTsrUIView("Tsr");
    RunFrames(4);
    EXPECT_EQ(answered, open);
    EXPECT_EQ(UIManager::UIRoot()->ChildCount(), 2);
    // Asking for an overlay that is open starts no task, which the id 0 tells.
    EXPECT_EQ(UIManager::ReqOpenTsrUIViewAsync("Tsr", nullptr), 0);
    EXPECT_THAT(support::TakeFailures(), ElementsAre(HasSubstr("[Emit Signal Exception]"), HasSubstr("broken"),
                                                     HasSubstr("Tsr Ui View Existed")));
}

TEST_F(Views, AsynchronousOpensComeInOrderAndCanBeCancelled) {
    std::vector<std::string> answers;
    // Notes the name and result of a request; a cancelled one leaves no entry here.
    const auto note = [&](int, OpenUiViewAsyncResult result, const std::string& name, View) {
        answers.push_back(Format("{0} {1}", name, result));
    };
    const View master = UIManager::OpenNormalUIView("C");
    UIManager::ReqOpenNormalUIViewAsync("A", note);
    UIManager::ReqOpenNormalUIViewAsync("Absent", note);
    const int cancelled = UIManager::ReqOpenNormalUIViewAsync("B", note);
    UIManager::ReqOpenPopupUIViewAsync("Popup", master, note);
    RunFrames();
    UIManager::ReqCancelOpenUiViewAsyncTask(cancelled);
    // After one frame neither B nor the popup has been opened. The cancelled B never answers, and
    // the popup fails because its master is gone.
    UIManager::CloseTgtNormalUIView(master);
    RunFrames(3);
    EXPECT_THAT(answers, ElementsAre("A Success", "Absent Fail", "Popup Fail"));
    EXPECT_EQ(TookFailure("Asset Parcel Is Null") + TookFailure("Master Ui View NOT Exist"), 2);
    // Of everything asked for, only A is still open.
    EXPECT_EQ(UIManager::UIRoot()->ChildCount(), 1);
}

TEST_F(Views, AScreenClosesItselfFromItsButtonAndItsTimer) {
    auto* shop = &OpenShop();
    EXPECT_EQ(shop->OCX_Title_RichText()->text, "Welcome!");
    shop->OCX_Close.OnClick([shop] { shop->CloseAndGoOn(); });
    shop->OCX_Close.OnClick([shop] { shop->CloseAndGoOn(); });
    support::TapNode("OCX_Close");
    // Both handlers belong to the same click, and the second still runs although the first has
    // closed the screen.
    EXPECT_THAT(TakeSteps(), ElementsAre("Shop.closed", "Shop.closed"));
    EXPECT_FALSE(UIViewContext_Shop::UiBridge());

    shop = &OpenShop();
    // Timers differ from click handlers here: both are due in the same frame, but the close made
    // by the first cancels the second.
    shop->AddUiTimeEvent([shop] { shop->CloseAndGoOn(); }, Frames(2));
    shop->AddUiTimeEvent([] { FAIL() << "fired after the close"; }, Frames(2));
    RunFrames(5);
    EXPECT_THAT(TakeSteps(), ElementsAre("Shop.closed"));
}

TEST_F(Views, ClosingFromATaskCancelsTheScreensOtherTasks) {
    support::LogIn();
    UIViewContext_Shop& shop = OpenShop();
    const auto queue = [&shop](int8_t value, std::function<void(const std::shared_ptr<SetFirstCharge>&)> result) {
        const auto service = std::make_shared<SetFirstCharge>();
        service->ConferOpArg(value);
        shop.ReqRegisterPropertyOpTask_OpSvr(service, std::move(result));
    };
    // The guarded operation throws, and its result action still runs and sees the stage OpFail.
    queue(-1, [](const auto& service) { steps.push_back(EnumName(service->OpStage)); });
    // Closes the screen from a result action, which must drop the operation still queued. The 2 is
    // never written, and the player's value stays at 1.
    queue(1, [&shop](const auto&) { shop.CloseAndGoOn(); });
    queue(2, nullptr);
    EXPECT_TRUE(shop.HasOpTaskOnImp());
    support::RunUntilIdle();
    EXPECT_THAT(TakeSteps(), ElementsAre("OpFail", "Shop.closed"));
    EXPECT_EQ(support::Player().FirstCharge.Value, 1);
    EXPECT_EQ(TookFailure("[Op Svr Imp Has EXCEPTION]"), 1);
    TookFailure("broken");
}

TEST_F(Views, AnUnguardedOperationThatThrowsSkipsItsResultAction) {
    support::LogIn();
    const auto service = std::make_shared<SetFirstCharge>();
    service->ConferOpArg(-1);
    // Without the guard, the exception ends the task itself: it is logged by the delegation, and
    // the result action is left out.
    OpenShop().ReqRegisterPropertyOpTask_OpSvr(
        service, [](const auto&) { ADD_FAILURE() << "the task went on"; }, OpTaskGuard::None);
    support::RunUntilIdle();
    EXPECT_THAT(support::TakeFailures(), ElementsAre(HasSubstr("broken"), HasSubstr("[PropertyOpTaskDelegation ")));
}

TEST_F(Views, AHandleInATabMayBeDisposedOfByItsOwnClick) {
    UIViewContext_Shop& shop = OpenShop();
    const auto tab = ShopTab::Create(shop, shop.UiDomain_Tab_Go());
    // Declared ahead of Create so that the click action can capture it. Disposing of it inside the
    // click must not break the call, and arg stays usable because it is passed by value.
    Cell_Handle::Ptr cell;
    cell = Cell_Handle::Create(tab->OCX_Cell_Go(), 7, [&cell](int arg) {
        Cell_Handle::Dispose(cell);
        steps.push_back(ToText(arg));
    });
    EXPECT_EQ(tab->AddUiTimeEvent(nullptr, Frames(1)), 0);
    // The node is searched for again at each call, so the missing control is reported twice.
    EXPECT_FALSE(cell->WidgetCtl_Absent_Go() || cell->WidgetCtl_Absent_Go());
    EXPECT_EQ(TookFailure("[NOT Find Ocx][RootToken: Cell ][Ocx: WidgetCtl_Absent ]"), 2);
    support::TapNode("WidgetCtl_Buy");
    // The first tap has disposed of the handle, so this one reaches no action and steps holds a
    // single 7.
    support::TapNode("WidgetCtl_Buy");
    EXPECT_THAT(TakeSteps(), ElementsAre("7"));

    // The close button has no widget proxy, so no handle is made for it. The next line finds the
    // pointer already emptied by the first Dispose.
    EXPECT_FALSE(Cell_Handle::Create(shop.OCX_Close_Go()));
    Cell_Handle::Dispose(cell);
    EXPECT_THAT(
        support::TakeFailures(),
        ElementsAre(
            "[UIWidgetOcxMethodAux_Cell.CreateExtRoute Throw Error][TgtUiWidgetProxy Is Null][Type: Cell_Handle ]",
            "[UIWidgetOcxMethodAux_Cell.EraseExtRoute Throw Error][TgtExtCtlRoute Is Null][Type: Cell_Handle ]"));
}

TEST_F(Views, ANodeThatIsGoneLacksItsControl) {
    UIViewContext_Shop& shop = OpenShop();
    shop.OCX_Close_Go()->Destroy();
    // Destruction takes effect with the frame; a lookup after it must report the control and not
    // return a dead one.
    RunFrames();
    EXPECT_FALSE(shop.TryGetOcx<engine::Button>("OCX_Close"));
    EXPECT_EQ(TookFailure("[NOT Find Ctl][Ctl: Button ][RootToken: Shop ][Ocx: OCX_Close ]"), 1);
}

TEST_F(Views, ANodeIsColouredByItsTag) {
    UIViewContext_Shop& shop = OpenShop();
    UIUtility::SetColorOCX(shop.ViewAdapter, "OCX_Title", "#FF0000");
    UIUtility::SetAlphaOCX(shop.ViewAdapter, "OCX_Title", 0);
    EXPECT_EQ(shop.OCX_Title_RichText()->color, Color::FromBytes(255, 0, 0, 0));
}

TEST_F(Views, ATemplateIsHeldAgainstItsClasses) {
    // ShopTab is left out on purpose of this check, so the domain Tab has no class that drives it.
    // The other two breaches come from the Slider and the WidgetCtl_Absent that the classes
    // declare beyond the template.
    UiContracts::Add<UIViewContext_Shop, Cell_Handle>();
    EXPECT_THAT(UiContracts::Breaches(*OpenShop().ViewRoot()),
                ElementsAre(testing::EndsWith("UIView_Shop lacks Slider on OCX_Title"),
                            testing::EndsWith("no class drives 'Tab'"),
                            testing::EndsWith("OCX_Cell lacks WidgetCtl_Absent")));
}

TEST_F(Views, TextsAreComposedOfKeysAndStrings) {
    // An int is looked up as a text key, so 10001001 becomes "Welcome!" and the unknown 12 stays
    // visible as "*12*". The int64_t is neither int nor string and is left out with a report.
    EXPECT_EQ(UiTokenTextSvr::TryGenText({10001001, " ", "x", int64_t{5}, 12}), "Welcome! x*12*");
    EXPECT_EQ(TookFailure("Arg Type NOT Int Or String") + TookFailure("[Text Token NOT Exist][Token: *12* ]"), 2);
    // The sign is dropped, and digits are cut rather than rounded: 999'999 gives 999.9K and not
    // 1M.
    const std::pair<int64_t, const char*> numbers[] = {{-50000, "50000"},       {9999, "9999"},
                                                       {999'999, "999.9K"},     {2'500'000, "2.5M"},
                                                       {999'999'999, "999.9M"}, {1'000'000'000, "1B"}};
    for (const auto& [number, text] : numbers)
        EXPECT_EQ(UiTokenTextSvr::GenNumberText(number), text);
    EXPECT_EQ(UiTokenTextSvr::GenPercentText(12.5f), "12.5%");
    // 360125 seconds are 100 hours, 2 minutes and 5 seconds. Minutes and seconds are padded to two
    // digits, and the hours may grow to three, which joins up to "1000205".
    const auto [hours, minutes, seconds] = UiTokenTextSvr::GenTimeText(int64_t{360125});
    EXPECT_EQ(hours + minutes + seconds, "1000205");
}

} // namespace
} // namespace DiroDA
