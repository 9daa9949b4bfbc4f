// A tree of scene objects read from the pack, to be copied with SceneObject::Instantiate. Screens, avatars, effects,
// skill graphs and whole scenes are templates; docs/content.md describes how their nodes are written.
#pragma once

#include "engine/assets/catalog.h"
#include "engine/scene/scene_object.h"

namespace engine {

class ObjectTemplate : public Asset {
public:
    static constexpr std::string_view Kind = "template";
    static std::shared_ptr<ObjectTemplate> Read(const std::string& packFile);

    // Throws DataError for an unknown key, component or field, a broken reference or a missing asset.
    explicit ObjectTemplate(const Value& rootNode);
    ObjectTemplate(const ObjectTemplate&) = delete;
    ObjectTemplate& operator=(const ObjectTemplate&) = delete;
    // Copies that were made are not affected.
    ~ObjectTemplate() override;

    Ref<SceneObject> Root() const { return root_; }
    Ref<SceneObject> Instantiate(Ref<SceneObject> parent = {}) const { return SceneObject::Instantiate(root_, parent); }

private:
    Ref<SceneObject> root_;
};

} // namespace engine
