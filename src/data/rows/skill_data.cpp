/*
 * Prepares skill and buff rows for use: it drops empty skill slots, converts times and pairs up
 * property lists.
 */
#include "data/rows/skill_data.h"

#include "engine/core/log.h"

namespace DiroDA {

using namespace engine;

std::vector<int> SkillGroupData::GetGroupedId() const {
    std::vector<int> ids{Skill_1, Skill_2, Skill_3, Skill_4, Skill_5};
    // Order is kept: slots 7, 0, 9, 0, 0 give 7, 9.
    std::erase(ids, 0);
    return ids;
}

float BuffData::LifeInSecond() const {
    if (BuffLifeTime > 0)
        return MsToSec(BuffLifeTime);
    Log::Error("[BUFF DATA ERROR][Buff Life Time Less Zero][ID: {0} ][Life: {1} ]", Key, BuffLifeTime);
    return 1.0f;
}

void BuffData::ReadyPropertyEftSet() const {
    if (PropertyEftSet)
        return;
    // Set before the loop, so that a buff without valid properties also counts as prepared and
    // QueryPropertyEft has a value to dereference.
    PropertyEftSet.emplace();
    // If the lists differ in length, the surplus of the longer one is ignored.
    for (size_t i = 0; i < std::min(TargetProperty.size(), PropertyValue.size()); ++i)
        if (const auto property = static_cast<EntityPropertyIdx>(TargetProperty[i]); IsDefined(property))
            PropertyEftSet->emplace_back(property, PropertyValue[i]);
}

const EntityPropertyValues& BuffData::QueryPropertyEft() const {
    ReadyPropertyEftSet();
    return *PropertyEftSet;
}

} // namespace DiroDA
