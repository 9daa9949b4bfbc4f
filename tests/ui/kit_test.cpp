/*
 * Drives the dormant UI controls and helpers the way a player would: YAML templates go into a
 * fixture, are instantiated, and are then worked with simulated taps, drags, holds and passing
 * frames. Many callbacks append short marks to the shared string seen, so one comparison checks
 * both which of them ran and in what order. Nodes are looked up by name among the active ones,
 * which is why tests that swap screens destroy the old one first. The tests at the end need no
 * screen and check pooled items, XML texts and string helpers directly.
 */
#include "data/small_pack.h"
#include "engine/animation/effects/particle_system.h"
#include "engine/assets/object_template.h"
#include "engine/device/input.h"
#include "engine/scene/scene.h"
#include "engine/ui/controls.h"
#include "support/extended_pack.h"
#include "support/ui_fixture.h"
#include "ui/dormant/controls/exc_selectable.h"
#include "ui/dormant/controls/sorting_layers.h"
#include "ui/dormant/controls/tab.h"
#include "ui/dormant/controls/text_spacing.h"
#include "ui/dormant/helpers/rect_utility.h"
#include "ui/dormant/helpers/token_text_data.h"
#include "ui/dormant/helpers/ui_block.h"
#include "ui/dormant/helpers/ui_common.h"
#include "ui/dormant/helpers/ui_utility.h"
#include "ui/dormant/helpers/ui_vfx_deposit.h"
#include "ui/dormant/input/event_listeners.h"
#include "ui/dormant/input/frame_callbacks.h"
#include "ui/dormant/scroll/pager.h"
#include "ui/dormant/scroll/snap_rect.h"
#include "ui/dormant/scroll/snap_scroll.h"
#include "ui/dormant/views/datum_model.h"
#include "ui/dormant/views/template_checks.h"
#include "ui/views/view_logic.h"

#include <gmock/gmock.h>

namespace DiroDA {
namespace {

using namespace Hollowmere::Nivo;
using engine::Input;
using support::DragPointer;
using support::RunFrames;
using support::RunSeconds;
using support::TapNode;
using testing::ElementsAre;
using testing::HasSubstr;

constexpr Vec2 Centre{360, 640};

// The sizes here fix the numbers expected below. A 100-unit cell with Spacing 10 gives a grid
// pitch of 110, five 100-unit rows in a 200-unit list leave 300 to scroll, and 1000 units of pager
// content in a 200-unit view leave 800. Where siblings overlap, the later one lies on top, so
// Upper rather than Lower takes a tap at the centre.
constexpr const char* Templates = R"(
Grid:
  use: screen
  children:
    - name: View
      size: 1
      ScrollRect: {content: Content}
      GridView: {CellTemplate: Cell, Spacing: 10}
      children: [{name: Content}]
    - {name: Cell, active: false, size: 100, Image: {}, UIButtonEventListener: {}, ExcSelectable: {}}
Carousel:
  use: screen
  children:
    - name: View
      size: [600, 200]
      ScrollRect: {content: Content, horizontal: true, vertical: false, movementType: Unrestricted}
      SnapScrollCtrl: {scrollRect: ., loadOnStart: true, recordCurrentItem: true}
      children:
        - {name: Content, size: [1000, 200], children: [{each: 4, name: Item$i, at: [$(i * 200), 0], size: 100}]}
Strip:
  use: screen
  children:
    - name: View
      size: [600, 200]
      ScrollRect: {content: Content, horizontal: true, vertical: false, movementType: Unrestricted}
      SnapScrollCtrl: {scrollRect: ., item01: First}
      children: [{name: Content, size: [1000, 200], children: [{name: First, size: 100, SnapScrollItem: {}}]}]
Pager:
  use: screen
  children:
    - name: View
      size: 200
      ScrollRect: {content: Content}
      ScrollViewControl: {pageCount: 5}
      children: [{name: Content, size: [200, 1000]}]
List:
  use: screen
  children:
    - name: View
      size: 200
      ScrollRect: {content: Content}
      BaseScrollView: {}
      children: [{name: Content, children: [{each: 5, name: Row$i, size: 100}]}]
Choices:
  use: screen
  children:
    - name: Sprite
      at: [0, 200]
      size: 100
      Image: {}
      ExcSelectable: {Type: Sprite, Target: ., SelectedSprite: "Board[Flame]", UnselectedSprite: "Board[Drop]"}
    - name: Color
      size: 100
      Image: {}
      ExcSelectable: {Type: Color, Target: ., Interactable: true, SelectedColor: "#ff0000", UnselectedColor: "#0000ff"}
    - name: Toggle
      at: [0, -200]
      size: 100
      Image: {}
      ExcSelectable: {Type: Toggle, Target: ., Interactable: true, SelectedGroup: Lit, UnselectedGroup: Unlit}
      children: [{name: Lit}, {name: Unlit}]
Layers:
  use: screen
  children:
    - {name: Lifted, size: 200, Canvas: {overrideSorting: false}, PanelLayer: {BaseCanvas: Base, LayerIncrement: 3}}
    - {name: Base, size: 200, Canvas: {sortingOrder: 40}}
    - {name: Sparks, size: 10, at: [0, 400]}
Controls:
  use: screen
  children:
    - {name: Lower, size: 300}
    - {name: Upper, size: 200}
    - {use: button, name: Springy, at: [0, -400], UIBtnScaleEffect: {}}
    - {name: Spaced, at: [0, -500], size: [200, 60], Label: {text: "ab\ncd"}, TextSpacing: {spacing: 4}}
    - {use: row, name: Tabs, at: [0, 400], size: [700, 90], Tab: {goTemp: Prototype}}
    - {use: button, name: Prototype, active: false, size: 90}
)";

class UiKit : public testing::Test {
protected:
    // The two frames give the new components time to start before a test reads positions or sends
    // input. The returned reference lets a test hide or destroy the whole screen.
    static Ref<SceneObject> Show(const std::string& name) {
        const auto root = engine::Catalog::Share<ObjectTemplate>("++/UI/UIView/" + name)->Instantiate();
        RunFrames(2);
        return root;
    }

