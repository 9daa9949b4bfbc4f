#include "support/ui_fixture.h"

#include "build_content/source/pieces.h"
#include "build_content/source/yaml.h"
#include "engine/core/files.h"
#include "engine/device/input.h"
#include "engine/scene/scene.h"
#include "ui/framework/text/text_service.h"
#include "ui/framework/views/view_manager.h"

namespace support {

using namespace engine;
namespace fs = std::filesystem;

UiFixture::UiFixture(const std::string& screens) {
    for (const auto& entry : fs::directory_iterator(PackFolder()))
        fs::create_symlink(entry.path(), pack_ / entry.path().filename());
    content::Pieces pieces;
    pieces.DefineFolder(SourceFolder() / "content/pieces");
    pieces.DefineFolder(SourceFolder() / "content/widgets");

    Value index = ParseJson(ReadFile(pack_ / Catalog::IndexFile));
    Value templates = pieces.Expand(content::ParseYaml(screens, "fixture"));
    for (auto& [name, root] : templates.Members()) {
        root.Set("name", name);
        WriteFile(pack_ / name, WriteJson(root));
        index.Find("assets")->Set("++/UI/UIView/" + name, Value::Map{{"kind", "template"}, {"file", name}});
    }
    fs::remove(pack_ / Catalog::IndexFile);
    WriteFile(pack_ / Catalog::IndexFile, WriteJson(index));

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
