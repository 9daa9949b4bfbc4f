#include "engine/render/picture.h"

#include "engine/render/camera.h"
#include "engine/render/software_painter.h"
#include "engine/scene/scene.h"
#include "engine/ui/canvas.h"

#include <algorithm>

namespace engine {
namespace {

// The visuals of the nodes on the way down from a root; each node's come after its parent's.
using VisualStack = std::vector<Visual*>;

// Pushes the node's enabled visuals, and gives its canvas, enabled or not.
Canvas* PushVisuals(const SceneObject& node, VisualStack& stack) {
    Canvas* canvas = nullptr;
    for (const auto& component : std::span(node.Components()).subspan(1)) {
        auto* visual = dynamic_cast<Visual*>(component.get());
        if (visual && typeid(*visual) == typeid(Canvas))
            canvas = static_cast<Canvas*>(visual);
        else if (visual && visual->IsEnabled())
            stack.push_back(visual);
    }
    return canvas;
}

// Walks the active nodes from `node` down, giving `draw` each visual with its painter. `enter` says whether to go
// into a node that has a canvas.
void Walk(const SceneObject& node, Painter painter, VisualStack& stack, const auto& enter, const auto& draw) {
    const std::size_t first = stack.size();
    const Canvas* canvas = PushVisuals(node, stack);
    const std::span own = std::span(stack).subspan(first);
    bool shown = !canvas || enter(*canvas);
    if (shown && !own.empty()) {
        for (Visual* visual : own)
            visual->Affect(painter);
        shown = painter.tint.a > 0;
        painter.toPicture = painter.worldToPicture * Affine::From(node.GetTransform().LocalToWorld());
        for (Visual* visual : own.first(shown ? own.size() : 0))
            draw(*visual, painter);
        for (Visual* visual : own)
            visual->AffectChildren(painter);
    }
    stack.resize(first);
    for (const SceneObject* child : node.Children())
        if (shown && child->IsActive())
            Walk(*child, painter, stack, enter, draw);
}

void DrawGuarded(Visual& visual, const Painter& painter) {
    Guard([&] { visual.Draw(painter); });
}

void DrawWorld(DrawList& list, const Camera& camera, VisualStack& stack) {
    struct Entry {
        std::tuple<int, int, float> order;
        Drawable* drawable;
        Painter painter;
    };
    std::vector<Entry> entries;
    const auto collect = [&](Visual& visual, const Painter& painter) {
        if (auto* drawable = dynamic_cast<Drawable*>(&visual)) {
            const int layer = Layers::SortingIdOf(drawable->sortingLayer);
            entries.push_back(
                {{layer, drawable->sortingOrder, -visual.GetTransform().Position().z}, drawable, painter});
        }
    };
    Painter painter(list);
    painter.worldToPicture = camera.WorldToPicture();
    painter.unitsPerPixel = 1 / WorldPixelsPerUnit;
    const auto never = [](const Canvas&) { return false; };
    for (const SceneObject* root : Scene::Roots())
        if (root->IsActive())
            Walk(*root, painter, stack, never, collect);

    std::ranges::stable_sort(entries, {}, &Entry::order);
    for (const Entry& entry : entries)
        DrawGuarded(*entry.drawable, entry.painter);
}

void DrawCanvas(DrawList& list, const Canvas& canvas, VisualStack& stack) {
    // A canvas that sorts by itself escapes the clipping above it, but fades with the groups above it.
    Painter painter(list);
    for (Ref<SceneObject> above = canvas.Owner().Parent(); above; above = above->Parent())
        if (const auto group = above->GetComponent<CanvasGroup>(); group && group->IsEnabled())
            group->Affect(painter);
    const auto enter = [&](const Canvas& met) { return &met == &canvas || met.IsPartOfParent(); };
    Walk(canvas.Owner(), painter, stack, enter, DrawGuarded);
}

} // namespace

void DrawScene(DrawList& list) {
    list.Clear();
    VisualStack stack;
    if (const Ref<Camera> camera = Camera::Main())
        DrawWorld(list, *camera, stack);
    for (const Canvas* canvas : Canvas::BackToFront())
        DrawCanvas(list, *canvas, stack);
}

Bitmap CaptureScene() {
    DrawList list;
    DrawScene(list);
    return SoftwarePainter().Paint(list);
}

} // namespace engine
