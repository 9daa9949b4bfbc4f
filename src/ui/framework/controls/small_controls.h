// Small components that templates may put on their controls: draw-order lifts, a row of tabs, and letter spacing.
#pragma once

#include "engine/ui/label.h"
#include "framework/foundation/vocabulary.h"

namespace DiroDA {

// On start, sorts the canvas of its object above another one.
class PanelLayer : public Component {
public:
    Ref<engine::Canvas> BaseCanvas;
    int LayerIncrement = 0;

    void Describe(FieldList& fields) override { fields("BaseCanvas", BaseCanvas)("LayerIncrement", LayerIncrement); }
    void OnStart() override;
};

// The same for the particles of its object. Inside a canvas only a canvas has an order, so the object gets one.
class ParticleLayer : public PanelLayer {
public:
    void SetCanvasAndLayer(Ref<engine::Canvas> canvas, int layer);
    void OnStart() override;
};

// Builds one button for each entry from a template, and reports when one is chosen, also the current one again.
class Tab : public Component {
public:
    using OnItemUpdate = std::function<void(int index, const Arg& data, SceneObject& tab)>;
    using OnClicked = std::function<void(int index, Ref<SceneObject> previous, SceneObject& chosen)>;
    static constexpr int None = -1;

    Ref<SceneObject> goTemp;

    void OnBeginTab(const std::optional<std::vector<Arg>>& tabData, int defaultIndex, const OnItemUpdate& onItemUpdate,
                    OnClicked onTabClicked);
    // An index past the end chooses the last tab, and one below 0 none.
    void SetTabIndex(int index);
    int CurrentIndex() const { return current_; }
    // Destroys the tabs.
    void Relese();

    void Describe(FieldList& fields) override { fields("goTemp", goTemp); }

private:
    OnClicked OnTabClicked;
    std::vector<Ref<SceneObject>> mTabs;
    int current_ = None;
};

// Moves each character of a line that much further right than the one before it.
class TextSpacing : public engine::TextEffect {
public:
    float spacing = 0;

    void Describe(FieldList& fields) override { fields("spacing", spacing); }
    void ModifyMesh(std::vector<engine::Quad>& characters) override;
};

} // namespace DiroDA
