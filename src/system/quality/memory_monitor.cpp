/*
 * Keeps the registry of memory listeners, a map from id to a plain pointer. The listener's own
 * methods forward to the monitor, which does not own the listeners, so each must leave before it
 * dies.
 */
#include "system/quality/memory_monitor.h"

namespace DiroDA {

void iMemoryEventInterface::RegisterListenMemoryEvent() {
    cMemoryMonitor::RegisterListenMemoryEvent(this);
}

void iMemoryEventInterface::UnregisterListenMemoryEvent() {
    cMemoryMonitor::UnregisterListenMemoryEvent(this);
}

void cMemoryMonitor::RegisterListenMemoryEvent(iMemoryEventInterface* listener) {
    if (!listener)
        return;
    // The id survives unregistering, so a listener that registers again gets its old key back.
    if (listener->mMemoryListenerID == 0)
        listener->mMemoryListenerID = MemoryIndexID();
    // A repeated registration changes nothing, since emplace keeps an existing entry.
    MemoryEventListenerDict().emplace(listener->mMemoryListenerID, listener);
}

void cMemoryMonitor::UnregisterListenMemoryEvent(iMemoryEventInterface* listener) {
    if (listener && listener->mMemoryListenerID != 0)
        MemoryEventListenerDict().erase(listener->mMemoryListenerID);
}

// Never destroyed, so that a singleton may still unregister while the process exits.
cMemoryMonitor::Listeners& cMemoryMonitor::MemoryEventListenerDict() {
    static auto& listeners = *new Listeners;
    return listeners;
}

std::uint32_t cMemoryMonitor::MemoryIndexID() {
    static std::uint32_t lastId = 1;
    return ++lastId;
}

} // namespace DiroDA
