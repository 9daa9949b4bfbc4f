/*
 * Drives the event system with made-up pointer, wheel and key input and checks which controls
 * answer. A test shows a screen, puts listeners on its buttons, taps or drags, and compares the
 * recorded clicks with the expected order. Bounds are measured upwards from the bottom of the 1280
 * high screen, while the rects in the scenes are given from the top. Tap and Drag run frames
 * themselves, but a bare press, release or key needs a frame after it.
 */
#include "engine/core/time.h"
#include "engine/device/input.h"
#include "engine/scene/frame_loop.h"
#include "engine/ui/controls.h"
#include "engine/ui/look_test.h"
#include "support/engine_test.h"

#include <gmock/gmock.h>

namespace engine {
namespace {

using support::RunFrames;
using testing::ElementsAre;

class UiInput : public LookTest {
protected:
    // Ten rows of 100 px in a window of 300, from y = 1180 down to 880.
    static Ref<SceneObject> ShowList() {
        return Show(R"(
          use: screen
          Canvas: {sortingOrder: 5}
          children:
            - use: scroll_list
              rect: [100, 100, 400, 300]
              spacing: 0
              padding: 0
              items: [{each: 10, use: button, name: Row$n, size: [400, 100]}])");
    }

    void Watch(std::initializer_list<const char*> names) {
        // The listener keeps the bare pointer, so a name must outlive the clicks, as a literal
        // does.
        for (const char* name : names)
            Find<Button>(name)->onClick.Add([this, name] { clicks.emplace_back(name); });
    }

    std::vector<std::string> clicks;
};

TEST_F(UiInput, TapsGoToTheTopCanvasAndFallThroughWhereNothingTakesThem) {
    // The panel spans 200 to 300 from the top, which is 1080 down to 980 in bounds: exactly Row2.
    // It takes that tap, while the decoration over the whole screen lets taps through.
    const auto over = Show(R"({use: screen, Canvas: {sortingOrder: 9}, children: [
        {name: Decoration, Image: {color: "#ffffff80"}}, {use: panel, rect: [0, 200, 720, 100]}]})");
    ShowList();
    Show("{use: screen, children: [{name: Under, Button: {}}]}");
    Watch({"Row1", "Row2", "Row4", "Under"});

    Tap("Row1");
    Tap("Row2"); // under the panel
    Tap("Row4"); // clipped away
    EXPECT_THAT(clicks, ElementsAre("Row1", "Under"));

    over->GetComponent<Raycaster>()->SetEnabled(false);
    Tap("Row2");
    EXPECT_EQ(clicks.back(), "Row2");
    EXPECT_EQ(EventSystem::RaycastAll(Bounds("Row2").Center()),
              (std::vector{Node("Row2"), Node("List"), Node("Under")}));
}

TEST_F(UiInput, ADragCancelsTheTapAndAFlingComesToRestInside) {
    ShowList();
    Watch({"Row3"});
    const auto list = Find<ScrollRect>("List");
    const Vec2 start = Bounds("Row3").Center();
    // Scrolling must go on while the game's time stands still.
    Time::SetScale(0);

    Drag(start, start + Vec2(0, 200));
    EXPECT_NEAR(Bounds("Row3").Center().y, start.y + 200, 0.01);
    Input::ReleasePointer(start + Vec2(0, 200));
    RunFrames();
    const float speed = list->velocity.y;
    RunFrames(9);
    EXPECT_GT(Bounds("Row3").Center().y, start.y + 300);
    EXPECT_LT(list->velocity.y, speed);
    RunFrames(240);
    EXPECT_EQ(list->velocity, Vec2(0));
    EXPECT_GE(list->NormalizedPosition().y, 0);
    EXPECT_TRUE(clicks.empty());

    // Row3 must be back under the starting point. The move of (3, 4) is 5 pixels long, too short
    // to become a drag.
    list->SetNormalizedPosition({0, 1});
    Drag(start, start + Vec2(3, 4)); // an unsteady finger still taps
    Input::ReleasePointer(start + Vec2(3, 4));
    RunFrames();
    EXPECT_THAT(clicks, ElementsAre("Row3"));
}

