// The home stage's daily refill. Once the UTC day of the last refill is over, it queues a task that restores the
// expedition's starts and tops up the gold dungeon's tickets; several missed days give one refill. It always marks the
// holdings as changed, from which an open window learns of the new day.
#pragma once

#include "player/queue/property_op_task.h"

namespace DiroDA {

class BackgroundTaskActuator {
public:
    static void NotifyForceImpTask();
    // For every frame; it checks in every 150th.
    static void NotifyTryImpTask();
    static void ReqRegisterPlayerPropertyOperationTask(PropertyOpTask opTask, Arg opTaskArg = {});
};

} // namespace DiroDA
