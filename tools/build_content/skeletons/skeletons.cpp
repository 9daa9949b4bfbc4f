/*
 * Turns skeleton sources into plain skeletons in the pack. Pieces are expanded first; then, if a
 * drawing is named, its parts become sprites and set the place, picture and order of the bones.
 * Members meant for the builder are taken out along the way, so they do not reach the written
 * file. Sprites gather in the Build for the atlas step, and the finished skeletons for
 * CheckSkeletons.
 */
#include "build_content/skeletons/skeletons.h"

#include "build_content/skeletons/cutout.h"
#include "build_content/source/yaml.h"
#include "engine/animation/skeleton/skeleton_data.h"
#include "engine/core/files.h"
#include "engine/core/format.h"

namespace content {

using namespace engine;

namespace {

constexpr int PortraitSide = 160;

// Removes a member that is only for the builder.
Value Take(Value& skeleton, std::string_view key, Value otherwise = {}) {
    const Value taken = skeleton.Find(key) ? skeleton.At(key) : otherwise;
    skeleton.Erase(key);
    return taken;
}

// Returns the reference under which a skeleton finds the sprite, such as `WolfParts[head]`.
std::string AddSprite(Build& build, ArtSprite sprite, const std::string& atlas, const std::string& name) {
    sprite.atlas = atlas;
    sprite.name = name;
    sprite.apart = atlas != "Portraits";
    build.sprites.push_back(std::move(sprite));
    return Format("{0}[{1}]", atlas, name);
}

// Moves the bone to the front of the picture.
void Dress(Value& bones, const std::string& name, Vec2 joint, bool flip, const Value& picture) {
    if (!bones.Find(name))
        throw DataError("the rig has no bone '" + name + "'");
    // Taking the bone out and setting it again puts it last, and later bones are drawn over
    // earlier ones. Its other members stay as the rig gave them.
    Value bone = Take(bones, name);
    // A twin has the same joint on the other side: (12, 40) becomes (-12, 40).
    bone.Set("at", Value::List{flip ? -joint.x : joint.x, joint.y});
    bone.Set("flip", flip);
    bone.Set("picture", picture);
    bones.Set(name, bone);
}

void ApplyDrawing(Build& build, const std::string& name, Value& skeleton, const std::string& file) {
    const Cutout cutout(ReadFile(build.SourceFolder() / "art" / file));
    const double resolution = Take(skeleton, "resolution", 1).Number();
    if (Take(skeleton, "portrait", false).Flag())
        AddSprite(build, cutout.Portrait(PortraitSide), "Portraits", name);
    if (Take(skeleton, "windowIcon", false).Flag()) {
        // The desktop's menu takes it as a file, which is installed from here.
        build.Write("icon.svg", cutout.Portrait(PortraitSide).svg);
        // On a page of its own, so that the launch need not read the large one of the menus.
        AddSprite(build, cutout.Portrait(PortraitSide), "Window", "Icon");
    }

    // Parts come from back to front, so dressing them in turn gives the bones the drawing's order.
    // Bones without a part end up behind them.
    Value bones = skeleton.At("bones");
    for (const Cutout::Part& part : cutout.Parts()) {
        Value picture;
        picture.Set("sprite", AddSprite(build, cutout.SpriteOf(part, resolution), name + "Parts", part.bone));
        // Undoes the resolution: at 2, a part 30 units wide is 60 pixels wide and is shown at half
        // size.
        picture.Set("scale", 1 / resolution);
        Dress(bones, part.bone, part.joint, false, picture);
        if (!part.twin.empty())
            Dress(bones, part.twin, part.joint, true, picture);
    }
    // What a creature wears is drawn over its drawing.
    const Value worn = Take(skeleton, "over", Value::List{});
    // The same take and set, in the order of the list, so its last bone ends up in front.
    for (const Value& bone : worn.Items())
        bones.Set(bone.Text(), Take(bones, bone.Text()));
    skeleton.Set("bones", bones);
}

void WriteSkeleton(Build& build, const std::string& name, Value skeleton) {
    // A failure is reported again through the drawing's own value, which ties it to the place in
    // the source that names the drawing.
    if (const Value drawing = Take(skeleton, "drawing"); !drawing.IsNull()) {
        try {
            ApplyDrawing(build, name, skeleton, drawing.Text());
        } catch (const std::exception& failure) {
            drawing.Fail(failure.what());
        }
    }
    build.Write(SkeletonData::PackPath(name), WriteJson(skeleton));
    // Comes after the write, so a refused skeleton is not checked again.
    build.skeletons.push_back(std::move(skeleton));
}

} // namespace

void WriteSkeletons(Build& build) {
    std::set<std::string> names;
    for (const auto& file : build.Sources("skeletons", ".yaml")) {
        Value skeletons = ReadYaml(file);
        // Must go before the loop, which would otherwise take `pieces` for a skeleton, and before
        // Expand, which needs the definitions.
        if (const Value pieces = Take(skeletons, "pieces"); !pieces.IsNull())
            build.pieces.Define(pieces);
        for (const Value::Member& skeleton : skeletons.Members()) {
            build.Attempt([&] {
                // The names cover all files, since a name decides the file in the pack. It stays
                // taken even if writing the skeleton then fails.
                if (!names.insert(skeleton.key).second)
                    skeleton.value.Fail("there is already a skeleton '" + skeleton.key + "'");
                WriteSkeleton(build, skeleton.key, build.pieces.Expand(skeleton.value));
            });
        }
    }
}

void CheckSkeletons(Build& build) {
    for (const Value& skeleton : build.skeletons)
        build.Attempt([&] { SkeletonData::Read(skeleton); });
}

} // namespace content
