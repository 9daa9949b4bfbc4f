/*
 * Checks how two selector handles answer taps, locks, holds and disposal, on a view built from a
 * template text. The fixture's constructor opens the view and binds a handle to each of its two
 * groups, both with a callback that appends to the shared list `reports`. The tests tap nodes by
 * name, let time run, and then compare `reports` and the handles' index with what they expect.
 */
#include "support/ui_fixture.h"
#include "ui/screen_bases/screen.h"
#include "ui/views/view_manager.h"
#include "widgets/selectors/select_groups.h"

#include <gmock/gmock.h>

namespace DiroDA {
namespace {

using support::RunSeconds;
using support::TapNode;
using testing::ElementsAre;
using testing::IsEmpty;

class UIViewContext_Selectors : public UiScreen<UIViewContext_Selectors> {
public:
    UI_NODE(OCX_Three);
    UI_NODE(OCX_Five);
};

class Selectors : public testing::Test {
protected:
    Selectors() {
        // Registration comes before the opening, and the opening before `UiBridge`, whose screen
        // supplies the nodes that the handles are made on.
        UIViewContext_Selectors::RegisterGenUiViewKit();
        UIManager::OpenNormalUIView("Selectors");
        const auto screen = UIViewContext_Selectors::UiBridge();
        const auto note = [this](int slot) { reports.push_back(slot); };
        three = SelectGroup_3_Handle::Create(screen->OCX_Three_Go(), note);
        five = SelectGroup_5_Handle::Create(screen->OCX_Five_Go(), note);
        support::RunFrames();
    }

    // Waits until the slide is over, because the handle reports only then; a bare `TapNode` leaves
    // the slide under way.
    static void Choose(std::string_view button) {
        TapNode(button);
        RunSeconds(0.2f);
    }

    std::string LabelOfThree() { return three->TryGetOcx<engine::RichLabel>("WidgetCtlLayer2_GroupNumSelected")->text; }

    // Declared before the handles, so it is built first and destroyed after them.
    support::UiFixture ui{R"(
UIView_Selectors:
  use: view
  children:
    - {use: select_group, name: OCX_Three, count: 3, slots: [A, B, C], at: [0, 200]}
    - {use: select_group, name: OCX_Five, count: 5, slots: [A, B, C, D, E], layer: 1, width: 100}
)"};
    SelectGroup_3_Handle::Ptr three;
    SelectGroup_5_Handle::Ptr five;
    std::vector<int> reports;
};

TEST_F(Selectors, IgnoreLockedHeldAndChosenSlots) {
    Choose("WidgetCtlLayer1_Group2"); // everything is locked at first
    // 7 lies beyond the five slots, and yet slot 5 is expected to stay locked while slot 3 can be
    // chosen.
    five->SetLock({7});
    Choose("WidgetCtlLayer1_Group5");
    Choose("WidgetCtlLayer1_Group1");
    five->ConferHoldSignalAction([] { return true; });
    Choose("WidgetCtlLayer1_Group2");
    EXPECT_THAT(reports, IsEmpty());
    EXPECT_TRUE(five->TryGetSceneObject("WidgetCtlLayer1_Lock5")->IsActive());

    five->ConferHoldSignalAction(nullptr);
    // This handle reports slots from 1 while its index counts from 0, so Group3 gives 3 and 2.
    Choose("WidgetCtlLayer1_Group3");
    EXPECT_THAT(reports, ElementsAre(3));
    EXPECT_EQ(five->OnSltSlotIdx(), 2);
}

TEST_F(Selectors, ReportOnlyTheSlideThatEnds) {
    three->SetLock({});
    three->SetTextKey(1, 10000137);
    // The next tap replaces this slide before it ends, so slot 3 is never reported.
    TapNode("WidgetCtlLayer2_Group3");
    EXPECT_EQ(three->OnSltSlotIdx(), 0);
    Choose("WidgetCtlLayer2_Group2");
    // The handle for three slots reports from 0, so Group2 gives 1.
    EXPECT_THAT(reports, ElementsAre(1));
    EXPECT_EQ(LabelOfThree(), "Bundles");
    EXPECT_EQ(three->TryGetTransform("WidgetCtlLayer2_GroupSelected")->Position(),
              three->TryGetTransform("WidgetCtlLayer2_Group2")->Position());

    // 9 ends on the last slot, and a slot set by code is not reported.
    three->SetSltSlot(9);
    EXPECT_EQ(LabelOfThree(), "3");
    EXPECT_THAT(reports, ElementsAre(1));
}

TEST_F(Selectors, DisposeStopsTheSlide) {
    three->SetLock({});
    const auto kept = three;
    const Ref<Transform> marker = three->TryGetTransform("WidgetCtlLayer2_GroupSelected");
    TapNode("WidgetCtlLayer2_Group3");
    SelectGroup_3_Handle::Dispose(three);
    const Vec3 stoppedAt = marker->Position();
    RunSeconds(0.2f);
    EXPECT_EQ(marker->Position(), stoppedAt);
    EXPECT_EQ(kept->OnSltSlotIdx(), 0);
    EXPECT_THAT(reports, IsEmpty());
}

} // namespace
} // namespace DiroDA
