#include "support/ui_fixture.h"

#include "engine/device/input.h"
#include "engine/scene/scene.h"
#include "support/extended_pack.h"
#include "ui/framework/text/text_service.h"
#include "ui/framework/views/view_manager.h"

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
    Input::PressPointer(centre);
    Input::ReleasePointer(centre);
    RunFrames();
}

} // namespace support
