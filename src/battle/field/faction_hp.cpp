/*
 * Keeps one datum for each combat dock in a table and sums hit points over chosen docks into the
 * public totals of FactionHpAssistant. Registering and unregistering touch only the table, and the
 * totals move when a NotifyRefresh method runs, so a refresh has to follow before readers of the
 * totals see the change. The refresh of the allies also drives the warning of low health.
 */
#include "battle/field/faction_hp.h"

#include "battle/board/battle_time_actuator.h"
#include "battle/entity/entity_datum.h"
#include "battle/hud/battle_main_ui_proxy.h"

namespace DiroDA {
namespace {

using Docks = std::array<EntityDatumPtr, EntityConstValue::DockCount>;

Docks& MonitorCombatEntryRepo() {
    static Docks docks;
    return docks;
}

EntityDatumPtr& At(EntryDockPosTag dockTag) {
    return MonitorCombatEntryRepo().at(ToUnderlying(dockTag));
}

// The maximum, the current total and the percentage.
std::tuple<int64_t, int64_t, int> SumHp(std::span<const EntryDockPosTag> docks) {
    int64_t max = 0;
    int64_t current = 0;
    for (const EntryDockPosTag dock : docks) {
        if (const EntityDatumPtr& datum = At(dock)) {
            max = engine::WrappingAdd(max, datum->GetHPMax());
            current = engine::WrappingAdd(current, datum->HP());
        }
    }
    current = std::max<int64_t>(current, 0);
    // With 464 of 1500 this is 46400 / 1500 = 30, as the division drops the fraction, so the side
    // still counts as low at 30.9 percent. When no dock is filled the maximum is 0, and the
    // percentage is set to 0 without dividing.
    return {max, current, max != 0 ? SaturatingCast<int>(engine::WrappingMultiply(current, 100) / max) : 0};
}

} // namespace

void FactionHpAssistant::RegisterEntryInstToHpMonitor(EntryDockPosTag dockTag, const EntityDatumPtr& datumInst) {
    if (IsDepositDockTag(dockTag) && datumInst)
        At(dockTag) = datumInst;
}

void FactionHpAssistant::UnRegisterEntryInstFromHpMonitor(EntryDockPosTag dockTag, const EntityDatumPtr& datumInst) {
    if (IsDepositDockTag(dockTag) && datumInst)
        At(dockTag) = nullptr;
}

void FactionHpAssistant::NotifyRefreshLocalAllyHp() {
    std::tie(LocalAllyMaxHp, LocalAllyCurrentHp, LocalAllyHpPercent) = SumHp(EntityConstValue::LocalAllyDockSet);
    // The same warning stands for time running out. Hidden in between, it would start its pulse over.
    const bool hpIsLow = LocalAllyMaxHp != 0 && LocalAllyHpPercent <= LowHpWarningSignalPercent;
    // With no ally registered and time not low, neither call is made and the warning stays as it
    // was.
    if (hpIsLow || BattleTimeActuator::TimeIsLow())
        BattleMainUiProxy::NotifyShowLowHpWarning();
    else if (LocalAllyMaxHp != 0)
        BattleMainUiProxy::NotifyHideLowHpWarning();
}

void FactionHpAssistant::NotifyRefreshLocalEnemyHp() {
    std::tie(LocalEnemyMaxHp, LocalEnemyCurrentHp, LocalEnemyHpPercent) = SumHp(std::array{EntryDockPosTag::eEnemy});
}

void FactionHpAssistant::NotifyRefreshAllCombatEntryHp() {
    NotifyRefreshLocalEnemyHp();
    NotifyRefreshLocalAllyHp();
}

EntityDatumPtr FactionHpAssistant::AcquireLocalAllyPlayer() {
    return At(EntryDockPosTag::ePlayer);
}

bool FactionHpAssistant::HasEnemy() {
    return At(EntryDockPosTag::eEnemy) != nullptr;
}

void FactionHpAssistant::Erase() {
    LocalAllyMaxHp = LocalAllyCurrentHp = 0;
    LocalEnemyMaxHp = LocalEnemyCurrentHp = 0;
    MonitorCombatEntryRepo() = {};
}

} // namespace DiroDA
