// The store of avatar scene objects. Each dock of the team keeps one object for as long as the same template is asked
// for there; enemies and gods share idle lists by template. What is refused is logged and gives none.
#pragma once

#include "battle/entity/entity_const.h"

#include <span>

namespace DiroDA {

struct EntryAvatarGoDepot {
    static Ref<SceneObject> AcquireEntryAvatarGo(const std::string& avatarAssetTag, EntryDockPosTag dockPos);
    static Ref<SceneObject> AcquireAllyAvatarGo(const std::string& avatarAssetTag, EntryDockPosTag dockPos);
    static Ref<SceneObject> AcquireCommonAvatarGo(const std::string& avatarAssetTag);
    // Never none: an empty object stands in for one that cannot be loaded.
    static Ref<SceneObject> LoadAvatarGoInst(const std::string& avatarAssetTag);

    static void RefundEntryAvatarGo(Ref<SceneObject> avatarGoInst, EntryDockPosTag dockPos, bool deactive);
    static void RefundAllyAvatarGo(Ref<SceneObject> avatarGoInst, bool deactive);
    static void RefundCommonAvatarGo(Ref<SceneObject> avatarGoInst);
    static bool IsAllyEntryAvatar(EntryDockPosTag dockTag) { return EntityConstValue::IsLocalAllyCombatEntry(dockTag); }

    static void EraseAllyAvatarGoRepo(std::span<const EntryDockPosTag> dockPosSet);
    // Objects that are lent out are forgotten, not destroyed.
    static void EraseCommonAvatarGoRepo();
    static void EraseDepot();
};

} // namespace DiroDA
