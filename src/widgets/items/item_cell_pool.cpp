/*
 * Pairs pooled objects with handles: a refund keeps the object for reuse but disposes its handle.
 */
#include "widgets/items/item_cell_pool.h"

namespace DiroDA {

ItemCellPool::Cell::Ptr ItemCellPool::CreateItemHandle(Cell::Receiver receiver) {
    const Cell::Ptr cell = Cell::Create(ItemGoPool.Obtain(), {}, std::move(receiver));
    // Null handles stay out of the list, because RefundAll dereferences each entry.
    if (cell)
        ItemSampleHandles.push_back(cell);
    return cell;
}

void ItemCellPool::RefundAll() {
    // Must precede the disposal, as the objects are reached through their handles.
    for (const Cell::Ptr& cell : ItemSampleHandles)
        ItemGoPool.Refund(cell->ROOT_Go());
    DisposeItemHandles();
}

void ItemCellPool::Dispose() {
    DisposeItemHandles();
    ItemGoPool.Erase(false);
}

void ItemCellPool::DisposeItemHandles() {
    for (Cell::Ptr& cell : ItemSampleHandles)
        Cell::Dispose(cell);
    ItemSampleHandles.clear();
}

} // namespace DiroDA
