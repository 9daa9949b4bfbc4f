// Shows and animates a cut-out figure with its origin on the node, in the world or inside a canvas. It plays one
// animation at a time, with others queued behind it.
#pragma once

#include "engine/animation/skeleton/animation_track.h"
#include "engine/render/drawable.h"

namespace engine {

// A bone of one kind of skeleton; the root unless it came from FindBone.
struct Bone {
    int index = 0;
    bool operator==(const Bone&) const = default;
};

class SkeletonRenderer : public Drawable {
public:
    // Null when it has no skeleton; then the calls that name an animation or a skin throw.
    const SkeletonData* Data() const { return data_.get(); }
    void SetData(SkeletonDataPtr data);

    // Both throw for an unknown name. The entry is for setting its timeScale at once; do not keep it.
    TrackEntry& SetAnimation(std::string_view name, bool loop);
    // Starts `delay` seconds into the entry before it; with 0, when that one ends or finishes its round.
    TrackEntry& AddAnimation(std::string_view name, bool loop, float delay = 0);
    // Both return to the rest pose at once.
    void SetEmptyAnimation() { track_.Set({}, 0); }
    void ClearTracks() { track_.Clear(); }
    // Empty when none is set.
    std::string_view CurrentAnimation() const;

    // Throws for an unknown name; "" is the bones' own pictures.
    void SetSkin(const std::string& name);
    const std::string& Skin() const { return skin_; }

    std::optional<Bone> FindBone(std::string_view name) const;
    // Where it is now, in the local space of this node.
    Vec2 BonePosition(Bone bone) const;

    void Describe(FieldList& fields) override;
    void OnTemplateRead() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnFrame() override;
    void Draw(const Painter& painter) override;

private:
    const SkeletonAnimation& RequireAnimation(std::string_view name) const;
    Affine PlaceInParent(int index, const BonePose& pose) const;

    SkeletonDataPtr data_;
    std::string skin_;
    // Starts by itself when the figure appears with nothing set, and again after it was hidden.
    std::string animation_;
    bool loop_ = true;
    // Starts that animation somewhere in its round, so that a row of figures does not breathe in step.
    bool stagger_ = false;
    AnimationTrack track_;
};

} // namespace engine
