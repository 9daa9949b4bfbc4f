#pragma once

#include <algorithm>
#include <functional>
#include <utility>
#include <vector>

#include "framework/foundation/vocabulary.h"

namespace DiroDA {

// The one sequence of tokens for all monitors of the player data.
struct PropertyDataMonitorTokenGenKit {
    static constexpr int InvalidMonitorToken = 0;
    static int GenToken();
};

// Callbacks by monitor token. They are called in slot order: the order of registration, except that a new monitor
// takes the most recently freed slot.
template <class... Args>
class MonitorTable {
public:
    using Action = std::function<void(Args...)>;

    int Add(Action action) {
        const int token = PropertyDataMonitorTokenGenKit::GenToken();
        if (freeSlots_.empty()) {
            slots_.push_back({token, std::move(action)});
        } else {
            slots_[freeSlots_.back()] = {token, std::move(action)};
            freeSlots_.pop_back();
        }
        return token;
    }

    void Remove(int token) {
        const auto slot = std::ranges::find(slots_, token, &Slot::token);
        if (token == Free || slot == slots_.end())
            return;
        // Destroyed last: what the callback captured may remove further monitors.
        const Slot removed = std::exchange(*slot, Slot{});
        freeSlots_.push_back(slot - slots_.begin());
        if (Count() == 0) {
            slots_.clear();
            freeSlots_.clear();
        }
    }

    int Count() const { return static_cast<int>(slots_.size() - freeSlots_.size()); }

    std::vector<int> Tokens() const {
        std::vector<int> tokens;
        for (const Slot& slot : slots_)
            if (slot.token != Free)
                tokens.push_back(slot.token);
        return tokens;
    }

    // Monitors added or removed by a callback are left out of the pass. `reportFailure` is given the token of a
    // monitor that threw.
    void Notify(const std::function<void(int)>& reportFailure, Args... args) const {
        for (const int token : Tokens()) {
            const auto slot = std::ranges::find(slots_, token, &Slot::token);
            if (slot == slots_.end())
                continue;
            const Action action = slot->action;
            if (!Guard([&] { action(args...); }))
                reportFailure(token);
        }
    }

private:
    static constexpr int Free = PropertyDataMonitorTokenGenKit::InvalidMonitorToken;

    struct Slot {
        int token = Free;
        Action action;
    };

    std::vector<Slot> slots_;
    std::vector<std::size_t> freeSlots_;
};

} // namespace DiroDA
