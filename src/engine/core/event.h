// An ordered list of callbacks. A call goes to the listeners that were there when it began, so a listener may add,
// remove or clear listeners, and even destroy the event, while it runs.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <vector>

namespace engine {

// Names one listener of one event; 0 names none.
using ListenerId = uint32_t;

template <class... Args>
class Event {
public:
    using Callback = std::function<void(Args...)>;

    ListenerId Add(Callback callback) {
        if (!callback)
            return 0;
        Editable().push_back({++lastId_, std::move(callback)});
        return lastId_;
    }

    void Remove(ListenerId id) {
        std::erase_if(Editable(), [id](const Listener& listener) { return listener.id == id; });
    }

    void Clear() { listeners_.reset(); }
    size_t Count() const { return listeners_ ? listeners_->size() : 0; }

    // An exception from a listener ends the call and reaches the caller.
    void Invoke(Args... args) const {
        if (const auto snapshot = listeners_)
            for (const Listener& listener : *snapshot)
                listener.callback(args...);
    }

private:
    struct Listener {
        ListenerId id;
        Callback callback;
    };

    // The list is copied only when it is changed during a call, so calls allocate nothing.
    std::vector<Listener>& Editable() {
        if (!listeners_)
            listeners_ = std::make_shared<std::vector<Listener>>();
        else if (listeners_.use_count() > 1)
            listeners_ = std::make_shared<std::vector<Listener>>(*listeners_);
        return *listeners_;
    }

    std::shared_ptr<std::vector<Listener>> listeners_;
    ListenerId lastId_ = 0;
};

} // namespace engine
