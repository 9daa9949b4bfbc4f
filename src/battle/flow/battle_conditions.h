// Conditions of victory and defeat as objects that a stage could combine. They are assembled for every stage, but the
// dispatcher still decides by its own rule and does not ask them.
#pragma once

#include "battle/flow/battle_records.h"

#include <memory>
#include <vector>

namespace DiroDA {

struct StageData;

struct BattleConditionBase {
    explicit BattleConditionBase(int id) : ConditionId(id) {}
    virtual ~BattleConditionBase() = default;
    virtual BattleResult Tick() = 0;

    int ConditionId;
};

using BattleConditionPtr = std::shared_ptr<BattleConditionBase>;

struct EnemyDeadCondition : BattleConditionBase {
    static constexpr int ID = 10001;
    EnemyDeadCondition() : BattleConditionBase(ID) {}
    BattleResult Tick() override;
};

struct TimeOutFailCondition : BattleConditionBase {
    static constexpr int ID = 10000;
    TimeOutFailCondition() : BattleConditionBase(ID) {}
    BattleResult Tick() override;
};

struct BattleConditionRepo {
    static void Initialize();
    // Throws when the id is taken.
    static void Add(const BattleConditionPtr& condition);
    // Logs an unknown id and gives null.
    static BattleConditionPtr GetCondition(int id);
};

struct BattleResultCondition {
    static void AssemblyCondition(const StageData*) { DefaultAssembly(); }
    static void AssemblyCondition(BattleConditionPtr condition) { ActivedCondition().push_back(std::move(condition)); }
    static void DefaultAssembly();
    static void Clear() { ActivedCondition().clear(); }
    // Any Win beats any Lose, and Lose beats None.
    static BattleResult CheckResult();
    static std::vector<BattleConditionPtr>& ActivedCondition();
};

} // namespace DiroDA
