/*
 * Carries the fixture that the screen tests stand on. YAML, given as text or read from the
 * gallery, is expanded with the pieces from the source folder, made into objects and run for a
 * frame. Taps and drags then feed the pointer and run frames so that the scene reacts.
 */
#include "engine/ui/look_test.h"

#include "app/component_registry.h"
#include "build_content/source/pieces.h"
#include "build_content/source/yaml.h"
#include "engine/assets/object_template.h"
#include "engine/device/input.h"
#include "engine/scene/scene.h"
#include "engine/ui/event_system.h"
#include "support/engine_test.h"

namespace engine {
namespace {

Ref<SceneObject> ShowSource(const Value& source) {
    content::Pieces pieces;
    pieces.DefineFolder(support::SourceFolder() / "content/pieces");
    const Ref<SceneObject> root = ObjectTemplate(pieces.Expand(source)).Instantiate();
    support::RunFrames();
    return root;
}

} // namespace

void LookTest::SetUp() {
    DiroDA::RegisterComponents();
    Catalog::Open(support::PackFolder());
}

Ref<SceneObject> LookTest::Show(const std::string& yaml) {
    return ShowSource(content::ParseYaml(yaml, "test"));
}

Ref<SceneObject> LookTest::ShowFromGallery(std::string_view name) {
    return ShowSource(content::ReadYaml(support::SourceFolder() / "tests/engine/ui/gallery.yaml").At(name));
}

Ref<SceneObject> LookTest::Node(std::string_view name) {
    return Scene::FindActive(name);
}

Rect LookTest::Bounds(std::string_view name) {
    // The node must exist, be active and have a RectTransform.
    return Require(Node(name)->GetRectTransform()).WorldBounds();
}

void LookTest::Tap(std::string_view name) {
    // The point is fixed before the wait, so the target should not be moving.
    const Vec2 center = Bounds(name).Center();
    while (EventSystem::EndsDoubleClick(center))
        support::RunFrames();
    Tap(center);
}

void LookTest::Tap(Vec2 point) {
    Input::PressPointer(point);
    Input::ReleasePointer(point);
    support::RunFrames();
}

void LookTest::Drag(Vec2 from, Vec2 to) {
    Input::PressPointer(from);
    for (int step = 1; step <= 10; ++step) {
        // The last step is 10 / 10 and lands on the end point itself.
        Input::MovePointer(glm::mix(from, to, step / 10.0f));
        support::RunFrames();
    }
}

} // namespace engine
