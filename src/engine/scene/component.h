// A piece of behaviour or data on a scene object. Components are made by SceneObject::AddComponent or from templates,
// belong to the scene, and are held by Ref. Every callback is guarded: an exception is logged and ends only that call.
#pragma once

#include "engine/core/records/fields.h"
#include "engine/scene/ref.h"

namespace engine {

class Transform;
struct ComponentType;

class Component : public Referable {
public:
    ~Component() override;

    SceneObject& Owner() const { return *owner_; }
    Transform& GetTransform() const;
    const ComponentType& Type() const { return *type_; }

    bool IsEnabled() const { return enabled_; }
    void SetEnabled(bool enabled);
    // Enabled, and on an object that is active in the hierarchy. Only then do the per-frame callbacks run.
    bool IsActiveAndEnabled() const { return live_; }

    // At the end of the frame. The transform cannot be destroyed apart from its object.
    void Destroy();
    // At once: OnDisable and OnDestroy run now and every Ref tests false. The memory lasts until the end of the frame.
    void DestroyNow();

    // The fields that templates set and clones copy. Everything else starts afresh in a clone.
    virtual void Describe(FieldList&) {}
    // Called once on a template's own component when the whole template has been read. Throwing DataError refuses it.
    virtual void OnTemplateRead() {}

    // The first time that its object is active, enabled or not: inside AddComponent, Instantiate or SetActive.
    virtual void OnCreate() {}
    virtual void OnEnable() {}
    // Once, before the first OnFrame, and before the component's first frame is drawn.
    virtual void OnStart() {}
    // These three run in creation order, first in the frame after the component was added.
    virtual void OnPhysicsStep() {}
    virtual void OnFrame() {}
    virtual void OnLateFrame() {}
    virtual void OnDisable() {}
    // Also for a component that is disabled or whose object was never active, so OnCreate may not have run.
    virtual void OnDestroy() {}

protected:
    Component();

private:
    friend class SceneObject;
    friend class World;

    // Runs the callbacks that are due after a change of the enabled or active flags.
    void Refresh();
    void Finish();

    SceneObject* owner_ = nullptr;
    const ComponentType* type_ = nullptr;
    int32_t addedInFrame_ = 0;
    bool enabled_ = true;
    bool created_ = false;
    bool started_ = false;
    bool live_ = false;
    bool finished_ = false;
};

// What the scene knows about a class of components.
struct ComponentType {
    const std::type_info& info;
    Component* (*create)();
    // The frame loop lists a component only for the callbacks that its class overrides.
    bool starts;
    bool steps;
    bool ticks;
    bool ticksLate;
};

// A callback that no class below Component overrides is still a member of Component, and its address says so.
template <class Callback>
concept InheritedCallback = std::is_same_v<Callback, void (Component::*)()>;

// An override that is private makes the address ill-formed, which fails these just as a public one does.
template <class T>
concept InheritsOnStart = InheritedCallback<decltype(&T::OnStart)>;
template <class T>
concept InheritsOnPhysicsStep = InheritedCallback<decltype(&T::OnPhysicsStep)>;
template <class T>
concept InheritsOnFrame = InheritedCallback<decltype(&T::OnFrame)>;
template <class T>
concept InheritsOnLateFrame = InheritedCallback<decltype(&T::OnLateFrame)>;

template <class T>
const ComponentType& ComponentTypeOf() {
    static constexpr ComponentType type{
        .info = typeid(T),
        .create = []() -> Component* { return new T; },
        .starts = !InheritsOnStart<T>,
        .steps = !InheritsOnPhysicsStep<T>,
        .ticks = !InheritsOnFrame<T>,
        .ticksLate = !InheritsOnLateFrame<T>,
    };
    return type;
}

// The one table of the components that templates may name. Each library fills it by an explicit call.
class ComponentRegistry {
public:
    // Under the short names of the classes.
    template <class... Types>
    static void Add() {
        (Add(ComponentTypeOf<Types>()), ...);
    }
    static void Add(const ComponentType& type);
    static const ComponentType* Find(std::string_view name);
};

// Tells a clone's fields which copy stands for which object or component of the source.
class CloneMap {
public:
    void Add(Handle source, Handle copy);
    // What lies outside the cloned tree maps to itself.
    Handle Map(Handle source) const;

private:
    std::vector<std::pair<Handle, Handle>> byIndex_;
};

// In a template a reference is the name of a node: "." is the component's own, ".." its parent, and any other name is
// looked for below the own node, then below each ancestor in turn. "Bar/Fill" goes on from the first name.
SceneObject& FindReferencedNode(const Value& reference, const ReadContext& context);
Component& FindReferencedComponent(const Value& reference, const ReadContext& context, const std::type_info& type,
                                   bool (*matches)(Component*));

template <class T>
struct FieldTraits<Ref<T>> {
    static void Read(Ref<T>& field, const Value& value, const ReadContext& context) {
        if (value.IsNull()) {
            field = nullptr;
        } else if constexpr (std::is_same_v<T, SceneObject>) {
            field = FindReferencedNode(value, context);
        } else {
            const auto matches = [](Component* component) { return dynamic_cast<T*>(component) != nullptr; };
            field = static_cast<T&>(FindReferencedComponent(value, context, typeid(T), matches));
        }
    }
    static void Copy(Ref<T>& to, const Ref<T>& from, const CloneMap& map) {
        to = Ref<T>::FromHandle(map.Map(from.GetHandle()));
    }
};

} // namespace engine
