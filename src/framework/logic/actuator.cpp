/*
 * Gives an actuator's component a logic object of its own and later takes both down, keeping the
 * two references in one slot; a live Root makes a second boot do nothing.
 */
#include "framework/logic/actuator.h"

#include "framework/foundation/layers.h"

namespace DiroDA {

void ActuatorSlot::BootUp(const engine::ComponentType& type, const std::string& tag, Ref<Transform> dock) {
    if (Root)
        return;
    Tag = tag.empty() ? TypeName(type.info) : tag;
    Root = LayerAux::BuildLogicGo(Tag);
    if (dock) {
        Root->SetParent(dock->Owner());
        Root->GetTransform().SetLocalPosition(Vec3(0));
        Root->GetTransform().SetLocalEulerAngles(Vec3(0));
    }
    Self = Root->AddComponent(type);
}

void ActuatorSlot::ShutOff() {
    if (!Root)
        return;
    // Emptied before Destroy runs, so a nested call finds no Root.
    std::exchange(Root, nullptr)->Destroy();
    if (const Ref<Component> self = std::exchange(Self, nullptr))
        self->SetEnabled(false);
}

} // namespace DiroDA
