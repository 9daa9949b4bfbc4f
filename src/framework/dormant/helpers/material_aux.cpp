/*
 * Walks the materials of the given renderers and changes, in place, the shader or one property of
 * those that pass a filter. The filtering sits in ForEachMaterial, and the setters supply the
 * change as a small action.
 */
#include "framework/dormant/helpers/material_aux.h"

namespace DiroDA::CommonAux {
namespace {

using engine::Material;

void ForEachMaterial(const Renderers& renderers, std::string_view shaderName,
                     const std::function<void(Material&)>& action) {
    for (const Ref<engine::Renderer> renderer : renderers) {
        if (!renderer)
            continue;
        // An empty name lets through even a material without a shader; otherwise the names must be
        // equal.
        for (const auto& material : renderer->materials)
            if (material && (shaderName.empty() || (material->shader && material->shader->name == shaderName)))
                action(*material);
    }
}

} // namespace

void SetMaterialShader(const Renderers& renderers, const engine::Shader& shader, std::string_view shaderMatchName) {
    // The filter reads the current shader, so a material switched to another name no longer
    // matches on a second, identical call.
    ForEachMaterial(renderers, shaderMatchName, [&](Material& material) { material.shader = shader; });
}

void SetMaterialShader(const Renderers& renderers, const std::string& shaderName, std::string_view shaderMatchName) {
    if (engine::Shader::Known().contains(shaderName))
        SetMaterialShader(renderers, engine::Shader{shaderName}, shaderMatchName);
}

void SetMaterialPropertyValue(const Renderers& renderers, std::string_view propertyName,
                              const Material::Property& value, std::string_view shaderMatchName) {
    ForEachMaterial(renderers, shaderMatchName, [&](Material& material) {
        // Unlike operator[], find adds no entry for a missing name.
        if (const auto property = material.properties.find(propertyName); property != material.properties.end())
            property->second = value;
    });
}

// Stored with a fourth component of 0: (1, 2, 3) becomes (1, 2, 3, 0).
void SetMaterialPropertyValue(const Renderers& renderers, std::string_view propertyName, Vec3 value,
                              std::string_view shaderMatchName) {
    SetMaterialPropertyValue(renderers, propertyName, Material::Property(engine::Vec4(value, 0)), shaderMatchName);
}

} // namespace DiroDA::CommonAux