TEST_F(UiInput, AListSpringsBackAndTheWheelStopsAtItsEnds) {
    ShowList();
    const Vec2 start = Bounds("Row1").Center();
    Drag(start, start - Vec2(0, 200));
    EXPECT_LT(Bounds("Row1").max.y, 1150);
    Input::CancelPointer();
    RunFrames(90);
    EXPECT_EQ(Bounds("Row1").max.y, 1180);

    // The wheel turns what lies under the pointer, so the pointer is brought there first.
    Input::MovePointer(start);
    Input::Scroll({0, -50});
    RunFrames();
    EXPECT_EQ(Bounds("Row10").min.y, 880);
}

TEST_F(UiInput, AListenerMayDestroyItsScreenOrThrow) {
    const auto screen = ShowList();
    Find<Button>("Row2")->onClick.Add([] { throw std::runtime_error("broken listener"); });
    Tap("Row2");
    EXPECT_EQ(support::TookFailure("broken listener"), 1);

    const auto button = Find<Button>("Row1");
    button->onClick.Add([=] {
        // The listener empties the very list that is calling it and then uses its captures again,
        // so it must stay alive until it returns. The one added by Watch must still run.
        button->onClick.Clear();
        button->DestroyNow();
        screen->SetActive(false);
        screen->Destroy();
    });
    Watch({"Row1"});
    // Taken now, because Row1 can no longer be looked up by name after the first tap.
    const Vec2 point = Bounds("Row1").Center();
    Tap(point);
    support::RunSeconds(0.5f);
    Tap(point);
    EXPECT_THAT(clicks, ElementsAre("Row1"));
    EXPECT_FALSE(screen);
}

TEST_F(UiInput, OnlyAPressAndReleaseOnALiveButtonClicks) {
    Show(R"({use: screen, CanvasGroup: {}, name: Screen, children: [
        {name: Outer, Button: {}, children: [{use: button, name: Inner}]}]})");
    Watch({"Inner", "Outer"});
    const Vec2 centre = Bounds("Inner").Center();

    // A press that is let go elsewhere, is cancelled, or falls on a group switched off must not
    // click, neither on Inner nor on the Outer around it.
    Drag(centre, centre + Vec2(0, 300));
    EXPECT_FALSE(Find<Button>("Inner")->IsPressed());
    Input::ReleasePointer(centre + Vec2(0, 300));
    Input::PressPointer(centre);
    Input::CancelPointer();
    RunFrames();
    Find<CanvasGroup>("Screen")->interactable = false;
    Tap("Inner");
    EXPECT_TRUE(clicks.empty());

    Find<CanvasGroup>("Screen")->interactable = true;
    Tap("Inner");
    EXPECT_THAT(clicks, ElementsAre("Inner"));
}

