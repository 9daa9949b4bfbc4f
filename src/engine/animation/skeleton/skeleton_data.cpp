/*
 * Turns the JSON description of a cut-out figure into its shared data. Read takes the bones first,
 * because skins and animations look bones up by name and hold one slot per bone, in the same
 * order. A bone's index is thus the key to all these lists, and the bones must not be reordered
 * afterwards. Load sits on top: it reads a named file from the pack and shares the result between
 * its users.
 */
#include "engine/animation/skeleton/skeleton_data.h"

#include "engine/assets/catalog.h"
#include "engine/core/text.h"

#include <algorithm>
#include <map>
#include <ranges>

namespace engine {
namespace {

constexpr ReadContext Authored{.authored = true};

int RequireBone(const SkeletonData& data, const std::string& name, const Value& where) {
    const int index = data.FindBone(name);
    if (index < 0)
        where.Fail("there is no bone '" + name + "'");
    return index;
}

// Goes breadth first: the list grows while it is walked, each bone in it adding its children. With
// a bone 1 under the root and a bone 2 under 1 it becomes {0}, {0, 1}, {0, 1, 2}. Bones whose
// parents form a ring are never reached, so the list ends up shorter than the bones.
void OrderParentsFirst(SkeletonData& data, const Value& bones) {
    data.parentsFirst = {0};
    for (size_t done = 0; done < data.parentsFirst.size(); ++done) {
        for (size_t i = 0; i < data.bones.size(); ++i)
            if (data.bones[i].parent == data.parentsFirst[done])
                data.parentsFirst.push_back(static_cast<int>(i));
    }
    if (data.parentsFirst.size() != data.bones.size())
        bones.Fail("some bones are their own ancestors");
}

void ReadBones(SkeletonData& data, const Value& bones) {
    // The root gets index 0 without being listed in the content, so a listed bone that is also
    // called "root" is refused as a duplicate.
    data.bones.emplace_back().name = "root";
    for (const auto& [name, source] : bones.Members()) {
        if (data.FindBone(name) >= 0)
            source.Fail("there is already a bone '" + name + "'");
        data.bones.emplace_back().name = name;
    }
    // A second pass, so that a bone may name a parent that is listed after it. By now the vector
    // has stopped growing, so references into it hold.
    for (const auto& [name, source] : bones.Members()) {
        BoneData& bone = data.bones[data.FindBone(name)];
        std::string parent = "root";
        FieldList fields;
        fields("parent", parent)("at", bone.at)("flip", bone.flip)("alpha", bone.alpha)("picture", bone.picture);
        fields.Read(source, Authored);
        bone.parent = RequireBone(data, parent, source);
    }
    OrderParentsFirst(data, bones);
    // A bone without "at" rests where its parent does. Going parents first lets a position pass
    // down a whole chain of such bones.
    for (const int index : data.parentsFirst | std::views::drop(1)) {
        BoneData& bone = data.bones[index];
        if (!bones.At(bone.name).Find("at"))
            bone.at = data.bones[bone.parent].at;
    }
    for (const BoneData& bone : data.bones)
        data.plainSkin.push_back(bone.picture);
}

SkeletonData::Skin ReadSkin(const SkeletonData& data, const Value& source) {
    SkeletonData::Skin skin = data.plainSkin;
    for (const auto& [names, picture] : source.Members())
        for (const std::string& name : Split(names, ' '))
            ReadField(skin[RequireBone(data, name, picture)], picture, Authored);
    return skin;
}

SkeletonAnimation ReadAnimation(const SkeletonData& data, const std::string& animationName, const Value& source) {
    SkeletonAnimation animation{animationName, 0, {data.bones.size(), nullptr}};
    for (const auto& [names, keys] : source.Members()) {
        const auto channels = std::make_shared<const Channels>(FromValue<Channels>(keys, Authored));
        animation.duration = std::max(animation.duration, channels->End());
        // All bones of one key share the same channels. The exchange gives back what the bone had
        // before, so anything but null means that it was already named, in this key or an earlier
        // one.
        for (const std::string& name : Split(names, ' '))
            if (std::exchange(animation.channels[RequireBone(data, name, keys)], channels))
                keys.Fail("the animation names '" + name + "' twice");
    }
    return animation;
}

} // namespace

// Fields that are not named keep their values, so that a skin changes only what it says.
void FieldTraits<BonePicture>::Read(BonePicture& picture, const Value& value, const ReadContext& context) {
    // A bare value replaces the sprite alone; offset, rotation, scale, colour and blend stay as
    // they were.
    if (!value.IsMap())
        return ReadField(picture.sprite, value, context);
    FieldList fields;
    fields("sprite", picture.sprite)("offset", picture.offset)("rotation", picture.rotation)("scale", picture.scale);
    fields("color", picture.color)("blend", picture.blend);
    fields.Read(value, context);
}

SkeletonDataPtr SkeletonData::Read(const Value& source) {
    const auto data = std::make_shared<SkeletonData>();
    Value bones;
    OrderedMap<std::string, Value> skins;
    OrderedMap<std::string, Value> animations;
    FieldList fields;
    fields("mix", data->mix)("bones", bones)("skins", skins)("animations", animations);
    fields.Read(source, Authored);

    ReadBones(*data, source.At("bones"));
    for (const auto& [name, skin] : skins)
        data->skins[name] = ReadSkin(*data, skin);
    for (const auto& [name, animation] : animations)
        data->animations.push_back(ReadAnimation(*data, name, animation));
    return data;
}

SkeletonDataPtr SkeletonData::Load(const std::string& name) {
    // The table does not keep data alive: once the last holder lets go, the next Load reads the
    // file again.
    static std::map<std::string, std::weak_ptr<const SkeletonData>> loaded;
    SkeletonDataPtr data = loaded[name].lock();
    if (!data) {
        data = Read(ParseJson(Catalog::ReadPackFile(PackPath(name))));
        loaded[name] = data;
    }
    return data;
}

int SkeletonData::FindBone(std::string_view name) const {
    const auto found = std::ranges::find(bones, name, &BoneData::name);
    return found != bones.end() ? static_cast<int>(found - bones.begin()) : -1;
}

// The pointer reaches into `animations`, so it is good only while this data lives.
const SkeletonAnimation* SkeletonData::FindAnimation(std::string_view name) const {
    const auto found = std::ranges::find(animations, name, &SkeletonAnimation::name);
    return found != animations.end() ? &*found : nullptr;
}

void FieldTraits<SkeletonDataPtr>::Read(SkeletonDataPtr& field, const Value& value, const ReadContext&) {
    if (!value.IsNull() && !Catalog::HasPackFile(SkeletonData::PackPath(value.Text())))
        value.Fail("no such skeleton");
    field = value.IsNull() ? nullptr : SkeletonData::Load(value.Text());
}

} // namespace engine
