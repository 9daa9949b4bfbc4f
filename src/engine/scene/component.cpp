/*
 * Runs the life of a component and finds components by class name or by node path. Changes of the
 * flags go through Refresh, which compares them with the state last reported and runs the
 * callbacks that are due; after Finish it does nothing more. The rest serves templates and clones:
 * a table of types, a map from source handles to copies, and the search for the nodes that
 * references name.
 */
#include "engine/scene/component.h"

#include "engine/core/records/type_name.h"
#include "engine/core/text.h"
#include "engine/scene/world.h"

#include <map>

namespace engine {
namespace {

std::map<std::string, const ComponentType*, std::less<>>& RegisteredTypes() {
    static std::map<std::string, const ComponentType*, std::less<>> types;
    return types;
}

// At each level the descendants are tried before the scope itself, then the search moves up to the
// parent.
SceneObject* FindNearest(SceneObject& from, std::string_view name) {
    for (SceneObject* scope = &from; scope; scope = scope->Parent().Get()) {
        if (const auto found = scope->FindDescendant(name))
            return found.Get();
        if (scope->Name() == name)
            return scope;
    }
    return nullptr;
}

} // namespace

Component::Component() = default;
Component::~Component() = default;

Transform& Component::GetTransform() const {
    return owner_->GetTransform();
}

void Component::SetEnabled(bool enabled) {
    enabled_ = enabled;
    Refresh();
}

// Each callback may change the flags again, so they are read anew after it.
void Component::Refresh() {
    if (finished_)
        return;
    if (!created_ && owner_->IsActiveInHierarchy()) {
        // Set before the callback, so that a change of flags inside OnCreate does not run it
        // again.
        created_ = true;
        Guard([this] { OnCreate(); });
    }
    const bool live = enabled_ && !finished_ && owner_->IsActiveInHierarchy();
    if (live == live_)
        return;
    // Also set first: if OnEnable disables the component, the nested call sees the change and runs
    // OnDisable.
    live_ = live;
    if (live && !started_)
        World::Get().QueueStart(*this);
    // `live` is captured by value, so this call reports its own change whatever nested calls do to
    // `live_`.
    Guard([this, live] {
        if (live)
            OnEnable();
        else
            OnDisable();
    });
}

void Component::Finish() {
    // A callback below may destroy the component again; the second call ends here.
    if (std::exchange(finished_, true))
        return;
    if (std::exchange(live_, false))
        Guard([this] { OnDisable(); });
    if (!owner_->IsTemplate())
        Guard([this] { OnDestroy(); });
}

void Component::Destroy() {
    World::Get().Doom(*this);
}

void Component::DestroyNow() {
    if (this == &GetTransform())
        throw std::logic_error("a transform goes only with its object");
    if (finished_)
        return;
    // The callbacks come first, while the component is still attached to its owner and not yet
    // retired.
    Finish();
    Retire();
    World::Get().Bury(owner_->Detach(*this));
}

void ComponentRegistry::Add(const ComponentType& type) {
    const auto [entry, added] = RegisteredTypes().emplace(TypeName(type.info), &type);
    // Adding the same class twice is harmless; a different class under a taken name is an error.
    if (!added && entry->second->info != type.info)
        throw std::logic_error("two components are named " + entry->first);
}

const ComponentType* ComponentRegistry::Find(std::string_view name) {
    const auto found = RegisteredTypes().find(name);
    return found != RegisteredTypes().end() ? found->second : nullptr;
}

void CloneMap::Add(Handle source, Handle copy) {
    if (source.index >= byIndex_.size())
        byIndex_.resize(source.index + 1);
    byIndex_[source.index] = {source, copy};
}

Handle CloneMap::Map(Handle source) const {
    // The whole handle is compared, since the slot may be an unfilled gap or hold another handle
    // with the same index.
    const bool cloned = source.index < byIndex_.size() && byIndex_[source.index].first == source;
    return cloned ? byIndex_[source.index].second : source;
}

SceneObject& FindReferencedNode(const Value& reference, const ReadContext& context) {
    SceneObject* node = context.node;
    bool first = true;
    for (const std::string& step : Split(reference.Text(), '/')) {
        if (node && step == "..")
            node = node->Parent().Get();
        else if (node && step != ".")
            node = first ? FindNearest(*node, step) : node->FindDescendant(step).Get();
        first = false;
    }
    // A failed step leaves null, which the later steps pass on to here.
    if (!node)
        reference.Fail("no such node");
    return *node;
}

Component& FindReferencedComponent(const Value& reference, const ReadContext& context, const std::type_info& type,
                                   bool (*matches)(Component*)) {
    for (const auto& component : FindReferencedNode(reference, context).Components())
        if (matches(component.get()))
            return *component;
    reference.Fail("the node has no " + TypeName(type));
}

} // namespace engine
