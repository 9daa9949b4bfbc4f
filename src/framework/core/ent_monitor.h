// Observer lists. A caller registers a callback and gets a token to remove it by; Notify calls all of them, oldest
// first, each in its own guard. A callback may add and remove registrations, but one that notifies its own list again
// makes the outer Notify throw CollectionModifiedError.
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "framework/foundation/token_depot.h"

namespace DiroDA {

// One value of a notification, for the line written when a callback fails.
struct MonitorArgText {
    std::string type;
    std::string value;

    template <class T>
    static MonitorArgText Of(const T& value) {
        if constexpr (engine::Printable<T>)
            return {TypeName<T>(), ToText(value)};
        else if constexpr (requires { typeid(*value), !value; })
            return value ? Of(*value) : MonitorArgText{TypeName<std::remove_cvref_t<decltype(*value)>>(), ""};
        else
            return {TypeName<T>(), FullTypeName<T>()};
    }
};

void ReportMonitorFailure(std::initializer_list<MonitorArgText> args);

template <class... Args>
class EntMonitorBaseWidget {
public:
    using Callback = std::function<void(Args...)>;
    static constexpr int InvalidTokenVal = 0;

    class EntMonitorCbWrap : public DepotTokenInstBase {
    public:
        void ConferCbFunc(Callback callback) { callback_ = std::make_shared<Callback>(std::move(callback)); }
        void Erase() { callback_.reset(); }
        void Dispose() { Erase(); }
        void OnRemoveFromDepot() override { Erase(); }

        void Notify(const Args&... args) const {
            // The local hold lets a callback remove itself.
            if (const auto callback = callback_) {
                Guard([&] { (*callback)(args...); },
                      [&](const std::exception&) { ReportMonitorFailure({MonitorArgText::Of(args)...}); },
                      GuardOrder::RecordFirst);
            }
        }

    private:
        std::shared_ptr<const Callback> callback_;
    };
    using Depot = TokenInstDepotWidget<EntMonitorCbWrap>;

    EntMonitorBaseWidget() = default;
    EntMonitorBaseWidget(const EntMonitorBaseWidget&) = delete;
    EntMonitorBaseWidget& operator=(const EntMonitorBaseWidget&) = delete;

    // Null while nothing is registered.
    const Depot* EntMonitorDepot() const { return depot_.get(); }
    int Count() const { return depot_ ? depot_->Count() : 0; }

    // Gives 0 for a missing callback.
    int AddEventMonitor(Callback callback) {
        if (!callback)
            return InvalidTokenVal;
        if (!depot_)
            depot_ = std::make_shared<Depot>();
        const auto entry = depot_->GenTokenInst();
        entry->ConferCbFunc(std::move(callback));
        return entry->Token();
    }

    void RemoveEventMonitor(int token) {
        if (const auto depot = depot_) {
            depot->DisposeTgtTokenInst(token);
            if (depot == depot_ && depot->Count() == 0)
                Dispose();
        }
    }

    // Touches only locals once a callback has run, since that callback may have destroyed the list.
    void Notify(Args... args) {
        const auto depot = depot_;
        if (!depot)
            return;
        const auto snapshot = depot->AcquireIterationQueue();
        for (const auto entry : *snapshot) {
            entry->Notify(args...);
            // Dispose from a callback ends a pass without values quietly; a pass with values reports it.
            if (sizeof...(Args) == 0 && depot->Count() == 0)
                return;
        }
        depot->RefundIterationQueue();
    }

    // The list stays usable.
    void Dispose() {
        if (const auto depot = std::move(depot_))
            depot->Dispose();
    }

private:
    std::shared_ptr<Depot> depot_;
};

using EntMonitorBaseWidgetT0 = EntMonitorBaseWidget<>;
template <class T1>
using EntMonitorBaseWidgetT1 = EntMonitorBaseWidget<T1>;
template <class T1, class T2>
using EntMonitorBaseWidgetT2 = EntMonitorBaseWidget<T1, T2>;
template <class T1, class T2, class T3>
using EntMonitorBaseWidgetT3 = EntMonitorBaseWidget<T1, T2, T3>;

} // namespace DiroDA
