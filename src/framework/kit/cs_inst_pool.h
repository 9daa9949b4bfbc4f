// One pool of plain working objects for each class, so that the battle does not allocate in every frame. Instances
// come back in the order in which they were refunded, and in whatever state they had: callers reset them.
#pragma once

#include "framework/logic/actuator.h"

#include <list>
#include <memory>

namespace DiroDA {

template <class T>
class PureCsClassInstPool;

// Knows every pool that has been used, so that all can be emptied at once. The pools work without booting it.
class PureCsClassInstPoolWidget : public SingletonActuatorBaseWidget<PureCsClassInstPoolWidget> {
public:
    template <class T>
    static std::shared_ptr<T> AcquireCsInst() {
        return PureCsClassInstPool<T>::AcquireCsInst();
    }
    template <class T>
    static void RefundCsInst(std::shared_ptr<T> inst) {
        PureCsClassInstPool<T>::RefundCsInst(std::move(inst));
    }
    template <class T>
    static bool QueryEraseActionIsRegisterTag() {
        return PureCsClassInstPool<T>::PoolActionIsRegisterTag();
    }

    // Both ignore null, and a function that is already registered.
    static void RegisterPoolEraseAction(void (*eraseAction)());
    static void RegisterPoolInfoAction(std::string (*infoFunc)());
    static void Erase();

    static void BootUp();
    static void ShutOff();
};

template <class T>
class PureCsClassInstPool {
public:
    static std::shared_ptr<T> AcquireCsInst() {
        TryRegisterErasePoolAction();
        auto& idle = State().idle;
        if (idle.empty())
            GenCsInst();
        std::shared_ptr<T> inst = std::move(idle.front());
        State().spare.splice(State().spare.end(), idle, idle.begin());
        State().isIdle[inst.get()] = false;
        return inst;
    }

    static void RefundCsInst(std::shared_ptr<T> inst) {
        TryRegisterErasePoolAction();
        if (!inst)
            return;
        if (std::exchange(State().isIdle[inst.get()], true)) {
            Log::Error("[Pure Cs Inst Pool Error][{0}][Cs Inst Is In Pool]", TypeName<T>());
            return;
        }
        auto& spare = State().spare;
        if (spare.empty())
            spare.emplace_back();
        spare.front() = std::move(inst);
        State().idle.splice(State().idle.end(), spare, spare.begin());
    }

    static void GenCsInst() { RefundCsInst(std::make_shared<T>()); }

    static void ErasePool() {
        State().isIdle.clear();
        // Moved out first, because the destructor of an instance may refund another.
        std::exchange(State().idle, {});
    }

    static bool PoolActionIsRegisterTag() { return State().registered; }
    static void TryRegisterErasePoolAction() {
        if (!std::exchange(State().registered, true))
            PureCsClassInstPoolWidget::RegisterPoolEraseAction(ErasePool);
    }

private:
    struct Pool {
        std::list<std::shared_ptr<T>> idle;
        // Emptied list nodes are kept, and map entries flipped rather than erased, so that reuse allocates nothing.
        std::list<std::shared_ptr<T>> spare;
        std::unordered_map<const T*, bool> isIdle;
        bool registered = false;
    };

    static Pool& State() {
        static Pool pool;
        return pool;
    }
};

} // namespace DiroDA
