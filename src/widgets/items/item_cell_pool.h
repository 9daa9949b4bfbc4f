// The item cells of one list: copies of its prototype under its dock, each with a handle of its own.
#pragma once

#include "framework/kit/deposit_go_pool.h"
#include "widgets/items/item_sample_handle.h"

namespace DiroDA {

class ItemCellPool {
public:
    using Cell = OCX_ItemSample_Handle<ItemIdAndAmount>;

    // Hides the prototype.
    void Init(Ref<SceneObject> dock, Ref<SceneObject> prototype) { ItemGoPool.InitPool(dock, prototype); }

    // A further cell, still hidden; null when there is no prototype.
    Cell::Ptr CreateItemHandle(Cell::Receiver receiver = {});
    // In the order in which they were made.
    const std::vector<Cell::Ptr>& Cells() const { return ItemSampleHandles; }

    // Hides the cells and keeps their objects for the next ones.
    void RefundAll();
    // The objects are left to go with their screen.
    void Dispose();

private:
    void DisposeItemHandles();

    DepositGoPool ItemGoPool;
    std::vector<Cell::Ptr> ItemSampleHandles;
};

} // namespace DiroDA
