// A named node of the scene tree, with a transform and any number of other components. The scene owns it: hold it by
// Ref. Destroying it takes effect at the end of the frame and takes its descendants along.
#pragma once

#include "engine/scene/transform.h"

#include <memory>
#include <string>
#include <vector>

namespace engine {

// What stays the same when an object gets another parent.
enum class Keep { WorldPlacement, LocalPlacement };

class SceneObject final : public Referable {
public:
    // An active object, at the parent's origin or as a root of the current scene.
    static Ref<SceneObject> Create(std::string name = "SceneObject", Ref<SceneObject> parent = {});
    // The same with a RectTransform.
    static Ref<SceneObject> CreateRect(std::string name, Ref<SceneObject> parent = {});

    // A deep copy of a template or a live object, with its name, active flag and local placement. References inside
    // the tree point into the copy. Throws for a missing source.
    static Ref<SceneObject> Instantiate(Ref<SceneObject> source, Ref<SceneObject> parent = {});

    void Destroy();

    const std::string& Name() const { return name_; }
    void SetName(std::string name) { name_ = std::move(name); }
    // The names from the root down.
    std::string Path(std::string_view separator = "/") const;

    // Its own flag.
    bool IsActive() const { return active_; }
    bool IsActiveInHierarchy() const { return activeInHierarchy_; }
    // The components' callbacks run inside this call.
    void SetActive(bool active);

    // Per object, not inherited. See Layers.
    int Layer() const { return layer_; }
    void SetLayer(int layer) { layer_ = layer; }
    // Stored only.
    bool IsStatic() const { return static_; }
    void SetStatic(bool isStatic) { static_ = isStatic; }

    // A marked root outlasts scene loads with all that is below it. So does an object taken out of such a tree.
    void MarkSurvivesSceneLoads() { survives_ = true; }
    bool SurvivesSceneLoads() const;
    // A template is in no scene: it is never active and runs no callbacks, and is only there to be instantiated.
    bool IsTemplate() const { return template_; }

    Transform& GetTransform() const { return *transform_; }
    // Null when it has a plain transform.
    RectTransform* GetRectTransform() const { return transform_->AsRect(); }

    Ref<SceneObject> Parent() const { return parent_; }
    // It becomes the last child; an empty parent makes it a root.
    void SetParent(Ref<SceneObject> parent, Keep keep = Keep::WorldPlacement);
    // True for the object itself too.
    bool IsUnder(const SceneObject& ancestor) const;

    // The live list: take ChildRefs() for a walk that adds, moves or activates objects.
    const std::vector<SceneObject*>& Children() const { return children_; }
    std::vector<Ref<SceneObject>> ChildRefs() const;
    int ChildCount() const { return static_cast<int>(children_.size()); }
    // Throws for a bad index.
    Ref<SceneObject> Child(int index) const;
    int SiblingIndex() const;
    // The index is clamped.
    void SetSiblingIndex(int index);
    void SetAsLastSibling();

    // By a path of child names, "Bar/Fill". Both include inactive objects.
    Ref<SceneObject> FindChild(std::string_view path) const;
    // Depth first, not counting the object itself.
    Ref<SceneObject> FindDescendant(std::string_view name) const;

    // Changes when a child is added, removed, moved or switched on or off.
    uint32_t ChildrenVersion() const { return childrenVersion_; }
    // Changes when that happens anywhere, or any component is added or removed.
    static uint32_t HierarchyVersion();

    // On an active object OnCreate and OnEnable run inside this call.
    template <class T>
    Ref<T> AddComponent() {
        return Ref<T>::FromHandle(AddComponent(ComponentTypeOf<T>()).GetHandle());
    }
    Ref<Component> AddComponent(const ComponentType& type);

    // The first component that is a T or derives from it.
    template <class T>
    Ref<T> GetComponent() const {
        for (const auto& component : components_)
            if (T* found = dynamic_cast<T*>(component.get()))
                return found;
        return {};
    }

    template <class T>
    Ref<T> GetOrAddComponent() {
        const Ref<T> found = GetComponent<T>();
        return found ? found : AddComponent<T>();
    }

    template <class T>
    std::vector<Ref<T>> GetComponents() const {
        std::vector<Ref<T>> found;
        CollectComponents(found);
        return found;
    }

    // These three begin with the object itself. Inactive descendants are left out unless asked for.
    template <class T>
    Ref<T> GetComponentInChildren(bool includeInactive = false) const {
        Ref<T> found = GetComponent<T>();
        for (size_t i = 0; !found && i < children_.size(); ++i)
            if (includeInactive || children_[i]->active_)
                found = children_[i]->GetComponentInChildren<T>(includeInactive);
        return found;
    }

    template <class T>
    std::vector<Ref<T>> GetComponentsInChildren(bool includeInactive = false) const {
        std::vector<Ref<T>> found;
        Visit([&found](SceneObject& object) { object.CollectComponents(found); }, includeInactive);
        return found;
    }

    template <class T>
    Ref<T> GetComponentInParent() const {
        const Ref<T> found = GetComponent<T>();
        return found || !parent_ ? found : parent_->GetComponentInParent<T>();
    }

    // The live list, the transform first.
    const std::vector<std::unique_ptr<Component>>& Components() const { return components_; }

    // The object and its descendants, depth first. The visitor must not change the tree.
    void Visit(const std::function<void(SceneObject&)>& visitor, bool includeInactive = true) const;

    ~SceneObject() override;

private:
    friend class Component;
    friend class Transform;
    friend class TemplateReader;
    friend class World;

    // Made silently: no callback runs before UpdateActivity.
    static SceneObject& Make(std::string name, const ComponentType& transformType, SceneObject* parent,
                             bool isTemplate);
    SceneObject() = default;

    Component& Attach(const ComponentType& type);
    std::unique_ptr<Component> Detach(Component& component);
    std::vector<SceneObject*>& Siblings() const;
    void Link(SceneObject* parent);
    void Unlink();
    void NoteSiblingsChanged();
    void UpdateActivity();
    void SpreadActivity(std::vector<Ref<Component>>& affected);
    SceneObject& CloneTree(SceneObject* parent, CloneMap& map,
                           std::vector<std::pair<Component*, Component*>>& copies) const;

    template <class T>
    void CollectComponents(std::vector<Ref<T>>& found) const {
        for (const auto& component : components_)
            if (T* match = dynamic_cast<T*>(component.get()))
                found.push_back(match);
    }

    std::string name_;
    SceneObject* parent_ = nullptr;
    std::vector<SceneObject*> children_;
    std::vector<std::unique_ptr<Component>> components_;
    Transform* transform_ = nullptr;
    uint32_t childrenVersion_ = 0;
    int layer_ = 0;
    bool active_ = true;
    bool activeInHierarchy_ = false;
    bool static_ = false;
    bool survives_ = false;
    bool template_ = false;
};

} // namespace engine
