/*
 * Builds a tree of scene objects from a JSON node and keeps it as a template for copying.
 * ObjectTemplate::Read parses the pack file and the constructor passes the root value to a
 * TemplateReader. The reader walks the nodes from parent to child, placing each as it is made and
 * noting its components, and goes through that list twice more once the tree stands. The list
 * points into the parsed value, which must therefore outlive the reader's work. A failure at any
 * stage destroys what was built and is thrown on.
 */
#include "engine/assets/object_template.h"

#include "engine/scene/scene.h"

#include <algorithm>

namespace engine {
namespace {

// Any of these turns a node into a rect. A key in neither list is taken for the name of a
// component, so a new node key must be added to one of them as well as read.
constexpr std::string_view RectKeys[] = {"rect", "fill", "at", "size", "anchor", "pivot"};
constexpr std::string_view OtherKeys[] = {"name", "active", "layer", "position", "rotation", "scale", "children"};

struct NamedPoint {
    std::string_view name;
    float x;
    float y;
};

// Fractions of a rect's width and height, with y growing upwards: the top is 1 and the bottom 0.
constexpr NamedPoint NamedPoints[] = {{"top-left", 0, 1},    {"top", 0.5f, 1},       {"top-right", 1, 1},
                                      {"left", 0, 0.5f},     {"center", 0.5f, 0.5f}, {"right", 1, 0.5f},
                                      {"bottom-left", 0, 0}, {"bottom", 0.5f, 0},    {"bottom-right", 1, 0}};

// A null member counts as left out, which lets the user of a piece take a key back.
const Value* Given(const Value& node, std::string_view key) {
    const Value* member = node.Find(key);
    return member && !member->IsNull() ? member : nullptr;
}

Vec2 ReadPoint(const Value& value) {
    if (!value.IsText())
        return FromValue<Vec2>(value);
    const auto* named = std::ranges::find(NamedPoints, value.Text(), &NamedPoint::name);
    if (named == std::end(NamedPoints))
        value.Fail("expected [x, y] or a place such as center, top or bottom-left");
    return {named->x, named->y};
}

// Left, top, right, bottom.
void Fill(RectTransform& rect, Vec4 insets) {
    // The anchors span the whole parent, and the insets become offsets from its corners with y
    // upwards. Insets of 10, 20, 30, 40 give (10, 40) for the lower left corner and (-30, -20) for
    // the upper right.
    rect.SetAnchors({0, 0}, {1, 1});
    rect.SetOffsets({insets[0], insets[3]}, {-insets[2], -insets[1]});
}

// There are three ways to place a rect, and the first that applies wins: `rect`, then `fill`, then
// the anchor with its size and position. Keys of the ways not taken are ignored, but the pivot
// counts in each. A node with none of these keys fills its parent.
void PlaceRect(RectTransform& rect, const Value& node) {
    if (const Value* pivot = Given(node, "pivot"))
        rect.SetPivot(ReadPoint(*pivot));
    const Value* fill = Given(node, "fill");
    const Value* at = Given(node, "at");
    const Value* size = Given(node, "size");
    const Value* anchor = Given(node, "anchor");

    if (const Value* given = Given(node, "rect")) {
        // Left, top, width and height, measured down from the parent's top left corner. With 10,
        // 20, 100, 50 the offsets are (10, -70) and (110, -20), as y is negated and the lower edge
        // lies at 20 + 50.
        const auto box = FromValue<Vec4>(*given);
        rect.SetAnchors({0, 1}, {0, 1});
        rect.SetOffsets({box[0], -box[1] - box[3]}, {box[0] + box[2], -box[1]});
    } else if (fill || !(at || size || anchor)) {
        // A flag in place of the four numbers means no insets.
        Fill(rect, fill && !fill->IsFlag() ? FromValue<Vec4>(*fill) : Vec4(0));
    } else {
        // Four numbers are the lower left and upper right anchors, which lets the rect stretch
        // along with its parent. A pair or a named place puts both anchors on one point.
        if (anchor && anchor->IsList() && anchor->Items().size() == 4) {
            const auto span = FromValue<Vec4>(*anchor);
            rect.SetAnchors({span[0], span[1]}, {span[2], span[3]});
        } else if (anchor) {
            rect.SetAnchors(ReadPoint(*anchor), ReadPoint(*anchor));
        }
        rect.SetSizeDelta(size ? FromValue<Vec2>(*size) : Vec2(0));
        rect.SetAnchoredPosition(at ? FromValue<Vec2>(*at) : Vec2(0));
    }
}

// The rect comes first, so a position given next to rect keys is applied on top of the placement
// that they produced.
void Place(Transform& transform, const Value& node) {
    if (RectTransform* rect = transform.AsRect())
        PlaceRect(*rect, node);
    if (const Value* position = Given(node, "position"))
        transform.SetLocalPosition(FromValue<Vec3>(*position));
    // A lone number is a turn about the z axis, the usual one for flat content.
    if (const Value* rotation = Given(node, "rotation"))
        transform.SetLocalEulerAngles(rotation->IsNumber() ? Vec3(0, 0, FromValue<float>(*rotation))
                                                           : FromValue<Vec3>(*rotation));
    if (const Value* scale = Given(node, "scale")) {
        Vec3 factors(1);
        ReadField(factors, *scale);
        transform.SetLocalScale(factors);
    }
}

// A node without rect keys follows its parent: under a rect it becomes one too, unless it gives a
// position. A root without them gets a plain transform.
bool HasRect(const Value& node, const SceneObject* parent) {
    if (std::ranges::any_of(RectKeys, [&node](std::string_view key) { return Given(node, key) != nullptr; }))
        return true;
    return parent && parent->GetRectTransform() && !Given(node, "position");
}

} // namespace

// Reads in three passes: the nodes and their components, then the fields, which may refer to any node, and then each
// component's look at the finished whole.
class TemplateReader {
public:
    // For one call per reader, since neither the root nor the component list is reset.
    Ref<SceneObject> Read(const Value& rootNode) {
        try {
            MakeNode(rootNode, nullptr);
            for (const auto& [component, settings] : components_)
                ReadFields(*component, *settings);
            for (const auto& [component, settings] : components_)
                Complete(*component, *settings);
        } catch (...) {
            if (root_)
                root_->Destroy();
            throw;
        }
        return root_;
    }

private:
    // Components join the list in the order of the text, a node's own before those of its
    // children, and the later passes keep that order.
    void MakeNode(const Value& node, SceneObject* parent) {
        const Value* name = Given(node, "name");
        const ComponentType& type =
            HasRect(node, parent) ? ComponentTypeOf<RectTransform>() : ComponentTypeOf<Transform>();
        SceneObject& object = SceneObject::Make(name ? name->ToString() : "Node", type, parent, true);
        // Noted before anything else in the node is read, so that Read can destroy the tree when a
        // later line throws.
        if (!parent)
            root_ = object;

        if (const Value* active = Given(node, "active"))
            object.active_ = active->Flag();
        if (const Value* layer = Given(node, "layer")) {
            object.SetLayer(Layers::IndexOf(layer->Text()));
            if (object.Layer() < 0)
                layer->Fail("unknown layer");
        }
        Place(object.GetTransform(), node);
        for (const auto& [key, settings] : node.Members())
            if (std::ranges::count(RectKeys, key) + std::ranges::count(OtherKeys, key) == 0 && !settings.IsNull())
                AddComponents(object, key, settings);
        if (const Value* children = Given(node, "children"))
            for (const Value& child : children->Items())
                MakeNode(child, &object);
    }

