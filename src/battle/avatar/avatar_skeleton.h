// Plays a battle avatar's animations and tells where its named bones are. It stands on the node of the skeleton. A bone
// that the skeleton lacks is its root, and an animation that it lacks lasts one frame.
#pragma once

#include "battle/avatar/avatar_components.h"
#include "battle/effects/skeletal_const.h"

namespace DiroDA {

class AvatarSkeletalSaProxyComp : public AvatarGoInstCompWidgetBasal {
public:
    // Failures are logged.
    void SetAnimation(std::string_view animationName, float speedFactor, bool doLoop);
    void AddAnimation(std::string_view animationName, float speedFactor, bool doLoop, float delay);
    void SetEmptyAnimation();
    void ClearTracks();

    // These two know only the animations of SkeletalConst.
    float QueryAnimationTimeLength(std::string_view animationName) const;
    bool VerifyAnimation(std::string_view animationName) const { return FindAnimation(animationName) != nullptr; }

    bool HasSpecBone(EntitySpecBoneToken boneToken) const;
    engine::Bone QuerySpecBone(EntitySpecBoneToken boneToken) const;
    Vec3 QuerySpecBoneWorldPos(EntitySpecBoneToken boneToken, bool adjustDelta = false, Vec3 delta = Vec3(0),
                               bool deltaIsWorldSpace = false) const;

    void OnCreate() override;

private:
    Ref<engine::SkeletonRenderer> AvatarSa() const { return AvatarGoInstProxy->AvatarSkeletalSa(); }
    const engine::SkeletonAnimation* FindAnimation(std::string_view animationName) const;
    void Play(std::string_view animationName, const std::function<void(engine::SkeletonRenderer&)>& start);

    // Empty until the skeleton has been looked at.
    std::vector<engine::Bone> bones_;
};

} // namespace DiroDA
