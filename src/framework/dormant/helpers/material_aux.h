// The CommonAux helpers that change the materials of renderers. A non-empty `shaderMatchName` limits them to the
// materials with that shader; absent renderers, unknown shaders and properties that a material lacks are passed over.
#pragma once

#include "engine/dormant/material.h"
#include "framework/foundation/vocabulary.h"

namespace DiroDA::CommonAux {

// One renderer or several.
struct Renderers : std::vector<Ref<engine::Renderer>> {
    Renderers(Ref<engine::Renderer> one) : vector{one} {}
    Renderers(vector several) : vector(std::move(several)) {}
};

void SetMaterialShader(const Renderers& renderers, const engine::Shader& shader, std::string_view shaderMatchName = {});
void SetMaterialShader(const Renderers& renderers, const std::string& shaderName,
                       std::string_view shaderMatchName = {});
void SetMaterialPropertyValue(const Renderers& renderers, std::string_view propertyName,
                              const engine::Material::Property& value, std::string_view shaderMatchName = {});
void SetMaterialPropertyValue(const Renderers& renderers, std::string_view propertyName, Vec3 value,
                              std::string_view shaderMatchName = {});

} // namespace DiroDA::CommonAux