    // Dereferences the lookup, so the name must belong to a node that is active at that moment.
    // Nodes inside a hidden screen cannot be reached this way.
    static SceneObject& Node(std::string_view name) { return *engine::Scene::FindActive(name); }
    template <class T>
    static T& Find(std::string_view name) {
        return *Node(name).GetComponent<T>();
    }

    // Presses whatever lies at the centre for the given time. The loop first waits until a press
    // there would no longer complete a double click, so that successive holds stay separate, and
    // the frame after the release lets the listeners see it.
    static void Hold(float seconds) {
        while (engine::EventSystem::EndsDoubleClick(Centre))
            RunFrames();
        Input::PressPointer(Centre);
        RunSeconds(seconds);
        Input::ReleasePointer(Centre);
        RunFrames();
    }

    // Hides the screen in the middle of a drag, and shows it again after the pointer has let go.
    static void HideWhileDragged(SceneObject& screen, Vec2 way) {
        Input::PressPointer(Centre);
        // Moving in two halves with a frame before each makes this a drag in progress rather than
        // a jump that arrives in one step.
        for (const float part : {0.5f, 1.0f}) {
            RunFrames();
            Input::MovePointer(Centre + way * part);
        }
        // Longer than the one-second long press that a test registers, so a press callback fires
        // before the screen goes away.
        RunSeconds(1.5f);
        // Hiding has to come before the release: the nodes then never get the pointer-up and must
        // drop their held state by themselves.
        screen.SetActive(false);
        Input::ReleasePointer(Centre + way);
        RunFrames();
        screen.SetActive(true);
        // Leaves time for a leftover drag, tween or repeating press to betray itself before the
        // caller checks anything.
        RunSeconds(3);
    }

