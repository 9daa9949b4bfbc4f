// Turns the vertical scroll rect of its object into a pager that glides to the nearest page after a drag. Page 0 is at
// the bottom; at first it glides to the top, and reports that as page 0 too.
#pragma once

#include "engine/ui/controls/scroll_rect.h"
#include "framework/foundation/vocabulary.h"

namespace DiroDA {

class ScrollViewControl : public Component, public engine::UiHandler {
public:
    int pageCount = 0;
    float smooting = 5;
    // How much further than it went a drag counts, as a share of the whole range.
    float sensitivity = 0.15f;
    std::function<void(int pageIndex)> onMoveEnd;

    void MovedEnd();

    void Describe(FieldList& fields) override;
    void OnFrame() override;
    void OnDisable() override;
    bool Handles(engine::UiEvent event) const override;
    void OnUiEvent(engine::UiEvent event, const engine::UiEventData&) override;

private:
    engine::ScrollRect& Scroll() const { return *Owner().GetComponent<engine::ScrollRect>(); }

    bool gliding_ = true;
    bool dragging_ = false;
    float beginDragPos = 0;
    float m_targetPos = 1;
    int index = 0;
};

} // namespace DiroDA
