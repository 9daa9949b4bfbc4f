/*
 * Plays one entry at a time on a track, with a queue behind it and a fade from the entry before.
 * Set and Add fill the track, Advance moves time on and hands over to queued entries, and PoseOf
 * samples the result for a bone. An entry counts as shown once Advance has finished with it as the
 * current one, and only a shown entry is faded from.
 */
#include "engine/animation/skeleton/animation_track.h"

namespace engine {
namespace {

BonePose Sample(const TrackEntry* entry, const BoneData& bone, int index) {
    const Channels* channels = entry && entry->animation ? entry->animation->channels[index].get() : nullptr;
    if (!channels)
        return {.color = Color().WithAlpha(bone.alpha)};
    const float time = entry->LocalTime();
    Color color = channels->color.At(time);
    // Keyed alpha replaces the bone's own, which serves only when there are no alpha keys. An
    // inactive bone becomes fully transparent.
    color.a *= channels->active.At(time, true) ? channels->alpha.At(time, bone.alpha) : 0;
    return {{channels->x.At(time), channels->y.At(time)},
            channels->rotation.At(time),
            channels->scale.At(time, Vec2(1)),
            color};
}

} // namespace

float TrackEntry::LocalTime() const {
    return loop && Duration() > 0 ? std::fmod(time, Duration()) : std::min(time, Duration());
}

TrackEntry& AnimationTrack::Set(const TrackEntry& entry, float mixSeconds) {
    queue_.clear();
    Switch(entry, mixSeconds);
    return *current_;
}

TrackEntry& AnimationTrack::Add(const TrackEntry& entry, float mixSeconds) {
    // The mix time matters here only when the track is empty; a queued entry gets the one passed
    // to Advance.
    return current_ ? queue_.emplace_back(entry) : Set(entry, mixSeconds);
}

void AnimationTrack::ForgetPose() {
    shown_ = false;
    mixLeft_ = 0;
}

void AnimationTrack::Switch(const TrackEntry& entry, float mixSeconds) {
    if (current_ && shown_) {
        // A copy whose time no longer advances, so the fade starts from a still pose. An entry
        // replaced before it was shown leaves the earlier copy in place.
        leaving_ = *current_;
        mixLeft_ = mixSeconds;
        mixLength_ = mixSeconds;
    }
    current_ = entry;
    shown_ = false;
}

// The time of the current entry at which the first one in the queue takes over.
float AnimationTrack::HandOverTime() const {
    if (queue_.front().delay > 0)
        return queue_.front().delay;
    const float duration = current_->Duration();
    // A loop finishes its round first: at time 5 with a duration of 2 it hands over at 6.
    return current_->loop && duration > 0 ? (std::floor(current_->time / duration) + 1) * duration : duration;
}

void AnimationTrack::Advance(float delta, float mixSeconds) {
    if (!current_)
        return;
    mixLeft_ = std::max(mixLeft_ - delta, 0.0f);
    // An entry that stands still or runs backwards never gets to its hand-over, and the division
    // below needs a scale above 0.
    while (!queue_.empty() && current_->timeScale > 0) {
        const float wait = std::max(HandOverTime() - current_->time, 0.0f) / current_->timeScale;
        if (wait > delta)
            break;
        // The rest of the step goes to the next entry: with a delta of 0.1 and a wait of 0.04, it
        // starts with 0.06. Several short entries can pass in one call.
        delta -= wait;
        current_->time += wait * current_->timeScale;
        Switch(queue_.front(), mixSeconds);
        queue_.pop_front();
    }
    current_->time += delta * current_->timeScale;
    shown_ = true;
}

BonePose AnimationTrack::PoseOf(const BoneData& bone, int index) const {
    const BonePose pose = Sample(Current(), bone, index);
    if (mixLeft_ <= 0)
        return pose;
    const BonePose old = Sample(&leaving_, bone, index);
    // Falls from 1 to 0. Rotations mix as plain numbers, so halfway between 350 and 10 is 180.
    const float share = mixLeft_ / mixLength_;
    return {glm::mix(pose.offset, old.offset, share), glm::mix(pose.rotation, old.rotation, share),
            glm::mix(pose.scale, old.scale, share), Mix(pose.color, old.color, share)};
}

} // namespace engine
