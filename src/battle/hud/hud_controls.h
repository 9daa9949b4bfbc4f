// Small components that a battle screen's template may carry. The default HUD uses none of them.
#pragma once

#include "engine/ui/controls/slider.h"
#include "engine/ui/label.h"
#include "framework/foundation/vocabulary.h"

namespace DiroDA {

// Shows the damage dealt to the hostile side, in millions, on the label of its own object.
class UiKillScoreCtlProxy : public Component {
public:
    Ref<engine::Label> SocreTextCtl;

    void RefreshScoreCtl();

    void OnCreate() override;
    void OnFrame() override { RefreshScoreCtl(); }
};

// The banner for a skill's name, which is only ever hidden.
class UiSkillNameEftProxy : public Component {
public:
    std::vector<engine::SpritePtr> EntryHeadIconSprite;
    Ref<engine::Image> EntryHeadIconCtl;
    Ref<engine::Label> SkillNameCtl;
    Ref<SceneObject> Self;

    void ReqPlaySkillNameEft(int32_t entryToken, const std::string& skillName);
    void Describe(FieldList& fields) override;
};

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