    support::UiFixture fixture{Templates};
    std::string seen;
};

TEST_F(UiKit, AGridReusesItsCellsSnapsAndKeepsTheSelection) {
    Show("Grid");
    GridView& grid = Find<GridView>("View");
    // Cells are renamed after the index they show, so later lookups such as "7" find a cell by its
    // data and not by its place in the pool.
    UIUtility::OnGridView(Node("View"),
                          {.onCellLoad = [](GridView&, SceneObject& cell, int i) { cell.SetName(ToText(i)); },
                           .onCellClick = [this](GridView&, SceneObject&, int i) { seen += ToText(i); }});
    grid.Load(100);
    RunFrames();
    TapNode("3");
    // The 250 units dragged settle on the nearest row boundary, 2 * 110 = 220. Two rows of two
    // cells have then left the view, so 4 is the first visible index.
    DragPointer(Centre, Centre + Vec2(0, 250));
    RunSeconds(1);
    EXPECT_EQ(grid.Offset(), 220);
    EXPECT_THAT(grid.GetVisibleIndexList(), ElementsAre(4, 5, 6, 7));
    // Two columns with a pitch of 110 are centred on x = 360, which puts the left one at 360 - 55
    // = 305; the upper visible row sits at 640 + 55 = 695.
    EXPECT_EQ(Node("4").GetTransform().Position(), Vec3(305, 695, 0));
    // Whichever cell object now shows 7, it must not carry along the selection that the tap gave
    // to index 3. Selection belongs to the index, not to the reused object.
    EXPECT_FALSE(Find<ExcSelectable>("7").Selected());

    grid.End(0.2f);
    RunSeconds(1);
    TapNode("99");
    // The tap on 3 followed by the tap on 99.
    EXPECT_EQ(seen, "399");
    EXPECT_TRUE(grid.IsEnd() && Find<ExcSelectable>("99").Selected());
    // A hundred entries are served by at most six cell objects.
    EXPECT_LE(Node("CellLayout").ChildCount(), 6);

    // With true as its second argument, the reload also drops the scroll offset and the selection;
    // both had been at the far end.
    grid.Load(1, true);
    EXPECT_EQ(grid.Offset(), 0);
    EXPECT_EQ(grid.SelectedCellIdx(), GridView::None);

    grid.SetOrientation(Orientation::Horizontal);
    grid.Load(10);
    // Horizontally the cells fill column by column, so 3 is the lower cell of column 1. Moving on
    // by one column brings it to the left edge, at x = 360 - 55 = 305 and y = 640 - 55 = 585.
    grid.Next(1, 0);
    RunFrames(2);
    EXPECT_EQ(Node("3").GetTransform().Position(), Vec3(305, 585, 0));
    // Starts a five-second scroll and destroys the view underneath it; the frames that follow must
    // get by without the grid.
    grid.Begin(5);
    Node("View").Destroy();
    RunFrames(3);
}

TEST_F(UiKit, AGridPagesReportsItsScrollAndReloadsOneCell) {
    Show("Grid");
    GridView& grid = Find<GridView>("View");
    std::vector<int> loaded;
    UIUtility::OnGridView(Node("View"),
                          {.onCellLoad = [&loaded](GridView&, SceneObject&, int i) { loaded.push_back(i); }});
    // This listener must never be heard: OnGridViewScroll, called after it, replaces the listeners
    // of the event instead of joining them.
    grid.OnContentScrollEndEvent.Add([this](BaseScrollView&) { seen += "replaced"; });
    UIUtility::OnGridViewScroll(Node("View"),
                                {.onScrollEnd = [this](BaseScrollView& view) { seen += ToText(view.Offset()) + ";"; }});
    // Without snapping, a scroll may rest between rows. The page that holds cell 9 stops at 420,
    // which is no multiple of 110, and Prev then goes back exactly one row to 420 - 110 = 310.
    grid.Snap = false;
    grid.Load(40);
    grid.PageToWithCellIdx(9, 0.2f);
    RunSeconds(1);
    grid.Prev(1, 0.2f);
    RunSeconds(1);
    EXPECT_EQ(seen, "420;310;");

    loaded.clear();
    // At offset 310 cell 6 is in view, as its row starts at 3 * 110 = 330, so it is loaded again.
    // Cell 39 is far below, and refreshing it does nothing.
    grid.Refresh(6);
    grid.Refresh(39);
    EXPECT_THAT(loaded, ElementsAre(6));
    // Clearing takes the cells away until the next Refresh, which without an index builds the
    // visible ones anew.
    grid.ClearCellItems();
    EXPECT_FALSE(grid.GetCell(6));
    grid.Refresh();
    EXPECT_EQ(grid.GetCellIdx(*grid.GetCell(6)), 6);
}

TEST_F(UiKit, AGridThatIsHiddenRightAfterALoadComesBackAsItWasMade) {
    const auto root = Show("Grid");
    GridView& grid = Find<GridView>("View");
    // Read before SetElasticity, because this first value is what a load restores, not the 0.7 set
    // afterwards.
    const float made = grid.ScrollRect()->elasticity;
    grid.SetElasticity(0.7f);
    for (const bool hidden : {false, true}) {
        grid.Load(10);
        // A load holds the elasticity at zero for a few frames. The loop checks that the value
        // comes back both when the grid stays visible and when it is hidden right after the load,
        // before those frames have run.
        EXPECT_EQ(grid.ScrollRect()->elasticity, 0);
        root->SetActive(!hidden);
        RunFrames(4);
        EXPECT_EQ(grid.ScrollRect()->elasticity, made) << hidden;
    }
    // Added after the loads, so any call means that showing the grid again triggered another one.
    grid.OnCellLoad.Add([](GridView&, SceneObject&, int i) { ADD_FAILURE() << "loaded again: " << i; });
    root->SetActive(true);
    RunFrames(2);
}

TEST_F(UiKit, AGridFindsTheCellsThatTouchARectangle) {
    Show("Grid");
    GridView& grid = Find<GridView>("View");
    grid.Padding = 5;
    grid.DataCount = 21;
    // With 21 entries in two columns there are 11 rows, measured here from the bottom. Cell 19 is
    // in the second row from below and the second column, so both coordinates start at 5 + 110 =
    // 115.
    EXPECT_EQ(grid.GetCellRect(19), (engine::Rect{{115, 115}, {215, 215}}));
    // Cell 18 begins at y = 115, exactly the upper edge of the rectangle, and still counts as
    // touched. Its neighbour 19 begins at x = 115, one unit past the right edge at 114, and does
    // not.
    EXPECT_THAT(grid.GetVisibleCells({{0, 0}, {114, 115}}), ElementsAre(18, 20));
    // The rectangle covers all 21 cells, yet the result stays at 9: the list is bounded and is not
    // a full hit test.
    EXPECT_EQ(grid.GetVisibleCells({{0, 0}, {2000, 2000}}).size(), 9u);
    grid.SetOrientation(Orientation::Horizontal);
    // In this orientation two cells share a column, so 4 opens the third one at x = 5 + 2 * 110 =
    // 225.
    EXPECT_EQ(grid.GetCellRect(4), (engine::Rect{{225, 5}, {325, 105}}));
    // What is missing from either side: first the entries found only in the first list, then those
    // found only in the second.
    EXPECT_THAT(GridView::DiffOfLists({3, 4, 5}, {1, 5, 3}), ElementsAre(4, 1));
}

TEST_F(UiKit, SelectablesExcludeEachOtherAndEachShowsItInItsOwnWay) {
    Show("Choices");
    // Sums up all three looks in one string: whether Sprite shows its selected picture, the tint
    // of Color, and which of the two groups of Toggle is active.
    const auto looks = [] {
        const auto& sprite = Find<engine::Image>("Sprite").sprite;
        const auto shows = [](const char* name) { return bool(engine::Scene::FindActive(name)); };
        return Format("{0} {1} {2} {3}", sprite == Find<ExcSelectable>("Sprite").SelectedSprite,
                      Find<engine::Image>("Color").color, shows("Lit"), shows("Unlit"));
    };
    TapNode("Color");
    TapNode("Sprite"); // which is not interactable
    EXPECT_EQ(looks(), "False #FF0000FF False True");
    TapNode("Toggle");
    EXPECT_EQ(looks(), "False #0000FFFF True False");
    // Selecting from code works although the entry ignores taps, and it still deselects the other
    // two.
    Find<ExcSelectable>("Sprite").Select();
    EXPECT_EQ(looks(), "True #0000FFFF False True");
}

TEST_F(UiKit, AScrollViewFitsItsRowsAndStopsOnlyItsOwnTween) {
    const auto show = [] { return Show("List")->GetComponentsInChildren<BaseScrollView>().front(); };
    const Ref<BaseScrollView> first = show();
    const Ref<BaseScrollView> second = show();
    EXPECT_EQ(first->ScrollRange(), Vec2(0, 300));
    first->OnContentScrollEndEvent.Add([this](BaseScrollView& view) { seen += ToText(view.Offset()); });
    // The target lies beyond the range and is cut to 300, the offset reported when the scroll
    // ends.
    first->ScrollTo(1000, 0.2f);
    RunSeconds(1);
    EXPECT_EQ(seen, "300");

    second->ScrollTo(100, 0.2f);
    // Stopping the first view while the second one scrolls must leave the second tween running, so
    // a tween has to be tied to its own view.
    first->StopScrolling();
    RunSeconds(1);
    EXPECT_EQ(second->Offset(), 100);

    // Passing false keeps the popped row alive, so it can be inserted again at the front. Index 5
    // is then out of range, since five rows end at index 4.
    first->InsertChild(*first->PopbackChild(false), 0);
    EXPECT_EQ(first->GetFrontChild()->Name(), "Row4");
    EXPECT_FALSE(first->RemoveChild(5, false));
}

TEST_F(UiKit, ACarouselSticksToTheNearestItemAndRemembersIt) {
    const auto root = Show("Carousel");
    auto* carousel = &Find<SnapTool::SnapScrollCtrl>("View");
    // The items are 200 apart, so a drag of 170 ends closer to Item1 than to Item0. The item that
    // is chosen also grows to a scale of 1.4.
    DragPointer(Centre, Centre - Vec2(170, 0));
    RunSeconds(1);
    EXPECT_NEAR(Node("Item1").GetTransform().Position().x, Centre.x, 0.01f);
    EXPECT_NEAR(Node("Item1").GetTransform().LocalScale().x, 1.4f, 0.01f);

    TapNode("Item0");
    // Hides and shows the carousel straight after the tap, before it can glide. Two steps forward
    // from Item0 lead to Item2, so the choice must have outlived the hiding.
    root->SetActive(false);
    root->SetActive(true);
    RunSeconds(1);
    for (int i = 0; i < 2; ++i) {
        carousel->BtnNextItem();
        RunSeconds(1);
    }
    carousel->SetCurrentItemToSelectItem();
    root->Destroy();
    Show("Carousel");
    // The old pointer died with its screen and has to be looked up again. The new carousel opens
    // on Item2 because recordCurrentItem stored the choice made before the destruction.
    carousel = &Find<SnapTool::SnapScrollCtrl>("View");
    RunSeconds(1);
    EXPECT_NEAR(Node("Item2").GetTransform().Position().x, Centre.x, 0.01f);
    carousel->SetCurrentItem({});
    EXPECT_EQ(carousel->IndexOfLast(), -1);
}

TEST_F(UiKit, ACarouselClonesItsFirstItemAndStopsAtItsEnds) {
    Show("Strip");
    auto& carousel = Find<SnapTool::SnapScrollCtrl>("View");
    carousel.CreateItems(0);
    EXPECT_EQ(support::TookFailure("Template is null!"), 1);
    const auto items = carousel.CreateItems(3);
    ASSERT_EQ(items.size(), 3u);
    for (int i = 0; i < 3; ++i) {
        items[i]->Owner().SetName(ToText(i));
        // The clones are given the same spacing of 200 as the Carousel template.
        items[i]->GetTransform().SetLocalPosition({200 * i, 0, 0});
    }
    carousel.onSelectItemChange.Add([this](SnapTool::SnapScrollItem& item) { seen += item.Owner().Name(); });
    TapNode("1");
    RunSeconds(1);
    // The first step back goes from 1 to 0; the second has nowhere to go and must not report
    // another change, which leaves "10".
    for (int i = 0; i < 2; ++i) {
        carousel.BtnPrevItem();
        RunSeconds(1);
    }
    EXPECT_EQ(seen, "10");
    EXPECT_NEAR(items[0]->worldPos().x, Centre.x, 0.01f);
}

TEST_F(UiKit, ACarouselsContentKeepsItsPlaceAcrossTheAxis) {
    Show("Strip");
    auto& carousel = Find<SnapTool::SnapScrollCtrl>("View");
    Node("View").GetTransform().SetLocalScale(Vec3(2));
    // Under a scale of 2 the 100 units along the axis become 50 in local units. The 60 across it
    // are dropped, because this carousel scrolls horizontally.
    carousel.SetContentPos(Vec3(Centre + Vec2(100, 60), 0));
    EXPECT_EQ(carousel.GetRelativePos(Node("Content").GetTransform()), Vec3(50, 0, 0));
}

TEST_F(UiKit, APagerGlidesToThePageThatADragAimsAt) {
    Show("Pager");
    Find<ScrollViewControl>("View").onMoveEnd = [this](int page) { seen += ToText(page); };
    RunSeconds(3);
    // Five pages make steps of 1 / (5 - 1) = 0.25. The drag covers 60 of the 800 scrollable units,
    // less than a third of a step, and the pager still glides a whole page on, to 3 * 0.25 = 0.75.
    DragPointer(Centre, Centre + Vec2(0, 60));
    RunSeconds(3);
    EXPECT_EQ(seen, "03");
    EXPECT_NEAR(Find<engine::ScrollRect>("View").NormalizedPosition().y, 0.75f, 0.001f);

    // With one page or none there is no step between pages; 1 / (pageCount - 1) would even divide
    // by zero for one. The pager then has to keep its position and report no move.
    for (const int tooFew : {1, 0}) {
        Find<ScrollViewControl>("View").pageCount = tooFew;
        DragPointer(Centre, Centre + Vec2(0, 60));
        RunSeconds(3);
        EXPECT_NEAR(Find<engine::ScrollRect>("View").NormalizedPosition().y, 0.75f, 0.001f);
    }
    EXPECT_EQ(seen, "03");
}

TEST_F(UiKit, ALongPressRepeatsAndIsNoClick) {
    Show("Controls");
    const auto note = [this](char step) { return [this, step](SceneObject&, const Arg&) { seen += step; }; };
    // The three callbacks stand for a click, a press that repeats with the interval, and the end
    // of a long press.
    Node("Upper").AddComponent<UIButtonLongPress>()->Regist(Seconds(1), {}, note('c'), note('r'), note('f'));
    RunFrames();
    // Held for 2.5 seconds, the button fires at one and two seconds and then ends without a click.
    // The short hold after it is a plain click, which gives "rrfc".
    Hold(2.5f);
    Hold(0.1f);
    EXPECT_EQ(seen, "rrfc");

    UIButtonEventListener::Get(Node("Upper"), 1);
    // Three more holds, the last of them a full second long, add two clicks and neither a repeat
    // nor an end.
    for (const float held : {0.1f, 0.1f, 1.0f})
        Hold(held);
    EXPECT_EQ(seen, "rrfccc");
}

TEST_F(UiKit, ALongPressThatIsStoppedIsNoClickEither) {
    Show("Controls");
    const auto press = Node("Upper").AddComponent<UIButtonLongPress>();
    press->Regist(
        Seconds(1), {}, [this](SceneObject&, const Arg&) { seen += "click"; },
        [this, press](SceneObject&, const Arg&) {
            seen += "press ";
            // Stopping from inside the callback ends the repeats, so 3.5 seconds give one press
            // instead of three, and the release is not taken for a click. The next short hold
            // shows that the stop applied to that one press.
            press->ForceStopPress();
        },
        nullptr);
    RunFrames();
    Hold(3.5f);
    EXPECT_EQ(seen, "press ");
    Hold(0.1f);
    EXPECT_EQ(seen, "press click");
}

TEST_F(UiKit, WhatIsHiddenWhileItIsHeldHasLetGoWhenItIsShownAgain) {
    auto screen = Show("Controls");
    screen->AddComponent<ScreenEventListener>();
    Node("Upper").AddComponent<UIButtonLongPress>()->Regist(
        Seconds(1), {}, nullptr, [this](SceneObject&, const Arg&) { seen += "press"; }, nullptr);
    RunFrames();
    HideWhileDragged(*screen, {-100, 0});
    // The 1.5 seconds before the hiding fire once. Had the button still thought itself held, the
    // three seconds after being shown again would have added more.
    EXPECT_EQ(seen, "press");
    ScreenEventManager::RegisterSlider("key", [this](Vec2 begin, Vec2 end) { seen = ToText(begin.x - end.x); });
    DragPointer(Centre, Centre - Vec2(100, 0));
    // The drag counts from its own start and not from the one that was cut off. As in the test of
    // the swipes, begin.x - end.x is negative for a drag to the left, and 10 of the 100 units are
    // not counted.
    EXPECT_EQ(seen, "-90");
    screen->Destroy();

    screen = Show("Pager");
    RunSeconds(3);
    HideWhileDragged(*screen, {0, 60});
    // The pager was at its first page, at the top, and the interrupted drag must not turn it.
    EXPECT_NEAR(Find<engine::ScrollRect>("View").NormalizedPosition().y, 1, 0.001f);
    screen->Destroy();

    screen = Show("Carousel");
    Find<SnapTool::SnapScrollCtrl>("View").recordCurrentItem = false;
    TapNode("Item1");
    RunSeconds(1);
    HideWhileDragged(*screen, {-60, 0});
    // The drag began with Item1 in the centre, and the carousel must bring it back there.
    EXPECT_NEAR(Node("Item1").GetTransform().Position().x, Centre.x, 0.01f);
    screen->Destroy();

    for (const char* list : {"List", "Grid"}) {
        screen = Show(list);
        BaseScrollView& view = Find<BaseScrollView>("View");
        if (auto* grid = dynamic_cast<GridView*>(&view))
            grid->Load(40);
        HideWhileDragged(*screen, {0, 60});
        seen.clear();
        view.OnContentScrollEndEvent.Add([this](BaseScrollView& ended) { seen += ToText(ended.Offset()); });
        // The target of 110 is one grid row and lies within the list's range of 300, so it suits
        // both views. A drag that still held on would keep the scroll from ending at this offset.
        view.ScrollTo(110, 0.2f);
        RunSeconds(1);
        EXPECT_EQ(seen, "110") << list;
        screen->Destroy();
    }
}

TEST_F(UiKit, AnEventIsPassedOnOnlyOnce) {
    Show("Controls");
    for (const char* name : {"Lower", "Upper"}) {
        const auto listener = EventTriggerListener::Get(Node(name));
        // Both nodes pass events on, and still the tap is heard once by each, from the top down.
        listener->SetEnablePassEvent(true);
        listener->On(engine::UiEvent::PointerClick) = [this](SceneObject& node, const auto&) { seen += node.Name(); };
    }
    TapNode("Upper");
    // With passing switched off for clicks, the second tap stays with Upper, hence
    // "UpperLowerUpper".
    EventTriggerListener::Get(Node("Upper"))->SetPassEvent(engine::UiEvent::PointerClick, false);
    TapNode("Upper");
    EXPECT_EQ(seen, "UpperLowerUpper");
}

TEST_F(UiKit, DragsReachTheirListenersAndTheScreen) {
    Show("Controls")->AddComponent<ScreenEventListener>();
    // Overwrites seen with every state, so the check sees the last one.
    UITouchManager::RegisterTouch(Node("Upper"), [this](TouchState state, const auto&) { seen = EnumName(state); });
    float swipe = 0;
    ScreenEventManager::RegisterSlider("key", [&swipe](Vec2 begin, Vec2 end) { swipe = begin.x - end.x; });
    DragPointer(Centre, Centre + Vec2(100, 0));
    EXPECT_EQ(seen, "End");
    // The swipe is positive for a drag to the right and comes out 10 units short of the 100 moved.
    EXPECT_NEAR(swipe, 90, 0.01f);
}

TEST_F(UiKit, ADragOnAnExtendedButtonIsNoClick) {
    Show("Controls");
    const auto button = UIButtonEventListenerExtend::Get(Node("Upper"));
    button->OnClick = [this](SceneObject&) { seen += "click"; };
    button->OnDragEnd = [this](SceneObject&, Vec2 begin, Vec2 end) { seen += ToText(end.x - begin.x); };
    const auto drag = UIDragEventListener::Get(Node("Upper"));
    drag->onBeginDrag = [this](SceneObject&, Vec2) { seen += "("; };
    drag->onEndDrag = [this](SceneObject&, Vec2) { seen += ")"; };
    // Gives the two begin and end marks with the button's own distance between them. That distance
    // is the full 80, unlike the swipe of the screen, and the drag adds no click; the one in the
    // result comes from the tap.
    DragPointer(Centre, Centre + Vec2(80, 0));
    TapNode("Upper");
    EXPECT_EQ(seen, "(80)click");
}

TEST_F(UiKit, OneShotCallbacksRunOnceEvenAfterOneThrows) {
    const auto manager = UIEventFunctionManager::Instance();
    manager->RegistSingleEvent({}, [this] { seen += "a"; });
    manager->RegistSingleEvent({}, [] { throw std::runtime_error("broken"); });
    // Registers a callback while callbacks are being run. It must neither upset the pass under way
    // nor get lost, so "b" still follows within the three frames.
    manager->RegistSingleEvent({}, [&] { manager->RegistSingleEvent({}, [this] { seen += "b"; }); });
    RunFrames(3);
    EXPECT_EQ(seen, "ab");
    EXPECT_EQ(support::TookFailure("broken"), 1);
}

TEST_F(UiKit, AFrameCallbackKeepsItsPlaceAndMayUnregisterItself) {
    const auto node = SceneObject::Create();
    // The node is the key of the registration. The first callback removes it while it is being
    // called, and the second registration is refused because the key is taken at that time; it
    // does not step in later either.
    UIUpdateManager::Register(*node, [&] {
        UIUpdateManager::UnRegister(*node);
        seen += "first";
    });
    UIUpdateManager::Register(*node, [this] { seen += "second"; });
    RunFrames(3);
    EXPECT_EQ(seen, "first");
}

TEST_F(UiKit, SmallControlsDoTheirWork) {
    Show("Controls");
    Tab& tabs = Find<Tab>("Tabs");
    tabs.OnBeginTab(
        std::vector<Arg>{"x", "y", "z"}, 9,
        [](int, const Arg& name, SceneObject& tab) { tab.SetName(name.ToString()); },
        [this](int, Ref<SceneObject> from, SceneObject& to) { seen += (from ? from->Name() : "-") + to.Name(); });
    RunFrames();
    TapNode("x");
    EXPECT_EQ(seen, "-zzx");

    Input::PressPointer(Centre - Vec2(0, 400));
    RunSeconds(0.5f);
    EXPECT_EQ(Node("Springy").GetTransform().LocalScale().x, 0.85f);

    std::vector<engine::Quad> quads(4);
    Find<TextSpacing>("Spaced").ModifyMesh(quads);
    // The newline takes up an index of its own, so quad 3 belongs to c. It opens the second line
    // and is not shifted, while quad 1, the b, moves by one spacing of 4.
    EXPECT_THAT((std::array{quads[1][0].position.x, quads[3][0].position.x}), ElementsAre(4, 0));

    // The checks only look: text and raycastTarget must be the same afterwards.
    UiTemplateChecks::CheckAll(Node("Controls"));
    EXPECT_EQ(Find<engine::RichLabel>("Spaced").text, "ab\ncd");
    EXPECT_TRUE(Find<engine::Image>("Springy").raycastTarget);
}

TEST_F(UiKit, LayersLiftAPanelAndParticlesOverTheirBase) {
    Show("Layers");
    for (const char* name : {"Lifted", "Base"})
        UIButtonEventListener::Get(Node(name))->OnClick = [this](SceneObject& node) { seen += node.Name(); };
    // Lifted comes first in the template and would lie under Base. PanelLayer puts it 3 above the
    // order of Base, so it catches the tap meant for Base.
    TapNode("Base");
    EXPECT_EQ(seen, "Lifted");

    const auto layer = Node("Sparks").AddComponent<ParticleLayer>();
    // The layer is set before there are particles. The canvas comes into being once the particle
    // system is there, and it must neither lose the stored order nor move the node.
    layer->SetCanvasAndLayer(Find<engine::Canvas>("Base"), 5);
    EXPECT_FALSE(Node("Sparks").GetComponent<engine::Canvas>());
    Node("Sparks").AddComponent<engine::ParticleSystem>();
    RunFrames(2);
    EXPECT_EQ(engine::Canvas::BackToFront().back()->Owner().Name(), "Sparks");
    EXPECT_EQ(Node("Sparks").GetTransform().Position(), Vec3(Centre + Vec2(0, 400), 0));
}

TEST_F(UiKit, AFadeGoesToTheGroupBeforeTheGraphicAndABadColourChangesNothing) {
    Show("Controls");
    // A reference to the live colour, so it follows the calls below without another lookup.
    const Color& color = Find<engine::Label>("Spaced").color;
    UIUtility::SetColor(Node("Spaced"), "#FF0000");
    UIUtility::SetColor(Node("Spaced"), "#nonsense");
    UIUtility::SetAlpha(Node("Spaced"), 0);
    const auto group = Node("Spaced").AddComponent<engine::CanvasGroup>();
    // A canvas group, once present, takes the alpha alone; the label keeps the alpha of 0 that it
    // got before.
    UIUtility::SetAlpha(Node("Spaced"), 0.5f);
    // A missing view is put up with silently.
    UIUtility::SetAlphaOCX(nullptr, "OCX_Absent", 1);
    EXPECT_EQ(color, Color::FromBytes(255, 0, 0, 0));
    EXPECT_EQ(group->alpha, 0.5f);
}

TEST_F(UiKit, ScreenPositionsHoldUnderAScaledParent) {
    Show("Controls");
    RectTransform& upper = *Node("Upper").GetRectTransform();
    RectTransform& lower = *Node("Lower").GetRectTransform();
    lower.SetLocalScale(Vec3(2));
    Node("Upper").SetParent(Node("Lower"), Keep::LocalPlacement);
    // The parent's scale of 2 turns 100 screen units into an anchored position of 50. The same
    // scale makes the 200-unit node 400 wide on screen, so around x = 460 it reaches from 260 to
    // 660.
    RTUtility::SetScreenPos(upper, Centre + Vec2(100, 0));
    EXPECT_EQ(upper.AnchoredPosition(), Vec2(50, 0));
    EXPECT_EQ(RTUtility::GetScreenRect(upper), (engine::Rect{{260, 440}, {660, 840}}));
    // The same node against the same parent: the first result is in the parent's own units, the
    // second keeps the scale applied.
    EXPECT_EQ(RTUtility::ToLocalPoint(upper, lower), Vec2(50, 0));
    EXPECT_EQ(RTUtility::GetLocalAnchoredPos(upper, lower), Vec2(100, 0));
    // Without a node, the rectangle is that of the whole screen.
    EXPECT_EQ(RTUtility::GetScreenRect(nullptr).Size(), Vec2(720, 1280));
}

TEST_F(UiKit, RectanglesArePinnedAndCompared) {
    Show("Controls");
    RectTransform& upper = *Node("Upper").GetRectTransform();
    RectTransform& lower = *Node("Lower").GetRectTransform();
    EXPECT_EQ(RTUtility::GetRelation(lower, upper), RTUtility::Containing);
    // Pins the upper left corner of Upper to the lower right corner of Lower: 150 + 100 = 250
    // along x. The same sum along y would give -250, but with these flags y stays at 0.
    upper.SetAnchoredPosition(RTUtility::PinRectTransformAnchors(upper, engine::Alignment::UpperLeft,
                                                                 engine::Alignment::LowerRight, lower, false, true));
    EXPECT_EQ(upper.AnchoredPosition(), Vec2(250, 0));
    // Upper now begins at x = 150, exactly where Lower ends, and a shared edge counts as
    // overlapping.
    EXPECT_EQ(RTUtility::GetRelation(lower, upper), RTUtility::Overlapping);
    RTUtility::SetScreenPos(upper, {0, 0});
    EXPECT_EQ(RTUtility::GetRelation(lower, upper), RTUtility::Apart);
    // Four parts of a width of 8 are 2 wide, so the one at index 2 runs from 4 to 6.
    EXPECT_EQ(SnapTool::SnapRect::H_Division({{0, 0}, {8, 1}}, 4).at(2), (engine::Rect{{4, 0}, {6, 1}}));
}

TEST_F(UiKit, TimedBlocksAndEffectsEndByThemselves) {
    struct Service : UiBlockSvrBase<Service> {};
    UiBlockState& blocks = Service::Blocks();
    blocks.OnBeginUiBlock = [this] { seen += "("; };
    blocks.OnEndUiBlock = [this] { seen += ")"; };
    blocks.BootBlockSvr();
    blocks.ShowUiBlock(Seconds(1));
    // This block opens and closes inside the timed one, so neither callback fires for it. They
    // mark the first block to come and the last to go.
    blocks.HideUiBlock(blocks.ShowUiBlock());
    EXPECT_EQ(seen, "(");
    RunSeconds(1.1f);
    EXPECT_EQ(seen, "()");

    const auto dock = SceneObject::Create();
    const auto showing = [dock] { return std::ranges::count_if(dock->Children(), &SceneObject::IsActive); };
    UiVfxDeposit effects;
    effects.AssignUiVfxPrototype("glow", SceneObject::Create("Glow", dock));
    effects.ReqPlayUiVfx("glow", Seconds(1));
    effects.ReqPlayUiVfx("glow", Seconds(2));
    // After one second the first effect has run out and the second has a second left. The
    // prototype lies in the same dock and is not counted, so it has to be inactive.
    effects.TickUiVfx(1);
    EXPECT_EQ(showing(), 1);
    effects.Dispose();
    EXPECT_EQ(showing(), 0);
}

TEST_F(UiKit, ADatumModelIsTickedByFrameTimeAndRebuiltOnItsSignal) {
    struct Model : UiViewDatumModelSoloDataBasal<float, int> {
        void OnReqBuildDataViewModel() override {}
        void OnUpdate(float delta) override { SoloData += delta; }
    };
    UiViewDatumModelTickActuator::BootUp();
    std::shared_ptr<Model> model;
    UiViewLogicBasal::TryAssemblyDatumModel(model);
    RunSeconds(1);
    EXPECT_NEAR(model->SoloData, 1, 0.01f);
    const auto old = model;
    // The marked model is replaced by a new one, which is handed to the action before the next
    // tick. That is why one frame lifts it just above 5, while the old model, held here by a
    // second pointer, has been reset to 0.
    model->MarkModifySignal();
    UiViewLogicBasal::TryInvokeActionOnDatumModelHasModifySignal(model, [](Model& fresh) { fresh.SoloData = 5; });
    RunFrames();
    EXPECT_GT(model->SoloData, 5);
    EXPECT_EQ(old->SoloData, 0);
}

TEST_F(UiKit, ADatumModelIsHandedToEveryActionEvenAfterOneThrows) {
    struct List : UiViewDatumModelSetDataBasal<int, int, int> {
        void OnReqBuildDataViewModel() override { MarkData(7); }
    };
    struct Plain : UiViewDatumModelBasal<int> {
        void OnReqBuildDataViewModel() override {}
    };
    std::shared_ptr<List> list;
    std::shared_ptr<Plain> plain;
    UiViewLogicBasal::TryAssemblyDatumModel(list);
    UiViewLogicBasal::TryAssemblyDatumModel(plain);
    // A disposed model is not handed to its action, so "disposed" must not appear.
    UiViewLogicBasal::TryDisposeDatumModel(plain);
    UiViewLogicBasal::TryInvokeActionBaseDatumModel(plain, [this](Plain&) { seen += "disposed"; });
    // The first action throws and is logged, and the second still gets the model with the 7 marked
    // while it was built.
    UiViewLogicBasal::TryInvokeActionBaseDatumModel(
        list, [](List&) { throw std::runtime_error("broken"); }, [this](List& l) { seen += ToText(l.OnMarkData); });
    EXPECT_EQ(seen, "7");
    EXPECT_EQ(support::TookFailure("broken"), 1);
}

TEST_F(UiKit, ADatumModelThatThrowsIsTickedUntilItsServiceEnds) {
    struct Model : UiViewDatumModelSoloDataBasal<int, int> {
        void OnReqBuildDataViewModel() override {}
        void OnUpdate(float) override { throw std::runtime_error("broken"); }
    };
    std::shared_ptr<Model> model;
    UiViewLogicBasal::TryAssemblyDatumModel(model);
    UiViewDatumModelTickActuator::MarkDatumModel(model);
    // Ticked by hand to count exactly: the exception does not take the model out of the list, so
    // two ticks make two reports. The tick after NotifyEndService adds none.
    UiViewDatumModelTickActuator::TickUiViewDatumModel(1);
    UiViewDatumModelTickActuator::TickUiViewDatumModel(1);
    model->NotifyEndService();
    UiViewDatumModelTickActuator::TickUiViewDatumModel(1);
    EXPECT_EQ(support::TookFailure("Has Exception On Update"), 2);
    support::TookFailure("broken");
}

TEST(UiItemProxy, LoadsAndPoolsItemsAndRefusesUnknownNames) {
    const support::TempFolder pack;
    support::WriteExtendedPack(pack, "++/UI/DynamicUITemplate/", "Row: {size: 50, UiItemProxy: {token: Row}}");
    support::BootAssets(pack.Path());
    const auto loaded = UiItemProxy::LoadUiItemGo("Row");
    EXPECT_EQ(UiItemProxy::FetchUiItemProxy(loaded)->UiItemToken(), "Row");
    loaded->Destroy();
    RunFrames(2);
    // Destroying the last instance must also give back its hold on the catalog entry.
    EXPECT_EQ(engine::Catalog::ReferenceCount("++/UI/DynamicUITemplate/Row"), 0);

    const auto pooled = UiItemProxy::FetchUiItemGoFromPool("Row");
    UiItemProxy::RefundUiItemGoToPool(pooled);
    EXPECT_FALSE(pooled->IsActiveInHierarchy());
    // The pool hands out the very object that was returned, which had been deactivated in the
    // meantime.
    EXPECT_EQ(UiItemProxy::FetchUiItemGoFromPool("Row"), pooled);

    // Both calls run because the first returns nothing. The failures below depend on this order:
    // unknown asset, empty name, then a null refund.
    EXPECT_FALSE(UiItemProxy::LoadUiItemGo("Absent") || UiItemProxy::FetchUiItemGoFromPool(""));
    UiItemProxy::RefundUiItemGoToPool(nullptr);
    EXPECT_THAT(support::TakeFailures(), ElementsAre(HasSubstr("[Asset NOT Exist][UiItem: Absent ]"),
                                                     HasSubstr("Name Is Invalid"), HasSubstr("TgtGo Is Null")));
}

TEST(UiTokenTextData, IsReadFromXmlByItsTextKey) {
    SmallPack pack;
    pack.AddPiece("Texts", R"(<Root><UiTokenTextData Key="hello" Text="Hello!"/></Root>)").Open();
    GameDataManager::ReqBootUpDb<UiTokenTextData>({"Texts"});
    EXPECT_EQ(UiTokenTextData::RequireData("hello").Text, "Hello!");
    // The lookup goes by Key; the Text of an entry does not find it.
    EXPECT_FALSE(UiTokenTextData::HasData("Hello!"));
}

TEST(UICommon, FitsTextsAndReadsDates) {
    EXPECT_EQ(UICommon::EllipsisString("abc", 20, 30), "...");
    EXPECT_EQ(UICommon::EllipsisStringFront("a冒c", 20, 60), "...冒c");
    // The accented letter counts as 2, so a and é use up the limit of 3.
    EXPECT_EQ(UICommon::StringCutOverFlow("aébc", 3), "aé");
    // The tags take no width. At 13 the result is 3 + 2 + 3 + 2 + 3, dots and letters around KEY;
    // one more unit goes to the left side. At 8 even KEY with dots on both sides, 9 wide, does not
    // fit, and KEY stands alone.
    const std::pair<float, const char*> widths[] = {{100, "abcdefgh<u>KEY</u>stuvwxyz"},
                                                    {3, "<u>...</u>"},
                                                    {8, "<u>KEY</u>"},
                                                    {13, "...gh<u>KEY</u>st..."},
                                                    {14, "...fgh<u>KEY</u>st..."}};
    for (const auto& [width, expected] : widths)
        EXPECT_EQ(UICommon::ShowKeyWordsCenter("abcdefghKEYstuvwxyz", "KEY", width, 2), expected);
    // A side that is shown whole needs no dots: 1 + 3 + 2 + 3 = 9. When the room is too small, as
    // with 5, the keyword itself is cut on the side where the text goes on.
    EXPECT_EQ(UICommon::ShowKeyWordsCenter("aKEYstuvwxyz", "KEY", 9, 2), "a<u>KEY</u>st...");
    EXPECT_EQ(UICommon::ShowKeyWordsCenter("abcdefghKEYs", "KEY", 9, 2), "...gh<u>KEY</u>s");
    EXPECT_EQ(UICommon::ShowKeyWordsCenter("aKEYstuvwxyz", "KEY", 5, 2), "a<u>K</u>...");
    EXPECT_EQ(UICommon::ShowKeyWordsCenter("abcdefghKEYs", "KEY", 5, 2), "...<u>Y</u>s");
    EXPECT_TRUE(UICommon::IsChineseOrNumberOrWord("a冒7"));
    EXPECT_FALSE(UICommon::IsChineseOrNumberOrWord("aé"));
    EXPECT_EQ(UICommon::GetTimeByStr("20270104=10:00:05"), engine::DateTime(2027, 1, 4, 10, 0, 5));
    // A date without its time part, like the month 13 below, gives a default DateTime instead of
    // an error.
    EXPECT_EQ(UICommon::GetTimeByStr("20270104"), engine::DateTime());
    EXPECT_EQ(UICommon::GetTimeByInt(20271304), engine::DateTime());
    EXPECT_EQ(UICommon::GetYMDByTimeStamp(0), "1970/1/1/");
}

} // namespace
} // namespace DiroDA
