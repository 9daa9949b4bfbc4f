/*
 * Turns script lines into taps, drags, clicks and typing for the running game. A command reads its
 * arguments in the order in which they are written, hands the input to the driver, to Input or
 * straight to a control, and lets at least one frame pass so that the game has acted on it before
 * the next line. Commands that name a node wait in AwaitTappable first, which may run frames of
 * its own; those that take coordinates send the input wherever it lands.
 */
#include "playtest/commands.h"

#include "engine/device/input.h"
#include "engine/render/draw_list.h"
#include "engine/scene/scene.h"
#include "engine/ui/controls/selectable.h"
#include "engine/ui/event_system.h"
#include "playtest/nodes.h"

namespace playtest {
namespace {

using namespace engine;

constexpr int FramesInDoubleClick = 12;

// Of every hundred of the monkey's moves.
constexpr int MonkeyDrags = 10;
constexpr int MonkeyBlindTaps = 10;
constexpr int MonkeyLongestPause = 30;

// Script points count down from the top, the driver's count up from the bottom. X is read in a
// statement of its own because C++ leaves the order of two reads within one argument list open.
Vec2 ReadPoint(Arguments& arguments) {
    const double x = arguments.Number();
    return FlipVertically(Vec2(x, arguments.Number()));
}

// Waits while a tap there would count as half a double click.
SceneObject& AwaitTappable(Driver& driver, const std::string& path) {
    // The node is looked up anew each time, since a frame run here may have moved or replaced it.
    while (EventSystem::EndsDoubleClick(CenterOf(RequireNode(path))))
        driver.RunFrames();
    SceneObject& node = RequireNode(path);
    if (const std::string obstacle = TapObstacle(node); !obstacle.empty())
        throw Failure(obstacle);
    return node;
}

void TapNode(Driver& driver, Arguments& arguments) {
    const Vec2 center = CenterOf(AwaitTappable(driver, arguments.Word()));
    const int taps = arguments.Count(1);
    if (taps > 1 && !EventSystem::TakesQuickTaps(center))
        throw Failure("a double click there counts once; use the command click");
    // No frame passes between the taps, so the one after the loop meets them all at the same
    // point.
    for (int tap = 0; tap < taps; ++tap)
        driver.Tap(center);
    driver.RunFrames();
}

void ClickNode(Driver& driver, Arguments& arguments) {
    // The event goes to the handler without passing through the pointer, so N clicks count N times
    // even where quick taps would merge.
    const Ref<SceneObject> control =
        EventSystem::FindHandler(AwaitTappable(driver, arguments.Word()), UiEvent::PointerClick);
    for (int clicks = arguments.Count(); clicks > 0; --clicks)
        EventSystem::Send(control, UiEvent::PointerClick);
    driver.RunFrames();
}

void DoubleTap(Driver& driver, Arguments& arguments) {
    const Vec2 center = CenterOf(AwaitTappable(driver, arguments.Word()));
    driver.Tap(center);
    // By default 12 frames pass between the taps, which is 0.2 s at 60 frames a second.
    driver.RunFrames(arguments.Count(FramesInDoubleClick));
    driver.Tap(center);
    driver.RunFrames();
}

void TapAt(Driver& driver, Arguments& arguments) {
    driver.Tap(ReadPoint(arguments));
    driver.RunFrames();
}

void Drag(Driver& driver, Arguments& arguments) {
    const Vec2 from = ReadPoint(arguments);
    driver.Drag(from, ReadPoint(arguments));
}

void Type(Driver& driver, Arguments& arguments) {
    Input::Type(arguments.Text());
    driver.RunFrames();
}

void Erase(Driver& driver, Arguments& arguments) {
    Input::Type(std::string(arguments.Count(), Input::Backspace));
    driver.RunFrames();
}

Vec2 AnyPoint(Random& dice) {
    // Drawn in two statements so that one seed gives the same point with any compiler.
    const int x = dice.Range(0, PictureWidth);
    return Vec2(x, dice.Range(0, PictureHeight));
}

Vec2 AnyLiveControl(Random& dice) {
    std::vector<Vec2> centers;
    for (const SceneObject* root : Scene::Roots()) {
        for (const Ref<Selectable>& control : root->GetComponentsInChildren<Selectable>())
            if (control->IsActiveAndEnabled() && control->IsInteractable() && TapObstacle(control->Owner()).empty())
                centers.push_back(CenterOf(control->Owner()));
    }
    // An empty list must not reach the remainder, which would divide by zero.
    return centers.empty() ? AnyPoint(dice) : centers[dice.Next() % centers.size()];
}

void Monkey(Driver& driver, Arguments& arguments) {
    Random& dice = driver.Dice();
    for (int moves = arguments.Count(); moves > 0; --moves) {
        const int roll = dice.Range(0, 100);
        // Of the rolls 0 to 99, 0 to 9 tap blindly, 10 to 89 tap a live control, and 90 to 99 drag
        // from one to any point.
        const Vec2 point = roll < MonkeyBlindTaps ? AnyPoint(dice) : AnyLiveControl(dice);
        if (roll >= 100 - MonkeyDrags)
            driver.Drag(point, AnyPoint(dice));
        else
            driver.Tap(point);
        driver.RunFrames(dice.Range(0, MonkeyLongestPause + 1));
    }
    // The last pause may have been 0 frames, which would leave the last tap without effect.
    driver.RunFrames();
}

} // namespace

void AddInputCommands(Commands& commands) {
    commands.Add("tap NODE [N]", TapNode);
    commands.Add("click NODE N", ClickNode);
    commands.Add("double-tap NODE [FRAMES]", DoubleTap);
    commands.Add("tap-at X Y", TapAt);
    commands.Add("drag X Y X Y", Drag);
    commands.Add("type TEXT", Type);
    commands.Add("erase N", Erase);
    commands.Add("monkey N", Monkey);
}

} // namespace playtest
