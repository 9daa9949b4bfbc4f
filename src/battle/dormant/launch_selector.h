// The slots and the slider with which a player would choose whom to launch.
#pragma once

#include "engine/ui/controls/slider.h"
#include "framework/foundation/vocabulary.h"

namespace DiroDA {

class UiSltLaunchEntryCtlProxy : public Component {
public:
    std::optional<std::vector<Ref<SceneObject>>> LaunchEntryGoQueue;
    // Shown while no slot is filled.
    Ref<SceneObject> LaunchEntryEmpty;

    void HideAll();
    void Describe(FieldList& fields) override;
};

class UiEntrySltSliderMonitor : public Component {
public:
    Ref<engine::Slider> SliderCtl;

    void Describe(FieldList& fields) override { fields("SliderCtl", SliderCtl); }
};

// A slider that reports when a drag begins and ends.
class UiExtendedSlider : public engine::Slider {
public:
    engine::Event<> OnBeginDragEvent;
    engine::Event<> OnEndDragEvent;

    bool Handles(engine::UiEvent event) const override;
    void OnUiEvent(engine::UiEvent event, const engine::UiEventData& data) override;
};

} // namespace DiroDA
