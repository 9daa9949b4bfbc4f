/*
 * Keeps the listeners of each event type in one static map and calls them in order of
 * registration. No lock guards the map, so calls must not overlap across threads.
 */
#include "services/dormant/notice/notify_center.h"

namespace DiroDA {
namespace {

std::map<IEventType, std::vector<NotifyCenter::Listener>>& EventListeners() {
    static std::map<IEventType, std::vector<NotifyCenter::Listener>> listeners;
    return listeners;
}

} // namespace

void NotifyCenter::Register(IEventType type, const Listener& listener) {
    if (!listener)
        return;
    UnRegister(type, listener);
    EventListeners()[type].push_back(listener);
}

void NotifyCenter::UnRegister(IEventType type, const Listener& listener) {
    // Without this test, the subscript would create an entry and HasListener would turn true.
    if (HasListener(type))
        std::erase(EventListeners()[type], listener);
}

void NotifyCenter::UnRegisterTypeAll(IEventType type) {
    EventListeners().erase(type);
}

void NotifyCenter::FireEvent(IEventType type, const IEvent* note) {
    if (!HasListener(type))
        return;
    // Listeners may register or leave during the loop because it runs over a copy; one removed
    // midway is still called.
    for (const auto snapshot = EventListeners()[type]; const Listener& listener : snapshot)
        (*listener)(note);
}

bool NotifyCenter::HasListener(IEventType type) {
    return EventListeners().contains(type);
}

} // namespace DiroDA
