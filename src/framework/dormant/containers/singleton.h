// Bases for classes with one instance that is made on first use: ComponentSingleton for components, Singleton for plain
// objects. Unlike a singleton actuator, nobody boots them. Main thread only.
#pragma once

#include "engine/core/records/type_name.h"
#include "engine/core/time.h"
#include "engine/scene/scene.h"

namespace Hollowmere::Nivo {

// A class chooses its object by declaring a public `static constexpr ComponentSingletonAttr Attribute{...}`.
struct ComponentSingletonAttr {
    bool KeepAcrossScenes = true;
    // The active object to sit on; without one, a new object is named after the class.
    std::string_view SceneObjectName = {};
};

template <class T>
class ComponentSingleton : public engine::Component {
public:
    // Empty for the rest of the frame in which the instance was destroyed.
    static engine::Ref<T> Instance() {
        if (engine::Time::FrameCount() <= s_LastDestroyFrameCount)
            return {};
        if (!s_Instance) {
            s_Instance = engine::Scene::FindActiveComponent<T>();
            CreateInstance();
        }
        if (s_Instance)
            static_cast<ComponentSingleton&>(*s_Instance).OnGetInstance();
        return s_Instance;
    }
    static bool HasInstance() { return static_cast<bool>(s_Instance); }

    static void CreateInstance() {
        if (s_Instance)
            return;
        const std::string_view name = GetAttribute().value_or(ComponentSingletonAttr{}).SceneObjectName;
        engine::Ref<engine::SceneObject> object = name.empty() ? nullptr : engine::Scene::FindActive(name);
        if (!object)
            object = engine::SceneObject::Create(engine::TypeName<T>());
        s_Instance = object->AddComponent<T>();
    }

    // Does not call UnInit. The object lasts until the end of the frame, and until then Instance finds it again.
    static void DestroyInstance() {
        if (s_Instance)
            std::exchange(s_Instance, nullptr)->Owner().Destroy();
    }

    static constexpr std::optional<ComponentSingletonAttr> GetAttribute() {
        if constexpr (requires { T::Attribute; })
            return T::Attribute;
        else
            return std::nullopt;
    }

    // Only a class whose attribute asks for it has its object outlast scene loads.
    static void ExeKeepAcrossScenes(engine::Ref<engine::SceneObject> object) {
        if (const auto attribute = GetAttribute(); object && attribute && attribute->KeepAcrossScenes)
            object->MarkSurvivesSceneLoads();
    }

protected:
    virtual void Init() {}
    virtual void UnInit() {}
    virtual void OnGetInstance() {}
    bool Inited() const { return m_Inited; }

    // An override of either must call it.
    void OnCreate() override {
        if (s_Instance && !IsInstance()) {
            DestroyNow();
            return;
        }
        s_Instance = static_cast<T*>(this);
        ExeKeepAcrossScenes(Owner());
        Init();
        m_Inited = true;
    }
    void OnDestroy() override {
        if (IsInstance()) {
            s_LastDestroyFrameCount = engine::Time::FrameCount();
            UnInit();
            s_Instance = nullptr;
        }
    }

private:
    bool IsInstance() const { return s_Instance.GetHandle() == GetHandle(); }

    static inline engine::Ref<T> s_Instance;
    static inline int s_LastDestroyFrameCount = -1;
    bool m_Inited = false;
};

template <class T>
class Singleton {
public:
    virtual ~Singleton() = default;

    static T& Instance() {
        CreateInstance();
        return static_cast<T&>(engine::Require(Held()));
    }
    static void CreateInstance() {
        if (!Held()) {
            Held() = std::make_unique<T>();
            Held()->Init();
        }
    }
    static void DestroyInstance() {
        if (Held()) {
            Held()->UnInit();
            Held().reset();
        }
    }

protected:
    virtual void Init() {}
    virtual void UnInit() {}

private:
    static std::unique_ptr<Singleton>& Held() {
        static std::unique_ptr<Singleton> instance;
        return instance;
    }
};

} // namespace Hollowmere::Nivo
