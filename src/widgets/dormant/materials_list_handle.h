// A panel of item cells that is filled from the item table. Cells are made ahead and only ever hidden, so that a
// refill is cheap. The template is the piece `materials_list`.
#pragma once

#include "widgets/items/item_cell_pool.h"

namespace DiroDA {

class OCX_MaterialsListBG_Handle
    : public UiControlHandle<OCX_MaterialsListBG_Handle, UiWidgetProxyBasal, UiWidgetProxy> {
public:
    static constexpr const char* UiOcxCtlFetchToken = "OCX_MaterialsListBG";
    static constexpr size_t SpareCells = 10;

    // An id that the table lacks is left out, and an empty list changes nothing.
    void ReqShowItemSet(const std::vector<ItemIdAndAmount>& itemSet);

private:
    UI_NODE(WidgetCtl_MaterialsContent, LayoutGroup);
    UI_NODE(WidgetCtl_ItemSampleMaterials);

    void Init() override { cells_.Init(WidgetCtl_MaterialsContent_Go(), WidgetCtl_ItemSampleMaterials_Go()); }
    void OnDispose() override { cells_.Dispose(); }

    ItemCellPool cells_;
};

} // namespace DiroDA
