// The untyped argument that travels with screens, tasks and signals. A value comes out only as exactly the type that
// went in; a Ref, or a shared pointer to an Object, also comes out as one to any other class that its target is.
#pragma once

#include "engine/core/format.h"
#include "engine/core/records/type_name.h"
#include "engine/scene/ref.h"

#include <any>
#include <concepts>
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
            using Target = typename T::element_type;
            static_assert(std::derived_from<Target, Object> || !std::is_polymorphic_v<Target>, "let it be an Object");
            if constexpr (std::is_convertible_v<Target*, Object*>)
                object_ = std::move(value);
            else if (value)
                Store(std::move(value)); // Also for a const Object, which must not come out as a changeable one.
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
            if (T object = std::dynamic_pointer_cast<typename T::element_type>(object_))
                return object;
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

    // The real class of an Object; void for nothing.
    const std::type_info& Type() const {
        const Object* object = object_.get();
        return object ? typeid(*object) : value_.type();
    }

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

    std::any value_;
    std::shared_ptr<Object> object_;
    // Set beside the value when that is a Ref.
    Ref<Referable> target_;
    std::string (*print_)(const std::any&, std::string_view) = nullptr;
};

} // namespace engine
