// Holds the parts of a tap's effect.
#pragma once

#include "engine/ui/canvas.h"
#include "framework/foundation/vocabulary.h"

namespace DiroDA {

class UIClickFxHandler : public Component {
public:
    Ref<SceneObject> FxObject;
    Ref<engine::Canvas> Canvas;

    void Describe(FieldList& fields) override;
};

} // namespace DiroDA
