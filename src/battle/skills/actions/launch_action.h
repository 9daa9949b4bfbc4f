// The one body of the 22 actions that shoot, move or place an effect. They differ only in their shape: the kind of
// effect, its path, and the names and kinds of its points. launch_shapes.cpp lists them.
#pragma once

#include "battle/skills/actions/action_bases.h"
#include "battle/skills/effect_point.h"

namespace DiroDA {

struct LaunchPointShape {
    enum Kind { Vector, Bone, BoneWithDock };

    Kind kind;
    // A vector is set under this name. For a bone it is the start of EntrySltTag, EntryId, EntryAtDock, EntryBone and
    // Offset.
    std::string name;
    // The start of AdjustMinX, AdjustMaxX, AdjustMinY and AdjustMaxY, the bounds of a random offset. When empty, it is
    // the name of the vector or of the bone's offset.
    std::string adjustName;
    // Names the bone's entity in an error line.
    std::string errorAffix;
    bool adjustsZ = false;
};

struct LaunchShape {
    enum Path { Still, Line, Bezier, Toward };

    EffectUse use;
    Path path;
    std::vector<LaunchPointShape> points;
};

class LaunchAction : public SkillLogicActionBase {
public:
    explicit LaunchAction(std::shared_ptr<const LaunchShape> shape) : shape_(std::move(shape)) {}
    void Describe(FieldList& fields) override;

private:
    static constexpr size_t MostPoints = 4;
    using Points = std::array<EffectPoint, MostPoints>;

    struct PointSettings {
        void Describe(FieldList& fields, const LaunchPointShape& shape);
        Vec3 DrawValue() const;

        EntryInstIdSourceSltInSkillLogic entrySltTag{};
        GraphVar<int> entryId;
        EntryDockPosTag entryAtDock = EntryDockPosTag::eBlank;
        EntitySpecBoneToken entryBone = EntitySpecBoneToken::Root;
        GraphVar<Vec3> value;
        std::array<GraphVar<float>, 3> adjustMin;
        std::array<GraphVar<float>, 3> adjustMax;
    };

    void OnEnter() override;
    void Act(SkillOperationContext& host) override;

    bool IsShot() const { return shape_->use == EffectUse::Shot; }
    bool IsTimed() const { return shape_->path == LaunchShape::Line || shape_->path == LaunchShape::Bezier; }
    bool HasOrientation() const;
    bool PickEntities(const SkillOperationContext& host, Points& points) const;
    int Launch(SkillOperationContext& host, const EffectRequest& request, const Points& points) const;
    int Place(SkillOperationContext& host, const EffectRequest& request, const Points& points) const;

    std::shared_ptr<const LaunchShape> shape_;
    VfxTagSourceSlt SltVfxTagSource{};
    GraphVar<std::string> eftName_;
    GraphVar<float> AliveTime;
    GraphVar<float> ScaleFactor = 1;
    SltVfxLayerTag SltVfxLayer{};
    VfxMotionDurationSlt VfxMotionDurationSltTag{};
    GraphVar<float> MotionDuration;
    GraphVar<float> speed_;
    std::array<PointSettings, MostPoints> points_;
    VfxOrientationAdjustTag vfxOrientationAdjust{};
    GraphVar<int> eftInstId_;
    float motionTime_ = 0;
};

} // namespace DiroDA
