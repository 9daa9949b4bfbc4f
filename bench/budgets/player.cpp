/*
 * Keeps a queue of named conditions and works it off by one PlayFrame a frame. A step ends when
 * its condition is true, and the next one is tried in the same call, so several can end in one
 * frame. The frame times gather alongside, from the last Tap on.
 */
#include "budgets/player.h"

#include "engine/device/application.h"
#include "engine/device/input.h"
#include "playtest/driver.h"
#include "playtest/nodes.h"

namespace budgets {
namespace {

using namespace engine;

constexpr int FramesBetweenTaps = 30;
// Beyond the time limit of any stage.
constexpr int LongestStep = 300 * playtest::Driver::FramesPerSecond;

bool TakesTaps(const std::string& path) {
    const Ref<SceneObject> node = playtest::FindNode(path);
    // An empty text from TapObstacle means that nothing keeps the node from a tap.
    return node && playtest::TapObstacle(*node).empty();
}

void TapOn(const SceneObject& node) {
    Input::PressPointer(playtest::CenterOf(node));
    Input::ReleasePointer(playtest::CenterOf(node));
}

} // namespace

void Player::Do(std::function<void()> action) {
    steps_.push_back({"an action", [action = std::move(action)] {
                          // Being done at once, the action runs a single time and leaves the
                          // queue.
                          action();
                          return true;
                      }});
}

void Player::Rest(int frames) {
    steps_.push_back({"a rest", [this, frames] { return framesInStep_ >= frames; }});
}

void Player::AwaitView(std::string token) {
    steps_.push_back(
        {"the wait for " + token, [token] { return std::ranges::count(playtest::OpenViews(), token) > 0; }});
}

void Player::Await(std::string node) {
    steps_.push_back({"the wait for " + node, [this, node] { return lastWasShown_ && TakesTaps(node); }});
}

void Player::Tap(std::string node) {
    Await(node);
    Rest(FramesBetweenTaps);
    // Awaited again, because during the rest the node may have gone or been covered.
    Await(node);
    Do([this, node] {
        TapOn(playtest::RequireNode(node));
        // PlayFrame has just added the frame before the tap. Clearing drops it too, so the list
        // begins with the frame that handles the tap.
        sinceTap_.clear();
    });
}

void Player::Fight() {
    steps_.push_back({"the battle", [this] {
                          if (playtest::FindNode("BattleSettleView"))
                              return true;
                          // Taps in the step's first frame and in every 30th after it. They bypass
                          // Tap, so the frame times are not cleared.
                          if (framesInStep_ % FramesBetweenTaps == 0) {
                              if (const Ref<SceneObject> block = playtest::BestBlock())
                                  TapOn(*block);
                          }
                          return false;
                      }});
}

void Player::PlayFrame(FrameTime last) {
    lastWasShown_ = last.shown;
    sinceTap_.push_back(last.milliseconds);
    // The count goes back to 0 before the next condition is asked, since a Rest reads it.
    for (; !steps_.empty() && steps_.front().isDone(); steps_.pop_front())
        framesInStep_ = 0;
    if (!steps_.empty() && ++framesInStep_ > LongestStep)
        Application::RequestFatalExit(steps_.front().name + " did not end");
}

std::vector<double> Player::FramesSinceTap() const {
    // The sorting is done on a copy, and the list is empty until a frame has followed the tap.
    std::vector<double> times = sinceTap_;
    std::ranges::sort(times);
    return times;
}

} // namespace budgets
