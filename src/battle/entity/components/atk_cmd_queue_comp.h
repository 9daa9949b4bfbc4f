// Attack commands that are to be repeated wait here. Each service releases one repetition of every command that is due,
// and the next is due a tenth of a second later.
#pragma once

#include "battle/entity/components/entity_comp.h"
#include "battle/entity/pooled.h"

namespace DiroDA {

struct ImpAtkCmd {
    ProactiveAtkCmdTag AtkCmd = ProactiveAtkCmdTag::Empty;
    int AtkCmdAffixArgId = 0;
};

struct ImpAtkCmdSet : Pooled<ImpAtkCmdSet> {
    bool HasAtkCmd() const { return !AtkCmdSet.empty(); }
    void AddAtkCmd(ProactiveAtkCmdTag atkCmd, int affixArg) { AtkCmdSet.push_back({atkCmd, affixArg}); }
    void Dispose() { AtkCmdSet.clear(); }

    std::vector<ImpAtkCmd> AtkCmdSet;
};

class EntityAtkCmdImpQueueComp : public EntityCompBasal {
public:
    // The first repetition is due at once, and is released even for a count below 1.
    void AddAtkCmdToImpQueue(ProactiveAtkCmdTag atkCmdTag, int affixArgId, int repeatCount);
    bool HasAtkCmdInQueue() const { return !queue_.empty(); }
    void AcquireAtkCmdSet(ImpAtkCmdSet& cmdSet);
    void Tick(float deltaTime);
    void EraseAtkCmdQueue() { queue_.clear(); }
    void Dispose() override;

private:
    struct AtkCmdReqParcel {
        ProactiveAtkCmdTag AtkCmd;
        int RepeatCountRemain;
        float RepeatCdRemain;
        int AtkCmdAffixArgId;

        bool ReadyImp() const { return RepeatCdRemain <= 0; }
        bool AtkCmdImpIsEnd() const { return RepeatCountRemain < 1; }
    };

    std::vector<AtkCmdReqParcel> queue_;
};

} // namespace DiroDA
