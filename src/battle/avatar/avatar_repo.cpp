/*
 * Couples avatars with the depot's scene objects and keeps a static map from entity id to avatar.
 * The creator makes an avatar around an acquired object, and its refund separates the two again
 * and returns the object. The map holds shared pointers, so a registered avatar lives at least
 * until it is unregistered or the map is erased.
 */
#include "battle/avatar/avatar_repo.h"

#include "battle/avatar/avatar_go_depot.h"
#include "battle/avatar/entity_avatar.h"
#include "data/rows/character_data.h"
#include "engine/core/text.h"

namespace DiroDA {
namespace {

OrderedMap<int, EntityAvatarPtr>& Avatars() {
    static OrderedMap<int, EntityAvatarPtr> avatars;
    return avatars;
}

void Report(const std::string& fields) {
    Log::Error("[EntityAvatarWidgetInstRepo.UnRegisterEntityAvatarInstFromLocalRepo Error]{0}", fields);
}

bool IsGiven(const EntityAvatarPtr& avatar) {
    if (!avatar)
        Report("[AvatarWidgetInst Is Null]");
    return avatar != nullptr;
}

} // namespace

EntityAvatarPtr EntityAvatarWidgetCreator::AcquireEntityAvatarWidgetInst(const CharacterAvatarData* avatarConfig,
                                                                         EntryDockPosTag dockPos) {
    if (!avatarConfig || engine::IsBlank(avatarConfig->SkeletalTemplate))
        return nullptr;
    auto avatar = std::make_shared<EntityAvatarWidgetBasal>();
    // Assigning fails for a null object and for one without the proxy component. The avatar
    // already holds the object in the second case, so the refund below can return it.
    if (avatar->AssignAvatarGoInst(EntryAvatarGoDepot::AcquireEntryAvatarGo(avatarConfig->SkeletalTemplate, dockPos)))
        return avatar;
    RefundEntityAvatarWidgetInst(avatar, dockPos);
    return nullptr;
}

void EntityAvatarWidgetCreator::RefundEntityAvatarWidgetInst(const EntityAvatarPtr& avatarInst,
                                                             EntryDockPosTag dockPos) {
    if (!avatarInst)
        return;
    // Copied out first, because relieving the avatar clears its reference.
    const Ref<SceneObject> object = avatarInst->AvatarGoInst;
    avatarInst->RelieveAvatarGoInst();
    EntryAvatarGoDepot::RefundEntryAvatarGo(object, dockPos, true);
}

void EntityAvatarWidgetInstRepo::RegisterEntityAvatarInstToLocalRepo(const EntityAvatarPtr& avatar) {
    // The exchange stores the new avatar and yields the previous one, so on a conflict the
    // newcomer stays and the clash is only reported. The key comes from ID(), which needs the
    // avatar's actuator.
    if (IsGiven(avatar) && std::exchange(Avatars()[avatar->ID()], avatar))
        Report(Format("[Inst Id Conflict][InstId: {0} ]", avatar->ID()));
}

void EntityAvatarWidgetInstRepo::UnRegisterEntityAvatarInstFromLocalRepo(const EntityAvatarPtr& avatar) {
    if (IsGiven(avatar) && !Avatars().erase(avatar->ID()))
        Report(Format("[Inst Id NOT Existed][InstId: {0} ]", avatar->ID()));
}

EntityAvatarPtr EntityAvatarWidgetInstRepo::ObtainEntityAvatarInst(int instId) {
    const EntityAvatarPtr* avatar = Avatars().Find(instId);
    return avatar ? *avatar : nullptr;
}

std::vector<EntityAvatarPtr> EntityAvatarWidgetInstRepo::All() {
    return Avatars().Values();
}

void EntityAvatarWidgetInstRepo::Erase() {
    // All() returns a copy, so the loop does not depend on the map. The dock query throws for an
    // avatar whose actuator is gone; the guard logs that and the loop goes on with the next.
    for (const EntityAvatarPtr& avatar : All()) {
        Guard([&] { EntityAvatarWidgetCreator::RefundEntityAvatarWidgetInst(avatar, avatar->QueryEntryDockPos()); },
              [](const std::exception&) { Log::Error("[Refund Entity Avatar Exception]"); });
    }
    Avatars().clear();
}

} // namespace DiroDA
