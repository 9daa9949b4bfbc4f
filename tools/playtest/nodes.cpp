/*
 * Resolves the names in a script to scene nodes and judges whether a tap on a node's centre would
 * reach it. FindNode picks a root and lets FindBelow take one path step at a time, and RequireNode
 * turns an empty result into a Failure. Nothing is kept between calls, so each one searches the
 * scene as it stands.
 */
#include "playtest/nodes.h"

#include "engine/core/text.h"
#include "engine/render/draw_list.h"
#include "engine/scene/scene.h"
#include "engine/ui/canvas.h"
#include "engine/ui/event_system.h"
#include "playtest/commands.h"

namespace playtest {
namespace {

using namespace engine;

constexpr std::string_view ViewPrefix = "UIView_";

Ref<SceneObject> FindBelow(const SceneObject& parent, std::string_view step, bool includeInactive) {
    const size_t bracket = step.ends_with(']') ? step.rfind('[') : std::string_view::npos;
    const std::string_view name = step.substr(0, bracket);
    // For "Row[2]" the bracket is at 3, the name is "Row" and the text between the brackets is
    // "2", so two matches are passed over.
    int toSkip = name == step ? 0 : Arguments(step.substr(bracket + 1, step.size() - bracket - 2)).Count();
    Ref<SceneObject> found;
    const auto consider = [&](SceneObject& node) {
        // The counter moves only on a match and drops below zero after the chosen one, so a later
        // match can't replace it.
        if (&node != &parent && node.Name() == name && toSkip-- == 0)
            found = node;
    };
    parent.Visit(consider, includeInactive);
    return found;
}

} // namespace

std::vector<std::string> OpenViews() {
    std::vector<std::string> tokens;
    for (const Canvas* canvas : Canvas::BackToFront()) {
        Ref<SceneObject> node = canvas->Owner();
        // Climbs to the nearest screen above the canvas. A canvas outside any screen is left out,
        // and several in one screen give one token.
        while (node && !node->Name().starts_with(ViewPrefix))
            node = node->Parent();
        if (node && std::ranges::count(tokens, node->Name().substr(ViewPrefix.size())) == 0)
            tokens.push_back(node->Name().substr(ViewPrefix.size()));
    }
    return tokens;
}

Ref<SceneObject> FindNode(std::string_view path, bool includeInactive) {
    const std::vector<std::string> steps = Split(path, '/');
    // A screen's token wins over a plain object of the same name. This first step must be active
    // even when includeInactive is set.
    Ref<SceneObject> node = Scene::FindActive(std::string(ViewPrefix) + steps.front());
    if (!node)
        node = Scene::FindActive(steps.front());
    for (size_t i = 1; node && i < steps.size(); ++i)
        node = FindBelow(*node, steps[i], includeInactive);
    return node;
}

SceneObject& RequireNode(std::string_view path) {
    if (const Ref<SceneObject> node = FindNode(path))
        return *node;
    // The second search, with inactive nodes, only chooses the message.
    throw Failure(Format(FindNode(path, true) ? "{0} is not active" : "there is no node {0}", path));
}

Vec2 CenterOf(const SceneObject& node) {
    if (!node.GetRectTransform())
        throw Failure(node.Path() + " has no rectangle");
    return node.GetRectTransform()->WorldBounds().Center();
}

std::string TapObstacle(SceneObject& node) {
    const Vec2 center = CenterOf(node);
    if (!Rect{{0, 0}, {PictureWidth, PictureHeight}}.Contains(center))
        return "its centre is outside the picture";
    const Ref<SceneObject> hit = EventSystem::Raycast(center);
    if (!hit)
        return "nothing there takes taps";
    // A node that is no control stands for the controls inside it, or else for the one around it.
    const Ref<SceneObject> taker = EventSystem::FindHandler(hit, UiEvent::PointerClick);
    const Ref<SceneObject> meant = EventSystem::FindHandler(node, UiEvent::PointerClick);
    const bool isControl = meant.Get() == &node;
    // Without the first test, two empty handlers would count as equal and a tap that nobody takes
    // would pass.
    if ((taker && taker == meant) || (!isControl && hit->IsUnder(node)))
        return {};
    return (taker ? taker : hit)->Path() + " takes the hit";
}

Vec2 FlipVertically(Vec2 point) {
    return {point.x, PictureHeight - point.y};
}

} // namespace playtest
