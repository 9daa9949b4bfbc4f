/*
 * Lends out avatar scene objects and takes them back, with all state in one static Store. A
 * request passes the tag, dock and asset checks and then goes one of two ways: an ally dock uses
 * its own slot in `allies`, while other docks pop an object from the idle list of its template. A
 * refund follows the same split and parks the object off site. Ally objects stay in their slot
 * while in use; common ones leave the idle list, and `assetTags` remembers which list they return
 * to.
 */
#include "battle/avatar/avatar_go_depot.h"

#include "battle/field/battle_field.h"
#include "battle/field/template_loading.h"
#include "engine/core/text.h"

namespace DiroDA {
namespace {

constexpr auto AvatarCategory = AssetCategoryTag::ACT_EntityAvatar;

// The object and its template tag change together, because the tag decides whether the next
// request may reuse the object.
struct AllySlot {
    Ref<SceneObject> object;
    std::string assetTag;

    void Erase() {
        if (object)
            object->Destroy();
        *this = {};
    }
};

struct Store {
    std::array<AllySlot, EntityConstValue::DockCount> allies;
    // Holds only the objects that wait here; one that is lent out is absent until its refund.
    OrderedMap<std::string, std::vector<Ref<SceneObject>>> idle;
    // The template of every pooled object, by instance id.
    std::unordered_map<int, std::string> assetTags;
};

Store& Depot() {
    static Store store;
    return store;
}

// These three log a refusal under the title of the operation; `suffix` ends the line.
bool VerifyTag(const char* title, const std::string& assetTag, const std::string& suffix = {}) {
    if (!engine::IsBlank(assetTag))
        return true;
    Log::Error("[{0}][Avatar Asset Tag NOT LEGAL]{1}", title, suffix);
    return false;
}

bool VerifyAsset(const char* title, const std::string& assetTag, const std::string& suffix = {}) {
    if (AssetLoaderWidget::AssetExists(assetTag, AvatarCategory))
        return true;
    Log::Error("[{0}][Avatar Asset NOT EXIST][AvatarAssetTag: {1} ]{2}", title, assetTag, suffix);
    return false;
}

// Has to pass before a dock is turned into an index into `allies`.
bool VerifyDock(EntryDockPosTag dockPos) {
    if (EntityConstValue::IsLegalDock(dockPos))
        return true;
    Log::Error("[AcquireAllyAvatarGo Exception][Dock Pos Tag NOT LEGAL][ {0} ]", dockPos);
    return false;
}

} // namespace

Ref<SceneObject> EntryAvatarGoDepot::AcquireEntryAvatarGo(const std::string& avatarAssetTag, EntryDockPosTag dockPos) {
    constexpr const char* title = "AcquireEntryAvatarGo Exception";
    const std::string dock = Format("[ {0} ]", dockPos);
    // The checks stop at the first failure, so one bad request logs one line.
    if (!VerifyTag(title, avatarAssetTag, dock) || !VerifyDock(dockPos) || !VerifyAsset(title, avatarAssetTag, dock))
        return nullptr;
    return IsAllyEntryAvatar(dockPos) ? AcquireAllyAvatarGo(avatarAssetTag, dockPos)
                                      : AcquireCommonAvatarGo(avatarAssetTag);
}

Ref<SceneObject> EntryAvatarGoDepot::AcquireAllyAvatarGo(const std::string& avatarAssetTag, EntryDockPosTag dockPos) {
    constexpr const char* title = "AcquireAllyAvatarGo Exception";
    if (!VerifyTag(title, avatarAssetTag) || !VerifyDock(dockPos) || !VerifyAsset(title, avatarAssetTag))
        return nullptr;
    AllySlot& slot = Depot().allies[ToUnderlying(dockPos)];
    // A dock that holds template A gives the same object when A is asked for again; a request for
    // B destroys it and loads B.
    if (!slot.object || slot.assetTag != avatarAssetTag) {
        // Must come before the assignment, which overwrites the slot's reference and would leave
        // the old object undestroyed.
        slot.Erase();
        slot = {LoadAvatarGoInst(avatarAssetTag), avatarAssetTag};
    }
    return slot.object;
}

Ref<SceneObject> EntryAvatarGoDepot::AcquireCommonAvatarGo(const std::string& avatarAssetTag) {
    constexpr const char* title = "AcquireCommonAvatarGo Exception";
    if (!VerifyTag(title, avatarAssetTag) || !VerifyAsset(title, avatarAssetTag))
        return nullptr;
    auto& idle = Depot().idle[avatarAssetTag];
    // Null entries are dropped first, so that the test for an empty list and `back()` see only
    // real objects.
    std::erase(idle, nullptr);
    // A new object passes through the list too, so both cases share the pop below: an empty list
    // grows to 1 entry and shrinks back to 0.
    if (idle.empty()) {
        idle.push_back(LoadAvatarGoInst(avatarAssetTag));
        // RefundCommonAvatarGo finds the list through this entry and ignores an object that has
        // none.
        Depot().assetTags[idle.back()->InstanceId()] = avatarAssetTag;
    }
    const Ref<SceneObject> object = idle.back();
    idle.pop_back();
    return object;
}

Ref<SceneObject> EntryAvatarGoDepot::LoadAvatarGoInst(const std::string& avatarAssetTag) {
    constexpr const char* title = "Load Avatar Asset Exception";
    if (!VerifyTag(title, avatarAssetTag) || !VerifyAsset(title, avatarAssetTag))
        return SceneObject::Create();
    const Ref<SceneObject> object = InstantiateHeldTemplate(AvatarCategory, avatarAssetTag);
    if (!object) {
        Log::Error("[Load Avatar Asset Exception][Load Avatar Asset Failed][AvatarAssetTag: {0} ]", avatarAssetTag);
        return SceneObject::Create();
    }
    BattleFieldDockWidget::ReqDockToOffSite(object->GetTransform());
    return object;
}

// `deactive` counts for allies only, since common objects are switched off at each refund.
void EntryAvatarGoDepot::RefundEntryAvatarGo(Ref<SceneObject> avatarGoInst, EntryDockPosTag dockPos, bool deactive) {
    if (IsAllyEntryAvatar(dockPos))
        RefundAllyAvatarGo(avatarGoInst, deactive);
    else if (EntityConstValue::IsLegalDock(dockPos))
        RefundCommonAvatarGo(avatarGoInst);
}

// The slot still holds the object, so nothing is put back; it is only moved and switched, and
// false for `deactive` leaves it active.
void EntryAvatarGoDepot::RefundAllyAvatarGo(Ref<SceneObject> avatarGoInst, bool deactive) {
    if (!avatarGoInst)
        return;
    BattleFieldDockWidget::ReqDockToOffSite(avatarGoInst->GetTransform());
    avatarGoInst->SetActive(!deactive);
}

void EntryAvatarGoDepot::RefundCommonAvatarGo(Ref<SceneObject> avatarGoInst) {
    if (!avatarGoInst || !Depot().assetTags.contains(avatarGoInst->InstanceId()))
        return;
    avatarGoInst->SetActive(false);
    BattleFieldDockWidget::ReqDockToOffSite(avatarGoInst->GetTransform());
    Depot().idle[Depot().assetTags.at(avatarGoInst->InstanceId())].push_back(avatarGoInst);
}

void EntryAvatarGoDepot::EraseAllyAvatarGoRepo(std::span<const EntryDockPosTag> dockPosSet) {
    for (const EntryDockPosTag dockPos : dockPosSet)
        if (EntityConstValue::IsLegalDock(dockPos))
            Depot().allies[ToUnderlying(dockPos)].Erase();
}

void EntryAvatarGoDepot::EraseCommonAvatarGoRepo() {
    // With the tags gone, a later refund of a lent object does nothing, so it cannot enter the new
    // idle lists.
    Depot().assetTags.clear();
    for (const auto& [assetTag, objects] : Depot().idle) {
        for (const Ref<SceneObject> object : objects)
            if (object)
                object->Destroy();
    }
    Depot().idle.clear();
}

void EntryAvatarGoDepot::EraseDepot() {
    for (AllySlot& slot : Depot().allies)
        slot.Erase();
    EraseCommonAvatarGoRepo();
}

} // namespace DiroDA
