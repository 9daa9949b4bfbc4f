// An actuator is a service that lives as a component on a logic object of its own and is driven by the engine's frame
// callbacks. DeriveT is the subclass itself, and needs a public default constructor.
#pragma once

#include "framework/foundation/vocabulary.h"

#include <string>

namespace DiroDA {

// The object and the component of one actuator. Both test false once it is shut off or destroyed.
struct ActuatorSlot {
    // An empty tag becomes the name of the component's class.
    void BootUp(const engine::ComponentType& type, const std::string& tag, Ref<Transform> dock);
    // Disables the component now; the object goes at the end of the frame.
    void ShutOff();
    Ref<Transform> RootTran() const { return Root ? &Root->GetTransform() : nullptr; }

    Ref<SceneObject> Root;
    Ref<Component> Self;
    std::string Tag;
};

// Each boot makes a new actuator.
template <class DeriveT>
class ActuatorBaseWidget : public Component {
public:
    static Ref<DeriveT> BootUpActuator(const std::string& tag = {}, Ref<Transform> dock = {}) {
        ActuatorSlot slot;
        slot.BootUp(engine::ComponentTypeOf<DeriveT>(), tag, dock);
        return slot.Self.As<DeriveT>();
    }

    Ref<SceneObject> Root() const { return slot_.Root; }
    Ref<Transform> RootTran() const { return slot_.RootTran(); }
    Ref<DeriveT> Self() const { return slot_.Self.As<DeriveT>(); }

protected:
    virtual void OnInvokeUpdate(float) {}
    virtual void OnInvokeLateUpdate() {}
    virtual void OnInvokeDestroy() {}
    void ShutOffActuator() { slot_.ShutOff(); }

private:
    void OnCreate() final { slot_ = {Owner(), this}; }
    void OnFrame() final { OnInvokeUpdate(Time::Delta()); }
    void OnLateFrame() final { OnInvokeLateUpdate(); }
    void OnDestroy() final {
        OnInvokeDestroy();
        slot_ = {};
    }

    ActuatorSlot slot_;
};

// At most one live actuator for each class. The subclass keeps its state class-wide, overrides the frame callbacks that
// it needs, and offers its own BootUp and ShutOff.
template <class DeriveT>
class SingletonActuatorBaseWidget : public Component {
public:
    static Ref<SceneObject> Root() { return Slot().Root; }
    static Ref<Transform> RootTran() { return Slot().RootTran(); }
    static Ref<DeriveT> Self() { return Ref<DeriveT>::FromHandle(Slot().Self.GetHandle()); }
    // The tag of the last boot, also after shut-off.
    static const std::string& ActuatorTag() { return Slot().Tag; }

protected:
    // Does nothing while the actuator is live.
    static void BootUpActuator(const std::string& tag = {}, Ref<Transform> dock = {}) {
        Slot().BootUp(engine::ComponentTypeOf<DeriveT>(), tag, dock);
    }
    static void ShutOffActuator() { Slot().ShutOff(); }

private:
    static ActuatorSlot& Slot() {
        static ActuatorSlot slot;
        return slot;
    }
};

// Keeps the first instance of its class and destroys later ones as they are created.
template <class T>
class SingleComponentBehaviour : public Component {
public:
    static Ref<T> Instance() { return Ref<T>::FromHandle(s_Ins.GetHandle()); }

protected:
    void OnCreate() override {
        if (s_Ins)
            DestroyNow();
        else
            s_Ins = this;
    }

private:
    static inline Ref<Component> s_Ins;
};

} // namespace DiroDA
