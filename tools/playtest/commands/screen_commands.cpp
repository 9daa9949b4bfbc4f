/*
 * Opens screens, waits for them, and checks or prints what they show. Views go by their tokens in
 * OpenViews, nodes by their paths. The expect commands judge the present state and throw at once,
 * while the two wait commands run frames until the state is right or the time is up.
 */
#include "playtest/commands.h"

#include "engine/core/text.h"
#include "engine/render/picture.h"
#include "engine/ui/label.h"
#include "playtest/nodes.h"
#include "ui/views/view_manager.h"

namespace playtest {
namespace {

using namespace engine;

constexpr double UsualPatience = 30;

void WaitForView(Driver& driver, Arguments& arguments, bool open) {
    const std::string token = arguments.Word();
    // One condition serves both commands: for wait-gone, a token that is not listed gives false ==
    // false and ends the wait. It is tested before the first frame, so a state already reached
    // costs no time.
    driver.RunUntil([&] { return (std::ranges::count(OpenViews(), token) > 0) == open; },
                    arguments.Number(UsualPatience), (open ? "the opening of " : "the closing of ") + token);
}

// Of the node's own label, or else of the first below it.
std::string TextOf(const SceneObject& node) {
    const Ref<Label> label = node.GetComponentInChildren<Label>();
    if (!label)
        throw Failure(node.Path() + " has no label");
    return label->text;
}

void ExpectText(Driver&, Arguments& arguments) {
    const std::string shown = TextOf(RequireNode(arguments.Word()));
    if (shown != arguments.Text())
        throw Failure(Format("the text is \"{0}\"", shown));
}

// A node that does not exist at all is more likely a slip in the script than a hidden one.
void ExpectInactive(Driver&, Arguments& arguments) {
    const std::string path = arguments.Word();
    if (FindNode(path))
        throw Failure(path + " is active");
    // The second search takes in inactive nodes as well, which tells a hidden node from a misspelt
    // path.
    if (!FindNode(path, true))
        throw Failure("there is no node " + path);
}

// Prints the node and its active descendants, two spaces deeper for each level. The node it starts
// from is printed in any case; an inactive child is left out with all that is below it.
void PrintTree(const SceneObject& node, size_t depth) {
    std::string line = std::string(depth * 2, ' ') + node.Name();
    if (const RectTransform* rect = node.GetRectTransform()) {
        const Rect bounds = rect->WorldBounds();
        // With y pointing up, the smallest x and the largest y are the top left corner. Flipped,
        // it is in the coordinates that tap-at and drag read: a node printed as [100, 40, 60, 20]
        // has its center at 130 50.
        const Vec2 corner = FlipVertically({bounds.min.x, bounds.max.y});
        line += Format(" [{0:0}, {1:0}, {2:0}, {3:0}]", corner.x, corner.y, bounds.Width(), bounds.Height());
    }
    // Only a label on the node itself counts here, or a parent would repeat the text of its child.
    // WriteJson quotes the text, so a line break in it does not break the tree's lines.
    if (const Ref<Label> label = node.GetComponent<Label>())
        line += " " + WriteJson(label->text);
    Print(line);
    for (const SceneObject* child : node.Children())
        if (child->IsActive())
            PrintTree(*child, depth + 1);
}

} // namespace

void AddScreenCommands(Commands& commands) {
    commands.Add("wait-view TOKEN [S]", [](Driver& driver, Arguments& words) { WaitForView(driver, words, true); });
    commands.Add("wait-gone TOKEN [S]", [](Driver& driver, Arguments& words) { WaitForView(driver, words, false); });
    commands.Add("open TOKEN", [](Driver& driver, Arguments& words) {
        DiroDA::UIManager::OpenNormalUIView(words.Word());
        driver.RunFrames();
    });
    commands.Add("expect-active NODE", [](Driver&, Arguments& words) { RequireNode(words.Word()); });
    commands.Add("expect-inactive NODE", ExpectInactive);
    commands.Add("expect-text NODE TEXT", ExpectText);
    commands.Add("print-views", [](Driver&, Arguments&) { Print(Join(OpenViews(), " ")); });
    commands.Add("print-text NODE", [](Driver&, Arguments& words) { Print(TextOf(RequireNode(words.Word()))); });
    commands.Add("print-tree NODE", [](Driver&, Arguments& words) { PrintTree(RequireNode(words.Word()), 0); });
    commands.Add("screenshot FILE.png", [](Driver&, Arguments& words) { CaptureScene().SavePng(words.Text()); });
}

} // namespace playtest
