// Makes avatars from the depot's scene objects and takes them back, and finds the assembled ones by entity id.
#pragma once

#include "battle/entity/entity_const.h"
#include "battle/entity/entity_fwd.h"

namespace DiroDA {

struct CharacterAvatarData;

struct EntityAvatarWidgetCreator {
    // Null when the template is missing or is no avatar.
    static EntityAvatarPtr AcquireEntityAvatarWidgetInst(const CharacterAvatarData* avatarConfig,
                                                         EntryDockPosTag dockPos);
    static void RefundEntityAvatarWidgetInst(const EntityAvatarPtr& avatarInst, EntryDockPosTag dockPos);
};

struct EntityAvatarWidgetInstRepo {
    static void RegisterEntityAvatarInstToLocalRepo(const EntityAvatarPtr& avatar);
    static void UnRegisterEntityAvatarInstFromLocalRepo(const EntityAvatarPtr& avatar);
    static EntityAvatarPtr ObtainEntityAvatarInst(int instId);
    static bool HasEntityInstId(int instId) { return ObtainEntityAvatarInst(instId) != nullptr; }
    static std::vector<EntityAvatarPtr> All();
    static void Erase();
};

} // namespace DiroDA
