// Materials as plain data: a shader's name and named properties. Game code may read and change them, but the painter
// has no shaders and does not look at them.
#pragma once

#include "engine/core/geometry.h"
#include "engine/scene/component.h"

#include <map>
#include <set>
#include <variant>

namespace engine {

class Texture;

struct Shader {
    // The names of the shaders that exist.
    static std::set<std::string, std::less<>>& Known() {
        static std::set<std::string, std::less<>> names;
        return names;
    }

    std::string name;
};

class Material {
public:
    using Property = std::variant<float, Vec4, Color, Mat4, std::shared_ptr<const Texture>>;

    std::optional<Shader> shader;
    std::map<std::string, Property, std::less<>> properties;
};

// The materials of its object.
class Renderer : public Component {
public:
    std::vector<std::shared_ptr<Material>> materials;
};

} // namespace engine
