/*
 * Builds one root dock with three docks beneath it and hangs objects under them; a dock that is
 * still empty leaves the object without a parent.
 */
#include "data/pools/go_inst_common_dock.h"

namespace DiroDA {

void GoInstCommonDock::BootUp() {
    // The root doubles as the built marker, so a repeated call changes nothing.
    if (CommonDockRoot)
        return;
    CommonDockRoot = BuildDock("CommonDock", {}, {}, true);
    SkillLogicDock = BuildDock("SkillLogic", CommonDockRoot, {}, true);
    StdEftDock = BuildDock("StdEft", CommonDockRoot, {}, true);
    AtkEftDock = BuildDock("AtkEft", CommonDockRoot, {}, true);
}

void GoInstCommonDock::Dock(Ref<SceneObject> item, Ref<Transform> dock) {
    if (item)
        item->SetParent(dock ? &dock->Owner() : nullptr);
}

void GoInstCommonDock::Dock(Ref<Transform> item, Ref<Transform> dock) {
    if (item)
        Dock(Ref(item->Owner()), dock);
}

} // namespace DiroDA
