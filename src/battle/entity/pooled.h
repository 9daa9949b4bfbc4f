// The battle's scratch objects come from the plain-object pools, so that a fight does not allocate in every frame. They
// nest, because a skill may cast another while its own are still in use.
#pragma once

#include "framework/kit/cs_inst_pool.h"

namespace DiroDA {

// T has a Dispose() that empties it for its next user.
template <class T>
struct Pooled {
    static std::shared_ptr<T> AcquireInst() { return PureCsClassInstPoolWidget::AcquireCsInst<T>(); }
    static void RefundInst(std::shared_ptr<T> inst) {
        if (inst)
            inst->Dispose();
        PureCsClassInstPoolWidget::RefundCsInst(std::move(inst));
    }
};

// A pooled object for the length of a scope.
template <class T>
class Borrowed {
public:
    Borrowed() = default;
    Borrowed(const Borrowed&) = delete;
    Borrowed& operator=(const Borrowed&) = delete;
    ~Borrowed() { Pooled<T>::RefundInst(std::move(inst_)); }

    T& operator*() const { return *inst_; }
    T* operator->() const { return inst_.get(); }

private:
    std::shared_ptr<T> inst_ = Pooled<T>::AcquireInst();
};

} // namespace DiroDA
