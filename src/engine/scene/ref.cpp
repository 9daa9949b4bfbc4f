/*
 * Keeps a table of slots that turns a handle into a live object or null. The constructor of a
 * Referable takes a slot and copies its index and generation into the handle; Retire raises the
 * slot's generation, so handles given out earlier stop matching while the slot is reused.
 */
#include "engine/scene/ref.h"

#include <cstdlib>

namespace engine {
namespace {

struct Slot {
    Referable* target;
    uint32_t generation;
    uint32_t nextFree;
};

// Plain memory that is never given back, so that a Ref can still be tested from a static's destructor.
struct SlotTable {
    Slot* slots = nullptr;
    uint32_t count = 0;
    uint32_t capacity = 0;
    // 0 means that the free list is empty, which is why indices are stored plus one.
    uint32_t firstFree = 0; // index + 1
    int32_t lastInstanceId = 0;
};

constinit SlotTable table;

uint32_t TakeSlot() {
    if (table.firstFree != 0)
        return std::exchange(table.firstFree, table.slots[table.firstFree - 1].nextFree) - 1;
    if (table.count == table.capacity) {
        const uint32_t capacity = std::max(1024u, table.capacity * 2);
        void* grown = std::realloc(table.slots, capacity * sizeof(Slot));
        if (!grown)
            throw std::bad_alloc();
        table.slots = static_cast<Slot*>(grown);
        table.capacity = capacity;
    }
    table.slots[table.count] = {nullptr, 1, 0};
    return table.count++;
}

} // namespace

Referable::Referable() : instanceId_(++table.lastInstanceId) {
    const uint32_t index = TakeSlot();
    table.slots[index].target = this;
    handle_ = {index, table.slots[index].generation};
}

Referable::~Referable() {
    Retire();
}

Referable* Referable::Resolve(Handle handle) {
    if (handle.index >= table.count)
        return nullptr;
    const Slot& slot = table.slots[handle.index];
    return slot.generation == handle.generation ? slot.target : nullptr;
}

void Referable::Retire() {
    if (IsDestroyed())
        return;
    // Slot 5 with generation 1 becomes generation 2 here, so Resolve({5, 1}) gives null even after
    // a new object has taken slot 5.
    table.slots[handle_.index] = {nullptr, handle_.generation + 1, table.firstFree};
    table.firstFree = handle_.index + 1;
}

} // namespace engine
