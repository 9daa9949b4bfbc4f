/*
 * Places the children of layout groups and fits nodes to their content. Enabled controllers sit in
 * one live list, which UpdateLayout refreshes in passes until none reports a change, since a
 * fitter may resize a node whose group must then arrange again, and the other way round. A group
 * does nothing while its inputs equal those of its last arrangement. Otherwise Arrange works in
 * offsets right and down from the top left, and Place turns them into anchored positions.
 */
#include "engine/ui/layout.h"

#include "engine/render/live_list.h"
#include "engine/ui/label.h"

#include <algorithm>

namespace engine {
namespace {

// Each pass settles at least one level of nesting; the limit ends a tug of war between two controllers.
constexpr int MostPasses = 8;
constexpr float SizeTolerance = 0.001f;

std::int64_t& Arrangements() {
    static std::int64_t count = 0;
    return count;
}

} // namespace

void UpdateLayout() {
    bool changed = true;
    for (int pass = 0; changed && pass < MostPasses; ++pass) {
        changed = false;
        for (LayoutController* controller : LiveList<LayoutController>())
            Guard([&] { changed |= controller->Refresh(); });
    }
}

void LayoutController::OnEnable() {
    LiveList<LayoutController>().push_back(this);
}
void LayoutController::OnDisable() {
    std::erase(LiveList<LayoutController>(), this);
}

// A pair such as [10, 4] gives 10 to the left and right and 4 to the bottom and top.
void FieldTraits<Padding>::Read(Padding& field, const Value& value, const ReadContext&) {
    if (value.IsList() && value.Items().size() == 4) {
        const Vec4 sides = FromValue<Vec4>(value);
        field = {sides.x, sides.y, sides.z, sides.w};
    } else {
        const Vec2 sides = FromValue<Vec2>(value);
        field = {sides.x, sides.y, sides.x, sides.y};
    }
}

std::int64_t LayoutGroup::ArrangeCount() {
    return Arrangements();
}

// Flattens what an arrangement depends on into numbers, so that one comparison finds any change. A
// new setting that affects Arrange must be added to AppendSettings, or changing it will not move
// the children.
void LayoutGroup::GatherInputs(std::vector<float>& inputs) const {
    const Vec2 size = RectOf(*this).Size();
    inputs = {size.x, size.y, padding.left, padding.bottom, padding.right, padding.top, float(childAlignment)};
    AppendSettings(inputs);
    for (const RectTransform* child : children_)
        inputs.insert(inputs.end(), {child->SizeDelta().x, child->SizeDelta().y});
}

bool LayoutGroup::Refresh() {
    // The version starts out empty, so the first refresh always collects the children. Clearing
    // the inputs forces an arrangement even if the new children have the same sizes as the old,
    // because the gathered list is never empty.
    if (std::exchange(childrenVersion_, Owner().ChildrenVersion()) != Owner().ChildrenVersion()) {
        inputs_.clear();
        children_.clear();
        for (const SceneObject* child : Owner().Children())
            if (child->IsActive() && child->GetRectTransform() && !child->GetComponent<IgnoreLayout>())
                children_.push_back(child->GetRectTransform());
    }
    // Shared by all groups to spare an allocation at each check; its contents matter only until
    // the comparison below.
    static std::vector<float> inputs;
    GatherInputs(inputs);
    if (inputs == inputs_)
        return false;
    ++Arrangements();
    preferredSize_ = Arrange(children_, RectOf(*this).Size() - padding.Total()) + padding.Total();
    // Gathered again because Place has just set the children's sizes. With the earlier numbers the
    // group would take its own work for a change in the next pass.
    GatherInputs(inputs_);
    return true;
}

void LayoutGroup::Describe(FieldList& fields) {
    fields("padding", padding)("childAlignment", childAlignment);
}

// The alignment point counts up from the bottom while offsets count down, hence the flipped y. A
// width of 60 in a room of 100, aligned at 0.5, starts at 20; something larger than the room gets
// a negative offset unless its point is at the start.
Vec2 LayoutGroup::AlignedOffset(Vec2 size, Vec2 room) const {
    const Vec2 point = AlignmentPoint(childAlignment);
    return (room - size) * Vec2(point.x, 1 - point.y);
}

void LayoutGroup::Place(RectTransform& child, Vec2 offset, Vec2 size) const {
    // With both anchors in the parent's top left corner, the size delta is the size itself.
    child.SetAnchors({0, 1}, {0, 1});
    child.SetSizeDelta(size);
    // Finds the bottom left corner, with y upwards, then moves on to the pivot. With top padding
    // 10, offset 20, height 50 and a pivot at half height, y is -10 - 20 - 50 + 25 = -55.
    child.SetAnchoredPosition(Vec2(padding.left + offset.x, -padding.top - offset.y - size.y) + size * child.Pivot());
}

void LinearLayoutGroup::Describe(FieldList& fields) {
    LayoutGroup::Describe(fields);
    fields("spacing", spacing)("stretchAcross", stretchAcross);
}

void LinearLayoutGroup::AppendSettings(std::vector<float>& inputs) const {
    inputs.insert(inputs.end(), {spacing, float(stretchAcross)});
}

// Adds up sizes and gaps along the axis and takes the largest size across it. Three children 100
// wide with a spacing of 10 take 320; centred in a room of 400, the first starts at 40.
Vec2 LinearLayoutGroup::Arrange(Children children, Vec2 room) {
    const int across = 1 - axis_;
    Vec2 total(0);
    for (const RectTransform* child : children) {
        total[axis_] += child->Size()[axis_] + (child == children.front() ? 0 : spacing);
        total[across] = std::max(total[across], child->Size()[across]);
    }
    float along = AlignedOffset(total, room)[axis_];
    for (RectTransform* child : children) {
        Vec2 size = child->Size();
        if (stretchAcross)
            size[across] = room[across];
        // Across the axis each child is aligned by itself; along it the running position replaces
        // the offset.
        Vec2 offset = AlignedOffset(size, room);
        offset[axis_] = along;
        Place(*child, offset, size);
        along += size[axis_] + spacing;
    }
    return total;
}

void GridLayoutGroup::Describe(FieldList& fields) {
    LayoutGroup::Describe(fields);
    fields("cellSize", cellSize)("spacing", spacing)("constraint", constraint)("constraintCount", constraintCount);
    fields("startAxis", startAxis)("startCorner", startCorner)("shrinkToFit", shrinkToFit);
}

void GridLayoutGroup::AppendSettings(std::vector<float>& inputs) const {
    inputs.insert(inputs.end(), {cellSize.x, cellSize.y, spacing.x, spacing.y, float(constraint),
                                 float(constraintCount), float(startAxis), float(startCorner), float(shrinkToFit)});
}

// Tries every column count and keeps the largest scale at which all cells fit, never above 1. Four
// cells of 100 by 100 without spacing in a room of 200 by 100 get 0.25 in one column and 0.5 in
// two, three or four, so they become 50 by 50.
Vec2 GridLayoutGroup::FittingCellSize(int count, Vec2 room) const {
    float scale = 0;
    for (int columns = 1; columns <= count; ++columns) {
        const Vec2 cells(columns, (count + columns - 1) / columns);
        const Vec2 share = ((room + spacing) / cells - spacing) / cellSize;
        scale = std::max(scale, std::min({share.x, share.y, 1.0f}));
    }
    return cellSize * scale;
}

Vec2 GridLayoutGroup::Arrange(Children children, Vec2 room) {
    const int count = static_cast<int>(children.size());
    // The clamp below needs an upper bound of at least 1.
    if (count == 0)
        return {0, 0};
    const Vec2 size = shrinkToFit ? FittingCellSize(count, room) : cellSize;
    const Vec2 step = size + spacing;
    // The last column needs no gap after it, so one spacing is added to the room: 320 wide with
    // cells of 100 and gaps of 10 gives 330 / 110 = 3. The tolerance keeps rounding from losing a
    // column that just fits, and the lower limit of 1 prevents division by zero.
    const int fitting = static_cast<int>((room.x + spacing.x + SizeTolerance) / std::max(step.x, 1.0f));
    const int fixed = std::clamp(constraint == Constraint::Flexible ? fitting : constraintCount, 1, count);
    const int other = (count + fixed - 1) / fixed;
    const int columns = constraint == Constraint::FixedRowCount ? other : fixed;
    const int rows = constraint == Constraint::FixedRowCount ? fixed : other;

    const Vec2 total = Vec2(columns, rows) * step - spacing;
    const Vec2 start = AlignedOffset(total, room);
    for (int i = 0; i < count; ++i) {
        // Fills row by row or column by column. Of five children in three columns and two rows,
        // the last goes to column 1, row 1 when horizontal, and to column 2, row 0 when vertical.
        Vec2 cell = startAxis == Axis::Horizontal ? Vec2(i % columns, i / columns) : Vec2(i / rows, i % rows);
        if (startCorner == Corner::UpperRight || startCorner == Corner::LowerRight)
            cell.x = columns - 1 - cell.x;
        if (startCorner == Corner::LowerLeft || startCorner == Corner::LowerRight)
            cell.y = rows - 1 - cell.y;
        Place(*children[i], start + cell * step, size);
    }
    return total;
}

// A label's wish replaces that of a group, and among several enabled groups the last one counts. A
// group reports its last arrangement, so a fitter that runs before it catches up in the next pass.
bool ContentSizeFitter::Refresh() {
    RectTransform& rect = RectOf(*this);
    Vec2 wanted = rect.Size();
    for (const Ref<LayoutGroup>& group : Owner().GetComponents<LayoutGroup>())
        if (group->IsEnabled())
            wanted = group->PreferredSize();
    if (const auto label = Owner().GetComponent<Label>())
        wanted = label->PreferredSize();
    if (Transform* parent = rect.Parent(); coverParent && parent && parent->AsRect())
        wanted = glm::max(wanted, parent->AsRect()->Size());
    // A side that is not fitted keeps its size, so it cannot count as a change.
    const Vec2 size(fitWidth ? wanted.x : rect.Size().x, fitHeight ? wanted.y : rect.Size().y);
    // Without the tolerance, rounding could report a change in every pass.
    if (glm::distance(size, rect.Size()) < SizeTolerance)
        return false;
    rect.SetSize(size);
    return true;
}

void ContentSizeFitter::Describe(FieldList& fields) {
    fields("fitWidth", fitWidth)("fitHeight", fitHeight)("coverParent", coverParent);
}

} // namespace engine
