// The components of which a board template is made: the places, the blocks on them, the segments that join linked
// neighbours, and the turret that shoots each new block at the next free place.
#pragma once

#include "battle/board/sand_table_block.h"
#include "engine/animation/skeleton/skeleton_renderer.h"
#include "engine/ui/controls/selectable.h"
#include "framework/foundation/vocabulary.h"

namespace DiroDA {

// World points; empty when there is no way to go.
using BlockPath = std::vector<Vec3>;

// Every skeleton of the board has the skins "red", "blue", "green" and "yellow". Any other colour changes nothing.
void SetBlockSkin(engine::SkeletonRenderer& skeleton, BlockColor color);

class SandTableUIBlockAnchor : public Component {
public:
    SandTableBlockPos PosFlag = SandTableBlockPos::Pos1;

    Vec3 Position() const { return GetTransform().Position(); }
    void Describe(FieldList& fields) override { fields("PosFlag", PosFlag); }
};

class SandTableUIBlockItem : public Component {
public:
    int32_t BlockId = SandTableBlock::InvalidBlockId;
    Ref<engine::Button> SelfButton;
    Ref<engine::SkeletonRenderer> SkeletalAnim;
    BlockColor ColorCache = BlockColor::Max;
    SandTableBlockPos PosCache = SandTableBlockPos::Max;
    std::string Lv1IdleAnimName = "Idle_01";
    std::string Lv2IdleAnimName = "Idle_02";
    std::string Lv3IdleAnimName = "Idle_03";
    std::string HitAnimName = "Idle_00";
    // The link length that it shows.
    int32_t LevelCache = 0;

    void SetData(const SandTableBlock* block);
    void UpdateLevel(int32_t level);
    // Both raise the board's end signal on arrival; an empty path does so at once.
    void MoveTo(Vec3 pos, Seconds timer);
    void PathTo(BlockPath path, Seconds timer);
    void Clear() { LevelCache = 0; }
    void OnClick();

    void Describe(FieldList& fields) override;
    void OnCreate() override;
    void OnDestroy() override;
};

class SandTableUILink : public Component {
public:
    SandTableBlockPos Prev = SandTableBlockPos::Pos1;
    SandTableBlockPos Next = SandTableBlockPos::Pos1;
    Ref<engine::SkeletonRenderer> LineAnim;

    void SetColor(BlockColor color) { SetBlockSkin(*LineAnim, color); }
    void Describe(FieldList& fields) override { fields("Prev", Prev)("Next", Next)("LineAnim", LineAnim); }
};

// Stands on the next free place.
class SandTableUILookPoint : public Component {
public:
    SandTableBlockPos PosCache = SandTableBlockPos::Pos1;

    void PathTo(BlockPath path, Seconds timer);
    void Describe(FieldList& fields) override { fields("PosCache", PosCache); }
};

class SandTableUITurrent : public Component {
public:
    Ref<engine::SkeletonRenderer> LauncherAnim;
    Ref<engine::SkeletonRenderer> LaunchFx;
    Ref<engine::SkeletonRenderer> CreateFx;
    std::string ShotAnim = "Idle_03";
    std::string IdleAnim = "Idle_02";
    std::string LaunchFxAnim = "Play";

    void PlayShotAnim(BlockColor color);
    void Describe(FieldList& fields) override;
};

} // namespace DiroDA
