// A grid of any number of equal cells that keeps only as many cell objects as can be seen. It reuses them while the
// content moves and says through OnCellLoad which data index each one now shows. It keeps one index selected, pages,
// and snaps to whole cells. A cell template takes clicks with a UIButtonEventListener and shows the selection with an
// ExcSelectable.
#pragma once

#include "engine/scene/routine.h"
#include "engine/ui/layout.h"
#include "ui/dormant/scroll/base_scroll_view.h"

namespace Hollowmere::Nivo {

class GridView : public BaseScrollView {
public:
    using CellEvent = engine::Event<GridView&, engine::SceneObject& /*cell*/, int /*data index*/>;
    using CellLongTouchEvent = engine::Event<GridView&, engine::SceneObject&, int /*data index*/, int /*press index*/>;
    static constexpr int None = -1;

    // Every cell on show is loaded again whenever the set of them changes.
    CellEvent OnCellLoad;
    CellEvent OnCellClick;
    CellLongTouchEvent OnCellLongPress;

    // A change to these takes effect at the next ResetComponent.
    Vec2 CellSize{100};
    Vec2 Spacing{0};
    // On screen; the count across the axis is also that of the whole grid.
    int RowCount = 2;
    int ColumnCount = 2;
    int Padding = 0;
    // Whether the view sizes itself to exactly that many cells.
    bool AutoControlSize = true;
    // Taken off the content's length.
    Vec2 OffSize{0};
    engine::Alignment ChildAlignment = engine::Alignment::UpperLeft;
    Node CellTemplate;

    bool Snap = true;
    // Writing it does not redraw.
    int DataCount = 0;

    void SetElasticity(float elasticity);
    int TotalRowCount() const { return Axis() == 0 ? RowCount : BandCount(); }
    int TotalColumnCount() const { return Axis() == 0 ? BandCount() : ColumnCount; }
    Vec2 CalcContentRTSize() const;

    // These rectangles are measured from the content's lower left corner.
    engine::Rect GetCellRect(int cellIdx) const;
    // The data indexes whose cells meet the rectangle, and at most a row and a column more than fit on screen.
    std::vector<int> GetVisibleCells(engine::Rect viewRect) const;
    // Touching counts.
    static bool RectIntersect(engine::Rect a, engine::Rect b);
    // What only the first holds, and then what only the second holds.
    static std::vector<int> DiffOfLists(const std::vector<int>& l, const std::vector<int>& r);

    // A negative count keeps the old one. Nothing is drawn and nothing moves before the first load.
    void Load(int dataCount, bool stay = false);
    // One cell if it is on show, or all of them.
    void Refresh(int cellIdx = None);
    void ClearCellItems();

    const std::vector<int>& GetVisibleIndexList() const { return m_LastVisibleCellsIdx; }
    // None for an index that is not on show, and None for an object that is no cell.
    Node GetCell(int cellIdx) const;
    int GetCellIdx(const engine::SceneObject& cell) const;

    int SelectedCellIdx() const { return m_SelectedCellIdx; }
    Node SelectedCellItem() const { return GetCell(m_SelectedCellIdx); }
    void SelectCell(int cellIdx, bool withEvent = false);
    void OnGridCellClick(engine::SceneObject& cell);
    // For a cell's own source of long presses to call.
    void OnGridCellLongPress(engine::SceneObject& cell, int pressIdx);

    void Begin(float duration) { GoTo(0, duration); }
    void End(float duration) { GoTo(std::numeric_limits<float>::max(), duration); }
    void Prev(int cellNum, float duration) { Next(-cellNum, duration); }
    void Next(int cellNum, float duration) { GoTo(Offset() * Onward() + Pitch() * cellNum, duration); }
    // A page is as long as the cells on screen without the spacing after the last.
    void PageTo(int pageIdx, float duration);
    void PageToWithCellIdx(int cellIdx, float duration);

    void ResetComponent() override;
    void Describe(engine::FieldList& fields) override;
    void OnTemplateRead() override;
    void OnCreate() override;
    void OnEnable() override { ResetComponent(); }
    void OnDisable() override;
    void OnUiEvent(engine::UiEvent event, const engine::UiEventData& data) override;

protected:
    virtual void ExeSnap();
    void DidContentScrolling(Vec2) override;

private:
    // A band is a row of a vertical grid or a column of a horizontal one.
    int CellsInBand() const { return Axis() == 0 ? RowCount : ColumnCount; }
    int BandCount() const { return (DataCount + CellsInBand() - 1) / CellsInBand(); }
    float Pitch() const { return (CellSize + Spacing)[Axis()]; }
    Vec2 SizeOfCells(Vec2 counts) const { return (CellSize + Spacing) * counts - Spacing; }
    void GoTo(float distance, float duration);

    engine::Rect ViewRect() const;
    void DrawCells(bool force);
    void ArrangeCells();
    void SpawnCellItem();
    engine::Routine DelayRecoverScrollElasticity();

    engine::Ref<engine::RectTransform> m_CellLayout;
    float m_Elasticity = 0.2f;
    // That of the creation, which every load comes back to.
    float m_OriginalElasticity = 0.1f;
    engine::RoutineId elasticityRecovery_ = 0;
    // The k-th of them is shown by the k-th child of the cell layout.
    std::vector<int> m_LastVisibleCellsIdx;
    int m_SelectedCellIdx = None;
    bool m_Inited = false;
};

} // namespace Hollowmere::Nivo
