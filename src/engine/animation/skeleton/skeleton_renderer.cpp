/*
 * Draws a figure as a tree of placed bones and drives its animation. Calls that name an animation
 * or a skin check the name against the data; the playing is left to the track, which OnFrame
 * advances. Drawing asks the track for each bone's pose, places the bone within its parent and
 * paints the pictures of the chosen skin. The track's entries point into the data, so SetData has
 * to clear them.
 */
#include "engine/animation/skeleton/skeleton_renderer.h"

#include "engine/core/format.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/ui/canvas.h"

namespace engine {

void SkeletonRenderer::Describe(FieldList& fields) {
    Drawable::Describe(fields);
    fields("skeleton", data_)("skin", skin_)("animation", animation_)("loop", loop_)("stagger", stagger_);
}

// Setting the skin to itself only checks the name. Both checks make a bad template fail while it
// is read, not when the figure first appears.
void SkeletonRenderer::OnTemplateRead() {
    SetSkin(skin_);
    if (!animation_.empty())
        RequireAnimation(animation_);
}

void SkeletonRenderer::SetData(SkeletonDataPtr data) {
    track_.Clear();
    skin_.clear();
    data_ = std::move(data);
}

const SkeletonAnimation& SkeletonRenderer::RequireAnimation(std::string_view name) const {
    const SkeletonAnimation* animation = Require(data_).FindAnimation(name);
    if (!animation)
        throw DataError(Format("the skeleton has no animation '{0}'", name));
    return *animation;
}

TrackEntry& SkeletonRenderer::SetAnimation(std::string_view name, bool loop) {
    const TrackEntry entry{&RequireAnimation(name), loop};
    return track_.Set(entry, data_->mix);
}

TrackEntry& SkeletonRenderer::AddAnimation(std::string_view name, bool loop, float delay) {
    const TrackEntry entry{&RequireAnimation(name), loop, delay};
    return track_.Add(entry, data_->mix);
}

std::string_view SkeletonRenderer::CurrentAnimation() const {
    const TrackEntry* entry = track_.Current();
    return entry && entry->animation ? std::string_view(entry->animation->name) : std::string_view();
}

void SkeletonRenderer::SetSkin(const std::string& name) {
    if (!name.empty() && !Require(data_).skins.contains(name))
        throw DataError(Format("the skeleton has no skin '{0}'", name));
    skin_ = name;
}

std::optional<Bone> SkeletonRenderer::FindBone(std::string_view name) const {
    const int index = data_ ? data_->FindBone(name) : -1;
    return index >= 0 ? std::optional(Bone{index}) : std::nullopt;
}

// Rest positions count from the skeleton's origin, so the parent's is taken off: a bone at (15,
// 50) under one at (10, 20) gets (5, 30). The flip lies outside the pose, so it turns an offset of
// 3 along x into -3.
Affine SkeletonRenderer::PlaceInParent(int index, const BonePose& pose) const {
    const BoneData& bone = data_->bones[index];
    const Vec2 rest = bone.parent >= 0 ? bone.at - data_->bones[bone.parent].at : bone.at;
    const Affine atRest{{bone.flip ? -1 : 1, 0}, {0, 1}, rest};
    return atRest * Affine::Place(pose.offset, pose.rotation, pose.scale);
}

Vec2 SkeletonRenderer::BonePosition(Bone bone) const {
    Vec2 position(0);
    // Starts at the bone's own origin and climbs to the root, each step turning the point into the
    // parent's space. Without a skeleton the result is zero.
    for (int index = bone.index; data_ && index >= 0; index = data_->bones[index].parent)
        position = PlaceInParent(index, track_.PoseOf(data_->bones.at(index), index))(position);
    return Owner().GetComponentInParent<Canvas>() ? position : position / WorldPixelsPerUnit;
}

void SkeletonRenderer::OnEnable() {
    if (animation_.empty() || track_.Current())
        return;
    TrackEntry& entry = SetAnimation(animation_, loop_);
    if (stagger_)
        entry.time = Random(InstanceId()).Range(0.0f, entry.Duration());
}

// A figure with its own animation drops everything, since OnEnable starts that one only when
// nothing is current. Otherwise the entry that was set stays and goes on later.
void SkeletonRenderer::OnDisable() {
    if (animation_.empty())
        track_.ForgetPose();
    else
        track_.Clear();
}

void SkeletonRenderer::OnFrame() {
    if (data_)
        track_.Advance(Time::Delta(), data_->mix);
}

// The pose is worked out only here and in BonePosition, so a figure that nobody looks at costs next to nothing.
void SkeletonRenderer::Draw(const Painter& painter) {
    if (!data_)
        return;
    struct Placed {
        Affine placement;
        Color color;
    };
    std::vector<Placed> placed(data_->bones.size());
    // Slots are filled parents first, so that a parent's placement and colour are ready when its
    // child reads them. The painting below goes by index instead, which is the order from back to
    // front.
    for (const int index : data_->parentsFirst) {
        const BoneData& bone = data_->bones[index];
        const BonePose pose = track_.PoseOf(bone, index);
        const Placed parent = bone.parent >= 0 ? placed[bone.parent] : Placed{{}, color};
        placed[index] = {parent.placement * PlaceInParent(index, pose), parent.color * pose.color};
    }

    const SkeletonData::Skin& skin = skin_.empty() ? data_->plainSkin : Require(data_->skins.Find(skin_));
    Painter pixels = painter.InPixels();
    for (size_t i = 0; i < skin.size(); ++i) {
        const BonePicture& picture = skin[i];
        if (!picture.sprite || placed[i].color.a <= 0)
            continue;
        pixels.blend = picture.blend;
        const Affine onBone = Affine::Place(picture.offset, picture.rotation, picture.scale);
        pixels.DrawSprite(*picture.sprite, placed[i].placement * onBone, placed[i].color * picture.color);
    }
}

} // namespace engine