TEST_F(UiInput, ADoubleClickIsOneClickButOnControlsForQuickTaps) {
    ShowList();
    Watch({"Row1", "Row2", "Row3"});
    Find<Button>("Row2")->quickTaps = Find<Button>("Row3")->quickTaps = true;
    const Vec2 ordinary = Bounds("Row1").Center();
    const Vec2 quick = Bounds("Row2").Center();
    const Vec2 border = (ordinary + quick) * 0.5f;
    const Vec2 up(0, 20);
    // Row1 is centred at 1130, Row2 at 1030, and their border is at 1080. The second click is
    // dropped after 0.35 s but not after 0.45 s, and 40 pixels away but not 42. Across the border
    // it is dropped both ways, because only Row2 takes quick taps.
    const struct {
        Vec2 first, second;
        float pause;
        std::vector<std::string> expected;
    } cases[] = {
        {ordinary, ordinary, 0, {"Row1"}},
        {ordinary, ordinary, 0.35f, {"Row1"}},
        {ordinary, ordinary, 0.45f, {"Row1", "Row1"}},
        {ordinary - up, ordinary + up, 0.1f, {"Row1"}},
        {ordinary - up, ordinary + up * 1.1f, 0.1f, {"Row1", "Row1"}},
        {quick, quick, 0, {"Row2", "Row2"}},
        {quick - up * 2.0f, quick - up * 3.0f, 0, {"Row2", "Row3"}},
        {border + up, border - up, 0.1f, {"Row1"}},
        {border - up, border + up, 0.1f, {"Row2"}},
    };
    for (const auto& [first, second, pause, expected] : cases) {
        support::RunSeconds(1);
        clicks.clear();
        // Tapping by point does not wait out a double click, as tapping by name does.
        Tap(first);
        support::RunSeconds(pause);
        Tap(second);
        EXPECT_EQ(clicks, expected) << testing::PrintToString(first) << " after " << pause;
    }

    const auto tapFiveTimes = [](Vec2 point) {
        for (int tap = 0; tap < 5; ++tap) {
            support::RunSeconds(0.25f);
            Tap(point);
        }
    };
    support::RunSeconds(1);
    clicks.clear();
    // A dropped tap starts the wait anew, so a steady series 0.25 s apart gives one click.
    tapFiveTimes(ordinary);
    EXPECT_THAT(clicks, ElementsAre("Row1"));
    support::RunSeconds(1);
    clicks.clear();
    Tap(border + up);
    tapFiveTimes(border - up); // the first comes too soon, but must not hold up the others
    EXPECT_THAT(clicks, ElementsAre("Row1", "Row2", "Row2", "Row2", "Row2"));

    // A window that takes long to open hides what the second click would hit.
    support::RunSeconds(1);
    Tap(ordinary);
    FrameLoop::Step(2);
    clicks.clear();
    Tap(ordinary);
    EXPECT_TRUE(clicks.empty());
    // Only the click is held back; a new press at the same place can still drag the list.
    Drag(ordinary, ordinary + Vec2(0, 100));
    EXPECT_GT(Bounds("Row1").min.y, ordinary.y);
}

TEST_F(UiInput, EventsComeInOrder) {
    Show("{use: screen, children: [{name: Pad, size: [200, 200], EventTrigger: {}}]}");
    std::vector<std::string> seen;
    for (const UiEvent event : EnumValues<UiEvent>())
        if (event != UiEvent::UpdateSelected)
            Find<EventTrigger>("Pad")->On(event).Add([&seen, event](auto&) { seen.push_back(EnumName(event)); });
    // Press and release are 40 pixels apart but both on the pad, so there is a drag and also a
    // click. The Tap below runs the frame for them, and its own point lies off the pad, which
    // brings the exit and the deselection.
    Input::PressPointer({360, 640});
    Input::ReleasePointer({400, 640});
    Tap(Vec2(10, 10));
    EXPECT_THAT(seen, ElementsAre("PointerEnter", "Select", "PointerDown", "InitializePotentialDrag", "BeginDrag",
                                  "Drag", "PointerUp", "PointerClick", "EndDrag", "PointerExit", "Deselect"));
}

TEST_F(UiInput, TheGallerysControlsWork) {
    ShowFromGallery("Gallery");
    Tap("Second");
    Tap("Second");
    EXPECT_FALSE(Find<Toggle>("First")->IsOn());
    EXPECT_TRUE(Find<Toggle>("Second")->IsOn());

    const Rect track = Bounds("Slider");
    Tap(Vec2(track.min.x + track.Width() / 4, track.Center().y));
    EXPECT_NEAR(Find<Slider>("Slider")->GetValue(), 0.25, 0.001);

    Tap("Input");
    Input::Type("ab冒");
    // One key press must remove the whole character, which is three bytes in UTF-8. What is typed
    // after Enter is ignored.
    Input::PressKey(Input::Backspace);
    Input::Type("c");
    Input::PressKey(Input::Enter);
    Input::Type("late");
    RunFrames();
    EXPECT_EQ(Find<RichInput>("Input")->Text(), "abc");

    Tap("Dropdown");
    // Heights grow upwards, so 30 above the lower edge is the lowest option, number 2 counted from
    // 0.
    Tap(Vec2(Bounds("Options").Center().x, Bounds("Options").min.y + 30));
    EXPECT_EQ(Find<Dropdown>("Dropdown")->GetValue(), 2);
    Tap("Dropdown");
    Tap(Vec2(5, 5));
    EXPECT_FALSE(Node("Options"));
}

} // namespace
} // namespace engine
