/*
 * Plays clips of keys on the nodes they name. Clips are read from a template, checked by
 * OnTemplateRead and copied with their node references remapped. Play picks one and poses it at
 * time 0, then OnFrame moves `time_` on and poses it again. `starts_` counts the plays, so that
 * Pose notices when a callback has started another clip and leaves the rest of the old one.
 */
#include "engine/animation/clip_player.h"

#include "engine/core/time.h"
#include "engine/render/drawable.h"
#include "engine/ui/canvas.h"

namespace engine {
namespace {

void PoseTransform(Transform& transform, const Channels& channels, float time) {
    if (channels.x || channels.y) {
        // The present coordinate is the fallback, so a clip with keys for y alone leaves x as it
        // is.
        const auto moved = [&](Vec2 now) { return Vec2(channels.x.At(time, now.x), channels.y.At(time, now.y)); };
        if (RectTransform* rect = transform.AsRect())
            rect->SetAnchoredPosition(moved(rect->AnchoredPosition()));
        else
            transform.SetLocalPosition(Vec3(moved(transform.LocalPosition()), transform.LocalPosition().z));
    }
    if (channels.rotation)
        transform.SetLocalEulerAngles({0, 0, channels.rotation.At(time)});
    if (channels.scale)
        transform.SetLocalScale(Vec3(channels.scale.At(time), 1));
}

void PoseColor(SceneObject& node, const Channels& channels, float time) {
    if (!channels.color && !channels.alpha)
        return;
    // Alpha goes to the CanvasGroup if the node has one and otherwise into the drawable's colour,
    // so it is applied in one place only.
    const auto group = node.GetComponent<CanvasGroup>();
    if (group)
        group->alpha = channels.alpha.At(time, group->alpha);
    if (const auto drawable = node.GetComponent<Drawable>()) {
        const Color color = channels.color.At(time, drawable->color);
        drawable->color = group ? color : color.WithAlpha(channels.alpha.At(time, color.a));
    }
}

} // namespace

void FieldTraits<Clip>::Read(Clip& clip, const Value& value, const ReadContext& context) {
    clip = {};
    for (const auto& [key, member] : value.Members()) {
        if (key == "loop") {
            clip.loop = member.Flag();
            continue;
        }
        // Every key but "loop" is a node's name. It takes over the member's place so that an error
        // can point there.
        Value nodeName(key);
        nodeName.place = member.place;
        const auto channels = FromValue<std::shared_ptr<const Channels>>(member, context);
        if (!channels)
            nodeName.Fail("the node has no keys");
        clip.tracks.push_back({FindReferencedNode(nodeName, context), channels});
        // The clip lasts as long as its longest track: ends at 0.5 and 1.2 give 1.2.
        clip.duration = std::max(clip.duration, channels->End());
    }
}

void FieldTraits<Clip>::Copy(Clip& to, const Clip& from, const CloneMap& map) {
    // This brings over the source's nodes; the loop then maps each through `map`, while the
    // channels stay shared.
    to = from;
    for (Clip::Track& track : to.tracks)
        CopyField(track.node, track.node, map);
}

void ClipPlayer::Describe(FieldList& fields) {
    fields("clip", clip)("autoPlay", autoPlay)("unscaledTime", unscaledTime)("clips", clips_);
}

void ClipPlayer::OnTemplateRead() {
    if (!clip.empty() && !FindClip(clip))
        throw DataError("there is no clip '" + clip + "'");
    for (const auto& [name, checked] : clips_) {
        for (const auto& [node, channels] : checked.tracks) {
            // Mirrors PoseColor: alpha needs a Drawable only where no CanvasGroup takes it.
            const bool fades = channels->alpha && !node->GetComponent<CanvasGroup>();
            if ((fades || channels->color) && !node->GetComponent<Drawable>())
                throw DataError("clip '" + name + "' colours '" + node->Name() + "', which draws nothing");
        }
    }
}

Clip* ClipPlayer::FindClip(const std::string& name) {
    return clips_.Find(name);
}

bool ClipPlayer::Play(const std::string& name) {
    const Clip* found = FindClip(name);
    if (!found)
        return false;
    playing_ = found;
    time_ = 0;
    ++starts_;
    Pose(*found, 0);
    return true;
}

void ClipPlayer::OnEnable() {
    if (autoPlay)
        Play();
}

void ClipPlayer::OnFrame() {
    if (!playing_)
        return;
    const Clip& current = *playing_;
    time_ += (unscaledTime ? Time::UnscaledDelta() : Time::Delta()) * current.speed;
    // With a duration of 1.2, time 1.25 wraps to 0.05. A looping clip of zero length takes the
    // other branch and stops, since fmod by 0 gives no number.
    if (current.loop && current.duration > 0)
        time_ = std::fmod(time_, current.duration);
    else if (time_ >= current.duration)
        Stop();
    Pose(current, time_);
}

void ClipPlayer::Pose(const Clip& posed, float time) {
    const uint32_t start = starts_;
    for (const auto& [node, channels] : posed.tracks) {
        if (!node)
            continue;
        PoseTransform(node->GetTransform(), *channels, time);
        PoseColor(*node, *channels, time);
        if (channels->active)
            node->SetActive(channels->active.At(time));
        // Activation runs callbacks, and one of them may have started another clip.
        if (start != starts_)
            return;
    }
}

} // namespace engine
