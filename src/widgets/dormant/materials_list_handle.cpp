#include "widgets/dormant/materials_list_handle.h"

namespace DiroDA {

void OCX_MaterialsListBG_Handle::ReqShowItemSet(const std::vector<ItemIdAndAmount>& itemSet) {
    if (itemSet.empty())
        return;
    const auto& cells = cells_.Cells();
    if (cells.size() < itemSet.size()) {
        // Having a receiver is what makes a cell sound when it is tapped.
        for (size_t count = cells.size(); count < itemSet.size() + SpareCells; ++count)
            cells_.CreateItemHandle([](ItemIdAndAmount) {});
    }
    for (const auto& cell : cells)
        cell->SetRootActive(false);

    size_t shown = 0;
    for (const auto& [id, amount] : itemSet) {
        const ItemData* item = ItemData::GetData(id);
        if (item && shown < cells.size())
            cells[shown++]->SetItem(item->ItemRarity, amount, TryObtainSprite(item->ItemIcon), {id, amount});
    }
    if (shown > 0)
        SetRootActive(true);
}

} // namespace DiroDA
