#include "ui/dormant/scroll/grid_view.h"

#include "ui/dormant/controls/exc_selectable.h"
#include "ui/dormant/input/event_listeners.h"

namespace Hollowmere::Nivo {

using namespace engine;

namespace {

constexpr float SnapDuration = 0.1f;

void ShowSelected(Ref<SceneObject> cell, bool selected) {
    if (const auto selectable = cell ? cell->GetComponent<ExcSelectable>() : nullptr) {
        if (selected)
            selectable->Select();
        else
            selectable->Unselect();
    }
}

} // namespace

void GridView::Describe(FieldList& fields) {
    BaseScrollView::Describe(fields);
    fields("CellSize", CellSize)("Spacing", Spacing)("RowCount", RowCount)("ColumnCount", ColumnCount);
    fields("Padding", Padding)("AutoControlSize", AutoControlSize)("OffSize", OffSize);
    fields("ChildAlignment", ChildAlignment);
    fields("CellTemplate", CellTemplate)("CellLayout", m_CellLayout)("Elasticity", m_Elasticity)("Snap", Snap);
}

void GridView::OnTemplateRead() {
    if (RowCount < 1 || ColumnCount < 1 || Pitch() <= 0)
        throw DataError("a grid needs at least one row and one column of cells with a size");
}

void GridView::OnCreate() {
    SetElasticity(m_Elasticity);
    m_OriginalElasticity = m_Elasticity;
    ClearCellItems();
}

void GridView::OnDisable() {
    BaseScrollView::OnDisable();
    // This ends the routine that would have done it.
    if (IsRoutineRunning(elasticityRecovery_) && ScrollRect())
        ScrollRect()->elasticity = m_OriginalElasticity;
}

void GridView::SetElasticity(float elasticity) {
    m_Elasticity = elasticity;
    if (ScrollRect())
        ScrollRect()->elasticity = elasticity;
}

Vec2 GridView::CalcContentRTSize() const {
    if (DataCount == 0)
        return {};
    Vec2 size = SizeOfCells({TotalColumnCount(), TotalRowCount()});
    size[Axis()] = std::max(size[Axis()] - OffSize[Axis()], 0.0f);
    return size + 2.0f * Padding;
}

void GridView::ResetComponent() {
    if (!m_CellLayout)
        m_CellLayout = SceneObject::CreateRect("CellLayout", ContentRT()->Owner())->GetRectTransform();
    const Vec2 size = SizeOfCells({ColumnCount, RowCount}) + 2.0f * Padding;
    if (AutoControlSize)
        RT().SetSize(size);

    const auto grid = m_CellLayout->Owner().GetOrAddComponent<GridLayoutGroup>();
    const auto margin = static_cast<float>(Padding);
    grid->cellSize = CellSize;
    grid->spacing = Spacing;
    grid->padding = {margin, margin, margin, margin};
    grid->childAlignment = ChildAlignment;
    grid->constraint =
        Axis() == 0 ? GridLayoutGroup::Constraint::FixedRowCount : GridLayoutGroup::Constraint::FixedColumnCount;
    grid->constraintCount = CellsInBand();
    grid->startAxis = Axis() == 0 ? GridLayoutGroup::Axis::Vertical : GridLayoutGroup::Axis::Horizontal;

    const bool aligned = ChildAlignment != Alignment::UpperLeft;
    if (aligned)
        ScrollRect()->movementType = engine::ScrollRect::Movement::Clamped;
    m_CellLayout->SetAnchors({0, 1}, {0, 1});
    m_CellLayout->SetPivot({0, 1});
    m_CellLayout->SetSizeDelta(aligned ? size : Vec2());
    m_CellLayout->SetAnchoredPosition({});
    ContentRT()->SetSize(CalcContentRTSize());
    PrepareContent();
    DrawCells(false);
}

void GridView::Load(int dataCount, bool stay) {
    if (dataCount >= 0)
        DataCount = dataCount;
    ContentRT()->SetSize(CalcContentRTSize());
    if (m_SelectedCellIdx >= DataCount)
        m_SelectedCellIdx = None;
    m_Inited = true;
    ScrollTo(stay ? Offset() : 0, 0);
    DrawCells(true);
    if (Owner().IsActiveInHierarchy())
        elasticityRecovery_ = StartRoutine(*this, DelayRecoverScrollElasticity());
}

// The content must not spring while its new size settles.
Routine GridView::DelayRecoverScrollElasticity() {
    ScrollRect()->elasticity = 0;
    co_yield NextFrame();
    co_yield NextFrame();
    ScrollRect()->elasticity = m_OriginalElasticity;
}

void GridView::Refresh(int cellIdx) {
    if (cellIdx < 0)
        DrawCells(true);
    else if (const Node cell = GetCell(cellIdx))
        OnCellLoad.Invoke(*this, *cell, cellIdx);
}

void GridView::ClearCellItems() {
    m_LastVisibleCellsIdx.clear();
    for (const Node cell : m_CellLayout ? m_CellLayout->Owner().ChildRefs() : std::vector<Node>()) {
        cell->SetParent({});
        cell->Destroy();
    }
}

Rect GridView::GetCellRect(int cellIdx) const {
    const int band = cellIdx / CellsInBand();
    const int place = cellIdx % CellsInBand();
    const Vec2 steps = Axis() == 0 ? Vec2(band, place) : Vec2(place, BandCount() - 1 - band);
    const Vec2 corner = (CellSize + Spacing) * steps + static_cast<float>(Padding);
    return {corner, corner + CellSize};
}

bool GridView::RectIntersect(Rect a, Rect b) {
    return a.min.x <= b.max.x && b.min.x <= a.max.x && a.min.y <= b.max.y && b.min.y <= a.max.y;
}

std::vector<int> GridView::GetVisibleCells(Rect viewRect) const {
    const int most = (RowCount + 1) * (ColumnCount + 1);
    std::vector<int> visible;
    for (int i = 0; i < DataCount && std::ssize(visible) < most; ++i)
        if (RectIntersect(viewRect, GetCellRect(i)))
            visible.push_back(i);
    return visible;
}

std::vector<int> GridView::DiffOfLists(const std::vector<int>& l, const std::vector<int>& r) {
    std::vector<int> difference;
    std::ranges::copy_if(l, std::back_inserter(difference), [&r](int idx) { return std::ranges::count(r, idx) == 0; });
    std::ranges::copy_if(r, std::back_inserter(difference), [&l](int idx) { return std::ranges::count(l, idx) == 0; });
    return difference;
}

// It spans the content across the axis, since the layout group can only show whole bands.
Rect GridView::ViewRect() const {
    const Vec2 content = CalcContentRTSize();
    const Vec2 view = RT().Size();
    if (Axis() == 0)
        return {{-Offset(), 0}, {view.x - Offset(), content.y}};
    const float top = content.y + OffSize.y - std::max(Offset(), 0.0f);
    return {{0, top - view.y}, {content.x, top}};
}

void GridView::DrawCells(bool force) {
    if (!m_Inited || !CellTemplate || !m_CellLayout)
        return;
    const std::vector<int> visible = GetVisibleCells(ViewRect());
    if (!force && DiffOfLists(visible, m_LastVisibleCellsIdx).empty())
        return;
    m_LastVisibleCellsIdx = visible;
    ArrangeCells();
    for (const int idx : visible) {
        Refresh(idx);
        ShowSelected(GetCell(idx), idx == m_SelectedCellIdx);
    }
}

void GridView::ArrangeCells() {
    if (!m_LastVisibleCellsIdx.empty()) {
        Vec2 position = m_CellLayout->AnchoredPosition();
        const int firstBand = m_LastVisibleCellsIdx.front() / CellsInBand();
        position[Axis()] = -Onward() * Pitch() * static_cast<float>(firstBand);
        m_CellLayout->SetAnchoredPosition(position);
    }
    const SceneObject& layout = m_CellLayout->Owner();
    while (layout.ChildCount() < std::ssize(m_LastVisibleCellsIdx))
        SpawnCellItem();
    for (int k = 0; k < layout.ChildCount(); ++k)
        layout.Child(k)->SetActive(k < std::ssize(m_LastVisibleCellsIdx));
}

void GridView::SpawnCellItem() {
    const Node cell = SceneObject::Instantiate(CellTemplate, m_CellLayout->Owner());
    if (const auto listener = cell->GetComponent<DiroDA::UIButtonEventListener>())
        listener->OnClick = [self = Ref(*this)](SceneObject& clicked) { self->OnGridCellClick(clicked); };
}

GridView::Node GridView::GetCell(int cellIdx) const {
    const auto found = std::ranges::find(m_LastVisibleCellsIdx, cellIdx);
    if (found == m_LastVisibleCellsIdx.end())
        return {};
    return m_CellLayout->Owner().Child(static_cast<int>(found - m_LastVisibleCellsIdx.begin()));
}

int GridView::GetCellIdx(const SceneObject& cell) const {
    const auto found = std::ranges::find(m_LastVisibleCellsIdx, &cell, [this](int idx) { return GetCell(idx).Get(); });
    return found != m_LastVisibleCellsIdx.end() ? *found : None;
}

void GridView::SelectCell(int cellIdx, bool withEvent) {
    ShowSelected(SelectedCellItem(), false);
    m_SelectedCellIdx = cellIdx;
    ShowSelected(SelectedCellItem(), true);
    if (withEvent && SelectedCellItem())
        OnGridCellClick(*SelectedCellItem());
}

void GridView::OnGridCellClick(SceneObject& cell) {
    if (const int idx = GetCellIdx(cell); idx != None) {
        SelectCell(idx);
        OnCellClick.Invoke(*this, cell, idx);
    }
}

void GridView::OnGridCellLongPress(SceneObject& cell, int pressIdx) {
    if (const int idx = GetCellIdx(cell); idx != None)
        OnCellLongPress.Invoke(*this, cell, idx, pressIdx);
}

void GridView::GoTo(float distance, float duration) {
    if (m_Inited)
        ScrollTo(distance * Onward(), duration);
}

void GridView::PageTo(int pageIdx, float duration) {
    GoTo(SizeOfCells({ColumnCount, RowCount})[Axis()] * static_cast<float>(std::max(pageIdx, 0)), duration);
}

void GridView::PageToWithCellIdx(int cellIdx, float duration) {
    PageTo(cellIdx / std::max(RowCount * ColumnCount, 1), duration);
}

void GridView::OnUiEvent(UiEvent event, const UiEventData& data) {
    BaseScrollView::OnUiEvent(event, data);
    if (event == UiEvent::EndDrag)
        ExeSnap();
}

void GridView::DidContentScrolling(Vec2) {
    DrawCells(false);
    ExeSnap();
}

// A last band that is not full does not snap.
void GridView::ExeSnap() {
    const Vec2 speed = glm::abs(ScrollRect()->velocity);
    if (m_ManualScrolling || !Snap || m_IsDragging || speed.x + speed.y >= CellSize[Axis()])
        return;
    const float offset = Offset();
    const Vec2 range = ScrollRange();
    const bool outside = offset < range.x || offset > range.y;
    const int fullBands = DataCount / CellsInBand();
    if (!outside && (fullBands < 1 || std::abs(offset) > Pitch() * static_cast<float>(fullBands)))
        return;
    const float nearestEdge = std::floor(offset / Pitch() + 0.5f) * Pitch();
    const float target = std::clamp(outside ? offset : nearestEdge, range.x, range.y);
    if (target != offset)
        ScrollTo(target, SnapDuration);
}

} // namespace Hollowmere::Nivo
