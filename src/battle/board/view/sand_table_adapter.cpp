/*
 * Turns board data into objects on the screen. Init indexes the anchors and segments by position,
 * prepares the pools and then registers the view with the bridge, through which the rest of the
 * battle reaches it; Clear undoes this. Block items are kept by block id from creation to refund,
 * and effects return to their pools through callbacks. Each frame the turret is aimed at the look
 * point, and afterwards the row is shaded to match the wave lock.
 */
#include "battle/board/view/sand_table_adapter.h"

#include "battle/avatar/entity_avatar.h"
#include "battle/board/battle_service_system.h"
#include "battle/board/view/sand_table_bridge.h"
#include "battle/entity/entity_actuator.h"
#include "battle/entity/entity_repos.h"
#include "battle/field/battle_camera.h"
#include "engine/animation/tween.h"
#include "engine/render/camera.h"

namespace DiroDA {
namespace {

using engine::Tween;

constexpr Seconds DimmingDur{0.2f};
constexpr engine::Color DimBlock{0.45f, 0.43f, 0.52f, 1};

template <class Map>
typename Map::mapped_type FindIn(const Map& map, const typename Map::key_type& key) {
    // Unlike operator[], a lookup here adds no entry for a missing key and gives null.
    const auto found = map.find(key);
    return found == map.end() ? nullptr : found->second;
}

// Where that bone of the dock's entity shows in the picture, which is a world point of every canvas.
std::optional<Vec3> BoneOnScreen(EntryDockPosTag dock, EntitySpecBoneToken bone) {
    const auto entity = EntityDockRoute::TryObtainEntryInst(dock);
    // There is no position to give while the dock is empty or its entity has no avatar yet. The
    // callers then skip their effect.
    if (!entity || !entity->AvatarIsEquip())
        return std::nullopt;
    const Vec3 inWorld = entity->EntityAvatar().QuerySpecBoneWorldPos(bone);
    // The depth is dropped, so that the point lies in the plane z = 0.
    return Vec3(BattleCameraWidget::BattleCamera->WorldToScreenPoint(inWorld), 0);
}

} // namespace

void SandTableContextAdapter::Init() {
    BlockAnchorDict.clear();
    // On a duplicate position emplace keeps the first anchor, and the second is only logged. For
    // links, a later one replaces an earlier one with the same key.
    for (const Ref<SandTableUIBlockAnchor>& anchor : BlockAnchors)
        if (!BlockAnchorDict.emplace(anchor->PosFlag, anchor).second)
            Log::Error("[Error] [SandTableContextAdapter] [重复的Anchor Pos] [Pos: {0}]", anchor->PosFlag);
    for (const Ref<SandTableUILink>& link : Links) {
        PrevLinkDict[link->Prev] = link;
        NextLinkDict[link->Next] = link;
    }
    ItemPool.InitPool(BlockLayerTrans->Owner(), BlockRootGo->Owner());
    BlockUseEffectPool.InitPool(EffectLayerTrans->Owner(), CastEffect->Owner());
    BlockDropEffectPool.InitPool(EffectLayerTrans->Owner(), DropEffect->Owner());
    // Registering comes last, so the bridge gets a view whose lookups and pools are ready.
    SandTableUIContextBridge::RegistInstance(this);
}

void SandTableContextAdapter::Clear() {
    // The view is taken off the bridge before its pools are emptied, so no call through the bridge
    // reaches it afterwards.
    SandTableUIContextBridge::DeregistInstance(this);
    for (DepositGoPool* pool : {&ItemPool, &BlockUseEffectPool, &BlockDropEffectPool})
        pool->ErasePool(false);
}

Ref<SandTableUIBlockAnchor> SandTableContextAdapter::QueryBlockAnchor(SandTableBlockPos posFlag) const {
    return FindIn(BlockAnchorDict, posFlag);
}

BlockPath SandTableContextAdapter::QueryBlcokPath(SandTableBlockPos from, SandTableBlockPos to) const {
    BlockPath path;
    if (from == to)
        return path;
    const int32_t step = from < to ? 1 : -1;
    // From Pos5 to Pos2 the step is -1 and the indexes are 4, 3, 2 and 1, which gives four points;
    // the loop ends at 0. Going to Pos1 it ends at -1, so the index must be signed. The points
    // come from BlockAnchors by index, not from the dictionary, so that list has to be in position
    // order and without gaps.
    for (int32_t index = ToUnderlying(from); index != ToUnderlying(to) + step; index += step)
        path.push_back(BlockAnchors.at(static_cast<size_t>(index))->Position());
    return path;
}

Ref<SandTableUIBlockItem> SandTableContextAdapter::CreateBlockItem(int32_t id) {
    const SandTableBlockPtr block = BattleServiceSystem::GetBlock(id);
    if (!block) {
        Log::Error("[Error] [CreateBlockItem] [Block data is null] [ID: {0}]", id);
        return nullptr;
    }
    const Ref<SandTableUIBlockItem> item = ItemPool.Obtain()->GetComponent<SandTableUIBlockItem>();
    item->Clear();
    item->SetData(block.get());
    // For an item reused in its old colour, SetData returns early and the level is still 0 from
    // Clear, so this call starts the idle loop.
    item->UpdateLevel(1);
    item->Owner().SetParent(BlockLayerTrans->Owner());
    item->Owner().SetActive(true);
    // This entry is what GetBlockItem finds and what OnLateFrame shades.
    BlockItemInstanceDict[id] = item;
    return item;
}

// This is more than a lookup: the item moves from the block layer to the root of the board. Null
// when the id has no item.
Ref<SandTableUIBlockItem> SandTableContextAdapter::GetBlockItem(int32_t id) {
    const Ref<SandTableUIBlockItem> item = FindIn(BlockItemInstanceDict, id);
    if (item)
        item->Owner().SetParent(Owner());
    return item;
}

void SandTableContextAdapter::RefundBlockItem(SandTableUIBlockItem& item) {
    // A late arrival would be taken for the end signal of another task.
    Tween::KillAll(item.GetTransform());
    // The entry is found by the item's own BlockId, so that must still be the id it was created
    // with. It goes before the item is pooled, or the old id would lead to an item that may soon
    // show another block.
    BlockItemInstanceDict.erase(item.BlockId);
    ItemPool.Refund(item.Owner());
}

Ref<SandTableUILink> SandTableContextAdapter::GetLinkByPrev(SandTableBlockPos prevPos) const {
    return FindIn(PrevLinkDict, prevPos);
}

Ref<SandTableUILink> SandTableContextAdapter::GetLinkByNext(SandTableBlockPos nextPos) const {
    return FindIn(NextLinkDict, nextPos);
}

void SandTableContextAdapter::SetLinkState(bool state) {
    for (const Ref<SandTableUILink>& link : Links)
        link->Owner().SetActive(state);
}

void SandTableContextAdapter::PlayUseBlockEffect(SandTableBlockPos pos, int32_t level, BlockColor color) {
    const Ref<SceneObject> effect = BlockUseEffectPool.Obtain();
    effect->GetTransform().SetPosition(QueryBlockAnchor(pos)->Position());
    // The effect calls this when its time is up, and it must lead to the pool from which the
    // object was taken.
    const auto refund = [self = Ref(this)](SandTablePooledEffect& script) { self->RefundCastEffect(script); };
    effect->GetComponent<SandTableCastEffectScript>()->Play(color, level, refund);
}

void SandTableContextAdapter::PlayTrail(SandTableBlockPos from, EntryDockPosTag to, BlockColor color) {
    const std::optional<Vec3> target = BoneOnScreen(to, EntitySpecBoneToken::Aim);
    if (!target)
        return;
    // Trails are not pooled. Each is a new copy that removes itself when its lifetime ends.
    const Ref<SceneObject> object = SceneObject::Instantiate(TrailOf(color), EffectLayerTrans->Owner());
    object->GetTransform().SetPosition(QueryBlockAnchor(from)->Position());
    const Ref<SandTableTrailEffectScript> trail = object->GetComponent<SandTableTrailEffectScript>();
    trail->Play();
    // The target is read once, so the trail does not follow a pet that moves during the flight.
    Tween::Move(object->GetTransform(), *target, EffectMoveDur).OnComplete([trail] { trail->Stop(); });
}

void SandTableContextAdapter::PlayDropBlockEffect(EntryDockPosTag pos, BlockColor color) {
    const std::optional<Vec3> target = BoneOnScreen(pos, EntitySpecBoneToken::Top);
    if (!target)
        return;
    // Nothing is taken from the pool until the target is known, since only an effect that has been
    // played finds its way back.
    const Ref<SceneObject> effect = BlockDropEffectPool.Obtain();
    effect->GetTransform().SetPosition(*target);
    effect->GetTransform().SetLocalEulerAngles(EntityConstValue::AcquireXEuler(EntityConstValue::IsFlipXDockPos(pos)));
    const auto refund = [self = Ref(this)](SandTablePooledEffect& script) { self->RefundDropEffect(script); };
    effect->GetComponent<SandTableDropEffectScript>()->Play(color, refund);
}

void SandTableContextAdapter::UpdateHP(float current, float max) {
    // Without a maximum there is no fraction to show, and the division would fail. With 50 of 200
    // the bar is set to 0.25.
    if (max == 0)
        return;
    PlayerHpBar->SetValue(current / max);
    PlayerHpText->text = Format("{0}/{1}", current, max);
}

void SandTableContextAdapter::SetPetHpBarValue(EntryDockPosTag pos, float value) {
    const Ref<engine::ProgressBar> bar = FindIn(HpBarDict, pos);
    if (!bar) {
        Log::Error("[Error] [Cannot find HP bar] [Pos: {0}]", pos);
        return;
    }
    // A bar at or below zero is hidden, though it still takes the value.
    if (value <= 0)
        bar->Owner().SetActive(false);
    bar->SetValue(value);
}

void SandTableContextAdapter::Describe(FieldList& fields) {
    fields("BlockAnchors", BlockAnchors)("Links", Links)("BlockRootGo", BlockRootGo);
    fields("BlockLayerTrans", BlockLayerTrans)("EffectLayerTrans", EffectLayerTrans);
    fields("BlockCreateTrans", BlockCreateTrans)("LookAtPoint", LookAtPoint)("Turrent", Turrent);
    fields("CastEffect", CastEffect)("DropEffect", DropEffect);
    fields("PlayerHpBar", PlayerHpBar)("PlayerHpText", PlayerHpText);
    fields("RedTrailObject", RedTrailObject)("GreenTrailObject", GreenTrailObject);
    fields("BlueTrailObject", BlueTrailObject)("YellowTrailObject", YellowTrailObject);
}

void SandTableContextAdapter::OnFrame() {
    if (!Turrent)
        return;
    Transform& turret = Turrent->GetTransform();
    // Local positions can be compared only because both objects share a parent.
    const Vec3 way = LookAtPoint->GetTransform().LocalPosition() - turret.LocalPosition();
    // atan2 measures from the x axis, while the unrotated turret points up, hence the 90 degrees
    // less. A point straight above gives 90 - 90 = 0, and one to the right 0 - 90 = -90.
    turret.SetLocalEulerAngles({0, 0, glm::degrees(std::atan2(way.y, way.x)) - 90});
}

// Between waves the blocks take no taps, and are dim for as long. The short locks of a single change do not show, or
// the row would flicker. A block that came in this frame already has its shade when it is drawn.
void SandTableContextAdapter::OnLateFrame() {
    const float step = Time::Delta() / DimmingDur.value;
    // The fade runs at the same speed both ways and can turn back halfway. A frame of 0.05 seconds
    // is a step of 0.25, so four of them darken the row fully; the clamp stops it at either end.
    dimming_ = std::clamp(dimming_ + (BattleServiceSystem::WaveLock ? step : -step), 0.0f, 1.0f);
    const engine::Color shade = engine::Mix({}, DimBlock, dimming_);
    for (const auto& [id, item] : BlockItemInstanceDict)
        item->SkeletalAnim->color = shade;
    for (const Ref<SandTableUILink>& link : Links)
        link->LineAnim->color = shade;
}

Ref<SceneObject> SandTableContextAdapter::TrailOf(BlockColor color) const {
    switch (color) {
    case BlockColor::Red:
        return RedTrailObject;
    case BlockColor::Green:
        return GreenTrailObject;
    case BlockColor::Blue:
        return BlueTrailObject;
    // Yellow has no case of its own, and a colour out of range gets the same trail.
    default:
        return YellowTrailObject;
    }
}

} // namespace DiroDA
