// The untyped argument that travels with screens, tasks and signals. A value comes out only as exactly the type that
// went in; a shared pointer or a Ref also comes out as one to any other class that its target is.
#pragma once

#include "engine/core/format.h"
#include "engine/core/records/base_classes.h"
#include "engine/core/records/type_name.h"
#include "engine/scene/ref.h"

#include <any>
#include <memory>
#include <optional>

namespace engine {

// The root of the shared objects that are passed around untyped.
class Object : public std::enable_shared_from_this<Object> {
public:
    virtual ~Object() = default;

    // Owning and weak pointers to an object that a shared_ptr holds: SharedFrom(this). They throw for any other.
    template <class T>
    static std::shared_ptr<T> SharedFrom(T* self) {
        return std::shared_ptr<T>(self->shared_from_this(), self);
    }
    template <class T>
    static std::weak_ptr<T> WeakFrom(T* self) {
        return SharedFrom(self);
    }
};

template <class T>
concept SharedPointer = std::is_same_v<T, std::shared_ptr<typename T::element_type>>;

template <class T>
struct RefTarget {};
template <class T>
struct RefTarget<Ref<T>> {
    using Type = T;
};
template <class T>
concept SceneRef = requires { typename RefTarget<T>::Type; };

class Arg {
public:
    Arg() = default;
    Arg(std::nullptr_t) {}

    // Any kind of text is stored as std::string, and a null shared pointer as nothing.
    template <class T>
    Arg(T value) {
        if constexpr (std::is_convertible_v<T, std::string_view>) {
            Store(std::string(std::move(value)));
        } else if constexpr (SharedPointer<T>) {
            if (value)
                Share(std::move(value));
        } else {
            if constexpr (SceneRef<T>)
                target_ = Ref<Referable>::FromHandle(value.GetHandle());
            Store(std::move(value));
        }
    }

    bool HasValue() const { return object_ || value_.has_value(); }

    // Get<int32_t>(), Get<std::shared_ptr<Service>>(). Empty when the argument is something else.
    template <class T>
    std::optional<T> Get() const {
        if (const T* value = std::any_cast<T>(&value_))
            return *value;
        if constexpr (SharedPointer<T>) {
            using Wanted = typename T::element_type;
            if (void* part = object_ ? UpCast(object_.get(), *class_, typeid(Wanted)) : nullptr)
                return T(object_, static_cast<Wanted*>(part));
        } else if constexpr (SceneRef<T>) {
            if (const T target = target_.As<typename RefTarget<T>::Type>())
                return target;
        }
        return std::nullopt;
    }

    // The shared object as a T, or null.
    template <class T>
    std::shared_ptr<T> As() const {
        return Get<std::shared_ptr<T>>().value_or(nullptr);
    }

    // The real class of an object; void for nothing.
    const std::type_info& Type() const { return object_ ? *class_ : value_.type(); }

    // A printable value's text, the type's name for anything else, and "" for nothing.
    std::string ToString(std::string_view style = {}) const {
        if (!HasValue())
            return {};
        return print_ ? print_(value_, style) : TypeName(Type());
    }

private:
    template <class T>
    void Store(T value) {
        value_ = std::move(value);
        if constexpr (Printable<T>)
            print_ = [](const std::any& held, std::string_view style) {
                return ToText(*std::any_cast<T>(&held), style);
            };
    }

    template <class T>
    void Share(std::shared_ptr<T> object) {
        if constexpr (std::is_const_v<T>) { // It must not come out as a changeable one.
            Store(std::move(object));
        } else {
            T& target = *object;
            class_ = &typeid(target);
            if constexpr (std::is_polymorphic_v<T>)
                object_ = std::dynamic_pointer_cast<void>(std::move(object));
            else
                object_ = std::move(object);
        }
    }

    std::any value_;
    // The whole of a shared object, and its real class.
    std::shared_ptr<void> object_;
    const std::type_info* class_ = nullptr;
    // Set beside the value when that is a Ref.
    Ref<Referable> target_;
    std::string (*print_)(const std::any&, std::string_view) = nullptr;
};

} // namespace engine
