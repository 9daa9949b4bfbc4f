/*
 * Sets up the UI over a pack extended with a test's screens, and plays pointer input on it. The
 * pack must be written before the data boots, because the catalog is opened on that folder.
 */
#include "support/ui_fixture.h"

#include "engine/device/input.h"
#include "engine/scene/scene.h"
#include "engine/ui/event_system.h"
#include "support/extended_pack.h"
#include "ui/text/text_service.h"
#include "ui/views/view_manager.h"

namespace support {

using namespace engine;

UiFixture::UiFixture(const std::string& screens) {
    WriteExtendedPack(pack_, "++/UI/UIView/", screens);
    BootGameData(pack_.Path());
    DiroDA::UiTokenTextSvr::ReqBootUpUiKeySvr();
    DiroDA::UIManager::InitUiModule();
}

void TapNode(std::string_view name) {
    const Vec2 centre = Require(Scene::FindActive(name)->GetRectTransform()).WorldBounds().Center();
    // Waits until a press here would no longer complete a double click, so that repeated taps stay
    // single ones.
    while (EventSystem::EndsDoubleClick(centre))
        RunFrames();
    Input::PressPointer(centre);
    Input::ReleasePointer(centre);
    RunFrames();
}

void DragPointer(Vec2 from, Vec2 to) {
    constexpr int Steps = 10;
    Input::PressPointer(from);
    for (int step = 1; step <= Steps; ++step) {
        RunFrames();
        // Step 3 of 10 lies 0.3 of the way, and the last step lands on the target.
        Input::MovePointer(glm::mix(from, to, static_cast<float>(step) / Steps));
    }
    RunSeconds(1);
    Input::ReleasePointer(to);
    RunFrames();
}

} // namespace support
