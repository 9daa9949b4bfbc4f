#pragma once

#include <cstdint>
#include <map>

namespace DiroDA {

// The base of services that may listen for a notice to release memory. Nothing sends that notice yet. A listener gets
// its id when it first registers and leaves the registry when it is destroyed.
class iMemoryEventInterface {
public:
    static inline bool mIsLowMemoryMode = false;
    static void SetMemoryLowMode(bool memMode) { mIsLowMemoryMode = memMode; }

    iMemoryEventInterface() = default;
    iMemoryEventInterface(const iMemoryEventInterface&) = delete;
    iMemoryEventInterface& operator=(const iMemoryEventInterface&) = delete;
    virtual ~iMemoryEventInterface() { UnregisterListenMemoryEvent(); }

    virtual void ReleaseMemoryImmediately() {}
    void RegisterListenMemoryEvent();
    void UnregisterListenMemoryEvent();

    std::uint32_t mMemoryListenerID = 0;
};

class cMemoryMonitor {
public:
    using Listeners = std::map<std::uint32_t, iMemoryEventInterface*>;

    static void RegisterListenMemoryEvent(iMemoryEventInterface* listener);
    static void UnregisterListenMemoryEvent(iMemoryEventInterface* listener);
    static void UnregisterListen() { MemoryEventListenerDict().clear(); }
    static Listeners& MemoryEventListenerDict();
    // The next id; the first is 2.
    static std::uint32_t MemoryIndexID();
};

} // namespace DiroDA
