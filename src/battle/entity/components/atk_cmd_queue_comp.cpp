/*
 * Releases queued attack commands one repetition at a time, each command on its own cooldown. Tick
 * lowers the cooldowns and AcquireAtkCmdSet hands out what is due, then drops the used-up
 * commands.
 */
#include "battle/entity/components/atk_cmd_queue_comp.h"

namespace DiroDA {

void EntityAtkCmdImpQueueComp::AddAtkCmdToImpQueue(ProactiveAtkCmdTag atkCmdTag, int affixArgId, int repeatCount) {
    queue_.push_back({atkCmdTag, std::max(repeatCount, 1), 0, affixArgId});
}

void EntityAtkCmdImpQueueComp::AcquireAtkCmdSet(ImpAtkCmdSet& cmdSet) {
    for (AtkCmdReqParcel& parcel : queue_) {
        if (!parcel.ReadyImp())
            continue;
        cmdSet.AddAtkCmd(parcel.AtkCmd, parcel.AtkCmdAffixArgId);
        parcel.RepeatCdRemain = EntityConstValue::DftAtkCmdRepeatTimeDeltaVal;
        --parcel.RepeatCountRemain;
    }
    std::erase_if(queue_, [](const AtkCmdReqParcel& parcel) { return parcel.AtkCmdImpIsEnd(); });
}

void EntityAtkCmdImpQueueComp::Tick(float deltaTime) {
    // Stopping at zero means a long frame earns no extra repetitions: after 0.35 seconds still
    // only one is released.
    for (AtkCmdReqParcel& parcel : queue_)
        parcel.RepeatCdRemain = std::max(parcel.RepeatCdRemain - deltaTime, 0.0f);
}

void EntityAtkCmdImpQueueComp::Dispose() {
    EraseAtkCmdQueue();
    EntityCompBasal::Dispose();
}

} // namespace DiroDA
