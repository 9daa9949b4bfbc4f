// Shrinks a button while it is pressed and grows it back on release.
#pragma once

#include "engine/scene/routine.h"
#include "engine/ui/event_system.h"
#include "framework/foundation/vocabulary.h"

namespace DiroDA {

class UIBtnScaleEffect : public Component, public engine::UiHandler {
public:
    void Describe(FieldList& fields) override;
    void OnCreate() override { originScale_ = GetTransform().LocalScale(); }
    void OnDisable() override;
    bool Handles(engine::UiEvent event) const override;
    void OnUiEvent(engine::UiEvent event, const engine::UiEventData&) override;

private:
    engine::Routine ChangeScaleRoutine(float beginScale, float endScale, float duration);

    // Absolute, not a share of the scale at rest.
    float downScale_ = 0.85f;
    float downDuration_ = 0.2f;
    float upDuration_ = 0.15f;
    Vec3 originScale_{1};
};

} // namespace DiroDA
