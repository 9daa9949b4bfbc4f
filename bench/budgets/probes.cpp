#include "budgets/in_window.h"

#include "app/window_loop.h"
#include "engine/core/time.h"
#include "engine/device/input.h"
#include "engine/device/window.h"
#include "engine/render/draw_list.h"
#include "engine/scene/frame_loop.h"
#include "playtest/commands.h"
#include "playtest/nodes.h"

namespace budgets {
namespace {

using namespace engine;
using playtest::Print;

constexpr int FramesBetweenTaps = 30;
// Across the row of blocks.
constexpr Vec2 FirstBlock{75, 130};
constexpr float BlockStride = 82;
constexpr int BlocksInRow = 7;

// The buttons from the launch to a battle.
constexpr const char* WayToBattle[] = {"AnnouncementUi/OCX_CloseBtn", "LoginMainUi/OCX_PlayGame",
                                       "DaySignUi/OCX_CloseBtn", "EnterCombatPortal/OCX_EnterCombat"};

void Tap(Vec2 point) {
    Input::PressPointer(point);
    Input::ReleasePointer(point);
}

// Says "ready" once the first button takes taps, and the count of frames with every tap in battle.
class Player {
public:
    void PlayFrame() {
        if (next_ < std::size(WayToBattle))
            FollowTheWay();
        else if (Time::FrameCount() % FramesBetweenTaps == 0 && playtest::FindNode("BattleFieldMainUi"))
            TapABlock();
    }

private:
    void FollowTheWay() {
        const Ref<SceneObject> button = playtest::FindNode(WayToBattle[next_]);
        if (!button || !playtest::TapObstacle(*button).empty())
            return;
        // The frame that made the button has been shown by the time of the next one.
        if (++framesWithButton_ == 2 && next_ == 0)
            Print("ready");
        if (framesWithButton_ == FramesBetweenTaps) {
            Tap(playtest::CenterOf(*button));
            framesWithButton_ = 0;
            ++next_;
        }
    }

    void TapABlock() {
        Tap(FirstBlock + Vec2(BlockStride * static_cast<float>(taps_++ % BlocksInRow), 0));
        Print(ToText(Time::FrameCount()));
    }

    size_t next_ = 0;
    int framesWithButton_ = 0;
    int taps_ = 0;
};

} // namespace

void ProbeEmptyWindow() {
    Window window("Nivo");
    for (int frame = 0; !window.CloseRequested(); ++frame) {
        window.PumpEvents();
        window.Present(DrawList());
        if (frame == 0)
            Print("ready");
        window.WaitForNextFrame(playtest::Driver::FramesPerSecond);
    }
}

void ProbeGame(const std::filesystem::path& dataFolder) {
    DiroDA::GameRun run({.data = dataFolder});
    FrameLoop::AddSystem(Phase::Draw, [player = Player()]() mutable { player.PlayFrame(); });
    DiroDA::PlayInWindow(run);
}

} // namespace budgets
