// Keyed signal emitters keep one observer list for each signal. Emitting a signal calls only the callbacks registered
// for it, and a token alone is enough to remove a registration.
#pragma once

#include "framework/core/ent_monitor.h"

namespace DiroDA {

// With PassesSignal the callbacks get the signal ahead of the values.
template <class EntSignalT, bool PassesSignal, class... Args>
class SignalEmitter {
public:
    using List =
        std::conditional_t<PassesSignal, EntMonitorBaseWidget<EntSignalT, Args...>, EntMonitorBaseWidget<Args...>>;
    static constexpr int InvalidTokenVal = 0;

    int Count() const { return static_cast<int>(signalOfToken_.size()); }
    bool HasEntSignalMonitor(const EntSignalT& signal) const { return router_.contains(signal); }

    int AddEventMonitor(const EntSignalT& signal, typename List::Callback monitor) {
        if (!monitor)
            return InvalidTokenVal;
        std::shared_ptr<List>& list = router_[signal];
        if (!list)
            list = std::make_shared<List>();
        const int token = list->AddEventMonitor(std::move(monitor));
        signalOfToken_.emplace(token, signal);
        return token;
    }

    void RemoveEventMonitor(int token) {
        const auto entry = signalOfToken_.extract(token);
        if (!entry)
            return;
        // Destroying the callback may remove the signal's other ones, and with the last of them the list.
        const std::shared_ptr<List> list = router_.at(entry.mapped());
        list->RemoveEventMonitor(token);
        const auto found = router_.find(entry.mapped());
        if (found != router_.end() && found->second->Count() == 0)
            router_.erase(found);
    }

    // A pass does not need its list to live, so a callback may remove the signal or dispose of the emitter.
    void Notify(const EntSignalT& signal, Args... args) {
        const auto found = router_.find(signal);
        if (found == router_.end())
            return;
        if constexpr (PassesSignal)
            found->second->Notify(signal, args...);
        else
            found->second->Notify(args...);
    }

    // The emitter stays usable.
    void Dispose() {
        signalOfToken_.clear();
        for (auto& [signal, list] : std::exchange(router_, {}))
            list->Dispose();
    }

private:
    std::unordered_map<EntSignalT, std::shared_ptr<List>> router_;
    std::unordered_map<int, EntSignalT> signalOfToken_;
};

template <class Signal>
using MultiEventSignalEmitWidget = SignalEmitter<Signal, false>;
template <class Signal>
using MultiEventSignalEmitWidgetT0 = SignalEmitter<Signal, true>;
template <class Signal, class T1>
using MultiEventSignalEmitWidgetT1 = SignalEmitter<Signal, true, T1>;
template <class Signal, class T1, class T2>
using MultiEventSignalEmitWidgetT2 = SignalEmitter<Signal, true, T1, T2>;

} // namespace DiroDA
