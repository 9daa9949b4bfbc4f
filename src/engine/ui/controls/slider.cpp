/*
 * Keeps a value within a range and converts between it and a place along the track. `SetValue` is
 * the way in for both code and dragging; it stores the value, and `Show` then passes its fraction
 * to the fill image and the handle's anchors.
 */
#include "engine/ui/controls/slider.h"

namespace engine {
namespace {

// A fraction of an empty whole is not a number, and counts as the low end.
float Clamped(float value, float low, float high) {
    return value > low ? std::min(value, high) : low;
}

} // namespace

void Slider::SetValue(float value, bool notify) {
    // Clamping comes after rounding, so that rounding cannot push the value past an end.
    value = Clamped(wholeNumbers ? std::round(value) : value, minValue, maxValue);
    const bool changed = std::exchange(value_, value) != value;
    // Runs even for an unchanged value, because the range may have changed and moved the fraction.
    Show();
    if (changed && notify)
        onValueChanged.Invoke(value);
}

float Slider::Fraction() const {
    return maxValue > minValue ? Clamped((value_ - minValue) / (maxValue - minValue), 0, 1) : 0;
}

void Slider::Show() {
    if (fill)
        fill->fillAmount = Fraction();
    if (!handle)
        return;
    Vec2 low = handle->AnchorMin();
    Vec2 high = handle->AnchorMax();
    // The handle travels only the track it does not cover: with a share of 0.2, the fraction 0.5
    // gives anchors 0.4 and 0.6.
    low[vertical] = Fraction() * (1 - handleShare_);
    high[vertical] = low[vertical] + handleShare_;
    handle->SetAnchors(low, high);
}

void Slider::Describe(FieldList& fields) {
    Selectable::Describe(fields);
    fields("value", value_)("minValue", minValue)("maxValue", maxValue)("wholeNumbers", wholeNumbers);
    fields("vertical", vertical)("fill", fill)("handle", handle);
}

bool Slider::Handles(UiEvent event) const {
    return interactable && (event == UiEvent::Drag || Selectable::Handles(event));
}

void Slider::OnUiEvent(UiEvent event, const UiEventData& data) {
    Selectable::OnUiEvent(event, data);
    // A handle that fills the track has nowhere to go, and the division below would be by zero.
    if ((event != UiEvent::PointerDown && event != UiEvent::Drag) || !IsInteractable() || handleShare_ >= 1)
        return;
    const Rect track = RectOf(*this).GetRect();
    if (const auto local = ScreenToLocalPoint(RectOf(*this), data.position)) {
        const float along = (*local - track.min)[vertical] / track.Size()[vertical];
        // The reverse of `Show`, with the handle's middle under the pointer: with a share of 0.2,
        // 0.1 along the track gives the minimum and 0.9 the maximum.
        SetValue(std::lerp(minValue, maxValue, (along - handleShare_ / 2) / (1 - handleShare_)));
    }
}

void Scrollbar::SetHandleSize(float share) {
    handleShare_ = Clamped(share, 0, 1);
    Show();
}

void ProgressBar::SetValue(float fraction) {
    fill->fillAmount = Clamped(fraction, 0, 1);
}

} // namespace engine
