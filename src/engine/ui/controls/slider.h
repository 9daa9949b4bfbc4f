#pragma once

#include "engine/ui/controls/selectable.h"
#include "engine/ui/graphic.h"

namespace engine {

// A value in a range, set by dragging along its rectangle. When not interactable it is a plain bar: it is not dimmed
// and takes no taps.
class Slider : public Selectable {
public:
    float minValue = 0;
    float maxValue = 1;
    bool wholeNumbers = false;
    // The value grows upwards instead of to the right.
    bool vertical = false;
    // Gets the value as its fill amount.
    Ref<Image> fill;
    // Is anchored at the value along its parent.
    Ref<RectTransform> handle;
    Event<float> onValueChanged;

    float GetValue() const { return value_; }
    // Clamped to the range.
    void SetValue(float value, bool notify = true);
    // The value as a fraction of the range.
    float Fraction() const;

    void Describe(FieldList& fields) override;
    void OnEnable() override { Show(); }
    void Affect(Painter&) override {}
    bool Handles(UiEvent event) const override;
    void OnUiEvent(UiEvent event, const UiEventData& data) override;
    Rect HitArea(const Rect& rect) const override { return interactable ? Selectable::HitArea(rect) : Rect{}; }

protected:
    void Show();

    // The share of the track that the handle covers.
    float handleShare_ = 0;

private:
    float value_ = 0;
};

// A slider from 0 to 1 whose handle is as long as the visible share of a scroll view.
class Scrollbar : public Slider {
public:
    float HandleSize() const { return handleShare_; }
    void SetHandleSize(float share);
};

// A bar that shows a fraction at once.
class ProgressBar : public Component {
public:
    Ref<Image> fill;

    float GetValue() const { return fill->fillAmount; }
    // Clamped to 0..1.
    void SetValue(float fraction);
    void Describe(FieldList& fields) override { fields("fill", fill); }
};

} // namespace engine
