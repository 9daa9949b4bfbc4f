// The fixed parents under which pooled skill logic objects and effects hang while they are in use. They are built once
// at start-up and outlast scene loads.
#pragma once

#include "framework/foundation/layers.h"

namespace DiroDA {

class GoDockBasal : public GoDockBasalStub {
public:
    static Ref<Transform> BuildDock(const std::string& tag, Ref<Transform> parent, Vec3 localPos, bool active = false) {
        return GoDockBasalStub::BuildDock(tag, parent, localPos, active);
    }
};

class GoInstCommonDock : public GoDockBasal {
public:
    static inline constinit Ref<Transform> CommonDockRoot;
    static inline constinit Ref<Transform> SkillLogicDock;
    static inline constinit Ref<Transform> StdEftDock;
    static inline constinit Ref<Transform> AtkEftDock;

    static void BootUp();

    // Each takes a Ref to an object or to its transform, ignores an empty one, and keeps the world position.
    static void DockSkillLogic(const auto& item) { Dock(item, SkillLogicDock); }
    static void DockStdEft(const auto& item) { Dock(item, StdEftDock); }
    static void DockAtkEft(const auto& item) { Dock(item, AtkEftDock); }

private:
    static void Dock(Ref<SceneObject> item, Ref<Transform> dock);
    static void Dock(Ref<Transform> item, Ref<Transform> dock);
};

} // namespace DiroDA
