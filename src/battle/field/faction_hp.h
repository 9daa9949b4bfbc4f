// The hit points of each side as a whole, summed over the docks after every change. They decide the wave, feed the
// formulas and fill the bars. Between battles the totals keep their last values.
#pragma once

#include "battle/entity/entity_const.h"
#include "battle/entity/entity_fwd.h"

namespace DiroDA {

struct FactionHpAssistant {
    static constexpr int LowHpWarningSignalPercent = 30;

    static void RegisterEntryInstToHpMonitor(EntryDockPosTag dockTag, const EntityDatumPtr& datumInst);
    // Empties the dock, whoever stands there.
    static void UnRegisterEntryInstFromHpMonitor(EntryDockPosTag dockTag, const EntityDatumPtr& datumInst);
    // Also shows or hides the warning of low health.
    static void NotifyRefreshLocalAllyHp();
    static void NotifyRefreshLocalEnemyHp();
    static void NotifyRefreshAllCombatEntryHp();

    static EntityDatumPtr AcquireLocalAllyPlayer();
    static bool HasEnemy();
    static bool IsDepositDockTag(EntryDockPosTag dockTag) { return EntityConstValue::IsCombatDock(dockTag); }
    static void Erase();

    // The current totals are never below 0.
    static inline int64_t LocalAllyMaxHp = 0;
    static inline int64_t LocalAllyCurrentHp = 0;
    static inline int LocalAllyHpPercent = 0;
    static inline int64_t LocalEnemyMaxHp = 0;
    static inline int64_t LocalEnemyCurrentHp = 0;
    static inline int LocalEnemyHpPercent = 0;
};

} // namespace DiroDA
