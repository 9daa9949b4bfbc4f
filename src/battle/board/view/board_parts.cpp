/*
 * Drives the skeletons, moves and clicks of the board's parts. A block item caches what it shows,
 * so that skins and looping animations change only when they must, and reports each finished move
 * through the bridge's end signal, for which the board's tasks wait. Clicks go the other way, to
 * BattleServiceSystem, with only the block's id. The look point and the turret are decoration and
 * signal nothing.
 */
#include "battle/board/view/board_parts.h"

#include "battle/board/battle_service_system.h"
#include "battle/board/sand_table_actuator.h"
#include "engine/animation/tween.h"

namespace DiroDA {

using engine::Tween;

void SetBlockSkin(engine::SkeletonRenderer& skeleton, BlockColor color) {
    static constexpr std::array Skins{"red", "blue", "green", "yellow"};
    // The colour is the index into Skins, so Max, which also stands for no colour, must not get
    // through.
    if (color >= BlockColor::Red && color < BlockColor::Max)
        skeleton.SetSkin(Skins[static_cast<size_t>(color)]);
}

void SandTableUIBlockItem::SetData(const SandTableBlock* block) {
    if (!block) {
        Log::Error("[Error] [UpdateBlock] [Data is null]");
        return;
    }
    BlockId = block->BlockId;
    const BlockColor color = block->Color();
    if (color == BlockColor::Max) {
        Log::Error("[Error] [UpdateBlock] [BlockColor枚举越界]");
        return;
    }
    // A pooled item keeps its skin, so a block of the same colour needs no new one.
    if (color == ColorCache)
        return;
    SetBlockSkin(*SkeletalAnim, color);
    LevelCache = 1;
    ColorCache = color;
    PosCache = block->BlockPos;
}

void SandTableUIBlockItem::UpdateLevel(int32_t level) {
    // Setting the same level again would restart the loop. Levels other than 2 and 3 show the
    // first animation.
    if (std::exchange(LevelCache, level) != level)
        SkeletalAnim->SetAnimation(level == 3 ? Lv3IdleAnimName : level == 2 ? Lv2IdleAnimName : Lv1IdleAnimName, true);
}

void SandTableUIBlockItem::MoveTo(Vec3 pos, Seconds timer) {
    Tween::KillAll(GetTransform());
    Tween::Move(GetTransform(), pos, timer).OnComplete([self = Ref(this)] {
        // The signal only raises the waiting task's count; its Finish runs from a tick. The hit
        // animation plays once, with the idle loop queued behind it.
        BattleSandTableActuatorBridge::EndSignal();
        self->SkeletalAnim->SetAnimation(self->HitAnimName, false);
        self->SkeletalAnim->AddAnimation(self->Lv1IdleAnimName, true);
    });
}

void SandTableUIBlockItem::PathTo(BlockPath path, Seconds timer) {
    if (path.empty()) {
        // The task counts one signal for each block it expects, so a block that stays put must
        // report too, or the task would wait until its time is up.
        BattleSandTableActuatorBridge::EndSignal();
        return;
    }
    Tween::KillAll(GetTransform());
    Tween::MoveAlong(GetTransform(), std::move(path), timer).OnComplete(BattleSandTableActuatorBridge::EndSignal);
}

void SandTableUIBlockItem::OnClick() {
    BattleServiceSystem::OnBlockClick(BlockId);
}

void SandTableUIBlockItem::Describe(FieldList& fields) {
    fields("SelfButton", SelfButton)("SkeletalAnim", SkeletalAnim)("HitAnimName", HitAnimName);
    fields("Lv1IdleAnimName", Lv1IdleAnimName)("Lv2IdleAnimName", Lv2IdleAnimName)("Lv3IdleAnimName", Lv3IdleAnimName);
}

void SandTableUIBlockItem::OnCreate() {
    SelfButton->onClick.Add([self = Ref(this)] { self->OnClick(); });
}

void SandTableUIBlockItem::OnDestroy() {
    // The handler refers to this item, so it goes when the item does.
    if (SelfButton)
        SelfButton->onClick.Clear();
}

void SandTableUILookPoint::PathTo(BlockPath path, Seconds timer) {
    if (path.empty())
        return;
    Tween::KillAll(GetTransform());
    Tween::MoveAlong(GetTransform(), std::move(path), timer);
}

void SandTableUITurrent::PlayShotAnim(BlockColor color) {
    LauncherAnim->SetAnimation(ShotAnim, false);
    // The shot plays once and the idle loop is queued after it.
    LauncherAnim->AddAnimation(IdleAnim, true);
    CreateFx->Owner().SetActive(true);
    for (const Ref<engine::SkeletonRenderer>& effect : {LaunchFx, CreateFx}) {
        SetBlockSkin(*effect, color);
        effect->SetAnimation(LaunchFxAnim, false);
    }
}

void SandTableUITurrent::Describe(FieldList& fields) {
    fields("LauncherAnim", LauncherAnim)("LaunchFx", LaunchFx)("CreateFx", CreateFx);
    fields("ShotAnim", ShotAnim)("IdleAnim", IdleAnim)("LaunchFxAnim", LaunchFxAnim);
}

} // namespace DiroDA
