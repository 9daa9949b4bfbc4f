/*
 * Resolves the named bones of a skeleton once, at creation, and afterwards answers animation and
 * bone requests for the avatar. Playing goes through one guarded helper, which turns bad names and
 * engine exceptions into log lines. The bone queries read the cached `bones_`, whose emptiness
 * means that no skeleton was found.
 */
#include "battle/avatar/avatar_skeleton.h"

#include "engine/core/text.h"

namespace DiroDA {

using engine::SkeletonRenderer;

void AvatarSkeletalSaProxyComp::OnCreate() {
    const Ref<SkeletonRenderer> skeleton = AvatarSa();
    if (!skeleton)
        return;
    // Each token gets a default bone first, so that one the skeleton lacks still has a valid
    // entry.
    bones_.assign(EntityAvatarConstValue::BoneCount, engine::Bone());
    for (const EntitySpecBoneToken token : EntityAvatarConstValue::EntitySpecBoneSearchQueue) {
        // The names of a token are tried in order and the first match wins: if the first is absent
        // and the second is found, the second is stored and the rest are skipped.
        for (const char* name : EntityAvatarConstValue::EntitySpecBoneNameKeys[ToUnderlying(token)]) {
            if (const auto bone = skeleton->FindBone(name)) {
                bones_[ToUnderlying(token)] = *bone;
                break;
            }
        }
    }
}

void AvatarSkeletalSaProxyComp::SetAnimation(std::string_view animationName, float speedFactor, bool doLoop) {
    Play(animationName,
         [&](SkeletonRenderer& skeleton) { skeleton.SetAnimation(animationName, doLoop).timeScale = speedFactor; });
}

void AvatarSkeletalSaProxyComp::AddAnimation(std::string_view animationName, float speedFactor, bool doLoop,
                                             float delay) {
    Play(animationName, [&](SkeletonRenderer& skeleton) {
        skeleton.AddAnimation(animationName, doLoop, delay).timeScale = speedFactor;
    });
}

// `start` runs before this returns, which is why the callers' lambdas may capture their arguments
// by reference.
void AvatarSkeletalSaProxyComp::Play(std::string_view animationName,
                                     const std::function<void(SkeletonRenderer&)>& start) {
    if (engine::IsBlank(animationName)) {
        Log::Error("[播放动画错误][Animation Name 无效][RootName: {0} ]", SelfName());
        return;
    }
    const auto report = [&](const std::exception&) {
        Log::Error("[播放动画错误][Skeletal SkeletalAnimation 出现错误][Animation: {0} ][RootName: {1} ]",
                   animationName, SelfName());
    };
    if (const Ref<SkeletonRenderer> skeleton = AvatarSa())
        Guard([&] { start(*skeleton); }, report, GuardOrder::RecordFirst);
}

void AvatarSkeletalSaProxyComp::SetEmptyAnimation() {
    if (const Ref<SkeletonRenderer> skeleton = AvatarSa())
        skeleton->SetEmptyAnimation();
}

void AvatarSkeletalSaProxyComp::ClearTracks() {
    if (const Ref<SkeletonRenderer> skeleton = AvatarSa())
        skeleton->ClearTracks();
}

const engine::SkeletonAnimation* AvatarSkeletalSaProxyComp::FindAnimation(std::string_view animationName) const {
    const auto& known = SkeletalConst::SkeletalAvatarAnimationName;
    // A name outside the list gives null even if the skeleton has such an animation.
    if (std::ranges::find(known, animationName) == known.end())
        return nullptr;
    const Ref<SkeletonRenderer> skeleton = AvatarSa();
    return skeleton ? skeleton->Data()->FindAnimation(animationName) : nullptr;
}

float AvatarSkeletalSaProxyComp::QueryAnimationTimeLength(std::string_view animationName) const {
    const engine::SkeletonAnimation* animation = FindAnimation(animationName);
    return animation ? animation->duration : SkeletalConst::DefaultAnimationTimeLength;
}

bool AvatarSkeletalSaProxyComp::HasSpecBone(EntitySpecBoneToken boneToken) const {
    // Tests for an entry, not for a match in the skeleton: with 4 entries, token 3 passes and
    // token 4 does not. Before the bones are resolved, no token passes.
    return static_cast<size_t>(boneToken) < bones_.size();
}

engine::Bone AvatarSkeletalSaProxyComp::QuerySpecBone(EntitySpecBoneToken boneToken) const {
    return HasSpecBone(boneToken) ? bones_[ToUnderlying(boneToken)] : engine::Bone();
}

Vec3 AvatarSkeletalSaProxyComp::QuerySpecBoneWorldPos(EntitySpecBoneToken boneToken, bool adjustDelta, Vec3 delta,
                                                      bool deltaIsWorldSpace) const {
    const Vec3 position = GoPosition();
    // Also protects the dereference below, since `bones_` is filled only after a skeleton was
    // found.
    if (bones_.empty())
        return position;
    const Vec3 local(AvatarSa()->BonePosition(QuerySpecBone(boneToken)), position.z);
    const Vec3 world = GetTransform().TransformPoint(local);
    const auto isZero = [](float value) { return engine::Approximately(value, 0); };
    // Without an offset the result keeps the object's own z, whatever the transform did to it.
    if (!adjustDelta || (isZero(delta.x) && isZero(delta.y) && isZero(delta.z)))
        return {world.x, world.y, position.z};
    // A world offset is added after the transform, a local one before it, so scale and rotation
    // act on the latter. For an unrotated object at the origin with scale 2, bone (1, 3) and delta
    // (1, 0, 0) give (3, 6, 0) in world space and (4, 6, 0) in local space.
    return deltaIsWorldSpace ? world + delta : GetTransform().TransformPoint(local + delta);
}

} // namespace DiroDA
