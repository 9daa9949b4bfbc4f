/*
 * Builds, copies, links and switches the nodes of the scene tree. Objects are made silently by
 * Make, Attach and Link; UpdateActivity then works out which became active and lets their
 * components run callbacks. Each object is in exactly one sibling list, its parent's or one of the
 * world's root lists, and Link and Unlink keep that list, the parent pointer and the version
 * counters in step.
 */
#include "engine/scene/scene_object.h"

#include "engine/core/time.h"
#include "engine/scene/world.h"

#include <algorithm>

namespace engine {
namespace {

constinit uint32_t hierarchyVersion = 0;

// An empty Ref means a root, but a Ref to a destroyed parent throws NullReference instead of
// quietly making a root.
SceneObject* ParentFrom(Ref<SceneObject> parent) {
    return parent.IsSet() ? &*parent : nullptr;
}

} // namespace

SceneObject::~SceneObject() = default;

// The order matters: Attach and Link both read template_, and Link needs the transform. The
// transform is attached first and so stays at index 0, which SpreadActivity relies on. A parent's
// template flag overrides `isTemplate`.
SceneObject& SceneObject::Make(std::string name, const ComponentType& transformType, SceneObject* parent,
                               bool isTemplate) {
    auto* object = new SceneObject; // the world deletes it
    object->name_ = std::move(name);
    object->template_ = parent ? parent->template_ : isTemplate;
    object->transform_ = static_cast<Transform*>(&object->Attach(transformType));
    object->Link(parent);
    return *object;
}

Ref<SceneObject> SceneObject::Create(std::string name, Ref<SceneObject> parent) {
    SceneObject& object = Make(std::move(name), ComponentTypeOf<Transform>(), ParentFrom(parent), false);
    object.UpdateActivity();
    return object;
}

Ref<SceneObject> SceneObject::CreateRect(std::string name, Ref<SceneObject> parent) {
    SceneObject& object = Make(std::move(name), ComponentTypeOf<RectTransform>(), ParentFrom(parent), false);
    object.UpdateActivity();
    return object;
}

// The copy is linked to its parent last, since that parent may lie inside the source.
Ref<SceneObject> SceneObject::Instantiate(Ref<SceneObject> source, Ref<SceneObject> parent) {
    SceneObject* const destination = ParentFrom(parent);
    CloneMap map;
    std::vector<std::pair<Component*, Component*>> copies;
    // The whole tree is cloned before any field is copied, so the map is complete and a reference
    // to an object later in the tree is remapped as well.
    SceneObject& copy = source->CloneTree(nullptr, map, copies);

    FieldList from;
    FieldList to;
    for (const auto& [original, clone] : copies) {
        from.Clear();
        to.Clear();
        original->Describe(from);
        clone->Describe(to);
        to.CopyFrom(from, map);
        clone->enabled_ = original->enabled_;
    }
    // CloneTree left the copy among the live roots; it moves from there to its destination.
    copy.Unlink();
    copy.Link(destination);
    copy.UpdateActivity();
    return copy;
}

// The copy is never a template, even when the source is one. Nothing is activated here, and the
// flag for surviving scene loads is not carried over.
SceneObject& SceneObject::CloneTree(SceneObject* parent, CloneMap& map,
                                    std::vector<std::pair<Component*, Component*>>& copies) const {
    SceneObject& copy = Make(name_, transform_->Type(), parent, false);
    copy.active_ = active_;
    copy.layer_ = layer_;
    copy.static_ = static_;
    copy.children_.reserve(children_.size());
    map.Add(GetHandle(), copy.GetHandle());
    for (const auto& component : components_) {
        // Make has already given the copy its transform, so that one is paired with the original
        // and not attached a second time.
        Component& clone = component.get() == transform_ ? *copy.transform_ : copy.Attach(component->Type());
        map.Add(component->GetHandle(), clone.GetHandle());
        copies.emplace_back(component.get(), &clone);
    }
    for (const SceneObject* child : children_)
        child->CloneTree(&copy, map, copies);
    return copy;
}

void SceneObject::Destroy() {
    World::Get().Doom(*this);
}

std::string SceneObject::Path(std::string_view separator) const {
    return parent_ ? parent_->Path(separator).append(separator).append(name_) : name_;
}

void SceneObject::SetActive(bool active) {
    if (std::exchange(active_, active) == active)
        return;
    NoteSiblingsChanged();
    UpdateActivity();
}

// All flags are set before the first callback, so that each callback sees the whole tree in its new state.
void SceneObject::UpdateActivity() {
    std::vector<Ref<Component>> affected;
    SpreadActivity(affected);
    // Held by Ref because a callback may destroy components that are still waiting for their turn.
    for (const Ref<Component> ref : affected)
        if (Component* component = ref.Get())
            component->Refresh();
}

void SceneObject::SpreadActivity(std::vector<Ref<Component>>& affected) {
    const bool active = active_ && !template_ && (!parent_ || parent_->activeInHierarchy_);
    // When this object's state stays the same, so does that of everything below it, and the walk
    // can stop. Switching off a child of an inactive parent thus causes no callbacks.
    if (std::exchange(activeInHierarchy_, active) == active)
        return;
    transform_->live_ = active; // it has no callbacks
    for (size_t i = 1; i < components_.size(); ++i)
        affected.emplace_back(*components_[i]);
    for (SceneObject* child : children_)
        child->SpreadActivity(affected);
}

// Only the root's flag counts; a flag set on an object further down has no effect while it has a
// parent.
bool SceneObject::SurvivesSceneLoads() const {
    return parent_ ? parent_->SurvivesSceneLoads() : survives_;
}

void SceneObject::SetParent(Ref<SceneObject> parentRef, Keep keep) {
    SceneObject* const parent = ParentFrom(parentRef);
    // Nothing happens for the same parent, so the object does not become the last child either.
    if (parent == parent_)
        return;
    // IsUnder is true for the object itself, so this rejects both self-parenting and cycles.
    // Templates and live objects cannot be mixed in one tree.
    if (parent && (parent->IsUnder(*this) || parent->template_ != template_))
        throw std::invalid_argument(Format("'{0}' cannot be put under '{1}'", Path(), parent->Path()));
    // Asked while the old parent is still linked, since the answer comes from the old root.
    if (!parent)
        survives_ = survives_ || SurvivesSceneLoads();

    // World placement depends on the chain of parents, so it is read before the object is
    // unlinked.
    const Vec3 position = transform_->Position();
    const Quat rotation = transform_->Rotation();
    Vec3 scale = transform_->WorldScale();
    RectTransform* const rect = GetRectTransform();
    const Vec2 size = rect ? rect->Size() : Vec2();

    Unlink();
    Link(parent);
    if (keep == Keep::WorldPlacement) {
        const Vec3 parentScale = parent ? parent->transform_->WorldScale() : Vec3(1);
        // A world scale of 6 under a parent scale of 2 gives a local scale of 3. On an axis where
        // the parent's scale is 0 there is nothing to divide by, and the local scale is kept.
        for (int axis = 0; axis < 3; ++axis)
            scale[axis] = parentScale[axis] != 0 ? scale[axis] / parentScale[axis] : transform_->LocalScale()[axis];
        if (rect)
            rect->SetSize(size);
        transform_->SetPosition(position);
        transform_->SetRotation(rotation);
        transform_->SetLocalScale(scale);
    }
    // The new parent may be active where the old one was not, or the reverse. Callbacks run last
    // and find the object in its final place.
    UpdateActivity();
}

// Depends on parent_ and template_, so Link sets the parent before calling this and Unlink clears
// it only afterwards.
std::vector<SceneObject*>& SceneObject::Siblings() const {
    return parent_ ? parent_->children_ : World::Get().Roots(template_);
}

void SceneObject::Link(SceneObject* parent) {
    parent_ = parent;
    Siblings().push_back(this);
    NoteSiblingsChanged();
    transform_->Invalidate();
}

void SceneObject::Unlink() {
    std::erase(Siblings(), this);
    NoteSiblingsChanged();
    parent_ = nullptr;
}

void SceneObject::NoteSiblingsChanged() {
    ++hierarchyVersion;
    // A root has no parent to note the change, so only the global version shows it.
    if (parent_)
        ++parent_->childrenVersion_;
}

uint32_t SceneObject::HierarchyVersion() {
    return hierarchyVersion;
}

bool SceneObject::IsUnder(const SceneObject& ancestor) const {
    return this == &ancestor || (parent_ && parent_->IsUnder(ancestor));
}

std::vector<Ref<SceneObject>> SceneObject::ChildRefs() const {
    return {children_.begin(), children_.end()};
}

Ref<SceneObject> SceneObject::Child(int index) const {
    return children_.at(static_cast<size_t>(index));
}

int SceneObject::SiblingIndex() const {
    const auto& siblings = Siblings();
    return static_cast<int>(std::ranges::find(siblings, this) - siblings.begin());
}

void SceneObject::SetSiblingIndex(int index) {
    auto& siblings = Siblings();
    std::erase(siblings, this);
    // The object is already out of the list, so the index is its final place: in A, B, C, moving A
    // to 1 gives B, A, C. Clamping to the shortened size lets a large index mean the end.
    siblings.insert(siblings.begin() + std::clamp(index, 0, static_cast<int>(siblings.size())), this);
    NoteSiblingsChanged();
}

void SceneObject::SetAsLastSibling() {
    SetSiblingIndex(std::numeric_limits<int>::max());
}

// For "Bar/Fill" it finds the child "Bar" and asks it for "Fill"; without a slash the whole path
// is one name. Only the first child of a matching name is followed, even if a later one of that
// name has the rest of the path.
Ref<SceneObject> SceneObject::FindChild(std::string_view path) const {
    const size_t slash = path.find('/');
    for (SceneObject* child : children_)
        if (child->name_ == path.substr(0, slash))
            return slash == path.npos ? child : child->FindChild(path.substr(slash + 1));
    return {};
}

// Each child's whole subtree is searched before its next sibling, so a deep match under the first
// child wins over the second child itself.
Ref<SceneObject> SceneObject::FindDescendant(std::string_view name) const {
    for (SceneObject* child : children_) {
        if (child->name_ == name)
            return child;
        if (const auto found = child->FindDescendant(name))
            return found;
    }
    return {};
}

Ref<Component> SceneObject::AddComponent(const ComponentType& type) {
    if (type.info == typeid(Transform) || type.info == typeid(RectTransform))
        throw std::logic_error("an object gets its transform when it is made");
    const Ref<Component> component = Attach(type);
    component->Refresh();
    return component;
}

// Adds the component without running callbacks; the caller does that through Refresh or
// UpdateActivity. The reference stays valid as the list grows, since the list holds pointers.
Component& SceneObject::Attach(const ComponentType& type) {
    Component& component = *components_.emplace_back(type.create());
    component.owner_ = this;
    component.type_ = &type;
    component.addedInFrame_ = Time::FrameCount();
    // A type that has no start step counts as started from the beginning.
    component.started_ = !type.starts;
    ++hierarchyVersion;
    if (!template_)
        World::Get().Enlist(component);
    return component;
}

// Hands ownership to the caller, and the component is off the list before it can be deleted. It
// must belong to this object.
std::unique_ptr<Component> SceneObject::Detach(Component& component) {
    const auto place = std::ranges::find(components_, &component, &std::unique_ptr<Component>::get);
    std::unique_ptr<Component> detached = std::move(*place);
    components_.erase(place);
    ++hierarchyVersion;
    return detached;
}

// The object it is called on is visited even when inactive. Without `includeInactive`, an inactive
// child is left out together with everything below it.
void SceneObject::Visit(const std::function<void(SceneObject&)>& visitor, bool includeInactive) const {
    visitor(const_cast<SceneObject&>(*this));
    for (const SceneObject* child : children_)
        if (includeInactive || child->active_)
            child->Visit(visitor, includeInactive);
}

} // namespace engine
