#pragma once

#include "engine/render/text/text_block.h"
#include "engine/ui/canvas.h"

namespace engine {

// Brings every active layout up to date. The frame loop does so before each picture; call it to read positions sooner.
void UpdateLayout();

// A component that sets rectangles.
class LayoutController : public Component {
public:
    // Tells whether there was anything to do.
    virtual bool Refresh() = 0;

    void OnEnable() override;
    void OnDisable() override;
};

// In content: one number for all sides, [horizontal, vertical], or [left, bottom, right, top].
struct Padding {
    float left = 0, bottom = 0, right = 0, top = 0;

    Vec2 Total() const { return {left + right, bottom + top}; }
};

template <>
struct FieldTraits<Padding> {
    static void Read(Padding& field, const Value& value, const ReadContext&);
};

// Keeps its node out of the layout group above, as for a background or a badge.
class IgnoreLayout : public Component {};

// Places the active children of its node in sibling order, and again whenever they, their sizes, its own size or its
// settings change.
class LayoutGroup : public LayoutController {
public:
    Padding padding;
    // Where the children go when they do not fill the rectangle.
    Alignment childAlignment = Alignment::UpperLeft;

    // The size that holds the children and the padding, as of the last arrangement.
    Vec2 PreferredSize() const { return preferredSize_; }
    // How many arrangements have been made so far, to show that a still screen makes none.
    static std::int64_t ArrangeCount();

    bool Refresh() final;
    void Describe(FieldList& fields) override;

protected:
    using Children = std::span<RectTransform* const>;

    // Places the children within `room`, the size inside the padding, and gives the size that they take.
    virtual Vec2 Arrange(Children children, Vec2 room) = 0;
    virtual void AppendSettings(std::vector<float>& inputs) const = 0;
    // How far right and down something of this size goes to be aligned in the room.
    Vec2 AlignedOffset(Vec2 size, Vec2 room) const;
    // `offset` is right and down from the top left inside the padding.
    void Place(RectTransform& child, Vec2 offset, Vec2 size) const;

private:
    void GatherInputs(std::vector<float>& inputs) const;

    std::vector<RectTransform*> children_;
    std::optional<std::uint32_t> childrenVersion_;
    std::vector<float> inputs_;
    Vec2 preferredSize_{0};
};

// One row or one column. The children keep their own sizes.
class LinearLayoutGroup : public LayoutGroup {
public:
    float spacing = 0;
    // Makes the children of a row as tall as the row, and those of a column as wide.
    bool stretchAcross = false;

    void Describe(FieldList& fields) override;

protected:
    explicit LinearLayoutGroup(int axis) : axis_(axis) {}

private:
    Vec2 Arrange(Children children, Vec2 room) override;
    void AppendSettings(std::vector<float>& inputs) const override;

    int axis_;
};

class HorizontalLayoutGroup : public LinearLayoutGroup {
public:
    HorizontalLayoutGroup() : LinearLayoutGroup(0) {}
};

class VerticalLayoutGroup : public LinearLayoutGroup {
public:
    VerticalLayoutGroup() : LinearLayoutGroup(1) {}
};

// Equal cells, which the children are sized to.
class GridLayoutGroup : public LayoutGroup {
public:
    ENGINE_MEMBER_ENUM(Constraint, uint8_t, Flexible, FixedColumnCount, FixedRowCount);
    ENGINE_MEMBER_ENUM(Axis, uint8_t, Horizontal, Vertical);
    ENGINE_MEMBER_ENUM(Corner, uint8_t, UpperLeft, UpperRight, LowerLeft, LowerRight);

    Vec2 cellSize{100};
    Vec2 spacing{0};
    // Flexible takes as many columns as fit.
    Constraint constraint = Constraint::Flexible;
    int constraintCount = 2;
    Axis startAxis = Axis::Horizontal;
    Corner startCorner = Corner::UpperLeft;
    // Makes the cells of a flexible grid smaller when that is the only way to show them all.
    bool shrinkToFit = false;

    void Describe(FieldList& fields) override;

private:
    Vec2 FittingCellSize(int count, Vec2 room) const;
    Vec2 Arrange(Children children, Vec2 room) override;
    void AppendSettings(std::vector<float>& inputs) const override;
};

// Sizes its node to what the layout group or the label on it wants.
class ContentSizeFitter : public LayoutController {
public:
    bool fitWidth = false;
    bool fitHeight = false;
    // Never smaller than the parent, so that a short list can be centred in its scroll view.
    bool coverParent = false;

    bool Refresh() override;
    void Describe(FieldList& fields) override;
};

} // namespace engine
