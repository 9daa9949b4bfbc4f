// Where a skill's effect starts, ends or looks: a place in the world, or a bone of an entity's avatar.
#pragma once

#include "battle/entity/entity_const.h"

#include <optional>

namespace DiroDA {

struct EffectPoint {
    // The place itself, or the offset from the bone in the avatar's own space.
    Vec3 Value{0};
    std::optional<int> EntryId;
    EntitySpecBoneToken Bone = EntitySpecBoneToken::Root;
};

} // namespace DiroDA
