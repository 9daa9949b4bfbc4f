// The animation that a skeleton is playing, those that wait behind it, and the one that it is blending out of.
#pragma once

#include "engine/animation/skeleton/skeleton_data.h"

#include <deque>

namespace engine {

struct TrackEntry {
    // Null for the empty animation, which leaves every bone at rest.
    const SkeletonAnimation* animation = nullptr;
    bool loop = false;
    float delay = 0;
    float timeScale = 1;
    // Played so far, over all rounds.
    float time = 0;

    float Duration() const { return animation ? animation->duration : 0; }
    // The place in the animation that it shows.
    float LocalTime() const;
};

// How far a bone is from its rest.
struct BonePose {
    Vec2 offset{0};
    float rotation = 0;
    Vec2 scale{1};
    Color color;
};

class AnimationTrack {
public:
    // The entry that these two give is good until the track next changes or advances.
    TrackEntry& Set(const TrackEntry& entry, float mixSeconds);
    TrackEntry& Add(const TrackEntry& entry, float mixSeconds);
    void Clear() { *this = {}; }
    // The next change is a cut, not a blend: for a figure that has been out of sight.
    void ForgetPose();

    void Advance(float delta, float mixSeconds);
    // Null when nothing is set. An animation that has ended stays current and holds its last pose.
    const TrackEntry* Current() const { return current_ ? &*current_ : nullptr; }
    BonePose PoseOf(const BoneData& bone, int index) const;

private:
    void Switch(const TrackEntry& entry, float mixSeconds);
    float HandOverTime() const;

    std::optional<TrackEntry> current_;
    std::deque<TrackEntry> queue_;
    TrackEntry leaving_;
    float mixLeft_ = 0;
    float mixLength_ = 0;
    bool shown_ = false;
};

} // namespace engine
