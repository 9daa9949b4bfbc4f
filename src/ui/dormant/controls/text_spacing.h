// Letter spacing: moves each character of a line that much further right than the one before it.
#pragma once

#include "engine/ui/label.h"
#include "framework/foundation/vocabulary.h"

namespace DiroDA {

class TextSpacing : public engine::TextEffect {
public:
    float spacing = 0;

    void Describe(FieldList& fields) override { fields("spacing", spacing); }
    void ModifyMesh(std::vector<engine::Quad>& characters) override;
};

} // namespace DiroDA
