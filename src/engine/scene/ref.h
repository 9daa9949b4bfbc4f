// The handle by which everyone but the scene holds scene objects and components: an index and a generation. It tests
// false when empty or destroyed, and using a false one throws NullReference.
#pragma once

#include "engine/core/guard.h"

#include <cstdint>
#include <functional>

namespace engine {

class Component;
class SceneObject;

struct Handle {
    uint32_t index = 0;
    uint32_t generation = 0; // 0 for a handle that never had a target

    bool operator==(const Handle&) const = default;
};

// What a Ref can point at: a scene object or a component.
class Referable {
public:
    Referable(const Referable&) = delete;
    Referable& operator=(const Referable&) = delete;

    // Never 0 and never used twice. Key maps by this, not by address.
    int32_t InstanceId() const { return instanceId_; }
    Handle GetHandle() const { return handle_; }
    bool IsDestroyed() const { return Resolve(handle_) == nullptr; }

    static Referable* Resolve(Handle handle);

protected:
    Referable();
    virtual ~Referable();

    // From here on every Ref to this tests false.
    void Retire();

private:
    Handle handle_;
    int32_t instanceId_;
};

template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* target) : handle_(target ? static_cast<const Referable*>(target)->GetHandle() : Handle()) {}
    Ref(T& target) : Ref(&target) {}
    template <class Derived>
        requires(!std::is_same_v<Derived, T> && std::is_convertible_v<Derived*, T*>)
    Ref(const Ref<Derived>& other) : handle_(other.GetHandle()) {}

    // The handle must be one of a T.
    static Ref FromHandle(Handle handle) {
        Ref ref;
        ref.handle_ = handle;
        return ref;
    }

    // Null when empty or destroyed. The pointer is good until the end of the frame.
    T* Get() const { return static_cast<T*>(Referable::Resolve(handle_)); }
    T& operator*() const { return Require(Get()); }
    T* operator->() const { return &Require(Get()); }
    explicit operator bool() const { return Referable::Resolve(handle_) != nullptr; }

    // Whether it was given a target, even one that has been destroyed since.
    bool IsSet() const { return handle_.generation != 0; }
    Handle GetHandle() const { return handle_; }

    // Empty when the target is no U.
    template <class U>
    Ref<U> As() const {
        return dynamic_cast<U*>(Referable::Resolve(handle_));
    }

    // Compares the targets that were given, destroyed or not. To ask "is there none?", test the Ref itself.
    bool operator==(const Ref&) const = default;
    bool operator==(std::nullptr_t) const { return !*this; }

private:
    Handle handle_;
};

} // namespace engine

template <class T>
struct std::hash<engine::Ref<T>> {
    size_t operator()(const engine::Ref<T>& ref) const {
        return size_t{ref.GetHandle().generation} << 32 | ref.GetHandle().index;
    }
};
