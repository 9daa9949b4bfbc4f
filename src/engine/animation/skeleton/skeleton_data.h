// What a cut-out figure is made of: a tree of bones that each may carry a picture, skins that swap those pictures,
// and animations. It never changes and is shared by all figures of its kind. Lengths are pixels, with y up.
#pragma once

#include "engine/animation/keyframes.h"
#include "engine/render/images/sprite.h"
#include "engine/render/painter.h"

namespace engine {

// In content either a sprite's name or these fields.
struct BonePicture {
    SpritePtr sprite;
    Vec2 offset{0};
    float rotation = 0;
    Vec2 scale{1};
    Color color;
    BlendMode blend = BlendMode::Normal;
};

template <>
struct FieldTraits<BonePicture> {
    static void Read(BonePicture& picture, const Value& value, const ReadContext& context);
};

struct BoneData {
    std::string name;
    // -1 for the root.
    int parent = -1;
    // At rest, from the skeleton's origin.
    Vec2 at{0};
    // Mirrors its picture and its motion, so that left and right limbs can share both.
    bool flip = false;
    // Until an animation says otherwise.
    float alpha = 1;
    BonePicture picture;
};

struct SkeletonAnimation {
    std::string name;
    float duration = 0;
    // By bone; null for one that stays at rest.
    std::vector<std::shared_ptr<const Channels>> channels;
};

struct SkeletonData {
    // A picture for every bone.
    using Skin = std::vector<BonePicture>;

    // From back to front, the root first.
    std::vector<BoneData> bones;
    // Their indices, every parent before its children.
    std::vector<int> parentsFirst;
    Skin plainSkin;
    OrderedMap<std::string, Skin> skins;
    std::vector<SkeletonAnimation> animations;
    // The seconds over which one animation blends into the next.
    float mix = 0;

    // These two throw DataError. Loads of one name share their data while anyone holds it.
    static std::shared_ptr<const SkeletonData> Load(const std::string& name);
    static std::shared_ptr<const SkeletonData> Read(const Value& source);
    static std::string PackPath(const std::string& name) { return "skeletons/" + name + ".json"; }

    // -1 and null when there is none of exactly that name.
    int FindBone(std::string_view name) const;
    const SkeletonAnimation* FindAnimation(std::string_view name) const;
};

using SkeletonDataPtr = std::shared_ptr<const SkeletonData>;

// In a template, the name of a skeleton of the pack.
template <>
struct FieldTraits<SkeletonDataPtr> {
    static void Read(SkeletonDataPtr& field, const Value& value, const ReadContext& context);
};

} // namespace engine
