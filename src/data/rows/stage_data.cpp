/*
 * Sorts the stages into two maps, normal ones under a packed number and gold ones under their
 * level, and answers lookups from them. Init must run first, and after the enemy rows are loaded,
 * because each stage keeps pointers to its enemies. Normal stages are walked through the links
 * that Init sets, gold stages by looking up the next level. Drops and previews go through
 * DropGroupCalculator with the stage's drop group.
 */
#include "data/rows/stage_data.h"

#include "data/rows/economy/drop_group_data.h"
#include "data/rows/skill_data.h"
#include "data/tables/row_index.h"
#include "engine/core/log.h"

namespace DiroDA {

using namespace engine;

namespace {

std::map<int, const StageData*>& TagBaseTable() {
    static std::map<int, const StageData*> index;
    return index;
}

std::map<int, const StageData*>& GoldStageTable() {
    static std::map<int, const StageData*> index;
    return index;
}

int StageTag(int64_t rank, int64_t mainFlag, int64_t subFlag) {
    // Rank 1, chapter 2, stage 3 gives 1200003. Tags stay distinct while the chapter is a single
    // digit and the stage number is below 100000.
    return static_cast<int>(rank * 1000000 + mainFlag * 100000 + subFlag);
}

// False when an earlier stage has taken the place.
bool Enter(const StageData& stage) {
    if (stage.EnumType() == StageType::Normal)
        return TagBaseTable().try_emplace(stage.Tag(), &stage).second;
    // A stage of neither type enters no map but still counts as accepted, so Init goes on to find
    // its enemies.
    return stage.EnumType() != StageType::Gold || GoldStageTable().try_emplace(stage.StageSubFlag, &stage).second;
}

} // namespace

CombatEntryInfo EnemyData::CreateEnemyEntry() const {
    using Property = EntityPropertyIdx;
    constexpr int AiPriority = 1;
    CombatEntryInfo entry;
    entry.EntryBasalTemplate = Key;
    entry.EntryAvatarId = Avatar;
    entry.EntryName = Name;
    entry.MaterialTag = MaterialType;
    entry.EntryProperty = {{Property::MaxHP, MaxHP},
                           {Property::Atk, Atk},
                           {Property::Spd, Spd},
                           {Property::Crit, Crit},
                           {Property::CritDmg, CritDmg}};
    entry.EntryLv = 1;
    entry.EntryDockPos = EntryDockPosTag::eEnemy;
    entry.EntryCamp = Faction::Local_Hostile;
    // Id 0 is skipped silently and an unknown id is logged; either way the enemy is still created
    // with the groups that were found.
    for (const int groupId : SkillGroup)
        if (const SkillGroupData* group = SkillGroupData::GetData(groupId))
            entry.EntryAiSkill.push_back({AiPriority, group->GetGroupedId()});
        else if (groupId != SkillGroupData::InvalidSkillGroupId)
            Log::Error("[Error] [找不到SkillGroupData] [Key: {0}] [Enemy: {1}]", groupId, Key);
    return entry;
}

int StageData::Tag() const {
    return StageTag(StageRank, StageMainFlag, StageSubFlag);
}

int StageData::EnemyKeyBase() const {
    // Rank 1, chapter 2, stage 3 gives 1020300, which leaves the last two digits for the enemy's
    // offset.
    return static_cast<int>(int64_t{StageRank} * 1000000 + int64_t{StageMainFlag} * 10000 +
                            int64_t{StageSubFlag} * 100);
}

void StageData::Init() {
    // Without clearing, a second Init would find its own earlier entries and reject the stages as
    // duplicates.
    TagBaseTable().clear();
    GoldStageTable().clear();
    const StageData* lastMainStage = nullptr;
    for (const StageData* stage : GetAllData()) {
        if (!Enter(*stage)) {
            Log::Error("[Error] [严重错误] [重复关卡Flag] [MainFlag: {0}] [SubFlag: {1}]", stage->StageMainFlag,
                       stage->StageSubFlag);
            // A rejected stage gets neither links nor enemies, so the chain holds only stages that
            // Jump can find.
            continue;
        }
        if (stage->EnumType() == DiroDA::StageType::Normal) {
            // Stores the stage before this one and makes this one the last in a single step. Gold
            // stages in between leave the chain unbroken.
            stage->previous_ = std::exchange(lastMainStage, stage);
            if (stage->previous_)
                stage->previous_->next_ = stage;
        }
        stage->FindEnemies();
    }
}

void StageData::FindEnemies() const {
    Enemies.clear();
    const auto rule = static_cast<MonsterGroupRuleType>(MonsterGroupRule);
    // A stage with an unknown rule keeps an empty enemy list, and nothing is logged.
    if (!IsDefined(rule))
        return;
    for (const int monster : MonsterGroup) {
        // With a base of 1020300, a relative monster 5 becomes enemy 1020305; an absolute one is
        // used as it is.
        const int enemyId = rule == MonsterGroupRuleType::Relative ? WrappingAdd(monster, EnemyKeyBase()) : monster;
        if (const EnemyData* enemy = EnemyData::GetData(enemyId))
            Enemies.push_back(enemy);
        else
            Log::Error("[Error] [找不到EnemyData] [Key: {0}] [RuleType: {1}]", enemyId, rule);
    }
}

const StageData* StageData::Jump(int mainFlag, int subFlag, int difficultyFlag) {
    const StageData* stage = FindRow(TagBaseTable(), StageTag(difficultyFlag, mainFlag, subFlag));
    // The result is still null if the fallback row is missing too, so callers have to check it.
    return stage ? stage : GetData(StaticStageId);
}

const StageData* StageData::Next(const StageData* data) {
    if (!data) {
        Log::Error("[Error] [严重错误] [NextStage] [Data为空]");
        return nullptr;
    }
    // Null stands for a missing or unknown stage, while the end of a line gives back the same
    // stage; callers can tell the two apart.
    if (!IsDefined(data->EnumType()))
        return nullptr;
    const bool gold = data->EnumType() == DiroDA::StageType::Gold;
    const StageData* next = gold ? GetGoldStage(WrappingAdd(data->StageSubFlag, 1)) : data->next_;
    return next ? next : data;
}

const StageData* StageData::Previous(const StageData* data) {
    if (!data) {
        Log::Error("[Error] [严重错误] [PreviousStage] [Data为空]");
        return nullptr;
    }
    return data->previous_ ? data->previous_ : data;
}

const StageData* StageData::GetGoldStage(int level) {
    return FindRow(GoldStageTable(), level);
}

int StageData::MaxGoldStage() {
    return HighestKey(GoldStageTable());
}

CurrencyDataInfoGroup StageData::CalcDropList() const {
    return DropGroupCalculator::CalcGroupDrop(DropGroupID, 1);
}

std::optional<std::vector<RewardItemModel>> StageData::GetRewardItemModelList(int mainFlag, int subFlag,
                                                                              int difficultyFlag) {
    const StageData* stage = Jump(mainFlag, subFlag, difficultyFlag);
    // Reached only when neither the stage nor the fallback exists. An empty optional therefore
    // means no stage, not a stage without rewards.
    if (!stage)
        return std::nullopt;
    return DropGroupCalculator::GetRewardViewList(stage->DropGroupID, 1);
}

} // namespace DiroDA
