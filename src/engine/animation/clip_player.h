// Plays named clips that drive the position, rotation, scale, colour and active flag of nodes. The clips are written
// in the template. One runs at a time, and its last pose holds when it ends.
#pragma once

#include "engine/animation/keyframes.h"
#include "engine/scene/scene_object.h"

namespace engine {

struct Clip {
    struct Track {
        Ref<SceneObject> node;
        std::shared_ptr<const Channels> channels;
    };

    std::vector<Track> tracks;
    float duration = 0;
    float speed = 1;
    bool loop = false;
};

template <>
struct FieldTraits<Clip> {
    static void Read(Clip& clip, const Value& value, const ReadContext& context);
    static void Copy(Clip& to, const Clip& from, const CloneMap& map);
};

class ClipPlayer : public Component {
public:
    // The clip that Play() starts.
    std::string clip;
    // Whether it starts by itself, from the beginning, whenever the component becomes active and enabled.
    bool autoPlay = true;
    // For what must go on moving while the game is paused.
    bool unscaledTime = false;

    // Null when there is none of that name.
    Clip* FindClip(const std::string& name);

    // From the start, replacing the running clip; the first pose is set in this call. False for an unknown clip.
    bool Play(const std::string& name);
    bool Play() { return Play(clip); }
    void Stop() { playing_ = nullptr; }
    bool IsPlaying() const { return playing_ != nullptr; }

    void Describe(FieldList& fields) override;
    void OnTemplateRead() override;
    void OnEnable() override;
    void OnFrame() override;

private:
    void Pose(const Clip& posed, float time);

    OrderedMap<std::string, Clip> clips_;
    const Clip* playing_ = nullptr;
    float time_ = 0;
    uint32_t starts_ = 0;
};

} // namespace engine
