/*
 * Shows the gallery and a popup, saves a picture of each, and checks that the still scene needs no
 * new layout and few draw calls.
 */
#include "engine/device/input.h"
#include "engine/render/picture.h"
#include "engine/ui/controls.h"
#include "engine/ui/look_test.h"
#include "support/engine_test.h"

namespace engine {
namespace {

using Gallery = LookTest;

// Leaves gallery.png and gallery_popup.png in the build folder, to be looked at.
TEST_F(Gallery, TakesFewDrawCallsAndNoWorkWhileStill) {
    ShowFromGallery("Gallery");
    // Not released again, so the first picture shows it held down.
    Input::PressPointer(Bounds("green").Center());
    support::RunSeconds(0.5f);
    CaptureScene().SavePng(support::BuildFolder() / "gallery.png");
    ShowFromGallery("Popup");
    CaptureScene().SavePng(support::BuildFolder() / "gallery_popup.png");

    const auto work = [] { return std::pair(TextBlock::LayoutCount(), LayoutGroup::ArrangeCount()); };
    const auto before = work();
    support::RunFrames(3);
    DrawList list;
    DrawScene(list);
    EXPECT_EQ(work(), before);
    EXPECT_LE(list.DrawCalls(), 25);
}

} // namespace
} // namespace engine