    void AddComponents(SceneObject& object, const std::string& typeName, const Value& settings) {
        const ComponentType* type = ComponentRegistry::Find(typeName);
        if (!type)
            settings.Fail(Format("unknown component or node key '{0}'", typeName));
        // A list attaches one component for each of its items, and any other value counts as a
        // list of one. Only the address of the settings is kept.
        for (const Value& each : settings.IsList() ? std::span(settings.Items()) : std::span(&settings, 1))
            components_.emplace_back(&object.Attach(*type), &each);
    }

    // Every component accepts `enabled` besides the fields it describes; left out, it keeps its
    // present value. The field list is shared between components and still refers to the last
    // one's fields and to this local, so it must be cleared before each use. The flag is applied
    // last, when the other fields have their values.
    void ReadFields(Component& component, const Value& settings) {
        bool enabled = component.IsEnabled();
        fields_.Clear();
        component.Describe(fields_);
        fields_("enabled", enabled);
        fields_.Read(settings, {.authored = true, .node = &component.Owner()});
        component.SetEnabled(enabled);
    }

    // Reports the failure at the component's settings in the JSON, adding its type and the path of
    // its object.
    static void Complete(Component& component, const Value& settings) {
        try {
            component.OnTemplateRead();
        } catch (const std::exception& failure) {
            settings.Fail(
                Format("{0} on {1}: {2}", TypeName(typeid(component)), component.Owner().Path(), failure.what()));
        }
    }

    Ref<SceneObject> root_;
    std::vector<std::pair<Component*, const Value*>> components_;
    FieldList fields_;
};

std::shared_ptr<ObjectTemplate> ObjectTemplate::Read(const std::string& packFile) {
    return std::make_shared<ObjectTemplate>(ParseJson(Catalog::ReadPackFile(packFile)));
}

// The destructor does not run when this throws, which is why the reader cleans up after itself.
ObjectTemplate::ObjectTemplate(const Value& rootNode) : root_(TemplateReader().Read(rootNode)) {}

ObjectTemplate::~ObjectTemplate() {
    if (root_)
        root_->Destroy();
}

} // namespace engine
