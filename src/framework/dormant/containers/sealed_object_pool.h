// A process-wide stack of idle objects of one type, which grows in batches when it runs dry. The object discarded
// last is handed out first.
#pragma once

#include <memory>
#include <vector>

namespace DiroDA {

class ViSealedPooledObjectInterface {
public:
    virtual ~ViSealedPooledObjectInterface() = default;
    // Called once, when the pool makes the object.
    virtual void InitObject() {}
    // Called each time the object comes back.
    virtual void Reset() {}
};

template <class T>
class ViSealedObjectPool {
public:
    static constexpr int DEFAULE_POOL_INCREASE_DEFAULT_SIZE = 8;

    static std::unique_ptr<T> GetObject() {
        auto& idle = AvailableObjectStack();
        if (idle.empty()) {
            for (int i = 0; i < DEFAULE_POOL_INCREASE_DEFAULT_SIZE; ++i) {
                auto made = std::make_unique<T>();
                made->InitObject();
                idle.push_back(std::move(made));
            }
        }
        std::unique_ptr<T> top = std::move(idle.back());
        idle.pop_back();
        return top;
    }

    static void Discard(std::unique_ptr<T> instance) {
        if (instance) {
            instance->Reset();
            AvailableObjectStack().push_back(std::move(instance));
        }
    }

private:
    static std::vector<std::unique_ptr<T>>& AvailableObjectStack() {
        static std::vector<std::unique_ptr<T>> idle;
        return idle;
    }
};

} // namespace DiroDA
