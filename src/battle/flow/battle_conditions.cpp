/*
 * Keeps the conditions of victory and defeat by id and folds the verdicts of the assembled ones
 * into a single result. Initialize fills the dictionary, DefaultAssembly looks its two conditions
 * up there and appends them to the active list, and CheckResult ticks that list. Initialize
 * therefore has to run before assembly, and Clear before a new assembly, since appending keeps the
 * earlier entries.
 */
#include "battle/flow/battle_conditions.h"

#include "battle/board/battle_time_actuator.h"
#include "battle/field/faction_depots.h"

namespace DiroDA {
namespace {

OrderedMap<int, BattleConditionPtr>& ConditionDict() {
    static OrderedMap<int, BattleConditionPtr> conditions;
    return conditions;
}

} // namespace

BattleResult EnemyDeadCondition::Tick() {
    return LocalHostileFactionEntryDepot::HasAliveEntry() ? BattleResult::None : BattleResult::Win;
}

BattleResult TimeOutFailCondition::Tick() {
    return BattleTimeActuator::TimeOut() ? BattleResult::Lose : BattleResult::None;
}

void BattleConditionRepo::Initialize() {
    // Add throws on an id that is taken, so the dictionary is emptied first to let this run again.
    ConditionDict().clear();
    Add(std::make_shared<EnemyDeadCondition>());
    Add(std::make_shared<TimeOutFailCondition>());
}

void BattleConditionRepo::Add(const BattleConditionPtr& condition) {
    ConditionDict().Add(Require(condition).ConditionId, condition);
}

BattleConditionPtr BattleConditionRepo::GetCondition(int id) {
    if (const BattleConditionPtr* condition = ConditionDict().Find(id))
        return *condition;
    Log::Error("[Error] [严重错误] [找不到战斗结算条件] [ID: {0}]", id);
    return nullptr;
}

std::vector<BattleConditionPtr>& BattleResultCondition::ActivedCondition() {
    static std::vector<BattleConditionPtr> conditions;
    return conditions;
}

void BattleResultCondition::DefaultAssembly() {
    AssemblyCondition(BattleConditionRepo::GetCondition(EnemyDeadCondition::ID));
    AssemblyCondition(BattleConditionRepo::GetCondition(TimeOutFailCondition::ID));
}

BattleResult BattleResultCondition::CheckResult() {
    if (ActivedCondition().empty()) {
        Log::Error("[Error] [当前关卡无胜负判定条件！]");
        return BattleResult::Win;
    }
    BattleResult result = BattleResult::None;
    // A Win returns at once, while a Lose is only remembered because a later condition may still
    // win: Lose then Win gives Win, Lose then None gives Lose.
    for (const BattleConditionPtr& condition : ActivedCondition()) {
        const BattleResult verdict = Require(condition).Tick();
        if (verdict == BattleResult::Win)
            return verdict;
        if (verdict == BattleResult::Lose)
            result = verdict;
    }
    return result;
}

} // namespace DiroDA
